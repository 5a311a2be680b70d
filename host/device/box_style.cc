/*
 * Draws the parts of the device's boxes and breaks their text into lines. Cards, fields, buttons
 * and marks come from the package's skin, or else are flat shapes in the colours below. Sizes are
 * multiples of `Unit`, which reads the screen at each call, so a layout doesn't outlast a change
 * of the screen's size. Lines from `Wrap` keep to their width only if `DrawLines` gets the same
 * style.
 */
#include "host/device/box_style.h"

#include <unicode/brkiter.h>
#include <unicode/unistr.h>

#include <algorithm>
#include <cmath>
#include <utility>

#include "host/device/box_skin.h"
#include "host/window/screen.h"

namespace host {
namespace {

constexpr Color kCard{1, 1, 1, 1}, kInk{0.16f, 0.18f, 0.22f, 1}, kQuiet{0.91f, 0.93f, 0.95f, 1};
constexpr Color kAccent{0.09f, 0.53f, 0.50f, 1};

// A `share` of 0 gives `a` and 1 gives `b`; the result is opaque whatever their alpha.
Color Blend(const Color& a, const Color& b, float share) {
  const auto mix = [share](float x, float y) { return x + (y - x) * share; };
  return {mix(a.r, b.r), mix(a.g, b.g), mix(a.b, b.b), 1};
}

// Only dressed styles use these; they are null until `SetLetters` is called.
std::shared_ptr<const Font> plain_letters, bold_letters;

// Rounds to whole pixels: 11 units of 1.5 pixels give a size of 17.
TextStyle MakeStyle(float units, FontStyle style) {
  return {.size = static_cast<int>(std::round(units * BoxStyle::Unit())),
          .style = style,
          .color = kInk};
}

TextStyle DressedStyle(const BoxSkin& skin, bool bold, BoxSkin::Ink ink) {
  // Normal even for bold text, since the weight comes from the font chosen next.
  TextStyle style = MakeStyle(12, FontStyle::kNormal);
  style.font = bold ? bold_letters : plain_letters;
  style.color = skin.Of(ink);
  return style;
}

Area Grown(const Area& at, float by) {
  return {at.x - by, at.y - by, at.width + 2 * by, at.height + 2 * by};
}

/// Marks what has the focus of the keyboard.
void DrawFocus(const Area& at, float radius) {
  // Two filled boxes leave a ring: the outer one reaches two widths beyond the area, the inner
  // one, in the card's colour, one. What belongs inside has to be drawn afterwards.
  const float width = std::max(1.0f, std::round(BoxStyle::Unit()));
  Gui::RoundedBox(Grown(at, 2 * width), radius + 2 * width, Blend(kAccent, kCard, 0.35f));
  Gui::RoundedBox(Grown(at, width), radius + width, kCard);
}

/// A line of text in the middle of the area.
void DrawInMiddle(const Area& at, std::u16string_view text, const TextStyle& style) {
  const auto size = static_cast<float>(style.size);
  Gui::Label({at.x, at.y + std::round((at.height - size) / 2), at.width, size}, text, style);
}

/// Where lines may end: between words, and in Japanese almost anywhere.
std::vector<size_t> FindBreaks(std::u16string_view text) {
  UErrorCode error = U_ZERO_ERROR;
  const std::unique_ptr<icu::BreakIterator> breaks(
      icu::BreakIterator::createLineInstance(icu::Locale::getJapanese(), error));
  std::vector<size_t> places;
  if (U_SUCCESS(error)) {
    breaks->setText(icu::UnicodeString(text.data(), static_cast<int32_t>(text.size())));
    // `next` passes over the start and reports the end of the text as the last place, so a text
    // that isn't empty has at least one.
    for (int32_t at = breaks->next(); at != icu::BreakIterator::DONE; at = breaks->next()) {
      places.push_back(static_cast<size_t>(at));
    }
  }
  return places;
}

/// Blanks at the end of a line take no room.
std::u16string_view TrimEnd(std::u16string_view line) {
  // For blanks alone the search gives `npos`, which wraps to 0 with the 1 added, so the line
  // becomes empty.
  return line.substr(0, line.find_last_not_of(u" \u3000") + 1);
}

/// The most characters, at least one, that fit into the width.
size_t Fitting(std::u16string_view text, const TextStyle& style, float width) {
  // The first character isn't measured: one wider than the line must be taken too, or `Wrap` would
  // never advance.
  size_t length = 1;
  while (length < text.size() && style.Measure(text.substr(0, length + 1)) <= width) ++length;
  if (length < text.size() && (text[length] & 0xFC00) == 0xDC00) --length;  // keep pairs together
  return std::max<size_t>(length, 1);
}

}  // namespace

float BoxStyle::Unit() {
  const auto width = static_cast<float>(Screen::Width());
  const auto height = static_cast<float>(Screen::Height());
  // Dressed units are whole, so that every dot of a picture covers equally many pixels: 1920 x
  // 1080 gives 4, from 4.5. Plain boxes get 3.375 there, from 1080 / 320.
  if (BoxSkin::Get()) return std::max(1.0f, std::floor(std::min(width, height) / 240));
  return std::max(1.0f, std::min(width / 240, height / 320));
}

void BoxStyle::SetLetters(std::shared_ptr<const Font> plain, std::shared_ptr<const Font> bold) {
  plain_letters = std::move(plain);
  bold_letters = std::move(bold);
}

TextStyle BoxStyle::Title() {
  const BoxSkin* const skin = BoxSkin::Get();
  if (!skin) return MakeStyle(13, FontStyle::kBold);
  TextStyle style = DressedStyle(*skin, true, BoxSkin::kTitleInk);
  style.alignment = Alignment::kCenter;  // as on the game's own windows
  return style;
}

TextStyle BoxStyle::Body() {
  const BoxSkin* const skin = BoxSkin::Get();
  return skin ? DressedStyle(*skin, false, BoxSkin::kTextInk) : MakeStyle(11, FontStyle::kNormal);
}

TextStyle BoxStyle::Strong() {
  const BoxSkin* const skin = BoxSkin::Get();
  return skin ? DressedStyle(*skin, true, BoxSkin::kTextInk) : MakeStyle(11, FontStyle::kBold);
}
TextStyle BoxStyle::Small() {
  // Dressed letters keep their one size, so small text equals the body there.
  return BoxSkin::Get() ? Body() : MakeStyle(10, FontStyle::kNormal);
}

float BoxStyle::CardWidth(float units) {
  // Keeps 8 units free on either side of a centred card: on a screen 240 units wide, 300 become
  // 224.
  return std::min(units * Unit(), static_cast<float>(Screen::Width()) - 16 * Unit());
}

Area BoxStyle::DrawCard(float width, float height, float title_height) {
  const auto screen_width = static_cast<float>(Screen::Width());
  const auto screen_height = static_cast<float>(Screen::Height());
  const float unit = Unit();
  const Area card{std::round((screen_width - width) / 2), std::round((screen_height - height) / 2),
                  std::round(width), std::round(height)};
  // Comes before the card, which it would dim as well.
  Gui::Box({0, 0, screen_width, screen_height}, {0.05f, 0.07f, 0.1f, 0.5f});
  if (const BoxSkin* const skin = BoxSkin::Get()) {
    // The title stands in the middle of a bar, which takes less room above it than a plain card.
    const float top = 8 * unit, frame = 3 * unit;
    // With a unit of 1 and a title height of 40, the card's picture starts 8 below the top, and
    // the bar starts at 11 and is 29 high, so it ends at 40.
    skin->Draw(BoxSkin::kCard, {card.x, card.y + top, card.width, card.height - top}, unit);
    skin->Draw(
        BoxSkin::kTitle,
        {card.x + frame, card.y + top + frame, card.width - 2 * frame, title_height - top - frame},
        unit);
    // Includes the strip left free at the top, so that positions counted from the card hold for
    // both looks.
    return card;
  }
  const float blur = 14 * unit;
  // The shadow reaches out by 0.6 of the blur at the sides, 0.4 at the top and 0.8 at the bottom,
  // so it seems to fall downwards.
  Gui::RoundedBox({card.x - blur * 0.6f, card.y - blur * 0.4f, card.width + blur * 1.2f,
                   card.height + blur * 1.2f},
                  blur, {0, 0, 0, 0.45f}, Gui::Edge::kSoft);
  Gui::RoundedBox(card, 8 * unit, kCard);
  return card;
}

void BoxStyle::DrawField(const Area& at, bool has_focus) {
  const BoxSkin* const skin = BoxSkin::Get();
  // A plain field has no ground of its own; only the focus shows.
  if (!skin) return has_focus ? DrawFocus(at, 0) : void();
  // Drawn first and 2 units wider than the field, so that it shows around it.
  if (has_focus) skin->Draw(BoxSkin::kMark, Grown(at, 4 * Unit()), Unit());
  skin->Draw(BoxSkin::kField, Grown(at, 2 * Unit()), Unit());
}

void BoxStyle::DrawBadge(const Area& at, std::u16string_view sign, const Color& color) {
  TextStyle style = Title();
  // Needed for plain boxes, whose title style isn't centred.
  style.alignment = Alignment::kCenter;
  if (const BoxSkin* const skin = BoxSkin::Get()) {
    skin->Draw(BoxSkin::kMark, at, Unit());
    style.color = skin->Of(BoxSkin::kTextInk);
  } else {
    Gui::RoundedBox(at, at.width / 2, color);
    style.color = kWhite;
  }
  DrawInMiddle(at, sign, style);
}

void BoxStyle::DrawMark(const Area& at, float strength) {
  Color color = kAccent;
  if (const BoxSkin* const skin = BoxSkin::Get()) color = skin->Of(BoxSkin::kMarkInk);
  // The strength replaces the colour's own alpha, so 0 leaves the row unmarked.
  color.a = strength;
  Gui::RoundedBox(at, BoxSkin::Get() ? 0 : 5 * Unit(), color);
}

void BoxStyle::DrawNote(const Area& at) {
  if (const BoxSkin* const skin = BoxSkin::Get()) return skin->Draw(BoxSkin::kTitle, at, Unit());
  Gui::RoundedBox(at, 12 * Unit(), {0.1f, 0.12f, 0.15f, 0.88f});
}

// Focus, press and click are all looked up by `name`, so two buttons of one name would light up
// together.
bool BoxStyle::Button(const Area& at, std::u16string_view text, std::string_view name, bool main) {
  if (const BoxSkin* const skin = BoxSkin::Get()) {
    if (Gui::Focused() == name) skin->Draw(BoxSkin::kMark, Grown(at, 2 * Unit()), Unit());
    skin->Draw(main ? BoxSkin::kMainButton : BoxSkin::kButton, at, Unit());
    TextStyle style =
        DressedStyle(*skin, true, main ? BoxSkin::kMainButtonInk : BoxSkin::kButtonInk);
    style.alignment = Alignment::kCenter;
    // While the button is pressed, its text sinks by one unit; the picture stays.
    DrawInMiddle({at.x, at.y + (Gui::IsPressed(name) ? Unit() : 0), at.width, at.height}, text,
                 style);
    return Gui::Click(at, name);
  }
  const float radius = 6 * Unit();
  if (Gui::Focused() == name) DrawFocus(at, radius);
  Color face = main ? kAccent : kQuiet;
  if (Gui::IsPressed(name)) {
    face = Blend(face, kInk, 0.25f);
  } else if (Gui::IsHovered(at)) {
    // Under the pointer the main button turns lighter and the others darker.
    face = Blend(face, main ? kCard : kInk, 0.08f);
  }
  Gui::RoundedBox(at, radius, face);
  TextStyle style = Body();
  style.alignment = Alignment::kCenter;
  if (main) style.color = kWhite;
  // Leaves 3 units on either side. The text shrinks to fit, but not below a size of 6, where a
  // long one may still be too wide.
  const float room = at.width - 6 * Unit();
  while (style.size > 6 && style.Measure(text) > room) --style.size;
  const auto size = static_cast<float>(style.size);
  Gui::Label({at.x, at.y + (at.height - size) / 2, at.width, size}, text, style);
  return Gui::Click(at, name);
}

void BoxStyle::DrawLines(const Area& at, const std::vector<std::u16string>& lines,
                         const TextStyle& style) {
  const float step = static_cast<float>(style.size) * kLineHeight;
  float top = at.y;
  for (const std::u16string& line : lines) {
    Gui::Label({at.x, top, at.width, step}, line, style);
    top += step;
  }
}

// Takes the paragraphs one by one and ends each line at the last place that fits. With room for
// five equal letters, "abc defghij" has places at 4 and 11: "abc" comes first, then `Fitting` cuts
// "defgh" at 9, and "ij" is left.
std::vector<std::u16string> BoxStyle::Wrap(std::u16string_view text, const TextStyle& style,
                                           float width) {
  std::vector<std::u16string> lines;
  while (true) {
    // Without a line feed `find` gives `npos`, and the end of the text is taken.
    const size_t end = std::min(text.size(), text.find(u'\n'));
    const std::u16string_view paragraph = text.substr(0, end);
    const std::vector<size_t> breaks = FindBreaks(paragraph);
    size_t begin = 0;
    // Runs at least once, so that an empty paragraph still gives an empty line.
    do {
      size_t next = begin;
      for (const size_t place : breaks) {
        if (place <= begin) continue;
        // Measured without the blanks at its end, or a word that just fits would move to the next
        // line.
        if (style.Measure(TrimEnd(paragraph.substr(begin, place - begin))) > width) break;
        next = place;
      }
      // No place fits, as in a long word, so the line is cut between characters.
      if (next == begin && begin < end) {
        next += Fitting(paragraph.substr(begin), style, width);
      }
      lines.emplace_back(TrimEnd(paragraph.substr(begin, next - begin)));
      begin = next;
    } while (begin < end);
    // A text that ends in a line feed goes round once more: "a" with one gives two lines, the
    // second empty.
    if (end == text.size()) return lines;
    text.remove_prefix(end + 1);
  }
}

}  // namespace host
