/*
 * Opens the boxes, lets keys act on them and keeps their result. Both Start methods set the
 * buttons and then call Open, which resets what the last box left behind. From then on each update
 * lets at most one key act, until EndGUI_DialogButton stores the result and sets the mode to none.
 * Each way of closing ends there, and `guiMode_` alone tells whether a box is open.
 */
#include "framework/input/boxes/gui_boxes.h"

#include "framework/input/canvas/canvas.h"
#include "framework/settings/config.h"
#include "framework/util/text/string_util.h"

namespace velmo::loom {
namespace {

// These are places, not results: the value 1 selects the negative button here but means OK below.
// A button's place is one more than its index in `buttons_`.
constexpr int kTextField = 0, kNegative = 1, kPositive = 2;  // what an input box selects
constexpr int kOk = 1, kCancel = 2;
constexpr int64_t kGuardAfterClose = 100;  // milliseconds

}  // namespace

void GuiBoxes::StartGUI_Input(std::u16string_view title, std::u16string_view text, int /*mode*/,
                              std::u16string_view positive, std::u16string_view negative) {
  // The order must fit kNegative and kPositive; it is also the order from left to right.
  buttons_ = {{std::u16string(negative), kCancel}, {std::u16string(positive), kOk}};
  Open(GUI_MODE_INPUT, title, text);
}

void GuiBoxes::StartGUI_Dialog(int type, std::u16string_view title, std::u16string_view message,
                               std::u16string_view commands) {
  buttons_ = MakeDialogButtons(type, commands);
  Open(GUI_MODE_DIALOG, title, StringUtil::Replace(message, u"<br>", u"\n"));
}

void GuiBoxes::Open(int mode, std::u16string_view title, std::u16string_view text) {
  title_ = StringUtil::Replace(title, u"<br>", u"\n");
  text_ = text;
  guiResult_ = 0;
  selected_ = 0;
  scroll_ = {};
  resetFocus_ = true;
  // Key presses from before the box opened must not act on it.
  Canvas::GetInstance().ClearKeyBuffer();
  guiMode_ = mode;
}

void GuiBoxes::EndGUI_DialogButton(int result) {
  // Stays readable after closing, until the next Open sets it to 0.
  guiResult_ = result;
  guiMode_ = GUI_MODE_NONE;
  // The key or touch that closed the box must not reach the game.
  Canvas::GetInstance().SetInputGuard(kGuardAfterClose);
}

void GuiBoxes::EndGUI_InputOK() {
  EndGUI_DialogButton(kOk);
}

void GuiBoxes::EndGUI_InputCancel() {
  EndGUI_DialogButton(kCancel);
}

void GuiBoxes::CancelGUI_Dialog() {
  // Closing the input sets the mode to none, so the second condition no longer holds.
  if (guiMode_ == GUI_MODE_INPUT) EndGUI_InputCancel();
  if (guiMode_ == GUI_MODE_DIALOG) EndGUI_DialogButton(SelectedResult());
}

bool GuiBoxes::IsEndGUI() {
  // The mode is tested first because UpdateGUI would treat having no box as a message.
  return guiMode_ == GUI_MODE_NONE || UpdateGUI();
}

bool GuiBoxes::UpdateGUI() {
  if (guiMode_ == GUI_MODE_INPUT) {
    UpdateGUI_InputField();
  } else {
    UpdateGUI_Dialog();
  }
  return guiMode_ == GUI_MODE_NONE;
}

void GuiBoxes::UpdateGUI_InputField() {
  // While letters are being composed, the keys belong to that.
  if (host::Gui::IsComposing()) return;
  Canvas& canvas = Canvas::GetInstance();
  const bool onButton = selected_ != kTextField;
  if (canvas.CheckKeyPulse(Keys::Up)) return Select(kTextField);
  if (canvas.CheckKeyPulse(Keys::Down)) return Select(kNegative);
  // In the text field left and right are not taken here; they only move between the buttons.
  if (onButton && canvas.CheckKeyPulse(Keys::Right)) return Select(kPositive);
  if (onButton && canvas.CheckKeyPulse(Keys::Left)) return Select(kNegative);
  // In the text field this key means OK, as on the positive button.
  if (canvas.CheckKeyPulse(Keys::Select))
    return selected_ == kNegative ? EndGUI_InputCancel() : EndGUI_InputOK();
  if (IsBackPressed()) EndGUI_InputCancel();
}

void GuiBoxes::UpdateGUI_Dialog() {
  Canvas& canvas = Canvas::GetInstance();
  if (canvas.CheckKeyPulse(Keys::Right)) {
    // The selection stops at both ends and does not wrap: with three buttons it stays at 2.
    return Select(std::min(selected_ + 1, static_cast<int>(buttons_.size()) - 1));
  }
  if (canvas.CheckKeyPulse(Keys::Left)) return Select(std::max(selected_ - 1, 0));
  // The back key answers with the selected button too.
  if (canvas.CheckKeyPulse(Keys::Select) || IsBackPressed()) EndGUI_DialogButton(SelectedResult());
}

bool GuiBoxes::IsBackPressed() {
  return Canvas::GetInstance().CheckKeyPulse(Config::USE_FORMEDITOR ? Keys::Back : Keys::BBack);
}

void GuiBoxes::Select(int control) {
  selected_ = control;
  // The next drawing moves the focus to the new control.
  resetFocus_ = true;
}

int GuiBoxes::SelectedResult() const {
  // A negative index becomes a huge one and gives 0 as well. That happens without buttons, where
  // the right key selects -1.
  const auto index = static_cast<size_t>(selected_);
  return index < buttons_.size() ? buttons_[index].result : 0;
}

}  // namespace velmo::loom
