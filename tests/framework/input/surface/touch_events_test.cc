/*
 * Plays touches step by step against areas and compares the text of the delivered events: taps,
 * drags, options, priorities, pinches and cancelled touches. A step registers the areas again,
 * feeds the input and then delivers, so an expected string holds exactly what that one step gave.
 * The surface remembers a touch between steps, which is why the tables end one touch before the
 * next begins.
 */
#include "javalib/exceptions.h"
#include "tests/framework/input/surface/touch_fixture.h"

namespace velmo::loom {
namespace {

using TouchEventsTest = TouchFixture;

constexpr int kDown = MotionEvent::ACTION_DOWN, kMove = MotionEvent::ACTION_MOVE,
              kUp = MotionEvent::ACTION_UP, kCancel = MotionEvent::ACTION_CANCEL;

/// What arrives in one step, and what the areas 1 (x 0 to 99) and 2 (x 100 to 199) get for it.
struct Expected {
  std::vector<std::pair<int, float>> input;  // action and x
  std::string events;
};

TEST_F(TouchEventsTest, AFingerGivesTheseEventsInThisOrder) {
  // Each row is one touch and its entries are successive steps; an empty entry checks that nothing
  // more comes. Drags count from the press: after the move to 11, moves to 50 and 40 in one step
  // give a single DRAG(30,0), which is 40 less the 10 of the press.
  const std::vector<std::vector<Expected>> touches = {
      // A tap within one step, and over two.
      {{{{kDown, 10}, {kUp, 10}}, "1:DOWN 1:CLICK 1:UP 1:LEAVE 1:LOST"}, {{}, ""}},
      {{{{kDown, 10}}, "1:ENTER 1:ON 1:DOWN"},
       {{}, "1:ON"},
       {{{kUp, 12}}, "1:CLICK 1:UP 1:LEAVE 1:LOST"},
       {{}, ""}},
      // Fifteen units away a finger has dragged.
      {{{{kDown, 10}}, "1:ENTER 1:ON 1:DOWN"}, {{{kUp, 24}}, "1:CLICK 1:UP 1:LEAVE 1:LOST"}},
      {{{{kDown, 10}}, "1:ENTER 1:ON 1:DOWN"}, {{{kUp, 25}}, "1:DRAG(15,0) 1:UP 1:LEAVE 1:LOST"}},
      {{{{kDown, 10}}, "1:ENTER 1:ON 1:DOWN"},
       {{{kMove, 11}}, "1:DRAG(1,0) 1:ON"},
       {{{kMove, 50}, {kMove, 40}}, "1:DRAG(30,0) 1:ON"}},
      // Press and move in one step: the drag starts where the move ended.
      {{{{kDown, 10}, {kMove, 30}}, "1:ENTER 1:ON 1:DOWN 1:DRAG(20,0)"},
       {{{kMove, 31}}, "1:DRAG(1,0) 1:ON"}},
      // From one area to the next: only the first one was pressed.
      {{{{kDown, 90}}, "1:ENTER 1:ON 1:DOWN"},
       {{{kMove, 110}}, "2:ENTER 2:ON 1:LEAVE 1:LOST"},
       {{{kMove, 120}}, "2:MOVE 2:ON"},
       {{{kUp, 120}}, "2:UP 2:LEAVE"}},
      // In from outside, and lifted in the step of its arrival.
      {{{{kDown, 210}}, ""}, {{{kUp, 150}}, "2:ENTER 2:UP 2:LEAVE"}},
      // A touch that the device takes back.
      {{{{kDown, 10}}, "1:ENTER 1:ON 1:DOWN"}, {{{kCancel, 10}}, "1:LEAVE 1:LOST"}, {{}, ""}},
  };
  // Nothing covers x 200 and beyond, so the press at 210 begins outside both areas.
  areas_ = {{1, 0, 0, 100, 100}, {2, 100, 0, 100, 100}};
  for (const auto& touch : touches) {
    for (const Expected& step : touch) {
      std::vector<MotionEvent> input;
      for (const auto& [action, x] : step.input) input.push_back(Mouse(action, {{x, 10}}));
      EXPECT_EQ(Step(input), step.events);
    }
    // Some rows leave the finger down. The cancel ends such a touch, and the empty step keeps
    // leftovers out of the next row.
    Step({Mouse(kCancel, {{230, 230}})});
    Step();
  }
}

TEST_F(TouchEventsTest, AnOptionMeasuresDragsInStepsOrCells) {
  const auto grid = [] { return TouchOption::Drag(10, 0); };
  // Four columns and one row over 100 units: each column is 25 wide, so x 50 lies in column 2 and
  // x 99 in column 3.
  const auto cells = [] { return TouchOption::Drag(0, 0, 100, 100, 4, 1); };
  const auto merged = [] {
    const auto option = TouchOption::Drag(0, 0, 100, 100, 4, 1);
    // Columns 1 and 2 become one cell, so x 50 now reports cell 1 and x 75 cell 2.
    option->dragCell.insert(option->dragCell.end(), {1, 2});
    return option;
  };
  const auto bound = [] {
    const auto option = TouchOption::Drag(10, 0);
    // The finger goes to 99, but the drag is held at 25, which makes two whole steps of 10.
    option->dragRight = 25;
    return option;
  };
  // In the grid case 25 units make two steps of 10, and 29 adds no further step, so a plain DRAG
  // gives the whole distance. The next grid drag counts from the one before, not from the press:
  // going back to 9 gives -1, though 9 is still right of the start.
  struct {
    std::function<TouchOption::Ptr()> option;
    std::vector<std::pair<float, std::string>> moves;  // from x 0 on
  } const cases[] = {
      {grid,
       {{25, "1:GRID_DRAG(2,0) 1:ON"}, {29, "1:DRAG(29,0) 1:ON"}, {9, "1:GRID_DRAG(-1,0) 1:ON"}}},
      {bound, {{99, "1:GRID_DRAG(2,0) 1:ON"}}},
      {cells,
       {{24, "1:CELL_DRAG 1:ON"}, {50, "1:CELL_DRAG(2,0) 1:ON"}, {99, "1:CELL_DRAG(3,0) 1:ON"}}},
      {merged, {{50, "1:CELL_DRAG(1,0) 1:ON"}, {75, "1:CELL_DRAG(2,0) 1:ON"}}},
  };
  for (const auto& c : cases) {
    areas_ = {{1, 0, 0, 100, 100, c.option}};
    // Pressing at x 0 makes each x in the table the distance from the press.
    Down(0, 10);
    for (const auto& [x, events] : c.moves) EXPECT_EQ(Move(x, 10), events) << x;
    Up(0, 10);
  }
}

TEST_F(TouchEventsTest, TheTopmostAreaTakesTheTouchUnlessItLetsItThrough) {
  const auto with = [](int flag) { return [flag] { return TouchOption::Create(flag); }; };
  // Area 2 is registered last and so lies on top. FLAG_THROUGH gives the press to both areas,
  // FLAG_TOP_PRIORITY beats FLAG_MAX_PRIORITY, and FLAG_MIN_PRIORITY falls behind an area without
  // a flag. With FLAG_CANCEL_TOUCH no event comes at all.
  struct {
    std::vector<Area> areas;
    std::string events;
  } const cases[] = {
      {{{1, 0, 0, 50, 50}, {2, 0, 0, 50, 50}}, "2:ENTER 2:ON 2:DOWN"},
      {{{1, 0, 0, 50, 50}, {2, 0, 0, 50, 50, with(TouchOption::FLAG_THROUGH)}},
       "2:ENTER 2:ON 1:ON 2:DOWN 1:ENTER 1:DOWN"},
      {{{1, 0, 0, 50, 50, with(TouchOption::FLAG_TOP_PRIORITY)},
        {2, 0, 0, 50, 50, with(TouchOption::FLAG_MAX_PRIORITY)}},
       "1:ENTER 1:ON 1:DOWN"},
      {{{1, 0, 0, 50, 50}, {2, 0, 0, 50, 50, with(TouchOption::FLAG_MIN_PRIORITY)}},
       "1:ENTER 1:ON 1:DOWN"},
      {{{1, 0, 0, 50, 50, with(TouchOption::FLAG_CANCEL_TOUCH)}}, ""},
  };
  for (const auto& c : cases) {
    areas_ = c.areas;
    EXPECT_EQ(Down(10, 10), c.events);
    Up(10, 10);
    Step();
  }
}

TEST_F(TouchEventsTest, AnAreaMayInsistOnTouchesThatBeganOnItsKind) {
  const auto same = [] { return TouchOption::Create(TouchOption::FLAG_SAME_ID); };
  // Two areas share the id 1 but differ in their value, so the test can tell whether the id alone
  // decides.
  areas_ = {{1, 0, 0, 50, 50, same, 0}, {1, 50, 0, 50, 50, same, 7}, {2, 100, 0, 50, 50}};
  Down(110, 10);
  // The finger is now over the right area 1, which stays silent because the touch began on id 2.
  EXPECT_EQ(Move(60, 10), "2:LEAVE 2:LOST");
  Up(60, 10);
  Step();
  Step();
  EXPECT_EQ(Down(10, 10), "1:ENTER 1:ON 1:DOWN");
  // ENTER and ON belong to the right area 1, LEAVE and LOST to the left one; the log shows only
  // the id.
  EXPECT_EQ(Move(60, 10), "1:ENTER 1:ON 1:LEAVE 1:LOST");
}

TEST_F(TouchEventsTest, TwoFingersPinchAndNeitherTapNorDrag) {
  areas_ = {{1, 0, 0, 240, 240}};
  // At this ratio a change of the gap between the fingers counts double: from 20 to 30 units gives
  // PINCH(20), back to 20 gives PINCH(-20), and on to 25 gives PINCH(10).
  surface_->SetScaleRatio(50);
  const MotionEvent press = Mouse(kDown, {{40, 20}});
  const MotionEvent second = Mouse(MotionEvent::ACTION_POINTER_2_DOWN, {{40, 20}, {60, 20}});
  EXPECT_EQ(Step({press, second, Mouse(kMove, {{40, 20}, {70, 20}})}),
            "1:PINCH_START 1:PINCH(20) 1:ON");
  // The area is told to let go while it is still held: its taps and drags are over.
  EXPECT_EQ(Step({Mouse(kMove, {{40, 20}, {60, 20}})}), "1:PINCH(-20) 1:LEAVE 1:LOST 1:ON");
  // A third finger has no part in it.
  EXPECT_EQ(Step({Mouse(kMove, {{40, 20}, {65, 20}, {1, 1}})}), "1:PINCH(10) 1:LEAVE 1:LOST 1:ON");
  EXPECT_EQ(Step({Mouse(MotionEvent::ACTION_POINTER_2_UP, {{40, 20}, {65, 20}})}),
            "1:LEAVE 1:LOST");
}

TEST_F(TouchEventsTest, AnAreaThatDisappearsUnderTheFingerCancels) {
  areas_ = {{1, 0, 0, 50, 50}, {2, 50, 0, 50, 50}};
  Down(10, 10);
  // The finger stays down while its area is no longer registered.
  areas_ = {{2, 50, 0, 50, 50}};
  EXPECT_EQ(Step(), "1:CANCEL 1:CANCEL");
  EXPECT_EQ(Step(), "");
}

TEST_F(TouchEventsTest, ClearingEndsTheTouchOnceAndForAll) {
  areas_ = {{1, 0, 0, 50, 50}};
  Down(10, 10);
  surface_->ClearTouchEvent();
  // Clearing takes effect in the next step, where the area is told once; the move after that finds
  // no touch.
  EXPECT_EQ(Move(12, 10), "1:LEAVE 1:LOST");
  EXPECT_EQ(Move(14, 10), "");
  EXPECT_FALSE(surface_->CheckTouch(1, 0));

  // Also when a handler of the same step asks for it.
  Down(10, 10);
  surface_->handler = [this](TouchEvent&) { surface_->ClearTouchEvent(); };
  Move(12, 10);
  // Without a handler nobody asks again, so the LEAVE and LOST below come from the request made
  // during the step before.
  surface_->handler = nullptr;
  EXPECT_EQ(Step(), "1:LEAVE 1:LOST");
}

TEST_F(TouchEventsTest, InputDuringAStepWaitsForTheNextOne) {
  areas_ = {{1, 0, 0, 50, 50}};
  surface_->handler = [this](TouchEvent& e) {
    // This goes straight to the surface while the step is still delivering. Handled at once, it
    // would add CLICK and UP to the same log.
    if (e.type == TouchEvent::TYPE_DOWN) surface_->OnReceiveTouchEvent(Mouse(kUp, {{10, 10}}));
  };
  EXPECT_EQ(Down(10, 10), "1:ENTER 1:ON 1:DOWN");
  EXPECT_EQ(Step(), "1:CLICK 1:UP 1:LEAVE 1:LOST");
}

TEST_F(TouchEventsTest, AFailingHandlerDoesNotMakeTheSurfaceDeaf) {
  areas_ = {{1, 0, 0, 50, 50}};
  surface_->handler = [](TouchEvent&) { throw FormatException(u"broken screen"); };
  // The exception leaves the step, yet the press must be remembered, or the lift below could not
  // give a CLICK.
  EXPECT_THROW(Down(10, 10), FormatException);
  surface_->handler = nullptr;
  EXPECT_EQ(Up(10, 10), "1:CLICK 1:UP 1:LEAVE 1:LOST");
}

TEST_F(TouchEventsTest, AnAreasOwnCallbackTakesItsEvents) {
  std::string callback;
  areas_ = {{1, 0, 0, 50, 50, [&] {
               return TouchOption::Create()->OnTouchEvent(
                   [&](TouchEvent& e) { callback += std::to_string(e.type) + " "; });
             }}};
  EXPECT_EQ(Down(10, 10), "");
  // The callback notes the type numbers, while the surface's log stays empty: events that an
  // option's callback takes do not reach the surface.
  EXPECT_EQ(callback, "2 13 0 ");
}

TEST_F(TouchEventsTest, ATapOnTheTrackMovesTheBarAndPressesIt) {
  surface_->SetScrollComponent(50, {51});
  const auto bar = [] { return TouchOption::Create({100, 10, -1}); };
  // The track 50 is registered last and lies over the bar 51, which spans only x 200 to 202; x 201
  // is inside both.
  areas_ = {{51, 200, 0, 3, 100, bar, 0x30000}, {50, 190, 0, 20, 100}};
  EXPECT_EQ(Down(201, 50), "");
  // The press on the track is silent, and the bar gets it one step later.
  EXPECT_EQ(Step(), "51:ENTER 51:DOWN");
  EXPECT_EQ(Move(201, 60), "51:ENTER 51:ON");
  // The 20 is 70 less 50, so the drag counts from the press on the track.
  EXPECT_EQ(Move(201, 70), "51:DRAG(0,20) 51:ON");
  Up(201, 70);

  // Pressed and lifted within one step, so the bar must not be pressed in the step after it.
  EXPECT_EQ(Step({Mouse(MotionEvent::ACTION_DOWN, {{201, 50}}),
                  Mouse(MotionEvent::ACTION_UP, {{201, 50}})}),
            "");
  EXPECT_EQ(Step(), "") << "the finger has lifted";
}

}  // namespace
}  // namespace velmo::loom
