#pragma once

#include <algorithm>

#include "game/util/fields.h"

namespace game {

/// The veil that darkens the scenery while a skill is cast. A part of `Battlefield`.
class StageFade {
 public:
  enum Mode : int { STAGE_FADE_NONE, STAGE_FADE_IN, STAGE_FADE_OUT };
  static constexpr int FADE_MAX_FRAME = 5;

  void SetStageFade(Mode mode) {
    mode_ = mode;
    if (mode == STAGE_FADE_NONE) frame_ = 0;
  }
  void UpdataStageFade() {
    if (mode_ == STAGE_FADE_IN) frame_ = std::max(frame_ - 1, 0);
    if (mode_ == STAGE_FADE_OUT) frame_ = std::min(frame_ + 1, FADE_MAX_FRAME);
  }
  /// Of 255. At its darkest it lets half through.
  int Opacity() const { return mode_ == STAGE_FADE_NONE ? 0 : 128 * frame_ / FADE_MAX_FRAME; }

  void ListFields(Fields& fields) {
    fields.Int(mode_, frame_).CheckRange("the shade over a battle", frame_, 0, FADE_MAX_FRAME);
  }

 private:
  Mode mode_ = STAGE_FADE_NONE;
  int frame_ = 0;
};

}  // namespace game
