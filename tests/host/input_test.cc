#include "host/input/input.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <functional>
#include <sstream>

namespace host {
namespace {

class InputTest : public testing::Test {
 protected:
  void TearDown() override {
    Input::ReleaseAll();
    for (int i = 0; i < 3; ++i) Input::BeginFrame(0.05f);
  }

  static void Tap(Key key) {
    for (const bool down : {true, false}) Input::ReportKey(key, down);
  }
  static void ClickAt(Vector2 place) {
    Input::ReportMouseMove(place);
    for (const bool down : {true, false}) Input::ReportMouseButton(0, down);
  }

  /// What the next frames show: the keys that are held, by their letters, and where the mouse is,
  /// with a star while its left button is held.
  static std::string PlayFrames(int frames) {
    std::ostringstream seen;
    for (int frame = 0; frame < frames; ++frame) {
      Input::BeginFrame(0.05f);
      for (const Key key : {Key::kA, Key::kD, Key::kS}) {
        if (Input::IsHeld(key)) seen << static_cast<char>(key);
      }
      seen << Input::MousePosition().x << (Input::IsMouseHeld(0) ? "*" : "") << " ";
    }
    return seen.str();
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

TEST_F(InputTest, EventsOfAStallAreSeenInTheirOrderAndAtTheirPlaces) {
  const struct {
    std::string_view what;
    std::function<void()> report;
    std::string frames;
  } cases[] = {
      {"a click, and the mouse moves on",
       [] {
         Input::ReportMouseMove({3, 0});
         ClickAt({5, 0});
         Input::ReportMouseMove({8, 0});
         Input::ReportMouseMove({9, 0});
       },
       "5* 5 9 9 "},
      {"two clicks",
       [] {
         ClickAt({5, 0}), ClickAt({7, 0});
       },
       "5* 5 7* 7 "},
      {"a drag",
       [] {
         Input::ReportMouseMove({1, 0});
         Input::ReportMouseButton(0, true);
         for (const float x : {2.0f, 3.0f}) Input::ReportMouseMove({x, 0});
         Input::ReportMouseButton(0, false);
       },
       "1* 3 3 3 "},
      {"two keys", [] { Tap(Key::kA), Tap(Key::kS); }, "a3 3 s3 3 "},
      {"a key before the other is up",
       [] {
         for (const bool down : {true, false}) {
           for (const Key key : {Key::kA, Key::kS}) Input::ReportKey(key, down);
         }
       },
       "a3 s3 3 3 "},
      {"keys that stay down",
       [] {
         for (const Key key : {Key::kA, Key::kS}) Input::ReportKey(key, true);
       },
       "as3 "},
      {"another direction",
       [] {
         Input::ReportKey(Key::kA, false);
         Input::ReportKey(Key::kD, true);
       },
       "ds3 "},
      {"their end",
       [] {
         for (const Key key : {Key::kD, Key::kS}) Input::ReportKey(key, false);
       },
       "3 "},
      {"a click, which acts a frame later than a key",
       [] {
         ClickAt({5, 0}), Tap(Key::kA);
       },
       "5* 5 5 a5 5 "},
  };
  for (const auto& [what, report, frames] : cases) {
    report();
    EXPECT_EQ(PlayFrames(static_cast<int>(std::ranges::count(frames, ' '))), frames) << what;
  }
}

TEST_F(InputTest, ATapOfAnotherFingerWaitsUntilTheFirstIsOver) {
  for (const long finger : {7, 8}) {
    Input::ReportTouch(finger, Input::Finger::kDown, {1, 0});
    Input::ReportTouch(finger, Input::Finger::kMove, {2, 0});
    Input::ReportTouch(finger, Input::Finger::kUp, {2, 0});
  }
  using enum Touch::Phase;
  for (const auto& [phase, x] : {std::pair{kBegan, 1}, {kEnded, 2}, {kBegan, 1}, {kEnded, 2}}) {
    Input::BeginFrame(0.05f);
    ASSERT_EQ(Input::Touches().size(), 1u);
    EXPECT_EQ(Input::Touches()[0].phase, phase);
    EXPECT_EQ(Input::Touches()[0].position.x, x);
  }
}

TEST_F(InputTest, WhatIsForgottenIsNeverSeenAndNothingStaysHeld) {
  ClickAt({5, 0});
  Input::ReportKey(Key::kA, true);
  EXPECT_EQ(PlayFrames(4), "5* 5 5 a5 ");
  Input::ReportKey(Key::kA, false);
  for (int i = 0; i < 8; ++i) ClickAt({5, 0}), Tap(Key::kA), Input::ReportWheel(1);
  Input::ForgetPresses();
  EXPECT_EQ(PlayFrames(2), "5 5 ");
  EXPECT_EQ(Input::Wheel(), 0);
  Tap(Key::kA);
  EXPECT_EQ(PlayFrames(2), "a5 5 ");
}

TEST_F(InputTest, TapsThatASlowMachineCannotFollowDoNotGoOnForLong) {
  const auto presses = [](int frames, int taps) {
    int seen = 0;
    for (int frame = 0; frame < frames; ++frame) {
      for (int tap = 0; tap < taps; ++tap) Tap(Key::kA);
      Input::BeginFrame(0.5f);
      seen += Input::WentDown(Key::kA);
    }
    return seen;
  };
  EXPECT_EQ(presses(6, 2), 3) << "one in two frames";
  EXPECT_LE(presses(20, 0), 2);
}

}  // namespace
}  // namespace host
