#include "game/island/encounters.h"

#include <gtest/gtest.h>

#include "game/island/player/voyage.h"
#include "game/world/grid.h"

namespace game {
namespace {

TEST(EncounterTest, AnAmbushRisesAtSixtyAndStrikesAtTwenty) {
  Encounter ambush{.waiting = true, .x = 100};
  EXPECT_FALSE(Approach(ambush, 39));
  EXPECT_EQ(ambush.steps, 0);
  EXPECT_FALSE(Approach(ambush, 79));
  EXPECT_EQ(ambush.steps, 1);
  EXPECT_TRUE(Approach(ambush, 80));
}

TEST(EncounterTest, SwimmersComeFromEitherSide) {
  Encounter fromLeft{.x = 7, .dir = direction::kRight}, fromRight{.x = 52, .dir = direction::kLeft};
  EXPECT_FALSE(Approach(fromLeft, 30));
  EXPECT_TRUE(Approach(fromLeft, 30));
  EXPECT_TRUE(Approach(fromRight, 30));
}

}  // namespace
}  // namespace game
