#include "tests/game/support/player/town_plan.h"

#include "game/island/building.h"
#include "game/island/human/human.h"
#include "tests/game/support/player/facts.h"
#include "tests/game/support/player/getting_about.h"

namespace game::scripted {
namespace {

/// In cells from the wharf: where the streets cross, and how far they and the sights spread.
constexpr int kCrossing = 4, kTownRadius = 11;

Cell Wharf() {
  return Home().ports_[Map::kWharf].at(0)->GetCell();
}
int FromWharf(const MapChip& chip) {
  return Distance(chip.GetCell(), Wharf());
}

int FromStreet(const MapChip& chip) {
  const Cell wharf = Wharf();
  const int across =
      std::min(std::abs(chip.GetAX() - wharf.x), std::abs(chip.GetAY() - (wharf.y - kCrossing)));
  return across + std::max(FromWharf(chip) - kTownRadius, 0);
}

bool IsBare(const MapChip& chip) {
  const ChipModel& model = chip.GetModel();
  return !chip.GetArea() && model.CheckBuildInfo(ChipModel::BUILD_INFO_BUILD_OK) &&
         !model.CheckType(ChipModel::TYPE_ROAD) && IsInFullView(Home(), chip);
}

int CountAround(const MapChip& chip, auto counts) {
  return static_cast<int>(std::ranges::count_if(
      Around(chip.GetCell()), [&](const MapChip* other) { return counts(*other); }));
}

bool IsHouse(const MapChip& chip) {
  return chip.GetModel().IsHouseChip();
}
bool IsSight(const MapChip& chip) {
  return chip.GetModel().guestPrice_ > 0;
}
bool IsInTown(const MapChip& chip) {
  return FromStreet(chip) <= 1;
}

MapChip* BestOf(const MapChips& chips, auto merit) {
  MapChip* best = nullptr;
  int highest = 0;
  for (MapChip* chip : chips) {
    if (!IsVacant(*chip)) continue;
    const int value = merit(*chip);
    if (best && value <= highest) continue;
    best = chip;
    highest = value;
  }
  return best;
}

MapChips Land() {
  return Standing([](const ChipModel&) { return true; });
}

}  // namespace

Map& Home() {
  return Me().GetHomeMap();
}

MapChips Standing(const std::function<bool(const ChipModel&)>& is) {
  MapChips found;
  for (MapChip& chip : Home().mapchips_) {
    if (chip.building_ && !chip.GetArea() && is(chip.GetModel())) found.push_back(&chip);
  }
  return found;
}

int CountStanding(const ChipModel& model) {
  return static_cast<int>(
      Standing([&](const ChipModel& other) { return &other == &model; }).size());
}

MapChips Around(Cell cell) {
  MapChips around;
  Home().ForEachBuildingAround(cell, 1, [&](MapChip& chip) {
    if (chip.GetCell() != cell && !chip.GetArea()) around.push_back(&chip);
  });
  return around;
}

bool IsVacant(const MapChip& chip) {
  return IsBare(chip) && FromStreet(chip) > 0;
}

MapChip* PlaceForStreet() {
  for (MapChip* chip : Land()) {
    if (FromStreet(*chip) == 0 && IsBare(*chip) && !chip->IsBeach()) return chip;
  }
  return nullptr;
}

MapChip* PlaceForHome() {
  return BestOf(Land(), [](const MapChip& chip) {
    const int room =
        CountAround(chip, [](const MapChip& other) { return IsVacant(other) && !IsInTown(other); });
    return 4 * std::min(room, 5) - 3 * CountAround(chip, IsHouse) - 12 * IsInTown(chip) -
           Distance(chip.GetCell(), Me().human_->home_);
  });
}

// A gap between two sights leaves room for what makes them dearer.
MapChip* PlaceForSight() {
  return BestOf(Land(), [](const MapChip& chip) {
    return -FromWharf(chip) - 3 * FromStreet(chip) - CountAround(chip, IsSight);
  });
}

MapChip* PlaceOutOfTheWay() {
  return BestOf(Land(), [](const MapChip& chip) {
    return 6 * chip.IsBeach() - 20 * IsInTown(chip) - 6 * CountAround(chip, IsHouse) -
           CountAround(chip, IsVacant) - Distance(chip.GetCell(), Me().human_->home_) / 2;
  });
}

// The corners, since the sides are worth more to ornaments.
MapChip* PlaceForField(Cell home) {
  return BestOf(Around(home), [home](const MapChip& chip) {
    return Distance(chip.GetCell(), home) - 4 * IsInTown(chip) - CountAround(chip, IsHouse);
  });
}

MapChip* PlaceNear(Cell cell, int reach) {
  MapChips near;
  Home().ForEachBuildingAround(cell, reach, [&](MapChip& chip) {
    if (Distance(chip.GetCell(), cell) <= reach) near.push_back(&chip);
  });
  return BestOf(near, [cell](const MapChip& chip) {
    return CountAround(chip, IsSight) + CountAround(chip, IsHouse) -
           8 * Distance(chip.GetCell(), cell);
  });
}

}  // namespace game::scripted
