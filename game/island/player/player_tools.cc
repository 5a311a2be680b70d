/*
 * Answers what the player's tools allow: whether a kind is owned, how many places the party has,
 * and how fast meetings go. A tool counts once it is found and its searchPlace_ equals the type
 * asked for.
 */
#include "game/data/survival.h"
#include "game/island/player.h"
#include "game/state/app_data.h"

namespace game {
namespace {

bool IsOwned(const Survival& tool, int type) {
  return tool.find_ && tool.searchPlace_ == type;
}

}  // namespace

Survival* Player::GetSurvival(int type) const {
  for (Survival& tool : AppData::GetInstance().survivalList_) {
    if (IsOwned(tool, type)) return &tool;
  }
  return nullptr;
}

bool Player::CheckEnemyTruck() const {
  return GetSurvival(Survival::TYPE_CARRY) != nullptr;
}

// Sums the `low` of every owned carrying tool, while GetSurvival stops at the first match.
int Player::GetForceMax() const {
  int places = FORCE_MAX;
  for (const Survival& tool : AppData::GetInstance().survivalList_) {
    if (IsOwned(tool, Survival::TYPE_CARRY)) places += tool.GetLvData().searchEffect_.low;
  }
  return places;
}

// The tool's level is the index: 0 gives MEET_SPEED_HIGH, 2 gives MEET_SPEED_WARP.
Player::MeetingSpeed Player::GetMeetingSpeed() const {
  static constexpr std::array kByLevel = {MEET_SPEED_HIGH, MEET_SPEED_FORCE, MEET_SPEED_WARP};
  const Survival* tool = GetSurvival(Survival::TYPE_HIGH_SPEED_MEETING);
  return tool && AppData::CheckLength(kByLevel, tool->lv_) ? kByLevel[tool->lv_]
                                                           : MEET_SPEED_NORMAL;
}

}  // namespace game
