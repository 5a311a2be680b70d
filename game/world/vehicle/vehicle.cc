/*
 * Carries a vehicle through one tick. Updata lets VehicleDriver run the script, whose move
 * commands call Move to set a velocity; then the picture and the direction are updated from it,
 * and Advance adds it to the position. The chart and the island have a Motion each, and state_
 * decides which one is driven and which speeds count. A velocity lasts for one tick, so a vehicle
 * stands still unless a command calls Move again.
 */
#include "game/world/vehicle/vehicle.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "game/data/island.h"
#include "game/data/vehicle_model.h"
#include "game/data/world_chip_model.h"
#include "game/island/player.h"
#include "game/state/app_data.h"
#include "game/world/chart/world_map.h"
#include "game/world/map/map.h"
#include "game/world/vehicle/vehicle_driver.h"

namespace game {
namespace {

struct Speeds {
  float onChart, onIsland;
};

constexpr Speeds kUsualSpeeds{0.5575f, 2.23f}, kExpressSpeeds{1.115f, 4.46f};
constexpr Speeds kAircraftSpeeds[] = {
    {0.27875f, 1.784f}, kUsualSpeeds, {4.46f, 8.92f}};  // by level

constexpr float kAcceleration = 0.025f, kSlowest = 0.5f, kBrakingDistance = 90;
constexpr int kTrailTicks = 5;

bool HasWheels(const VehicleModel& model) {
  return model.moveType_ == VehicleModel::MOVE_TYPE_ROAD ||
         model.moveType_ == VehicleModel::MOVE_TYPE_RAILROAD;
}

Speeds TopSpeeds(const VehicleModel& model) {
  if (model.moveType_ == VehicleModel::MOVE_TYPE_SKY) {
    // Levels other than 1 and 2 use the first entry, which keeps the index inside the table.
    return kAircraftSpeeds[model.lv_ == 1 || model.lv_ == 2 ? model.lv_ : 0];
  }
  return HasWheels(model) && model.lv_ == 1 ? kExpressSpeeds : kUsualSpeeds;
}

float Throttle(float before, int pace, float distance) {
  // From a throttle of 0.5, full speed takes about 20 ticks. Braking begins only within 90 pixels
  // of the goal and never goes below 0.5, so the vehicle cannot stall before it. Cruising, or
  // braking from farther off, means full speed at once.
  if (pace == Vehicle::kSpeedUp) return std::min(before + kAcceleration, 1.0f);
  if (pace == Vehicle::kSlowDown && distance < kBrakingDistance) {
    return std::max(before - kAcceleration, kSlowest);
  }
  return 1;
}

const WorldChip* FindStart(const VehicleModel& model, int island) {
  WorldMap& chart = *AppData::GetInstance().worldMap_;
  // Ships and aircraft start from the island's port, cars from the last chip of the road and
  // trains from the first of the railway. Null makes Init fail.
  if (!HasWheels(model)) return chart.GetPortChip(island);
  const bool road = model.moveType_ == VehicleModel::MOVE_TYPE_ROAD;
  const WorldChips track = chart.GetRoadChip(road);
  if (track.empty()) return nullptr;
  return road ? track.back() : track.front();
}

int AddWrapping(int counter, int step) {
  // Compares before adding, since the sum itself could overflow. The step must not be negative.
  return counter > std::numeric_limits<int>::max() - step ? 0 : counter + step;
}

}  // namespace

void Vehicle::Motion::LeaveTrail(int dir) {
  // Ages the old images before adding a new one, so the newest starts with its full life. Needs
  // the velocity of this tick, and so has to run before Advance clears it.
  for (AfterImage& image : trail) --image.life;
  std::erase_if(trail, [](const AfterImage& image) { return image.life <= 0; });
  if (vx != 0 || vy != 0) trail.push_back({Place(), Height(), dir, kTrailTicks});
}

void Vehicle::Motion::Advance() {
  x += vx;
  y += vy;
  vx = vy = 0;
}

bool Vehicle::Init() {
  const WorldChip* start = FindStart(GetModel(), islandID_);
  if (!start) return false;
  map_.x = start->GetCenter().x;
  map_.y = start->GetCenter().y;
  const bool sails = GetModel().moveType_ == VehicleModel::MOVE_TYPE_SEA;
  // The home of a ship is the water beside the port, although map_ starts on the port itself.
  home_ = sails ? GetPortCircleSea(*start) : start->GetCell();
  return true;
}

Cell Vehicle::GetPortCircleSea(const WorldChip& port) {
  WorldMap& chart = *AppData::GetInstance().worldMap_;
  // Where several sides have water or beach, this order decides.
  for (const int dir : {direction::kRight, direction::kUp, direction::kDown, direction::kLeft}) {
    const WorldChip* next = chart.GetAryMapChip(port.GetCell() + direction::kSteps[dir]);
    if (next && (next->GetModel()->sea_ || next->GetModel()->beach_)) return next->GetCell();
  }
  return {};
}

VehicleModel& Vehicle::GetModel() const {
  return AppData::GetInstance().vehicleList_[modelID_];
}
Island& Vehicle::GetIsland() const {
  return AppData::GetInstance().islandList_[islandID_];
}

MapChip* Vehicle::GetUnderChip() const {
  return AppData::GetPlayer().GetHomeMap().mapchips_.Find(Map::GetCellLocation(main_.x, main_.y));
}

int Vehicle::GetRouteClass() const {
  // Indexed by moveType_, so the order must match the MOVE_TYPE values; at() throws for a value
  // beyond these four.
  constexpr std::array kByMoveType{C3TYPE_SEA, C3TYPE_ROAD, C3TYPE_RAIL, C3TYPE_SKY};
  return kByMoveType.at(GetModel().moveType_);
}

float Vehicle::GetSpeed() const {
  const Speeds speeds = TopSpeeds(GetModel());
  return (IsMap() ? speeds.onChart : speeds.onIsland) * (HasWheels(GetModel()) ? accele_ : 1);
}

bool Vehicle::Move(Pixel to, int pace) {
  Motion& motion = GetMotion();
  const float dx = to.x - motion.x, dy = to.y - motion.y;
  // Comes before the step is worked out, because GetSpeed reads accele_. The braking distance is
  // the sum of both axes, not the straight line.
  accele_ = IsMap() ? 1 : Throttle(accele_, pace, std::abs(dx) + std::abs(dy));
  const float distance = std::sqrt(dx * dx + dy * dy);
  if (distance < 0.5f) return true;
  // With 10 pixels to go at speed 2.23 the share is 0.223. With 1.5 to go it is 1, so the step
  // ends on the goal without overshooting, and the next call reports the arrival.
  const float share = std::min(GetSpeed(), distance) / distance;
  motion.vx = dx * share;
  motion.vy = dy * share;
  return false;
}

void Vehicle::Updata() {
  // The order matters: the script sets the velocity, Animate and SetAngle read it, and Advance
  // uses it up. The motion that was not driven has none and stays put.
  VehicleDriver(*this).Script();
  Animate();
  SetAngle();
  main_.Advance();
  map_.Advance();
}

void Vehicle::Animate() {
  switch (GetModel().vehicleType_) {
    case VehicleModel::TYPE_CAR:
    case VehicleModel::TYPE_TRAIN:
      // At full throttle a picture lasts 4 ticks, at half throttle 8.
      frame_ = AddWrapping(frame_, static_cast<int>(accele_ * kWheelTurnPerTick));
      break;
    case VehicleModel::TYPE_HELI:
      frame_ = (frame_ + 1) % 3;  // odd, or it would stand still at two ticks a picture
      break;
    case VehicleModel::TYPE_BALLOON:
      frame_ = GetScriptID() == SCR_BALLOON_STOP ? 0 : AddWrapping(frame_, 1);
      break;
    case VehicleModel::TYPE_VELMOMAN:
      map_.LeaveTrail(dir_);
      main_.LeaveTrail(dir_);
      break;
    default:
      break;
  }
}

void Vehicle::SetAngle() {
  const bool isShip = GetModel().vehicleType_ == VehicleModel::TYPE_SHIP;
  if (isShip && !IsMap() && GetScriptID() == SCR_QUEUE_WAIT) {
    dir_ = direction::kUp;
    return;
  }
  // The short last step of a leg would make it twitch.
  const Motion& motion = GetMotion();
  const float speed = GetSpeed();
  // Compares squares to spare a root: a step below half the speed keeps the old direction, as does
  // standing still.
  if (motion.vx * motion.vx + motion.vy * motion.vy < speed * speed / 4) return;
  // Undoes the slant of the grid, where a column step goes two pixels across for one down. A step
  // of (2, 1) gives 4 and 0, so right; (-2, 1) gives 0 and 2, so down. A tie keeps the old
  // direction.
  const float alongColumns = motion.vx + 2 * motion.vy, alongRows = motion.vy - motion.vx / 2;
  if (std::abs(alongColumns) > std::abs(alongRows)) {
    dir_ = alongColumns >= 0 ? direction::kRight : direction::kLeft;
  } else if (std::abs(alongColumns) < std::abs(alongRows)) {
    dir_ = alongRows >= 0 ? direction::kDown : direction::kUp;
  }
}

}  // namespace game
