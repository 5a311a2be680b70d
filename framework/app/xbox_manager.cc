/*
 * Shows a startup error with a retry button and blocks the caller until the dialog has ended,
 * asking the UI thread every 50 ms. It belongs on a worker thread, as its sleeps would hold up the
 * UI.
 */
#include "framework/app/xbox_manager.h"

#include "framework/forms/library/dialog_form.h"
#include "framework/lang/language.h"
#include "framework/platform/boxes/dialog.h"
#include "javalib/jthread.h"
#include "javalib/numbers.h"
#include "javalib/ui_thread.h"

namespace velmo::loom {

void XboxManager::ShowErrorDialog(std::u16string_view title, int code) {
  // The code is added in hexadecimal: 255 appears as "ff".
  const std::u16string fullTitle = std::u16string(title) + u" " + JInteger::ToHexString(code);
  const bool japanese = Language::Japanese();
  UiThread::Run([&] {
    DialogForm::Start(Dialog::DIALOG_INFO, fullTitle,
                      japanese ? u"起動に失敗しました" : u"Startup failed.",
                      japanese ? u"再試行" : u"Retry", nullptr);
  });
  while (!UiThread::Run([] { return DialogForm::IsEnd(); })) JThread::Sleep(50);
  JThread::Sleep(1000);
}

}  // namespace velmo::loom
