#pragma once

#include <cstdint>
#include <optional>

namespace game {

/// The part of `AppData` that counts real minutes of play and puts a bonus aside every few of them.
/// The count lives in the system save, which is written at each minute.
class PlayTime {
 public:
  /// Once an update of the game screen; a pause counts as one second. True when a minute is full.
  bool PlayBonusCount();
  /// Also once an update. True only in the second of a run, when what waits is paid out.
  bool IsTimeToPayBonus() { return playBonusCheck_ < 2 && ++playBonusCheck_ == 2; }

 private:
  int playBonusCheck_ = 0;
  std::optional<int64_t> lastSecondAt_;
  int secondsOfMinute_ = 0;
};

}  // namespace game
