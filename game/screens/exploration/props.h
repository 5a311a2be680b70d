#pragma once

#include "game/util/framework.h"
#include "game/util/places.h"

// What the scenes of explorations are staged with. Frames may count on for ever.
namespace game {

class Island;

/// The name of an island and how much of it has been cleared, above the box of the usual window.
void DrawIslandHeading(Graphics& g, const Island& island, int nameX);

void DrawPlayer(Graphics& g, int x, int y, int animation, int frame);
/// `animation` is one of the game's archive.
void DrawLooping(Graphics& g, int animation, int x, int y, int frame);
/// So high above its shadow.
void DrawHeli(Graphics& g, int x, int y, int height, int frame);

void DrawSparkle(Graphics& g, int x, int y, int frame);

/// In the small white digits, ending at `right` with the sign after it.
void DrawPercent(Graphics& g, int percent, int right, int y);
/// One for each step of this kind of investment, of which `lit` are done.
void DrawInvestPips(Graphics& g, const Island& island, int kind, int lit, Pixel at);

}  // namespace game
