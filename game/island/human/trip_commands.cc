/*
 * Takes the party from a port to another island and on into an area to explore. GoPort and
 * MeetPort gather it at the wharf, IslandOut settles the vehicle, Sailing crosses the world map,
 * IslandIn loads the island and lands, and GoArea and StartSearch begin the exploration. They
 * queue the actual movements on script_ for later ticks, so the order of the AddCommand calls is
 * the order of the trip. Between steps the vehicle is known by moveState_, which Cross and Land
 * read. When ports, wharves or course are lacking, Abandon returns party and player to the home
 * map.
 */
#include <algorithm>
#include <utility>

#include "framework/lang/language.h"
#include "framework/util/log.h"
#include "game/data/area.h"
#include "game/data/chip_model.h"
#include "game/data/course.h"
#include "game/data/island.h"
#include "game/data/survival.h"
#include "game/island/human/commands.h"
#include "game/island/human/human.h"
#include "game/island/human/routes.h"
#include "game/island/player.h"
#include "game/state/app_data.h"
#include "game/state/screens.h"
#include "game/world/chart/world_map.h"
#include "game/world/map/map.h"

namespace game::commands {
namespace {

/// How far the departure from an island has come.
enum Departure : int { kChoose, kAsked, kByBalloon, kByRaft, kInSuit };

// Monsters outside the party are passed over, so this is also true when the party has none.
bool IsWholeParty(auto holds) {
  return std::ranges::all_of(
      AppData::GetInstance().humans_[Human::TYPE_ENEMY],
      [&](const auto& monster) { return !monster->IsPartyMonster() || holds(*monster); });
}

void SendPartyHome(Human& traveller) {
  // Drops what is still queued for the trip, which would otherwise run on after the return.
  traveller.ClearScript();
  traveller.GoHome(true);
  for (const auto& monster : AppData::GetInstance().humans_[Human::TYPE_ENEMY]) {
    if (!monster->IsPartyMonster()) continue;
    monster->AddCommandHide(false);
    monster->GoHome(true);
  }
}

/// For a trip that the maps make impossible.
Progress Abandon(Human& traveller, const std::u16string& reason) {
  Log::Error(u"The party turns back: " + reason);
  Player& player = AppData::GetPlayer();
  // Comes before the search map is released below, since the traveller's map_ may still point to
  // it.
  SendPartyHome(traveller);
  player.state_ = Player::STATE_NORMAL;
  // The home map's own number is what StartSearch takes as being at home.
  player.search_.searchIslandIndex_ = player.GetHomeMap().id_;
  player.map_[Player::MAP_SEARCH].reset();
  player.currentMapIndex_ = Player::MAP_HOME;
  player.voyage_.ClearSailingBottomInfo();
  return Progress::kDoneAndWait;
}

std::vector<const Survival*> OwnedVehicles() {
  std::vector<const Survival*> vehicles;
  // The order matters twice. ReadAnswer finds the vehicle by its index in this same list, and
  // since the sea comes last, AskForVehicle can tell from the first entry whether there is
  // anything that flies.
  for (const int type :
       {Survival::TYPE_VELMO_MAN, Survival::TYPE_MOVE_SKY, Survival::TYPE_MOVE_SEA}) {
    if (const Survival* tool = AppData::GetPlayer().GetSurvival(type)) vehicles.push_back(tool);
  }
  return vehicles;
}

Departure DepartureWith(const Survival* tool) {
  if (tool->searchPlace_ == Survival::TYPE_MOVE_SKY) return kByBalloon;
  // Whatever is neither balloon nor suit goes by raft.
  return tool->searchPlace_ == Survival::TYPE_VELMO_MAN ? kInSuit : kByRaft;
}

/// Who cannot fly is not asked.
Departure AskForVehicle(Human& traveller, const Island& destination) {
  std::vector<const Survival*> vehicles = OwnedVehicles();
  // The raft needs no tool, so it also serves when the list is empty.
  if (vehicles.empty() || DepartureWith(vehicles.front()) == kByRaft) return kByRaft;
  traveller.dialog_ = Screens::Get().MakeVehicleSelect(
      Language::LT(u"<0>に出発します\n移動方法を選択してください", destination.GetName()),
      std::move(vehicles));
  AppData::Push(traveller.dialog_);
  return kAsked;
}

Departure ReadAnswer(Human& traveller) {
  // Emptied as it is read, so IslandOut cannot take the same window for an answer twice.
  const int choice = Screens::Get().GetChoice(*std::exchange(traveller.dialog_, nullptr));
  return DepartureWith(OwnedVehicles().at(choice));
}

Pixel OpenSeaNear(Map& map, Pixel point) {
  const MapChip* sea = map.GetNearCircleSea(point.x, point.y);
  // Without any sea found, the point itself has to do, so callers need no test for null.
  return sea ? sea->GetCenter() : point;
}

void Mount(HumanScript& script, Human::VehicleType vehicle, RouteClass routes) {
  // Vehicle and route class change as a pair, so that movements queued afterwards are made by the
  // rules of the new vehicle.
  script.AddCommandSetVehicle(vehicle);
  script.AddCommandChangeMoveState(routes);
}

void Depart(Human& traveller, int departure) {
  HumanScript& script = traveller.script_;
  const Pixel sea = OpenSeaNear(*traveller.map_, traveller.GetPosition());
  if (departure == kByBalloon) {
    Mount(script, Human::VEHICLE_TYPE_BALLOON, C3TYPE_SKY);
    script.AddCommandBalloonFloatToMove(sea);
  } else if (departure == kInSuit) {
    Mount(script, Human::VEHICLE_TYPE_VELMOMAN, C3TYPE_SKY);
    script.AddCommandVelmoManFloatToMove(sea);
    traveller.velmomanTrack_.clear();
  } else {
    // The raft is mounted between two movements: the walk to the cell below the wharf still goes
    // on foot, and the route out to sea needs C3TYPE_SEA.
    const Cell belowWharf = traveller.GetCell() + direction::kSteps[direction::kDown];
    script.AddCommandMove(Map::GetCellCenter(belowWharf));
    Mount(script, Human::VEHICLE_TYPE_RAFT, C3TYPE_SEA);
    script.AddCommandMoveRoute(sea);
  }
}

void Cross(Human& traveller, Pixel from, Pixel to) {
  // From here on the position is one on the world map, no longer on the island.
  traveller.x_ = static_cast<float>(from.x);
  traveller.y_ = static_cast<float>(from.y);
  if (traveller.moveState_ == C3TYPE_SEA) {
    traveller.mapMoveMode_ = Human::MAP_MOVE_MODE_SEA;
    traveller.script_.AddCommandMoveRoute(to);
  } else if (traveller.moveState_ == C3TYPE_SKY) {
    traveller.mapMoveMode_ = Human::MAP_MOVE_MODE_SKY;
    // A flight goes straight from port to port, so its length is known beforehand.
    AppData::GetPlayer().voyage_.Start(static_cast<float>(routes::Length(from, to)));
    traveller.script_.AddCommandMapMoveBalloon(to);
  }
}

void Land(Human& traveller, const MapChip& wharf) {
  if (traveller.moveState_ == C3TYPE_SEA) {
    const Pixel sea = OpenSeaNear(*traveller.map_, wharf.GetCenter());
    // The same offset that MoveStart gives to people's routes, so the starting point lines up with
    // those that follow.
    traveller.SetPosition(sea + Pixel{0, Human::humanMoveOffset_}, traveller.dir_);
    traveller.script_.AddCommandMoveRoute(wharf.GetCenter());
  } else if (traveller.moveState_ == C3TYPE_SKY) {
    traveller.SetPosition(Human::StandingPoint(wharf.GetCell()), traveller.dir_);
    traveller.script_.AddCommandBalloonArriveDown(wharf.GetCenter());
  }
  // Queued behind the landing, so the vehicle stays until the wharf is reached and walking routes
  // apply only from there.
  Mount(traveller.script_, Human::VEHICLE_TYPE_NONE, C3TYPE_DEFAULT);
  traveller.script_.AddCommandState(Human::STATE_SEARCH_ISLAND);
}

// What is pushed first lies on top: the view changes before the landing plays.
void ShowArrival(const Human& traveller, Island& island) {
  AppData::Push(Screens::Get().MakeArriveSearchIsland());
  // Reads the old flag and sets it in one go: a first arrival gets the island's own screen, later
  // ones a popup.
  if (std::exchange(island.firstArrive_, true)) {
    AppData::GetInstance().AddPopup(Language::LT(u"<0>に到着しました", island.GetName()),
                                    traveller.characterIndex_);
  } else {
    AppData::Push(Screens::Get().MakeArriveIsland(island, traveller.moveState_ == C3TYPE_SEA));
  }
}

Island& Destination() {
  return AppData::GetInstance().islandList_[AppData::GetPlayer().search_.searchIslandIndex_];
}

}  // namespace

Progress GoPort(Human& traveller, Command& /*command*/) {
  const MapChips& wharves = traveller.map_->ports_[Map::kWharf];
  // Both branches rely on this, as std::ranges::max needs at least one element and the nearest
  // wharf is used without a test.
  if (wharves.empty()) return Progress::kDone;
  if (AppData::GetPlayer().GetMeetingSpeed() == Player::MEET_SPEED_WARP) {
    // Warping ignores the distance and takes the wharf with the highest GetAX; otherwise the
    // traveller walks to the nearest.
    const MapChip* wharf = std::ranges::max(wharves, {}, &MapChip::GetAX);
    traveller.SetPosition(wharf->GetCenter(), Human::DIR_DOWN);
  } else {
    const Pixel at = traveller.GetPosition();
    const MapChip* wharf = traveller.map_->GetNearPort(Map::kWharf, at.x, at.y);
    traveller.script_.AddCommandMoveRoute(wharf->GetCenter());
  }
  return Progress::kDone;
}

Progress MeetPort(Human& traveller, Command& /*command*/) {
  const MapChip* chip = traveller.GetUnderChip();
  // A traveller who is not on a wharf, for instance because GoPort found none, does not wait for
  // the others.
  if (!chip || !chip->GetModel().CheckType(ChipModel::TYPE_WHARF)) return Progress::kDone;
  return DoneIf(IsWholeParty(
      [](const Human& monster) { return monster.state_ == Human::ENEMY_STATE_IN_PORT; }));
}

// No tick runs under the window, so it has closed by the next. A load loses it: then it asks anew.
Progress IslandOut(Human& traveller, Command& command) {
  auto [departure] = command.Arguments<1>();
  // The choice is stored in one tick and carried out in the next. With a window it goes from
  // kChoose to kAsked, then to kByBalloon for instance, and the third call departs.
  if (departure != kChoose && departure != kAsked) {
    Depart(traveller, departure);
    return Progress::kDone;
  }
  const bool answered = departure == kAsked && traveller.dialog_;
  departure = answered ? ReadAnswer(traveller) : AskForVehicle(traveller, Destination());
  return Progress::kWait;
}

Progress Sailing(Human& traveller, Command& /*command*/) {
  const WorldMap& world = *AppData::GetInstance().worldMap_;
  const std::optional<Pixel> from = world.GetPortPoint(*traveller.map_);
  const std::optional<Pixel> to = world.GetPortPoint(Destination());
  // Tested before Cross, which already moves the traveller to the world map.
  if (!from || !to) return Abandon(traveller, u"no port leads to " + Destination().name_);
  Cross(traveller, *from, *to);
  AppData::GetPlayer().voyage_.ChangeSailingBottomState(Voyage::SAILING_BOTTOM_STATE_OPEN);
  return Progress::kDone;
}

Progress IslandIn(Human& traveller, Command& /*command*/) {
  Player& player = AppData::GetPlayer();
  Island& island = Destination();
  player.voyage_.ChangeSailingBottomState(Voyage::SAILING_BOTTOM_STATE_CLOSE);
  player.voyage_.ForgetEncounters();
  traveller.mapMoveMode_ = Human::MAP_MOVE_MODE_NONE;
  // Has to precede Land, which looks for the wharf's nearest sea on the traveller's map.
  traveller.map_ = player.LoadSearchMap();
  const MapChips& wharves = traveller.map_->ports_[Map::kWharf];
  if (wharves.empty()) return Abandon(traveller, island.name_ + u" has no wharf");
  Land(traveller, *wharves.front());
  ShowArrival(traveller, island);
  return Progress::kDone;
}

Progress GoArea(Human& explorer, Command& /*command*/) {
  Player& player = AppData::GetPlayer();
  const Course* course = player.GetSearchCourse();
  const Area* area = course ? course->GetArea() : nullptr;
  // No course and a course without an area end alike. Nothing has been changed or queued up to
  // here.
  if (!area) return Abandon(explorer, u"it has no course to explore");
  player.state_ = Player::STATE_GOING;
  HumanScript& script = explorer.script_;
  const Pixel at = explorer.GetPosition();
  script.AddCommandMove(Human::StandingPoint(explorer.GetCell()));
  // Without an entry the route is left out, and the explorer disappears where it stands; the
  // search starts all the same.
  if (const MapChip* entry = explorer.map_->GetNearAreaChip(*area, at.x, at.y)) {
    script.AddCommandMoveRoute(entry->GetCenter());
  }
  script.AddCommandHide(true);
  script.AddCommandStartSearch(area->id_);
  // The sum is formed now, at queueing, not when the command runs. On a monster, step 1 is what
  // StartSearch takes as arrived.
  script.AddCommandSetProcessStep(explorer.processStep_ + 1);
  return Progress::kDone;
}

// Abroad the party is taken to be at hand.
Progress StartSearch(Human& /*explorer*/, Command& /*command*/) {
  Player& player = AppData::GetPlayer();
  const auto hasArrived = [](const Human& monster) {
    return monster.state_ == Human::ENEMY_STATE_GO_AREA && monster.processStep_ == 1;
  };
  const bool atHome = player.search_.searchIslandIndex_ == player.GetHomeMap().id_;
  // Asked again each tick until the last party monster has arrived.
  if (atHome && !IsWholeParty(hasArrived)) return Progress::kWait;
  player.StartSearch();
  return Progress::kDone;
}

}  // namespace game::commands
