/*
 * Saves and loads a vehicle through a single list of fields, so that both directions agree on the
 * order. After loading, the values are checked against the game's lists and ranges before the
 * vehicle is used, including each command in its script.
 */
#include <algorithm>
#include <cmath>

#include "game/data/character.h"
#include "game/data/island.h"
#include "game/state/app_data.h"
#include "game/util/fields.h"
#include "game/world/vehicle/vehicle_driver.h"

namespace game {
namespace {

bool IsNearTheMap(const Vehicle::Motion& motion) {
  constexpr float kFarthest = 100000;
  // A NaN fails this comparison just as an infinite or huge value does, so it is also refused.
  return std::ranges::all_of(std::array{motion.x, motion.y, motion.h, motion.vx, motion.vy},
                             [](float value) { return std::abs(value) < kFarthest; });
}

}  // namespace

void Vehicle::Save(OutputStream& os) {
  Fields::Save(os, *this);
}
void Vehicle::Load(InputStream& stream) {
  Fields::Load(stream, *this);
}

void Vehicle::ListFields(Fields& fields) {
  // The order here is the layout of the save: both positions come before both speeds, and moving a
  // line would make older saves read into the wrong fields.
  fields.Int(modelID_, islandID_, humanNum_, state_);
  for (Motion* motion : {&main_, &map_}) fields.Float(motion->x).Float(motion->y).Float(motion->h);
  for (Motion* motion : {&main_, &map_}) fields.Float(motion->vx).Float(motion->vy);
  fields.Int(dir_, frame_).Flag(hide_);
  script_.ListCommands(fields);
  fields.Int(script_.insert_index(), processStep_, home_.x, home_.y).Float(accele_);
  fields.Int(queueIndex_, stop_.x, stop_.y, queueModelID_, rideChar_);
  if (fields.Loading()) CheckLoaded(fields);
}

void Vehicle::CheckLoaded(Fields& fields) const {
  constexpr int kLongestLine = 1000, kLargestMap = 256;
  const AppData& app = AppData::GetInstance();
  // A balloon without a rider holds -1, which passes without a look-up; any other value must
  // exist, since NextGuest uses it as an index into charList_.
  fields.Check("the model of a vehicle", app.vehicleList_.Has(modelID_))
      .Check("the island of a vehicle", app.islandList_.Has(islandID_))
      .Check("the passenger of a balloon", rideChar_ == -1 || app.charList_.Has(rideChar_))
      .CheckRange("the state of a vehicle", state_, STATE_GO_TOUR_ISLAND, STATE_RETURN_HOME_ISLAND)
      .CheckIndex("the heading of a vehicle", dir_, direction::kCount)
      .Check("the frame of a vehicle", frame_ >= 0)
      .Check("the place of a vehicle", IsNearTheMap(main_) && IsNearTheMap(map_))
      .Check("the speed of a vehicle", accele_ >= 0 && accele_ <= 1)
      .CheckIndexOrNone("a vehicle's place in line", queueIndex_, kLongestLine)
      .Check("the commands of a vehicle", std::ranges::all_of(script_, VehicleDriver::IsSound));
  for (const int index : {home_.x, home_.y, stop_.x, stop_.y}) {
    fields.CheckIndexOrNone("the home or the stop of a vehicle", index, kLargestMap);
  }
}

}  // namespace game
