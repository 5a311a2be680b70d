#include "tests/game/support/player/shopping.h"

#include "game/island/building/shops.h"
#include "game/island/player/item_use.h"
#include "game/island/town/lottery.h"
#include "game/island/town/trade.h"
#include "game/online/screens/shop/market.h"
#include "tests/game/support/player/building.h"
#include "tests/game/support/player/crafting.h"
#include "tests/game/support/player/facts.h"
#include "tests/game/support/player/getting_about.h"
#include "tests/game/support/player/party_care.h"
#include "tests/game/support/player/town_plan.h"

namespace game::scripted {
namespace {

constexpr int kBuy = 0, kStrengthen = 2;  // the rows of the shop's front
constexpr int kPotionsInStock = 4, kMostOfAKind = 3;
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
  const int64_t savings = Savings();
  for (const Goods& goods : GetShoppingList(Trade::kBuy, tab)) {
    const ShopPrice price = GetPrice(Trade::kBuy, goods);
    if (price.currency != ShopPrice::kMoney || price.amount > savings) continue;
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

/// What saves time is saved up for, once the upkeep shows that the island is large enough.
bool IsWantedPermit(const MarketRow& row) {
  constexpr int kUpkeepsWorthSaving = 23;
  if (!row.unlock || !row.unlock->flag || IsOpen(*row.unlock->flag)) return false;
  const bool savesTime = row.unlock->flag != Player::FLAG_CAPTURE_EVENT_GROUP;
  return row.GetPrice() <= Savings() ||
         (savesTime && row.GetPrice() <= kUpkeepsWorthSaving * Upkeep());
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

Wish WishForNewItem() {
  return WishForBest<Consumables>(SHOP_TAB_ITEM, [](const Consumables& item) {
    return !item.find_ && 10 * item.price_ <= Me().GetMoney();
  });
}

Wish WishForTreat() {
  if (!IsPartyIdle()) return {};
  return WishForBest<Consumables>(SHOP_TAB_ITEM, [](const Consumables& item) {
    const bool helps = IsTreat(item) && std::ranges::any_of(FrontLine(), [&](const Enemy* member) {
                         return ItemUse::HasEffect(item, *member);
                       });
    return helps ? item.price_ : 0;
  });
}

// An attraction is bought only when the last one stands.
Wish WishForShopBuilding() {
  const bool waiting = First(App().chipModel_, [](const ChipModel& model) {
    return model.guestPrice_ > 0 && model.num_ > 0 && CanBuild(model) && HasRoomFor(model);
  });
  return WishForBest<ChipModel>(SHOP_TAB_CHIP, [waiting](const ChipModel& model) {
    if (model.num_ > 0 || model.buildCost_ > Limit(Player::WOOD)) return 0;
    if (model.guestPrice_ == 0) return model.find_ ? 0 : 1;
    const bool wanted = !waiting && HasRoomFor(model) && CountStanding(model) < kMostOfAKind;
    return wanted ? model.guestPrice_ : 0;
  });
}

Wish WishForPermit() {
  if (!HasShopAtHome(ChipModel::TYPE_GOLD_SHOP)) return {};
  const std::vector<MarketRow> rows = MakeMarketList();
  const auto permit = std::ranges::find_if(rows, IsWantedPermit);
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
