/*
 * Checks smaller behaviours of the forms and the canvas around them, such as the game over screen,
 * the question on closing the window, the mouse wheel, the social and trophy menus and the help
 * for a pad. The tests are independent and share only the fixture. Several work through settings
 * in Config or the Canvas singleton, which must be set before the form or call that reads them.
 */
#include "framework/forms/library/controller_form.h"
#include "framework/forms/library/social_form.h"
#include "framework/forms/library/trophy_management_form.h"
#include "framework/graphics/offscreen/offscreen.h"
#include "framework/io/files/player_prefs.h"
#include "tests/framework/forms/screen_fixture.h"

namespace velmo::loom {
namespace {

using host::Key;

class SmallScreensTest : public ScreenTest {};

TEST_F(SmallScreensTest, NothingLeavesTheGameOverScreenOfAConsole) {
  // The platform of the editor takes effect together with the editor flag, so both are set before
  // the game over screen is asked for.
  Config::LOOM_EDITOR = true;
  Config::editorPlatform_ = static_cast<int>(Platforms::NSwitch);
  IApplication::GetCurrentApp()->Gameover();
  Frame(2);
  const FormBase* form = Forms().GetTopForm();
  EXPECT_EQ(form->GetId(), FormBase::FORMID_GAMEOVER);
  Press(Key::kReturn);
  Press(kBackKey);
  Tap(120, 200);
  EXPECT_EQ(Forms().GetTopForm(), form);
}

// CloseRequested tells whether the window may close. The first request says no and opens a
// question, and a second one while the question is open says yes. Right and Return then choose No,
// which leaves only the form below, and the next request starts over with a refusal.
TEST_F(SmallScreensTest, ClosingTheWindowAsksAndClosingAgainQuits) {
  Config::GUI_DIALOG = true;
  EXPECT_FALSE(Component().CloseRequested());
  Frame(3);
  EXPECT_EQ(Forms().GetTopForm()->GetId(), FormBase::FORMID_DIALOG);
  EXPECT_TRUE(Component().CloseRequested());
  Press(Key::kRight);
  Press(Key::kReturn);
  Frame(10);
  EXPECT_EQ(Forms().GetFormsNum(), 1);
  EXPECT_FALSE(Component().CloseRequested()) << "the player said no, and is asked anew";
}

TEST_F(SmallScreensTest, TheWheelZoomsOnlyOverAScreenThatOwnsALayer) {
  // Sets the size and format of the layer through references, 8 by 8 pixels here, and leaves the
  // filter as it was given.
  const auto layout = [](int& width, int& height, Image::Format& format, Image::Filter&) {
    width = height = 8;
    format = Image::Format::ARGB32;
  };
  const auto layer = Offscreen::CreateOffscreen(nullptr, nullptr, layout, 0);
  EXPECT_EQ(Canvas::GetInstance().GetMouseWheelMode(), Canvas::WHEEL_SCROLLS);
  // A layer alone changes nothing; the wheel zooms once the layer's owner is the top form.
  layer->SetOwner(Forms().GetTopForm());
  EXPECT_EQ(Canvas::GetInstance().GetMouseWheelMode(), Canvas::WHEEL_ZOOMS);
}

TEST_F(SmallScreensTest, TheDevicesFullScreenIsNotTheWindows) {
  for (const bool on : {true, false}) {
    Canvas::GetInstance().Fullscreen(on);
    EXPECT_EQ(Canvas::GetInstance().IsFullscreen(), on);
  }
}

TEST_F(SmallScreensTest, ZChoosesAndNothingElse) {
  // The key is only reported as pressed, never as released, so it is still down when its state is
  // read.
  host::Input::ReportKey(Key::kZ, true);
  Frame();
  EXPECT_TRUE(Canvas::GetInstance().CheckKeyState(Canvas::KEY_SELECT));
  // KEYID_SOFT3 is the position of a bit and has to be shifted into a mask, unlike KEY_SELECT,
  // which is already one.
  EXPECT_FALSE(Canvas::GetInstance().CheckKeyState(1 << Canvas::KEYID_SOFT3));
}

// The dialog lies over the menu: Return closes just the dialog and shows the same menu again, and
// the back key then closes the menu.
TEST_F(SmallScreensTest, TheSocialMenuAsksToSignIn) {
  const auto form = Open(std::make_shared<SocialForm>());
  TapArea(SocialForm::ID_DLGCMD, SocialForm::VALUE_SELECT | SocialForm::MENU_SHOW_ACHIEVEMENTS);
  EXPECT_EQ(Forms().GetTopForm()->GetId(), FormBase::FORMID_DIALOG);
  Press(Key::kReturn);
  EXPECT_EQ(Forms().GetTopForm(), form.get());
  Press(kBackKey);
  EXPECT_FALSE(IsOpen(*form));
}

TEST_F(SmallScreensTest, TrophiesLetTheGameAskForAReviewAnew) {
  // The entry is stored first, so that its absence afterwards shows that the chosen row removed
  // it.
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
  // ChangeControllerType switches to and fro, so the steps below hold only when there is no cursor
  // at the start.
  ASSERT_FALSE(canvas.IsScreenCursor());
  canvas.ChangeControllerType();
  ControllerForm::Start();
  Frame(2);
  EXPECT_EQ(Forms().GetTopForm()->GetId(), FormBase::FORMID_CONTROLLER);
  // Without a cursor the open help closes by itself, and the Start that follows doesn't open it
  // again.
  canvas.ChangeControllerType();
  Frame(2);
  EXPECT_NE(Forms().GetTopForm()->GetId(), FormBase::FORMID_CONTROLLER);
  ControllerForm::Start();
  Frame(2);
  EXPECT_NE(Forms().GetTopForm()->GetId(), FormBase::FORMID_CONTROLLER);
}

}  // namespace
}  // namespace velmo::loom
