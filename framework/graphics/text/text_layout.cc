/*
 * Turns a text into positioned blocks and finds the font size at which they fit the box. SetText
 * fills in the placeholders, SetFilledText translates and parses the result into markup_, and
 * MakeTextBlocks runs a Builder over that markup, with a font one smaller for as long as IsFitting
 * says no. The Builder writes textBlocks_, textWidth_ and overArea_ straight into the layout,
 * where the size getters find them. Box, font and anchor therefore have to be set before the text.
 * Icon blocks point into markup_.items, so new markup needs new blocks at once.
 */
#include "framework/graphics/text/text_layout.h"

#include <algorithm>

#include "framework/graphics/graphics.h"
#include "framework/graphics/text/text_layout_builder.h"
#include "framework/lang/code_text.h"
#include "framework/lang/language.h"
#include "framework/platform/application_screen.h"
#include "framework/util/profiler.h"
#include "framework/util/text/string_util.h"

namespace velmo::loom {
namespace {

/// Page breaks stand on lines of their own.
std::u16string SeparatePages(std::u16string text) {
  constexpr std::u16string_view kPage = u"<ff>", kLine = u"<br>";
  if (text.find(u"<ff>") == text.npos && text.find(u"<FF>") == text.npos) return text;
  text = StringUtil::Replace(text, u"<FF>", kPage);
  const std::vector<std::u16string> pages = StringUtil::Split(text, kPage, false, true, false);
  std::u16string result;
  // With "a" and "b" on either side of a page break, the result is a, line break, page break, line
  // break, b. Line breaks that are there already aren't doubled.
  for (const std::u16string& page : pages) {
    const std::u16string_view end =
        std::u16string_view(page).substr(page.size() - std::min(page.size(), kLine.size()));
    const bool begins = StartsWithCode(page, kLine) || page.starts_with(u'\n');
    const bool ends = StartsWithCode(end, kLine) || page.ends_with(u'\n');
    if (&page != &pages.front()) result.append(kPage).append(begins ? u"" : kLine);
    result += page;
    if (&page != &pages.back() && !ends) result += kLine;
  }
  return result;
}

}  // namespace

TextLayout::TextLayout() : TextLayout(!Language::Japanese(), true) {}

TextLayout::TextLayout(bool autoScale, bool localizeFontEnable)
    : autoScale_(autoScale), localizeFontEnable_(localizeFontEnable) {
  Init();
}

void TextLayout::Init() {
  SetFont(Font());
  color_ = Graphics::BLACK;
  text_.clear();
  textBlocks_.clear();
  length_ = 0;
  width_ = height_ = -1;
  multiLine_ = true;
  format_ = false;
  lineSpace_ = Graphics::GetLineSpace();
  anchor_ = Graphics::ANCHOR_LEFT | Graphics::ANCHOR_TOP;
  textWidth_ = 0;
  speed_ = 1000;
  const ApplicationScreen* const app = ApplicationScreen::GetScreen();
  scaleRatio_ = app ? app->GetScaleRatio(false) : 100;
  Reset();
}

void TextLayout::SetSize(float w, float h) {
  width_ = w;
  height_ = h;
}

void TextLayout::SetFont(const Font& font) {
  font_ = font;
  adjustFontSize_ = false;
}

void TextLayout::SetFontSize(int size) {
  font_.SetSize(size, true);
  adjustFontSize_ = false;
}

void TextLayout::SetText(std::u16string_view text) {
  SetFilledText(Replace(text));
}

void TextLayout::SetFilledText(std::u16string text) {
  if (auto wording = Language::TranslateConsoleText(text)) text = *std::move(wording);
  text_ = SeparatePages(std::move(text));
  Reset();
  // The language's scale is taken out of font_ just once: adjustFontSize_ then keeps the next text
  // from doing it again, until SetFont or SetFontSize brings a new size.
  font_ = GetBaseFont();
  adjustFontSize_ = adjustFontSize_ || multiLine_;

  markup_ = Markup::Parse(Language::UnicodeToChanakya(Language::TranslateText(text_)));
  MakeTextBlocks();
}

/// Texts of several lines are set in the size that was asked for, whatever the language's scale.
Font TextLayout::GetBaseFont() const {
  Font font = font_;
  if (adjustFontSize_ || !multiLine_) return font;
  // A height of 16 at a font scale of 80 becomes 1600 / 80 = 20.
  font.SetHeight(font.GetHeight() * 100 / font.GetFontScale());
  return font;
}

Font TextLayout::GetLocalizedFont(Font font) const {
  if (localizeFontEnable_ && font.IsNeedLocalizeScale()) font.SetHeight(font.GetLocalizeScale());
  font.UpdateFontScale();
  return font;
}

void TextLayout::MakeTextBlocks() {
  const auto sample = Profiler::BeginSample("makeTextBlocks");
  font_.SetLight(HasSeveralLines());
  const Font asked = GetLocalizedFont(font_);
  requestFontSize_ = asked.GetHeight();
  Builder(*this, asked).Build();
  Font font = font_;
  // Shrinks a copy, so that font_ keeps the size that was asked for. Size 1 ends the loop even if
  // the text still sticks out.
  while (font.GetHeight() > 1 && !IsFitting()) {
    font.SetHeight(font.GetHeight() - 1);
    Builder(*this, GetLocalizedFont(font)).Build();
  }
  // A text of several lines that is too tall even then stretches the box.
  if (!IsFitting() && multiLine_) height_ = static_cast<float>(GetHeight());
  length_ = 0;
  for (const TextBlock& block : textBlocks_) length_ += block.Steps();
}

/// Or would have room for them: a short text looks like the long ones that share its place.
bool TextLayout::HasSeveralLines() const {
  return multiLine_ && height_ >= static_cast<float>(2 * font_.GetHeight() + lineSpace_);
}

bool TextLayout::IsFitting() const {
  // Without a height nothing shrinks, not even a single line that is too wide.
  if (!autoScale_ || height_ <= 0) return true;
  if (multiLine_) return height_ + 1 >= static_cast<float>(GetHeight());
  return width_ <= 0 || width_ + font_.GetTrailingGap() >= textWidth_;
}

std::u16string_view TextLayout::LettersOf(const TextBlock& block, int64_t steps) const {
  auto length = static_cast<size_t>(std::min<int64_t>(steps, block.Steps()));
  const auto letters = std::u16string_view(markup_.letters).substr(block.start, block.length);
  const bool inPair =
      length < letters.size() && letters[length] >= 0xDC00 && letters[length] < 0xE000;
  // A step may end between the halves of a surrogate pair. The first half then waits for the next
  // step, as it can't be drawn alone.
  return letters.substr(0, inPair && length > 0 ? length - 1 : length);
}

int TextLayout::GetHeight() const {
  float height = 0;
  for (const TextBlock& block : textBlocks_) {
    if (block.icon) continue;
    // Adding 0.9 before the cut rounds up all but tiny fractions: 40.5 gives 41, but 40.05 gives
    // 40.
    height = std::max(height, block.y + static_cast<float>(block.font.GetHeight()) + 0.9f);
  }
  return static_cast<int>(height);
}

int TextLayout::GetLineHeight() const {
  if (!textBlocks_.empty()) return textBlocks_.front().font.GetHeight();
  return GetLocalizedFont(GetBaseFont()).GetHeight();
}

void TextLayout::AdjustSize() {
  const auto step = static_cast<float>(GetLineStep()), space = static_cast<float>(lineSpace_);
  // The last line has no space below it, hence the space added first. With lines of 20, a space of
  // 4 and a height of 100, 104 / 24 leaves 4 lines, or 96 - 4 = 92.
  height_ = step * std::trunc((height_ + space) / step) - space;
}

int TextLayout::GetRenderingFontSize() const {
  return textBlocks_.empty() ? -1 : textBlocks_.front().font.GetHeight();
}

int TextLayout::GetRenderingRequestFontSize() const {
  return textBlocks_.empty() ? -1 : requestFontSize_;
}

}  // namespace velmo::loom
