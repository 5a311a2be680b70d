/*
 * Runs a message box from its layout to the report of its result. The constructor sizes the window
 * from the message and the buttons, Update turns keys into a selection or a decision, and End
 * records the result. The form pops itself at the update after End, and Finish then hands the
 * result to the callback. The static `dialogResult_` is shared by all boxes, while `result_`
 * belongs to one.
 */
#include "framework/forms/library/dialog_form.h"

#include <algorithm>

#include "framework/forms/library/window_style.h"
#include "framework/forms/manager/form_manager_base.h"
#include "framework/platform/boxes/dialog.h"
#include "framework/platform/records/record_store.h"
#include "framework/settings/config.h"
#include "framework/settings/run_state.h"
#include "framework/util/text/string_util.h"
#include "javalib/ui_thread.h"

namespace velmo::loom {
namespace {

constexpr int kDialogWidth = 200, kColumnButtonWidth = 192, kRowButtonWidth = 100;
constexpr int kButtonStep = 21, kButtonGap = 6;
constexpr int kFontHeight = 12;
constexpr int kRemovePresses = 10, kAnnouncedPresses = 5;

/// As the message itself breaks them.
int CountLines(std::u16string_view message) {
  const std::u16string text = StringUtil::Replace(message, u"<br>", u"\n");
  // An empty message counts as one line, so GetLineSpace does not divide by zero.
  return 1 + static_cast<int>(std::ranges::count(text, u'\n'));
}

int GetLineSpace(int lines) {
  // More lines stand closer together: up to 4 lines get 6, 6 lines get 4, and from 24 lines on the
  // space stays at 1.
  return std::clamp(24 / lines, 1, 6);
}

/// What the screen leaves for a window.
int GetLargestHeight(SizeF screen) {
  const int width = static_cast<int>(screen.Width), height = static_cast<int>(screen.Height);
  return height - (height < width ? 20 : 60);
}

}  // namespace

DialogForm::DialogForm(int type, std::u16string_view title, std::u16string_view message,
                       const std::optional<std::u16string>& commands, bool cmdsVertical)
    : LibraryFormBase(FORMID_DIALOG),
      title_(title),
      message_(message),
      buttons_(MakeDialogButtons(type, commands.value_or(u""))),
      cmdsVertical_(cmdsVertical) {
  // Building a box already wipes the result of the previous one, so read GetResult before making
  // the next.
  dialogResult_ = RESULT_NONE;
  // `choices_` has to be set before GetFrameHeight is called, which uses it for a column of
  // buttons.
  const int buttons = choices_ = static_cast<int>(buttons_.size());
  if (cmdsVertical_) {
    buttonWidth_ = kColumnButtonWidth;
  } else if (buttons > 1) {
    // Shares the width left by the margins and gaps: two buttons get (200 - 2 - 12) / 2 = 93 each,
    // three get 60. A single button keeps the default of 100.
    buttonWidth_ = std::min((kDialogWidth - 2 - kButtonGap * buttons) / buttons, kRowButtonWidth);
  }
  const int lines = CountLines(message_), space = GetLineSpace(lines);
  // Three lines in a box with a button row make 58 + 3 * (6 + 12) = 112.
  int height = GetFrameHeight() + lines * (space + kFontHeight);
  if (RunState::GetRunState()) height = std::min(height, GetLargestHeight(GetScreenSize()));
  ResizeWindow(kDialogWidth, height, space);
}

void DialogForm::Start(int type, std::u16string_view title, std::u16string_view message,
                       const std::optional<std::u16string>& commands, OnFinishMethod finished) {
  // The lambda refers to the parameters of Start, so it depends on Run having executed it before
  // Start returns.
  UiThread::Run([&] {
    auto dialog = std::make_shared<DialogForm>(type, title, message, commands);
    dialog->finished_ = std::move(finished);
    FormManagerBase::GetInstance()->Push(std::move(dialog));
  });
}

bool DialogForm::IsEnd() {
  const FormBase* top = FormManagerBase::GetInstance()->GetTopForm();
  // Looks at the top form alone: a box covered by a screen of another kind counts as ended.
  return !top || top->GetId() != FORMID_DIALOG;
}

int DialogForm::GetFrameHeight() const {
  return cmdsVertical_ ? kButtonStep * choices_ + 37 : 58;
}

void DialogForm::ResizeWindow(int windowW, int windowH, int lineSpace) {
  windowSize_ = {windowW, windowH};
  textLay_.SetSize(static_cast<float>(windowW - 16),
                   static_cast<float>(windowH - GetFrameHeight()));
  textLay_.SetLineSpace(lineSpace == -1 ? GetLineSpace(CountLines(message_)) : lineSpace);
  textLay_.SetColor(WindowStyle::TEXT_COLOR);
  // Lays the text out again for the new size. The argument is a copy, so passing the member to its
  // own setter is fine.
  SetMessage(message_);
}

void DialogForm::SetMessage(std::u16string message) {
  message_ = std::move(message);
  textLay_.SetText(message_);
  textLay_.Flush();
}

bool DialogForm::Init() {
  LibraryFormBase::Init();
  select_ = 0;
  SetSoftLabel(u"", u"戻る");
  return true;
}

bool DialogForm::Update() {
  LibraryFormBase::Update();
  if (end_) return Pop();
  if (canvas_->CheckKeyRepeat(cmdsVertical_ ? Canvas::KEY_UP : Canvas::KEY_LEFT)) MoveSelection(-1);
  if (canvas_->CheckKeyRepeat(cmdsVertical_ ? Canvas::KEY_DOWN : Canvas::KEY_RIGHT)) {
    MoveSelection(1);
  }
  if (canvas_->CheckKeyPulse(Canvas::KEY_SELECT)) {
    Decide();
    // Leaves at once, so that a back press in the same update can't overwrite the result just
    // chosen.
    return true;
  }
  if (Config::APPLI_TYPE == Config::APPLITYPE_STEAM && canvas_->CheckKeyPulse(Canvas::KEY_0)) {
    CountRemovePress();
  }
  if (IsPushSoftLabel(u"戻る", 0)) Back();
  return true;
}

/// The desktop build has no other way to start all over: any box does it after ten presses, the
/// last of which are announced.
void DialogForm::CountRemovePress() {
  // Presses 1 to 4 show nothing, the fifth announces 5 left, and the tenth deletes. After that
  // `left` is negative and further presses do nothing. The count belongs to this box, and its
  // original message is not restored.
  const int left = kRemovePresses - ++removeCount_;
  if (left == 0) {
    RecordStore::OpenRecordStore(0).RemoveAllRecord();
    SetMessage(LT(u"セーブデータを削除しました"));
  } else if (left > 0 && left <= kAnnouncedPresses) {
    SetMessage(LT(u"セーブデータ削除まで\nあと <0>回", left));
  }
}

void DialogForm::Decide() {
  End(buttons_[static_cast<size_t>(select_)].result);
}

void DialogForm::End(int result) {
  result_ = dialogResult_ = result;
  end_ = true;
}

void DialogForm::Draw(Graphics& g) {
  LibraryFormBase::Draw(g);
  // A decided box stays on the stack until its next update, but its window is no longer painted.
  if (end_) return;
  const WindowStyle::ScreenOrigin origin(g);
  const SizeF screen = GetRenderSize(g);
  if (bgDraw_) WindowStyle::Darken(g, screen, 192);
  const auto [width, height] = windowSize_;
  const float left = screen.Width / 2 - static_cast<float>(width / 2);
  const float top = screen.Height / 2 - static_cast<float>(height / 2);
  WindowStyle::DrawWindow(g, left, top, width, height, title_);
  textLay_.Draw(g, left + 8, top + 31);
  const float bottom = top + static_cast<float>(height + 1);
  if (cmdsVertical_) return DrawButtonColumn(g, left, bottom);
  DrawButtonRow(g, buttons_, ID_DLGCMD, left, bottom - kButtonStep, width, buttonWidth_);
}

void DialogForm::DrawButtonColumn(Graphics& g, float left, float bottom) const {
  constexpr int kReach = 12;  // above and below the column, for fingers
  const float x = left + static_cast<float>((windowSize_[0] - buttonWidth_) / 2);
  float y = bottom - static_cast<float>(kButtonStep * choices_);
  for (int i = 0; i < choices_; ++i, y += kButtonStep) {
    WindowStyle::DrawButton(g, x, y, buttonWidth_, buttons_[static_cast<size_t>(i)].label,
                            i == select_);
    if (choices_ == 1) return AddTouch(ID_DLGCMD, nullptr);
    // The touch areas join without gaps, and the outer ones are extended. Of three buttons, the
    // first and last are 21 + 12 = 33 high and the middle one 21.
    const int above = i == 0 ? kReach : 0, below = i == choices_ - 1 ? kReach : 0;
    AddTouch(ID_DLGCMD, static_cast<int>(x), static_cast<int>(y) - 2 - above, buttonWidth_,
             kButtonStep + above + below, Tv(VALUE_SELECT, i), nullptr);
  }
}

bool DialogForm::Finish() {
  LibraryFormBase::Finish();
  // Passes RESULT_NONE if the form is finished without a decision.
  if (finished_) finished_(result_);
  return true;
}

}  // namespace velmo::loom
