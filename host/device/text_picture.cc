/*
 * Renders a line of text into ARGB pixels, packed as bytes. Draw shapes the text, gathers the
 * coverage of its glyphs in a buffer with one byte per pixel, and colours that at the end, so
 * overlapping glyphs do not add up. Measure shares SizeOf with it, so its numbers match a picture
 * without an outline as long as neither side exceeds kLongestSide.
 */
#include "host/device/text_picture.h"

#include <algorithm>
#include <bit>
#include <cmath>
#include <cstdint>
#include <vector>

#include "host/font/font.h"
#include "host/font/glyph_bitmap.h"

namespace host {
namespace {

constexpr int kLongestSide = 4096;

struct Size {
  float width, height;
};

Size SizeOf(const ShapedText& line, int pixel_size) {
  const auto size = static_cast<float>(pixel_size);
  return {std::ceil(line.width * size), std::ceil(size * 1.25f)};
}

void Append(Bytes& bytes, uint32_t number) {
  for (int shift = 24; shift >= 0; shift -= 8)
    bytes.push_back(static_cast<uint8_t>(number >> shift));
}

/// Puts a glyph into the picture; where glyphs overlap the stronger coverage stays.
void Stamp(std::vector<uint8_t>& picture, int width, int height, const GlyphBitmap& glyph, int x,
           int y) {
  // Rows and columns outside the picture are skipped: a glyph at y = -3 starts with its row 3.
  for (int row = std::max(0, -y); row < std::min(glyph.height, height - y); ++row) {
    for (int column = std::max(0, -x); column < std::min(glyph.width, width - x); ++column) {
      uint8_t& pixel = picture[static_cast<size_t>((y + row) * width + x + column)];
      pixel = std::max(pixel, glyph.coverage[static_cast<size_t>(row * glyph.width + column)]);
    }
  }
}

}  // namespace

Bytes TextPicture::Draw(std::u16string_view text, int argb, int pixel_size, int outline) {
  const auto font = Font::Load("Fonts/default");
  const ShapedText& line = font->Shape(text);
  const Size size = SizeOf(line, pixel_size);
  // Leaves before a buffer is made, since a text without width has no pixels.
  if (size.width < 1 || pixel_size < 1) return {};
  outline = std::clamp(outline, 0, pixel_size);
  const int width = std::min(kLongestSide, static_cast<int>(size.width) + 2 * outline);
  const int height = std::min(kLongestSide, static_cast<int>(size.height) + 2 * outline);
  const int baseline = outline + static_cast<int>(std::round(font->Baseline(pixel_size)));

  // Glyph positions are shares of the pixel size: 0.5 at size 24 is 12 pixels.
  const auto place = [pixel_size](float share) {
    return static_cast<int>(std::round(share * static_cast<float>(pixel_size)));
  };
  std::vector<uint8_t> coverage(static_cast<size_t>(width) * static_cast<size_t>(height));
  for (const PlacedGlyph& placed : line.glyphs) {
    const GlyphBitmap glyph = GlyphBitmap::Draw(placed, pixel_size, FontStyle::kNormal, outline);
    // A glyph's y counts upwards from the baseline while the picture's rows count down, hence the
    // minus.
    Stamp(coverage, width, height, glyph, outline + place(placed.x) + glyph.left,
          baseline - place(placed.y) - glyph.top);
  }

  Bytes picture;
  picture.reserve(8 + 4 * coverage.size());
  Append(picture, static_cast<uint32_t>(width));
  Append(picture, static_cast<uint32_t>(height));
  const auto color = static_cast<uint32_t>(argb);
  for (const uint8_t covered : coverage) {
    // Coverage scales the alpha alone and leaves the colour as it is: alpha 128 with coverage 128
    // gives 128 * 128 / 255 = 64.
    Append(picture, (color >> 24) * covered / 255 << 24 | (color & 0xFFFFFF));
  }
  return picture;
}

Bytes TextPicture::Measure(std::u16string_view text, int pixel_size) {
  const Size size = SizeOf(Font::Load("Fonts/default")->Shape(text), pixel_size);
  Bytes bytes;
  // The bits of the float go out as they are, not its value turned into an integer.
  Append(bytes, std::bit_cast<uint32_t>(size.width));
  Append(bytes, std::bit_cast<uint32_t>(size.height));
  return bytes;
}

}  // namespace host
