/*
 * Plays a few small screens with keys and taps, letting the fixture step frames between the input
 * and the check. The tests bring up a screen, act on it, and then ask the form stack what is on
 * top or whether the screen is still there.
 */
#include "framework/forms/controller_form.h"
#include "framework/forms/social_form.h"
#include "framework/forms/trophy_management_form.h"
#include "framework/io/player_prefs.h"
#include "tests/framework/forms/screen_fixture.h"

namespace velmo::loom {
namespace {

using host::Key;

class SmallScreensTest : public ScreenTest {};

TEST_F(SmallScreensTest, NothingLeavesTheGameOverScreenOfAConsole) {
  Config::LOOM_EDITOR = true;
  Config::editorPlatform_ = static_cast<int>(Platforms::NSwitch);
  IApplication::GetCurrentApp()->Gameover();
  Frame(2);
  const FormBase* form = Forms().GetTopForm();
  EXPECT_EQ(form->GetId(), FormBase::FORMID_GAMEOVER);
  Press(Key::kReturn);
  Press(kBackKey);
  // The fixture doubles units into pixels, so this lands at 240, 400, the middle of the 480 x 800
  // window.
  Tap(120, 200);
  EXPECT_EQ(Forms().GetTopForm(), form);
}

TEST_F(SmallScreensTest, TheSocialMenuAsksToSignIn) {
  const auto form = Open(std::make_shared<SocialForm>());
  TapArea(SocialForm::ID_DLGCMD, SocialForm::VALUE_SELECT | SocialForm::MENU_SHOW_ACHIEVEMENTS);
  EXPECT_EQ(Forms().GetTopForm()->GetId(), FormBase::FORMID_DIALOG);
  // Return closes the dialog only; the social form is on top again and takes the back key itself.
  Press(Key::kReturn);
  EXPECT_EQ(Forms().GetTopForm(), form.get());
  Press(kBackKey);
  EXPECT_FALSE(IsOpen(*form));
}

TEST_F(SmallScreensTest, TrophiesLetTheGameAskForAReviewAnew) {
  PlayerPrefs::SetInt(u"@STEAM_THANKS", 1);
  const auto form = Open(std::make_shared<TrophyManagementForm>());
  Press(Key::kUp);  // the last row
  Press(Key::kReturn);
  EXPECT_FALSE(PlayerPrefs::HasKey(u"@STEAM_THANKS"));
  Look("trophies_log");
  Press(kBackKey);
  EXPECT_FALSE(IsOpen(*form));
}

TEST_F(SmallScreensTest, ThePadsHelpShowsOnceAndWhileThereIsACursor) {
  Canvas& canvas = Canvas::GetInstance();
  ASSERT_FALSE(canvas.IsScreenCursor());
  // The call toggles, which is why the test first makes sure that there is no cursor: this one
  // brings it, the next takes it away and the help with it.
  canvas.ChangeControllerType();
  ControllerForm::Start();
  Frame(2);
  EXPECT_EQ(Forms().GetTopForm()->GetId(), FormBase::FORMID_CONTROLLER);
  canvas.ChangeControllerType();
  Frame(2);
  EXPECT_NE(Forms().GetTopForm()->GetId(), FormBase::FORMID_CONTROLLER);
  ControllerForm::Start();
  Frame(2);
  EXPECT_NE(Forms().GetTopForm()->GetId(), FormBase::FORMID_CONTROLLER);
}

}  // namespace
}  // namespace velmo::loom
