/*
 * Checks the map itself: reading its text, the lists of places, building and tearing down, saving,
 * and turning pixels into cells. Tests on a drawn map change single cells and call UpdataMapInfo
 * to bring the lists up to date. Tests of saving use the player's map instead, which SaveAndLoad
 * replaces, so they fetch its cells anew afterwards.
 */
#include "tests/game/support/stored_bytes.h"
#include "tests/game/world/drawn_map.h"

namespace game {
namespace {

using MapTest = DrawnMapTest;
using testing::ElementsAre;
using testing::IsEmpty;

TEST_F(MapTest, AMalformedTextIsRefused) {
  // The texts range from an empty one, through a size of 1 by 2 with a single cell, to numbers
  // that are out of range.
  for (const char16_t* text : {u"", u"1", u"1,2\r\n1,0,-1,1", u"1,2\r\n1,0,-1,1\r\n\r\n1,0,-1,1",
                               u"1,1\r\n1,6,-1,1", u"1,1\r\n999,0,-1,1", u"1,1\r\n1,0,7,1"}) {
    EXPECT_ANY_THROW(Map().UnPack(text, true));
  }
}

TEST_F(MapTest, PlacesAreListedOnlyWhenTheyAreFinishedAndInSight) {
  Draw({"HHISxx"});
  At(1, 0).Build(small::kHouse);
  At(4, 0).PutBuilding(small::kWharf, true);
  At(5, 0).PutBuilding(small::kShop, true);
  // The lists do not follow changes to single cells; without this call the wharf and the shop
  // would be missing.
  map.UpdataMapInfo(true);
  EXPECT_THAT(map.housePos_, ElementsAre(&At(0, 0)));
  EXPECT_THAT(map.buildPos_, ElementsAre(&At(1, 0)));
  EXPECT_THAT(map.hotelPos_, ElementsAre(&At(2, 0)));
  EXPECT_THAT(map.tourPos_, ElementsAre(&At(3, 0)));
  EXPECT_THAT(map.ports_[Map::kWharf], ElementsAre(&At(4, 0)));
  EXPECT_EQ(map.GetParentChip(&At(5, 0)), &At(4, 0));

  // Hiding the area takes its wharf off the list and its cells out of reach. The area's parent is
  // then found only when hidden ones are asked for.
  area().hide_ = true;
  map.UpdataMapInfo(true);
  EXPECT_THAT(map.ports_[Map::kWharf], IsEmpty());
  EXPECT_EQ(map.GetAryMapChip(4, 0), nullptr);
  EXPECT_EQ(map.GetAreaParent(&area(), false), nullptr);
  EXPECT_EQ(map.GetAreaParent(&area(), true), &At(4, 0));

  // The area is still hidden, yet its shop now counts among the places to visit.
  area().forceBreak_ = true;
  map.UpdataMapInfo(true);
  EXPECT_THAT(map.tourPos_, ElementsAre(&At(3, 0), &At(5, 0)));
}

TEST_F(MapTest, WhatMayBeBuiltDependsOnTheGround) {
  using M = ChipModel;
  app.chipModel_[small::kGrass].buildInfo_ = M::BUILD_INFO_BUILD_OK;
  app.chipModel_[small::kHouse].buildInfo_ = M::BUILD_INFO_REMOVE;
  app.chipModel_[small::kHouse].buildPlace_ = M::BUILD_PLACE_BUILD;
  app.chipModel_[small::kBridge].buildPlace_ = M::BUILD_PLACE_BEACH | M::BUILD_PLACE_SEA;
  app.chipModel_[small::kField].removeChip_ = true;
  Draw({"._Hx~", "....."});
  // One letter for each cell of the upper row, y where the model may be built.
  const auto allowed = [&](int model) {
    std::string cells;
    for (int x = 0; x < 5; ++x) cells += At(x, 0).CheckBuild(&app.chipModel_[model]) ? 'y' : '-';
    return cells;
  };
  // The house needs open grass, the bridge beach or sea, and the field, which removes, something
  // that may be removed. None of them may stand on the hidden cell x.
  EXPECT_EQ(allowed(small::kHouse), "y----");
  EXPECT_EQ(allowed(small::kBridge), "-y--y");
  EXPECT_EQ(allowed(small::kField), "--y--");
}

TEST_F(MapTest, TearingDownBringsBackTheBeachAndTheSea) {
  app.chipModel_[small::kGrass].removeChip_ = true;
  Draw({"._~"});
  for (MapChip& chip : map.mapchips_) {
    // Each cell is built over first, so the ground has to come from what the cell remembers and
    // not from its building.
    chip.PutBuilding(chip.IsWater() ? small::kBridge : small::kHouse, true);
    chip.Destruct(map, small::kGrass, false);
  }
  // Grass is asked for all three times, but just the first cell gets it.
  EXPECT_EQ(At(0, 0).GetModelID(), small::kGrass);
  EXPECT_EQ(At(1, 0).GetModelID(), small::kBeach);
  EXPECT_EQ(At(2, 0).building_, nullptr);
}

TEST_F(MapTest, ASaveBringsBackTheBuildingsAndADamagedOneIsRefused) {
  BeginBuilding({6, 6}, small::kShop).building_->buildTime_ = 17;
  Bytes save = Saved(Home());
  // Reads the bytes as they stand at the time of the call, so the changes below affect the next
  // load.
  const auto load = [&] {
    SavedStream in(save);
    return Map::Load(in);
  };
  const std::unique_ptr<Map> loaded = load();
  ASSERT_EQ(loaded->buildPos_.size(), 1u);
  const MapChip& site = *loaded->buildPos_[0];
  EXPECT_EQ(site.GetCell(), (Cell{6, 6}));
  EXPECT_EQ(site.building_->buildTime_, 17);
  // The loaded building must point to its own cell in the new map.
  EXPECT_EQ(site.building_->mapChip_, &site);

  // Without its last byte the save ends before everything is read.
  save.pop_back();
  EXPECT_ANY_THROW(load());
  save[3] = 77;
  EXPECT_ANY_THROW(load());
}

TEST_F(MapTest, WhatWasLandInTheSaveIsLandEvenIfTheMapHasWaterThere) {
  // The map has water in both cells. A house makes the first one land in the save, while the
  // bridge leaves the strait as water.
  constexpr Cell kLand{0, 0}, kStrait{1, 0};
  app.chipModel_[small::kGrass].removeChip_ = true;
  Home().mapchips_.At(kStrait).PutBuilding(small::kBridge, true);
  MapChip& land = Home().mapchips_.At(kLand);
  ASSERT_TRUE(land.IsWater());
  land.PutBuilding(small::kHouse, true);
  land.building_->height_ = 1;

  SaveAndLoad();
  // With the buildings gone, the ground that loading has settled on comes to light.
  for (const Cell cell : {kLand, kStrait}) {
    Home().mapchips_.At(cell).Destruct(Home(), small::kGrass, false);
  }
  EXPECT_EQ(Home().mapchips_.At(kLand).GetModelID(), small::kGrass);
  EXPECT_EQ(Home().mapchips_.At(kLand).GetHeight(), 1);
  EXPECT_TRUE(Home().mapchips_.At(kStrait).IsWater());
}

TEST_F(MapTest, ABeachInACornerOfSuchLandIsLandToo) {
  constexpr Cell kBeach{12, 9}, kRightOfIt{13, 9}, kBelowIt{12, 10};
  app.chipModel_[small::kBeach].buildInfo_ = ChipModel::BUILD_INFO_BUILD_OK;
  // Starts a new game each time, so that land from the call before does not remain. Returns the
  // ground under the beach once its house is torn down.
  const auto groundBeside = [&](std::initializer_list<Cell> lostLand) {
    StartGame();
    for (const Cell cell : lostLand) Put(cell, small::kHouse);
    Put(kBeach, small::kHouse);
    SaveAndLoad();
    Home().mapchips_.At(kBeach).Destruct(Home(), small::kGrass, false);
    return Home().mapchips_.At(kBeach).GetModelID();
  };
  // Land to the right and below puts the beach in a corner, and it becomes grass. With land on one
  // side alone it stays a beach.
  EXPECT_EQ(groundBeside({kRightOfIt, kBelowIt}), small::kGrass);
  EXPECT_EQ(groundBeside({kRightOfIt}), small::kBeach);
}

TEST(MapCoordinatesTest, AllOfADiamondLiesInItsCell) {
  for (const Cell cell : {Cell{0, 0}, {7, 0}, {0, 9}, {127, 127}}) {
    for (int dir = 0; dir < direction::kCount; ++dir) {
      const Cell step = direction::kSteps[dir];
      // Moves from the middle towards one side, far enough to give a direction but not to leave
      // the diamond.
      const Pixel at = Map::GetCellCenter(cell.x, cell.y, 6 * step.x, 6 * step.y);
      EXPECT_EQ(Map::GetCellLocation(at.x, at.y), cell);
      EXPECT_EQ(Map::GetPreferenceDirection(at.x, at.y), dir);
    }
  }
  // The exact middle leans to no side.
  EXPECT_EQ(Map::GetPreferenceDirection(30, 15), direction::kNone);
  // Close to the edge a point outside still gives cell 0; two cells out the result is negative. A
  // location of 0 thus does not prove that the point lies on the map.
  const Pixel justOutside = Map::GetCellCenter(0, 0, -12, 0), outside = Map::GetCellCenter(-2, 0);
  EXPECT_EQ(Map::GetCellLocation(justOutside.x, justOutside.y), (Cell{0, 0}));
  EXPECT_LT(Map::GetCellLocation(outside.x, outside.y).x, 0);
}

TEST_F(MapTest, TheNearestHouseIsOneInWhichNobodyLives) {
  Draw({"H.H..H"});
  At(2, 0).building_->humanHouseID_ = 1;
  // The closest house, one step away, is taken. Of the empty ones the right one is two steps away
  // and the left one three.
  EXPECT_EQ(map.GetNearHumanHouse(At(3, 0).GetDrawX(), At(3, 0).GetDrawY()), &At(5, 0));
  EXPECT_EQ(map.GetNearEnemyHouse(0, 0), nullptr);
}

TEST_F(MapTest, AnAreaIsEnteredWhereThereIsNoWaterAndNoCliff) {
  Draw({"~xxx.", ".xxx.", ".xxx."});
  // The pixel is the middle of cell 0, 0, so the nearest cell of the area would be 1, 0.
  const auto entry = [&] { return map.GetNearAreaChip(area(), 30, 15)->GetCell(); };
  EXPECT_EQ(entry(), (Cell{1, 1}));
  // Two levels make a cliff, so the entrance moves down another row.
  Raise(0, 1, 2);
  EXPECT_EQ(entry(), (Cell{1, 2}));
}

TEST_F(MapTest, TheRingOfSeaGoesDownBothSidesAndThenAcross) {
  Draw({"~.~", "~~.", ".~."});
  // Left side, right side, top row, bottom row. Corners belong to two of these and appear twice,
  // while the sea in the middle is left out.
  EXPECT_THAT(map.GetCircleSea(),
              ElementsAre(&At(0, 0), &At(0, 1), &At(2, 0), &At(0, 0), &At(2, 0), &At(1, 2)));
}

TEST_F(MapTest, ACausewayAlongTheEdgeBarsNoWayOutToSea) {
  player().EventFlagOn(Player::FLAG_ROAD_OK);
  const Pixel wharf = Home().mapchips_.At(kWharf).GetCenter();
  // The way out is the cell directly below the wharf.
  EXPECT_EQ(Home().GetNearCircleSea(wharf.x, wharf.y)->GetCell(), (kWharf + Cell{0, 1}));
}

}  // namespace
}  // namespace game
