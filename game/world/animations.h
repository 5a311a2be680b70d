#pragma once

#include "game/util/framework.h"

namespace game {

/// At least 1, so that frames can be counted round it.
int CountFrames(const ResourceManager& archive, int seb);
/// How long the sparkle over a find lasts, which plays at half pace.
int SparkleTicks();
/// A mark stands in a layer in place of a picture; an empty record is none.
bool IsMark(const Sprite& sprite);

}  // namespace game
