/*
 * Resizes the window, checks how the keypad and the game view divide it between them, and presses
 * keys where they were laid out. Places of whole surfaces are in window pixels, those of keys in
 * the units of their surface, which the click helpers convert. The layout follows labels, stored
 * mode and window size as the program steps, so changes are followed by a few steps before a
 * check.
 */
#include "game/ui/surface/surface_manager.h"

#include "framework/io/files/jar_inflater.h"
#include "framework/platform/records/record_store.h"
#include "game/ui/surface/game_pad.h"
#include "tests/game/ui/surface/probe_screen.h"
#include "tests/support/failures.h"

namespace game {
namespace {

using testing::ElementsAre;

class Surfaces : public SurfaceTest {
 protected:
  static Box PlaceOf(const SurfaceBase& surface) {
    return {surface.GetX(), surface.GetY(), surface.GetWidth(), surface.GetHeight()};
  }

  void Label(Canvas::SoftLabel left, Canvas::SoftLabel right) {
    probe->SetSoftLabel(std::move(left), std::move(right));
    Step(2);
  }
};

TEST_F(Surfaces, TheKeypadTakesTheFormThatFitsUnderTheView) {
  struct Case {
    Size window;
    int wanted, mode;
    Box view;
  };
  // wanted is the stored mode, mode the one the window permits. At 480 x 900 the full pad takes
  // 240 off the view. At 480 x 700 it gives way to the plain one, which takes 97, and at 600 x 600
  // the view keeps the whole window.
  const Case cases[] = {
      {{480, 900}, GamePad::MODE_FULL, GamePad::MODE_FULL, {0, 0, 480, 900 - 240}},
      {{480, 900}, GamePad::MODE_PLAIN, GamePad::MODE_PLAIN, {0, 0, 480, 900 - 135}},
      {{480, 800}, GamePad::MODE_PLAIN, GamePad::MODE_PLAIN, {0, 0, 480, 800 - 116}},
      {{480, 700}, GamePad::MODE_FULL, GamePad::MODE_PLAIN, {0, 0, 480, 700 - 97}},
      {{600, 600}, GamePad::MODE_FULL, GamePad::MODE_OVERLAP, {0, 0, 600, 600}},
      {{1280, 720}, GamePad::MODE_FULL, GamePad::MODE_OVERLAP, {0, 0, 1280, 720}},
  };
  Label(u"セーブ", u"メニュー");
  for (const auto& [window, wanted, mode, view] : cases) {
    const std::string name = std::to_string(window.width) + "x" + std::to_string(window.height) +
                             "_" + std::to_string(wanted);
    StoredMode() = wanted;
    Resize(window);
    Step(2);
    Look("keypad_" + name);
    EXPECT_EQ(Pad().GetMode(), mode) << name;
    EXPECT_EQ(PlaceOf(View()), view) << name;
    EXPECT_EQ(PlaceOf(Pad()), (Box{0, 0, window.width, window.height})) << name;
  }
}

TEST_F(Surfaces, OnlySoftKeysWithALabelCanBePressed) {
  Label(u"", u"戻る");
  for (const Size window : {kTall, Size{720, 600}, kWide}) {
    Resize(window);
    Step(2);
    EXPECT_EQ(BoxOf(Pad(), GamePad::ID_SOFT1, MaskOf(Keys::Soft1)), Box{});
    ClickKey(GamePad::ID_SOFT2, MaskOf(Keys::Soft2));
    // Emptied here, so that the next window starts without the keys of this one.
    EXPECT_THAT(std::exchange(probe->keys, {}), ElementsAre(Keys::Soft2));
  }
}

TEST_F(Surfaces, TheSwitchBringsTheDirectionPadAndIsRemembered) {
  StoredMode() = GamePad::MODE_PLAIN;
  Step(2);
  // The click itself has to write MODE_FULL to the stored setting; the keys clicked after it are
  // looked up in the new layout.
  ClickKey(GamePad::ID_PAD_ON, 0);
  EXPECT_EQ(StoredMode(), GamePad::MODE_FULL);
  ClickKey(GamePad::ID_LEFT, MaskOf(Keys::Left));
  ClickKey(GamePad::ID_SELECT, MaskOf(Keys::Select));
  EXPECT_THAT(probe->keys, ElementsAre(Keys::Left, Keys::Select));
}

TEST_F(Surfaces, AWideWindowOffersKeysInItsMargins) {
  Resize(kWide);
  Step(2);
  EXPECT_EQ(View().GetSidePadX(), 0);
  ASSERT_TRUE(ClickArea(GameView::ID_SIDE_PAD_OPEN, 0));
  ASSERT_TRUE(StepUntil([] { return View().IsSidePadOpen(); }, 10));
  Look("side_pad");
  // Half of what a width of 240 leaves free: a game width of 400 would give 80.
  EXPECT_EQ(View().GetSidePadX(), (View().GetGameWidth() - 240) / 2);
  EXPECT_TRUE(ClickArea(GameView::ID_SIDE_KEY, GameView::KEYID_UP));
  EXPECT_TRUE(ClickArea(GameView::ID_SIDE_KEY, GameView::KEYID_SELECT));
  EXPECT_THAT(probe->keys, ElementsAre(Keys::Up, Keys::Select));
}

TEST_F(Surfaces, TheArrowsInTheMarginFitIntoWindowsOfAnyShape) {
  Resize(kWide);
  Step(2);
  ASSERT_TRUE(ClickArea(GameView::ID_SIDE_PAD_OPEN, 0));
  for (const Size window : {kWide, Size{1280, 800}, Size{1200, 800}, Size{1024, 768}}) {
    Resize(window);
    Step(10);
    const std::string name = std::to_string(window.width) + "x" + std::to_string(window.height);
    Look("side_pad_" + name);
    const Box left = BoxOf(GameView::ID_SIDE_KEY, GameView::KEYID_LEFT);
    EXPECT_GE(left[0], 0) << name;
    EXPECT_GT(left[2], 0) << name;
    const Box select = BoxOf(GameView::ID_SIDE_KEY, GameView::KEYID_SELECT);
    const Box padSwitch = BoxOf(GameView::ID_SIDE_PAD_OPEN, 0);
    // The top edge of the select key must not lie above the bottom edge of the switch, or the two
    // would overlap.
    EXPECT_GE(select[1], padSwitch[1] + padSwitch[3]) << name;
  }
}

TEST_F(Surfaces, MissingPicturesAreReportedAndTheKeysStillWork) {
  // An archive without the pictures of the surfaces. Loading from it reports a failure instead of
  // throwing, and a painted button and a labelled key must still work.
  const JarInflater withoutThem(RecordStore::ReadRecord(AppData::RS_RESOURCE, AppData::RES_SKILL));
  GameView::Load(withoutThem);
  GamePad::Load(withoutThem);
  ExpectFailure(".png");
  Paint([](Graphics& g) { GameView::AddTouch(g, GameView::ID_PLUS, 0, 0, 30, 30); });
  Label(u"", u"戻る");
  ClickKey(GamePad::ID_SOFT2, MaskOf(Keys::Soft2));
  EXPECT_THAT(probe->keys, ElementsAre(Keys::Soft2));
}

}  // namespace

}  // namespace game
