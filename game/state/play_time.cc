/*
 * Turns frequent updates into whole seconds, minutes and waiting bonuses; seconds are held in
 * memory, the rest in the system save.
 */
#include "game/state/play_time.h"

#include <algorithm>

#include "game/state/app_data.h"
#include "game/state/my_config.h"
#include "host/system/system.h"

namespace game {
namespace {

void CountMinute(AppData& app) {
  int& minutes = app.SystemInt(AppData::SYSSAVEI_PLAY_BONUS_TIME);
  int& bonuses = app.SystemInt(AppData::SYSSAVEI_PLAY_BONUS_GOLD);
  // The seventh minute starts the count anew and adds a bonus: 9 become 10, and 10 stay 10.
  if (++minutes >= MyConfig::PLAY_BONUS_WAIT) {
    minutes = 0;
    bonuses = std::min(bonuses + 1, MyConfig::PLAY_BONUS_MAX);
  }
  app.TrySaveSystem();
}

}  // namespace

bool PlayTime::PlayBonusCount() {
  const int64_t now = host::System::MonotonicMillis();
  if (!lastSecondAt_) lastSecondAt_ = now;
  if (now - *lastSecondAt_ < 1000) return false;
  lastSecondAt_ = now;
  if (++secondsOfMinute_ < 60) return false;
  secondsOfMinute_ = 0;
  CountMinute(AppData::GetInstance());
  return true;
}

}  // namespace game
