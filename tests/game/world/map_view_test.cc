/*
 * Checks what a drawn map hands to the depth list and when it asks for new pictures. Most tests
 * draw a small map, change heights, flags or fog, and compare the entries that its first cell
 * registers; the others look at the clamped view area and the rhythm of the sea.
 */
#include "tests/game/world/drawn_map.h"

namespace game {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class MapViewTest : public DrawnMapTest {
 protected:
  struct Entry {
    int type, id, depth;
    bool operator==(const Entry&) const = default;
  };
  static constexpr int kChip = AppData::GOBJTYPE_MAPCHIP, kMark = AppData::GOBJTYPE_GAME;

  /// What the first cell of the map enters into the depth list.
  std::vector<Entry> Standing() {
    // The list is emptied first, so that calling this twice in a test doesn't add up entries of
    // both calls.
    app.ClearZSortObjects();
    map.viewArea_ = {0, 0, 1, 1};
    map.RegistZSort(0, 0, nullptr);
    std::vector<Entry> entries;
    for (const auto& object : app.GetZSortObjects(AppData::ZLIST_NORMAL)) {
      entries.push_back({object.type, object.id, object.depth});
    }
    return entries;
  }
};

TEST_F(MapViewTest, OnlyCellsNearTheViewAreDrawn) {
  Draw(small::Drawing(30, std::string(30, '.')));
  map.SetDrawArea(-2000, -100, 4000, 2000);
  EXPECT_EQ(map.viewArea_, Rect(0, 0, 30, 30));
  // Even a view without width or height keeps a block of 8 by 8 cells around its place.
  map.SetDrawArea(0, 450, 0, 0);
  EXPECT_EQ(map.viewArea_, Rect(12, 12, 8, 8));
  map.SetDrawArea(-5000, 0, 240, 240);
  EXPECT_EQ(map.viewArea_.Width, 0);
}

TEST_F(MapViewTest, TheSeaAsksForANewPictureOnlyWhenItsWaveChanges) {
  Draw({"~"});
  std::vector<int> asked;
  for (int tick = 1; tick <= 90; ++tick) {
    map.Updata();
    // The exchange clears the flag as it reads it, so one request is counted in one tick only.
    if (std::exchange(map.seaDrawUpdata_, false)) asked.push_back(tick);
  }
  EXPECT_THAT(asked, ElementsAre(1, 30, 60, 90));
}

TEST_F(MapViewTest, ACliffShowsOnlyAboveALowerNeighbourInFront) {
  app.chipModel_[small::kHouse].heightType_ = small::kPier;
  Draw({"H.", ".."});
  Raise(0, 0, 2);
  Raise(1, 0, 2);
  EXPECT_THAT(Standing(),
              ElementsAre(Entry{kChip, small::kPier, 11}, Entry{kChip, small::kHouse, 11}));
  // Now one neighbour is level with the house and the other is higher, so the cliff entry goes and
  // the house stays.
  Raise(0, 1, 3);
  EXPECT_THAT(Standing(), ElementsAre(Entry{kChip, small::kHouse, 11}));
}

TEST_F(MapViewTest, WaterAndClosedRoadsStayFlatAndUnexploredLandShowsItsVeil) {
  for (const char* flat : {"~", "_", "-", "T"}) {
    Draw({flat});
    EXPECT_THAT(Standing(), IsEmpty()) << flat;
  }
  // The loop ended with "T" on the map, so the same station appears without being drawn again.
  player().EventFlagOn(Player::FLAG_RAIL_ROAD_OK);
  EXPECT_THAT(Standing(), ElementsAre(Entry{kChip, small::kStation, 9}));
  Draw({"x"});
  EXPECT_THAT(Standing(), ElementsAre(Entry{kMark, small::kGrass, 9}));
  area().hide_ = true;
  EXPECT_THAT(Standing(), IsEmpty());
}

TEST_F(MapViewTest, WhatStandsUnderLiftingFogFadesInOverIt) {
  const auto clearness = [this] {
    Standing();
    std::vector<int> flags;
    for (const auto& object : app.GetZSortObjects(AppData::ZLIST_NORMAL))
      flags.push_back(object.flag);
    return flags;
  };
  Draw({"x"});
  const Entry veil{kMark, small::kGrass, 8}, land{kChip, small::kGrass, 9};
  At(0, 0).lifted_ = 55;
  EXPECT_THAT(Standing(), ElementsAre(veil, land));
  // At 55 of 255 the land carries 255 - 55 = 200, and at 255 it carries 0 while the veil is gone.
  // The veil has the smaller depth, 8 against 9.
  EXPECT_THAT(clearness(), ElementsAre(11, 200));
  At(0, 0).lifted_ = 255;
  EXPECT_THAT(Standing(), ElementsAre(land));
  EXPECT_THAT(clearness(), ElementsAre(0));
}

}  // namespace
}  // namespace game
