#pragma once

#include <optional>

#include "game/world/grid.h"
#include "host/input/input.h"

// Where to click, by the touch areas of the last paint. There is no spot when the screen offers no
// such area, or another one lies over it.
namespace game::scripted {

/// In pixels of the window, as the mouse reports them.
using Spot = host::Vector2;

/// What stands for the key: a soft label, an arrow, a talk that waits to be paged.
std::optional<Spot> AimAtKey(host::Key key);
/// A row, button or tab that carries this touch value.
std::optional<Spot> AimAtValue(int value);
/// Whether a click on that row would only mark it.
bool NeedsMarking(int value);
/// A point of the map in view.
std::optional<Spot> AimAtMap(Pixel point);

}  // namespace game::scripted
