#pragma once

#include <memory>

#include "game/world/grid.h"

// What lies under a point of the island in view.
namespace game {

class Human;
class MapChip;

/// With the setting for it, raised ground counts where it is seen and not where it stands.
MapChip* GetChipAt(Pixel point);
/// The middle of where the cell counts.
Pixel GetPointOn(const MapChip& chip);

/// Whether a finger means this cell, which is a little larger for it, the more the smaller the
/// zoom.
bool CheckTouchCell(Cell cell, Pixel point, int scale);

/// A mouse is exact: it means the cell only where its top is seen, and never a neighbour.
bool CheckMouseCell(Cell cell, Pixel point);

/// The box about a person's foot that counts as the person.
struct Reach {
  int left, right, up;
};
inline constexpr Reach kCursorReach{7, 8, 25}, kFingerReach{13, 14, 31};

/// Where the person is seen to stand.
Pixel FootOf(const Human& person);
bool IsOnPerson(const Human& person, Pixel point, Reach reach);
/// Residents come before guests, and those before monsters.
std::shared_ptr<Human> GetHumanAt(Pixel point, Reach reach);

}  // namespace game
