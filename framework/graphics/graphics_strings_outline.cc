/*
 * Draws a text several times in another colour, as an outline or a shadow, and then once more on
 * top in the current colour. The string methods translate first and go through DrawWithCopies,
 * which picks TextLayout or DrawLine; the box methods go through DrawTextWithCopies. Both hand a
 * callback to DrawCopies, whose colour scope ends before the final draw. The callback must
 * therefore read color_ when it runs and not capture its value beforehand.
 */
#include <algorithm>
#include <array>
#include <span>

#include "framework/graphics/graphics.h"
#include "framework/graphics/graphics_scopes.h"
#include "framework/graphics/text/text_layout.h"
#include "framework/lang/language.h"
#include "framework/platform/application_screen.h"
#include "framework/settings/display_metrics.h"

namespace velmo::loom {
namespace {

constexpr std::array<host::Vector2, 8> kAround{
    {{-1, -1}, {0, -1}, {1, -1}, {-1, 0}, {1, 0}, {-1, 1}, {0, 1}, {1, 1}}};
constexpr std::array<host::Vector2, 3> kBelow{{{1, 0}, {0, 1}, {1, 1}}};

/// Where pixels are small a ring less does.
int GetScreenQuality() {
  const ApplicationScreen* const app = ApplicationScreen::GetScreen();
  const float scale = app ? app->GetScaleRatio(false) : 100;
  // 320 DPI, scale 200 and outline width 1 give 160, which is above 150, so the quality drops by
  // one. The floor of 0 still leaves a ring, as DrawStringBold adds 1.
  const float density =
      static_cast<float>(DisplayMetrics::DensityDPI()) * 100 / scale / Graphics::GetOutlineWidth();
  const int quality = Graphics::GetOutlineQuality();
  return density > 150 ? std::max(quality - 1, 0) : quality;
}

}  // namespace

/// Copies of a text that make its outline or its shadow, in rings up to the outline width.
struct Graphics::Copies {
  // Has to view kAround itself for an outline: DrawCopies compares the address, not the contents.
  std::span<const host::Vector2> directions;
  // One more than the quality, so quality 0 still draws a ring.
  int rings;

  static Copies Outline() { return {kAround, outlineQuality_ + 1}; }
  static Copies Shadow() { return {kBelow, outlineQuality_ + 1}; }
};

template <typename Draw>
void Graphics::DrawCopies(const Copies& copies, float x, float y, int color, Draw draw) {
  const ColorScope scope(*this, color);
  const TextLayout::Backdrop backdrop;
  // A single draw with fontTextureBold_ set replaces all the rings of an outline. A shadow takes
  // the loop even with a font texture.
  if (font_.IsUseFontTexture() && copies.directions.data() == kAround.data()) {
    const ValueScope outlined(fontTextureBold_, true);
    draw(x, y);
    return;
  }
  for (int ring = 1; ring <= copies.rings; ++ring) {
    // The last ring lies at the full outline width: width 2 with 2 rings gives distances 1 and 2,
    // which makes 16 draws for an outline and 6 for a shadow.
    const float distance =
        outlineWidth_ * static_cast<float>(ring) / static_cast<float>(copies.rings);
    for (const host::Vector2& to : copies.directions) {
      const ValueScope shifted(copyShift_, {distance * to.x, distance * to.y});
      draw(x, y);
    }
  }
}

void Graphics::DrawWithCopies(const Copies& copies, const TextFormat& lf, const SharedText& text,
                              float x, float y, int color, int anchor, bool layout) {
  const FormatScope format(*this, lf, x, y, anchor);
  // Lowered once, ahead of the copies, so that they and the text on top share one base.
  y += format.Lowering(anchor);
  const auto draw = [&](float atX, float atY) {
    if (layout || NeedsLayout(text)) {
      TextLayout::Draw(*this, text, atX, atY, color_, anchor);
    } else {
      DrawLine(text, atX, atY, anchor);
    }
  };
  DrawCopies(copies, x, y, color, draw);
  draw(x, y);
}

void Graphics::DrawStringBold(std::u16string_view str, float x, float y, int color, int anchor) {
  DrawStringBold({}, str, x, y, color, anchor);
}

void Graphics::DrawStringBold(const TextFormat& lf, std::u16string_view str, float x, float y,
                              int color, int anchor) {
  const SharedText text = Language::TranslateText(str);
  const bool layout = HasMarkup(text);
  // Only text without markup takes the density of the screen into account.
  const int quality = layout ? outlineQuality_ : GetScreenQuality();
  DrawWithCopies({kAround, quality + 1}, lf, text, x, y, color, anchor, layout);
}

void Graphics::DrawStringBold2(std::u16string_view str, float x, float y, int color, int anchor) {
  DrawStringBold2({}, str, x, y, color, anchor);
}

void Graphics::DrawStringBold2(const TextFormat& lf, std::u16string_view str, float x, float y,
                               int color, int anchor) {
  // The last argument forces TextLayout even for plain text, and the outline keeps its full
  // quality, where DrawStringBold may drop a ring.
  DrawWithCopies(Copies::Outline(), lf, Language::TranslateText(str), x, y, color, anchor, true);
}

void Graphics::DrawStringShadow(std::u16string_view str, float x, float y, int color, int anchor) {
  DrawStringShadow({}, str, x, y, color, anchor);
}

void Graphics::DrawStringShadow(const TextFormat& lf, std::u16string_view str, float x, float y,
                                int color, int anchor) {
  const SharedText text = Language::TranslateText(str);
  DrawWithCopies(Copies::Shadow(), lf, text, x, y, color, anchor, HasMarkup(text));
}

void Graphics::DrawStringShadow2(std::u16string_view str, float x, float y, int color, int anchor) {
  DrawStringShadow2({}, str, x, y, color, anchor);
}

void Graphics::DrawStringShadow2(const TextFormat& lf, std::u16string_view str, float x, float y,
                                 int color, int anchor) {
  DrawWithCopies(Copies::Shadow(), lf, Language::TranslateText(str), x, y, color, anchor, true);
}

float Graphics::DrawTextWithCopies(const Copies& copies, const TextFormat& lf,
                                   std::u16string_view str, float x, float y, float width,
                                   int color, int anchor) {
  int placing = anchor & VERTICAL_ANCHORS ? anchor : anchor | ANCHOR_MIDDLE;
  const FormatScope format(*this, lf, x, y, placing);
  y += format.Lowering(anchor);
  // The box is one line of the font high, and isn't shrunk to the width as in DrawText.
  const int height = font_.GetHeight();
  if (anchor & ANCHOR_MIDDLE) {
    // Halved as a whole number: a height of 15 lifts the box by 7, not 7.5.
    y -= static_cast<float>(height / 2);
  } else if (anchor & ANCHOR_BOTTOM) {
    y -= static_cast<float>(height);
  }
  const auto draw = [&](float atX, float atY) {
    return TextLayout::Draw(*this, str, atX, atY, width, static_cast<float>(height), color_,
                            lineSpacing_, placing)
        .Width;
  };
  DrawCopies(copies, x, y, color, draw);
  // The width returned is that of the text on top; what the copies return is ignored.
  return draw(x, y);
}

float Graphics::DrawTextBold(std::u16string_view str, float x, float y, float width, int color,
                             int anchor) {
  return DrawTextBold({}, str, x, y, width, color, anchor);
}

float Graphics::DrawTextBold(const TextFormat& lf, std::u16string_view str, float x, float y,
                             float width, int color, int anchor) {
  return DrawTextWithCopies(Copies::Outline(), lf, str, x, y, width, color, anchor);
}

float Graphics::DrawTextShadow(std::u16string_view str, float x, float y, float width, int color,
                               int anchor) {
  return DrawTextShadow({}, str, x, y, width, color, anchor);
}

float Graphics::DrawTextShadow(const TextFormat& lf, std::u16string_view str, float x, float y,
                               float width, int color, int anchor) {
  // A negative width reaches left: x 50 with width -20 becomes a box from 30 that is 20 wide.
  return DrawTextWithCopies(Copies::Shadow(), lf, str, x + std::min(width, 0.0f), y,
                            std::abs(width), color, anchor);
}

}  // namespace velmo::loom
