/*
 * Draws a text into a box hung from a point by its anchor, and finds the size or width that fits
 * by shrinking a copy of the font, so the search leaves font_ as it is.
 */
#include <algorithm>
#include <cmath>

#include "framework/graphics/graphics.h"
#include "framework/graphics/graphics_scopes.h"
#include "framework/graphics/text/text_layout.h"

namespace velmo::loom {

float Graphics::DrawText(std::u16string_view str, float x, float y, float width, int anchor) {
  return DrawText({}, str, x, y, width, anchor);
}

float Graphics::DrawText(const TextFormat& lf, std::u16string_view str, float x, float y,
                         float width, int anchor) {
  int placing = anchor & VERTICAL_ANCHORS ? anchor : anchor | ANCHOR_MIDDLE;
  // A negative width reaches left from x: x 100 with width -40 becomes x 60 with width 40.
  x += std::min(width, 0.0f);
  width = std::abs(width);
  const FormatScope format(*this, lf, x, y, placing);
  y += format.Lowering(anchor);
  auto height = static_cast<float>(font_.GetHeight());
  if (anchor & (ANCHOR_MIDDLE | ANCHOR_BOTTOM)) {
    // The box is as low as the text will be, and hangs from the point by its own height.
    height = static_cast<float>(GetFittingSize(str, width));
    placing &= ~(anchor & ANCHOR_MIDDLE ? ANCHOR_MIDDLE : ANCHOR_BOTTOM);
    y -= anchor & ANCHOR_MIDDLE ? height * 0.5f : height;
  }
  return TextLayout::Draw(*this, str, x, y, width, height, color_, lineSpacing_, placing).Width;
}

// Counts down until the text fits or the size is 3, so a text that never fits gives 3. A font that
// starts below 4 keeps its size.
int Graphics::GetFittingSize(std::u16string_view text, float width) const {
  Font font = font_;
  int size = font.GetHeight();
  width += font.GetTrailingGap();
  while (size >= 4 && width < static_cast<float>(font.StringWidth(text))) font.SetHeight(--size);
  return size;
}

float Graphics::TextWidth(std::u16string_view str, float width) {
  return TextWidth({}, str, width);
}

float Graphics::TextWidth(const TextFormat& lf, std::u16string_view str, float width) {
  const FormatScope format(*this, lf);
  width = std::abs(width);
  float taken = font_.StringWidthF(str);
  Font font = font_;
  // A text that fits at once skips the loop and keeps its fractional width. The last size tried is
  // 4, so the result can still exceed `width`.
  for (int size = font.GetHeight(); size >= 4 && taken > width; --size) {
    font.SetHeight(size);
    taken = static_cast<float>(font.StringWidth(str));
  }
  return taken;
}

}  // namespace velmo::loom
