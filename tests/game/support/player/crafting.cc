#include "tests/game/support/player/crafting.h"

#include "game/island/player/item_use.h"
#include "game/island/town/jobs.h"
#include "tests/game/support/player/facts.h"
#include "tests/game/support/player/getting_about.h"

namespace game::scripted {
namespace {

using host::Key;

constexpr int kBatch = 3;
// The rows of the little menus over an item and over a piece of gear.
constexpr int kUse = 0, kMake = 1, kCombine = 0;

constexpr auto kIsFound = [](const auto& record) { return record.find_; };

void PickFromItemList(Hands& hands, MenuId tab, int row) {
  OpenMenu(hands, tab);
  hands.Expect(SubForm::TYPE_ITEM_LIST);
  hands.Choose(row);
}

void PickItem(Hands& hands, const Consumables& item, int command) {
  PickFromItemList(hands, MENU_ITEM_SUB_ITEM, RowOf(item, App().consList_, kIsFound));
  hands.Expect(SubForm::TYPE_ITEM_LIST_USE_ITEM);
  hands.Choose(command);
}

void ConfirmOrder(Hands& hands, SubForm::Type workshop) {
  hands.Select();
  hands.Expect(workshop);
}

/// None when anything but wood is missing, or more wood than the store holds.
std::optional<int> WoodOf(const Bill& bill) {
  int wood = 0;
  for (const Cost& cost : bill.Costs()) {
    if (!cost.equip && cost.point == Player::WOOD) {
      wood = cost.amount;
    } else if (!cost.IsCovered()) {
      return {};
    }
  }
  if (bill.Costs().empty() || wood > Limit(Player::WOOD)) return {};
  return wood;
}

int RowOfTool(const Survival& tool) {
  std::vector<const Survival*> tools;
  for (const Survival& other : App().survivalList_) {
    if (other.find_) tools.push_back(&other);
  }
  std::ranges::stable_sort(tools, {}, &Survival::sort_);
  return RowOf(&tool, tools);
}

bool CanImprove(const Survival& tool) {
  return tool.find_ && WoodOf(Bill::ForLevelUp(tool));
}

Purchase WishToImprove(const Survival& tool) {
  return {*WoodOf(Bill::ForLevelUp(tool)), [&tool](Hands& hands) {
            PickFromItemList(hands, MENU_ITEM_SUB_SURVIVAL, RowOfTool(tool));
            hands.Expect(SubForm::TYPE_ITEM_LIST);
            ConfirmOrder(hands, SubForm::TYPE_SURVIVAL_LV_UP);
          }};
}

void MakeItems(Hands& hands, const Consumables& item, int count) {
  PickItem(hands, item, kMake);
  hands.Expect(SubForm::TYPE_ITEM_LIST);
  hands.Press(Key::kRight, count - 1);
  hands.Select();
  ConfirmOrder(hands, SubForm::TYPE_ITEM_CREATE);
}

void Give(Hands& hands, const Consumables& item, const Enemy& member) {
  PickItem(hands, item, kUse);
  hands.Expect(SubForm::TYPE_ENEMY_LIST);
  hands.Choose(RowOf(&member, FrontLine()));
}

/// Half of the food is kept for the road, but nothing matters more than filling the party.
bool CanSpareFoodFor(const Consumables& item) {
  const bool urgent =
      item.type_ == Consumables::TYPE_CAPTURE && std::ssize(Companions()) < Player::FORCE_MAX;
  const int kept = urgent ? kKeptInStore : Limit(Player::FOOD) / 2;
  return item.find_ && item.IsCreate() == Consumables::CREATE_OK &&
         !Bill::ForMaking(item, kBatch).FindShortage() &&
         Food() - kBatch * item.cost_.at(Player::FOOD) >= kept;
}

const Consumables* RemedyFor(const Enemy& member) {
  const int type = member.IsDead() ? Consumables::TYPE_REVIVE : Consumables::TYPE_HP_HEAL;
  const int full = member.GetParam(Enemy::PARAM_HP_MAX), lack = full - member.battleHP_;
  if (3 * lack < full) return nullptr;
  return Best(
      App().consList_,
      [&](const Consumables& item) {
        return item.type_ == type && item.limit_ != Consumables::USE_LIMIT_BATTLE &&
               (item.num_ > 0 || CanSpareFoodFor(item));
      },
      [&](const Consumables& item) {
        return member.IsDead() ? 0 : -std::abs(item.effectNum_.low - lack);
      });
}

}  // namespace

bool IsTreat(const Consumables& item) {
  return item.type_ >= Consumables::TYPE_PARAM_UP_HP;
}

Wish WishForHigherLevels() {
  const Survival* book = Me().GetSurvival(Survival::TYPE_LV_LIMIT);
  if (!book || PartyLevel() + 2 < book->GetLvData().searchEffect_.low) return {};
  return CanImprove(*book) ? WishToImprove(*book) : Wish();
}

Wish WishForBetterTool() {
  const Survival* tool = Best(
      App().survivalList_,
      [](const Survival& one) {
        return one.searchPlace_ != Survival::TYPE_LV_LIMIT && CanImprove(one);
      },
      [](const Survival& one) { return -*WoodOf(Bill::ForLevelUp(one)); });
  return tool ? WishToImprove(*tool) : Wish();
}

Wish WishToCombineGear() {
  Equip* base = First(App().equipList_, [](Equip& gear) {
    return gear.CheckComp() && !gear.compOk_ && WoodOf(Bill::ForComposing(gear));
  });
  if (!base) return {};
  return Purchase{*WoodOf(Bill::ForComposing(*base)), [base](Hands& hands) {
                    PickFromItemList(hands, MENU_ITEM_SUB_EUIP,
                                     RowOf(*base, App().equipList_, kIsFound));
                    hands.Expect(SubForm::TYPE_ITEM_LIST_EQUIP_MENU);
                    hands.Choose(kCombine);
                    hands.Expect(SubForm::TYPE_ITEM_LIST);
                    ConfirmOrder(hands, SubForm::TYPE_COMP_EQUIP);
                  }};
}

bool MakeBait(Hands& hands) {
  const Consumables* bait = First(App().consList_, [](const Consumables& item) {
    return item.type_ == Consumables::TYPE_CAPTURE && item.num_ < kBatch - 1 &&
           CanSpareFoodFor(item);
  });
  if (bait) MakeItems(hands, *bait, kBatch);
  return bait;
}

bool NurseParty(Hands& hands) {
  if (Me().frmBattle_ || hands.GetHabit() == Habit::kThoughtless) return false;
  for (const Enemy* member : FrontLine()) {
    const Consumables* remedy = RemedyFor(*member);
    if (!remedy) continue;
    remedy->num_ > 0 ? Give(hands, *remedy, *member) : MakeItems(hands, *remedy, kBatch);
    return true;
  }
  return false;
}

bool FeedTreats(Hands& hands) {
  if (!IsPartyIdle()) return false;
  const std::vector<Enemy*> line = FrontLine();
  for (const Consumables& item : App().consList_) {
    if (item.num_ == 0 || !IsTreat(item)) continue;
    const auto need = [&](const Enemy* member) {
      if (item.type_ == Consumables::TYPE_LV_UP) return member->exp_;
      return item.type_ == Consumables::TYPE_SLOT_UP ? member->equipMax_ : Strength(*member);
    };
    const Enemy* neediest = std::ranges::min(line, {}, need);
    if (!ItemUse::HasEffect(item, *neediest)) continue;
    Give(hands, item, *neediest);
    return true;
  }
  return false;
}

}  // namespace game::scripted
