#pragma once

#include "tests/game/support/player/purchase.h"

// What the island lacks, priced in wood.
namespace game {
class ChipModel;
class MapChip;
}  // namespace game

namespace game::scripted {

/// Known, in stock if it is counted, and no dearer than the store can hold.
bool CanBuild(const ChipModel& model);
/// None without a model or a place.
Wish WishToBuild(const ChipModel* model, const MapChip* place);

Wish WishForHome();
Wish WishForField();
/// Buildings that were given, found or bought, and are of use by themselves.
Wish WishForOwnedBuilding();
/// Whether the island lacks such a sight or hotel, or has a far poorer one to give way.
bool HasRoomFor(const ChipModel& attraction);
/// A sight or a hotel that was given or bought. It earns nothing while it lies in the shed.
Wish WishForOwnedSight();
Wish WishForSight();
Wish WishForBetterSight();
Wish WishForStreet();
Wish WishForWoodStore();
Wish WishForFoodStore();
/// In place of a poor one, once a far better crop is known.
Wish WishForBetterField();

}  // namespace game::scripted
