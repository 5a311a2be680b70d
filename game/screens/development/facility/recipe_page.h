#pragma once

#include "game/util/framework.h"

namespace game {

class Rebuild;

/// The conditions of a recipe, in the coordinates of the book's window. The neighbours that it
/// needs take turns by `frame`.
void DrawRecipePage(Graphics& g, const Rebuild& recipe, int frame);
/// The four arrows from what is to what will be.
void DrawBecomes(Graphics& g, int y);

}  // namespace game
