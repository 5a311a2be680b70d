#pragma once

#include "game/util/framework.h"

namespace game {

/// A veil over the whole screen that lifts or falls over so many updates. It begins by lifting.
class Fade {
 public:
  enum Type { FADE_NONE = -1, FADE_IN, FADE_OUT };

  explicit Fade(int length) : length_(length) {}

  void Set(Type type, int frame = 0);
  bool IsRunning() const { return type_ != FADE_NONE; }
  /// One update. False when it has ended with this one.
  bool Advance();
  /// The colour is 0xRRGGBB.
  void Draw(Graphics& g, int color) const;

 private:
  int length_;
  Type type_ = FADE_IN;
  int frame_ = 0;
};

}  // namespace game
