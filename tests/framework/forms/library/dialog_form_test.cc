/*
 * Drives DialogForm with keys and touches and checks which result it gives. Most tests build the
 * form directly through OpenDialog, and one goes through the Dialog class to see that the answer
 * reaches a callback. The result can be read from the form itself and also from static functions
 * of DialogForm, which speak of the latest dialog.
 */
#include "framework/forms/library/dialog_form.h"

#include "framework/platform/boxes/dialog.h"
#include "framework/platform/records/record_store.h"
#include "tests/framework/forms/screen_fixture.h"

namespace velmo::loom {
namespace {

using host::Key;

class DialogFormTest : public ScreenTest {
 protected:
  // The title and message are the same for all tests here; just the type, the comma-separated
  // button texts and the arrangement differ.
  std::shared_ptr<DialogForm> OpenDialog(int type, const char16_t* commands = u"",
                                         bool column = false) {
    return Open(std::make_shared<DialogForm>(type, u"メッセージ", u"ゲームを終了しますか？",
                                             commands, column));
  }
};

TEST_F(DialogFormTest, GivesTheResultOfTheButtonThatKeysChose) {
  struct Case {
    int type;
    const char16_t* commands;
    std::vector<Key> keys;
    int result;
    bool column = false;
  };
  // The keys move a choice that starts at the first button and wraps around. Four steps to the
  // right among A, B and C go 1, 2, 0, 1, so the result is 1; for type 7 it is simply the index.
  // In a column, Right does nothing, so Down, Right, Down ends at 2. An error dialog answers OK
  // even when two texts are given.
  const Case cases[] = {
      {Dialog::DIALOG_INFO, u"", {}, Dialog::BUTTON_OK},
      {Dialog::DIALOG_ERROR, u"A,B", {Key::kRight}, Dialog::BUTTON_OK},
      {Dialog::DIALOG_YESNO, u"", {}, Dialog::BUTTON_YES},
      {Dialog::DIALOG_YESNO, u"A,B", {Key::kRight}, Dialog::BUTTON_NO},
      {Dialog::DIALOG_YESNOCANCEL, u"", {Key::kLeft}, Dialog::BUTTON_CANCEL},
      {7, u"A,B,C", {Key::kRight, Key::kRight, Key::kRight, Key::kRight}, 1},
      {7, u"A,B,C", {Key::kDown, Key::kRight, Key::kDown}, 2, true},
  };
  for (const Case& c : cases) {
    const auto dialog = OpenDialog(c.type, c.commands, c.column);
    for (const Key key : c.keys) Press(key);
    // Moving the choice is not yet an answer; only Return gives one.
    EXPECT_EQ(dialog->Result(), DialogForm::RESULT_NONE);
    Press(Key::kReturn);
    EXPECT_EQ(dialog->Result(), c.result) << "type " << c.type;
    EXPECT_EQ(DialogForm::GetResult(), c.result);
    EXPECT_TRUE(DialogForm::IsEnd());
  }
}

// The point 5, 5 lies outside the buttons. A question ignores a touch there and stays open,
// whereas a dialog with a single button takes it as OK. In the touch value, the number joined to
// VALUE_SELECT is the button's index, so 1 means No.
TEST_F(DialogFormTest, TakesTouchesOnItsButtonsAndAnywhereForOneButton) {
  const auto question = OpenDialog(Dialog::DIALOG_YESNO);
  Tap(5, 5);
  EXPECT_TRUE(IsOpen(*question));
  TapArea(DialogForm::ID_DLGCMD, DialogForm::VALUE_SELECT | 1);
  EXPECT_EQ(question->Result(), Dialog::BUTTON_NO);
  EXPECT_FALSE(IsOpen(*question));

  const auto notice = OpenDialog(Dialog::DIALOG_INFO);
  Tap(5, 5);
  EXPECT_EQ(notice->Result(), Dialog::BUTTON_OK);
}

TEST_F(DialogFormTest, MakesRoomForFingersAroundAColumn) {
  OpenDialog(7, u"A,B,C", true);
  std::vector<int> heights;
  for (int i = 0; i < Surface().GetComponentLength(); ++i) {
    heights.push_back(Surface().GetComponent(i)->height);
  }
  // The first and last areas reach 12 pixels further than the middle one, 33 against 21, since no
  // neighbour limits them on their outer side.
  EXPECT_THAT(heights, testing::ElementsAre(33, 21, 33));
}

TEST_F(DialogFormTest, AnswersTheProgramWhenThePlayerGoesBack) {
  Config::GUI_DIALOG = true;
  // Stays empty until the callback runs, which tells "not answered yet" from any number the dialog
  // could give.
  std::optional<int> answer;
  Dialog(Dialog::DIALOG_YESNO, u"メッセージ").Show([&](int result) { answer = result; });
  Frame(2);
  EXPECT_FALSE(DialogForm::IsEnd());
  EXPECT_EQ(answer, std::nullopt);
  Press(kBackKey);
  // Going back has a result of its own and is not reported as No.
  EXPECT_EQ(answer, DialogForm::RESULT_BACK);
}

TEST_F(DialogFormTest, DeletesTheSavesOfTheDesktopBuildAfterTenPresses) {
  // One record is stored so that the deletion shows in the count. The first ten presses come
  // before the build type is changed and must not count later: nine more still leave the record,
  // and only the tenth after the change removes it.
  RecordStore store = RecordStore::OpenRecordStore(0);
  store.AddRecord(Bytes{1});
  OpenDialog(Dialog::DIALOG_INFO);
  for (int i = 0; i < 10; ++i) Press(Key::kDigit0);
  EXPECT_EQ(store.GetNumRecords(), 1) << "other builds know no such keys";

  Config::APPLI_TYPE = Config::APPLITYPE_STEAM;
  for (int i = 0; i < 9; ++i) Press(Key::kDigit0);
  EXPECT_EQ(store.GetNumRecords(), 1);
  Press(Key::kDigit0);
  EXPECT_EQ(store.GetNumRecords(), 0);
}

}  // namespace
}  // namespace velmo::loom
