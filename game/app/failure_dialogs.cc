/*
 * Turns a failure that escaped an update into dialogs, then empties the stack of screens so that
 * the run can end. Both entry points report to the host and mark the run as failed before the
 * first box appears. A refusal stops there. A crash depends on whether a game is loaded: with one,
 * the error log and the system save are written, without one, the player may be asked to send a
 * report.
 */
#include "game/app/failure_dialogs.h"

#include "framework/forms/manager/form_manager_base.h"
#include "framework/lang/language.h"
#include "framework/platform/boxes/dialog.h"
#include "framework/settings/config.h"
#include "framework/settings/run_state.h"
#include "framework/util/exceptions.h"
#include "framework/util/how_to_mend_files.h"
#include "game/state/app_data.h"
#include "game/state/services.h"
#include "host/base/failures.h"
#include "host/program/program.h"

namespace game {
namespace {

constexpr size_t kCrashLogLength = 1024;

void Tell(std::u16string_view title, std::u16string_view text) {
  Dialog dialog(Dialog::DIALOG_INFO, title);
  dialog.SetText(text);
  dialog.Show();
}

// The entry names the failure and then each open form on a line of its own, so this has to run
// while the forms are still on the stack.
void LogCrash(AppData& app, const FormManagerBase& forms, const std::exception_ptr& failure) {
  std::u16string entry = Describe(failure) + u":";
  for (int i = 0; i < forms.GetFormsNum(); ++i) entry += forms.GetForm(i)->ToString() + u"\n";
  app.AppendErrorLog(entry, kCrashLogLength);
  app.TrySaveSystem();
}

void TellOfCrash(const std::exception_ptr& failure, bool playing) {
  std::u16string text = Language::LT(u"エラーが発生しました。").str();
  if (!playing) text += u"\n100";
  if (Config::DEBUG) text += u"\n" + Describe(failure);
  text += u"\n" + (playing ? Language::LT(u"もう一度起動して\n最後のセーブから続けて下さい。").str()
                           : HowToMendFiles());
  Tell(u"ｴﾗｰ", text);
}

// The services may make no form. The stack is cleared only once there is a replacement, so in that
// case it stays as it was.
void OpenSupport(FormManagerBase& forms, const std::exception_ptr& failure) {
  std::shared_ptr<FormBase> support = Services::Get().MakeSupportForm(failure);
  if (!support) return;
  forms.RemoveAllForms();
  forms.Push(std::move(support));
}

void OfferReport(FormManagerBase& forms, const std::exception_ptr& failure) {
  Dialog question(Dialog::DIALOG_YESNO, u"ｴﾗｰ");
  question.SetText(
      u"エラーが発生しました\n問題解決の為にエラー情報を送信して頂けませんか？\n"
      u"（※個人情報は送信されません）");
  // The failure is captured by copy, which keeps the exception alive until the answer. The manager
  // is captured by reference and must still exist then.
  question.Show([&forms, failure](int answer) {
    if (answer != Dialog::BUTTON_YES) return;
    // This path is taken only without a game, so `LogCrash` has not written the failure yet.
    AppData::GetInstance().AppendErrorLog(Describe(failure) + u"\n", AppData::ERROR_LOG_LENGTH);
    OpenSupport(forms, failure);
  });
}

}  // namespace

void EndAfterRefusal(FormManagerBase& forms, const NotPermitException& refusal) {
  host::Failures::Report("running the game", refusal);
  host::Program::SetFailed();
  Tell(u"確認", Language::LT(u"起動できません。").str() + u"<br>" + refusal.DisplayMessage());
  // In a wide window the first box is full.
  Tell(u"確認", Language::LT(u"セーブデータの保存先:<br><0><br>空き容量と "
                             u"この中すべての<br>読み書きの許可が必要です。",
                             RunState::GetDataPath())
                    .str());
  forms.RemoveAllForms();
}

void EndAfterCrash(FormManagerBase& forms, const std::exception_ptr& failure) {
  host::Failures::Report("running the game", failure);
  host::Program::SetFailed();
  AppData& app = AppData::GetInstance();
  const bool playing = app.save_.has_value();
  if (playing) LogCrash(app, forms, failure);
  TellOfCrash(failure, playing);
  const bool poundHeld = Canvas::GetInstance().GetKeypadState() & Canvas::KEY_POUND;

  // Before the question, or the screen that a yes opens would be closed with them.
  forms.RemoveAllForms();
  if (!playing && Services::Get().IsOnOffer(Services::Offer::ErrorReport)) {
    OfferReport(forms, failure);
  }
  if (poundHeld) OpenSupport(forms, failure);
}

}  // namespace game
