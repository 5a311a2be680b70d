#pragma once

#include <cstdint>
#include <vector>

#include "host/font/font.h"

namespace host {

/// One glyph drawn in grey: how much of each pixel it covers.
struct GlyphBitmap {
  int width = 0, height = 0;
  int left = 0, top = 0;          // of the bitmap, from the pen position on the baseline, y upwards
  std::vector<uint8_t> coverage;  // rows from the top

  /// `outline` is how far the glyph grows on every side, in pixels. Empty for blank glyphs.
  static GlyphBitmap Draw(const PlacedGlyph& glyph, int pixel_size, FontStyle style,
                          int outline = 0);
};

}  // namespace host
