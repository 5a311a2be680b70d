/*
 * Works out the final colours of a text from its capture in key colours. `Convert` first makes the
 * blue ground clear, then has a `Painter` measure which rows the letters fill, and at last paints
 * pixel by pixel and lays the result over the shadow cast from two rows above. How much red, white
 * or blue a pixel has tells how much letter, ring or ground it covers, which keeps the edges soft.
 */
#include <algorithm>
#include <cmath>
#include <optional>

#include "framework/forms/graphics_font/graphics_font_pixels.h"
#include "framework/util/math/graph.h"

namespace velmo::loom {
namespace {

/// So much of `b`, the rest of `a`; opaque.
host::Color Mix(const host::Color& a, const host::Color& b, float share) {
  const float rest = 1 - share;
  return {rest * a.r + share * b.r, rest * a.g + share * b.g, rest * a.b + share * b.b, 1};
}

host::Color WithAlpha(host::Color color, float alpha) {
  color.a = alpha;
  return color;
}

host::Color Over(const host::Color& color, const host::Color& shadow) {
  if (shadow.a <= 0 || color.a >= 1) return color;
  // The alphas add up: a colour of alpha 0.25 over a shadow of 0.5 gives a quarter of the colour
  // and alpha 0.75.
  return WithAlpha(Mix(shadow, color, color.a), std::min(shadow.a + color.a, 1.0f));
}

/// The blue ground becomes clear, and what shone through to it translucent black.
host::Color ClearGround(const host::Color& pixel) {
  // Black that covers a quarter of the ground leaves blue at 0.75 and becomes black with alpha
  // 0.25.
  const bool isGround = pixel.r == 0 && pixel.g == 0 && pixel.b > 0 && pixel.a > 0;
  return isGround ? host::Color{0, 0, 0, 1 - pixel.b} : pixel;
}

bool IsPureLetter(const host::Color& pixel) {
  // Blended edge pixels don't count, so that they can't stretch the gradient beyond the full rows.
  return pixel.r >= 1 && pixel.a >= 1 && pixel.g == 0 && pixel.b == 0;
}

host::Color Ease(const host::Color& from, const host::Color& to, int length, int frame,
                 int easing) {
  const auto part = [&](float a, float b) {
    return Graph::Easing(a, b, static_cast<float>(length), static_cast<float>(frame),
                         static_cast<float>(easing));
  };
  return {part(from.r, to.r), part(from.g, to.g), part(from.b, to.b), part(from.a, to.a)};
}

}  // namespace

/// Turns key colours into those of the text.
class FontPixels::Painter {
 public:
  Painter(const FontPixels& source, const FontLook& look)
      : look_(look), outer_(OutlineAt(0)), inner_(OutlineAt(1)) {
    first_ = source.height_;
    for (int y = 0; y < source.height_; ++y) {
      for (int x = 0; x < source.width_; ++x) {
        if (!IsPureLetter(source.At(x, y))) continue;
        first_ = std::min(first_, y);
        last_ = y;
      }
    }
  }

  /// What a pixel drops into the shadow below it; none while it has no alpha.
  host::Color ShadowOf(const host::Color& pixel) const {
    // The alpha of `ShadowColor` isn't used here; it only turns the shadow on in `Convert`.
    // Without an inner ring, blue in an opaque pixel is ground, so 0.25 of it leaves a shadow of
    // 0.75.
    const bool solid = pixel.a >= 1 && inner_.a <= 0;
    return WithAlpha(look_.ShadowColor, solid ? 1 - pixel.b : pixel.a);
  }

  /// None for a colour without a meaning.
  std::optional<host::Color> Paint(const host::Color& pixel, int row) const {
    const auto [r, g, b, a] = pixel;
    const bool single = inner_.a <= 0, plain = single && outer_.a <= 0;
    // Letters come before the grey test, which a pale edge such as (0.75, 0.5, 0.5) would pass
    // too. Over black the letter's share is red itself, over white it is 1 - green.
    if (r > g && a >= 1 && (r > b || plain)) {
      if (plain) return WithAlpha(FillOf(row), r);
      return single ? Mix(outer_, FillOf(row), r) : Mix(inner_, FillOf(row), 1 - g);
    }
    if (r <= 0 && g <= 0 && b <= 0) return WithAlpha(outer_, a);
    if (std::abs(r - g) < 0.5f && std::abs(r - b) < 0.5f) {
      return WithAlpha(single ? outer_ : Mix(outer_, inner_, r), a);
    }
    if (r == g && r < b) return single ? WithAlpha(outer_, 1 - b) : WithAlpha(inner_, g);
    return std::nullopt;
  }

 private:
  host::Color OutlineAt(size_t ring) const {
    return ring < look_.OutlineColors.size() ? look_.OutlineColors[ring] : host::Color{};
  }
  int EasingAt(size_t way) const {
    if (look_.FontColorEasing.empty()) return 0;
    return look_.FontColorEasing[std::min(way, look_.FontColorEasing.size() - 1)];
  }

  host::Color FillOf(int row) const {
    const std::vector<host::Color>& font = look_.FontColors;
    const int rows = last_ - first_ + 1, frame = row - first_;
    if (font.size() < 2) return font.empty() ? host::kBlack : font[0];
    if (font.size() == 2) return Ease(font[0], font[1], rows, frame, EasingAt(0));
    // With letters in rows 10 to 19 `upper` is 5: row 12 is step 2 of 5 from the first colour to
    // the second, row 17 step 2 of 5 from the second to the third.
    const int upper = rows / 2;
    if (frame < upper) return Ease(font[0], font[1], upper, frame, EasingAt(0));
    return Ease(font[1], font[2], rows - upper, frame - upper, EasingAt(1));
  }

  const FontLook& look_;
  const host::Color outer_, inner_;
  int first_ = 0, last_ = 0;  // rows that letters reach
};

FontPixels FontPixels::Convert(const FontLook& look) const {
  constexpr int kShadowDepth = 2;
  FontPixels keys = *this;
  std::ranges::transform(keys.pixels_, keys.pixels_.begin(), ClearGround);
  const Painter painter(keys, look);
  FontPixels result(width_, height_);
  const bool hasShadow = look.ShadowColor.a > 0;
  for (int y = 0; y < height_; ++y) {
    for (int x = 0; x < width_; ++x) {
      host::Color shadow;
      if (hasShadow && y >= kShadowDepth && keys.At(x, y - kShadowDepth).a > 0) {
        shadow = painter.ShadowOf(keys.At(x, y - kShadowDepth));
      }
      const auto color = painter.Paint(keys.At(x, y), y);
      // A pixel without a meaning shows just the shadow.
      result.At(x, y) = color ? Over(*color, shadow) : shadow;
    }
  }
  return result;
}

}  // namespace velmo::loom
