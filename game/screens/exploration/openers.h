#pragma once

#include <string_view>
#include <vector>

#include "game/screens/sub/sub_form.h"

// Makes the screens of explorations and of the world; the caller pushes them. What they are handed
// by reference must outlive them.
namespace game {

class Area;
class Island;
class MapChip;
class SearchCourse;
class Survival;
class WorldChip;

// Setting out and coming back.
SubFormPtr CreateAreaSelect(MapChip& parentChip);
SubFormPtr CreateDepartureEvent(std::u16string_view destination);
SubFormPtr CreateSearchEnd(SearchCourse& course);
SubFormPtr CreateReserveCasketList();
SubFormPtr CreateIslandInfo(WorldChip& island);
/// Closes with the place of the chosen tool in `result_`.
SubFormPtr CreateVehicleSelect(std::u16string_view text, std::vector<const Survival*> tools);
SubFormPtr CreateInvestIsland();
SubFormPtr CreateArriveIsland(Island& island, bool arriveSea);

// Animations on the maps.
SubFormPtr CreateBreakArea(Area& area);
SubFormPtr CreateFindArea(Area& area);
SubFormPtr CreateFindIsland(WorldChip& island);
SubFormPtr CreateIslandAllClear(Island& island);
enum OpenRoadType : int { OPEN_ROAD_TYPE_CAR, OPEN_ROAD_TYPE_TRAIN };
SubFormPtr CreateOpenRoad(OpenRoadType type, int clientIndex, int islandID);

// Changes of the view.
SubFormPtr CreateReturnHome(bool checkDialog);
SubFormPtr CreateArriveSearchIsland();
/// Behind a fade.
SubFormPtr CreateMoveCamera(int posX, int posY);
/// Glides for so many updates.
SubFormPtr CreateMoveCamera(int posX, int posY, int wait);

// What the player has gained; `eventID` is a row of the event messages.
enum RouteEventMode : int {
  GAME_EVENT_MODE_OPEN_ROAD = 1,
  GAME_EVENT_MODE_OPEN_RAIL_ROAD = 2,
  GAME_EVENT_MODE_OPEN_SKY_ROAD = 3,
};
SubFormPtr CreateRescueEvent(int eventID, int charIndex);
SubFormPtr CreateOpenRoadEvent(int eventID, RouteEventMode mode, std::u16string_view rep);
SubFormPtr CreateFindGuest(int eventID, int charID);
SubFormPtr CreateFindChip(int eventID, int modelID);
/// `scrID` is the opcode of the event script that gives it.
SubFormPtr CreateGetEvent(int eventID, int scrID, int index, int getNum);
SubFormPtr CreateMoneyGetEvent(int eventID, int money);
SubFormPtr CreateVehicleLvup(int eventID, int modelID, std::u16string_view rep);

}  // namespace game
