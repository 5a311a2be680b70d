/*
 * Works out how long a full stomach lasts and what a meal costs the party.
 */
#include "game/world/search/hunger.h"

#include <algorithm>

#include "game/data/enemy.h"
#include "game/data/survival.h"
#include "game/island/player.h"
#include "game/state/app_data.h"

namespace game::hunger {

Range FullStomach() {
  constexpr int kBare = 300;
  const Survival* tool = AppData::GetPlayer().GetSurvival(Survival::TYPE_HUNGRY);
  const Range more = tool ? tool->GetLvData().searchEffect_ : Range();
  return {kBare + more.low, kBare + more.high};
}

int GetEatNum() {
  constexpr int kLevelsPerHelping = 8;
  int cost = 1;
  for (const auto& monster : AppData::GetPlayer().GetForce()) {
    // Levels 5, 8 and 20 add 1, 1 and 2, which with the 1 at the start makes 5.
    cost += std::max(monster->Lv_ / kLevelsPerHelping, 1);
  }
  return cost;
}

}  // namespace game::hunger
