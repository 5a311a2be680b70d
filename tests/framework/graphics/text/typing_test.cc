/*
 * Checks how a text appears step by step. Each call of Frame types on, and Shown then draws the
 * layout on a cleared screen and counts the letters found there. As the clock stands still, the
 * counts depend on the number of updates and the speed, not on how fast the test runs.
 */
#include "framework/graphics/text/text_layout.h"
#include "host/system/stepped_clock.h"
#include "tests/framework/graphics/text/text_test.h"

namespace velmo::loom {
namespace {

/// Time stands still, and without an application no frame ends, so every update types 50
/// milliseconds more.
class TypingTest : public TextTest {
 protected:
  TypingTest() { host::SteppedClock::Start(); }
  ~TypingTest() override { host::SteppedClock::Stop(); }

  size_t Shown() {
    // Letters of the drawing before would be counted too if they stayed.
    Clear();
    layout_.Draw(*screen_, 0, 0);
    return Letters().size();
  }

  TextLayout layout_;
};

TEST_F(TypingTest, LettersShowOneByOne) {
  layout_.SetColor(Graphics::WHITE);
  layout_.SetText(u"aa<br>𠮷<pic=none>a");
  EXPECT_EQ(Shown(), 0);
  // The steps are a, a, two halves, the unknown icon and a; the line break takes none.
  for (const size_t letters :
       {1, 2, 2, 3, 3, 4, 4}) {  // halves of a pair and icons take a step too
    layout_.Frame();
    EXPECT_EQ(Shown(), letters);
  }
  EXPECT_TRUE(layout_.IsEnd());
  // The text stays and is typed again from its beginning.
  layout_.Reset();
  EXPECT_FALSE(layout_.IsEnd());
  layout_.Flush();
  EXPECT_EQ(Shown(), 4);
  EXPECT_EQ(layout_.GetNextHeight(), 24);
}

TEST_F(TypingTest, GoesByItsSpeed) {
  layout_.SetColor(Graphics::WHITE);
  layout_.SetText(u"aaaa");
  // Twice the speed types two letters in an update, and the width counts just those: 2 * 6 = 12.
  layout_.SetSpeed(2000);
  layout_.Frame();
  EXPECT_EQ(Shown(), 2);
  EXPECT_EQ(layout_.StringWidth(), 12);
  // Without a speed the next update shows the rest at once.
  layout_.SetSpeed(0);
  layout_.Frame();
  EXPECT_EQ(Shown(), 4);
  Config::LANGUAGE = Language::ENGLISH;
  layout_.SetSpeed(1000);
  // Under English the speed reads half as high again as it was set.
  EXPECT_EQ(layout_.GetSpeed(), 1500);
}

TEST_F(TypingTest, GoesOnWhenTheClockIsSetBack) {
  layout_.SetColor(Graphics::WHITE);
  layout_.SetText(u"aaaa");
  for (const size_t letters : {1, 2, 3, 4, 4}) {
    layout_.Frame();
    EXPECT_EQ(Shown(), letters);
    // A wait for the old time to come round again would stop the typing here.
    host::SteppedClock::Advance(-3'600'000);
  }
}

TEST_F(TypingTest, FlushedTextsStayWholeAtSpeedsThatDivideUnevenly) {
  layout_.SetSpeed(1500);
  layout_.SetText(u"a<br>a");
  layout_.Flush();
  // At one and a half letters a step, rounding down could lose the last letter and with it the
  // second line: 12 instead of 24.
  EXPECT_EQ(layout_.GetNextHeight(), 24);
  layout_.Frame();
  EXPECT_TRUE(layout_.IsEnd());
}

TEST_F(TypingTest, BlinkingLettersKeepTheirPlace) {
  layout_.SetColor(Graphics::WHITE);
  layout_.SetSpeed(0);
  layout_.SetText(u"<bl=2>a</bl>a");
  std::vector<size_t> shown;
  for (int update = 0; update < 5; ++update) {
    layout_.Frame();
    shown.push_back(Shown());
  }
  // The first letter shows for one update, then is hidden for two and shown for two, while the
  // other stays.
  EXPECT_THAT(shown, testing::ElementsAre(2, 1, 1, 2, 2));
}

}  // namespace
}  // namespace velmo::loom
