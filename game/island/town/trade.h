#pragma once

#include <cstdint>
#include <variant>
#include <vector>

#include "game/island/player.h"

// What the item shop deals in, at what prices, and when it refuses.
namespace game {

class ChipModel;
class Consumables;
class Equip;

using Goods = std::variant<Equip*, Consumables*, ChipModel*>;

enum class Trade { kBuy, kSell };
/// After "all", a tab for each kind of `Goods`.
enum ShopTab : int { SHOP_TAB_ALL, SHOP_TAB_EQUIP, SHOP_TAB_ITEM, SHOP_TAB_CHIP };

struct ShopPrice {
  enum Currency { kMoney, kMedals, kWood };

  Currency currency = kMoney;
  int amount = 0;

  /// For a price that is not in money.
  Player::POINT GetPoint() const { return currency == kMedals ? Player::GOLD : Player::WOOD; }
  /// How much more of the currency the player would need; 0 when they have enough.
  int64_t GetShortfall() const;
};

std::vector<Goods> GetShoppingList(Trade trade, ShopTab tab);
bool ShopHasNewGoods();
ShopPrice GetPrice(Trade trade, const Goods& goods);

enum class Refusal { kNone, kCannotCarryMore, kTooDear, kNotOwned, kStoreFull };
/// For one piece.
Refusal CheckTrade(Trade trade, const Goods& goods);
/// Nothing is against it.
void DoTrade(Trade trade, const Goods& goods);

}  // namespace game
