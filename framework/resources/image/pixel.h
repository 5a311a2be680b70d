/*
 * Repacks colours between ints and the host's pixel struct, reverses the order of rows and
 * translates image settings into the host's enums. `Converted` applies a conversion, such as one
 * of the colour functions here, to a whole container.
 */
#pragma once

#include <algorithm>
#include <cstdint>
#include <vector>

#include "framework/resources/image/image.h"

namespace velmo::loom {

// Between the colours and codes of pictures (0xAARRGGBB, rows from the top) and those of textures.

inline host::Rgba ArgbToPixel(int argb) {
  return {static_cast<uint8_t>(argb >> 16), static_cast<uint8_t>(argb >> 8),
          static_cast<uint8_t>(argb), static_cast<uint8_t>(argb >> 24)};
}

inline host::Rgba RgbToPixel(int rgb) {
  // The top byte is overwritten, so 0x00123456 and 0x80123456 both become the opaque {0x12, 0x34,
  // 0x56, 0xFF}.
  return ArgbToPixel(rgb | static_cast<int>(0xFF000000));
}

inline int PixelToRgb(host::Rgba pixel) {
  return pixel.r << 16 | pixel.g << 8 | pixel.b;
}

inline int PixelToArgb(host::Rgba pixel) {
  return pixel.a << 24 | PixelToRgb(pixel);
}

template <typename From, typename Convert>
auto Converted(const From& from, Convert convert) {
  std::vector<decltype(convert(*from.begin()))> to(from.size());
  std::transform(from.begin(), from.end(), to.begin(), convert);
  return to;
}

/// Turns rows from the top into rows from the bottom and back.
inline std::vector<host::Rgba> FlipRows(std::vector<host::Rgba> pixels, int width, int height) {
  // The two indexes meet in the middle: of three rows, 0 and 2 swap and 1 stays. `pixels` must
  // hold `width` * `height` entries.
  for (int top = 0, bottom = height - 1; top < bottom; ++top, --bottom) {
    const auto row = pixels.begin() + top * width;
    std::swap_ranges(row, row + width, pixels.begin() + bottom * width);
  }
  return pixels;
}

inline host::PixelFormat ToPixelFormat(Image::Format format) {
  // The cast goes by number, so both enums must keep matching values.
  return static_cast<host::PixelFormat>(format == Image::Format::Default ? Image::DEFAULT_FORMAT
                                                                         : format);
}

inline host::Filter ToHostFilter(Image::Filter filter) {
  return static_cast<host::Filter>(filter == Image::Filter::Default ? Image::DEFAULT_FILTER
                                                                    : filter);
}

}  // namespace velmo::loom
