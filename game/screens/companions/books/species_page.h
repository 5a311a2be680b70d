#pragma once

#include "game/util/framework.h"

// What the book of creatures says of a kind that has been found, in the coordinates of its window.
namespace game {

class Enemy;

/// Below the index: its picture, and where it was last seen.
void DrawSighting(Graphics& g, Enemy& species, int tick);
/// Its attribute and its strengths stay secret until one has been captured.
void DrawSpeciesPage(Graphics& g, Enemy& species, int tick);

}  // namespace game
