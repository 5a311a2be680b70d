#pragma once

#include <algorithm>

#include "game/numbers/world_animations.h"
#include "game/state/app_data.h"

// The puff of smoke out of which figures and name plates appear.
namespace game::smoke {

/// The frame from which what it hides can be seen.
inline int ThinsAt() {
  return std::min(16, AppData::GetEffectMaxFrame(anim::effect::REVEAL_SMOKE));
}

/// Nothing before its first frame or after its last.
inline void Draw(Graphics& g, Pixel at, int frame) {
  AppData::GetInstance().DrawEffect(g, at.x, at.y, anim::effect::REVEAL_SMOKE, frame);
}

/// For how many frames a name plate has been showing.
inline int PlateAge(int frame) {
  return frame - ThinsAt() + 1;
}

inline bool IsPlateRead(int frame) {
  return PlateAge(frame) > 40;
}

}  // namespace game::smoke
