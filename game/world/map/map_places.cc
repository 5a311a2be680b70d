/*
 * Sorts the cells of a map into the lists of MapPlaces, so that lookups need not scan the grid.
 * Map::UpdatMapChipAddress empties all lists and refills them in one pass, with a helper for each
 * group of lists. The lists hold pointers into mapchips_ and do not follow later changes, so the
 * pass has to run again after cells change their model or state.
 */
#include "game/world/map/map_places.h"

#include "game/data/chip_model.h"
#include "game/numbers/rows.h"
#include "game/world/map/map.h"

namespace game {
namespace {

constexpr struct {
  int type;
  MapChips MapPlaces::*list;
} kListsByType[] = {
    {ChipModel::TYPE_HOME, &MapPlaces::housePos_},
    {ChipModel::TYPE_ENEMY_HOUSE, &MapPlaces::enemyHousePos_},
    {ChipModel::TYPE_MATERIAL, &MapPlaces::woodStockPos_},
    {ChipModel::TYPE_MATERIAL_2, &MapPlaces::woodStockPos_},
    {ChipModel::TYPE_FOOD, &MapPlaces::foodStockPos_},
    {ChipModel::TYPE_FOOD_2, &MapPlaces::foodStockPos_},
    {ChipModel::TYPE_RESEARCH, &MapPlaces::reseachHousePos_},
    {ChipModel::TYPE_HOTEL, &MapPlaces::hotelPos_},
    {ChipModel::TYPE_GACHA_SHOP, &MapPlaces::menuShop_},
    {ChipModel::TYPE_GOLD_SHOP, &MapPlaces::menuShop_},
    {ChipModel::TYPE_ITEM_SHOP, &MapPlaces::menuShop_},
};

void ListAreaLabel(MapPlaces& places, MapChip& chip) {
  places.noLimitAreaParent_.push_back(&chip);
  if (!chip.IsUnknown()) places.areaParent_.push_back(&chip);
}

void ListPort(MapPlaces& places, MapChip& chip) {
  const int port = chip.GetModel().GetVehiclePort();
  if (port != MapPlaces::kNoPort) places.ports_.at(port).push_back(&chip);
}

void ListByUse(MapPlaces& places, MapChip& chip) {
  const ChipModel& model = chip.GetModel();
  const int id = chip.GetModelID();
  if (id == row::chips::LAMP || id == row::chips::CAMP_FIRE) places.lightChip_.push_back(&chip);
  for (const auto& [type, list] : kListsByType) {
    if (model.CheckOriginalType(type)) (places.*list).push_back(&chip);
  }
  if (model.guestPrice_ > 0 && !model.CheckType(ChipModel::TYPE_HOTEL)) {
    places.tourPos_.push_back(&chip);
  }
}

}  // namespace

void Map::UpdatMapChipAddress() {
  MapPlaces& places = *this;
  // Map is itself a MapPlaces; this assignment empties the lists and leaves the rest of the map
  // alone.
  places = {};
  for (MapChip& chip : mapchips_) {
    // Comes before the check for sites, so a labelling cell is listed even while it is a building
    // site.
    if (chip.areaParent_) ListAreaLabel(places, chip);
    if (chip.IsBuildingSite()) {
      buildPos_.push_back(&chip);
      continue;
    }
    if (!chip.IsInHiddenArea()) ListPort(places, chip);
    if (chip.IsInPlainSight()) ListByUse(places, chip);
  }
}

}  // namespace game
