/*
 * Carries out what the explorer does at rest: eating, sleeping, wearing out tools and making the
 * area grow for food. Each command that lasts keeps its progress in its own arguments and is
 * called again until it is done. The player's tools decide how much a meal, a sleep or the
 * watering yields. Growth starts with a question; a yes pays the food and queues the watering,
 * while any other outcome drops what is left of the event.
 */
#include <algorithm>
#include <utility>

#include "framework/settings/config.h"
#include "framework/util/log.h"
#include "framework/util/math/graph.h"
#include "game/data/area.h"
#include "game/data/enemy.h"
#include "game/data/fix_event.h"
#include "game/data/survival.h"
#include "game/island/human/human.h"
#include "game/island/player.h"
#include "game/numbers/world_animations.h"
#include "game/state/app_data.h"
#include "game/state/screens.h"
#include "game/util/velmo_text.h"
#include "game/world/search/course_interpreter.h"
#include "game/world/search/hunger.h"
#include "javalib/jstring.h"

namespace game {
namespace {

constexpr int kMealPauseTicks = 30;
constexpr int kRawMealPercent = 30;
constexpr int kHealingWithoutTent = 5;
// An area of level 3 asks for 12 food.
constexpr int kGrowthCostPerLevel = 4;

const Survival* FindTool(int type) {
  return AppData::GetPlayer().GetSurvival(type);
}

void Say(std::u16string_view text) {
  AppData::GetInstance().AddPopup(text, AppData::GetPlayer().human_->characterIndex_);
}

void SpendFood(int amount) {
  AppData::GetPlayer().AddResearchPoint(Player::RESEARCH_ADD_OTHER, Player::FOOD, -amount);
}

bool IsAnybodyHurt() {
  return std::ranges::any_of(AppData::GetPlayer().party_.enemyBox_, [](const auto& monster) {
    return monster->IsForce() && !monster->IsDead() && !monster->IsLifeMax();
  });
}

// The dead stay dead. Magic gets a quarter of the healing, rounded down: without a tent that is 5
// life and 1 magic. Neither rises above its maximum.
void HealParty() {
  const Survival* tent = FindTool(Survival::TYPE_SLEEP);
  const int healing = tent ? tent->GetSearchEffectValue() : kHealingWithoutTent;
  for (const auto& monster : AppData::GetPlayer().GetForce()) {
    if (monster->IsDead()) continue;
    monster->battleHP_ =
        std::min(monster->battleHP_ + healing, monster->GetParam(Enemy::PARAM_HP_MAX));
    monster->battleMP_ =
        std::min(monster->battleMP_ + healing / 4, monster->GetParam(Enemy::PARAM_MP_MAX));
  }
}

/// How much of the total has been given after so many ticks.
int GrownAfter(int total, int ticks) {
  return Graph::Easing(0, total, 20, ticks, 80);
}

}  // namespace

// The first call only puts the scene in front of itself: balloon, pause, meal, heart, pause. The
// second call, after all that, takes the food and fills the stomach. A broken pot counts as none.
Progress CourseInterpreter::Dine(Command& command) {
  auto [eaten] = command.Arguments<1>();
  const Survival* pot = FindTool(Survival::TYPE_EAT);
  const bool cooks = pot && !pot->break_;
  if (!eaten) {
    // Each goes in front of the one before, so they run from the last to the first.
    run_.InsertCommandWait(kMealPauseTicks);
    run_.InsertCommandEmotion(SearchEvent::EMOTION_ICON_HEART);
    run_.InsertCommandAnime(cooks ? anim::body::COOK_RIGHT : anim::body::EAT_RIGHT);
    run_.InsertCommandWait(kMealPauseTicks);
    run_.InsertCommandEmotion(CourseEffects::kHungryBalloon);
    eaten = 1;
    return Progress::kWait;
  }
  SpendFood(hunger::GetEatNum());
  const int full = run_.GetHungryMax();
  // The meal sets the stomach and does not add to it. Multiplying first keeps the whole-number
  // division exact enough: raw food with a maximum of 50 gives 15, whereas 30 / 100 alone would be
  // 0.
  explorer_.stomach = full * (cooks ? pot->GetSearchEffectValue() : kRawMealPercent) / 100;
  if (cooks) run_.AddCommandUseItem(pot->id_, 1);
  return Progress::kDone;
}

Progress CourseInterpreter::WearTool(Command& command) {
  AppData& app = AppData::GetInstance();
  const auto [id, wear] = command.Arguments<2>();
  Survival& tool = app.survivalList_[id];
  // A tool that is already broken is not worn further, so its breaking is announced once.
  if (!tool.break_ && tool.UseSubLife(wear)) {
    app.eventList_[EV_FIRST_BREAK_SURVIVAL].ExeEvent();
    Say(VelmoText::LT(u"<0>が壊れました", tool.name_));
  }
  return Progress::kDone;
}

Progress CourseInterpreter::Sleep(Command& command) {
  enum { kApproach, kSleep, kWake };
  constexpr int kRounds = 2;
  // The middle argument only holds its place, so that `rounds` stays the third.
  auto [step, unused, rounds] = command.Arguments<3>();
  if (step == kWake) {
    HealParty();
    return Progress::kDone;
  }
  if (step == kSleep) {
    // A round counts whenever `Animate` answers 0. After the second one the next call heals and
    // ends the command.
    if (explorer_.Animate() == 0 && ++rounds >= kRounds) step = kWake;
  } else if (!IsAnybodyHurt()) {
    if (Config::DEBUG) Log::Info(u"全員最大なので回復しない");
    return Progress::kDone;
  } else if (WalkUpTo(Spot().x, 1)) {
    explorer_.Play(anim::body::SLEEP_IN_TENT);
    step = kSleep;
  }
  return Progress::kWait;
}

// Windows are not saved: after loading, the question is asked anew.
Progress CourseInterpreter::OfferGrowth(Command& command) {
  auto [asked] = command.Arguments<1>();
  const int cost = kGrowthCostPerLevel * run_.GetArea().lv_;
  // Taking the window out of the run leaves nothing behind for a later question to mistake for its
  // own.
  const std::shared_ptr<FormBase> question = std::exchange(run_.dialog_, nullptr);
  // `asked` is set even when there is no window yet. A first call asks in any case; a later one
  // asks again only if the window is gone.
  if (!std::exchange(asked, 1) || !question) return AskAboutGrowth(cost);
  if (!Screens::Get().WasAnsweredYes(*question)) return SkipRestOfEvent(/*refused=*/true);
  SpendFood(cost);
  run_.AddCommandGrow();
  return Progress::kDone;
}

Progress CourseInterpreter::AskAboutGrowth(int cost) {
  const Area& area = run_.GetArea();
  const std::u16string food = VelmoText::LT(u"食料");
  // Comes before the look at the food, so a fully grown area never counts as a refusal, however
  // little food there is.
  if (area.lv_ >= Area::LV_MAX) {
    Say(VelmoText::LT(u"<0>のLvは最大です", area.name_));
    return SkipRestOfEvent(/*refused=*/false);
  }
  if (AppData::GetPlayer().GetResearchPoint(Player::FOOD) < cost) {
    Say(VelmoText::LT(u"成長に必要な<0>が足りません", food));
    return SkipRestOfEvent(/*refused=*/true);
  }
  // The values for `<0>` to `<2>` go in as one text, parted by tabs, in that order. The run keeps
  // the window too, for `OfferGrowth` to read the answer on its next call.
  run_.dialog_ = Screens::Get().MakeQuestion(
      VelmoText::LT(u"<co=255,50,50><0></co>個の<1>を消費して\n<2>を成長しますか",
                    JString::ValueOf(cost) + u'\t' + food + u'\t' + area.name_));
  AppData::Push(run_.dialog_);
  return Progress::kWait;
}

Progress CourseInterpreter::SkipRestOfEvent(bool refused) {
  // The script must be emptied first, or the commands added below would be lost with it. The
  // closing command is added in either case, after those for a refusal.
  run_.script_.Clear();
  if (refused) events_.Current().GetRecord().AddCommandFalse(run_);
  run_.AddCommandEventEnd();
  return Progress::kDone;
}

Progress CourseInterpreter::Grow(Command& command) {
  enum { kBegin, kWater, kGrow };
  constexpr int kGrowTicks = 30;
  auto [step, ticks, total, firstLevelUp] = command.Arguments<4>();
  if (step == kBegin) {
    const Survival* can = FindTool(Survival::TYPE_GROW);
    if (!can) return Progress::kDone;
    total = can->GetSearchEffectValue();
    explorer_.Play(anim::body::WATER);
    step = kWater;
  } else if (step == kWater) {
    if (explorer_.Animate() == 0) step = kGrow;
  } else {
    // Ticks 1 to 30 bring growth; the 31st call lets the explorer go.
    if (++ticks > kGrowTicks) return Released();
    // Only the difference to the previous tick is given. The differences add up to the whole
    // curve, so rounding loses nothing along the way.
    const bool rose =
        run_.GetArea().AddExp(GrownAfter(total, ticks) - GrownAfter(total, ticks - 1));
    // `rose` is tested first, so the flag is used up only by a real rise. Further levels in the
    // same watering show no second effect.
    if (rose && std::exchange(firstLevelUp, 0)) {
      effects_.AddEffectLvUp({events_.FirstObject().x, events_.FirstObject().y - 20});
    }
  }
  return Progress::kWait;
}

}  // namespace game
