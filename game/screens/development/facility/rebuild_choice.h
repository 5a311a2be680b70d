#pragma once

#include <vector>

#include "game/screens/sub/sub_form.h"

namespace game {

class MapChip;
class Rebuild;

/// The player pages through at least one recipe and decides. A rebuild also closes `information`,
/// the window from which this one opens.
SubFormPtr CreateRebuildChoice(SubForm& information, MapChip& chip, std::vector<Rebuild*> recipes);

}  // namespace game
