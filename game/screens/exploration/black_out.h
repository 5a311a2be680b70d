#pragma once

#include "game/screens/base/fade.h"

namespace game {

/// Darkens the screen and brightens it again, so that the view can change unseen in between.
class BlackOut {
 public:
  BlackOut() { fade_.Set(Fade::FADE_NONE); }

  void Start() {
    darkening_ = true;
    fade_.Set(Fade::FADE_OUT);
  }
  bool IsRunning() const { return fade_.IsRunning(); }

  /// One update. `whileBlack` is called in the one in which nothing can be seen.
  void Advance(auto whileBlack) {
    if (fade_.Advance() || !darkening_) return;
    darkening_ = false;
    fade_.Set(Fade::FADE_IN);
    whileBlack();
  }

  void Draw(Graphics& g) const { fade_.Draw(g, 0x000000); }

 private:
  static constexpr int kLength = 10;

  Fade fade_{kLength};
  bool darkening_ = false;
};

}  // namespace game
