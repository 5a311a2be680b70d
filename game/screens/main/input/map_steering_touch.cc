#include <cstdlib>

#include "framework/input/surface/touch_event.h"
#include "game/data/chip_model.h"
#include "game/data/talk.h"
#include "game/island/player.h"
#include "game/screens/exploration/openers.h"
#include "game/screens/main/area_pins.h"
#include "game/screens/main/game_scene.h"
#include "game/screens/main/input/hit_tests.h"
#include "game/screens/main/input/map_steering.h"
#include "game/screens/main/rebuild_sign.h"
#include "game/state/app_data.h"
#include "game/ui/surface/game_view.h"
#include "game/world/map/map.h"
#include "host/input/input.h"

namespace game {
namespace {

constexpr int kNoPicture = -1;

void ClickSelect() {
  Canvas::GetInstance().KeyClick(Keys::Select);
}

bool IsMouse() {
  return host::Input::Touches().empty();
}

int WidthOf(const TouchEvent::PinchPoints& fingers) {
  return fingers[1][0] - fingers[0][0];
}

int KeepInside(int value, int low, int high) {
  return value > high ? high - 1 : value < low ? low + 1 : value;
}

/// What floats in front of other cells means its own.
const MapChip* GetMarkedChipAt(Pixel point) {
  const MapChip* pinned = GetPinnedChipAt(point);
  return pinned ? pinned : GetSignedChipAt(point);
}

void ExplainPursuitOnce(GameForm& form) {
  Player& player = AppData::GetPlayer();
  if (player.CheckEventFlag(Player::FLAG_EXPL_CUSTOMER_FOLLOW)) return;
  player.EventFlagOn(Player::FLAG_EXPL_CUSTOMER_FOLLOW);
  form.Push(SubForm::MakeTalkForm(
      u"人の追跡を開始します。<br>このあと、もう一回人をタッチすると詳しい情報も見れます。", {},
      Talk::TYPE_OPERATOR));
}

}  // namespace

void MapSteering::OnTouchCamera(const TouchEvent& e) {
  const Pixel finger{e.x, e.y};
  switch (e.type) {
    case TouchEvent::TYPE_DOWN:
      return OnDown(finger);
    case TouchEvent::TYPE_GRID_DRAG:
      return OnDrag(finger, {e.dx, e.dy});
    case TouchEvent::TYPE_UP:
      return OnUp();
    case TouchEvent::TYPE_CLICK:
      return OnTap(scene_.camera.ScreenToMap(finger));
    case TouchEvent::TYPE_PINCH_START:
      pinchWidth_ = WidthOf(e.pinchPointBegin);
      return;
    case TouchEvent::TYPE_PINCH:
      return OnPinch(e);
    default:
      return;
  }
}

void MapSteering::OnDown(Pixel finger) {
  grip_ = Grip::kCamera;
  lockedAt_ = finger;
  lastStep_.reset();
  dragRest_ = {};
  touchBuildDragFrame_ = 0;
  inertia_.Stop();
  scene_.pointer.ShowCursor();
  scene_.pointer.ForgetTouch();

  const Pixel point = scene_.camera.ScreenToMap(finger);
  if (scene_.IsBuildState()) GrabBuildingCursor(point);
  if (scene_.IsTimePassing()) PointAt(point);
}

void MapSteering::GrabBuildingCursor(Pixel point) {
  const MapChip* chip = GetChipAt(point);
  const Cell touched = chip ? chip->GetCell() : Map::GetCellLocation(point.x, point.y);
  const Cell handle = scene_.construction.GetBuildRoadLastLocation();
  const bool near = IsMouse() ? CheckMouseCell(handle, point)
                              : CheckTouchCell(handle, point, scene_.camera.GetScale());
  if (touched != handle && !near) return;
  grip_ = Grip::kCursor;
  if (scene_.state == GameForm::STATE_BUILD_ROAD && !scene_.construction.HasRoadStart()) {
    lastStep_ = Pixel{};  // no tap, which would end the road where it begins
    ClickSelect();
  }
}

void MapSteering::PointAt(Pixel point) {
  const bool onIsland = scene_.state == GameForm::STATE_MAIN;
  const MapChip* marked = onIsland ? GetMarkedChipAt(point) : nullptr;
  const Pixel ground = marked ? GetPointOn(*marked) : point;
  scene_.camera.PlaceCursor(ground);
  scene_.pointer.Press(ground);
  touchCursorRevision_ = true;
  if (!onIsland) return;

  const std::shared_ptr<Human> person = GetHumanAt(point, kFingerReach);
  if (person) {
    scene_.pointer.ForgetPress();
    if (person.get() == scene_.Focus()) return;
    GameView::GetInstance().AddEffect(TouchEffect::ID_HUMAN, 0, 0, kNoPicture, nullptr).arg_ =
        person.get();
  }
  scene_.pursuing = false;
  scene_.focus = person;
}

void MapSteering::OnDrag(Pixel finger, Pixel way) {
  constexpr int kTremble = 4;
  if (host::Input::Touches().size() > 1) return;
  const Pixel moved = finger - lockedAt_.value_or(finger);
  if (lockedAt_ && std::abs(moved.x) < kTremble && std::abs(moved.y) < kTremble) return;
  lockedAt_.reset();
  scene_.pointer.ForgetLift();

  lastStep_ = ToMapUnits(way);
  lastStepUpdate_ = scene_.loopCounter;
  if (grip_ == Grip::kCamera) DragCamera(*lastStep_);
  if (grip_ == Grip::kCursor) scene_.camera.PlaceCursor(scene_.camera.ScreenToMap(finger));
  if (scene_.IsBuildState()) scene_.pointer.ShowCursor();
}

// What is less than a unit of the map is kept, or a slow finger would not move a zoomed map at all.
Pixel MapSteering::ToMapUnits(Pixel way) {
  const int scale = scene_.camera.GetScale();
  const Pixel whole = dragRest_ + Pixel{way.x * 100, way.y * 100};
  dragRest_ = {whole.x % scale, whole.y % scale};
  return {whole.x / scale, whole.y / scale};
}

void MapSteering::DragCamera(Pixel step) {
  MapCamera& camera = scene_.camera;
  CentreCursorAfterTouch();
  scene_.pointer.HideCursor();
  if (!scene_.IsBuildState())
    return camera.SetCameraPosition(camera.camX_ - step.x, camera.camY_ - step.y);
  const Rect& box = AppData::GetPlayer().GetCurrentMap().bbox_;
  const Pixel cursor = camera.GetCursor() - step;
  camera.SetCursor(KeepInside(cursor.x, box.X, box.Right()),
                   KeepInside(cursor.y, box.Y, box.Bottom()));
}

void MapSteering::OnUp() {
  scene_.pointer.Lift();
  if (grip_ != Grip::kCamera) return;
  const bool rested = scene_.loopCounter - lastStepUpdate_ > 1;
  if (lastStep_ && !rested) inertia_.Start(Pixel{} - *lastStep_);
  grip_ = Grip::kNothing;
}

void MapSteering::OnTap(Pixel point) {
  constexpr int kGlideUpdates = 20;
  if (lastStep_) return;
  if (scene_.state == GameForm::STATE_MAIN) return TapOnIsland(point);
  if (scene_.state == GameForm::STATE_MAP) return ClickSelect();
  if (!scene_.IsBuildState()) return;

  if (grip_ == Grip::kCursor) {
    ClickSelect();
    if (scene_.state != GameForm::STATE_BUILD) return;
    const Cell cell = scene_.pointer.GetCurCellLocation();
    GameView::GetInstance().AddEffect(TouchEffect::ID_MAPCHIP, 0, 0, kNoPicture, nullptr).arg_ =
        TouchEffect::Cell{cell.x, cell.y, scene_.construction.Model().id_};
  } else if (const MapChip* chip = GetChipAt(point)) {
    scene_.form.Push(CreateMoveCamera(chip->GetDrawX() + Map::STEP_X,
                                      chip->GetDrawHeightY() + Map::STEP_Y, kGlideUpdates));
  }
}

void MapSteering::TapOnIsland(Pixel point) {
  scene_.pointer.ForgetPress();
  const Human* person = scene_.Focus();
  if (person && !scene_.pursuing) {
    scene_.camera.SetCursor(scene_.camera.GetCentre());
    scene_.pursuing = true;
    ExplainPursuitOnce(scene_.form);
  } else if (!person || IsOnPerson(*person, point, kFingerReach)) {
    ClickSelect();
  }
}

void MapSteering::OnPinch(const TouchEvent& e) {
  MapCamera& camera = scene_.camera;
  grip_ = Grip::kNothing;
  const int before = std::exchange(pinchWidth_, WidthOf(e.pinchPointNow));
  if (scene_.ShowsWorldMap()) return;
  if (!IsMouse()) {
    return camera.SetScale(pinch_.Add(e.pinch, MapCamera::GetScaleMin()));
  }
  // As a pinch, the wheel's first notches would be lost in the rest at full size.
  camera.SetScale(wheel_.Add(pinchWidth_ - before, camera.GetScale()));
  pinch_ = Pinch(camera.scale_);
}

}  // namespace game
