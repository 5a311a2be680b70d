/*
 * Checks that medals banked in the system save reach the player's stock once and are not lost on
 * the way. The fixture banks 7 beside a stock of 5, saves, and opens the bonus screen; each test
 * plays on from there.
 */
#include "game/online/screens/openers.h"
#include "tests/game/support/played_island.h"

namespace game {
namespace {

class PlayBonusTest : public SubScreenTest {
 protected:
  PlayBonusTest() {
    Stock(Player::GOLD) = 5;
    Banked() = 7;
    app().SaveSystem();
    Open(CreatePlayBonus());
    Play("s..");  // too early to count
  }

  static int32_t& Banked() { return app().SystemInt(AppData::SYSSAVEI_PLAY_BONUS_GOLD); }
  static int Stored() {
    app().LoadSystem();
    return Banked();
  }
};

TEST_F(PlayBonusTest, LeavesTheBankOnlyAsItIsCredited) {
  Play("s...");
  ASSERT_EQ(TopType(), SubForm::TYPE_GOLD_GET_DIALOG);
  EXPECT_EQ(Stock(Player::GOLD), 5);
  EXPECT_EQ(Stored(), 7);

  Play("s.");
  EXPECT_EQ(Stored(), 0);
  app().LoadGame(app().currentSaveSlot_, false);
  EXPECT_EQ(Stock(Player::GOLD), 12);
  EXPECT_EQ(player().coinHistory_.Entries().front().Type, GET_COIN_TYPE::START_UP);
}

TEST_F(PlayBonusTest, AMedalEarnedDuringTheReportStaysBanked) {
  Play("s...");
  // The bank stands at 8 here, but only the 7 already reported are paid: 5 + 7 = 12 in stock, 8 -
  // 7 = 1 left.
  ++Banked();
  Play("s.");
  EXPECT_EQ(Stock(Player::GOLD), 12);
  EXPECT_EQ(Stored(), 1);
}

TEST_F(PlayBonusTest, CanWaitForNextTime) {
  Play("rs");
  EXPECT_EQ(TopType(), kGameScreen);
  EXPECT_EQ(Banked(), 7);
  EXPECT_EQ(Stock(Player::GOLD), 5);
}

}  // namespace
}  // namespace game
