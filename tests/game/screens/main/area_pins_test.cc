#include <gtest/gtest.h>

#include <algorithm>

#include "game/data/area.h"
#include "game/screens/main/game_form.h"
#include "game/screens/main/input/hit_tests.h"
#include "game/world/map/map.h"
#include "tests/game/support/played_island.h"

namespace game {
namespace {

using AreaPinsTest = SubScreenTest;

TEST_F(AreaPinsTest, AClickOnTheHeadOfAPinOpensItsArea) {
  Area& wild = *std::ranges::find(app().areaList_, false, &Area::break_);
  wild.hide_ = false;
  wild.searchEnd_ = true;
  player().UpdataMapInfo();
  const MapChip& gate = *player().GetCurrentMap().GetAreaParent(&wild, /*noLimit=*/true);
  PointAt(gate.GetCell() + Cell{1, 1});
  Step(3);
  Look("pin");
  const Pixel head = GameForm::Current().Camera().MapToScreen(
      {gate.GetDrawX() + Map::STEP_X, gate.GetDrawHeightY() - 20});
  Click({static_cast<float>(head.x), static_cast<float>(head.y)});
  EXPECT_EQ(GetChipAt(player().GetCursor()), &gate);
  EXPECT_TRUE(Shows(SubForm::TYPE_AREA_SELECT));
}

}  // namespace
}  // namespace game
