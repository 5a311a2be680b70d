#pragma once

#include "game/util/framework.h"

namespace game {

struct BuildRow;

/// The bar at the bottom of the view, with the name and the cost of a row if there is one.
void DrawBuildBar(Graphics& g, const BuildRow* row);

}  // namespace game
