/*
 * Finds the cheapest open investment and returns it as a price together with the errand that makes
 * it. Looking for a wish only reads the game; keys are pressed when the errand is run.
 */
#include "tests/game/support/player/investing.h"

#include "game/island/trips/travel.h"
#include "tests/game/support/player/facts.h"
#include "tests/game/support/player/getting_about.h"

namespace game::scripted {
namespace {

constexpr int kMonthsToPayOff = 4;
/// The price of what is saved up for until the courier is back.
constexpr int64_t kNotNow = INT64_MAX;

/// After the end score there is time again.
bool IsTooLateToPayOff() {
  // The last four months of the game are too late, the final one included.
  return Month() > kMonthsAGame - kMonthsToPayOff && Month() <= kMonthsAGame;
}

bool IsCourierAway() {
  const Helicopter::State courier = Me().heli_.heliState_;
  return courier == Player::HELI_STATE_GO_ISLAND || courier == Player::HELI_STATE_RETURN_HOME;
}

void Invest(Hands& hands, const Island& island, int kind) {
  OpenIsland(hands, island);
  // The first select leads from the island's window to another of the same type, which is why the
  // same screen is expected twice.
  hands.Select();
  hands.Expect(SubForm::TYPE_ISLAND_INFO);
  hands.Choose(RowOf(kind, island.GetOpenInvest()));
  hands.Answer(SubForm::kYes);
  hands.SelectThroughTo(Hands::kIsland);
}

// The inhabited neighbour with the highest id. If there is none, no island is spared.
const Island* LastNeighbour() {
  return Best(
      App().islandList_,
      [](const Island& island) { return !island.homeIsland_ && !island.noHuman_; },
      [](const Island& island) { return island.id_; });
}

Wish WishToInvestInAllBut(const Island* spared) {
  if (IsTooLateToPayOff()) return {};
  Wish cheapest;
  for (const Island& island : App().islandList_) {
    if (!TakesInvestments(island) || &island == spared) continue;
    for (const int kind : island.GetOpenInvest()) {
      if (island.IsInvestMax(kind)) continue;
      const int price = GetInvestPrice(island, kind);
      // At equal prices the one found first stays.
      if (cheapest && cheapest->price <= price) continue;
      // The errand refers to the island itself, so it must be run while the island list still
      // holds it.
      cheapest = Purchase{price, [&island, kind](Hands& hands) { Invest(hands, island, kind); }};
    }
  }
  if (cheapest && IsCourierAway()) cheapest->price = kNotNow;
  return cheapest;
}

}  // namespace

Wish WishForInvestment() {
  return WishToInvestInAllBut(nullptr);
}

Wish WishForNearInvestment() {
  return WishToInvestInAllBut(LastNeighbour());
}

}  // namespace game::scripted
