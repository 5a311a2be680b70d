#pragma once

#include <memory>

#include "framework/input/surface/surface_manager_base.h"

namespace demo {

/// The surface that all screens draw into. It fills the window, at a whole number of pixels to a
/// unit, and shows at least 240 x 280 units. The labels of the two soft keys stand at the bottom.
class GameView : public velmo::loom::SurfaceBase {
 public:
  static constexpr int WIDTH = 240, HEIGHT = 280;

  /// Takes the size of the window.
  void Fit();

  void Draw(velmo::loom::Graphics& g) override;
  void OnTouchEvent(velmo::loom::TouchEvent& e) override;
  bool IsGameSurface() const override { return true; }
  void RotateClear() override {}

 private:
  void DrawSoftKey(velmo::loom::Graphics& g, int key);
};

class SurfaceManager : public velmo::loom::SurfaceManagerBase {
 public:
  SurfaceManager() { surfaceList_ = {view_}; }

  void AdjustSurfaceLayout() override { view_->Fit(); }
  void DrawComponents(velmo::loom::Graphics& /*g*/) override {}

 private:
  const std::shared_ptr<GameView> view_ = std::make_shared<GameView>();
};

}  // namespace demo
