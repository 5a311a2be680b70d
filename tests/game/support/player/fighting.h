#pragma once

#include "tests/game/support/player/hands.h"

namespace game::scripted {

class Journal;

/// Plays the battle on the screen to its end: with blows, skills and auras, potions for the hurt
/// and bait for whom it wants, and flight when all is lost.
void Fight(Hands& hands, Journal& journal);

}  // namespace game::scripted
