/*
 * Decides whether the terms of an event hold at this moment. Term passes each row to Holds, which
 * picks the game value by opcode, and numeric terms are settled by Comp. Nothing is changed or
 * remembered, so terms can be tested as often as needed.
 */
#include <algorithm>

#include "game/data/area.h"
#include "game/data/enemy.h"
#include "game/data/fix_event.h"
#include "game/data/island.h"
#include "game/island/human/human.h"
#include "game/island/player.h"
#include "game/state/app_data.h"
#include "game/world/map/map.h"

namespace game {
namespace {

// Needs an explorer who is in the searching state and on a map; without either the answer is
// false, not an error.
bool StandsOn(const Island& island) {
  const Human* explorer = AppData::GetPlayer().human_;
  return explorer && explorer->state_ == Human::STATE_SEARCH_ISLAND && explorer->map_ &&
         explorer->map_->id_ == island.mapIndex_;
}

bool ShowsAnIsland() {
  const int shown = AppData::GetPlayer().GetCurrentMap().id_;
  return std::ranges::count(AppData::GetInstance().islandList_, shown, &Island::mapIndex_) > 0;
}

// One monster in the box that meets the comparison is enough.
bool HasMonsterOfLevel(int threshold, int comparison) {
  return std::ranges::any_of(AppData::GetPlayer().party_.enemyBox_, [&](const auto& monster) {
    return FixEvent::Comp(threshold, comparison, monster->Lv_);
  });
}

// Year, month and hour must match exactly, so such a term holds only while that time lasts; the
// division drops the part of the hour gone by. Comparing terms have the threshold before the
// comparison, but for points both sit one column later, behind the kind of point. Unknown terms
// count as held.
bool Holds(const ScriptRow& term) {
  AppData& app = AppData::GetInstance();
  const Player& player = AppData::GetPlayer();
  switch (term.Opcode()) {
    case FixEvent::TERM_AREA_CLEAR:
      return app.areaList_[term[1]].searchEnd_;
    case FixEvent::TERM_ARRIVE_ISLAND:
      return StandsOn(app.islandList_[term[1]]);
    case FixEvent::TERM_FOCUS_CAMERA:
      return ShowsAnIsland();
    case FixEvent::TERM_YEAR:
      return app.GameInt(AppData::SAVEI_YEAR) == term[1];
    case FixEvent::TERM_MONTH:
      return app.GameInt(AppData::SAVEI_MONTH) == term[1];
    case FixEvent::TERM_HOUR:
      return app.GameInt(AppData::SAVEI_SEC) / AppData::TIME_HOUR == term[1];
    case FixEvent::TERM_MONEY:
      return FixEvent::Comp(term[1], term[2], player.GetMoney());
    case FixEvent::TERM_POINT:
      return FixEvent::Comp(term[2], term[3], player.GetResearchPoint(Player::POINT{term[1]}));
    case FixEvent::TERM_RESIDENT_ENEMY:
      return FixEvent::Comp(term[1], term[2], std::ssize(app.humans_[AppData::HUMAN_ENEMY]));
    case FixEvent::TERM_MOVE_EVENT:
      return app.eventList_[term[1]].CheckEvent();
    case FixEvent::TERM_HARD_MODE:
      return player.CheckEventFlag(Player::FLAG_HARD_MODE);
    case FixEvent::TERM_ENEMY_ALL_LV:
      return HasMonsterOfLevel(term[1], term[2]);
    default:
      return true;
  }
}

}  // namespace

// all_of is true for an empty list, so the first test is what keeps an event without terms from
// starting by itself.
bool FixEvent::Term(const Script& terms) {
  return !terms.empty() && std::ranges::all_of(terms, Holds);
}

// The value stands on the left of the comparison. With threshold and value both 100,
// COMPARA_OVER_UP fails and COMPARA_OVER holds, as only the latter includes equality. An unknown
// comparison never holds.
bool FixEvent::Comp(int64_t threshold, int comparison, int64_t value) {
  switch (comparison) {
    case COMPARA_OVER_UP:
      return value > threshold;
    case COMPARA_OVER:
      return value >= threshold;
    case COMPARA_UNDER:
      return value <= threshold;
    case COMPARA_LESS:
      return value < threshold;
    case COMPARA_EQUAL:
      return value == threshold;
    case COMPARA_NOT_EQUAL:
      return value != threshold;
    default:
      return false;
  }
}

}  // namespace game
