#include "game/island/trips/new_land.h"

#include <algorithm>

#include "game/data/area.h"
#include "game/data/chip_model.h"
#include "game/data/fix_event.h"
#include "game/data/island.h"
#include "game/data/talk.h"
#include "game/data/vehicle_model.h"
#include "game/island/player.h"
#include "game/numbers/events.h"
#include "game/state/app_data.h"
#include "game/world/map/map.h"

namespace game {

void RevealArea(Area& area) {
  area.hide_ = false;
  area.drawObject_ = true;
  AppData::GetPlayer().UpdataMapInfo();
}

void ClearArea(Area& area) {
  area.searchEnd_ = true;
  if (area.break_) area.forceBreak_ = true;
  AppData::GetPlayer().UpdataMapInfo();
}

void AnnounceFreePort(const Area& area) {
  AppData& app = AppData::GetInstance();
  if (app.CheckEvent(EV_FIND_PORT) || area.GetIsLand().homeIsland_) return;
  const MapChips& wharves = app.player_->GetHomeMap().ports_[ChipModel::VEHICLE_PORT_WHARF];
  if (std::ranges::any_of(wharves, [](const MapChip* wharf) { return !wharf->GetArea(); })) {
    app.eventList_[EV_FIND_PORT].ExeEvent();
  }
}

void OpenRoute(bool forCars, int client, Island& island) {
  Player& player = AppData::GetPlayer();
  player.EventFlagOn(forCars ? Player::FLAG_ROAD_OK : Player::FLAG_RAIL_ROAD_OK);
  AppData::GetInstance().eventList_[forCars ? EV_CAR_ROAD_OPEN_OK : EV_TRAIN_ROAD_OPEN_OK].ExeEvent(
      Talk::TYPE_CLIENT, client, {});
  island.AddNewVehicle(forCars ? VehicleModel::MOVE_TYPE_ROAD : VehicleModel::MOVE_TYPE_RAILROAD);
  player.UpdataMapInfo();
}

}  // namespace game
