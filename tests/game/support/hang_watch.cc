/*
 * Finds scripts that have stopped making progress. Look passes each person, tour vehicle and
 * active course to Note, which compares the command and place with the last sighting and counts
 * the looks without a change. The count is in calls, so Look has to run once a tick for the limit
 * to mean a month.
 */
#include "tests/game/support/hang_watch.h"

#include "game/island/human/human.h"
#include "game/island/player.h"
#include "game/state/app_data.h"
#include "game/world/search/search_course.h"
#include "game/world/vehicle/vehicle.h"

namespace game {

void HangWatch::Look() {
  for (const auto& people : AppData::GetInstance().humans_) {
    for (const auto& person : people) {
      Note({"person", person->id_}, person->script_, person->x_, person->y_);
    }
  }
  const Player& player = AppData::GetPlayer();
  // A vehicle is known by its position in the list.
  for (int index = 0; const auto& vehicle : player.tourVehicle_) {
    const Vehicle::Motion& motion = vehicle->IsMap() ? vehicle->map_ : vehicle->main_;
    Note({"vehicle", index++}, vehicle->script_, motion.x, motion.y);
  }
  const SearchCourse* course = player.search_.searchCourse_.get();
  if (course && course->IsActive()) {
    // A course has no place, so its search ratio stands in: progress there also restarts the
    // count.
    Note({"course", 0}, course->script_, static_cast<float>(course->GetSearchRatio()), 0);
  }
}

// A name holds only a view of its text, so callers must pass a literal or something else that
// outlives the map.
void HangWatch::Note(Name name, const CommandQueue& script, float x, float y) {
  if (script.empty()) {
    last_.erase(name);
    return;
  }
  Sighting& last = last_[name];
  if (last.command != *script.Head() || last.x != x || last.y != y) last = {*script.Head(), x, y};
  // Equality reports a standstill once, at look 6647, and not at every look after it. Any change
  // sets the count back, so a later one is reported again.
  if (++last.ticks != kMonth) return;
  hanging_.push_back(std::string(name.first) + " " + std::to_string(name.second) + " hangs at " +
                     last.command.ToString());
}

}  // namespace game
