#pragma once

#include <vector>

// What the player does to the home island, with its costs, sounds and effects. Callers have made
// sure that the cells can take it; what is missing in the stores is said in a pop-up, and then
// nothing changes.
namespace game {

class ChipModel;
class MapChip;

bool CheckWood(int cost);
/// The wood that comes back for tearing it down: none without the tool for it.
int GetRefund(const ChipModel& model);

void BuildFacility(MapChip& chip, ChipModel& model);
/// False when the wood is not enough.
bool LayRoad(const std::vector<MapChip*>& line, const ChipModel& road);

// `ground` is the model that is left behind.
void DemolishFacility(MapChip& chip, int ground);
void DemolishRoad(const std::vector<MapChip*>& line, int ground);
/// Both become building sites. A beach doesn't move: `first` then leaves `ground` behind.
void SwapFacilities(MapChip& first, MapChip& second, int ground);

}  // namespace game
