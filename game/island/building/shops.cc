#include "game/island/building/shops.h"

#include <algorithm>

#include "game/data/chip_model.h"
#include "game/island/player.h"
#include "game/state/app_data.h"
#include "game/world/map/map.h"

namespace game {

bool HasShopAtHome(int type) {
  return std::ranges::any_of(
      AppData::GetPlayer().GetHomeMap().menuShop_,
      [type](const MapChip* shop) { return shop->GetModel().CheckType(type); });
}

}  // namespace game
