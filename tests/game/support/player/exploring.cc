#include "tests/game/support/player/exploring.h"

#include "game/island/human/human.h"
#include "game/island/trips/departure.h"
#include "game/island/trips/travel.h"
#include "game/world/map/map.h"
#include "game/world/search/hunger.h"
#include "game/world/search/search_course.h"
#include "tests/game/support/player/facts.h"
#include "tests/game/support/player/getting_about.h"

namespace game::scripted {
namespace {

using host::Key;

/// Percent of its HP with which a member leaves home, and with which it goes on abroad.
constexpr int kRested = 90, kFitToGoOn = 65;

const Island& IslandOf(const Course& course) {
  return course.GetArea()->GetIsLand();
}

const Island& PartysIsland() {
  return Me().IsCharSearchMap() ? *Me().GetSearchIsland() : Me().GetHomeIsland();
}

bool IsEverybodyAbove(int percent) {
  return std::ranges::all_of(FrontLine(), [percent](const Enemy* member) {
    return 100 * member->battleHP_ >= percent * member->GetParam(Enemy::PARAM_HP_MAX);
  });
}

/// At first nobody else would work the fields.
bool AwaitsFirstHarvest() {
  const auto harvested = [](Player::POINT crop) {
    return Me().purse_.pointTables_[crop][Player::RESEARCH_ADD_HARVEST].month.gained > 0;
  };
  return Month() == 1 && !harvested(Player::FOOD) && !harvested(Player::WOOD);
}

/// The first area of an island shows only to whoever lands there.
bool IsOnOffer(const Course& course) {
  const Area* area = course.GetArea();
  if (!area || course.hide_ || area->forceBreak_ || (area->break_ && area->searchEnd_))
    return false;
  const Island& island = area->GetIsLand();
  if (!island.homeIsland_ && !island.IsFindIsland()) return false;
  if (island.colosseumFlag_ && &island != &PartysIsland() && Medals() < COLOSSEUM_COST)
    return false;
  return !area->IsHide() || (!island.homeIsland_ && island.area_.front() == area->id_);
}

int FoodFor(const Course& course) {
  constexpr int kFirstHunger = 490, kRawMeal = 150, kCookedMeal = 400;
  const int stride = Me().GetSurvival(Survival::TYPE_EAT) ? kCookedMeal : kRawMeal;
  const int meals = std::max(course.GetLength() - kFirstHunger + stride, 0) / stride;
  return std::min(course.GetArea()->GetDepartureCost() + meals * hunger::GetEatNum() + kKeptInStore,
                  Limit(Player::FOOD));
}

/// Of the area's cells the one that is nearest to the cursor, and if possible clear of the party.
Cell GateTo(const Area& area) {
  static constexpr int kElbowRoom = 4;
  const Map& map = Me().GetCurrentMap();
  std::vector<Cell> gates;
  for (const MapChip& chip : map.mapchips_) {
    if (chip.GetArea() == &area && !chip.IsWater() && IsInFullView(map, chip)) {
      gates.push_back(chip.GetCell());
    }
  }
  if (gates.empty()) throw Sidetracked("the area is not on the map");
  const Cell cursor = Map::GetCellLocation(Me().GetCursor().x, Me().GetCursor().y);
  return std::ranges::min(gates, {}, [cursor](Cell gate) {
    return std::pair(-std::min(Distance(gate, Me().human_->GetCell()), kElbowRoom),
                     Distance(gate, cursor));
  });
}

void OpenArea(Hands& hands, const Area& area) {
  Look(hands, area.GetIsLand().homeIsland_ ? View::kHome : View::kAbroad);
  OpenCell(hands, GateTo(area), SubForm::TYPE_AREA_SELECT);
}

void SetOutOn(Hands& hands, const Course& course) {
  enum { kResume, kStartAnew };
  const Area& area = *course.GetArea();
  const SearchCourse* suspended = Me().search_.searchCourse_.get();
  const bool asksToResume = area.CheckSearchCourse(suspended);
  const bool resumes = asksToResume && &suspended->GetCourse() == &course;
  const bool losesChests = !asksToResume && WouldLoseChests(Me(), course);
  OpenArea(hands, area);
  hands.Select();
  if (asksToResume) hands.Answer(resumes ? kResume : kStartAnew);
  if (!resumes && area.GetOpenCourse().size() > 1) {
    hands.Expect(SubForm::TYPE_AREA_SELECT);
    hands.Choose(RowOf(&course, area.GetOpenCourse()));
  }
  if (losesChests) hands.Answer(SubForm::kYes);
  hands.Expect(SubForm::TYPE_DEPARTURE_EVENT);
}

void SailTo(Hands& hands, const Island& island) {
  OpenIsland(hands, island);
  if (TakesInvestments(island)) hands.Press(Key::kRight);
  hands.Select();
  hands.Answer(SubForm::kYes);
}

void GoHome(Hands& hands) {
  constexpr int kGoHome = 1;
  OpenArea(hands, App().areaList_[PartysIsland().area_.front()]);
  hands.Press(Key::kLeft);
  hands.Select();
  hands.Answer(kGoHome);
}

}  // namespace

bool Explorer::SendParty(Hands& hands) {
  if (!IsPartyIdle() || !Me().delayEventStock_.empty()) return false;
  if (AwaitsFirstHarvest()) return false;
  LearnFromLastRun();
  const Course* course = ChooseCourse();
  const bool abroad = Me().IsCharSearchMap();
  const bool ready =
      course && IsEverybodyAbove(abroad ? kFitToGoOn : kRested) && Food() >= FoodFor(*course);
  if (ready && &IslandOf(*course) == &PartysIsland()) {
    SetOutOn(hands, *course);
    lastCourse_ = course->id_;
    clearsBefore_ = course->clearNum_;
  } else if (abroad) {
    GoHome(hands);
  } else if (ready) {
    SailTo(hands, IslandOf(*course));
  }
  return ready || abroad;
}

void Explorer::LearnFromLastRun() {
  const Course* last = App().courseList_.Find(std::exchange(lastCourse_, -1));
  if (!last || last->clearNum_ != clearsBefore_) return;
  // At the limit of its level, the party is worth another try as it is.
  const bool atLimit = std::ranges::any_of(FrontLine(), [](const Enemy* member) {
    return member->Lv_ == PartyLevel() && member->IsLvLimit();
  });
  failedAt_[last->id_] = atLimit ? PartyLevel() - 1 : PartyLevel();
}

int Explorer::LevelNeededFor(const Course& course) const {
  const auto failure = failedAt_.find(course.id_);
  const int usual = course.GetArea()->lv_ * (habit_ == Habit::kBold ? 4 : 6) / 5;
  return failure == failedAt_.end() ? usual : std::max(usual, failure->second + 1);
}

const Course* Explorer::ChooseCourse() const {
  const auto isNew = [](const Course& course) {
    return IsOnOffer(course) && !course.GetArea()->searchEnd_;
  };
  const Course* next = Best(App().courseList_, isNew,
                            [this](const Course& course) { return -LevelNeededFor(course); });
  if (next && LevelNeededFor(*next) <= PartyLevel()) return next;
  const Course* training = Best(
      App().courseList_,
      [&](const Course& course) {
        return IsOnOffer(course) && !isNew(course) && LevelNeededFor(course) <= PartyLevel() &&
               !IslandOf(course).colosseumFlag_;
      },
      [](const Course& course) {
        return course.GetArea()->lv_ + 6 * (course.clearNum_ == 0) - course.clearNum_ +
               3 * (&IslandOf(course) == &PartysIsland());
      });
  return training ? training : next;
}

}  // namespace game::scripted
