#pragma once

// A handful of rows with round numbers, so that a test of the rules can reckon what must happen and
// no change of the game's own tables upsets it.

#include <string>
#include <string_view>
#include <vector>

#include "game/data/tables.h"

namespace game::small {

/// With their letters in a drawn map.
enum Chip : int {
  kSea,        // ~
  kGrass,      // . and, as part of the area to explore, x
  kHouse,      // H  heals half a point a tick
  kDen,        // D
  kField,      // f  100 of work give 3 food, or goods worth 7
  kShop,       // S  10 a visit
  kPark,       // P  5 a visit, and makes its neighbours more scenic
  kInn,        // I  30 a night
  kDojo,       // J
  kLab,        // L
  kItemShop,   // M
  kFoodStore,  // F
  kGranary,    // G
  kPier,       // =
  kWharf,      // W
  kHeliport,   // A
  kBusStop,    // B
  kPavedRoad,  // -
  kStation,    // T
  kRail,       // |
  kBeach,      // _
  kRoad,       // +
  kBridge,     // #
};
/// Everything takes 100 of work to build.
constexpr int kBuildTime = 100;

enum IslandRow : int { kHomeIsland, kNeighbourIsland, kIslandWithoutWharf };
enum VehicleRow : int { kShip, kCar, kBus, kTrain, kExpress, kBalloon, kHelicopter, kSuit };
/// The hero has 100 stamina, the tourist 400; both do 2 of work in a tick.
enum CharacterRow : int { kHero, kTourist };
/// Both have 20 life, 10 magic and 60 stamina, and do 2 of work.
enum SpeciesRow : int { kFireBeast, kWaterBeast };
constexpr int kCrop = 0;
/// The one course of the one area of the home island.
constexpr int kCourse = 0;

/// A tool's row is its kind. Every event runs once, and says nothing.
Tables MakeTables();

/// Rows of letters.
using Drawing = std::vector<std::string>;
const Drawing& IslandDrawing(int island);
std::u16string IslandText(const Drawing& drawing);
std::u16string ChartText();

}  // namespace game::small
