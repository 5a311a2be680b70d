#include "game/screens/main/input/map_steering.h"

#include <algorithm>
#include <utility>

#include "game/island/player.h"
#include "game/screens/main/game_scene.h"
#include "game/state/app_data.h"
#include "game/ui/surface/game_view.h"
#include "game/world/map/map.h"
#include "javalib/jsystem.h"

namespace game {
namespace {

Directions HeldKeys() {
  Canvas& canvas = Canvas::GetInstance();
  return {.up = canvas.CheckKeyState(Keys::Up),
          .right = canvas.CheckKeyState(Keys::Right),
          .down = canvas.CheckKeyState(Keys::Down),
          .left = canvas.CheckKeyState(Keys::Left)};
}

}  // namespace

void MapSteering::MeasureFrame() {
  constexpr float kFrameMillis = 50;
  const int64_t now = JSystem::CurrentTimeMillis();
  const int64_t elapsed = now - std::exchange(lastKeyTime_, now);
  cursorAccel_ = std::clamp(static_cast<float>(elapsed) / kFrameMillis, 1.0f, 2.0f);
}

bool MapSteering::MoveCursor() {
  const Pixel before = scene_.camera.GetCursor();
  const Directions keys = HeldKeys();
  if (keys.Any()) {
    scene_.pointer.ForgetLift();
    StepCursor(keys, false);
  } else if (IsDraggingCursor() && EdgesUnderFinger().Any()) {
    StepCursor(EdgesUnderFinger(), true);
  } else {
    cursorPressCnt_ = 0;
    if (inertia_.IsMoving()) {
      Glide();
      return true;
    }
  }
  const bool moved = scene_.camera.GetCursor() != before;
  moved ? scene_.pointer.ShowCursor() : scene_.pointer.RestCursor();
  return moved;
}

void MapSteering::StepCursor(Directions held, bool atEdge) {
  const Pixel step = CursorStep(held, cursorPressCnt_++, cursorAccel_);
  MapCamera& camera = scene_.camera;
  if (atEdge) {
    camera.Scroll(step);
  } else if (!CentreCursorAfterTouch()) {
    camera.SetCursor(camera.GetCursor() + step);
  }
  inertia_.Stop();
}

void MapSteering::Glide() {
  const Pixel step = inertia_.Step();
  MapCamera& camera = scene_.camera;
  if (!scene_.IsBuildState())
    return camera.SetCameraPosition(camera.camX_ + step.x, camera.camY_ + step.y);
  const Pixel cursor = camera.GetCursor();
  camera.SetCursor(cursor +
                   AddBuildCursor(cursor, step, AppData::GetPlayer().GetCurrentMap().bbox_));
}

// Else the camera would jump to where the finger was.
bool MapSteering::CentreCursorAfterTouch() {
  if (!std::exchange(touchCursorRevision_, false)) return false;
  scene_.camera.SetCursor(scene_.camera.GetCentre());
  return true;
}

bool MapSteering::IsDraggingCursor() const {
  return scene_.IsBuildState() && grip_ == Grip::kCursor &&
         GameView::GetInstance().CheckFirstTouch(GameView::ID_CAMERA);
}

Directions MapSteering::EdgesUnderFinger() const {
  return EdgesAt({GameView::GetInstance().LastTouchX(), GameView::GetInstance().LastTouchY()},
                 MapCamera::ViewRect());
}

}  // namespace game
