/*
 * Holds a text with its size, colour and style, and draws it, shrunk if it is too wide. The
 * constructors lead to the one that takes text, colour and size; those that were given less mark
 * the missing looks as defaults afterwards. The setters for size, colour and style clear these
 * marks. Drawing doesn't look at the marks; they are for callers to ask about.
 */
#include "framework/graphics/text/text_contents.h"

#include "framework/graphics/graphics.h"

namespace velmo::loom {
namespace {

constexpr int kSmallestSize = 3;  // smaller numbers name the preset sizes
constexpr int kShadowColor = 64 << 24;

}  // namespace

TextContents::TextContents(std::u16string_view text) : TextContents(text, Graphics::BLACK) {
  Set(ColorDefault, true);
}

TextContents::TextContents(std::u16string_view text, int color) : TextContents(text, color, 12) {
  Set(SizeDefault, true);
}

// Starts with the style marked as default; the constructors that take a style clear the mark
// through `SetStyle`.
TextContents::TextContents(std::u16string_view text, int color, int size)
    : Text(text), flag_(StyleDefault), fontSize_(size), color_(color) {}

TextContents::TextContents(std::u16string_view text, int color, Styles style, int color2)
    : TextContents(text, color, style, color2, 12) {
  Set(SizeDefault, true);
}

TextContents::TextContents(std::u16string_view text, int color, Styles style, int color2, int size)
    : TextContents(text, color, size) {
  SetStyle(style);
  // Must follow `SetStyle`, which overwrites `Color2`.
  if (color2 != 0) Color2 = color2;
}

TextContents::TextContents(const Graphics& g, std::u16string_view label)
    : TextContents(label, g.GetColor(), g.GetFont().GetSize()) {}

TextContents::TextContents(const Graphics& g, std::u16string_view label, Styles style, int color2)
    : TextContents(label, g.GetColor(), style, color2, g.GetFont().GetSize()) {}

void TextContents::SetFontSize(int size) {
  fontSize_ = size;
  Set(SizeDefault, false);
}

void TextContents::SetColor(int color) {
  color_ = color;
  Set(ColorDefault, false);
}

TextContents::Styles TextContents::GetStyle() const {
  // Bold wins when both flags are set, though `Draw` then draws the shadow as well.
  return IsBold() ? Styles::Bold : IsShadow() ? Styles::Shadow : Styles::Plain;
}

void TextContents::SetStyle(Styles style) {
  Set(Bold, style == Styles::Bold);
  Set(Shadow, style == Styles::Shadow);
  Set(StyleDefault, false);
  Color2 = IsBold() ? Graphics::BLACK : IsShadow() ? kShadowColor : 0;
}

void TextContents::Draw(Graphics& g, float x, float y, int anchor) const {
  // Only this copy shrinks, so the text keeps its own size for the next draw.
  int size = fontSize_;
  Font font = g.GetFont();
  font.SetSize(size, true);
  // Stops at the smallest size even if the text is still too wide, since lower numbers would
  // select presets. From 12 down to 9, a text without those anchors moves down by 1.5.
  while (WidthMax > 0 && size > kSmallestSize && font.StringWidth(Text) > WidthMax) {
    font.SetSize(--size, true);
    // A smaller text stays on its line.
    if (!(anchor & (Graphics::ANCHOR_MIDDLE | Graphics::ANCHOR_BOTTOM))) y += 0.5f;
  }
  g.PushFont(size);
  if (IsShadow()) {
    // Drawn first, so that the letters cover it; it doesn't use `Color2`.
    g.SetColor(kShadowColor);
    g.DrawString(Text, x + 1, y, anchor);
    g.DrawString(Text, x + 1, y + 1, anchor);
    g.DrawString(Text, x, y + 1, anchor);
  }
  g.SetColor(color_);
  if (IsBold()) {
    g.DrawStringBold(Text, x, y, Color2, anchor);
  } else {
    g.DrawString(Text, x, y, anchor);
  }
  g.PopFont();
}

}  // namespace velmo::loom
