#pragma once

#include <cstdint>
#include <optional>
#include <string_view>
#include <vector>

#include "game/island/player.h"

// What the medal shop sells, at which price, and what buying it does.
namespace game {

class Consumables;

/// A privilege that money buys. The game is saved right after.
struct Unlock {
  std::u16string_view label;
  int price = 0;
  /// None for the carry-over, which is for sale after the ending, and again and again.
  std::optional<EventFlags::Flag> flag;
  std::optional<int> event;
};

/// Either books or an unlock.
struct MarketRow {
  enum class Refusal { kNone, kNoMedals, kNoMoney, kNoRoom };

  int64_t GetPrice() const;
  bool IsAffordable() const;
  Refusal Check() const;
  /// When nothing speaks against it.
  void Buy() const;

  Consumables* book = nullptr;
  int count = 1;
  bool forMedals = false;
  const Unlock* unlock = nullptr;
};

/// What is for sale in the running game.
std::vector<MarketRow> MakeMarketList();

}  // namespace game
