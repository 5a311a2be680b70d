#pragma once

#include <vector>

// What the player does to the home island. `Check...` tells what stands in the way; it changes and
// shows nothing. If nothing does, the function below it does the work, with its costs, sounds and
// effects. The `ground` of some is the model that they leave behind.
namespace game {

class ChipModel;
class MapChip;

enum class Obstacle { kNone, kPlace, kWood, kStock };

/// How much more wood the player would need; 0 when there is enough.
int GetMissingWood(int cost);
/// The wood that comes back for tearing it down: none without the tool for it.
int GetRefund(const ChipModel& model);

Obstacle CheckFacility(const MapChip& chip, const ChipModel& model);
void BuildFacility(MapChip& chip, ChipModel& model);

/// Cells of the line that can't take a road are left out.
Obstacle CheckRoad(const std::vector<MapChip*>& line, const ChipModel& road);
void LayRoad(const std::vector<MapChip*>& line, const ChipModel& road);

Obstacle CheckDemolition(const MapChip& chip, int ground);
void DemolishFacility(MapChip& chip, int ground);
/// Nothing ever stands in the way. What is no road stays.
void DemolishRoad(const std::vector<MapChip*>& line, int ground);

/// Whether it can be picked for a swap, and then, whether both can change places.
Obstacle CheckPick(const MapChip& chip);
Obstacle CheckSwap(const MapChip& first, const MapChip& second);
/// Both become building sites. A beach doesn't move: `first` then leaves `ground` behind.
void SwapFacilities(MapChip& first, MapChip& second, int ground);
// The same as far as the places go, whatever the player has.
bool IsPickable(const MapChip& chip);
bool AreSwappable(const MapChip& first, const MapChip& second);

}  // namespace game
