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

}  // namespace
}  // namespace host
