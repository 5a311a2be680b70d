/*
 * Draws tiny maps and checks which picture frame the middle cell gets from its neighbours. The
 * beach test goes through the water masks around one cell, the road test goes from a frame back to
 * the drawing that should give it, and the last test varies the height step between two joined
 * cells.
 */
#include <map>

#include "tests/game/world/drawn_map.h"

namespace game {
namespace {

using MapTilingTest = DrawnMapTest;

// Bit n of the mask puts water at place n, so mask 2 floods place 1, gives the key "1" and expects
// frame 5. Bit 4, the beach itself, is skipped.
TEST_F(MapTilingTest, EveryNeighbourhoodOfABeachHasItsShore) {
  // By the places of the water in the three by three cells, counted row by row.
  const std::map<std::string, int> alongEdges = {{"1", 5},   {"7", 1},   {"3", 7},   {"5", 3},
                                                 {"13", 23}, {"15", 19}, {"37", 17}, {"57", 21}};
  const std::map<std::string, int> atTips = {{"0", 15}, {"2", 11}, {"6", 9}, {"8", 13}};
  for (int water = 0; water < 512; ++water) {
    small::Drawing drawing = {"...", "._.", "..."};
    std::string edges, tips;
    for (const int place : {0, 1, 2, 3, 5, 6, 7, 8}) {
      if ((water >> place & 1) == 0) continue;
      drawing[place / 3][place % 3] = '~';
      (place % 2 == 1 ? edges : tips) += std::to_string(place);
    }
    Draw(drawing);
    // Water along an edge outranks water at a tip: tips only choose the shape when no edge is wet.
    // Pairs such as "17" are in neither table and expect frame 0.
    const auto& shapes = edges.empty() ? atTips : alongEdges;
    const auto shape = shapes.find(edges.empty() ? tips : edges);
    ASSERT_EQ(At(1, 1).GetFrame(), shape == shapes.end() ? 0 : shape->second)
        << edges << " " << tips;
    ASSERT_EQ(At(1, 1).IsBeach(), shape != shapes.end());
  }
  Draw({"._.", "..."});
  EXPECT_EQ(At(1, 0).GetFrame(), 5) << "beyond the map lies water";
}

TEST_F(MapTilingTest, EveryNeighbourhoodOfARoadHasItsShape) {
  const std::string_view waysByFrame[] = {"",    "RL",  "UD",  "URDL", "R",  "D",  "L",  "U",
                                          "URD", "RDL", "URL", "UDL",  "UR", "DL", "RD", "UL"};
  for (int frame = 0; frame < 16; ++frame) {
    const auto way = [&](char side) {
      return waysByFrame[frame].find(side) == std::string::npos ? '.' : '+';
    };
    // The four corners are always road, so a frame that let diagonal neighbours count would fail
    // here.
    Draw({{'+', way('U'), '+'}, {way('L'), '+', way('R')}, {'+', way('D'), '+'}});
    EXPECT_EQ(At(1, 1).GetFrame(), frame);
  }
}

TEST_F(MapTilingTest, RoadsClimbTwoHeightsAndRiversNone) {
  const struct {
    int type, climb;
    bool joins;
  } cases[] = {{ChipModel::TYPE_ROAD, 2, true},
               {ChipModel::TYPE_ROAD, 3, false},
               {ChipModel::TYPE_RIVER, 0, true},
               {ChipModel::TYPE_RIVER, 1, false}};
  for (const auto& [type, climb, joins] : cases) {
    app.chipModel_[small::kRoad].type_ = type;
    Draw({"++"});
    Raise(0, 0, 1);
    Raise(1, 0, 1 + climb);
    // Frame 4 stands for "R" in the table above: the left cell joins only its right neighbour.
    EXPECT_EQ(At(0, 0).GetFrame(), joins ? 4 : 0) << type << " " << climb;
  }
}

}  // namespace
}  // namespace game
