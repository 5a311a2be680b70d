#pragma once

#include <memory>

#include "framework/input/surface/surface_manager_base.h"
#include "game/util/framework.h"

namespace game {

/// Divides the window, before every paint, between the game view, the keypad and, where there is
/// one, the banner. The keypad takes the form that fits the room under a square view. It draws the
/// touch effects over them all. UI thread only.
class SurfaceManager final : public SurfaceManagerBase {
 public:
  /// Makes it and its surfaces and hands it to the canvas; once.
  static void Setup();
  /// When the application ends.
  static void Destroy();
  /// Null before `Setup`.
  static SurfaceManager* GetInstance();

  void AdjustSurfaceLayout() override;
  void UpdateAdMobView();
  void Draw(Graphics& g) override;
  void DrawComponents(Graphics& g) override;

  /// For developers: keeps the view no taller than the game was designed for.
  void SetLayoutMode(bool enable) { layoutMode_ = enable; }
  bool IsLayoutMode() const { return layoutMode_; }

 private:
  struct Room;

  SurfaceManager();
  static Room MeasureRoom();
  static int ChoosePadMode(const Room& room);
  static int GetPadHeight(const Room& room);
  void PlaceView(const Room& room) const;

  std::shared_ptr<SurfaceBase> banner_;
  bool layoutMode_ = false;
};

}  // namespace game
