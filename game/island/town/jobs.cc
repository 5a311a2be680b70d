/*
 * Prices the jobs of the workshop and carries them out. Each job has a Bill, built from Cost
 * entries, which can be asked for shortages and then paid. LevelUp, Make, Compose and Strengthen
 * pay without looking at what the player has, so the caller must have checked the bill first.
 */
#include "game/island/town/jobs.h"

#include <algorithm>
#include <utility>

#include "game/data/consumables.h"
#include "game/data/equip.h"
#include "game/data/fix_event.h"
#include "game/data/survival.h"
#include "game/numbers/events.h"
#include "game/state/app_data.h"
#include "javalib/jstring.h"

namespace game {
namespace {

/// The tools whose new strength is announced.
constexpr std::pair<int, int> kLevelUpEvents[] = {
    {Survival::TYPE_LV_LIMIT, EV_CREATE_END_LV_LIMIT_BREAK_EVENT},
    {Survival::TYPE_HIGH_SPEED_MEETING, EV_CREATE_END_MEETING_SKILL_EVENT},
    {Survival::TYPE_CARRY, EV_CARRY_LVUP},
};

Cost CostOf(const Points& points, int times) {
  return {.point = static_cast<Player::POINT>(points.kind), .amount = points.amount * times};
}

Cost SmithingCost(const Equip& equip) {
  return {.point = Player::GOLD, .amount = equip.GetStrengthenCost()};
}

}  // namespace

bool Cost::IsCovered() const {
  // With `equip` set the pieces owned count, otherwise the points of the kind `point`.
  return (equip ? equip->num_ : AppData::GetPlayer().GetResearchPoint(point)) >= amount;
}

Bill Bill::ForLevelUp(const Survival& tool) {
  Bill bill;
  for (const Points& points : tool.GetLvupPoint()) bill.Add(CostOf(points, 1));
  return bill;
}

Bill Bill::ForMaking(const Consumables& item, int count) {
  Bill bill;
  for (const Points& points : item.GetCreatePoint()) bill.Add(CostOf(points, count));
  return bill;
}

Bill Bill::ForComposing(Equip& base) {
  Bill bill;
  for (const Cost& ingredient : ListIngredients(base)) bill.Add(ingredient);
  // If the recipe also asks for two pieces of the base itself, this makes a single entry of three.
  bill.Add({.equip = &base, .amount = 1});
  return bill;
}

Bill Bill::ForSmithing(const Equip& equip) {
  Bill bill;
  bill.Add(SmithingCost(equip));
  return bill;
}

// Merging keeps the check honest: two entries of one piece each would both seem covered by a
// single piece, while the merged entry asks for two.
void Bill::Add(const Cost& cost) {
  for (Cost& listed : costs_) {
    if (!listed.IsSameKind(cost)) continue;
    listed.amount += cost.amount;
    return;
  }
  costs_.push_back(cost);
}

// The pointer leads into this bill's own list, so it must not outlive the bill.
const Cost* Bill::FindShortage() const {
  const auto shortage = std::ranges::find(costs_, false, &Cost::IsCovered);
  return shortage == costs_.end() ? nullptr : &*shortage;
}

// A kind that is not on the bill counts as covered.
bool Bill::Covers(const Cost& kind) const {
  return std::ranges::all_of(
      costs_, [&](const Cost& cost) { return !cost.IsSameKind(kind) || cost.IsCovered(); });
}

void Bill::Pay() const {
  for (const Cost& cost : costs_) {
    if (cost.equip) {
      cost.equip->Add(-cost.amount);
    } else {
      AppData::GetPlayer().AddResearchPoint(Player::RESEARCH_ADD_OTHER, cost.point, -cost.amount);
    }
  }
}

std::vector<Cost> ListIngredients(const Equip& base) {
  std::vector<Cost> costs;
  for (const Equip::Ingredient& row : base.compItem_) {
    const bool piece = row.kind == Equip::COMP_EQUIP;
    // A row that is no equipment leaves `equip` null, and so costs wood, the default `point`.
    costs.push_back({.equip = piece ? &AppData::GetInstance().equipList_[row.equip] : nullptr,
                     .amount = row.count});
  }
  return costs;
}

bool HasRoomForResult(Equip& base) {
  const Equip& result = AppData::GetInstance().equipList_[base.compResult_];
  const Bill bill = Bill::ForComposing(base);
  const auto used = std::ranges::find(bill.Costs(), &result, &Cost::equip);
  // Pieces of the result that the recipe uses up make room: with NUM_MAX held and one used, the
  // new piece still fits.
  return result.num_ - (used == bill.Costs().end() ? 0 : used->amount) < Equip::NUM_MAX;
}

bool CanPaySmith(const Equip& equip) {
  return SmithingCost(equip).IsCovered();
}

void LevelUp(Survival& tool) {
  // Paid before the level rises, so the bill is that of the old level; the event below comes after
  // and tells the new strength.
  Bill::ForLevelUp(tool).Pay();
  tool.LvUp();
  for (const auto& [kind, event] : kLevelUpEvents) {
    if (kind != tool.searchPlace_) continue;
    AppData::GetInstance().eventList_[event].ExeEvent(
        JString::ValueOf(tool.GetSearchEffectValue()));
  }
}

void Make(Consumables& item, int count) {
  Bill::ForMaking(item, count).Pay();
  item.Add(count);
}

void Compose(Equip& base) {
  Bill::ForComposing(base).Pay();
  base.compOk_ = true;
  AppData::GetInstance().equipList_[base.compResult_].Add(1);
}

void Strengthen(Equip& equip) {
  Bill::ForSmithing(equip).Pay();
  ++equip.strengthen_;
}

}  // namespace game
