/*
 * Lists what the shop buys and sells, prices it, and refuses or carries out a trade of one piece.
 * Small overloads hold the rules for each kind of goods, and std::visit picks the one that fits.
 * CheckTrade and DoTrade both take their price from GetPrice, so they agree; DoTrade itself checks
 * nothing.
 */
#include "game/island/town/trade.h"

#include <algorithm>

#include "game/data/chip_model.h"
#include "game/data/consumables.h"
#include "game/data/equip.h"
#include "game/island/player.h"
#include "game/state/app_data.h"

namespace game {
namespace {

// Goods of rank 2 appear once the shop's level for their kind is 2 or more.
bool IsInStock(const Equip& equip) {
  return equip.IsBuy() && AppData::GetPlayer().shoppingEquipLv_ >= equip.shopRank_;
}

bool IsInStock(const Consumables& item) {
  return item.IsBuy() && AppData::GetPlayer().shoppingItemLv_ >= item.shopRank_;
}

bool IsInStock(const ChipModel& model) {
  return model.IsShop() && AppData::GetPlayer().shoppingChipLv_ >= model.shopRank_;
}

bool IsSaleable(const auto& record) {
  return record.num_ > 0;
}

// Chosen over the template above for chips, which must also be shop goods to be sold.
bool IsSaleable(const ChipModel& model) {
  return model.IsShop() && model.num_ > 0;
}

ShopPrice PriceOf(Trade trade, const Equip& equip) {
  const Equip::Price price = trade == Trade::kBuy ? equip.price_.value() : equip.GetSalePrice();
  return {price.currency == Equip::PRICE_GOLD ? ShopPrice::kMedals : ShopPrice::kMoney,
          price.amount};
}

ShopPrice PriceOf(Trade trade, const Consumables& item) {
  return {ShopPrice::kMoney, trade == Trade::kBuy ? item.price_ : item.GetSalePrice()};
}

// Chips are bought for money but sold for wood, so selling one can fail for want of room.
ShopPrice PriceOf(Trade trade, const ChipModel& model) {
  if (trade == Trade::kBuy) return {ShopPrice::kMoney, model.shopBuyPrice_};
  return {ShopPrice::kWood, model.shopSalePrice_};
}

// Money has no upper limit here. With 45 wood of at most 50, a price of 5 still fits and 6
// doesn't.
bool FitsInStore(const ShopPrice& price) {
  const Player& player = AppData::GetPlayer();
  return price.currency == ShopPrice::kMoney ||
         player.GetResearchPoint(price.GetPoint()) + price.amount <=
             player.GetResearchPointMax(price.GetPoint());
}

}  // namespace

int64_t ShopPrice::GetShortfall() const {
  const Player& player = AppData::GetPlayer();
  // Money can be below 0, which adds to the shortfall: at -20, a price of 30 lacks 50.
  const int64_t held = currency == kMoney ? player.GetMoney() : player.GetResearchPoint(GetPoint());
  return std::max<int64_t>(amount - held, 0);
}

std::vector<Goods> GetShoppingList(Trade trade, ShopTab tab) {
  const AppData& app = AppData::GetInstance();
  std::vector<Goods> list;
  // Adds one table if its own tab or "all" is open; the calls below set the order of the full
  // list.
  const auto add = [&](ShopTab own, const auto& table) {
    if (tab != own && tab != SHOP_TAB_ALL) return;
    for (auto& record : table) {
      if (trade == Trade::kBuy ? IsInStock(record) : IsSaleable(record)) list.emplace_back(&record);
    }
  };
  add(SHOP_TAB_EQUIP, app.equipList_);
  add(SHOP_TAB_ITEM, app.consList_);
  add(SHOP_TAB_CHIP, app.chipModel_);
  return list;
}

bool ShopHasNewGoods() {
  const AppData& app = AppData::GetInstance();
  const auto hasNew = [](const auto& table) {
    // A new record counts only when the shop's level already offers it.
    return std::ranges::any_of(table,
                               [](const auto& record) { return record.new_ && IsInStock(record); });
  };
  return hasNew(app.equipList_) || hasNew(app.consList_) || hasNew(app.chipModel_);
}

ShopPrice GetPrice(Trade trade, const Goods& goods) {
  return std::visit([trade](const auto* record) { return PriceOf(trade, *record); }, goods);
}

Refusal CheckTrade(Trade trade, const Goods& goods) {
  // The limit check below uses Equip::NUM_MAX for consumables too, which holds only while both
  // limits are equal.
  static_assert(Equip::NUM_MAX == Consumables::MAX_NUM);
  const int owned = std::visit([](const auto* record) { return record->num_; }, goods);
  const ShopPrice price = GetPrice(trade, goods);
  // The order decides which reason is given: not owned comes before a full store, and the carrying
  // limit, which chips don't have, before the price.
  if (trade == Trade::kSell) {
    if (owned < 1) return Refusal::kNotOwned;
    return FitsInStore(price) ? Refusal::kNone : Refusal::kStoreFull;
  }
  if (owned >= Equip::NUM_MAX && !std::holds_alternative<ChipModel*>(goods))
    return Refusal::kCannotCarryMore;
  return price.GetShortfall() > 0 ? Refusal::kTooDear : Refusal::kNone;
}

void DoTrade(Trade trade, const Goods& goods) {
  Player& player = AppData::GetPlayer();
  // One sign serves both ways: buying at 30 books -30 and adds a piece, selling at 30 books +30
  // and takes one away.
  const int pieces = trade == Trade::kBuy ? 1 : -1;
  const ShopPrice price = GetPrice(trade, goods);
  if (price.currency == ShopPrice::kMoney) {
    player.AddMoney(Player::MONEY_TYPE_OTHER, -pieces * price.amount);
  } else {
    player.AddResearchPoint(Player::RESEARCH_ADD_OTHER, price.GetPoint(), -pieces * price.amount);
  }
  std::visit([pieces](auto* record) { record->Add(pieces); }, goods);
}

}  // namespace game
