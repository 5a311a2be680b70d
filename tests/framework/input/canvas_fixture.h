#pragma once

#include <gtest/gtest.h>

#include "framework/input/canvas/canvas.h"
#include "framework/input/kinput.h"
#include "framework/settings/config.h"
#include "host/input/input.h"

namespace velmo::loom {

/// The program's canvas, with nothing held and no surfaces, and frames that run as the
/// application's do.
class CanvasFixture : public testing::Test {
 protected:
  CanvasFixture() { Reset(); }
  ~CanvasFixture() override { Reset(); }

  /// Lets what was reported show, and latches the keys.
  void Frame() {
    host::Input::BeginFrame(0.05f);
    KInput::Update();
    canvas_.DecideKeyState();
    canvas_.OnInputUpdate();
  }

  void Reset() {
    host::Input::ReleaseAll();
    for (int i = 0; i < 3; ++i) Frame();
    canvas_.ClearKeyBuffer();
    canvas_.SetSoftLabel(u"", u"");
    canvas_.UpdateSoftLabel();
    Frame();
  }

  static Canvas& MakeCanvas() {
    Config::LOWDEPTH_TEST = true;  // it need not try the device's depth buffer
    return Canvas::GetInstance();
  }

  Canvas& canvas_ = MakeCanvas();
};

}  // namespace velmo::loom
