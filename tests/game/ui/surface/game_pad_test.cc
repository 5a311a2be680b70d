/*
 * Presses, holds and looks up the keys offered around the picture, with soft labels, developer
 * keys, a battle and several window shapes. Keys are found by id and mask, so a test sets labels
 * or mode first and then steps the program until the areas are laid out anew. Presses are judged
 * by the keys the probe notes, by the areas that appear or by the screen on top.
 */
#include "game/ui/surface/game_pad.h"

#include "framework/settings/config.h"
#include "game/ui/surface/surface_manager.h"
#include "tests/game/support/recording_screens.h"
#include "tests/game/support/recording_services.h"
#include "tests/game/ui/surface/probe_screen.h"
#include "tests/support/allocations.h"

namespace game {
namespace {

class SupportServices : public RecordingServices {
  std::shared_ptr<FormBase> MakeSupportForm(std::exception_ptr /*failure*/) override {
    return std::make_shared<NamedForm>("Support", AppData::FORMID_DEBUG);
  }
};

class KeypadTest : public SurfaceTest {
 protected:
  // DEBUG is global and would otherwise stay on for the tests that follow.
  ~KeypadTest() override { Config::DEBUG = false; }
  static bool Has(int id, Keys key) { return BoxOf(Pad(), id, MaskOf(key)) != Box{}; }
};

TEST_F(KeypadTest, OneFurtherLabelTakesTheMiddleAndTwoShareIt) {
  StoredMode() = GamePad::MODE_PLAIN;
  probe->SetSoftLabel(u"a", u"b", std::nullopt, u"d");
  Step(2);
  // Without a third label the fourth moves to ID_SOFTM at x 109 but keeps its key, Soft4.
  EXPECT_EQ(BoxOf(Pad(), GamePad::ID_SOFTM, MaskOf(Keys::Soft4))[0], 160 - 36 - 15);
  probe->SetSoftLabel(u"a", u"b", u"c", u"");
  Step(2);
  EXPECT_EQ(BoxOf(Pad(), GamePad::ID_SOFT3, MaskOf(Keys::Soft3))[0], 121 - 36 - 15);
  EXPECT_FALSE(Has(GamePad::ID_SOFT4, Keys::Soft4) || Has(GamePad::ID_SOFTM, Keys::Soft4));
}

TEST_F(KeypadTest, HoldingTheSiteKeyOnTheTitleOpensSupportAfterFiveSeconds) {
  SupportServices services;
  // Kept to be put back at the end: services is a local and must not stay installed once it is
  // gone.
  Services& real = Services::Get();
  const auto title = std::make_shared<ProbeScreen>(AppData::FORMID_TITLE);
  AppData::Push(title);
  title->SetSoftLabel(u"Site", u"");
  Step(3);
  const Place key = MiddleOfKey(GamePad::ID_WEB, MaskOf(Keys::Soft1));
  Services::Install(&services);
  // A drag that ends where it began is a long press. 95 steps are too few and 105 enough, so the
  // limit lies between.
  Drag(key, key, 95);
  EXPECT_EQ(Top(), title.get());
  Drag(key, key, 105);
  EXPECT_EQ(Top()->GetId(), AppData::FORMID_DEBUG);
  Services::Install(&real);
}

TEST_F(KeypadTest, DevelopersTurnThePagesOfTheirKeysAndHideThem) {
  Config::DEBUG = true;
  StoredMode() = GamePad::MODE_PLAIN;
  Step(2);
  Look("developer_keys");
  ClickKey(GamePad::ID_LAYOUT, 0);
  EXPECT_TRUE(SurfaceManager::GetInstance()->IsLayoutMode());
  EXPECT_GT(GameView::GetInstance().GetY(), 0);
  ClickKey(GamePad::ID_LAYOUT, 0);
  ClickKey(GamePad::ID_OPTION, 0);
  EXPECT_TRUE(Has(GamePad::ID_SKIP, Keys::Num4));
  EXPECT_FALSE(Has(GamePad::ID_SLOW, Keys::Asterisk));
  ClickKey(GamePad::ID_OPTION, 0);
  ClickKey(GamePad::ID_HIDE, 0);
  EXPECT_FALSE(Has(GamePad::ID_SKIP, Keys::Num4));
}

TEST_F(KeypadTest, InABattleTheSideKeysComeByThemselves) {
  Resize(kWide);
  FormManagerBase& forms = *FormManagerBase::GetInstance();
  const auto battle = std::make_shared<ProbeScreen>(AppData::FORMID_BATTLE);
  forms.Push(forms.GetDownForm(), battle, true);
  ASSERT_TRUE(StepUntil([] { return GameView::GetInstance().IsSidePadOpen(); }, 8));
  Look("side_panels");
  EXPECT_TRUE(ClickArea(GameView::ID_SIDE_KEY, GameView::KEYID_LEFT));
  // The probe goes on getting keys although a battle has been pushed.
  EXPECT_THAT(probe->keys, testing::ElementsAre(Keys::Left));
  forms.Pop(battle.get());
  Step(8);
  EXPECT_EQ(GameView::GetInstance().GetSidePadX(), 0);
}

TEST_F(KeypadTest, ASteadyFrameAllocatesNothingInAnyForm) {
  probe->SetSoftLabel(u"セーブ", u"メニュー");
  for (const Size window : {Size{480, 900}, Size{480, 700}, Size{720, 600}, kWide}) {
    Resize(window);
    // What the surfaces allocate while they settle in the new size isn't counted; the five steps
    // after that must add nothing.
    Step(5);
    const int before = CountAllocations();
    Step(5);
    EXPECT_EQ(CountAllocations(), before) << window.width << " x " << window.height;
  }
}

}  // namespace
}  // namespace game
