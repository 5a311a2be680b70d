#pragma once

#include <vector>

#include "game/util/framework.h"

namespace game {

/// The part of `AppData` that draws the animations of the effect archive. A mark in layer 0 of a
/// frame asks for the effect's sound, one in layer 1 is the moment at which it hits.
class EffectAnimations {
 public:
  static int GetEffectMaxFrame(int seb);
  /// Nothing for a frame that it does not have. An effect that stands still sounds only once.
  void DrawEffect(Graphics& g, int x, int y, int seb, int frame, bool se = true);
  /// The frame that the animation itself keeps.
  void DrawCurrentEffect(Graphics& g, int x, int y, int seb, bool se = true);
  static bool CheckEffectHit(int seb, int frame);
  static void PlayEffectSe(int seb);

  /// The warm glow of a lantern, with a `strength` up to 255, at the high drawing quality only.
  static void DrawLight(Graphics& g, int x, int y, int strength, int sizeOff);

 private:
  struct SoundMark {
    int seb = 0, frame = 0, x = 0, y = 0;
    bool operator==(const SoundMark&) const = default;
  };
  void NotePaint();
  void SoundOnce(const SoundMark& mark);

  // The marks drawn in this paint, and in the last one before it that had any effect.
  int paint_ = -1;
  std::vector<SoundMark> marks_, lastMarks_;
};

}  // namespace game
