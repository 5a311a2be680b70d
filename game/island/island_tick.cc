#include "game/island/island_tick.h"

#include "game/island/human/human.h"
#include "game/island/player.h"
#include "game/state/app_data.h"
#include "game/world/map/map.h"
#include "game/world/vehicle/vehicle.h"

namespace game {
namespace {

// From the last to the first, so that whoever leaves moves nobody who has yet to act.
void UpdateList(std::vector<std::shared_ptr<Human>>& people) {
  const int last = static_cast<int>(people.size()) - 1;
  for (int index = last; index >= 0; --index) people[index]->Control();
  for (int index = last; index >= 0; --index) {
    if (people[index]->Update()) {
      people[index]->RecordPosition();
    } else {
      people.erase(people.begin() + index);
    }
  }
}

}  // namespace

bool UpdateMapAndTrips() {
  Player& player = AppData::GetPlayer();
  player.GetCurrentMap().Updata();
  player.voyage_.SailingBottomUpData();
  player.ProSearch();
  return !player.heli_.ProHeli();
}

void UpdateVehicles() {
  const auto& vehicles = AppData::GetPlayer().tourVehicle_;
  for (const auto& vehicle : vehicles) vehicle->Control();
  // By index, since an island that grows with a trip may send another vehicle.
  for (size_t index = 0; index < vehicles.size(); ++index) vehicles[index]->Updata();
}

void UpdatePeople() {
  for (auto& people : AppData::GetInstance().humans_) UpdateList(people);
}

}  // namespace game
