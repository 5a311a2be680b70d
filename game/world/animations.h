#pragma once

#include "game/util/framework.h"

namespace game {

/// Raises when the archive lacks it.
Seb& GetAnimation(const ResourceManager& archive, int seb);
/// At least 1, so that frames can be counted round it.
int CountFrames(const ResourceManager& archive, int seb);
/// A mark stands in a layer in place of a picture; an empty record is none.
bool IsMark(const Sprite& sprite);

}  // namespace game
