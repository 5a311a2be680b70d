#pragma once

#include <span>

// The monsters that the player's character meets on a voyage. Places are those on the sailing
// panel.
namespace game {

struct Encounter;
struct GroupChance;

/// Whether the traveller flies; if not, the voyage is by raft.
bool IsVoyageByAir();
/// Where a voyage begins on the panel.
inline constexpr int kVoyageStartX = 30;
/// How far a length of voyage reaches on the panel; nowhere for an endless one.
int PanelLength(float voyageLength);

/// One tick: counts down to the next encounter, or moves the one there is and starts its battle.
void ProSailing();

/// The table has a row that can win.
int RollGroup(std::span<const GroupChance> table);
/// One tick. True when the monsters and the ship have met.
bool Approach(Encounter& encounter, int shipX);

}  // namespace game
