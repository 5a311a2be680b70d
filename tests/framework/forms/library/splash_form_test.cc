/*
 * Puts SplashForm into one of its states and lets frames pass to see where it leads. Some states
 * give way to the next form by themselves, the restart state waits for the player's answer, and
 * the check on resuming just closes the splash over the running game. OpenSplash sets the state
 * and the next form before opening, since the splash starts working with its first frame.
 */
#include "framework/forms/library/splash_form.h"

#include "tests/framework/forms/screen_fixture.h"

namespace velmo::loom {
namespace {

using host::Key;

class SplashFormTest : public ScreenTest {
 protected:
  std::shared_ptr<SplashForm> OpenSplash(SplashForm::State state) {
    auto splash = std::make_shared<SplashForm>();
    splash->SetState(state);
    splash->SetNextForm(next_);
    return Open(splash);
  }

  // The same next form serves the whole test, so it can be compared by its pointer after each
  // splash.
  const std::shared_ptr<GroundForm> next_ = std::make_shared<GroundForm>();
};

TEST_F(SplashFormTest, GivesWayToTheNextScreen) {
  for (const auto state : {SplashForm::STATE_SPLASHWAIT, SplashForm::STATE_FADEIN,
                           SplashForm::STATE_AUTOSAVE, SplashForm::STATE_ARCADESPLASH}) {
    const auto splash = OpenSplash(state);
    // Read while the splash is still open but checked after it has gone: the automatic text layout
    // must be off during the splash. The 130 frames are enough for each of the four states to run
    // out.
    const bool writes = Graphics::IsAutoTextLayout();
    Frame(130);
    EXPECT_FALSE(IsOpen(*splash)) << "state " << state;
    EXPECT_FALSE(writes);
    EXPECT_EQ(Forms().GetFormsNum(), 1);
    EXPECT_EQ(Forms().GetTopForm(), next_.get());
  }
}

// Yes is chosen at first, so Right and Return say No, which leads to a notice. Closing the notice
// brings the question back instead of ending it, and Return alone then says Yes and goes on to the
// next form.
TEST_F(SplashFormTest, AsksUntilThePlayerGivesUpTheDamagedSave) {
  const auto splash = OpenSplash(SplashForm::STATE_RESTART);
  Press(Key::kRight);
  Press(Key::kReturn);  // no: then the player can only leave
  EXPECT_EQ(splash->GetState(), SplashForm::STATE_EXITGAME);
  Press(Key::kReturn);
  EXPECT_EQ(splash->GetState(), SplashForm::STATE_RESTART);
  Press(Key::kReturn);
  Frame(2);
  EXPECT_EQ(Forms().GetTopForm(), next_.get());
}

TEST_F(SplashFormTest, LeavesWhenNoOtherDeviceChangedTheSave) {
  const auto splash = OpenSplash(SplashForm::STATE_RESUMECHECK);
  // The check takes an unknown number of frames, so the test waits for the splash to close and
  // doesn't count them.
  EXPECT_TRUE(FrameUntil([&] { return !IsOpen(*splash); }));
  EXPECT_NE(Forms().GetTopForm(), next_.get()) << "the game goes on where it was";
}

}  // namespace
}  // namespace velmo::loom
