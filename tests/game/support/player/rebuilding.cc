/*
 * Gets buildings upgraded by the game's rebuild rules, in two ways. TakeRebuildOffer looks for a
 * home building whose rule already holds and accepts the best offer through the menus. The two
 * wishes look for a building that fails a rule only by its surroundings, and return the purchase
 * of one ornament or neighbour that brings the rule closer, for the caller to pay for and carry
 * out. IsNeededByNeighbour protects what such rules rely on.
 */
#include "tests/game/support/player/rebuilding.h"

#include "game/island/building.h"
#include "game/island/human/human.h"
#include "tests/game/support/player/building.h"
#include "tests/game/support/player/facts.h"
#include "tests/game/support/player/getting_about.h"
#include "tests/game/support/player/town_plan.h"

namespace game::scripted {
namespace {

/// Ornaments are worth their room up to so many steps away, and if a few of them will do.
constexpr int kReach = 2, kMostOrnaments = 3;

bool Holds(const Rebuild& rule, const MapChip& chip) {
  return rule.CheckRebuild(chip.building_->GetHouseHuman(), Home(), &chip, chip.GetModelID());
}

/// Whether the rule would hold if only the surroundings were right.
bool SuitsDweller(Rebuild rule, const MapChip& chip) {
  // The rule is passed by value, so emptying its demands on the surroundings leaves the game's own
  // table as it was.
  rule.requirePoint_.clear();
  rule.requireChips_.clear();
  return Holds(rule, chip);
}

/// A counter is worth more than anything else that a keeper's home could become.
int MeritOf(const Rebuild* rule) {
  const ChipModel& model = App().chipModel_[rule->dstChip_];
  // A fare of 30 and 5 points of work make 305, against 1000 for a counter before its own fare and
  // work are added.
  return 1000 * model.IsMenuShopChip() + 10 * model.guestPrice_ + model.houseAddWorkPow_;
}

bool StandsBeside(const MapChip& chip, int model) {
  return std::ranges::count(Around(chip.GetCell()), model, &MapChip::GetModelID) > 0;
}

const ChipModel* BestOrnament(int param) {
  return Best(
      App().chipModel_,
      [param](const ChipModel& model) {
        // Only plain ornaments qualify: anything with a harvest, a fare or a task of its own is
        // left out, however much of the parameter it spreads.
        return CanBuild(model) && model.SpreadsParam() && model.param_.at(param) > 0 &&
               !model.IsHarvest() && model.guestPrice_ == 0 &&
               !model.CheckType(ChipModel::TYPE_RESEARCH) && !model.CheckType(ChipModel::TYPE_DOJO);
      },
      [param](const ChipModel& model) { return model.param_.at(param); });
}

/// The next step towards the rule, provided that all of it is within reach.
Wish WishTowards(const Rebuild& rule, const MapChip& chip) {
  const ChipModel* next = nullptr;
  for (int param = 0; param < std::ssize(rule.requirePoint_); ++param) {
    const int lack = rule.requirePoint_[param] - chip.building_->GetParam(param);
    if (lack <= 0) continue;
    next = BestOrnament(param);
    // If the best ornament gives 10, a lack of 25 is within reach of three and a lack of 35 is
    // not. One parameter out of reach gives up the whole rule, before anything is spent on it.
    if (!next || lack > kMostOrnaments * next->param_.at(param)) return {};
  }
  // Missing neighbours come before ornaments, and the first one missing decides: it is either
  // wished for or, if it cannot be built yet, rules out any wish.
  for (const int neighbour : rule.requireChips_) {
    if (StandsBeside(chip, neighbour)) continue;
    const ChipModel& model = App().chipModel_[neighbour];
    return CanBuild(model) ? WishToBuild(&model, PlaceForField(chip.GetCell())) : Wish();
  }
  return next ? WishToBuild(next, PlaceNear(chip.GetCell(), kReach)) : Wish();
}

// What is still being built gives nothing yet, and would be ordered again and again.
Wish WishToAdorn(const MapChips& chips) {
  if (!Home().buildPos_.empty()) return {};
  for (const MapChip* chip : chips) {
    for (const Rebuild& rule : App().rebuildList_) {
      // The cheap test of the model comes first. The rest weeds out rules that this dweller could
      // not meet even in perfect surroundings.
      if (rule.srcChip_ != chip->GetModelID() || !SuitsDweller(rule, *chip)) continue;
      if (Wish wish = WishTowards(rule, *chip)) return wish;
    }
  }
  return {};
}

}  // namespace

bool TakeRebuildOffer(Hands& hands) {
  for (const MapChip& chip : Home().mapchips_) {
    const Building* building = chip.building_.get();
    // Passes over buildings without an offer, those that still have to wait and cells that belong
    // to an area.
    if (!building || !building->rebuild_ || building->rebuildWait_ > 0 || chip.GetArea()) continue;
    if (chip.GetModel().IsHarvest() || chip.IsBuildingSite()) continue;
    std::vector<const Rebuild*> offers;
    for (const Rebuild& rule : App().rebuildList_) {
      if (Holds(rule, chip)) offers.push_back(&rule);
    }
    if (offers.empty()) continue;
    Look(hands, View::kHome);
    OpenCell(hands, chip.GetCell(), SubForm::TYPE_CHIP_INFO);
    hands.Select();
    hands.Expect(SubForm::TYPE_CHIP_INFO);
    // The row is counted among the offers that hold, in the order of the rule table, so this list
    // has to match the one on the screen. It cannot be empty here.
    hands.Choose(RowOf(std::ranges::max(offers, {}, MeritOf), offers), host::Key::kRight);
    hands.SelectThroughTo(Hands::kIsland);
    return true;
  }
  return false;
}

bool IsNeededByNeighbour(const MapChip& chip) {
  return std::ranges::any_of(Around(chip.GetCell()), [&](const MapChip* other) {
    return First(App().rebuildList_, [&](const Rebuild& rule) {
             if (std::ranges::count(rule.requireChips_, chip.GetModelID()) == 0) return false;
             // For a neighbour that is already rebuilt the model alone is enough. One that is not
             // must also suit its dweller, or a rule that it can never use would keep this chip in
             // place.
             return rule.dstChip_ == other->GetModelID() ||
                    (rule.srcChip_ == other->GetModelID() && SuitsDweller(rule, *other));
           }) != nullptr;
  });
}

Wish WishToAdornSight() {
  // The fare itself serves as the test: any price other than 0 makes a sight.
  return WishToAdorn(Standing(std::mem_fn(&ChipModel::guestPrice_)));
}

Wish WishToAdornHome() {
  return WishToAdorn(Standing(std::mem_fn(&ChipModel::IsHouseChip)));
}

}  // namespace game::scripted
