/*
 * Steps the frames of the explorer's animation. The frame count is that of the animation now
 * shown, so the action has to be set before the frame is advanced or held.
 */
#include "game/world/search/explorer.h"

#include "game/state/app_data.h"
#include "game/world/animations.h"

namespace game {

int Explorer::CountFrames() const {
  return game::CountFrames(*AppData::GetInstance().resBody_, GetPlayerSeb());
}

void Explorer::Play(int animation) {
  action = animation;
  frame = 0;
}

int Explorer::Animate() {
  return frame = (frame + 1) % CountFrames();
}

void Explorer::Walk(float speed) {
  x += speed;
  action = gait;
  Animate();
}

void Explorer::Hold() {
  frame = CountFrames() - 1;
}

}  // namespace game
