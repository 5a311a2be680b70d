#include "tests/game/support/player/building.h"

#include "game/island/building.h"
#include "game/island/human/human.h"
#include "game/screens/development/build/build_rows.h"
#include "tests/game/support/player/facts.h"
#include "tests/game/support/player/getting_about.h"
#include "tests/game/support/player/town_plan.h"

namespace game::scripted {
namespace {

using host::Key;

constexpr int kFieldsAWorker = 2;
constexpr int kMostSmallStores = 4, kHighestLimit = 999;

void PickFromBuildMenu(Hands& hands, auto isWanted) {
  OpenMenu(hands, MAIN_MENU_BUILD);
  for (int tab = 0; const std::vector<BuildRow>& rows : ListBuildRows()) {
    const auto row = std::ranges::find_if(rows, isWanted);
    if (row != rows.end()) {
      const int cell = static_cast<int>(row - rows.begin());
      hands.MoveTo(tab, Key::kRight, GameView::VALUE_BUILDCATEGORY);
      hands.Press(Key::kRight, cell % 2);
      hands.Choose(cell);
      return hands.SelectThroughTo(Hands::kIsland);
    }
    ++tab;
  }
}

void Build(Hands& hands, const ChipModel& model, Cell cell) {
  PickFromBuildMenu(hands, [&](const BuildRow& row) { return row.model == &model; });
  const bool road = model.CheckType(ChipModel::TYPE_ROAD);
  if (road) {
    hands.Wait(2);  // the first one is explained
    hands.SelectThroughTo(Hands::kIsland);
  }
  PointAt(hands, cell);
  hands.Press(PlayedGame::kSelect, road ? 2 : 1);
}

void Demolish(Hands& hands, Cell cell) {
  PickFromBuildMenu(hands, [](const BuildRow& row) { return row.kind == BuildRow::kDemolish; });
  PointAt(hands, cell);
  hands.Select();
}

void Replace(Hands& hands, const ChipModel& model, Cell cell) {
  Demolish(hands, cell);
  hands.Wait(2);
  hands.SelectThroughTo(Hands::kIsland);
  hands.Back();
  Build(hands, model, cell);
}

/// For what is needed many times over, and so must not empty the store.
bool IsModest(const ChipModel& model) {
  return CanBuild(model) && !model.IsCounted() && model.buildCost_ <= Limit(Player::WOOD) / 3;
}

const ChipModel* Dearest(auto suits) {
  return Best(App().chipModel_, suits, [](const ChipModel& model) { return model.buildCost_; });
}

/// Of an ordinary harvest, which is the last row of its script.
int YieldOf(const ChipModel& model, Player::POINT point) {
  const Harvest::Yield& yield = App().harvestList_[model.harvest_.front().harvest].script_.back();
  return Harvest::BitCheck(yield.flags, Harvest::HARVEST_BIT_LIST.at(point)) ? yield.amount.high
                                                                             : 0;
}

Player::POINT CropOf(const ChipModel& model) {
  return YieldOf(model, Player::WOOD) > YieldOf(model, Player::FOOD) ? Player::WOOD : Player::FOOD;
}

const ChipModel* BestField(Player::POINT crop) {
  return Best(
      App().chipModel_,
      [&](const ChipModel& model) { return IsModest(model) && model.IsHarvest(); },
      [&](const ChipModel& model) { return YieldOf(model, crop); });
}

std::vector<const Human*> Workers() {
  std::vector<const Human*> workers;
  for (const Human::Type type : {Human::TYPE_RESIDENT, Human::TYPE_ENEMY}) {
    for (const auto& worker : App().humans_[type]) workers.push_back(worker.get());
  }
  return workers;
}

MapChips FieldsOf(const Human& worker) {
  MapChips fields = worker.GetHouseChip() ? Around(worker.home_) : MapChips();
  std::erase_if(fields, [](const MapChip* chip) { return !chip->GetModel().IsHarvest(); });
  return fields;
}

Player::POINT ScarcerCrop() {
  int foodOverWood = 0;
  for (const Human* worker : Workers()) {
    for (const MapChip* field : FieldsOf(*worker)) {
      foodOverWood += CropOf(field->GetModel()) == Player::FOOD ? 1 : -1;
    }
  }
  return foodOverWood >= 0 ? Player::WOOD : Player::FOOD;
}

MapChip* PlaceBesideAnyWorker() {
  for (const Human* worker : Workers()) {
    if (MapChip* place = worker->GetHouseChip() ? PlaceForField(worker->home_) : nullptr)
      return place;
  }
  return nullptr;
}

MapChip* PlaceBesideCompanion() {
  for (const auto& companion : App().humans_[Human::TYPE_ENEMY]) {
    if (companion->IsPartyMonster() || !companion->GetHouseChip()) continue;
    if (MapChip* place = PlaceForField(companion->home_)) return place;
  }
  return nullptr;
}

MapChip* PlaceFor(const ChipModel& model) {
  if (model.IsHarvest()) return PlaceBesideAnyWorker();
  if (model.CheckType(ChipModel::TYPE_DOJO)) return PlaceBesideCompanion();
  const bool forGuests = model.guestPrice_ > 0 || model.CheckType(ChipModel::TYPE_HELIPORT);
  return forGuests ? PlaceForSight() : PlaceOutOfTheWay();
}

int CountIslandsWithGuests() {
  int islands = 0;
  for (const Island& island : App().islandList_) islands += island.visitShipLv_ != Island::CLOSED;
  return islands;
}

/// The kind with the best fare for how many of it there are.
Wish WishForMore(bool hotels, int wanted) {
  const auto isOfKind = [hotels](const ChipModel& model) {
    return model.guestPrice_ > 0 && model.CheckType(ChipModel::TYPE_HOTEL) == hotels;
  };
  if (std::ssize(Standing(isOfKind)) >= wanted) return {};
  const ChipModel* model = Best(
      App().chipModel_, [&](const ChipModel& kind) { return isOfKind(kind) && CanBuild(kind); },
      [](const ChipModel& kind) { return 10 * kind.guestPrice_ / (2 + CountStanding(kind)); });
  return model ? WishToBuild(model, PlaceForSight()) : Wish();
}

Wish WishForRoom(Player::POINT point, int smallType, int largeType) {
  if (Limit(point) >= kHighestLimit || Me().GetResearchPointRatio(point) < 90) return {};
  const ChipModel* store = Dearest([&](const ChipModel& model) {
    if (!CanBuild(model)) return false;
    return model.CheckType(largeType) ||
           (model.CheckType(smallType) && CountStanding(model) < kMostSmallStores);
  });
  if (!store) return {};
  const bool underWay = std::ranges::any_of(
      Home().buildPos_, [&](const MapChip* site) { return &site->GetModel() == store; });
  return underWay ? Wish() : WishToBuild(store, PlaceOutOfTheWay());
}

}  // namespace

bool CanBuild(const ChipModel& model) {
  return model.find_ && (!model.IsCounted() || model.num_ > 0) &&
         model.buildCost_ <= Limit(Player::WOOD);
}

Wish WishToBuild(const ChipModel* model, const MapChip* place) {
  if (!model || !place || !place->CheckBuild(model)) return {};
  return Purchase{model->buildCost_,
                  [model, cell = place->GetCell()](Hands& hands) { Build(hands, *model, cell); }};
}

// The plainest kind: the better ones are reached by rebuilding, which costs nothing.
Wish WishForHome() {
  for (const Human* worker : Workers()) {
    if (worker->GetHouseChip()) continue;
    const int type = worker->IsMonster() ? ChipModel::TYPE_ENEMY_HOUSE : ChipModel::TYPE_HOME;
    if (Map::GetNearHouse(Home().GetHouseChip(type), 0, 0)) continue;
    const auto suits = [type](const ChipModel& model) {
      return model.CheckType(type) && CanBuild(model);
    };
    return WishToBuild(First(App().chipModel_, suits), PlaceForHome());
  }
  return {};
}

Wish WishForField() {
  for (const Human* worker : Workers()) {
    if (!worker->GetHouseChip()) continue;
    const MapChips fields = FieldsOf(*worker);
    const bool woodless =
        worker->IsPlayer() && std::ranges::none_of(fields, [](const MapChip* one) {
          return CropOf(one->GetModel()) == Player::WOOD;
        });
    if (std::ssize(fields) >= kFieldsAWorker && !woodless) continue;
    const ChipModel* field = BestField(woodless ? Player::WOOD : ScarcerCrop());
    if (Wish wish = WishToBuild(field, PlaceForField(worker->home_))) return wish;
  }
  return {};
}

const MapChip* PoorestOutshoneBy(const ChipModel& attraction) {
  const MapChips outshone = Standing([&](const ChipModel& model) {
    return model.guestPrice_ > 0 && !model.IsCounted() && 3 * model.guestPrice_ <= 2 * attraction.guestPrice_ &&
           model.CheckType(ChipModel::TYPE_HOTEL) == attraction.CheckType(ChipModel::TYPE_HOTEL);
  });
  if (outshone.empty()) return nullptr;
  return std::ranges::min(outshone, {}, [](const MapChip* chip) { return chip->GetModel().guestPrice_; });
}

Wish WishForOwnedBuilding() {
  for (const ChipModel& model : App().chipModel_) {
    if (!model.IsCounted() || !CanBuild(model)) continue;
    if (model.CheckType(ChipModel::TYPE_SETUBI)) continue;
    if (const MapChip* poorest = model.guestPrice_ > 0 ? PoorestOutshoneBy(model) : nullptr) {
      return Purchase{model.buildCost_, [&model, cell = poorest->GetCell()](Hands& hands) { Replace(hands, model, cell); }};
    }
    if (Wish wish = WishToBuild(&model, PlaceFor(model))) return wish;
  }
  return {};
}

Wish WishForSight() {
  const int islands = CountIslandsWithGuests();
  if (islands == 0) return {};
  const Wish sight = WishForMore(/*hotels=*/false, 3 + 2 * islands);
  return sight ? sight : WishForMore(/*hotels=*/true, 2 * islands);
}

Wish WishForStreet() {
  if (CountIslandsWithGuests() == 0) return {};
  const auto isRoad = [](const ChipModel& model) { return model.CheckType(ChipModel::TYPE_ROAD); };
  return WishToBuild(First(App().chipModel_, isRoad), PlaceForStreet());
}

Wish WishForStore() {
  const Wish wood = WishForRoom(Player::WOOD, ChipModel::TYPE_MATERIAL, ChipModel::TYPE_MATERIAL_2);
  return wood ? wood : WishForRoom(Player::FOOD, ChipModel::TYPE_FOOD, ChipModel::TYPE_FOOD_2);
}

Wish WishForBetterField() {
  const ChipModel* const best[] = {BestField(Player::FOOD), BestField(Player::WOOD)};
  for (const Human* worker : Workers()) {
    for (const MapChip* field : FieldsOf(*worker)) {
      const ChipModel& model = field->GetModel();
      const Player::POINT crop = CropOf(model);
      if (model.IsCounted() || 3 * YieldOf(model, crop) > 2 * YieldOf(*best[crop], crop)) continue;
      return Purchase{best[crop]->buildCost_,
                      [cell = field->GetCell()](Hands& hands) { Demolish(hands, cell); }};
    }
  }
  return {};
}

}  // namespace game::scripted
