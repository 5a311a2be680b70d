/*
 * Moves people and decides how fast, which way and at what height they appear. `MoveStart` turns a
 * route into queued moves; while such a command runs, `Move` only sets the velocity, and `Update`
 * adds it to the position once the queue has had its turn. `RecordPosition` must follow in each
 * tick, since it derives the drawn position from this tick's place and the last one. Jumps restart
 * that history so that nobody is drawn halfway.
 */
#include <algorithm>
#include <cmath>
#include <limits>
#include <utility>

#include "game/data/chip_model.h"
#include "game/island/building.h"
#include "game/island/human/commands.h"
#include "game/island/human/human.h"
#include "game/island/human/poses.h"
#include "game/island/human/routes.h"
#include "game/island/player.h"
#include "game/state/app_data.h"
#include "game/world/map/map.h"

namespace game {
namespace {

constexpr float kArrivalDistance = 0.5f;
/// Slower speeds stand for the person's own.
constexpr float kSlowestRapid = 0.1f;
/// After a longer leap the drawn position does not lag.
constexpr float kLongestLagX = 6;
constexpr float kLongestLagY = 3;

int GroundHeight(const MapChip* chip) {
  return chip ? chip->GetLift() : 0;
}

// The mean of two ticks trails by half a step: from 4 to 10 it gives 7. From 0 to 100 it would
// trail by 50, beyond either limit, so the answer is 100.
int Lagging(float now, float before, float longestLag) {
  const float mean = (now + before) / 2;
  return static_cast<int>(std::lround(std::abs(mean - now) > longestLag ? now : mean));
}

// Guests must be ruled out first because the kinds share numbers: 4 is a monster bound for an
// island, but also a guest on its return.
bool IsInState(const Human& human, int residentState, int monsterState) {
  return !human.IsGuest() && human.state_ == (human.IsResident() ? residentState : monsterState);
}

bool IsBoundForIsland(const Human& human) {
  return IsInState(human, Human::STATE_GO_ISLAND, Human::ENEMY_STATE_GO_ISLAND);
}

/// That of a treatment has no time of its own, and goes with its command whatever ends that.
void DropStaleBalloon(Human& human) {
  const bool treated = human.script_.HeadOpcode() == HumanScript::SCR_ENEMY_REST_HEAL;
  if (human.fukidashi_.number == AppData::BALLOON_TIRYOUTYUU && !treated)
    human.fukidashi_.number = -1;
}

/// As a multiple of the walking speed. The world map is drawn much smaller than an island.
float PaceToIsland(const Human& human) {
  // The suit makes 4 * 2.23 = 8.92 pixels a tick over an island and half of that over the world
  // map.
  if (human.moveState_ == C3TYPE_SKY) {
    const float overIsland = human.vehicleType_ == Human::VEHICLE_TYPE_VELMOMAN ? 4 : 0.5f;
    return human.CheckFloat() ? overIsland / 2 : overIsland;
  }
  if (human.CheckSailing()) return 0.125f;
  const Player::MeetingSpeed speed = AppData::GetPlayer().GetMeetingSpeed();
  return speed == Player::MEET_SPEED_HIGH || speed == Player::MEET_SPEED_FORCE ? 4 : 2;
}

}  // namespace

bool Human::Update() {
  if (!map_) return true;
  FollowGround();
  CountTimers();
  // Cleared before the commands run, so a special animation lasts only while a command sets it
  // anew in each tick.
  overwriteSeb_ = -1;
  if (!commands::Script(*this)) return false;
  DropStaleBalloon(*this);
  if (overwriteSeb_ == -1) AnimateWalk();
  FaceAlongVelocity();
  // Taking the velocity resets it, so a person stops unless the next tick sets it again. The
  // facing needs it and is therefore settled before.
  x_ += std::exchange(vx_, 0);
  y_ += std::exchange(vy_, 0);
  return true;
}

void Human::FollowGround() {
  // Looks under the drawn position, not the true one, so that the height fits the picture. At sea
  // the position belongs to the world map and finds no cell here.
  riseHeight_ =
      CheckSailing() ? 0 : GroundHeight(map_->GetAryMapChip(Map::GetCellLocation(drawX_, drawY_)));
  // Halves the gap in each tick: towards 16 pixels, or 65536, it goes 0, 32768, 49152. The
  // division cuts, so a gap of 1 remains.
  drawH_ += (riseHeight_ * kHeightUnit - drawH_) / 2;
}

void Human::CountTimers() {
  // Wraps to 0 before the addition could overflow.
  loopFrame_ = (loopFrame_ + 1) % std::numeric_limits<int32_t>::max();
  if (hideCount_ > 0) --hideCount_;
  if (fukidashi_.number != -1 && ++fukidashi_.time >= fukidashi_.timeMax) fukidashi_.number = -1;
}

void Human::AnimateWalk() {
  const bool stands = vx_ == 0 && vy_ == 0;
  frame_ = stands ? 0 : (frame_ + 1) % poses::CountFrames(*this, poses::Walk(*this));
}

// A slow drift, such as the last bit of a move, turns nobody.
void Human::FaceAlongVelocity() {
  const float squared = vx_ * vx_ + vy_ * vy_;
  if (squared == 0) return;
  const float halfSpeed = GetMoveSpeed() / 2;
  if (squared < halfSpeed * halfSpeed) return;
  // Undoes the slant of the map. A step of (STEP_X, STEP_Y) gives 2 * STEP_X here and 0 along the
  // rows, so it faces right; (-STEP_X, STEP_Y) gives 0 and 2 * STEP_Y, so down. On a tie the old
  // direction stays.
  const float alongColumns = vx_ + vy_ * Map::STEP_X / Map::STEP_Y;
  const float alongRows = vy_ - vx_ * Map::STEP_Y / Map::STEP_X;
  if (std::abs(alongColumns) > std::abs(alongRows)) dir_ = alongColumns >= 0 ? DIR_RIGHT : DIR_LEFT;
  if (std::abs(alongColumns) < std::abs(alongRows)) dir_ = alongRows >= 0 ? DIR_DOWN : DIR_UP;
}

void Human::RecordPosition() {
  drawX_ = Lagging(x_, std::exchange(lastX_, x_), kLongestLagX);
  drawY_ = Lagging(y_, std::exchange(lastY_, y_), kLongestLagY);
}

void Human::RestartPositionHistory() {
  lastX_ = x_;
  lastY_ = y_;
  RecordPosition();
}

// Needs the map to be set before: without a cell below, the height stays as it was. Otherwise it
// jumps to the ground without easing.
void Human::SetPosition(float x, float y, int dir) {
  x_ = x;
  y_ = y;
  dir_ = dir;
  if (const MapChip* chip = GetUnderChip()) {
    riseHeight_ = GroundHeight(chip);
    drawH_ = riseHeight_ * kHeightUnit;
  }
  RestartPositionHistory();
}

void Human::SetPosition(Pixel at, int dir) {
  SetPosition(static_cast<float>(at.x), static_cast<float>(at.y), dir);
}

Pixel Human::StandingPoint(Cell cell) {
  return Map::GetCellCenter(cell) + Pixel{0, humanMoveOffset_};
}

Cell Human::GetCell() const {
  return Map::GetCellLocation(x_, y_);
}

MapChip* Human::GetUnderChip() const {
  return map_ ? map_->GetAryMapChip(GetCell()) : nullptr;
}

bool Human::CheckOnWater() const {
  const MapChip* chip = GetUnderChip();
  return chip && chip->building_ && !chip->building_->IsBuild() &&
         chip->GetModel().CheckType(ChipModel::TYPE_RIVER);
}

bool Human::CheckOnSea() const {
  const MapChip* chip = GetUnderChip();
  return chip && chip->IsWater();
}

// Samples about one cell apart, without testing the first cell: from (0.5, 0.5) to (3.5, 0.5) it
// looks at columns 1, 2 and 3. A place off the map counts as sea.
bool Human::CheckSeaRoute(float fromXi, float fromYi, float toXi, float toYi) const {
  const auto cellAt = [](float x, float y) {
    return Cell{static_cast<int>(x), static_cast<int>(y)};
  };
  while (cellAt(fromXi, fromYi) != cellAt(toXi, toYi)) {
    // At least 1, so the last step lands on the goal and the loop ends.
    const float steps = std::max(std::hypot(toXi - fromXi, toYi - fromYi), 1.0f);
    fromXi = std::lerp(fromXi, toXi, 1 / steps);
    fromYi = std::lerp(fromYi, toYi, 1 / steps);
    const MapChip* chip = map_->GetAryMapChip(cellAt(fromXi, fromYi), /*force=*/true);
    if (!chip || chip->GetModel().CheckType(ChipModel::TYPE_SEA)) return false;
  }
  return true;
}

float Human::GetMoveSpeed() const {
  if (IsBoundForIsland(*this)) return BASE_SPEED * PaceToIsland(*this);
  return IsInState(*this, STATE_GO_AREA, ENEMY_STATE_GO_AREA) ? BASE_SPEED * 2 : BASE_SPEED;
}

// Arrival is noticed in the tick after the last step: at 2.23 a tick, a distance of 3 takes steps
// of 2.23 and 0.77, then answers true. The cap on the step prevents overshooting.
bool Human::Move(Pixel to, float rapid) {
  if (rapid < 0) {
    x_ = static_cast<float>(to.x);
    y_ = static_cast<float>(to.y);
    RestartPositionHistory();
    return true;
  }
  const float dx = static_cast<float>(to.x) - x_;
  const float dy = static_cast<float>(to.y) - y_;
  const float distance = std::sqrt(dx * dx + dy * dy);
  if (distance < kArrivalDistance) return true;
  const float step = std::min(rapid < kSlowestRapid ? GetMoveSpeed() : rapid, distance);
  vx_ = dx * step / distance;
  vy_ = dy * step / distance;
  if (mapMoveMode_ != MAP_MOVE_MODE_NONE && IsPlayer()) AppData::GetPlayer().voyage_.Advance(step);
  return false;
}

int Human::ConvMoveType() const {
  const bool shortcut = moveState_ == C3TYPE_DEFAULT && IsBoundForIsland(*this) &&
                        !CheckSailing() &&
                        AppData::GetPlayer().GetMeetingSpeed() == Player::MEET_SPEED_FORCE;
  return shortcut ? C3TYPE_FORCE : moveState_;
}

Pixel Human::MoveStart(Pixel goal, int rapid, int offset) {
  if (CheckSailing()) return MoveStartWorld(goal, rapid, offset);
  Pixel from = GetPosition();
  const Pixel standing = goal + Pixel{0, humanMoveOffset_};
  // Already there, so nothing is queued.
  if (from == goal || from == standing) return standing;
  for (const Pixel to :
       routes::MoveStart(*map_, true, {ConvMoveType(), from, goal, offset}, dir_)) {
    routes::IsAlongAxis(from, to) ? script_.AddCommandMove(to, rapid)
                                  : script_.AddCommandMoveStep(to, rapid);
    from = to;
  }
  // If the route has no points, this is still the person's own place.
  return from;
}

Pixel Human::MoveStartWorld(Pixel goal, int rapid, int offset) {
  Pixel from = GetPosition();
  int length = 0;
  for (const Pixel to : routes::MoveStartWorld({ConvMoveType(), from, goal, offset})) {
    script_.AddCommandMove(to, rapid);
    length += routes::Length(from, to);
    from = to;
  }
  // The whole length, against which `Move` counts each step of the player.
  if (IsPlayer()) AppData::GetPlayer().voyage_.Start(static_cast<float>(length));
  return from;
}

}  // namespace game
