#include <gtest/gtest.h>

#include <algorithm>

#include "game/data/area.h"
#include "game/data/island.h"
#include "game/screens/main/game_form.h"
#include "game/screens/main/input/hit_tests.h"
#include "game/world/map/map.h"
#include "tests/game/support/played_island.h"
#include "tests/game/support/snapshot.h"

namespace game {
namespace {

class AreaPinsTest : public SubScreenTest {
 protected:
  static const MapChip& ClearWildArea() {
    Area& wild = *std::ranges::find(app().areaList_, false, &Area::break_);
    wild.hide_ = false;
    wild.searchEnd_ = true;
    player().UpdataMapInfo();
    return *player().GetCurrentMap().GetAreaParent(&wild, /*noLimit=*/true);
  }
};

TEST_F(AreaPinsTest, AClickOnTheHeadOfAPinOpensItsArea) {
  const MapChip& gate = ClearWildArea();
  PointAt(gate.GetCell() + Cell{1, 1});
  Step(3);
  Look("pin");
  const Pixel head = GameForm::Current().Camera().MapToScreen(
      {gate.GetDrawX() + Map::STEP_X, gate.GetDrawHeightY() - 20});
  Click({static_cast<float>(head.x), static_cast<float>(head.y)});
  EXPECT_EQ(GetChipAt(player().GetCursor()), &gate);
  EXPECT_TRUE(Shows(SubForm::TYPE_AREA_SELECT));
}

TEST_F(AreaPinsTest, NightDoesNotDarkenThePinOfTheAreaPointedAt) {
  const MapChip& gate = ClearWildArea();
  SetClock(23);
  Play("u");  // shows the cursor
  PointAt(gate.GetCell() + Cell{-1, 0});
  ASSERT_EQ(GetChipAt(player().GetCursor())->areaID_, gate.areaID_);
  const Snapshot night;
  Look("pin_at_night");
  const Pixel head = GameForm::Current().Camera().MapToScreen(
      {gate.GetDrawX() + Map::STEP_X, gate.GetDrawHeightY() + 5});
  int brightest = 0;
  for (int y = head.y - 4; y <= head.y + 4; ++y) {
    brightest = std::max(brightest, Brightness(night.At({head.x, y})));
  }
  EXPECT_EQ(brightest, 3 * 255) << "its gleam is white";
}

// A neighbour takes the click where it stands higher in front, or where the pin is on a peak.
TEST_F(AreaPinsTest, EveryPinOfEveryIslandLeadsToItsOwnArea) {
  for (Area& area : app().areaList_) area.hide_ = false;
  player().currentMapIndex_ = Player::MAP_SEARCH;
  for (const Island& island : app().islandList_) {
    auto& map = player().map_[Player::MAP_SEARCH];
    map = Map::CreateMap(island.id_, /*createBuild=*/false);
    for (const MapChip* gate : map->noLimitAreaParent_) {
      const MapChip* picked = GetChipAt(GetPointOn(*gate));
      EXPECT_TRUE(picked && picked->areaID_ == gate->areaID_) << "area " << gate->areaID_;
    }
  }
}

}  // namespace
}  // namespace game
