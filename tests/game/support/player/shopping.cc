#include "tests/game/support/player/shopping.h"

#include "game/online/screens/shop/market.h"
#include "game/screens/development/agency/lottery.h"
#include "game/screens/development/facility/shops.h"
#include "game/screens/development/shop/trade.h"
#include "tests/game/support/player/facts.h"
#include "tests/game/support/player/getting_about.h"
#include "tests/game/support/player/party_care.h"
#include "tests/game/support/player/building.h"

namespace game::scripted {
namespace {

constexpr int kBuy = 0, kStrengthen = 2;  // the rows of the shop's front
constexpr int kPotionsInStock = 4;
/// Tools need medals too.
constexpr int kMedalsKept = 20;

void EnterShop(Hands& hands, int wish) {
  OpenMenu(hands, MENU_EQUIP_SHOP);
  hands.Expect(SubForm::TYPE_ITEM_SHOP);
  hands.Choose(wish);
  hands.Expect(SubForm::TYPE_ITEM_SHOP);
}

void Buy(Hands& hands, ShopTab tab, const Goods& goods) {
  EnterShop(hands, kBuy);
  hands.MoveTo(tab, host::Key::kRight, GameView::VALUE_SHOP_TAB);
  hands.Choose(RowOf(goods, GetShoppingList(Trade::kBuy, tab)));
}

/// Of what the purse allows, the goods of the highest merit, if that is above 0.
template <typename Kind>
Wish WishForBest(ShopTab tab, auto merit) {
  if (!HasShopAtHome(ChipModel::TYPE_ITEM_SHOP)) return {};
  Wish wish;
  int highest = 0;
  for (const Goods& goods : GetShoppingList(Trade::kBuy, tab)) {
    const ShopPrice price = GetPrice(Trade::kBuy, goods);
    if (price.currency != ShopPrice::kMoney || price.GetShortfall() > 0) continue;
    const int value = merit(*std::get<Kind*>(goods));
    if (value <= highest) continue;
    highest = value;
    wish = Purchase{price.amount, [tab, goods](Hands& hands) { Buy(hands, tab, goods); }};
  }
  return wish;
}

/// By how much it beats what the member wears and what lies unworn in the bag.
int GainOverOwned(const Equip& piece, const Enemy& member) {
  int owned = 0;
  for (const Equip& spare : App().equipList_) {
    if (spare.num_ > 0) owned = std::max(owned, GainFrom(spare, member));
  }
  return owned > 0 ? 0 : GainFrom(piece, member);
}

bool IsWorn(const Equip& piece) {
  return std::ranges::any_of(FrontLine(), [&](const Enemy* member) {
    return std::ranges::count(member->GetEquip(), piece.id_) > 0;
  });
}

}  // namespace

Wish WishForGear() {
  if (!IsPartyIdle()) return {};
  return WishForBest<Equip>(SHOP_TAB_EQUIP, [](const Equip& piece) {
    int gain = 0;
    for (const Enemy* member : FrontLine()) gain = std::max(gain, GainOverOwned(piece, *member));
    return gain > PartyLevel() ? gain : 0;
  });
}

Wish WishForPotion() {
  const auto power = [](const Consumables& item) {
    const bool heals =
        item.type_ == Consumables::TYPE_HP_HEAL && item.limit_ != Consumables::USE_LIMIT_MAIN;
    return heals ? item.effectNum_.low : 0;
  };
  return WishForBest<Consumables>(SHOP_TAB_ITEM, [&](const Consumables& item) {
    const auto isAsGood = [&](const Consumables& owned) {
      return owned.num_ >= kPotionsInStock && power(owned) >= power(item);
    };
    const bool cheap = 5 * item.price_ <= Me().GetMoney();
    return cheap && !First(App().consList_, isAsGood) ? power(item) : 0;
  });
}

Wish WishForShopBuilding() {
  return WishForBest<ChipModel>(SHOP_TAB_CHIP, [](const ChipModel& model) {
    const bool buildable = model.buildCost_ <= Limit(Player::WOOD);
    const bool wanted = !model.find_ || (model.guestPrice_ > 0 && PoorestOutshoneBy(model));
    return buildable && model.num_ == 0 && wanted ? 1 + model.guestPrice_ : 0;
  });
}

Wish WishForPermit() {
  if (!HasShopAtHome(ChipModel::TYPE_GOLD_SHOP)) return {};
  const std::vector<MarketRow> rows = MakeMarketList();
  const auto permit = std::ranges::find_if(rows, [](const MarketRow& row) {
    return row.unlock && row.unlock->flag && row.IsAffordable();
  });
  if (permit == rows.end()) return {};
  return Purchase{permit->GetPrice(),
                  [row = static_cast<int>(permit - rows.begin())](Hands& hands) {
                    OpenMenu(hands, MENU_GOLD_SHOP);
                    hands.Wait(10);
                    hands.Expect(SubForm::TYPE_GOLD_SHOP);
                    hands.Choose(row);
                  }};
}

bool VisitSmith(Hands& hands) {
  if (!HasShopAtHome(ChipModel::TYPE_ITEM_SHOP)) return false;
  const Equip* piece = First(App().equipList_, [](const Equip& gear) {
    return gear.IsStrengthen() && gear.GetStrengthenCost() <= Medals() - kMedalsKept &&
           IsWorn(gear);
  });
  if (!piece) return false;
  EnterShop(hands, kStrengthen);
  hands.Choose(RowOf(*piece, App().equipList_, std::mem_fn(&Equip::find_)));
  hands.Answer(SubForm::kYes);
  hands.Expect(SubForm::TYPE_SMITH_EQUIP);
  return true;
}

bool VisitAgency(Hands& hands) {
  if (!HasShopAtHome(ChipModel::TYPE_GACHA_SHOP) || !WantsCompanion()) return false;
  if (Medals() - kMedalsKept < GACHA_COST.at(kDearCourse)) return false;
  OpenMenu(hands, MENU_GACHA);
  hands.Expect(SubForm::TYPE_GACHA);
  hands.Choose(kDearCourse, host::Key::kRight);
  return true;
}

}  // namespace game::scripted
