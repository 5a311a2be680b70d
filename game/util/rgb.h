#pragma once

#include <cstdint>

namespace game {

/// A colour by its parts, each from 0 to 255.
struct Rgb {
  int r = 0, g = 0, b = 0;

  /// Of 0xRRGGBB; an alpha above it is dropped.
  static constexpr Rgb Of(int color) {
    return {color >> 16 & 0xFF, color >> 8 & 0xFF, color & 0xFF};
  }
  bool operator==(const Rgb&) const = default;
};

/// An opaque colour as `Graphics::SetColor` takes it.
constexpr int Opaque(int r, int g, int b) {
  return static_cast<int>(0xFF000000U | static_cast<uint32_t>(r << 16 | g << 8 | b));
}
constexpr int Opaque(Rgb color) {
  return Opaque(color.r, color.g, color.b);
}

}  // namespace game
