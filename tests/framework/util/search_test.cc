/*
 * Checks path search over a cost grid and lookup of objects by map cell. PassFinder is given a
 * grid through Init and then answers searches; BspMap files objects under the cells they cover and
 * must be told when one moves. Expected routes and hit lists are written out in full, so their
 * order is part of the contract.
 */
#include <gtest/gtest.h>

#include "framework/util/bsp_map.h"
#include "framework/util/pass_finder.h"
#include "javalib/exceptions.h"

namespace velmo::loom {
namespace {

using Cells = std::vector<std::pair<int, int>>;

// Turns a route into plain pairs; a failed search becomes an empty list.
Cells Way(PassFinder::Route route) {
  Cells cells;
  for (const Location& cell : route.value_or(std::vector<Location>())) {
    cells.emplace_back(cell.Xi, cell.Yi);
  }
  return cells;
}

TEST(PassFinderTest, PrefersFewTurnsAndTheGivenFirstDirection) {
  const PassFinder::Map map(5, std::vector<int32_t>(5, 1));
  PassFinder finder;
  finder.Init(map);
  EXPECT_EQ(Way(finder.Search(0, 0, 3, 0, -1)), (Cells{{0, 0}, {1, 0}, {2, 0}, {3, 0}}));
  // Both routes to (2, 2) turn once. With -1 as first direction the search goes along y, with 1
  // along x.
  EXPECT_EQ(Way(finder.Search(0, 0, 2, 2, -1)), (Cells{{0, 0}, {0, 1}, {0, 2}, {1, 2}, {2, 2}}));
  EXPECT_EQ(Way(finder.Search(0, 0, 2, 2, 1)), (Cells{{0, 0}, {1, 0}, {2, 0}, {2, 1}, {2, 2}}));
  // The start already lies in the target area, so the route is that one cell.
  EXPECT_EQ(Way(finder.Search(1, 1, Rect(1, 1, 2, 2), -1)), (Cells{{1, 1}}));
}

TEST(PassFinderTest, GoesRoundWallsAndGivesUpBehindThem) {
  PassFinder::Map map{{1, 1, 1, 1}, {1, -1, -1, 1}, {1, 1, 1, 1}};
  PassFinder finder;
  finder.Init(map);
  EXPECT_EQ(Way(finder.Search(0, 1, 3, 1, -1)),
            (Cells{{0, 1}, {0, 2}, {1, 2}, {2, 2}, {3, 2}, {3, 1}}));
  // This shuts off (3, 1). The finder notices without a new Init, so it reads the caller's grid,
  // which must outlive it.
  map[0][3] = map[2][3] = -1;
  EXPECT_EQ(finder.Search(0, 1, 3, 1, -1), std::nullopt);
  EXPECT_THROW(finder.Search(0, 1, 4, 1, -1), OutOfRangeException);
}

TEST(PassFinderTest, ACellBeyondAllCostsIsAWall) {
  const PassFinder::Map map{{1, INT32_MAX, 1}, {1, 1, 1}};
  PassFinder finder;
  finder.Init(map);
  EXPECT_EQ(Way(finder.Search(0, 0, 2, 0, -1)), (Cells{{0, 0}, {0, 1}, {1, 1}, {2, 1}, {2, 0}}));
}

TEST(PassFinderTest, FindsItsWayOverALargeOpenGrid) {
  const PassFinder::Map map(60, std::vector<int32_t>(60, 0));
  PassFinder finder;
  finder.Init(map);
  // 59 steps along each axis plus the starting cell make 119.
  EXPECT_EQ(Way(finder.Search(0, 0, 59, 59, -1)).size(), 119u);
}

class Thing : public IBspObject {
 public:
  // The area can be changed from outside, while the key is kept for the map.
  explicit Thing(host::Area area) : area(area) {}
  std::optional<host::Area> GetBspRect() const override { return area; }
  const BspKey& GetBspKey() const override { return key_; }
  void SetBspKey(BspKey key) override { key_ = std::move(key); }

  host::Area area;

 private:
  BspKey key_;
};

TEST(BspMapTest, FindsWhatSharesACellOnceEach) {
  BspMap<Thing> map(10, 10);
  Thing wide({5, 5, 10, 10}), left({-1, 0, 1, 1}), far({95, 95, 2, 2});
  for (Thing* thing : {&wide, &left, &far}) map.Add(*thing);
  EXPECT_EQ(map.GetRange(0, 0, 20, 20), (std::vector<Thing*>{&wide}));
  // Sharing a cell is enough: wide begins at x = 5, where this range ends, but both touch the cell
  // from 0 to 10.
  EXPECT_EQ(map.GetRange(-10, 0, 15, 5), (std::vector<Thing*>{&left, &wide}));
  EXPECT_TRUE(map.GetRange(-500, -500, 50, 50).empty());

  wide.area = {95, 95, 1, 1};
  // Changing the area alone doesn't move the object; Update files it under its new cells, behind
  // far.
  map.Update(wide);
  EXPECT_TRUE(map.GetRange(0, 0, 20, 20).empty());
  EXPECT_EQ(map.GetRange(90, 90, 5, 5), (std::vector<Thing*>{&far, &wide}));
  map.Remove(far);
  EXPECT_EQ(map.GetRange(90, 90, 5, 5), (std::vector<Thing*>{&wide}));
  EXPECT_EQ(map.Count(), 2);
}

TEST(BspMapTest, AnObjectEnteredTwiceLeavesOnceATime) {
  BspMap<Thing> map(10, 10);
  Thing thing({0, 0, 5, 5});
  map.Add(thing);
  map.Add(thing);
  // Remove takes out one of the two entries, so the object is still found and counted once.
  map.Remove(thing);
  EXPECT_EQ(map.GetRange(0, 0, 5, 5), (std::vector<Thing*>{&thing}));
  EXPECT_EQ(map.Count(), 1);
  EXPECT_THROW(map[1], OutOfRangeException);
}

}  // namespace
}  // namespace velmo::loom
