/*
 * Keeps a width and a height together, as Size in whole numbers and as SizeF in floats. ValueType
 * adds the empty mark, equality, text and streaming, and reaches the numbers through Fields.
 */
#pragma once

#include <cstdint>
#include <tuple>

#include "framework/util/geometry/value_type.h"

namespace velmo::loom {

struct Size : ValueType<Size> {
  static const Size Null;
  static constexpr const char16_t* NAMES[] = {u"Width", u"Height"};

  constexpr Size() : Size(0, 0) {}
  constexpr Size(int32_t width, int32_t height, bool empty = false)
      : ValueType(empty), Width(width), Height(height) {}
  /// The numbers only: an empty size stays empty.
  constexpr void Set(int32_t width, int32_t height) { *this = Size(width, height, empty_); }

  // Width comes first here and in NAMES, and so in the stream.
  constexpr auto Fields() { return std::tie(Width, Height); }
  constexpr auto Fields() const { return std::tie(Width, Height); }

  int32_t Width, Height;
};

struct SizeF : ValueType<SizeF> {
  static constexpr const char16_t* NAMES[] = {u"Width", u"Height"};

  constexpr SizeF() : SizeF(0, 0) {}
  constexpr SizeF(float width, float height, bool empty = false)
      : ValueType(empty), Width(width), Height(height) {}
  // Implicit, so a Size fits where a SizeF is wanted; an empty one stays empty.
  constexpr SizeF(const Size& size)  // NOLINT: every size has a fraction, if only 0
      : SizeF(static_cast<float>(size.Width), static_cast<float>(size.Height), size.IsEmpty()) {}
  constexpr void Set(float width, float height) { *this = SizeF(width, height, empty_); }

  constexpr auto Fields() { return std::tie(Width, Height); }
  constexpr auto Fields() const { return std::tie(Width, Height); }

  float Width, Height;
};

// Zeros with the empty mark set, so it differs from Size().
inline constexpr Size Size::Null{0, 0, true};

}  // namespace velmo::loom
