/*
 * Runs the device's text-entry panel in one of two ways: Show gets the answer within a single
 * call, while Start makes the panel current and Update, called repeatedly, fetches the answer once
 * the device has finished. Both ways end in TakeAnswer, which stores the text and reports the
 * pressed button to ComponentAction. The label, the text box and both buttons must be added before
 * Show or Start, which read them at once.
 */
#include "framework/platform/boxes/fep_panel.h"

#include <mutex>

#include "framework/platform/plugin/velmo_plugin.h"
#include "framework/settings/config.h"
#include "framework/util/log.h"
#include "framework/util/text/translator.h"

namespace velmo::loom {
namespace {

struct CurrentPanel {
  std::mutex lock;
  std::shared_ptr<FepPanel> panel;
};

CurrentPanel& TheCurrent() {
  static auto* current = new CurrentPanel;  // layouts ask for it until the very end
  return *current;
}

void SetCurrent(std::shared_ptr<FepPanel> panel) {
  const std::lock_guard guard(TheCurrent().lock);
  // The swap leaves the former panel in the parameter, which outlives the guard, so a destructor
  // that asks for Current() finds the lock free.
  std::swap(TheCurrent().panel, panel);
}

}  // namespace

Label::Label(std::u16string_view text) : text_(Translator::Get().TranslateText(text)) {}

TextBox::TextBox(std::u16string_view text, int /*columns*/, int /*rows*/, int /*mode*/)
    : text_(text) {
  std::erase(text_, u'\b');
}

Button::Button(std::u16string_view label)
    : label_(Translator::Get().TranslateSoftLabel(Translator::Get().TranslateText(label))) {}

std::shared_ptr<FepPanel> FepPanel::Current() {
  const std::lock_guard guard(TheCurrent().lock);
  return TheCurrent().panel;
}

void FepPanel::Add(std::shared_ptr<Button> button) {
  (btn1_ ? btn2_ : btn1_) = std::move(button);
}

void FepPanel::Show() {
  if (Config::PRINT) {
    Log::Info(
        u"入力パネルはiPhone対応に向けて処理をブロックさせず、vfw.paenl.MainPanel.Show() "
        u"の第二引数にイベントハンドラを指定する方式に書き換えてください。");
  }
  const VelmoPlugin::PanelResult answer =
      VelmoPlugin::ShowFepPanel(label_->GetText(), text_->GetText(), text_->GetInputMode(),
                                btn1_->GetLabel(), btn2_->GetLabel(), text_->GetMaxLength());
  TakeAnswer(answer[0], answer[1]);
}

void FepPanel::Start() {
  SetCurrent(shared_from_this());
  VelmoPlugin::StartFepPanel(label_->GetText(), text_->GetText(), text_->GetInputMode(),
                             btn1_->GetLabel(), btn2_->GetLabel(), text_->GetMaxLength());
}

bool FepPanel::Update() {
  if (!VelmoPlugin::IsFepPanelFinish()) return false;
  // Cleared before the answer is handled, so that a panel started by ComponentAction stays
  // current. This can drop the last stored pointer to this panel, so the caller must hold its own
  // during the call.
  SetCurrent(nullptr);
  const VelmoPlugin::PanelResult answer = VelmoPlugin::GetFepPanelResult();
  TakeAnswer(answer[0], answer[1]);
  return true;
}

void FepPanel::TakeAnswer(const std::optional<std::u16string>& positive,
                          const std::optional<std::u16string>& text) {
  // The text goes in first, so ComponentAction already reads the new one; without a text the box
  // keeps what it had.
  if (text) text_->SetText(*text);
  ComponentAction(positive ? *btn1_ : *btn2_, BUTTON_PRESSED, 0);
}

int FepPanel::GetStringLength(std::u16string_view text) {
  int length = 0;
  for (const char16_t c : text) {
    // Counts UTF-16 units: "Aｱ漢" gives 1 + 1 + 2 = 4, and a surrogate pair alone also gives 4.
    const bool halfWidth = (c >= u' ' && c <= u'~') || (c >= u'\uFF61' && c <= u'\uFF9F');
    length += halfWidth ? 1 : 2;
  }
  return length;
}

}  // namespace velmo::loom
