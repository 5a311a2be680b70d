/*
 * Shows vehicles either through the depth list that AppData keeps or by drawing them directly. On
 * the chart, ships go only into the list, while cars, trains and the flying suit are only drawn
 * directly; helicopters and balloons do both, with an entry at the depth of the ground and a body
 * drawn later. On the island all kinds go into the list, and DrawMain adds just a character who is
 * jumping. The state of the vehicle decides which pair of methods does anything.
 */
#include "framework/graphics/graphics.h"
#include "game/data/character.h"
#include "game/data/vehicle_model.h"
#include "game/island/player.h"
#include "game/state/app_data.h"
#include "game/world/chart/world_map.h"
#include "game/world/map/map_chip.h"
#include "game/world/vehicle/vehicle_driver.h"

namespace game {
namespace {

constexpr int kBodyLayer = 1;  // of aircraft; the shadow is layer 0
constexpr int kViaductHeight = 13;
constexpr Pixel kOntoRails{6, 3};
constexpr int kCarDepth = 7, kTrainDepth = 9;
constexpr int kOpacityPerLife = 40, kTrailDepthStep = 5;

int BalloonBob(int frame) {
  constexpr std::array kWave{-2, -4, -2, 0, 2, 4, 2, 0};
  // Each height lasts 4 ticks and the whole wave 32. Frame 40 gives step 10, which wraps to 2, so
  // -2.
  return kWave[frame / 4 % kWave.size()];
}

/// That of the ground on which an aircraft's shadow falls.
int ShadowDepth(const Vehicle::Motion& motion, int ofy) {
  // Takes the chip below the aircraft, since its own y says nothing about the height of the land
  // there. Off the chart the depth is 0.
  const WorldChip* below = AppData::GetInstance().worldMap_->GetAryMapChip(
      WorldMap::GetCellLocation(motion.x, motion.y));
  return below ? ofy + below->GetCenter().y + below->height_ - below->GetLift() : 0;
}

void DrawChartTrail(Graphics& g, const Vehicle& vehicle, Pixel origin) {
  for (const Vehicle::AfterImage& image : vehicle.map_.trail) {
    const Pixel at = origin + image.place;
    // A fresh image with life 5 gets 200, the last tick 40. A life above 6 would exceed 255 and
    // turn the other factor negative.
    const int opacity = image.life * kOpacityPerLife;
    g.SetRenderMode(Graphics::OP_ADD, opacity, 255 - opacity);
    vehicle.GetModel().DrawMap(g, at.x, at.y, image.height, 0, image.dir);
    // Back to the usual mode, or whatever is drawn next would be blended too.
    g.SetRenderMode();
  }
}

void EnterIslandTrail(const Vehicle& vehicle, Pixel origin, int depth) {
  for (const Vehicle::AfterImage& image : vehicle.main_.trail) {
    const Pixel at = origin + image.place;
    AppData::GetInstance().InsertVehicleObject(
        AppData::GOBJTYPE_MAIN_VEHICLE, vehicle.modelID_, depth + image.height, at.x, at.y,
        image.height, vehicle.frame_, image.dir, image.life * kOpacityPerLife);
    // The trail runs from the oldest image to the newest, so the oldest keeps the full depth and
    // each later one gets 5 less.
    depth -= kTrailDepthStep;
  }
}

}  // namespace

void Vehicle::RegistMapZSort(int ofx, int ofy) const {
  if (!IsMap()) return;
  const int type = GetModel().vehicleType_;
  const bool castsShadow = type == VehicleModel::TYPE_HELI || type == VehicleModel::TYPE_BALLOON;
  if (!castsShadow && type != VehicleModel::TYPE_SHIP) return;
  const Pixel at = Pixel{ofx, ofy} + map_.Place();
  // A ship sorts by its own y, an aircraft by the ground beneath it. The height is passed as 0 for
  // both, and DrawMap raises the body of the aircraft afterwards.
  AppData::GetInstance().InsertVehicleObject(AppData::GOBJTYPE_MAP_VEHICLE, modelID_,
                                             castsShadow ? ShadowDepth(map_, ofy) : at.y, at.x,
                                             at.y, 0, 0, dir_);
}

void Vehicle::DrawMap(Graphics& g, int ofx, int ofy) const {
  if (!IsMap()) return;
  const VehicleModel& model = GetModel();
  const Pixel at = Pixel{ofx, ofy} + map_.Place();
  switch (model.vehicleType_) {
    case VehicleModel::TYPE_CAR:
      // The frame counts in thousandths of a tick's turn, so 9000 shows picture 2.
      return model.DrawMap(g, at.x, at.y, 0, frame_ / kWheelTurnPerFrame, dir_);
    case VehicleModel::TYPE_TRAIN:
      return model.DrawMap(g, at.x, at.y - kViaductHeight, 0, frame_ / kWheelTurnPerFrame, dir_);
    case VehicleModel::TYPE_HELI:
      return model.DrawMap(g, at.x, at.y, map_.Height(), frame_, dir_, kBodyLayer);
    case VehicleModel::TYPE_BALLOON:
      return model.DrawMap(g, at.x, at.y, map_.Height(), 0, direction::kUp, kBodyLayer);
    case VehicleModel::TYPE_VELMOMAN:
      // Before the suit itself, so that it lies over its own trail.
      DrawChartTrail(g, *this, {ofx, ofy});
      return model.DrawMap(g, at.x, at.y, map_.Height(), 0, dir_);
    default:
      return;
  }
}

const MapChip* Vehicle::GetChipInView() const {
  // Null also when there is no chip under the vehicle; both callers then draw nothing.
  return !IsMap() && AppData::GetPlayer().IsCurrentMapIsHome() ? GetUnderChip() : nullptr;
}

void Vehicle::RegistMainZSort(int ofx, int ofy) const {
  const MapChip* below = GetChipInView();
  if (!below) return;
  // Vehicles that follow the ground are moved up the screen by its lift, while the depth grows by
  // it. At y 100 with a lift of 8, a car is drawn at 92 but sorted from 108.
  const Pixel flat = Pixel{ofx, ofy} + main_.Place(), lifted = flat - Pixel{0, below->GetLift()};
  const int ground = flat.y + below->GetLift(), height = main_.Height();
  const auto enter = [&](int depth, Pixel at, int up, int frame, int rider = AppData::NO_RIDER) {
    AppData::GetInstance().InsertVehicleObject(AppData::GOBJTYPE_MAIN_VEHICLE, modelID_, depth,
                                               at.x, at.y, up, frame, dir_, rider);
  };
  switch (GetModel().vehicleType_) {
    case VehicleModel::TYPE_SHIP:
      return enter(ground, flat, 0, frame_);
    case VehicleModel::TYPE_CAR:
      return enter(ground + kCarDepth, lifted, 0, frame_ / kWheelTurnPerFrame);
    case VehicleModel::TYPE_TRAIN:
      return enter(ground + kTrainDepth, lifted + kOntoRails, 0, frame_ / kWheelTurnPerFrame);
    case VehicleModel::TYPE_HELI:
      return enter(ground + height, lifted, height, frame_);
    case VehicleModel::TYPE_BALLOON:
      // The bobbing moves only the picture. The depth uses the plain height, so the balloon does
      // not change its place in the order as it sways.
      return enter(ground + height, flat, height + BalloonBob(frame_), 0, rideChar_);
    default:
      // Images of the trail get entries of their own, each with the direction and height it had
      // when it was left behind.
      EnterIslandTrail(*this, {ofx, ofy}, ground);
      return enter(ground + height, flat, height, frame_);
  }
}

void Vehicle::DrawMain(Graphics& g, int ofx, int ofy) const {
  const MapChip* below = GetChipInView();
  // The script must not be empty, because its head is read next.
  if (!below || script_.empty()) return;
  if (const auto jumper = VehicleDriver::FindJumper(*script_.Head())) {
    // Drawn at once rather than entered in the list, and raised by the lift of the chip under the
    // vehicle, not of the one under the character.
    AppData::GetInstance().charList_[jumper->character].Draw(
        g, ofx + jumper->place.x, ofy + jumper->place.y - below->GetLift(), jumper->pose,
        jumper->frame);
  }
}

}  // namespace game
