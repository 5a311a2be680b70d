/*
 * Picks the frames of beaches, rivers and roads so that they fit their neighbours. Neighbours
 * turns the cells around a cell into a set of bits, and that number is the index into a table of
 * frames. Beaches ask where water is, rivers and roads where their own kind goes on. A change in
 * one cell can alter the frames of those around it, so each pass goes over the whole map.
 */
#include "game/data/chip_model.h"
#include "game/world/map/map.h"

namespace game {
namespace {

using Around = std::array<Cell, 4>;
using Frames = std::array<int, 16>;

// A set of neighbours is a number with these bits.
enum { kUp = 1, kRight = 2, kDown = 4, kLeft = 8 };
enum { kTopTip = 1, kRightTip = 2, kLeftTip = 4, kBottomTip = 8 };
// In the order of the bits above, as Neighbours sets bit i for entry i. For the same reason
// direction::kSteps has to run up, right, down, left.
constexpr Around kTips{{{-1, -1}, {1, -1}, {-1, 1}, {1, 1}}};

struct Shape {
  int neighbours, frame;
};

/// What is not named gets frame 0.
constexpr Frames ByNeighbours(std::initializer_list<Shape> shapes) {
  Frames frames{};
  for (const Shape& shape : shapes) frames[shape.neighbours] = shape.frame;
  return frames;
}

// By where the water is. The even frame after each is its other wave.
constexpr Frames kShores = ByNeighbours({{kDown, 1},
                                         {kRight, 3},
                                         {kUp, 5},
                                         {kLeft, 7},
                                         {kDown | kLeft, 17},
                                         {kUp | kRight, 19},
                                         {kDown | kRight, 21},
                                         {kUp | kLeft, 23}});
constexpr Frames kBays =
    ByNeighbours({{kLeftTip, 9}, {kRightTip, 11}, {kBottomTip, 13}, {kTopTip, 15}});

// By where a road or a river goes on.
constexpr Frames kWays = ByNeighbours({{kRight | kLeft, 1},
                                       {kUp | kDown, 2},
                                       {kUp | kRight | kDown | kLeft, 3},
                                       {kRight, 4},
                                       {kDown, 5},
                                       {kLeft, 6},
                                       {kUp, 7},
                                       {kUp | kRight | kDown, 8},
                                       {kRight | kDown | kLeft, 9},
                                       {kUp | kRight | kLeft, 10},
                                       {kUp | kDown | kLeft, 11},
                                       {kUp | kRight, 12},
                                       {kDown | kLeft, 13},
                                       {kRight | kDown, 14},
                                       {kUp | kLeft, 15}});

/// `counts` is handed null for what lies outside the map.
int Neighbours(const Grid<MapChip>& chips, const MapChip& chip, const Around& around, auto counts) {
  // Water above and to the right gives 1 + 2 = 3, for which kShores has frame 19.
  int set = 0;
  for (size_t i = 0; i < around.size(); ++i) {
    if (counts(chips.Find(chip.GetCell() + around[i]))) set |= 1 << i;
  }
  return set;
}

}  // namespace

void Map::AdjustSand() {
  // What lies outside the map counts as water here, so a beach on the rim gets a shore towards it.
  const auto isWater = [](const MapChip* other) { return !other || other->IsWater(); };
  for (MapChip& chip : mapchips_) {
    if (!chip.GetModel().CheckType(ChipModel::TYPE_BEACH)) continue;
    // The tips are asked only when no side touches water: with water just at the step {1, 1} the
    // set is 8 and the frame 13.
    const int edges = Neighbours(mapchips_, chip, direction::kSteps, isWater);
    chip.InitSetFrame(edges != 0 ? kShores[edges]
                                 : kBays[Neighbours(mapchips_, chip, kTips, isWater)]);
  }
}

void Map::AdjustRoadPattern(int type, int heightSub) {
  for (MapChip& chip : mapchips_) {
    if (!chip.GetModel().CheckType(type)) continue;
    const auto joins = [&](const MapChip* other) {
      // Heights 3 and 5 join with a heightSub of 2, heights 3 and 6 do not. Nothing joins across
      // the rim of the map.
      return other && other->GetModel().CheckType(type) &&
             std::abs(other->GetHeight() - chip.GetHeight()) <= heightSub;
    };
    chip.SetFrame(kWays[Neighbours(mapchips_, chip, direction::kSteps, joins)]);
  }
}

void Map::AdjustRiver() {
  AdjustRoadPattern(ChipModel::TYPE_RIVER, 0);
}

void Map::AdjustRoad() {
  constexpr int kGreatestClimb = 2;
  AdjustRoadPattern(ChipModel::TYPE_ROAD, kGreatestClimb);
}

void Map::AdjustChip(bool sand) {
  if (sand) AdjustSand();
  AdjustRiver();
  AdjustRoad();
}

}  // namespace game
