/*
 * Asks the player in their language whether to try again, pausing before each question but the
 * first.
 */
#include "framework/online/transport/retry_box.h"

#include "framework/lang/language.h"
#include "framework/platform/boxes/dialog.h"
#include "framework/settings/config.h"
#include "javalib/jthread.h"

namespace velmo::loom {

// Keeps a view of the chosen text, not a copy, so the texts must outlive the box, as literals do.
RetryBox::RetryBox(std::u16string_view japanese, std::u16string_view english)
    : text_(Language::Japanese() ? japanese : english) {}

bool RetryBox::Ask() {
  // A box that is back at once looks as if it had never closed.
  constexpr int64_t kPause = 500;
  if (std::exchange(askedBefore_, true)) JThread::Sleep(kPause);

  const bool japanese = Language::Japanese();
  Dialog box(Config::GUI_DIALOG ? Dialog::DIALOG_ERROR : Dialog::DIALOG_YESNO,
             japanese ? u"接続確認" : u"Connection");
  box.SetText(text_);
  // Only the yes-or-no dialog gets button texts of its own.
  if (!Config::GUI_DIALOG) {
    box.SetButtons({japanese ? u"再接続" : u"Retry", japanese ? u"中止" : u"Cancel"});
  }
  return box.ShowSelection() == Dialog::BUTTON_YES;
}

}  // namespace velmo::loom
