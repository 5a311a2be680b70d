#pragma once

namespace game {

/// Whether a shop of this type of `ChipModel` stands finished on the home island.
bool HasShopAtHome(int type);

}  // namespace game
