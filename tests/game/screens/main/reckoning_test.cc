/*
 * Checks the arithmetic behind the picture and the controls with fixed numbers and no game
 * running: colours by the minute of the day, cursor steps, the zoom and the course of a voyage.
 * The flick and the pinch keep their state between calls, so the order of those lines matters.
 */
#include <gmock/gmock.h>

#include "game/island/encounters.h"
#include "game/screens/main/input/cursor_motion.h"
#include "game/screens/main/panels/sailing_panel.h"
#include "game/screens/main/picture/daylight.h"

namespace game {
namespace {

using testing::ElementsAre;

TEST(DaylightTest, TheBackgroundBlendsBetweenHoursOrJumpsToTheNext) {
  EXPECT_THAT(BackColor(4 * 60 + 30, true), ElementsAre(53, 89, 111));
  EXPECT_THAT(BackColor(4 * 60 + 30, false), ElementsAre(56, 129, 122));
  EXPECT_THAT(BackColor(18 * 60, true), ElementsAre(255, 60, 0));
  EXPECT_THAT(BackColor(1439, true), ElementsAre(50, 50, 100));
}

TEST(DaylightTest, DuskGivesWayToNight) {
  EXPECT_THAT(VeilAlphas(9 * 60), ElementsAre(0, 0));
  EXPECT_THAT(VeilAlphas(18 * 60), ElementsAre(96, 0));
  // Half an hour on, the 96 of the first veil is split into 48 and 48.
  EXPECT_THAT(VeilAlphas(18 * 60 + 30), ElementsAre(48, 48));
  EXPECT_THAT(VeilAlphas(0), ElementsAre(0, 96));
}

TEST(CursorMotionTest, KeysSpeedTheCursorUp) {
  // One key moves 3 pixels at count 3, 6 at count 4 and 12 at count 21; two keys keep a slope of
  // two to one.
  const struct {
    Directions held;
    int moving;
    float slowness;
    Pixel step;
  } cases[] = {
      {{.right = true}, 3, 1, {3, 0}},
      {{.up = true}, 4, 1, {0, -6}},
      {{.left = true}, 21, 1, {-12, 0}},
      {{.down = true}, 2, 2, {0, 12}},
      {{.up = true, .right = true}, 0, 1, {4, -2}},
      {{.down = true, .left = true}, 21, 1, {-10, 5}},
  };
  for (const auto& c : cases)
    EXPECT_EQ(CursorStep(c.held, c.moving, c.slowness), c.step) << c.moving;
}

TEST(CursorMotionTest, AFlickRunsOut) {
  Inertia flick;
  flick.Start({14, -7});
  EXPECT_EQ(flick.Step(), (Pixel{14, -7}));
  EXPECT_EQ(flick.Step(), (Pixel{8, -4}));
  for (int update = 0; update < 4; ++update) flick.Step();
  EXPECT_FALSE(flick.IsMoving());
}

TEST(CursorMotionTest, AFlickKeepsTheBuildingCursorOnTheIsland) {
  const Rect box(0, 0, 100, 50);
  // The result is the part of the step that may be taken: all of it inside the box, none at 95 +
  // 10, and from outside the way back to the edge, 110 - 10 and -4 + 4.
  EXPECT_EQ(AddBuildCursor({50, 20}, {10, 5}, box), (Pixel{10, 5}));
  EXPECT_EQ(AddBuildCursor({95, 20}, {10, 5}, box), (Pixel{0, 0}));
  EXPECT_EQ(AddBuildCursor({110, -4}, {10, 5}, box), (Pixel{-10, 4}));
}

TEST(CursorMotionTest, TheZoomRestsAtFullSize) {
  Pinch pinch;
  EXPECT_EQ(pinch.Add(20, 60), 100);
  EXPECT_EQ(pinch.Add(1, 60), 101);
  EXPECT_EQ(pinch.Add(500, 60), 200);
  // From 200 it takes 100 to reach full size, 40 to cross the rest there and 1 more to get to 99.
  EXPECT_EQ(pinch.Add(-141, 60), 99);
  EXPECT_EQ(pinch.Add(-500, 75), 75);
}

TEST(SailingPanelTest, TheSceneryScrollsOnlyInTheMiddleOfALongVoyage) {
  using Run = SailingPanel::Run;
  EXPECT_EQ(Run::At(90, 200).scroll, 0);
  EXPECT_EQ(Run::At(100, 200).scroll, -10);
  EXPECT_EQ(Run::At(200, 200).scroll, -20);
  EXPECT_EQ(Run::At(170, 170).scroll, 0);
  EXPECT_EQ(Run::At(90, 200).Percent(), 45);
  EXPECT_EQ(Run::At(0, PanelLength(INFINITY)).Percent(), 0);
}

}  // namespace
}  // namespace game
