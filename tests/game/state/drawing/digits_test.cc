/*
 * Checks where the digits of numbers, prices and hopping counters land. Each digit or sign is a
 * frame of a dot animation with cells 4 wide and 6 high, so the dots tell both which character was
 * painted and where.
 */
#include "tests/game/state/drawing/drawing_fixture.h"

namespace game {
namespace {

class DigitsTest : public DrawingTest {
 protected:
  void SetUp() override {
    Resize(60, 20);
    // A minus uses frame 45, which only kSigned has; the frames of kPlain end at 12.
    AnimateDots(*app.resCom_, kSigned, 46);
    AnimateDots(*app.resCom_, kPlain, 13);
  }

  static constexpr int kSigned = 1, kPlain = 2;
  static constexpr int kCenter = Graphics::ANCHOR_CENTER, kRight = Graphics::ANCHOR_RIGHT;
};

TEST_F(DigitsTest, ANumberStandsInCellsAboutItsAnchor) {
  AppData::DrawNumImage(g(), kPlain, 305, 10, 2);
  EXPECT_EQ(Dots(kPlain), "3@10,2 0@14,2 5@18,2");
  // Four cells of 4 with gaps of 1 take 19, so a right edge at 40 puts the first at 21. The space
  // paints nothing but keeps its cell at 26.
  AppData::DrawNumImage(g(), kPlain, u": ", 7, u"<", 40, 10, 1, kRight | Graphics::ANCHOR_BOTTOM);
  EXPECT_EQ(Dots(kPlain), "10@21,4 7@31,4 12@36,4");
  EXPECT_EQ(
      AppData::DrawNumImage(g(), kPlain, u"1 2", 30, 10, 1, kCenter | Graphics::ANCHOR_MIDDLE), 14);
  EXPECT_EQ(Dots(kPlain), "1@23,7 2@33,7");
}

TEST_F(DigitsTest, AMinusWithoutAPictureStillCountsForTheAnchor) {
  AppData::DrawNumImage(g(), kSigned, -5, 20, 0, 0, kRight);
  EXPECT_EQ(Dots(kSigned), "45@12,0 5@16,0");
  AppData::DrawNumImage(g(), kPlain, -5, 20, 0, 0, kRight);
  // The width still counts two cells, 20 - 8 = 12, but the missing minus does not move the next
  // digit on, so the 5 stands at 12 and not at 16.
  EXPECT_EQ(Dots(kPlain), "5@12,0");
}

TEST_F(DigitsTest, CommasTakeNoRoom) {
  EXPECT_EQ(AppData::DrawCommaNum(g(), kPlain, 1234567, 30, 0, kCenter), 16);
  // Seven digits take 28 and start at 30 - 14 = 16. The comma at 19 lies over the cells and does
  // not shift the digit at 20.
  EXPECT_EQ(Dots(kPlain), "1@16,0 11@19,5 2@20,0 3@24,0 4@28,0 11@31,5 5@32,0 6@36,0 7@40,0");
  EXPECT_EQ(
      AppData::DrawMoneyNumImage(g(), u"\\1,234", kPlain, 30, 0, 0, kCenter, AppData::WITH_UNIT),
      32);
  EXPECT_EQ(Dots(kPlain), "1@13,0 2@17,0 11@17,5 3@21,0 4@25,0 12@30,0");
}

TEST_F(DigitsTest, DigitsHopOneAfterTheOther) {
  constexpr std::array kHop{1, 2, 3, 4};
  AppData::DrawNumAnime(g(), u"123", kPlain, 0, 10, 0, 0, kHop, 3, false, 2);
  // At tick 3, with 2 ticks between digits, they are at steps 3, 1 and -1: up by 4, up by 2 and
  // not yet moving.
  EXPECT_EQ(Dots(kPlain), "1@0,6 2@4,8 3@8,10");
  AppData::DrawNumAnime(g(), u"123", kPlain, 0, 10, 0, 0, kHop, 3, true, 2);
  // Now the last digit leads, and the first, which has not started, is not painted.
  EXPECT_EQ(Dots(kPlain), "2@4,8 3@8,6");
}

}  // namespace
}  // namespace game
