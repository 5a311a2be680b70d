/*
 * Gives the form tests a manager of their own, one surface that passes drawing on to it, and
 * screens that log what they are asked to do. All screens made by the fixture write to the same
 * log. Update and Draw each run one half of a frame and return what was logged, which also empties
 * the log, so a test can compare a frame with one line of text.
 */
#pragma once

#include <gtest/gtest.h>

#include <functional>
#include <map>
#include <stdexcept>
#include <string>
#include <vector>

#include "framework/forms/manager/form_manager_base.h"
#include "framework/graphics/graphics.h"
#include "framework/input/surface/surface_manager_base.h"
#include "framework/settings/config.h"
#include "host/gpu/context.h"
#include "host/window/screen.h"

namespace velmo::loom {

/// What happened, in order, as "home.Update home.Draw".
class Steps {
 public:
  void Add(const std::string& step) { text_ += (text_.empty() ? "" : " ") + step; }
  std::string Take() { return std::exchange(text_, {}); }

 private:
  std::string text_;
};

/// A screen that writes its steps down. A step may do more, and answer false.
class RecordingForm : public FormBase {
 public:
  RecordingForm(std::string name, Steps& steps)
      : FormBase(1), name_(std::move(name)), steps_(steps) {}

  // Keyed by the bare step, such as Update, without the name of the form. A step that is not
  // listed answers true, and the answer to Draw is ignored.
  std::map<std::string, std::function<bool()>> during;
  bool isMainWindow = true, showsLower = false, takesBack = false;

  bool Init() override { return Do("Init"); }
  bool Update() override { return Do("Update"); }
  bool Finish() override { return Do("Finish"); }
  bool Resume() override { return Do("Resume"); }
  void Draw(Graphics&) override {
    Do("Draw");
    if (SurfaceBase* surface = SurfaceManagerBase::CurrentSurface()) {
      // The first letter of the name marks the area, so forms whose names begin alike cannot be
      // told apart by it.
      surface->AddTouchComponent(1, 0, 0, 10, 10, name_[0]);
    }
  }
  bool CheckMainWindow() override { return isMainWindow; }
  bool IsShowLowerForm() override { return showsLower; }
  bool ProcessBackKey() override { return takesBack; }
  bool ProcessEvent(const AppEvent& /*evt*/) override { return Do("Event"); }
  std::u16string ToString() const override { return u"A form"; }

 private:
  bool Do(const std::string& step) {
    // Logged before the extra function runs, so whatever that one causes stands behind its step.
    steps_.Add(name_ + "." + step);
    // Asking contains first keeps the lookup from adding an empty function, which would throw when
    // called.
    return !during.contains(step) || during[step]();
  }

  const std::string name_;
  Steps& steps_;
};

// Makes Push public, so that tests can put forms up directly.
class TestFormManager : public FormManagerBase {
 public:
  using FormManagerBase::Push;
};

/// One surface that shows the screens.
class FormSurface : public SurfaceBase {
 public:
  explicit FormSurface(FormManagerBase& forms) : forms_(forms) { SetSize(100, 100); }
  void Draw(Graphics& g) override {
    if (fails) throw std::runtime_error("no surface");
    forms_.Draw(g);
  }
  void OnTouchEvent(TouchEvent&) override {}
  bool IsGameSurface() const override { return true; }
  void RotateClear() override {}

  // Set by a test to make the next drawing of the surface throw.
  bool fails = false;

 private:
  FormManagerBase& forms_;
};

class FormSurfaces : public SurfaceManagerBase {
 public:
  explicit FormSurfaces(std::shared_ptr<SurfaceBase> surface) {
    surfaceList_ = {std::move(surface)};
  }
  void AdjustSurfaceLayout() override {}
  void DrawComponents(Graphics& /*g*/) override {}
};

/// A manager of its own, whose frames run as the application's do.
class FormsTest : public testing::Test {
 protected:
  static void SetUpTestSuite() {
    host::HeadlessContext::Ensure();
    host::Screen::SetResolution(100, 100);
    Config::LOWDEPTH_TEST = true;  // the canvas need not try the depth buffer
  }
  FormsTest() { Canvas::GetInstance().SetSurfaceManager(&surfaces_); }
  // The canvas outlives the test and holds a plain pointer to surfaces_, so it has to let go of it
  // before the members are destroyed.
  ~FormsTest() override { Canvas::GetInstance().SetSurfaceManager(nullptr); }

  std::shared_ptr<RecordingForm> Form(const std::string& name) {
    return std::make_shared<RecordingForm>(name, steps_);
  }
  std::string Update() {
    forms_.Execute();
    return steps_.Take();
  }
  std::string Draw() {
    forms_.OnDraw();
    return steps_.Take();
  }
  std::string Frame() {
    // A statement of its own, because the two sides of a plus have no fixed order and the update
    // must run before the drawing.
    const std::string updated = Update();
    return updated + " | " + Draw();
  }

  // The order of the members matters. Forms kept by the manager refer to steps_, and the surface
  // refers to forms_, so what is used is declared first and destroyed last.
  Steps steps_;
  TestFormManager forms_;
  const std::shared_ptr<FormSurface> surface_ = std::make_shared<FormSurface>(forms_);
  FormSurfaces surfaces_{surface_};
};

}  // namespace velmo::loom
