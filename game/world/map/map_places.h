#pragma once

#include <array>
#include <vector>

namespace game {

class MapChip;

using MapChips = std::vector<MapChip*>;

/// The cells of an island by what stands on them, each list row by row. They are as of the map's
/// last refresh. A building site is only in `buildPos_`; closed areas give at most their ports.
struct MapPlaces {
  enum Port { kNoPort, kWharf, kHeliport, kBusStop, kStation, kPortKinds };

  std::array<MapChips, kPortKinds> ports_;
  MapChips buildPos_;
  MapChips housePos_;
  MapChips enemyHousePos_;
  MapChips woodStockPos_;
  MapChips foodStockPos_;
  MapChips reseachHousePos_;
  MapChips hotelPos_;
  MapChips tourPos_;  // what guests pay for, but hotels
  MapChips menuShop_;
  MapChips lightChip_;
  MapChips areaParent_;         // the labelling cells of the areas that the player knows of
  MapChips noLimitAreaParent_;  // those of all areas
};

}  // namespace game
