#include "game/world/animations.h"

#include <algorithm>
#include <stdexcept>
#include <string>

#include "framework/resources/resource_manager.h"
#include "framework/resources/seb/seb.h"

namespace game {

Seb& GetAnimation(const ResourceManager& archive, int seb) {
  if (seb < 0 || seb >= std::ssize(archive.seb) || !archive.seb[seb]) {
    throw std::out_of_range("an archive lacks its animation " + std::to_string(seb));
  }
  return *archive.seb[seb];
}

int CountFrames(const ResourceManager& archive, int seb) {
  return std::max(GetAnimation(archive, seb).GetMaxFrame(), 1);
}

bool IsMark(const Sprite& sprite) {
  constexpr int kMark = -99;
  return !sprite.IsEmpty() && sprite.TexId() == kMark;
}

}  // namespace game
