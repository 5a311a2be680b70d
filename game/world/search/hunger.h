#pragma once

#include "game/data/row_parts.h"

// What the party's tools and monsters make of its hunger on a course.

namespace game::hunger {

/// In ticks of walking. A tool makes it a matter of chance.
Range FullStomach();
/// In food.
int GetEatNum();

}  // namespace game::hunger
