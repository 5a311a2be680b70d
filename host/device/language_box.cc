/*
 * Lets the player pick a language, or an action for translators, from a scrolling list. The
 * constructor lays out the rows, languages first; Step is then called for one GUI event after
 * another until it returns true. Keys and clicks end in Choose, which either stores the row and
 * finishes or opens an InputBox for an address. While that box exists, StepAddress handles the
 * steps and the list rests. Result packs what was stored, so it is to be read once the box is
 * done.
 */
#include "host/device/language_box.h"

#include <algorithm>
#include <array>
#include <utility>

#include "host/base/text.h"
#include "host/device/box_style.h"
#include "host/device/packed_list.h"
#include "host/device/words.h"
#include "host/window/screen.h"

namespace host {
namespace {

// In units.
constexpr float kWidth = 200, kMargin = 14, kGap = 8, kRowHeight = 23, kButtonHeight = 26;
constexpr const char* kBack = "language box back";
constexpr const char* kList = "language box list";

// What the device answers in place of a language's number.
constexpr const char16_t *kDownload = u"-1", *kTemplate = u"-2", *kHelp = u"-3";

std::string NameOf(size_t row) {
  return "language box row " + std::to_string(row);
}

}  // namespace

// languages_ and current_ are declared before focus_, so they are ready when it is computed from
// them. A negative current counts as 0, and one past the end puts the focus on the download row,
// which follows the languages in every mode: with 3 languages and current 7, focus_ is 3.
LanguageBox::LanguageBox(const std::vector<std::u16string>& languages, int current,
                         const OptionalText& location, int mode)
    : languages_(languages.size()),
      current_(static_cast<size_t>(std::max(0, current))),
      location_(location.value_or(u"https://")),
      focus_(std::min(current_, languages_)) {
  for (const std::u16string& language : languages) {
    // The size is read before the row goes in, so the first language answers 0 and the second 1.
    rows_.push_back({language, ToUtf16(std::to_string(rows_.size())), std::nullopt});
  }
  rows_.push_back(
      {Words::Say(u"言語パックをダウンロード", u"Download a language pack"), kDownload, {}});
  if (!(mode & kWithoutTemplates)) {
    rows_.push_back(
        {Words::Say(u"翻訳を作る（日本語から）", u"Translate from Japanese"), kTemplate, u"ja"});
    rows_.push_back(
        {Words::Say(u"翻訳を作る（英語から）", u"Translate from English"), kTemplate, u"en"});
  }
  if (!(mode & (kWithoutTemplates | kWithoutHelp))) {
    rows_.push_back({Words::Say(u"言語パックについて", u"About language packs"), kHelp, {}});
  }
  if (mode & kAskAddress) AskAddress();
}

std::u16string LanguageBox::Result() const {
  return PackList(std::array{chosen_.answer, chosen_.detail});
}

void LanguageBox::AskAddress() {
  address_ = std::make_unique<InputBox>(Device::InputPanel{
      .title = Words::Say(u"言語パックのアドレス", u"Address of the language pack"),
      .text = location_,
      .positive = Words::Say(u"ダウンロード", u"Download"),
      .negative = Words::Say(u"戻る", u"Back")});
}

void LanguageBox::Choose(const Row& row) {
  if (row.answer == kDownload) return AskAddress();
  chosen_ = row;
  done_ = true;
}

void LanguageBox::Answer(const OptionalText& language) {
  chosen_.answer = language;
  done_ = true;
}

// Leaving the address box brings the list back with done_ still false. The text is kept either
// way, so that the next AskAddress starts with it, and it must be copied before reset destroys the
// box.
void LanguageBox::StepAddress() {
  if (!address_->Step()) return;
  if (address_->IsAccepted()) {
    chosen_ = {u"", kDownload, address_->Text()};
    done_ = true;
  }
  location_ = address_->Text();
  address_.reset();
}

void LanguageBox::HandleKeys() {
  const GuiEvent& event = Gui::Event();
  if (event.kind != GuiEvent::Kind::kKeyDown) return;
  const size_t count = rows_.size();
  // Adding count - 1 instead of subtracting 1 keeps the unsigned index from wrapping below 0: of 7
  // rows, 0 goes to 6.
  if (event.key == Key::kUp) focus_ = (focus_ + count - 1) % count;
  if (event.key == Key::kDown) focus_ = (focus_ + 1) % count;
  shows_focus_ |= event.key == Key::kUp || event.key == Key::kDown;
  if (event.key == Key::kTab) Gui::Focus(Gui::Focused() == kBack ? kList : kBack);
  if (event.key == Key::kReturn && !event.repeat && Gui::Focused() == kList) Choose(rows_[focus_]);
  // chosen_ keeps its absent texts here, so Result gives a lone comma.
  if (event.key == Key::kEscape && !event.repeat) done_ = true;
}

void LanguageBox::DrawRow(const Area& at, size_t index) {
  const float unit = BoxStyle::Unit();
  const bool has_focus = index == focus_ && Gui::Focused() == kList;
  if (has_focus || Gui::IsPressed(NameOf(index)) || Gui::IsHovered(at)) {
    const float strength = has_focus ? 0.14f : 0.07f;
    BoxStyle::DrawMark(at, strength);
  }
  const TextStyle style = index == current_    ? BoxStyle::Strong()
                          : index < languages_ ? BoxStyle::Body()
                                               : BoxStyle::Small();
  const auto size = static_cast<float>(style.size);
  const float mark = 5 * unit;
  if (index == current_ && index < languages_) {
    BoxStyle::DrawMark({at.x + 7 * unit, at.y + (at.height - mark) / 2, mark, mark}, 1);
  }
  Gui::Label({at.x + 20 * unit, at.y + (at.height - size) / 2, at.width, size}, rows_[index].label,
             style);
}

/// The languages come first; a gap parts them from the rest.
float LanguageBox::TopOf(size_t index) const {
  // An index one past the last row gives the height of the contents: 3 languages and 4 more rows
  // take 7 * 23 + 8 = 169 units.
  const float row = kRowHeight * BoxStyle::Unit(), gap = kGap * BoxStyle::Unit();
  return static_cast<float>(index) * row + (index < languages_ ? 0 : gap);
}

void LanguageBox::StepList(const Area& at, float whole_height) {
  const float row = kRowHeight * BoxStyle::Unit(), gap = kGap * BoxStyle::Unit();
  scroll_.Update(at, whole_height);
  // The list follows the focus once after a move, so the wheel can scroll away from it. Update has
  // to run first, as Show works with the area it stores.
  if (std::exchange(shows_focus_, false)) scroll_.Show(TopOf(focus_), row);
  Gui::BeginGroup(at);
  Gui::Box({0, TopOf(languages_) - scroll_.Offset() - gap / 2, at.width, 1}, {0, 0, 0, 0.15f});
  for (size_t i = 0; i < rows_.size(); ++i) {
    const Area place{0, TopOf(i) - scroll_.Offset(), at.width, row};
    DrawRow(place, i);
    // A drag that ends on a row must not choose it.
    if (Gui::Click(place, NameOf(i)) && !scroll_.IsDragged()) Choose(rows_[i]);
  }
  Gui::EndGroup();
  scroll_.DrawBar();
}

bool LanguageBox::Step() {
  if (address_) {
    StepAddress();
    return done_;
  }
  if (Gui::Focused() != kBack) Gui::Focus(kList);
  HandleKeys();
  // Return on the download row has just opened the address box, so the list is not drawn.
  if (address_) return false;

  const float unit = BoxStyle::Unit(), margin = kMargin * unit, gap = kGap * unit;
  const float width = BoxStyle::CardWidth(kWidth) - 2 * margin;
  const TextStyle title = BoxStyle::Title();
  const float title_height = static_cast<float>(title.size) * BoxStyle::kLineHeight;
  const float list_height = TopOf(rows_.size());
  const float around = 2 * margin + title_height + 2 * gap + kButtonHeight * unit;
  const float visible =
      std::min(list_height, static_cast<float>(Screen::Height()) - 2 * margin - around);

  const Area card =
      BoxStyle::DrawCard(width + 2 * margin, around + visible, margin + title_height + gap / 4);
  const float left = card.x + margin;
  Gui::Label({left, card.y + margin + gap / 4, width, title_height},
             Words::Say(u"言語", u"Language"), title);
  const Area list{left, card.y + margin + title_height + gap, width, visible};
  StepList(list, list_height);
  const Area back{left, list.Bottom() + gap, width, kButtonHeight * unit};
  if (BoxStyle::Button(back, Words::Say(u"戻る", u"Back"), kBack, false)) done_ = true;
  return done_;
}

}  // namespace host
