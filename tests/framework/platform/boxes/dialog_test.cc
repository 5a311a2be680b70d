/*
 * Shows dialogs on a recording device and checks what it was asked and what became of the answer.
 * The fixture starts the application, Say prepares the button that is pressed, and TakeSteps
 * returns the recorded calls.
 */
#include "framework/platform/boxes/dialog.h"

#include "framework/input/canvas/canvas.h"
#include "tests/framework/app/application_fixture.h"

namespace velmo::loom {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

class DialogTest : public ApplicationTest {
 protected:
  DialogTest() { Start(); }
};

TEST_F(DialogTest, TheDeviceShowsTheTextWithoutItsLink) {
  device_.Say("ShowDialog", 8);
  Dialog dialog(Dialog::DIALOG_YESNO, u"Question");
  // Tabs divide the text: the first part is shown with <br> as a line break, the second is the
  // link, and the rest is dropped.
  dialog.SetText(u"One<br>two?\thttps://example.invalid/\tignored");
  dialog.SetButtons({u"Retry", u"Cancel"});
  int result = 0;
  dialog.Show([&](int answer) { result = answer; });
  EXPECT_EQ(result, Dialog::BUTTON_NO);
  EXPECT_THAT(TakeSteps({"ShowDialog"}), ElementsAre(R"(ShowDialog(3, "Question", "One
two?", "Retry,Cancel"))"));
}

TEST_F(DialogTest, ACautiousQuestionStartsOnItsSecondButton) {
  Dialog dialog(Dialog::DIALOG_YESNO, u"Question");
  dialog.StartOnNo();
  dialog.Show();
  // The last argument is the index of the selected button, counted from 0.
  EXPECT_THAT(TakeSteps({"ShowDialog"}), ElementsAre(HasSubstr(", 1)")));
}

TEST_F(DialogTest, OnlyAgreeingOpensTheLink) {
  const auto opened = [&](int answer) {
    // The check compares frame numbers, so a link opened by an earlier answer in the same frame
    // would count for this one too.
    Update();  // each answer in a frame of its own
    device_.Say("ShowDialog", answer);
    Dialog dialog(Dialog::DIALOG_YESNOCANCEL, u"");
    dialog.SetText(u"Look?\thttps://example.invalid/");
    dialog.Show();
    return Canvas::LastOpenBrowserFrame() == IApplication::TotalFrames();
  };
  EXPECT_FALSE(opened(Dialog::BUTTON_CANCEL));
  EXPECT_FALSE(opened(Dialog::BUTTON_NO));
  EXPECT_TRUE(opened(Dialog::BUTTON_YES));
}

}  // namespace
}  // namespace velmo::loom
