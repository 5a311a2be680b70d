/*
 * Runs a box in which the player edits a text and accepts or declines it. Step handles the current
 * GUI event, draws the whole box anew and returns whether it is done. Closing only sets two flags,
 * so the rest of that step is still drawn. The text is edited in place in panel_, and Answer
 * closes the box without the player.
 */
#include "host/device/input_box.h"

#include "host/base/text.h"
#include "host/device/box_style.h"
#include "host/device/words.h"

namespace host {
namespace {

// In units.
constexpr float kWidth = 216, kMargin = 14, kGap = 8, kButtonHeight = 26, kFieldHeight = 26;
constexpr const char* kField = "input box text";
constexpr const char* kPositive = "input box positive";
constexpr const char* kNegative = "input box negative";

/// The next control for the Tab key.
const char* After(const std::string& name, bool back) {
  // Tab goes from the field to the positive button, then the negative one, then back to the field;
  // with Shift the other way round.
  if (name == kField) return back ? kNegative : kPositive;
  if (name == kPositive) return back ? kField : kNegative;
  return back ? kPositive : kField;
}

/// With the longest text that will be taken, if there is a limit. Kanji and kana count double.
std::u16string TitleOf(const Device::InputPanel& panel) {
  // 0 or less means no limit. With 10, the title "Name" becomes "Name (up to 10 letters)" in
  // English.
  if (panel.max_length <= 0) return panel.title;
  constexpr std::u16string_view kNumber = u"<0>";
  std::u16string limit = Words::Say(u"半角<0>文字まで", u"up to <0> letters");
  if (const size_t at = limit.find(kNumber); at != std::u16string::npos) {
    limit.replace(at, kNumber.size(), ToUtf16(std::to_string(panel.max_length)));
  }
  return panel.title + u" (" + limit + u")";
}

}  // namespace

void InputBox::Close(bool accepted) {
  done_ = true;
  accepted_ = accepted;
}

void InputBox::Answer(const OptionalText& text) {
  // No text counts as declining and leaves the edited text as it is.
  if (text) panel_.text = *text;
  Close(text.has_value());
}

bool InputBox::Step() {
  const GuiEvent& event = Gui::Event();
  const std::string& focus = Gui::Focused();
  if (focus != kField && focus != kPositive && focus != kNegative) Gui::Focus(kField);
  // While an input method composes a text, the keys are for it.
  if (event.kind == GuiEvent::Kind::kKeyDown && !Gui::IsComposing()) {
    if (event.key == Key::kTab) Gui::Focus(After(focus, event.shift));
    // Repeats don't count, so a key still held down from before the box opened can't answer it.
    if (event.key == Key::kEscape && !event.repeat) Close(false);
    // Only in the field: while the negative button has the focus, Return mustn't accept.
    if (event.key == Key::kReturn && !event.repeat && focus == kField) Close(true);
  }

  const float unit = BoxStyle::Unit(), margin = kMargin * unit, gap = kGap * unit;
  const float width = BoxStyle::CardWidth(kWidth) - 2 * margin;
  const TextStyle title = BoxStyle::Title(), body = BoxStyle::Body();
  const auto lines = BoxStyle::Wrap(TitleOf(panel_), title, width);
  const float title_height =
      static_cast<float>(lines.size()) * static_cast<float>(title.size) * BoxStyle::kLineHeight;
  // Must add up as the areas below do: besides the title, 28 + 8 + 26 + 16 + 26 = 104 units.
  const float height =
      2 * margin + title_height + gap + kFieldHeight * unit + 2 * gap + kButtonHeight * unit;

  const Area card = BoxStyle::DrawCard(width + 2 * margin, height, margin + title_height + gap / 4);
  const float left = card.x + margin;
  BoxStyle::DrawLines({left, card.y + margin + gap / 4, width, title_height}, lines, title);
  const Area field{left, card.y + margin + title_height + gap, width, kFieldHeight * unit};
  BoxStyle::DrawField(field, focus == kField);
  Gui::TextField(field, panel_.text, body, kField);
  // The buttons share what the gap leaves: 188 units between the margins give two of 90.
  const float half = (width - gap) / 2, top = field.Bottom() + 2 * gap;
  const Area positive{left, top, half, kButtonHeight * unit};
  const Area negative{left + half + gap, top, half, kButtonHeight * unit};
  if (BoxStyle::Button(positive, panel_.positive, kPositive, true)) {
    Gui::FinishComposing(panel_.text);  // the player accepts what the box shows
    Close(true);
  }
  if (BoxStyle::Button(negative, panel_.negative, kNegative, false)) Close(false);
  return done_;
}

}  // namespace host
