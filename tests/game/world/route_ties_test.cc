/*
 * Runs thousands of route searches over random islands and charts and folds their results into one
 * number for each test. The random source has a fixed seed, so the same maps and searches come
 * back in each run; adding, removing or reordering a draw changes the sums as surely as a change
 * in the search does.
 */
#include <gtest/gtest.h>

#include <random>

#include "game/data/chip_model.h"
#include "game/world/chart/world_map.h"
#include "tests/game/world/drawn_map.h"

// Which of two equal routes is taken decides where everybody walks, and depends on small things in
// the order of a search. These sums hold every node of many searches over rough ground.

namespace game {
namespace {

constexpr int kSide = 16, kMaps = 30, kSearchesAMap = 70;

class RouteTiesTest : public DrawnMapTest {
 protected:
  // The standard fixes the output of mt19937 but not that of its distributions, so a plain
  // remainder keeps the sums equal on every platform.
  int Below(size_t count) { return static_cast<int>(random_() % count); }
  Cell AnyCell() { return {Below(kSide), Below(kSide)}; }

  small::Drawing AnyDrawing(std::string_view letters) {
    small::Drawing drawing(kSide, std::string(kSide, ' '));
    for (std::string& row : drawing) {
      for (char& cell : row) cell = letters[Below(letters.size())];
    }
    return drawing;
  }

  void AddToSum(const RouteMap& nodes) {
    for (int index = 0; index < kSide * kSide; ++index) {
      const RouteNode node = nodes.At({index % kSide, index / kSide});
      for (const int number : {node.cost_, node.from_.x, node.from_.y, int{node.IsFixed()}}) {
        // Unsigned arithmetic wraps at 32 bits, and a negative number such as -1 goes in as
        // 4294967295. The factor 31 makes the order of the numbers count.
        sum = sum * 31 + static_cast<uint32_t>(number);
      }
    }
  }

  uint32_t sum = 0;

 private:
  std::mt19937 random_{1};
};

TEST_F(RouteTiesTest, SearchesOverIslandsSettleAsTheyAlwaysHave) {
  constexpr std::string_view kGrounds[] = {"......~", "....ff~~_x|-+", "~~~~~--||."};
  player().EventFlagOn(Player::FLAG_ROAD_OK);
  player().EventFlagOn(Player::FLAG_RAIL_ROAD_OK);
  app.chipModel_[small::kField].walkCost_ = 4;
  for (int island = 0; island < kMaps; ++island) {
    Draw(AnyDrawing(kGrounds[island % std::size(kGrounds)]));
    for (int search = 0; search < kSearchesAMap; ++search) {
      // The remainder is taken before the shift, so types run from 1 to 64: search 8 gives 1 << 1
      // = 2. The first step lies between -1 and 3.
      const int type = 1 << search % 7, firstStep = Below(5) - 1;
      // One search in ten has no goal, and then no goal cell is drawn from the random source.
      const Cell start = AnyCell(), goal = search % 10 == 0 ? kNoCell : AnyCell();
      AddToSum(map.GetRouteMap(type, start, goal, firstStep));
    }
  }
  EXPECT_EQ(sum, 3743566178u);
}

TEST_F(RouteTiesTest, SearchesOverChartsSettleAsTheyAlwaysHave) {
  WorldMap chart;
  for (int drawn = 0; drawn < kMaps; ++drawn) {
    std::string text = "0," + std::to_string(kSide) + "," + std::to_string(kSide);
    for (const std::string& row : AnyDrawing(drawn % 2 == 0 ? "~~~~1" : "~01123")) {
      for (const char cell : row)
        text += cell == '~' ? "\n0,0,-1,1" : std::string("\n1,") + cell + ",1,1";
    }
    chart.UnPack(host::ToUtf16(text));
    for (int search = 0; search < kSearchesAMap; ++search) {
      const int type = 1 << search % 6;
      const Cell start = AnyCell(), goal = search % 10 == 0 ? kNoCell : AnyCell();
      AddToSum(chart.GetRouteMap(type, start, goal));
    }
  }
  EXPECT_EQ(sum, 4178975914u);
}

}  // namespace
}  // namespace game
