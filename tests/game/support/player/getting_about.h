#pragma once

#include "game/screens/sub/menus/menu_rows.h"
#include "tests/game/support/player/hands.h"

// The ways from the game screen, with nothing open, to a menu's row or a place on a map.
namespace game {
class Island;
class Map;
class MapChip;
}  // namespace game

namespace game::scripted {

enum class View { kHome, kChart, kAbroad };
void Look(Hands& hands, View view);

/// Through the main menu and the one beside it.
void OpenMenu(Hands& hands, MenuId row);

/// Higher ground in front of a cell takes the cursor for itself.
bool IsInFullView(const Map& map, const MapChip& chip);
/// Steers the cursor into a cell of the island in view; of an area, any cell will do.
void PointAt(Hands& hands, Cell cell);
/// Clicks the cell or steers there, and on to the window of what stands in it.
void OpenCell(Hands& hands, Cell cell, SubForm::Type window);
void OpenIsland(Hands& hands, const Island& island);

}  // namespace game::scripted
