/*
 * Shows messages, text entry and language choice on the desktop. With a window, blocking methods
 * run a box on their own stack until it has a result, while the `Start` methods hand a shared box
 * to the program and return; callers then poll for the finish and fetch the result. Without a
 * window, `BoxAnswers` stands in for the user.
 */
#include <array>
#include <charconv>

#include "host/base/text.h"
#include "host/device/box_answers.h"
#include "host/device/desktop_device.h"
#include "host/device/input_box.h"
#include "host/device/language_box.h"
#include "host/device/message_box.h"
#include "host/device/packed_list.h"
#include "host/device/words.h"
#include "host/program/program.h"
#include "host/window/screen.h"

namespace host {
namespace {

// Accepts whole numbers only: "12" gives 12, while "12a", " 12", an empty text and a number too
// large for `int` give nothing.
std::optional<int> ToNumber(const OptionalText& answer) {
  const std::string text = ToUtf8(answer.value_or(u""));
  int number = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  const bool whole = !text.empty() && error == std::errc() && end == text.data() + text.size();
  return whole ? std::optional(number) : std::nullopt;
}

/// What the panel answers: something for the positive button, then the text.
std::u16string PackInput(bool accepted, const std::u16string& text) {
  // The text goes along even when the box was refused; only the first entry is missing then.
  return PackList(std::array<OptionalText, 2>{accepted ? OptionalText(u"1") : std::nullopt, text});
}

}  // namespace

int DesktopDevice::ShowDialog(int type, const std::u16string& title, const std::u16string& message,
                              const OptionalText& buttons, int focus) {
  auto choices = MessageBox::ChoicesOf(type, buttons);
  if (!Screen::HasWindow()) {
    // Without a usable number the last choice counts, so there has to be at least one.
    return ToNumber(BoxAnswers::Take(title + u": " + message)).value_or(choices.back().result);
  }
  MessageBox box(type, title, message, std::move(choices), static_cast<size_t>(focus));
  // The step refers to a box on this stack and must not be kept once `RunModal` has returned.
  Program::RunModal([&box] { return box.Step(); });
  return box.Result();
}

void DesktopDevice::LeaveOpenBoxes() {
  // The test also guards the pointer: without a box it reports a finish. An open box is answered
  // with nothing before another takes its place.
  if (!IsInputPanelFinish()) input_box_->Answer(std::nullopt);
  if (!IsLanguagePanelFinish()) language_box_->Answer(std::nullopt);
}

void DesktopDevice::StartInputPanel(const InputPanel& panel) {
  LeaveOpenBoxes();
  input_box_ = std::make_shared<InputBox>(panel);
  if (Screen::HasWindow()) {
    // The step holds its own share of the box, which therefore lives on even when `input_box_` is
    // replaced.
    Program::OpenBox([box = input_box_] { return box->Step(); });
  } else {
    input_box_->Answer(BoxAnswers::Take(panel.title));
  }
}

bool DesktopDevice::IsInputPanelFinish() {
  return !input_box_ || input_box_->IsDone();
}

OptionalText DesktopDevice::GetInputPanelResult() {
  // Nothing before the first panel. This doesn't wait, so the finish has to be asked for first.
  if (!input_box_) return std::nullopt;
  return PackInput(input_box_->IsAccepted(), input_box_->Text());
}

OptionalText DesktopDevice::ShowInputPanel(const InputPanel& panel) {
  InputBox box(panel);
  if (Screen::HasWindow()) {
    Program::RunModal([&box] { return box.Step(); });
  } else {
    box.Answer(BoxAnswers::Take(panel.title));
  }
  return PackInput(box.IsAccepted(), box.Text());
}

std::u16string DesktopDevice::ImeOnBlock(const std::u16string& text, int /*display_mode*/,
                                         int input_mode) {
  InputBox box({.title = Words::Say(u"文字の入力", u"Enter a text"),
                .text = text,
                .mode = input_mode,
                .positive = Words::Say(u"決定", u"OK"),
                .negative = Words::Say(u"戻る", u"Back")});
  if (Screen::HasWindow()) {
    Program::RunModal([&box] { return box.Step(); });
  } else {
    box.Answer(BoxAnswers::Take(u"text entry"));
  }
  // Returns the bare text, not a packed list; a refusal gives back what was passed in.
  return box.IsAccepted() ? box.Text() : text;
}

void DesktopDevice::StartLanguagePanel(const std::vector<std::u16string>& languages, int index,
                                       const OptionalText& location, int mode) {
  LeaveOpenBoxes();
  language_box_ = std::make_shared<LanguageBox>(languages, index, location, mode);
  if (Screen::HasWindow()) {
    Program::OpenBox([box = language_box_] { return box->Step(); });
  } else {
    language_box_->Answer(BoxAnswers::Take(u"language"));
  }
}

bool DesktopDevice::IsLanguagePanelFinish() {
  return !language_box_ || language_box_->IsDone();
}

OptionalText DesktopDevice::GetLanguagePanelResult() {
  // Before the first panel this is a lone comma, not a missing text as with the input panel.
  return language_box_ ? language_box_->Result() : std::u16string(u",");
}

}  // namespace host
