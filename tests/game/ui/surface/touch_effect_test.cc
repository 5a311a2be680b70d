/*
 * Adds touch effects by hand to a running island and steps the program to see them move, show in
 * the picture and end. They live in the one TouchEffectManager; a test sets speed or person right
 * after adding and later reads the effects back from the manager.
 */
#include "game/ui/surface/touch_effect.h"

#include <gtest/gtest.h>

#include "game/island/human/human.h"
#include "game/island/player.h"
#include "game/state/app_data.h"
#include "game/ui/surface/game_view.h"
#include "game/ui/surface/touch_effect_manager.h"
#include "host/program/program.h"
#include "host/window/screen.h"
#include "tests/game/support/played_island.h"

namespace game {
namespace {

class TouchEffects : public testing::Test, protected PlayedIsland {
 protected:
  TouchEffects() { StartNewGame(); }

  static TouchEffect& Add(int id, float x = 0, float y = 0) {
    return GameView::GetInstance().AddEffect(id, x, y, -1, nullptr);
  }

  TouchEffectManager& effects = TouchEffectManager::GetInstance();
};

TEST_F(TouchEffects, OneThatSlowsDownStopsAndEndsAfterItsTime) {
  TouchEffect& slowing = Add(TouchEffect::ID_BUILDTAB, 100, 100);
  slowing.vx_ = 10;
  slowing.ax_ = -80;
  Step(2);
  Look("build_tab_effect");
  Step();
  ASSERT_EQ(effects.Effects().size(), 1u);
  // Three steps carry it 0.9 on, and the speed is then held at 0 instead of turning negative.
  EXPECT_FLOAT_EQ(effects.Effects()[0].x_, 100.9f);
  EXPECT_EQ(effects.Effects()[0].vx_, 0);
  Step(5);
  EXPECT_TRUE(effects.Effects().empty());
}

TEST_F(TouchEffects, ATappedPersonGrowsFromWhereTheyStand) {
  const Human* person = AppData::GetPlayer().human_;
  PointAt(person->home_);
  Step(20);
  const Pixel aboveTheHead = person->paint_ - Pixel{0, 40};
  const auto color = [&] {
    host::Program::StepWithPicture();
    // The pixels begin with the bottom row and hold three a unit, so a y of 100 is read 300 rows
    // below the top.
    const int x = 3 * aboveTheHead.x, y = kWide.height - 3 * aboveTheHead.y;
    return host::Screen::ReadPixels().at(y * kWide.width + x);
  };
  const host::Rgba before = color();
  // Two equal pictures in a row show a spot that is at rest, so that a later difference can be put
  // down to the effect.
  ASSERT_EQ(color(), before);
  Add(TouchEffect::ID_HUMAN).arg_ = person;
  Step();
  Look("person_effect");
  EXPECT_NE(color(), before);
}

TEST_F(TouchEffects, APersonWhoHasLeftIsNotLookedAt) {
  // The Human is destroyed at the end of this statement, so arg_ may be compared with the people
  // on the island but must not be followed.
  Add(TouchEffect::ID_HUMAN).arg_ = std::make_unique<Human>().get();
  Step(2);
}

}  // namespace
}  // namespace game
