/*
 * Paints touch areas on the probe screen, clicks and drags them through the running program and
 * checks boxes, values and keys. An area carries an id and a value that joins a type with a
 * number. A touch presses a key or writes a number back to the probe, and the next drawing reads
 * it again, which is how a painted list follows its own scrolling.
 */
#include "game/ui/surface/game_view.h"

#include "framework/graphics/graphics.h"
#include "framework/resources/resource_manager.h"
#include "game/numbers/interface_animations.h"
#include "game/ui/surface/touch_effect_manager.h"
#include "tests/game/ui/surface/probe_screen.h"

namespace game {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using V = GameView;

class GameViewTest : public SurfaceTest {
 protected:
  /// Five lines of 20 units from y = 60, with a bar on their right.
  void PaintList(int rows) {
    // Reads scroll anew in each frame, so the rows carry new numbers once the list has moved: with
    // scroll 3 the top line stands for row 3.
    Paint([this, rows](Graphics& g) {
      V::AddTouch(g, V::ID_VSCROLLBAR, 200, 60, 4, 100, V::VALUE_SCROLL,
                  TouchOption::Create({rows, 5, V::VALUE_SELECT}));
      for (int line = 0; line < std::min(rows, 5); ++line) {
        V::AddTouch(g, V::ID_SLIST, 90, 60 + 20 * line, 80, 20, V::VALUE_SELECT | (scroll + line),
                    TouchOption::Create(TouchOption::FLAG_MARKER));
      }
    });
  }

  // References into the probe's map: entries of a std::map stay in place when others are added,
  // and these two start at 0.
  int& scroll = probe->values[V::VALUE_SCROLL];
  int& cursor = probe->values[V::VALUE_SELECT];
};

TEST(TouchValues, HoldATypeAndASignedNumber) {
  EXPECT_EQ(V::Join(3, 5), 0x30005);
  // -1 fills just the lower 16 bits and leaves the type above them intact; Set below turns 0xFFFF
  // back into -1.
  EXPECT_EQ(V::Join(0x30000, -1), 0x3FFFF);
  ProbeScreen screen;
  TouchComponent area;
  area.option = std::make_shared<TouchOption>()->ExtendValues(V::VALUE_MODE | 2);
  V::Set(screen, V::VALUE_SELECT | 0xFFFF, &area);
  EXPECT_EQ(screen.values, (std::map<int, int>{{V::VALUE_SELECT, -1}, {V::VALUE_MODE, 2}}));
}

TEST_F(GameViewTest, AreasGetTheirMarginsAreCutToTheScreenAndShareOverlaps) {
  Paint([](Graphics& g) {
    g.PushOrigin(5, 10, false);
    V::AddTouch(g, V::ID_LIST, 50, 10, 100, 16, 1);
    V::AddTouch(g, V::ID_LIST, 50, 26, 100, 16, 2);
    V::AddTouch(g, V::ID_SEL, 0, 100, 46, 4, 1);
    V::AddTouch(g, V::ID_SEL, 40, 100, 46, 4, 2);
    V::AddTouch(g, V::ID_KEYCLICK, 0, 150, 46, 4, 1, TouchOption::Create()->Margin(1, 2, 3, 4));
    V::AddTouch(g, V::ID_KEYCLICK, 40, 150, 46, 4, 2);
    g.PopOrigin();
  });
  // With the origin the row runs from y 20 to 36, with its margins from 10 to 46. The next one
  // reaches up to 26, so the overlap of 26 to 46 is halved at 36.
  EXPECT_EQ(BoxOf(V::ID_LIST, 1), (Box{0, 10, 240, 26}));
  EXPECT_EQ(BoxOf(V::ID_LIST, 2), (Box{0, 36, 240, 26}));
  // These two have no margins: 5 to 51 and 45 to 91 overlap by 6 and meet at 48.
  EXPECT_EQ(BoxOf(V::ID_SEL, 1), (Box{5, 110, 43, 4}));
  EXPECT_EQ(BoxOf(V::ID_SEL, 2), (Box{48, 110, 43, 4}));
  // Margins of its own count left, right, top, bottom: 5 - 1, 51 + 2, 160 - 3 and 164 + 4. The
  // overlap with its neighbour isn't shared out.
  EXPECT_EQ(BoxOf(V::ID_KEYCLICK, 1), (Box{4, 157, 49, 11}));
}

TEST_F(GameViewTest, AScreenUnderAnotherCannotBeTouched) {
  Paint([](Graphics& g) { V::AddTouch(g, V::ID_SEL, 0, 0, 50, 50, 1); });
  FormManagerBase::GetInstance()->Push(std::make_shared<ProbeScreen>());
  Step(3);
  EXPECT_EQ(BoxOf(V::ID_SEL, 1), Box{});
}

TEST_F(GameViewTest, AButtonPressesItsKeyOrWritesItsValue) {
  Paint([](Graphics& g) {
    V::AddTouch(g, V::ID_KEYCLICK, 0, 50, 40, 40);
    V::AddTouch(g, V::ID_KEYCLICK, 50, 50, 40, 40, V::KEYID_RIGHT);
    V::AddTouch(g, V::ID_KEYCLICK, 100, 50, 40, 40, V::KEYID_LEFT,
                TouchOption::Create()->Keys(MaskOf(Keys::Soft1)));
    V::AddTouch(g, V::ID_KEYCLICK, 150, 50, 40, 40, V::VALUE_MODE | 7);
  });
  for (const float x : {20, 70, 120, 170}) Click({x, 70});
  // Without a value a button means Select. Keys outranks the KEYID, so the third gives Soft1, and
  // the fourth writes its 7 without a key.
  EXPECT_THAT(probe->keys, ElementsAre(Keys::Select, Keys::Right, Keys::Soft1));
  EXPECT_EQ(probe->values[V::VALUE_MODE], 7);
}

TEST_F(GameViewTest, ARowTakesOneTapToBeMarkedAndASecondToBeConfirmed) {
  PaintList(5);
  Click({120, 90});
  Click({120, 110});
  Look("marked_row");
  EXPECT_EQ(cursor, 2);
  // Below the last row, which ends at 160. The mark is lost, so the next tap on row 2 marks it
  // again and the one after confirms.
  Click({120, 220});
  EXPECT_FALSE(V::CheckMarker(V::ID_SLIST, V::VALUE_SELECT | 2));
  Click({120, 110});
  EXPECT_THAT(probe->keys, IsEmpty());
  Click({120, 110});
  EXPECT_THAT(probe->keys, ElementsAre(Keys::Select));
}

TEST_F(GameViewTest, DraggingTheThumbMovesListAndCursorUpToTheEnd) {
  scroll = 14;
  cursor = 17;
  PaintList(20);
  EXPECT_EQ(BoxOf(V::ID_VSCROLLBAR, V::VALUE_SCROLL), (Box{180, 130 + 15 - 20, 60, 24 - 15 + 40}));
  Drag({202, 140}, {202, 200}, 6);
  // 20 rows less 5 in view stop the list at 15, and the cursor keeps its distance of 3 from the
  // top row.
  EXPECT_EQ(std::tuple(scroll, cursor), std::tuple(15, 18));
  Drag({202, 145}, {150, 20}, 6);
  EXPECT_EQ(std::tuple(scroll, cursor), std::tuple(0, 3));
}

TEST_F(GameViewTest, AFingerThatSlidesOffTheListRollsItOn) {
  PaintList(8);
  Drag({120, 150}, {120, 200}, 20);
  // 8 rows less 5 in view allow a scroll of 3, with the cursor on the last row, 7.
  EXPECT_EQ(std::tuple(scroll, cursor), std::tuple(3, 7));
}

TEST_F(GameViewTest, RowsTakeTheRoomOfABarWithNothingToScroll) {
  PaintList(6);
  const int narrow = BoxOf(V::ID_SLIST, V::VALUE_SELECT | 1)[2];
  PaintList(5);
  EXPECT_EQ(BoxOf(V::ID_SLIST, V::VALUE_SELECT | 1)[2], narrow + 20);
}

TEST_F(GameViewTest, AKnobFollowsTheFingerFromPlaceToPlace) {
  probe->values[V::VALUE_1] = 3;
  Paint([](Graphics& g) {
    V::AddTouch(g, V::ID_TRACKBAR, 50, 100, 102, 20, V::VALUE_1,
                TouchOption::Drag(50, 100, 102, 20, 6, 0));
  });
  EXPECT_EQ(BoxOf(V::ID_TRACKBAR, V::VALUE_1), (Box{95, 100, 32, 20}));
  Drag({110, 110}, {230, 180}, 5);
  // The finger ends far right of the track, which stops at 152, so the value is held at the last
  // of the 6 places, 5.
  EXPECT_EQ(probe->values[V::VALUE_1], 5);
}

TEST_F(GameViewTest, ASliderWithOnePlaceAndABarWithoutRowsStayOnTheirTracks) {
  probe->values[V::VALUE_1] = 9;
  Paint([](Graphics& g) {
    V::AddTouch(g, V::ID_TRACKBAR, 50, 20, 102, 20, V::VALUE_1,
                TouchOption::Drag(50, 20, 102, 20, 1, 0));
    V::AddTouch(g, V::ID_VSCROLLBAR, 200, 60, 4, 100, V::VALUE_SCROLL, TouchOption::Create({0, 0}));
    EXPECT_EQ(DrawScrollBar(g, {0, 0, 4, 100}, 19, 19, 5, false, ScrollStyle::Wooden),
              (ScrollThumb{95, 5}));
  });
  EXPECT_EQ(BoxOf(V::ID_TRACKBAR, V::VALUE_1)[0], 35);
  Drag({230, 80}, {230, 150}, 3);
  EXPECT_EQ(scroll, 0);
}

TEST_F(GameViewTest, AnArrowPressesItsKeyAndFliesOffForAWhile) {
  Paint([](Graphics& g) {
    V::AddTouch(g, V::ID_ARROW_PRESS, 100, 100,
                *AppData::GetInstance().resCom_->seb.at(anim::com::ARROW), 0, V::KEYID_LEFT);
  });
  ASSERT_TRUE(ClickArea(V::ID_ARROW_PRESS, V::KEYID_LEFT));
  EXPECT_THAT(probe->keys, ElementsAre(Keys::Left));
  // The key is already up again, while the effect flies on by itself and has to end within 30
  // steps.
  EXPECT_FALSE(Canvas::GetInstance().CheckKeyState(Keys::Left));
  const TouchEffectManager& effects = TouchEffectManager::GetInstance();
  ASSERT_EQ(effects.Effects().size(), 1u);
  EXPECT_EQ(effects.Effects()[0].vx_, -10);
  EXPECT_TRUE(StepUntil([&] { return effects.Effects().empty(); }, 30));
}

}  // namespace

}  // namespace game
