/*
 * Works out how many medals cover a shortfall and, as a separate step, books that exchange on the
 * player. The offer is calculation only and may be dropped without trace. Carrying it out takes
 * the offer's numbers as they stand and repeats none of the tests.
 */
#include "game/island/player/medal_exchange.h"

#include "game/island/player.h"

namespace game {
namespace {

constexpr int EXCHANGE_COIN_UPPER_LIMIT = 1000;
constexpr int MONEY_BY_ONE_COIN = 100, POINTS_BY_ONE_COIN = 3;

Player::POINT PointOf(ExchangeGoods goods) {
  return goods == ExchangeGoods::Food ? Player::FOOD : Player::WOOD;
}

bool FitsInStore(const Player& player, ExchangeGoods goods, int64_t amount) {
  if (goods == ExchangeGoods::Money) return true;
  const Player::POINT point = PointOf(goods);
  return player.GetResearchPoint(point) + amount <= player.GetResearchPointMax(point);
}

}  // namespace

std::optional<MedalExchange> OfferExchange(const Player& player, ExchangeGoods goods,
                                           int64_t shortfall) {
  const int rate = goods == ExchangeGoods::Money ? MONEY_BY_ONE_COIN : POINTS_BY_ONE_COIN;
  // One more also for an exact amount: the player is not to be left with nothing.
  const int64_t medals = shortfall / rate + 1;
  // Missing 250 money gives 250 / 100 + 1 = 3 medals and a gain of 300. For 100000 money it would
  // take 1001 medals, so there is no offer; below that both casts fit an int.
  if (medals > EXCHANGE_COIN_UPPER_LIMIT || !FitsInStore(player, goods, shortfall)) return {};
  return MedalExchange{goods, static_cast<int>(medals), static_cast<int>(medals) * rate};
}

void CarryOut(Player& player, const MedalExchange& exchange) {
  // Going through GOLD with a negative amount also puts the payment in the medal log.
  player.AddResearchPoint(Player::RESEARCH_ADD_OTHER, Player::GOLD, -exchange.medals);
  if (exchange.goods == ExchangeGoods::Money) {
    player.AddMoney(Player::MONEY_TYPE_OTHER, exchange.gain);
  } else {
    player.AddResearchPoint(Player::RESEARCH_ADD_OTHER, PointOf(exchange.goods), exchange.gain);
  }
}

}  // namespace game
