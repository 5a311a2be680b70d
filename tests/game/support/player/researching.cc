#include "tests/game/support/player/researching.h"

#include "game/island/town/investment.h"
#include "tests/game/support/player/facts.h"
#include "tests/game/support/player/getting_about.h"

namespace game::scripted {
namespace {

/// A stage that takes longer takes less wood. The last is for when the store is small.
constexpr int kFewestHours = 8, kEasyHours = 20, kMostHours = 24;
/// A cost from which a stage takes most of a month.
constexpr int kLongStage = 6000;

bool IsOfStory(const Research& research) {
  return research.GetNowInfo().event_ != -1;
}

int WoodFor(const Research& research) {
  constexpr int kEasilySpared = 350;
  const int cost = research.GetCost();
  const int hours = IsOfStory(research)
                        ? kFewestHours
                        : std::clamp(cost / kEasilySpared, kFewestHours, kEasyHours);
  return std::min((cost + hours - 1) / hours, Limit(Player::WOOD) * 6 / 10);
}

bool IsWorthStarting(const Research& research) {
  return HasStageLeft(research) && !research.notLvup_ &&
         WoodFor(research) * kMostHours >= research.GetCost();
}

int Urgency(const Research& research) {
  return -research.GetCost() / (IsOfStory(research) ? 3 : 1);
}

/// None while the laboratory is missing or busy.
const Research* NextStage() {
  if (!IsOpen(Player::FLAG_RESEARCH_OK) || !Me().IsReseachOk()) return nullptr;
  if (First(App().researchList_, std::mem_fn(&Research::IsExeNow))) return nullptr;
  return Best(App().researchList_, IsWorthStarting, Urgency);
}

/// A held key gathers speed, so a large amount is met only roughly.
void DialUp(Hands& hands, int amount) {
  constexpr int kRunUp = 90, kFramesOfRunUp = 48, kTopSpeed = 10;
  if (amount < kRunUp) return hands.Press(host::Key::kUp, amount - 1);
  hands.Hold(host::Key::kUp, true);
  hands.Wait(kFramesOfRunUp + (amount - kRunUp) / kTopSpeed);
  hands.Hold(host::Key::kUp, false);
  hands.Wait();
}

void Fund(Hands& hands, const Research& research, int wood) {
  OpenMenu(hands, MENU_RESEARCH);
  hands.Expect(SubForm::TYPE_DEVELOP);
  hands.Choose(RowOf(research, App().researchList_, IsListed));
  hands.Expect(SubForm::TYPE_DEVELOP);
  hands.Select();
  hands.Expect(SubForm::TYPE_DEVELOP);
  DialUp(hands, wood);
  hands.Press(PlayedGame::kSelect, 2);
}

}  // namespace

bool IsStoreTooSmallForResearch() {
  const auto isLeft = [](const Research& one) { return HasStageLeft(one) && !one.notLvup_; };
  const Research* cheapest =
      Best(App().researchList_, isLeft, [](const Research& one) { return -one.GetCost(); });
  return cheapest && WoodFor(*cheapest) * kEasyHours < cheapest->GetCost();
}

int WoodKeptForResearch() {
  constexpr int kLostAtNight = 20;  // percent of a stage in which no wood may come in
  const Research* running = First(App().researchList_, std::mem_fn(&Research::IsExeNow));
  if (!running || running->GetCost() < kLongStage) return 0;
  return WoodFor(*running) * std::min(running->GetProgressRatio() + kLostAtNight, 100) / 100;
}

Wish WishForResearch() {
  const Research* next = NextStage();
  if (!next) return {};
  const int wood = WoodFor(*next);
  return Purchase{wood, [next, wood](Hands& hands) { Fund(hands, *next, wood); }};
}

Wish WishForUrgentResearch() {
  const Research* next = NextStage();
  return next && (IsOfStory(*next) || next->GetCost() >= kLongStage) ? WishForResearch() : Wish();
}

}  // namespace game::scripted
