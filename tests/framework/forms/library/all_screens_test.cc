/*
 * Opens forms of the library one after another, in Japanese and then in English, and checks that
 * each becomes the top form, changes the pixels and goes away again. The kScreens table pairs a
 * name with a function that builds a form in one particular state, and the Make functions do the
 * set-up that takes more than a constructor call. The test chooses the language first and builds
 * the forms afterwards, because a text may be looked up while its form is being made. A form is
 * popped before the next one opens, so a failure can be told by the name of its screen.
 */
#include "framework/forms/library/account_delete_form.h"
#include "framework/forms/library/controller_form.h"
#include "framework/forms/library/dialog_form.h"
#include "framework/forms/library/gameover_form.h"
#include "framework/forms/library/language_select_form.h"
#include "framework/forms/library/review_form.h"
#include "framework/forms/library/social_form.h"
#include "framework/forms/library/splash_form.h"
#include "framework/forms/library/trophy_management_form.h"
#include "framework/platform/boxes/dialog.h"
#include "tests/framework/forms/screen_fixture.h"

namespace velmo::loom {
namespace {

using FormPtr = std::shared_ptr<FormBase>;

// The message is the Japanese source text, and Language::LT looks it up here, so the language must
// be set before the call. Buttons stand in a column exactly when commands are given: the default
// u"" starts with the terminating zero, which makes the last argument false.
FormPtr MakeDialog(int type, std::u16string_view message, const char16_t* commands = u"") {
  return std::make_shared<DialogForm>(type, u"メッセージ", Language::LT(message).str(), commands,
                                      *commands != 0);
}

FormPtr MakeAccountDelete(AccountDeleteForm::Page page) {
  auto form =
      std::make_shared<AccountDeleteForm>(AccountDeleteForm::TYPE_GAME_ACCOUNT, u"2", u"",
                                          LibraryFormBase::ID_DLGCMD, LibraryFormBase::ID_SWITCH);
  // The page is set before the form is pushed, so its first frame already shows the wanted page.
  form->ChangePage(page);
  return form;
}

FormPtr MakeSplash(SplashForm::State state) {
  auto form = std::make_shared<SplashForm>();
  form->SetState(state);
  return form;
}

FormPtr MakeLanguages(size_t count) {
  std::vector<std::u16string> names = {
      u"日本語",  u"English",  u"中文(简体)", u"中文(繁體)", u"한국어",  u"ไทย", u"Français",
      u"Deutsch", u"Italiano", u"Español",    u"Português",  u"Русский", u"हिंदी"};
  // Cuts the list to the first count names: 6 keeps those up to ไทย, 13 keeps the whole list. A
  // greater count would add empty names at the end.
  names.resize(count);
  return std::make_shared<LanguageSelectForm>(names, 1, std::nullopt);
}

// A name for messages and pictures, with a function instead of a finished form, so that a new form
// is made for each language.
struct Screen {
  const char* name;
  std::function<FormPtr()> make;
};

// Only the functions are stored when the program starts; no form is built before the test calls
// make.
const Screen kScreens[] = {
    {"dialog",
     [] {
       return MakeDialog(Dialog::DIALOG_YESNO,
                         u"破損したセーブデータを削除して<br>ゲームを開始しますか？");
     }},
    {"dialog_notice",
     [] { return MakeDialog(Dialog::DIALOG_INFO, u"ゲームを終了してください。"); }},
    {"dialog_column",
     [] {
       return MakeDialog(
           Dialog::DIALOG_YESNO,
           u"別の端末でiCloudのセーブデータが更新されました。<br>"
           u"iCloudから受信すると現在のこの端末のデータに上書きされます。<br><br>"
           u"このまま続けてプレイした後にセーブをすると、現在のデータがサーバーに上書きされます。",
           u"データを受信してこの端末に上書きする,このまま続けてプレイする");
     }},
    {"languages", [] { return MakeLanguages(6); }},
    {"languages_two_columns", [] { return MakeLanguages(13); }},
    {"gameover", [] { return std::make_shared<GameoverForm>(); }},
    {"review", [] { return std::make_shared<ReviewForm>(240, 400, LibraryFormBase::ID_DLGCMD); }},
    {"account_delete", [] { return MakeAccountDelete(AccountDeleteForm::PAGE_0_SELECT); }},
    {"account_locks", [] { return MakeAccountDelete(AccountDeleteForm::PAGE_1_FOURCORNERS); }},
    {"account_confirm", [] { return MakeAccountDelete(AccountDeleteForm::PAGE_2_FINALANSWER); }},
    {"account_deleted", [] { return MakeAccountDelete(AccountDeleteForm::PAGE_4_EXIT); }},
    {"splash", [] { return MakeSplash(SplashForm::STATE_CHECKSPACE_C); }},
    {"splash_auto_save", [] { return MakeSplash(SplashForm::STATE_AUTOSAVE); }},
    {"social", [] { return std::make_shared<SocialForm>(); }},
    {"trophies", [] { return std::make_shared<TrophyManagementForm>(); }},
    {"controller", [] { return std::make_shared<ControllerForm>(); }},
};

class AllScreensTest : public ScreenTest {
 protected:
  // Without a cursor its help closes at once.
  AllScreensTest() { Canvas::GetInstance().ChangeControllerType(); }
  // The controller type is kept in the Canvas singleton, which outlives the test object, so the
  // change made by the constructor is turned back here.
  ~AllScreensTest() override { Canvas::GetInstance().ChangeControllerType(); }
};

TEST_F(AllScreensTest, OpenShowAndGoInBothLanguages) {
  // The pixels before a form is opened. A screen that drew nothing would leave them as they are.
  const auto ground = host::Screen::ReadPixels();
  for (const auto language : {Language::VELMO_JAPANESE, Language::VELMO_ENGLISH}) {
    Speak(language);
    for (const Screen& screen : kScreens) {
      // Holding the pointer keeps the form alive after it has left the stack, so that IsOpen can
      // still be asked about it below.
      const FormPtr form = Open(screen.make());
      Frame(4);
      EXPECT_EQ(Forms().GetTopForm(), form.get()) << screen.name;
      EXPECT_NE(host::Screen::ReadPixels(), ground) << screen.name;
      // The picture is called, for example, "dialog_ja" or "dialog_en". One branch has to be a
      // std::string, since two plain character pointers can't be added.
      Look(screen.name + (language == Language::VELMO_JAPANESE ? std::string("_ja") : "_en"));
      form->Pop();
      // Pop only asks the form to leave; it goes during the following frames.
      Frame(2);
      EXPECT_FALSE(IsOpen(*form)) << screen.name;
    }
  }
}

}  // namespace
}  // namespace velmo::loom
