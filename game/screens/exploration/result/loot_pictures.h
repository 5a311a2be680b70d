#pragma once

#include <string_view>

#include "game/data/row_parts.h"
#include "game/util/framework.h"

// How the content of a chest is shown.
namespace game {

/// Empty for points and money.
std::u16string_view GetLootName(const Loot& loot);

/// A label about `centreX` that widens and then tells what was found.
void DrawLootLabel(Graphics& g, const Loot& loot, int centreX, int top, int frame);
/// As a row of a list.
void DrawLootRow(Graphics& g, const Loot& loot, int top);

}  // namespace game
