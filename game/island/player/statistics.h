#pragma once

#include <cstdint>

namespace game {

/// What is counted over a game, for trophies and the records screen. A part of `Player`.
struct Statistics {
  void CountGuest() {
    ++allGuestVisitNum_;
    ++guestsThisYear_;
    ++guestsThisMonth_;
  }

  int32_t allCaptureNum_ = 0;
  int32_t allGuestVisitNum_ = 0;
  int32_t guestsThisYear_ = 0;
  int32_t guestsThisMonth_ = 0;
  /// In minutes.
  int32_t playTime_ = 0;
  /// How often the party was defeated.
  int32_t destroyTeam_ = 0;
};

}  // namespace game
