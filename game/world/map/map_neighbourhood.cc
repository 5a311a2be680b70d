/*
 * Works out anew what buildings get from others within three cells. Map::ColParam empties a
 * building's sums, refills them through SumAround and, if asked, reports new minus old. The sums
 * come from the givers' models and not from other buildings' sums, so the order in which buildings
 * are refreshed does not matter.
 */
#include <algorithm>
#include <functional>
#include <utility>

#include "game/data/chip_model.h"
#include "game/island/building.h"
#include "game/world/map/map.h"

namespace game {
namespace {

/// In percent, by the distance in cells.
constexpr std::array<int, 4> kShares{0, 100, 50, 25};
constexpr int kReach = kShares.size() - 1;

// A sum is kept from falling below 0 at every step, so the order of the neighbours counts.
void Receive(Building::Params& sums, const ChipModel& giver, int share) {
  for (size_t i = 0; i < sums.size(); ++i) {
    // With a sum of 10, a share of 50 and a parameter of -30, 10 - 15 ends at 0, and a later +20
    // gives 20; the other way round it would be 15.
    sums[i] = std::max<int16_t>(static_cast<int16_t>(sums[i] + share * giver.param_[i] / 100), 0);
  }
}

Building::Params SumAround(Map& map, Cell cell, bool withSites) {
  Building::Params sums{};
  map.ForEachBuildingAround(cell, kReach, [&](const MapChip& other) {
    const int distance = Distance(cell, other.GetCell());
    if (distance > kReach || (other.IsBuildingSite() && !withSites)) return;
    const ChipModel& model = other.GetModel();
    if (!model.ReceivesParam()) Receive(sums, model, kShares[distance]);
  });
  return sums;
}

}  // namespace

std::vector<Map::ParamChange> Map::ColParam(bool effect, bool withSites) {
  std::vector<ParamChange> changes;
  for (MapChip& chip : mapchips_) {
    if (!chip.building_ || !chip.building_->param_) continue;
    Building::Params& params = *chip.building_->param_;
    const Building::Params before = std::exchange(params, {});
    if (chip.GetModel().SpreadsParam()) continue;
    params = SumAround(*this, chip.GetCell(), withSites);
    if (!effect) continue;
    ParamChange& entry = changes.emplace_back(ParamChange{{}, &chip});
    std::ranges::transform(params, before, entry.change.begin(), std::minus<int>());
  }
  return changes;
}

}  // namespace game
