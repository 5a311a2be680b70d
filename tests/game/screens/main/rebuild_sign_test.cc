/*
 * Looks for the sign over a building that may be rebuilt, once with a click and once by asking for
 * the pixel. Both tests set rebuildOk_ by hand and take a point a few pixels above the building's
 * drawn height.
 */
#include "game/screens/main/rebuild_sign.h"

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
  // Without its sign the hut has no claim to this pixel, so the cursor can end on the hut only
  // through the sign.
  ASSERT_NE(GetChipAt(point), &hut);
  const Pixel sign = GameForm::Current().Camera().MapToScreen(point);
  Click({static_cast<float>(sign.x), static_cast<float>(sign.y)});
  EXPECT_EQ(GetChipAt(player().GetCursor()), &hut);
}

TEST_F(RebuildSignTest, OneOnAHillHidesTheOneBehind) {
  constexpr int kHill = 4;
  MapChip& behind = Build(app().rebuildList_[0].srcChip_);
  MapChip& front = *player().GetHomeMap().GetAryMapChip(behind.GetCell() + Cell{1, 1});
  front.PutBuilding(behind.GetModelID(), /*finished=*/true);
  // Both buildings carry a sign, so the height has to settle which of them answers for the pixel.
  front.building_->height_ = kHill;
  behind.building_->rebuildOk_ = front.building_->rebuildOk_ = true;
  EXPECT_EQ(GetSignedChipAt({front.GetDrawX() + Map::STEP_X, front.GetDrawHeightY() - 7}), &front);
}

}  // namespace
}  // namespace game
