#include "tests/game/support/player/building.h"

#include "game/island/building.h"
#include "game/island/human/human.h"
#include "game/screens/development/build/build_rows.h"
#include "tests/game/support/player/facts.h"
#include "tests/game/support/player/getting_about.h"
#include "tests/game/support/player/rebuilding.h"
#include "tests/game/support/player/researching.h"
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
  hands.Wait(2);
  hands.SelectThroughTo(Hands::kIsland);
  hands.Back();
}

Purchase WishToReplace(const ChipModel& model, const MapChip& old) {
  return {model.buildCost_, [&model, cell = old.GetCell()](Hands& hands) {
            Demolish(hands, cell);
            Build(hands, model, cell);
          }};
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

/// Who goes exploring is seldom in the fields.
int Diligence(const Human& worker) {
  return worker.IsPlayer() || worker.IsPartyMonster() ? 1 : 4;
}

/// Until the neighbours have been found, the party waits for food; later everything waits for wood.
Player::POINT ScarcerCrop() {
  int food = 0, wood = 0;
  for (const Human* worker : Workers()) {
    for (const MapChip* field : FieldsOf(*worker)) {
      (CropOf(field->GetModel()) == Player::FOOD ? food : wood) += Diligence(*worker);
    }
  }
  const bool enoughFood =
      CountIslandsWithGuests() < 2 ? 2 * food >= 3 * wood : 3 * food >= 2 * wood;
  return enoughFood && food > 0 ? Player::WOOD : Player::FOOD;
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

bool IsHotel(const ChipModel& model) {
  return model.CheckType(ChipModel::TYPE_HOTEL);
}

bool IsAttraction(const ChipModel& model, bool hotel) {
  return model.guestPrice_ > 0 && IsHotel(model) == hotel;
}

MapChip* PlaceFor(const ChipModel& model) {
  if (model.IsHarvest()) return PlaceBesideAnyWorker();
  if (model.CheckType(ChipModel::TYPE_DOJO)) return PlaceBesideCompanion();
  return model.CheckType(ChipModel::TYPE_HELIPORT) ? PlaceForSight() : PlaceOutOfTheWay();
}

/// The poorest sight, or for a hotel the poorest hotel, if this would take far more in its place.
const MapChip* PoorestOutshoneBy(const ChipModel& attraction) {
  const MapChips outshone = Standing([&](const ChipModel& model) {
    return IsAttraction(model, IsHotel(attraction)) && !model.IsHouseChip() &&
           4 * model.guestPrice_ <= 3 * attraction.guestPrice_;
  });
  if (outshone.empty()) return nullptr;
  return std::ranges::min(outshone, {},
                          [](const MapChip* chip) { return chip->GetModel().guestPrice_; });
}

/// Null when there are enough of them.
const MapChip* PlaceForAnother(bool hotel) {
  const int wanted = 2 * CountIslandsWithGuests() + (hotel ? 0 : 3);
  const auto isOfKind = [hotel](const ChipModel& model) { return IsAttraction(model, hotel); };
  return std::ssize(Standing(isOfKind)) < wanted ? PlaceForSight() : nullptr;
}

/// The kind with the best fare for how many of it there are.
const ChipModel* BestAttraction(bool hotel) {
  return Best(
      App().chipModel_,
      [hotel](const ChipModel& kind) {
        return IsAttraction(kind, hotel) && CanBuild(kind) && HasRoomFor(kind);
      },
      [](const ChipModel& kind) { return 100 * kind.guestPrice_ / (4 + CountStanding(kind)); });
}

bool IsNearlyFull(Player::POINT point) {
  return Me().GetResearchPointRatio(point) >= 90;
}

Wish WishForRoom(Player::POINT point, int smallType, int largeType) {
  if (Limit(point) >= kHighestLimit) return {};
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

Wish WishForOwnedBuilding() {
  for (const ChipModel& model : App().chipModel_) {
    if (!model.IsCounted() || !CanBuild(model)) continue;
    if (model.CheckType(ChipModel::TYPE_SETUBI) || model.guestPrice_ > 0) continue;
    if (Wish wish = WishToBuild(&model, PlaceFor(model))) return wish;
  }
  return {};
}

bool HasRoomFor(const ChipModel& attraction) {
  return PoorestOutshoneBy(attraction) || PlaceForAnother(IsHotel(attraction));
}

Wish WishForOwnedSight() {
  for (const ChipModel& model : App().chipModel_) {
    if (!model.IsCounted() || !CanBuild(model) || model.guestPrice_ == 0) continue;
    if (Wish wish = WishToBuild(&model, PlaceForAnother(IsHotel(model)))) return wish;
    if (const MapChip* poorest = PoorestOutshoneBy(model)) return WishToReplace(model, *poorest);
  }
  return {};
}

Wish WishForSight() {
  if (CountIslandsWithGuests() == 0) return {};
  for (const bool hotel : {false, true}) {
    if (Wish wish = WishToBuild(BestAttraction(hotel), PlaceForAnother(hotel))) return wish;
  }
  return {};
}

Wish WishForBetterSight() {
  for (const bool hotel : {false, true}) {
    const ChipModel* model = BestAttraction(hotel);
    const MapChip* poorest = model ? PoorestOutshoneBy(*model) : nullptr;
    if (poorest) return WishToReplace(*model, *poorest);
  }
  return {};
}

Wish WishForStreet() {
  if (CountIslandsWithGuests() == 0) return {};
  const auto isRoad = [](const ChipModel& model) { return model.CheckType(ChipModel::TYPE_ROAD); };
  return WishToBuild(First(App().chipModel_, isRoad), PlaceForStreet());
}

Wish WishForWoodStore() {
  if (!IsNearlyFull(Player::WOOD) && !IsStoreTooSmallForResearch()) return {};
  return WishForRoom(Player::WOOD, ChipModel::TYPE_MATERIAL, ChipModel::TYPE_MATERIAL_2);
}

Wish WishForFoodStore() {
  if (!IsNearlyFull(Player::FOOD)) return {};
  return WishForRoom(Player::FOOD, ChipModel::TYPE_FOOD, ChipModel::TYPE_FOOD_2);
}

Wish WishForBetterField() {
  const ChipModel* const best[] = {BestField(Player::FOOD), BestField(Player::WOOD)};
  for (const Human* worker : Workers()) {
    for (const MapChip* field : FieldsOf(*worker)) {
      const ChipModel& model = field->GetModel();
      const Player::POINT crop = CropOf(model);
      if (model.IsCounted() || 3 * YieldOf(model, crop) > 2 * YieldOf(*best[crop], crop)) continue;
      if (!IsNeededByNeighbour(*field)) return WishToReplace(*best[crop], *field);
    }
  }
  return {};
}

}  // namespace game::scripted
