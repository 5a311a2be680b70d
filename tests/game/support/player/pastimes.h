#pragma once

#include "game/fighters/formulas.h"
#include "tests/game/support/player/hands.h"

// What a player does besides getting on.
namespace game::scripted {

/// Opens one of the lists, books and records, a different one each month, and leafs through it.
void Browse(Hands& hands);
/// Once that has been bought. False when there is nothing to do.
bool SwitchToFastMode(Hands& hands);
/// Looks at the player's home from far off.
void Survey(Hands& hands);
/// Few cells in view make for quick frames.
void ZoomIn(Hands& hands);
void SaveGame(Hands& hands);
void QuitGame(Hands& hands);
/// From the start of the program, in the second slot and with the carry-over.
void StartNextGame(Hands& hands, Difficulty difficulty);

}  // namespace game::scripted
