/*
 * Runs a text entry that repeats until the text passes the checks or the player leaves. The
 * outcome of an entry arrives in ComponentAction, which tidies the text and lets FindComplaint
 * judge it; then either Complain starts the entry again, or Accept and End finish it. The blocking
 * Show loops until End sets end_, while for the other form End reports through the callback and
 * restores the soft labels. defaultText_ and originalText_ are kept apart so that an unchanged
 * entry gives back the caller's text even if it was shortened for display.
 */
#include "framework/app/main_panel.h"

#include <algorithm>

#include "framework/app/application.h"
#include "framework/graphics/text/font.h"
#include "framework/input/canvas/canvas.h"
#include "framework/lang/language.h"
#include "framework/platform/boxes/dialog.h"
#include "framework/settings/config.h"
#include "framework/util/log.h"
#include "framework/util/text/blanks.h"
#include "framework/util/text/string_util.h"
#include "host/base/text.h"

namespace velmo::loom::vfw::panel {
namespace {

// Without its closing quote this would end a text in the service's database.
constexpr std::u16string_view kForbidden = u"';";
constexpr int64_t kInputGuardMilliseconds = 100;

// Setting bit 0x20 turns an ASCII capital into its small letter, so "TH" and "th-TH" both match.
bool IsThai(std::u16string_view code) {
  return code.size() >= 2 && (code[0] | 0x20) == u't' && (code[1] | 0x20) == u'h';
}

/// The longest beginning of a text that is no wider than that.
std::u16string CutToWidth(std::u16string_view text, int maxWidth) {
  const Font font;
  size_t length = 0;
  while (length < text.size()) {
    // A surrogate pair is measured and kept as a unit, so the cut can't leave half a character
    // behind.
    const bool pair = (text[length] & 0xFC00) == 0xD800 && length + 1 < text.size();
    const size_t next = length + (pair ? 2 : 1);
    if (font.StringWidth(text.substr(0, next)) > maxWidth) break;
    length = next;
  }
  return std::u16string(text.substr(0, length));
}

std::u16string Fill(std::u16string_view text, std::u16string_view argument) {
  // The text is translated with its <0> still in place, so the argument itself is not translated.
  return StringUtil::Replace(Language::TranslateText(text), argument);
}

std::u16string SpacedOut(std::u16string_view characters) {
  std::u16string spaced;
  for (const char16_t c : characters) {
    if (!spaced.empty()) spaced += u' ';
    spaced += c;
  }
  return spaced;
}

std::u16string ToText(int number) {
  return host::ToUtf16(std::to_string(number));
}

}  // namespace

MainPanel::MainPanel(std::u16string_view label, std::u16string_view defaultText, int maxLength,
                     int inputMode, std::u16string_view itemName)
    : maxLength_(maxLength), inputMode_(inputMode), originalText_(defaultText) {
  if (!itemName.empty()) itemName_ = itemName;
  if (inputMode != TextBox::KANA) {
    endMark_ = false;
    trim_ = true;
  }
  std::u16string shown = originalText_;
  if (!Language::Japanese()) {
    const std::u16string widest(static_cast<size_t>(std::max(0, maxLength)), u'w');
    // Room for maxLength wide letters plus about 30 percent: if 14 times "w" measures 140 pixels,
    // the limit is about 182.
    maxWidth_ = static_cast<int>(static_cast<float>(Font().StringWidth(widest)) * 1.3f);
    shown = CutToWidth(shown, maxWidth_);
  }
  lbl1 = std::make_shared<Label>(IsSupportsLanguage() ? label : u"Change Name");
  txtBox = std::make_shared<TextBox>(shown, 20, 1, inputMode);
  txtBox->SetInputMode(inputMode);
  txtBox->SetMaxLength(maxLength);
  btn = std::make_shared<Button>(u"決定");
  btn2 = std::make_shared<Button>(u"戻る");
  defaultText_ = txtBox->GetText();
  Add(lbl1);
  Add(txtBox);
  Add(btn);
  Add(btn2);
}

bool MainPanel::IsSupportsLanguage() {
  return Config::Platform() != Platforms::NSwitch || !IsThai(Language::GetLanguageCode());
}

MainPanel::Text MainPanel::Show(Canvas* canvas) {
  bkCanvas_ = canvas;
  end_ = false;
  blocking_ = true;
  while (!end_) {
    FepPanel::Show();
    IApplication::Sleep(1);
  }
  return result_;
}

void MainPanel::Show(Canvas* canvas, OnFinishMethod onFinish) {
  bkCanvas_ = canvas;
  // Saved before they are blanked; End puts them back.
  for (int i = 0; i < 4; ++i) bkSoftLabels_[static_cast<size_t>(i)] = canvas->GetSoftLabel(i);
  canvas->SetSoftLabel(u"", u"");
  canvas->UpdateSoftLabel();
  onFinishMethod_ = std::move(onFinish);
  end_ = false;
  blocking_ = false;
  Start();
}

void MainPanel::ReStart() {
  if (!blocking_) Start();  // the blocking form shows itself again
}

void MainPanel::ComponentAction(const Component& component, int type, int /*param*/) {
  if (type != BUTTON_PRESSED) return ReStart();
  if (&component == btn2.get()) {
    result_.reset();
    bkCanvas_->SetInputGuard(kInputGuardMilliseconds);
    return End();
  }
  std::u16string text = txtBox->GetText();
  std::replace(text.begin(), text.end(), u'\n', u' ');
  if (trim_) text = std::u16string(TrimBlanks(text));
  if (const Text complaint = FindComplaint(text)) return Complain(*complaint);
  Accept(text);
  End();
}

MainPanel::Text MainPanel::FindComplaint(std::u16string_view text) const {
  // Looks for the two characters side by side: "a'b" passes, "a';b" does not.
  if (text.find(kForbidden) != text.npos) {
    return Fill(u"システムの都合上 <0> は使えません", kForbidden);
  }
  // Trimmed even when trim_ is off, so a text of blanks alone counts as empty.
  if (TrimBlanks(text).empty()) return Fill(u"<0>を入力して下さい", itemName_);
  if (text.find_first_of(prohibition_) != text.npos) {
    return Fill(u"システムの都合上 <0> は使えません", SpacedOut(prohibition_));
  }
  if (!IsTooLong(text)) return std::nullopt;
  if (Config::DEBUG && inputMode_ == TextBox::NUMBER) {
    Log::Info(u"文字数を超えましたが無視します　※デバッグ版");
    return std::nullopt;
  }
  return TooLongText();
}

bool MainPanel::IsTooLong(std::u16string_view text) const {
  if (text == defaultText_) return false;  // the program's own names may be longer
  // Three measures apply: up to a limit of 3 the UTF-16 units count, above that GetStringLength in
  // Japanese and the pixel width in other languages.
  if (maxLength_ <= 3) return static_cast<int>(text.size()) > maxLength_;
  if (Language::Japanese()) return GetStringLength(text) > maxLength_;
  return Font().StringWidth(text) > maxWidth_;
}

std::u16string MainPanel::TooLongText() const {
  if (!Language::Japanese()) return Language::TranslateText(u"内容を短くして下さい");
  // Names are counted in half-width characters, but what the player types is full-width.
  if (inputMode_ == TextBox::KANA && maxLength_ >= 4) {
    // A limit of 14 is told to the player as 7.
    return Fill(u"全角<0>文字以内にして下さい", ToText(maxLength_ / 2));
  }
  return Fill(u"<0>文字以内にして下さい", ToText(maxLength_));
}

void MainPanel::Complain(std::u16string_view complaint) {
  Dialog dialog(Dialog::DIALOG_WARNING, u"ﾒｯｾｰｼﾞ");
  dialog.SetText(complaint);
  if (Config::GUI_DIALOG) {
    // The captured self keeps the panel alive until the dialog has answered.
    dialog.Show([self = shared_from_this(), this](int) { ReStart(); });
  } else {
    dialog.ShowSelection();
    ReStart();
  }
}

void MainPanel::Accept(const std::u16string& text) {
  // With the end mark a changed "abc" is accepted as "abc\b"; without it all backspaces at the end
  // are cut, also those of originalText_. A text of backspaces alone becomes empty, as npos + 1 is
  // 0.
  std::u16string accepted = text == defaultText_ ? originalText_ : text + u'\b';
  if (!endMark_) accepted.resize(accepted.find_last_not_of(u'\b') + 1);
  result_ = std::move(accepted);
}

void MainPanel::End() {
  end_ = true;
  if (blocking_) return;
  // Called before the labels return, so soft labels set on this canvas in the callback are
  // overwritten.
  if (onFinishMethod_) onFinishMethod_(result_);
  bkCanvas_->SetSoftLabel(bkSoftLabels_[0], bkSoftLabels_[1], bkSoftLabels_[2], bkSoftLabels_[3]);
  bkCanvas_->UpdateSoftLabel();
}

}  // namespace velmo::loom::vfw::panel
