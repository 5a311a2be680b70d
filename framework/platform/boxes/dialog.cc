/*
 * Shows a message box either on the device, where the caller waits, or as a screen of the program,
 * where the answer comes through a callback. Both ways end in `OpenLink`, which opens the address
 * from `SetText` after OK or Yes. Title and text are translated when they are set; the button
 * labels are not.
 */
#include "framework/platform/boxes/dialog.h"

#include "framework/input/canvas/canvas.h"
#include "framework/platform/browser.h"
#include "framework/platform/plugin/velmo_plugin.h"
#include "framework/platform/program_screens.h"
#include "framework/settings/config.h"
#include "framework/util/text/string_util.h"
#include "framework/util/text/translator.h"
#include "javalib/ui_thread.h"

namespace velmo::loom::inline ui {

Dialog::Dialog(int type, std::u16string_view title)
    : type_(type), title_(Translator::Get().TranslateText(title)) {}

void Dialog::SetText(std::u16string_view text) {
  const size_t tab = text.find(u'\t');
  message_ = StringUtil::Replace(
      std::u16string(Translator::Get().TranslateText(text.substr(0, tab))), u"<br>", u"\n");
  // For `A TAB B TAB C` the message is A and the link B; C is dropped. Without a TAB an earlier
  // link is cleared.
  link_ = tab == text.npos ? u"" : text.substr(tab + 1);
  link_ = link_.substr(0, link_.find(u'\t'));
}

std::optional<std::u16string> Dialog::JoinedButtons() const {
  if (!buttons_) return std::nullopt;
  std::u16string joined;
  for (const std::u16string& label : *buttons_) {
    // Compares addresses, not contents, so that a label equal to the first still gets its comma.
    if (&label != &buttons_->front()) joined += u',';
    joined += label;
  }
  return joined;
}

int Dialog::ShowSelection() {
  if (Config::GUI_DIALOG) {
    Start(nullptr);
    return -1;
  }
  return Ask();
}

void Dialog::Show(OnFinishMethod finished) {
  if (Config::GUI_DIALOG) return Start(std::move(finished));
  const int result = Ask();
  if (finished) finished(result);
}

int Dialog::Ask() {
  const int result = VelmoPlugin::ShowDialog(type_, title_, message_, JoinedButtons(), focus_);
  OpenLink(result);
  // The key that closed the box must not reach the screen below.
  Canvas::GetInstance().ClearKeyBuffer();
  return result;
}

void Dialog::Start(OnFinishMethod finished) {
  // The screen keeps what happens with its answer: this object may be gone by then.
  ProgramScreens::GetScreens()->StartDialog(
      type_, title_, message_, JoinedButtons(),
      [link = *this, finished = std::move(finished)](int result) {
        // Here `finished` runs before the link opens; after the device's box the link opens first.
        if (finished) finished(result);
        link.OpenLink(result);
      });
}

void Dialog::OpenLink(int result) const {
  if (!link_.empty() && (result == BUTTON_OK || result == BUTTON_YES)) Browser::Open(link_);
}

}  // namespace velmo::loom::inline ui
