#include "tests/game/support/player/researching.h"

#include "game/screens/development/research/investment.h"
#include "tests/game/support/player/facts.h"
#include "tests/game/support/player/getting_about.h"

namespace game::scripted {
namespace {

/// How long a stage should take, and how long it may when the store is small.
constexpr int kUsualHours = 8, kMostHours = 24;

int WoodFor(const Research& research) {
  return std::min((research.GetCost() + kUsualHours - 1) / kUsualHours,
                  Limit(Player::WOOD) * 6 / 10);
}

bool IsWorthStarting(const Research& research) {
  return HasStageLeft(research) && !research.notLvup_ &&
         WoodFor(research) * kMostHours >= research.GetCost();
}

int Urgency(const Research& research) {
  const bool story = research.GetNowInfo().event_ != -1;
  return -research.GetCost() / (story ? 3 : 1);
}

/// A held key gathers speed, so a large amount is met only roughly.
void DialUp(Hands& hands, int amount) {
  constexpr int kRunUp = 130, kFramesOfRunUp = 48, kTopSpeed = 10;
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

Wish WishForResearch() {
  if (!IsOpen(Player::FLAG_RESEARCH_OK) || !Me().IsReseachOk()) return {};
  if (First(App().researchList_, std::mem_fn(&Research::IsExeNow))) return {};
  const Research* next = Best(App().researchList_, IsWorthStarting, Urgency);
  if (!next) return {};
  const int wood = WoodFor(*next);
  return Purchase{wood, [next, wood](Hands& hands) { Fund(hands, *next, wood); }};
}

}  // namespace game::scripted
