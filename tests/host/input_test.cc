#include "host/input/input.h"

#include <gtest/gtest.h>

namespace host {
namespace {

class InputTest : public testing::Test {
 protected:
  void TearDown() override {
    Input::ReleaseAll();
    for (int i = 0; i < 3; ++i) Input::BeginFrame(0.05f);
  }
};

TEST_F(InputTest, APressAndReleaseBetweenTwoFramesIsStillSeenOnce) {
  Input::ReportKey(Key::kReturn, true);
  Input::ReportKey(Key::kReturn, false);
  Input::BeginFrame(0.05f);
  EXPECT_TRUE(Input::WentDown(Key::kReturn));
  EXPECT_TRUE(Input::IsHeld(Key::kReturn));
  Input::BeginFrame(0.05f);
  EXPECT_TRUE(Input::WentUp(Key::kReturn));
  EXPECT_FALSE(Input::IsHeld(Key::kReturn));
  Input::BeginFrame(0.05f);
  EXPECT_FALSE(Input::WentUp(Key::kReturn));
}

TEST_F(InputTest, APressMeantForABoxLeavesNoTrace) {
  Input::ReportKey(Key::kReturn, true);
  Input::ReleaseAll();  // the box has closed
  Input::ReportKey(Key::kReturn, false);
  Input::BeginFrame(0.05f);
  EXPECT_FALSE(Input::IsHeld(Key::kReturn));
  Input::ReportKey(Key::kReturn, true);
  for (int frame = 0; frame < 3; ++frame) {
    Input::BeginFrame(0.05f);
    EXPECT_TRUE(Input::IsHeld(Key::kReturn));
  }
}

TEST_F(InputTest, ATapShowsItsBeginningAndItsEndInTwoFrames) {
  Input::ReportTouch(77, Input::Finger::kDown, {10, 20});
  Input::ReportTouch(77, Input::Finger::kUp, {12, 20});
  Input::BeginFrame(0.05f);
  ASSERT_EQ(Input::Touches().size(), 1u);
  EXPECT_EQ(Input::Touches()[0].phase, Touch::Phase::kBegan);
  Input::BeginFrame(0.05f);
  ASSERT_EQ(Input::Touches().size(), 1u);
  EXPECT_EQ(Input::Touches()[0].phase, Touch::Phase::kEnded);
  Input::BeginFrame(0.05f);
  EXPECT_TRUE(Input::Touches().empty());
}

TEST_F(InputTest, FingersTakeTheLowestFreeId) {
  Input::ReportTouch(5, Input::Finger::kDown, {});
  Input::ReportTouch(6, Input::Finger::kDown, {});
  Input::BeginFrame(0.05f);
  Input::ReportTouch(5, Input::Finger::kUp, {});
  Input::BeginFrame(0.05f);
  Input::BeginFrame(0.05f);
  Input::ReportTouch(9, Input::Finger::kDown, {});
  Input::BeginFrame(0.05f);
  ASSERT_EQ(Input::Touches().size(), 2u);
  EXPECT_EQ(Input::Touches()[0].id, 1);
  EXPECT_EQ(Input::Touches()[1].id, 0);
}

TEST_F(InputTest, EveryPressIsSeenOnceAndTheKeyEndsAsItWasLastReported) {
  const struct {
    std::string_view reports;  // down, up, and a frame between them
    int presses;
    bool held;
  } cases[] = {{"du|du", 2, false}, {"dud", 2, true}, {"dudu", 2, false}, {"d|ud|u|du", 3, false}};
  for (const auto& [reports, presses, held] : cases) {
    int seen = 0;
    for (const char report : std::string(reports) + "||||||") {
      if (report != '|') {
        Input::ReportKey(Key::kReturn, report == 'd');
        continue;
      }
      Input::BeginFrame(0.05f);
      seen += Input::WentDown(Key::kReturn);
    }
    EXPECT_EQ(seen, presses) << reports;
    EXPECT_EQ(Input::IsHeld(Key::kReturn), held) << reports;
    TearDown();
  }
}

}  // namespace
}  // namespace host
