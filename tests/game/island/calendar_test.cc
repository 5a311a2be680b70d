#include "game/island/calendar.h"

#include <gtest/gtest.h>

namespace game {
namespace {

TEST(GameDateTest, TurnsMonthsAndYears) {
  EXPECT_EQ((GameDate{1, 4, 86386}).Later(13), (GameDate{1, 4, 86399}));
  EXPECT_EQ((GameDate{1, 4, 86390}).Later(13), (GameDate{1, 5, 3}));
  EXPECT_EQ((GameDate{1, 12, 86387}).Later(13), (GameDate{2, 1, 0}));
}

TEST(GameDateTest, TheGameEndsFiveYearsAfterItsFirstHour) {
  EXPECT_FALSE((GameDate{5, 4, 25200}).IsPastTheEnd());
  EXPECT_FALSE((GameDate{6, 3, 86399}).IsPastTheEnd());
  EXPECT_FALSE((GameDate{6, 4, 25199}).IsPastTheEnd());
  EXPECT_TRUE((GameDate{6, 4, 25200}).IsPastTheEnd());
}

}  // namespace
}  // namespace game
