#include "game/island/trips/course_result.h"

#include <algorithm>
#include <utility>

#include "game/data/area.h"
#include "game/data/chip_model.h"
#include "game/data/consumables.h"
#include "game/data/course.h"
#include "game/data/equip.h"
#include "game/data/fix_event.h"
#include "game/data/island.h"
#include "game/data/research.h"
#include "game/island/player.h"
#include "game/numbers/rows.h"
#include "game/state/app_data.h"
#include "game/world/search/search_course.h"

namespace game {
namespace {

int ClaimMedals(Island& island) {
  constexpr int kFifth = 20;
  int medals = 0;
  for (int fifth = 0; fifth < island.GetAchieveRatio() / kFifth; ++fifth) {
    if (!std::exchange(island.getGold_.at(fifth), true)) ++medals;
  }
  return medals;
}

void GiveResearch(int index) {
  AppData& app = AppData::GetInstance();
  app.researchList_[index].find_ = true;
  if (index == row::research::BALLOON) app.eventList_[EV_GET_BALLOON_RESEARCH].ExeEvent();
}

void Give(Player& player, const Loot& loot) {
  AppData& app = AppData::GetInstance();
  switch (loot.kind) {
    case Loot::POINT:
      return player.AddResearchPoint(Player::RESEARCH_ADD_OTHER,
                                     static_cast<Player::POINT>(loot.index), loot.amount);
    case Loot::ITEM:
      return app.consList_[loot.index].Add(1);
    case Loot::EQUIP:
      return app.equipList_[loot.index].Add(1);
    case Loot::BUILD:
      return app.chipModel_[loot.index].Give(1);
    case Loot::MONEY:
      return player.AddMoney(Player::MONEY_TYPE_OTHER, loot.index);
    case Loot::RESEARCH:
      return GiveResearch(loot.index);
  }
}

}  // namespace

CourseResult ScoreCourse(SearchCourse& run) {
  Area& area = run.GetArea();
  Island& island = area.GetIsLand();
  CourseResult result{.firstPerfect = run.perfect_ && !std::exchange(area.perfect_, true),
                      .achievedBefore = island.achieveNow_};
  if (run.GetCourse().clearNum_++ == 0) run.AddAchievePoint(Island::COL_COURSE_CLEAR);
  result.achievePoints = island.GetAchievePoint(std::exchange(run.achievePoint_, {}));
  if (island.achieveNow_ < island.achieveMax_) {
    island.achieveNow_ = std::min(island.achieveNow_ + result.achievePoints, island.achieveMax_);
  }
  result.medals = ClaimMedals(island);
  return result;
}

void HandOut(Player& player, Island& island, const CourseResult& result) {
  if (result.medals > 0) {
    player.AddResearchPoint(Player::RESEARCH_ADD_OTHER, Player::GOLD, result.medals);
  }
  for (const Casket& chest : std::exchange(player.search_.reserveCasket_, {})) {
    Give(player, chest.info);
  }
  player.ResetSearch();
  island.StartAchieveEvent();
  island.StartFrontierEvent(/*skip=*/false);
}

}  // namespace game
