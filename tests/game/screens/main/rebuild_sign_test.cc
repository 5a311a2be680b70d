#include <gtest/gtest.h>

#include "game/data/rebuild.h"
#include "game/island/building.h"
#include "game/screens/main/game_form.h"
#include "game/screens/main/input/hit_tests.h"
#include "game/world/map/map.h"
#include "tests/game/support/played_island.h"

namespace game {
namespace {

using RebuildSignTest = SubScreenTest;

TEST_F(RebuildSignTest, AClickOnItMeansTheBuildingAndNotTheCellBehind) {
  MapChip& hut = Build(app().rebuildList_[0].srcChip_);
  hut.building_->rebuildOk_ = true;
  PointAt(hut.GetCell() + Cell{1, 1});
  Step(3);
  const Pixel point{hut.GetDrawX() + Map::STEP_X, hut.GetDrawHeightY() - 10};
  ASSERT_NE(GetChipAt(point), &hut);
  const Pixel sign = GameForm::Current().Camera().MapToScreen(point);
  Click({static_cast<float>(sign.x), static_cast<float>(sign.y)});
  EXPECT_EQ(GetChipAt(player().GetCursor()), &hut);
}

}  // namespace
}  // namespace game
