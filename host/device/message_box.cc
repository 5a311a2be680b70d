/*
 * Shows a message with a badge, a scrolling text and buttons, and reports the number of the chosen
 * button. ChoicesOf turns a type and optional labels into the choices that the constructor takes.
 * Step then breaks the text if the width has changed, handles keys, sets the focus, draws, and
 * takes clicks on the buttons; keys and clicks both end in Answer. Until then the result is that
 * of the last choice.
 */
#include "host/device/message_box.h"

#include <algorithm>
#include <initializer_list>
#include <utility>

#include "host/device/box_style.h"
#include "host/device/words.h"
#include "host/window/screen.h"

namespace host {
namespace {

// In units.
constexpr float kWidth = 216, kMargin = 14, kGap = 8, kButtonHeight = 26, kBadge = 18;

struct Badge {
  const char16_t* sign;
  Color color;
};

Badge BadgeOf(int type) {
  switch (type) {
    case MessageBox::kWarning:
      return {u"!", {0.93f, 0.62f, 0.13f, 1}};
    case MessageBox::kError:
      return {u"×", {0.83f, 0.27f, 0.25f, 1}};
    case MessageBox::kYesNo:
    case MessageBox::kYesNoCancel:
      return {u"?", {0.27f, 0.48f, 0.76f, 1}};
    default:
      return {u"i", {0.09f, 0.53f, 0.50f, 1}};
  }
}

std::vector<std::u16string> DefaultLabels(int type) {
  const bool asks = type == MessageBox::kYesNo || type == MessageBox::kYesNoCancel;
  if (!asks) return {Words::Say(u"了解", u"OK")};
  std::vector<std::u16string> labels{Words::Say(u"はい", u"Yes"), Words::Say(u"いいえ", u"No")};
  if (type == MessageBox::kYesNoCancel) labels.push_back(Words::Say(u"中止", u"Cancel"));
  return labels;
}

/// The result of a button by its place.
int ResultOf(int type, int place) {
  // Yes, No and Cancel give 4, 8 and 2. Info, warnings and errors give 1 for whichever button;
  // otherwise the place itself is the result, so a fourth label of a yes-no box gives 3.
  constexpr int kOk = 1, kYesNoCancelResults[] = {4, 8, 2};
  if (type >= MessageBox::kInfo && type <= MessageBox::kError) return kOk;
  const bool asks = type == MessageBox::kYesNo || type == MessageBox::kYesNoCancel;
  return asks && place < 3 ? kYesNoCancelResults[place] : place;
}

float HeightOf(const std::vector<std::u16string>& lines, const TextStyle& style) {
  return static_cast<float>(lines.size()) * static_cast<float>(style.size) * BoxStyle::kLineHeight;
}

std::string NameOf(size_t button) {
  return "message box button " + std::to_string(button);
}

}  // namespace

std::vector<MessageBox::Choice> MessageBox::ChoicesOf(int type, const OptionalText& labels) {
  std::vector<Choice> choices;
  const auto add = [&](std::u16string label) {
    choices.push_back({std::move(label), ResultOf(type, static_cast<int>(choices.size()))});
  };
  if (!labels || labels->empty()) {
    for (std::u16string& label : DefaultLabels(type)) add(std::move(label));
    return choices;
  }
  // The last label has no comma after it and ends at the length of the text; begin then steps past
  // that and ends the loop. For "A,B" begin runs 0, 2, 4. "A," gives a second, empty label,
  // because begin may equal the length.
  for (size_t begin = 0; begin <= labels->size();) {
    const size_t end = std::min(labels->size(), labels->find(u',', begin));
    add(labels->substr(begin, end - begin));
    begin = end + 1;
  }
  return choices;
}

// Needs at least one choice, which ChoicesOf provides: both size() - 1 and back() depend on it.
// They read the member choices_, declared earlier, since the parameter has been moved from.
MessageBox::MessageBox(int type, std::u16string title, std::u16string message,
                       std::vector<Choice> choices, size_t focus)
    : type_(type),
      title_(std::move(title)),
      message_(std::move(message)),
      choices_(std::move(choices)),
      focus_(std::min(focus, choices_.size() - 1)),
      result_(choices_.back().result) {}

void MessageBox::Layout() {
  const float width = BoxStyle::CardWidth(kWidth) - 2 * kMargin * BoxStyle::Unit();
  // Lines are broken again only when the width changes; width_ starts at 0, so the first step does
  // it.
  if (width == width_) return;
  width_ = width;
  title_lines_ =
      BoxStyle::Wrap(title_, BoxStyle::Title(), width - 2 * (kBadge + kGap) * BoxStyle::Unit());
  lines_ = BoxStyle::Wrap(message_, BoxStyle::Body(), width);
}

void MessageBox::Answer(const Choice& choice) {
  result_ = choice.result;
  answered_ = true;
}

void MessageBox::HandleKeys() {
  const GuiEvent& event = Gui::Event();
  if (event.kind != GuiEvent::Kind::kKeyDown) return;
  const size_t count = choices_.size();
  const auto is_one_of = [&](std::initializer_list<Key> keys) {
    return std::ranges::find(keys, event.key) != keys.end();
  };
  // Those that the player has for a screen work here, too; Return presses the button itself.
  const bool back = is_one_of({Key::kLeft, Key::kUp, Key::kA, Key::kW}) ||
                    (event.key == Key::kTab && event.shift);
  const bool on = is_one_of({Key::kRight, Key::kDown, Key::kD, Key::kS, Key::kTab});
  // Shift+Tab sets both flags, so back is tested first. Adding count - 1 keeps the unsigned index
  // from wrapping below 0: of 3 choices, 0 goes back to 2.
  if (back || on) focus_ = (focus_ + (back ? count - 1 : 1)) % count;
  // A held key may go on moving the focus but must not answer.
  if (event.repeat) return;
  if (is_one_of({Key::kSpace, Key::kZ})) Answer(choices_[focus_]);
  if (is_one_of({Key::kEscape, Key::kBackspace})) Answer(choices_.back());
}

bool MessageBox::HasButtonsInARow(float width) const {
  const float unit = BoxStyle::Unit();
  const auto count = static_cast<float>(choices_.size());
  // The gaps between the buttons come off first, then one more gap inside each button. At unit 1 a
  // width of 188 with 2 buttons leaves (188 - 8) / 2 - 8 = 82 for a label; a single longer label
  // stacks them all.
  const float room = (width - (count - 1) * kGap * unit) / count - kGap * unit;
  return std::all_of(choices_.begin(), choices_.end(), [&](const Choice& choice) {
    return BoxStyle::Body().Measure(choice.label) <= room;
  });
}

void MessageBox::DrawTitle(const Area& at) const {
  const float unit = BoxStyle::Unit(), size = kBadge * unit, side = size + kGap * unit;
  const Badge badge = BadgeOf(type_);
  BoxStyle::DrawBadge({at.x, at.y, size, size}, badge.sign, badge.color);
  const float first_line = (size - static_cast<float>(BoxStyle::Title().size)) / 2;
  BoxStyle::DrawLines({at.x + side, at.y + first_line, at.width - 2 * side, at.height},
                      title_lines_, BoxStyle::Title());
}

void MessageBox::DrawButtons(Area row) {
  const float gap = kGap * BoxStyle::Unit();
  const bool in_a_row = HasButtonsInARow(row.width);
  const auto count = static_cast<float>(choices_.size());
  Area button{row.x, row.y, in_a_row ? (row.width - (count - 1) * gap) / count : row.width,
              kButtonHeight * BoxStyle::Unit()};
  for (size_t i = 0; i < choices_.size(); ++i) {
    if (BoxStyle::Button(button, choices_[i].label, NameOf(i), i == 0)) Answer(choices_[i]);
    (in_a_row ? button.x : button.y) += gap + (in_a_row ? button.width : button.height);
  }
}

bool MessageBox::Step() {
  Layout();
  HandleKeys();
  // The focus is set after the keys, so that Return goes to the button they moved to.
  Gui::Focus(NameOf(focus_));

  const float unit = BoxStyle::Unit(), margin = kMargin * unit, gap = kGap * unit;
  const float title_height = std::max(kBadge * unit, HeightOf(title_lines_, BoxStyle::Title()));
  const float rows = HasButtonsInARow(width_) ? 1 : static_cast<float>(choices_.size());
  // No gap follows the last button: 3 stacked ones take 3 * 34 - 8 = 94 units. DrawButtons makes
  // the same choice of layout from the same width, so the height fits.
  const float buttons_height = rows * (kButtonHeight * unit + gap) - gap;
  const float text_height = HeightOf(lines_, BoxStyle::Body());
  const float around = 2 * margin + title_height + buttons_height + gap * 3;
  const float visible =
      std::min(text_height, static_cast<float>(Screen::Height()) - 2 * margin - around);

  const Area card =
      BoxStyle::DrawCard(width_ + 2 * margin, around + visible, margin + title_height + gap / 4);
  const float left = card.x + margin;
  DrawTitle({left, card.y + margin, width_, title_height});
  const Area text{left, card.y + margin + title_height + gap, width_, visible};
  scroll_.Update(text, text_height);
  Gui::BeginGroup(text);
  BoxStyle::DrawLines({0, -scroll_.Offset(), width_, text_height}, lines_, BoxStyle::Body());
  Gui::EndGroup();
  scroll_.DrawBar();
  DrawButtons({left, text.Bottom() + gap * 2, width_, buttons_height});
  return answered_;
}

}  // namespace host
