#pragma once

#include "game/screens/sub/sub_form.h"

// The later steps of an island's window.
namespace game {

class Island;
class WorldChip;

/// Lies over the window, and closes with the kind of investment that the player has confirmed.
SubFormPtr CreateInvestmentList(const Island& island);
/// The helicopter takes off with the money, which has been paid.
SubFormPtr CreateSendOff(const WorldChip& island, int kind);

}  // namespace game
