/*
 * Builds a small set of game tables in memory, and the texts of the maps that go with them.
 * MakeTables fills the tables through Append, which numbers rows by position from 0; the enums in
 * the header name those positions, so the order of the rows must not change alone. The map
 * functions turn drawings of letters into comma-separated text, a size line first and then one
 * line a cell.
 */
#include "tests/game/support/small_tables.h"

#include <array>
#include <utility>

#include "game/data/area.h"
#include "game/data/battle/group.h"
#include "game/data/battle/skill_group.h"
#include "game/data/character.h"
#include "game/data/chip_model.h"
#include "game/data/course.h"
#include "game/data/enemy.h"
#include "game/data/fix_event.h"
#include "game/data/harvest.h"
#include "game/data/island.h"
#include "game/data/search_event.h"
#include "game/data/survival.h"
#include "game/data/vehicle_model.h"
#include "game/data/world_chip_model.h"
#include "game/numbers/world_animations.h"
#include "host/base/text.h"

namespace game::small {
namespace {

// A letter's position is its row in the chip table, and so its `Chip` value: '~' is 0 and 'H' is
// 2. The 'x' is missing because IslandText handles it before looking here.
constexpr std::string_view kChipLetters = "~.HDfSPIJLMFG=WAB-T|_+#";
constexpr int kEvents = 600;
enum ChartChip : int { kChartSea, kChartLand, kChartPort, kChartRoad, kChartRail };

template <typename Row>
Row& Append(Table<Row>& table) {
  Row row;
  row.id_ = table.size();
  return table.Put(table.size(), std::move(row));
}

void AddChips(Table<ChipModel>& chips) {
  using M = ChipModel;
  // Same order as `Chip`, since the rows below are fetched by those values. A new kind needs its
  // place here, in the enum and in kChipLetters.
  for (const int type :
       {M::TYPE_SEA,     M::TYPE_NATURE,     M::TYPE_HOME,       M::TYPE_ENEMY_HOUSE,
        M::TYPE_SOIL,    M::TYPE_SHOP,       M::TYPE_TOUR,       M::TYPE_HOTEL,
        M::TYPE_DOJO,    M::TYPE_RESEARCH,   M::TYPE_ITEM_SHOP,  M::TYPE_FOOD,
        M::TYPE_FOOD_2,  M::TYPE_BRIDGE,     M::TYPE_WHARF,      M::TYPE_HELIPORT,
        M::TYPE_BUSSTOP, M::TYPE_PAVED_ROAD, M::TYPE_STATION,    M::TYPE_RAIL_ROAD,
        M::TYPE_BEACH,   M::TYPE_ROAD,       M::TYPE_BUID_BRIDGE}) {
    ChipModel& chip = Append(chips);
    chip.type_ = type;
    chip.buildTime_ = kBuildTime;
    chip.walkCost_ = 1;
    chip.inHide_ = chip.IsHouseChip() || type == M::TYPE_SHOP;
    chip.houseHealPow_ = chip.IsHouseChip() ? 25 : 0;
  }
  chips[kField].harvestTime_ = 100;
  chips[kField].harvest_ = {{.chance = 100, .harvest = kCrop}};
  chips[kShop].guestPrice_ = 10;
  chips[kInn].guestPrice_ = 30;
  chips[kPark].guestPrice_ = 5;
  chips[kPark].circleEffect_ = 1;
  chips[kPark].param_[M::PARAM_SEE] = 4;
  ChipModel::SEA_INDEX = kSea;
}

void AddChartChips(Table<WorldChipModel>& chips) {
  for (int id = kChartSea; id <= kChartRail; ++id) {
    WorldChipModel& chip = Append(chips);
    chip.seb_ = 1;
    chip.sea_ = id == kChartSea;
    chip.port_ = id == kChartPort;
    chip.road_ = id == kChartRoad;
    chip.railroad_ = id == kChartRail;
  }
  WorldChipModel::SEA_INDEX = kChartSea;
}

void AddIslands(Tables& tables) {
  for (const char16_t* name : {u"Home", u"Neighbour", u"Rock"}) {
    Island& island = Append(tables.islandList_);
    island.name_ = name;
    island.mapIndex_ = island.id_;
    island.homeIsland_ = island.id_ == kHomeIsland;
    island.defGuestNum_ = {1, 1};
    island.defGuestMove_ = {2, 2};
  }
  // Island, area and course point at one another in both directions: island 0 lists area 0, which
  // names island 0 and lists course 0, which names area 0.
  tables.islandList_[kHomeIsland].area_ = {0};
  Area& area = Append(tables.areaList_);
  area.islandIndex_ = kHomeIsland;
  area.course_ = {kCourse};
  area.defLv_ = 1;
  Course& course = Append(tables.courseList_);
  course.areaIndex_ = area.id_;
  course.searchLength_ = Course::LENGTH;
  course.eventInterval_ = {100, 100};
  Append(tables.searchEventList_);
}

void AddVehicles(Table<VehicleModel>& vehicles) {
  using M = VehicleModel;
  // In the order of `VehicleRow`. The third number counts up within a way of moving, so the two
  // road vehicles have 0 and 1 and the three in the sky 0 to 2.
  constexpr std::array<int, 3> kKinds[] = {
      {M::MOVE_TYPE_SEA, M::TYPE_SHIP, 0},       {M::MOVE_TYPE_ROAD, M::TYPE_CAR, 0},
      {M::MOVE_TYPE_ROAD, M::TYPE_CAR, 1},       {M::MOVE_TYPE_RAILROAD, M::TYPE_TRAIN, 0},
      {M::MOVE_TYPE_RAILROAD, M::TYPE_TRAIN, 1}, {M::MOVE_TYPE_SKY, M::TYPE_BALLOON, 0},
      {M::MOVE_TYPE_SKY, M::TYPE_HELI, 1},       {M::MOVE_TYPE_SKY, M::TYPE_VELMOMAN, 2}};
  for (const auto& [moveType, type, level] : kKinds) {
    VehicleModel& vehicle = Append(vehicles);
    vehicle.moveType_ = moveType;
    vehicle.vehicleType_ = type;
    vehicle.lv_ = level;
    vehicle.seb_ = vehicle.id_;
  }
}

void AddCharacters(Table<Character>& characters) {
  for (const int stamina : {100, 400}) {
    Character& character = Append(characters);
    // The stamina of 100 makes row 0, the hero, who lives at home; 400 makes row 1, the tourist
    // from the neighbouring island.
    character.islandID_ = character.id_ == kHero ? kHomeIsland : kNeighbourIsland;
    character.firstFind_ = true;
    character.workPowDef_ = stamina;
    character.workDef_ = 2;
    character.imgID_.assign(Character::IMG_END, -1);
    character.imgID_[Character::IMG_HEAD] = 0;
    character.imgID_[Character::IMG_BODY] = 1;
  }
}

void AddSpecies(Tables& tables) {
  for (const int attribute : {Enemy::ATTRIBUTE_FLAME, Enemy::ATTRIBUTE_WATER}) {
    Enemy& species = Append(tables.enemyList_);
    species.attribute_ = attribute;
    species.defParam_ = {20, 20, 10, 10, 5, 5, 5, 5, 5, 5, 2, 2, 60, 60};
    species.growEnd_ = Enemy::LV_MAX;
  }
  Append(tables.skillGroup_).list_.resize(Enemy::RACIAL_MAX_LV);
  Append(tables.groupList_);
}

void AddTools(Table<Survival>& tools) {
  // Append counts from 0, so row and kind agree only while TYPE_NONE is 0. The two lookups below
  // depend on it.
  for (int type = Survival::TYPE_NONE; type <= Survival::TYPE_VELMO_MAN; ++type) {
    Survival& tool = Append(tools);
    tool.searchPlace_ = type;
    tool.lvData_.resize(4);
  }
  tools[Survival::TYPE_EAT].mainSeb_ = anim::body::COOK;
  tools[Survival::TYPE_SLEEP].mainSeb_ = anim::body::SLEEP_IN_TENT;
}

// The newline comes first, so a cell can follow the size line directly. The last field is 0 where
// there is a label: labelled grass of area 0 becomes "1,0,0,0".
std::u16string CellLine(int model, int owner, bool labels) {
  return host::ToUtf16("\n" + std::to_string(model) + ",0," + std::to_string(owner) +
                       (labels ? ",0" : ",1"));
}

// Rows come before columns, so the chart with 8 rows of 10 gives "8,10". The width is that of the
// first row: a drawing needs at least one row, and rows of equal length.
std::u16string SizeLine(const Drawing& drawing) {
  return host::ToUtf16(std::to_string(drawing.size()) + "," + std::to_string(drawing[0].size()));
}

}  // namespace

Tables MakeTables() {
  Tables tables;
  AddChips(tables.chipModel_);
  AddChartChips(tables.worldChipModelList_);
  AddIslands(tables);
  AddVehicles(tables.vehicleList_);
  AddCharacters(tables.charList_);
  AddSpecies(tables);
  AddTools(tables.survivalList_);
  Harvest& crop = Append(tables.harvestList_);
  crop.script_ = {{.flags = Harvest::HARVEST_FLAG_FOOD, .chance = 100, .amount = {3, 3}}};
  crop.price_ = 7;
  while (tables.eventList_.size() < kEvents) Append(tables.eventList_).oneLimit_ = true;
  return tables;
}

// The index is an `IslandRow`; anything outside 0 to 2 throws. SmallWorld repeats the cells of the
// home map's house, wharf and bus stop as constants, column first, so moving those letters means
// changing both.
const Drawing& IslandDrawing(int island) {
  static const std::array<Drawing, 3> kIslands = {{
      {
          "~~|~~~~~~~~~~~",  // 0
          "~~|~~~~~~~~~~~",  // 1
          "~.T........xx~",  // 2
          "~..........xx~",  // 3
          "~...H........~",  // 4
          "~............~",  // 5
          "~............~",  // 6
          "~............~",  // 7
          "~............~",  // 8
          "~..........._~",  // 9
          "~.~~~~~~=~~~~~",  // 10
          "~.~~~~~~W~~~~~",  // 11
          "~.~~~~~~~~~~~~",  // 12
          "~B------------",  // 13
      },
      {"~~~~~~", "~....~", "~..=~~", "~~~W~~", "~~~~~~", "~~~~~~"},
      {"~~~", "~.~", "~~~"},
  }};
  return kIslands.at(island);
}

std::u16string IslandText(const Drawing& drawing) {
  std::u16string text = SizeLine(drawing);
  bool labelled = false;
  for (const std::string& row : drawing) {
    for (const char letter : row) {
      // std::exchange gives false once and true from then on, so only the first 'x' in reading
      // order gets the label. On the home map that is column 11 of row 2.
      text += letter == 'x' ? CellLine(kGrass, 0, !std::exchange(labelled, true))
                            : CellLine(static_cast<int>(kChipLetters.find(letter)), -1, false);
    }
  }
  return text;
}

// A digit is the land that labels the island of that row, and a, b and c are their ports.
std::u16string ChartText() {
  const Drawing chart = {"~~|~~~~~~~", "~~|~~~~1b~", "~~|~~~~~~~", "~~0a~~~~~~",
                         "~~~-----~~", "~~~~~~~~~~", "~~~~~2c~~~", "~~~~~~~~~~"};
  std::u16string text = u"0," + SizeLine(chart);
  for (const std::string& row : chart) {
    for (const char letter : row) {
      // A '1' becomes "1,0,1,0", land of island 1 with its label, and a 'b' becomes "2,0,1,1", a
      // port of the same island.
      if (letter >= '0' && letter <= '2') {
        text += CellLine(kChartLand, letter - '0', true);
      } else if (letter >= 'a' && letter <= 'c') {
        text += CellLine(kChartPort, letter - 'a', false);
      } else {
        const int model = letter == '~' ? kChartSea : letter == '-' ? kChartRoad : kChartRail;
        text += CellLine(model, -1, false);
      }
    }
  }
  return text;
}

}  // namespace game::small
