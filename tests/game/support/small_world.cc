/*
 * Runs the island rules on the small tables and drawn maps. The constructor swaps the tables in
 * and starts a game, the helpers then place buildings, monsters, guests and vehicles, and Tick
 * moves the island on. The map texts come from this object itself through ReadIsland, so it stays
 * installed as their source until its destructor.
 */
#include "tests/game/support/small_world.h"

#include "game/data/enemy.h"
#include "game/data/island.h"
#include "game/data/survival.h"
#include "game/data/vehicle_model.h"
#include "game/island/island_tick.h"

namespace game {
namespace {

MapChip& Place(Cell cell, int model, bool finished) {
  MapChip& chip = SmallWorld::Home().mapchips_.At(cell);
  chip.PutBuilding(model, finished);
  SmallWorld::player().UpdataMapInfo();
  return chip;
}

}  // namespace

SmallWorld::SmallWorld(const small::Drawing& homeIsland)
    : homeText_(small::IslandText(homeIsland)) {
  // Comes before StartGame, so that the new game finds its maps here; `homeText_` is already set
  // by then.
  MapTexts::Install(this);
  LoadArchives();
  // Replaces only the tables that AppData inherits and leaves the rest of the state alone.
  static_cast<Tables&>(app) = small::MakeTables();
  StartGame();
  forms.Push(app.frmGame_);
}

SmallWorld::~SmallWorld() {
  MapTexts::Install(nullptr);
}

void SmallWorld::StartGame() {
  app.NewGame(0, app.enemyList_[small::kFireBeast].GetInitEnemy(1), u"Home", false, false);
  // The new game is given a starter monster; sending it away leaves the hero alone.
  player().GoodBayEnemy(0);
  player().UpdataMapInfo();
}

void SmallWorld::Load(const Bytes& save) {
  app.ReadGame(save);
  player().UpdataMapInfo();
}

MapChip& SmallWorld::Put(Cell cell, int model) {
  return Place(cell, model, true);
}

MapChip& SmallWorld::BeginBuilding(Cell cell, int model) {
  return Place(cell, model, false);
}

Survival& SmallWorld::Own(int type) {
  app.survivalList_[type].Find();
  return app.survivalList_[type];
}

Human& SmallWorld::AddMonster(int partySlot) {
  const std::shared_ptr<Enemy> monster = app.enemyList_[small::kFireBeast].GetInitEnemy(1);
  monster->personality_ = Enemy::PERSONALITY_TYPE_NONE;
  monster->SetForceID(partySlot);
  player().AddEnemyBox(monster);
  player().AddMapEnemy(monster);
  return *app.humans_[Human::TYPE_ENEMY].back();
}

Human& SmallWorld::AddGuest(int sights) {
  const auto guest = std::make_shared<Human>(Human::TYPE_GUEST, small::kTourist);
  guest->SetMap(&Home());
  // Throws if the drawn home island has no wharf.
  guest->home_ = Home().ports_[Map::kWharf].at(0)->GetCell();
  guest->StandOn(guest->home_);
  guest->visit_.vehicleModelID = small::kShip;
  guest->visit_.moveCount = static_cast<int16_t>(sights);
  return *app.humans_[Human::TYPE_GUEST].emplace_back(guest);
}

void SmallWorld::ServePort(int moveType) {
  if (moveType == VehicleModel::MOVE_TYPE_ROAD) player().EventFlagOn(Player::FLAG_ROAD_OK);
  if (moveType == VehicleModel::MOVE_TYPE_RAILROAD) player().EventFlagOn(Player::FLAG_RAIL_ROAD_OK);
  player().UpdataMapInfo();
  app.islandList_[small::kNeighbourIsland].AddNewVehicle(moveType);
}

void SmallWorld::Tick(int ticks) {
  while (ticks-- > 0) {
    app.UpdataEffect();
    int step = TickResult::kNone;
    AdvanceIsland(true, step);
    // Otherwise a window opened in this tick would still be there in the next one.
    AppData::RemoveAllSubForms();
  }
}

// The condition is tested before the first tick and after the last: with 2 as the limit it is
// asked up to three times around two ticks.
bool SmallWorld::RunUntil(const std::function<bool()>& condition, int mostTicks) {
  for (; !condition(); Tick()) {
    if (mostTicks-- == 0) return false;
  }
  return true;
}

std::vector<std::string> SmallWorld::Opened() const {
  constexpr std::string_view kMake = "Make";
  std::vector<std::string> kinds;
  for (const std::string& call : screens.calls) {
    // "MakeMoveCamera(1)" gives "MoveCamera": the call is cut at the bracket, then the prefix is
    // dropped.
    if (call.starts_with(kMake))
      kinds.push_back(call.substr(0, call.find('(')).substr(kMake.size()));
  }
  return kinds;
}

std::u16string SmallWorld::ReadIsland(int mapIndex) const {
  return mapIndex == small::kHomeIsland ? homeText_
                                        : small::IslandText(small::IslandDrawing(mapIndex));
}

}  // namespace game
