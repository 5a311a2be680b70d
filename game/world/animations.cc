/*
 * Answers small questions about animations and sprites: how many frames, how many ticks, mark or
 * picture.
 */
#include "game/world/animations.h"

#include <algorithm>

#include "framework/resources/resource_manager.h"
#include "framework/resources/seb/seb.h"
#include "game/numbers/world_animations.h"
#include "game/state/drawing/effect_animations.h"
#include "game/util/sprite_pieces.h"

namespace game {

int CountFrames(const ResourceManager& archive, int seb) {
  return std::max(GetSeb(archive, seb).GetMaxFrame(), 1);
}

int SparkleTicks() {
  // Each frame stays for two ticks, so 8 frames last 16.
  return 2 * EffectAnimations::GetEffectMaxFrame(anim::effect::GET);
}

bool IsMark(const Sprite& sprite) {
  constexpr int kMark = -99;
  return !sprite.IsEmpty() && sprite.TexId() == kMark;
}

}  // namespace game
