#pragma once

#include <cstdint>
#include <memory>

#include "framework/input/surface/surface_base.h"
#include "game/util/framework.h"
#include "javalib/jrandom.h"

namespace game {

/// The strip under the keypad while adverts are on. It shows the game's own banners in turn, until
/// the ad network has one to show there. The surface manager owns it and gives it its place.
class GameBanner final : public SurfaceBase {
 public:
  GameBanner();

  void Draw(Graphics& g) override;
  void OnTouchEvent(TouchEvent& e) override;
  bool IsGameSurface() const override { return false; }
  void RotateClear() override {}

  bool Visible() const;

 private:
  static constexpr int kNoSlot = -1;

  void Rotate();
  void Load();
  void Unload();
  void DrawBanner(Graphics& g);

  std::shared_ptr<Image> image_;
  int current_ = kNoSlot;
  const int64_t showBeginTime_;
  int64_t currentBeginTime_ = 0;
  JRandom random_;
};

}  // namespace game
