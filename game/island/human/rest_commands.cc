/*
 * Takes a human from the search for a house to restored stamina, and a hurt or dead monster
 * through its treatment. SearchHouseOrRest queues either the walk to a house or a rest without
 * one; RestHouse and NoHouseRest can pass a monster on to EnemyRestHeal. One command hands over to
 * another by queueing it on script_ and returning kDone. The longer ones keep their step and
 * counters in the command's arguments: the first call sets up, and later calls each do one tick.
 */
#include <algorithm>

#include "game/data/chip_model.h"
#include "game/data/enemy.h"
#include "game/data/fix_event.h"
#include "game/data/survival.h"
#include "game/island/building.h"
#include "game/island/human/command_steps.h"
#include "game/island/human/commands.h"
#include "game/island/human/human.h"
#include "game/island/human/poses.h"
#include "game/island/human/remarks.h"
#include "game/island/human/treatment.h"
#include "game/island/player.h"
#include "game/numbers/events.h"
#include "game/numbers/world_animations.h"
#include "game/state/app_data.h"
#include "game/world/map/map.h"

namespace game::commands {
namespace {

constexpr poses::Pose kEat{anim::body::EAT, anim::enemy::EAT};
constexpr poses::Pose kSleep{anim::body::SLEEP, anim::enemy::SLEEP};
constexpr int kHealWithoutHouse = 5;

enum RestKind : int { kEatByHand = 1, kEatCooked, kSleepOnGround, kSleepInTent };

struct OutdoorRest {
  int kind;
  int seb;
};

OutdoorRest ChooseRest(const Human& human) {
  const Player& player = AppData::GetPlayer();
  // Food decides first: while there is any, the human eats, otherwise it sleeps. A tool of the
  // matching type lends its own animation, but to residents alone; for others the plain pose
  // serves.
  const bool eats = player.GetResearchPoint(Player::FOOD) > 0;
  const Survival* tool = player.GetSurvival(eats ? Survival::TYPE_EAT : Survival::TYPE_SLEEP);
  if (tool && human.IsResident()) return {eats ? kEatCooked : kSleepInTent, tool->mainSeb_};
  return {eats ? kEatByHand : kSleepOnGround, poses::For(human, eats ? kEat : kSleep)};
}

/// How often its animation plays.
int RoundsOf(int kind) {
  if (kind == kEatCooked) return 1;
  return kind == kSleepOnGround ? 3 : 2;
}

bool NeedsHealing(const Human& human) {
  // A monster without a home never counts, so it is not sent to treatment from here.
  return human.IsMonster() && human.HasHome() &&
         (!human.enemyModel_->IsLifeMax() || human.enemyModel_->IsDead());
}

/// Monsters only do while the house they have lived in is being rebuilt.
bool RestsOutdoors(const Human& human) {
  return !human.IsMonster() || (human.HasHome() && human.firstGetHouse_ &&
                                !human.CheckMoveHPMax() && !NeedsHealing(human));
}

Progress HealInstead(Human& monster) {
  monster.script_.AddCommandEnemyRestHeal();
  return Progress::kDone;
}

/// The shops of the menu show that somebody rests inside.
void ShowOccupied(const MapChip& house, bool occupied) {
  if (house.GetModel().IsMenuShopChip()) house.building_->frame_ = occupied ? 1 : 0;
}

void TellOfNewHome(const Human& monster) {
  AppData& app = AppData::GetInstance();
  const auto& monsters = app.humans_[Human::TYPE_ENEMY];
  // The event takes the place in the list, not the id. The monster must be in the list, or the
  // index would be one past its end.
  const auto index = std::ranges::find(monsters, monster.id_, &Human::id_) - monsters.begin();
  const int event = FixEvent::liveHouseList[AppData::GetRandInt(FixEvent::liveHouseList.size())];
  app.eventList_[event].ExeEvent(Talk::TYPE_RESIDENT_ENEMY, static_cast<int>(index), {});
}

void BeginTreatment(Human& monster, Treatment& treatment) {
  monster.frame_ = 0;
  monster.SetFukidashi(AppData::BALLOON_TIRYOUTYUU, remarks::kUntilCleared);
  // Begin records the starting values, so it has to run before the first Advance in Treat.
  treatment.Begin();
  if (monster.enemyModel_->IsDead()) {
    AppData::GetInstance().eventList_[EV_FIRST_MAIN_HEAL_DEAD].ExeEvent();
  }
}

Progress Treat(Human& monster, Treatment& treatment) {
  poses::PlayNextFrame(monster, anim::enemy::SLEEP);
  const bool cured =
      treatment.Advance(monster.GetHouseChip() ? monster.GetHealPow() : kHealWithoutHouse);
  // A patient changed from elsewhere ends the command too, but without Cure, so it keeps the
  // values it has by then.
  if (!cured && !treatment.IsOvertaken()) return Progress::kWait;
  // Cleared before the good news, which sets a balloon of its own.
  monster.ClearFukidashi();
  if (cured) {
    treatment.Cure();
    monster.SetFukidashi(AppData::BALLOON_KAIHUKU, remarks::kNewsTime);
  }
  return Progress::kDone;
}

}  // namespace

Progress SearchHouseOrRest(Human& human, Command& /*command*/) {
  const Pixel at = human.GetPosition();
  MapChip* house = human.IsMonster() ? human.map_->GetNearEnemyHouse(at.x, at.y)
                                     : human.map_->GetNearHumanHouse(at.x, at.y);
  // Guests take no house even when one is near.
  if (!house || human.IsGuest()) {
    human.script_.AddCommandNoHouseRest();
    return Progress::kDone;
  }
  human.MoveInto(*house);
  human.script_.AddCommandMoveRoute(house->GetCenter());
  human.script_.AddCommandMove(house->GetCenter());
  // Queued behind the walk, so the state changes only after it.
  human.script_.AddCommandState(human.IsMonster() ? Human::ENEMY_STATE_HOME : Human::STATE_HOME);
  return Progress::kDone;
}

Progress FirstGetHouse(Human& human, Command& /*command*/) {
  const MapChip* house = human.GetHouseChip();
  // While the house is being built the flag stays false, so a later call can still mark the first
  // home.
  if (human.firstGetHouse_ || !house || house->building_->IsBuild()) return Progress::kDone;
  human.firstGetHouse_ = true;
  if (!human.IsMonster()) return Progress::kDone;
  TellOfNewHome(human);
  return Progress::kDoneAndWait;
}

Progress NoHouseRest(Human& human, Command& command) {
  auto [step, unused, kind, rounds, seb] = command.Arguments<5>();
  if (step == rest_step::kBegin) {
    // A monster turned away here goes to treatment if it has a home and is hurt or dead. For any
    // other the command just ends.
    if (!RestsOutdoors(human)) return NeedsHealing(human) ? HealInstead(human) : Progress::kDone;
    const OutdoorRest rest = ChooseRest(human);
    kind = rest.kind;
    seb = rest.seb;
    human.frame_ = 0;
    step = rest_step::kRest;
    return Progress::kWait;
  }
  // What follows runs once a round, in the tick in which the animation wraps.
  if (!poses::PlayNextFrame(human, seb)) return Progress::kWait;
  // Each round of a meal takes one FOOD: cooked food plays once and costs 1, eating by hand plays
  // twice and costs 2.
  if (kind == kEatByHand || kind == kEatCooked) {
    AppData::GetPlayer().AddResearchPoint(Player::RESEARCH_ADD_OTHER, Player::FOOD, -1);
  }
  if (++rounds < RoundsOf(kind)) return Progress::kWait;
  human.MoveHPMax();
  return Progress::kDone;
}

Progress RestHouse(Human& human, Command& command) {
  auto [step, stamina, target] = command.Arguments<3>();
  // Asked in every tick, so a monster hurt during its rest goes over to treatment.
  if (NeedsHealing(human)) return HealInstead(human);
  MapChip* house = human.GetHouseChip();
  if (!house) return Progress::kDone;
  if (house->building_->IsBuild()) {
    human.script_.AddCommandNoHouseRest();
    return Progress::kDone;
  }
  if (step == rest_step::kBegin) {
    // In hundredths, like the healing power. From 20 of 50 points at a power of 40, the count goes
    // from 2000 past 5000 in 76 ticks, since reaching 5000 exactly still waits. moveHP_ itself
    // does not change until MoveHPMax.
    stamina = human.moveHP_ * kHundredths;
    target = human.GetMoveHPMax() * kHundredths;
    human.frame_ = 0;
    ShowOccupied(*house, true);
    step = rest_step::kRest;
    return Progress::kWait;
  }
  poses::PlayNextFrame(human, poses::For(human, kSleep));
  stamina += human.GetHealPow();
  if (stamina <= target) return Progress::kWait;
  ShowOccupied(*house, false);
  AppData::GetPlayer().GetHomeMap().RebuildCheck(house, false);
  human.MoveHPMax();
  return Progress::kDone;
}

Progress EnemyRestHeal(Human& monster, Command& command) {
  auto [step] = command.Arguments<1>();
  if (!monster.IsMonster()) return Progress::kDone;
  // Repeated in every tick, so the monster comes out of treatment with half its stamina, unlike
  // the other rests, which fill it.
  monster.moveHP_ = monster.GetMoveHPMax() / 2;
  // Only a view, built anew each tick; it uses the arguments from 3 on, clear of the step in the
  // first.
  Treatment treatment(*monster.enemyModel_, command);
  if (step != rest_step::kBegin) return Treat(monster, treatment);
  BeginTreatment(monster, treatment);
  step = rest_step::kRest;
  return Progress::kWait;
}

}  // namespace game::commands
