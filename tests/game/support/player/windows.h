#pragma once

#include "tests/game/support/player/hands.h"

namespace game::scripted {

class Journal;

/// Deals with whatever is on top, asked for or not, until time passes on the map again: listens to
/// talks, fights battles, takes in new friends, declines offers and leaves lists. Raises when
/// something can't be left.
void ReturnToMap(Hands& hands, Journal& journal);

}  // namespace game::scripted
