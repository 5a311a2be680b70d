#pragma once

#include <cstdint>
#include <optional>

namespace game {

class Player;

/// What medals can be exchanged for.
enum class ExchangeGoods { Food, Wood, Money };

/// So many medals for so much of something.
struct MedalExchange {
  ExchangeGoods goods;
  int medals;
  int gain;
};

/// None when it would cost too much, or the store could not hold what is missing.
std::optional<MedalExchange> OfferExchange(const Player& player, ExchangeGoods goods,
                                           int64_t shortfall);
/// The player has the medals.
void CarryOut(Player& player, const MedalExchange& exchange);

}  // namespace game
