/*
 * Checks the parts of the day, the daily renewal of bonuses, the stored time zone and the bonus
 * for time played. The tests write straight into the save data and ask AppData for the outcome.
 * Only the play bonus depends on the stepped clock, which its helper moves on by half-seconds.
 */
#include "host/system/stepped_clock.h"
#include "javalib/jcalendar.h"
#include "tests/game/support/rules_fixture.h"

namespace game {
namespace {

using TimeTest = StateTest;

TEST_F(TimeTest, TheDayHasFourParts) {
  app.save_ = AppData::DefaultGameSave();
  // Both sides of each border are tried: 5, 8, 16 and 19 o'clock. Part 3 runs across midnight, so
  // it stands at both ends.
  const std::map<int, int> parts{{0, 3},     {17999, 3}, {18000, 0}, {28799, 0}, {28800, 1},
                                 {57599, 1}, {57600, 2}, {68399, 2}, {68400, 3}};
  for (const auto& [second, part] : parts) {
    app.GameInt(AppData::SAVEI_SEC) = second;
    EXPECT_EQ(AppData::GetTimeZone(), part) << second;
  }
}

TEST_F(TimeTest, BonusesRenewAtFourInTheStoredZone) {
  app.sysSave_.strs[AppData::SYSSAVES_TIME_ZONE] = u"Asia/Tokyo";
  constexpr int64_t kFourOClock = 1706641200;  // on the last of January there
  const auto next = [](int64_t sec) {
    return AppData::GetNextDay4Hour(sec).GetTime().GetTime() / 1000;
  };
  EXPECT_EQ(next(kFourOClock - 1), kFourOClock);
  // Four o'clock itself counts as past, so the next renewal is a day later, here across the end of
  // the month.
  EXPECT_EQ(next(kFourOClock), kFourOClock + 86400);
}

TEST_F(TimeTest, TheFirstZoneIsKeptForGood) {
  // The call itself stores the zone it picks, as the last check shows.
  const std::u16string zone = AppData::GetCalendarTimeZone().GetID();
  EXPECT_FALSE(zone.empty());
  EXPECT_EQ(app.sysSave_.strs[AppData::SYSSAVES_TIME_ZONE], zone);
}

TEST_F(TimeTest, EverySevenMinutesOfPlayPutABonusAsideUpToTen) {
  const auto play = [this](int seconds, int millisASecond = 1000) {
    int minutes = 0;
    for (int i = 0; i < seconds * 2; ++i) {
      host::SteppedClock::Advance(millisASecond / 2);
      minutes += app.PlayBonusCount();
    }
    return minutes;
  };
  int& bonuses = app.SystemInt(AppData::SYSSAVEI_PLAY_BONUS_GOLD);
  // The first call has no earlier moment to measure from.
  EXPECT_FALSE(app.PlayBonusCount());
  // 419 seconds complete six minutes; the next one completes the seventh and earns the bonus.
  EXPECT_EQ(play(7 * 60 - 1), 6);
  EXPECT_EQ(bonuses, 0);
  EXPECT_EQ(play(1), 1);
  EXPECT_EQ(bonuses, 1);
  // Each step is now half an hour long.
  EXPECT_EQ(play(1, 3600 * 1000), 0);  // a pause earns nothing

  bonuses = 10;
  play(8 * 60);
  // Nothing here saves, so the values loaded must have been written while playing. At the limit of
  // ten the minutes still start over: eight less seven leaves one.
  ASSERT_TRUE(app.LoadSystem());
  EXPECT_EQ(app.SystemInt(AppData::SYSSAVEI_PLAY_BONUS_GOLD), 10);
  EXPECT_EQ(app.SystemInt(AppData::SYSSAVEI_PLAY_BONUS_TIME), 1);
}

}  // namespace
}  // namespace game
