#pragma once

#include <algorithm>
#include <cstdint>
#include <string>

#include "host/base/geometry.h"

namespace velmo::loom {

class InputStream;
class OutputStream;

/// A colour in 32 bits: alpha, red, green and blue from the highest byte down.
class Color {
 public:
  constexpr Color() = default;
  constexpr Color(int32_t argb) : color_(argb) {}                         // NOLINT: the same bits
  constexpr Color(uint32_t argb) : color_(static_cast<int32_t>(argb)) {}  // NOLINT
  /// Parts beyond 0 to 255 count as the nearest of these.
  constexpr Color(int32_t r, int32_t g, int32_t b, int32_t a = 255) { Set(r, g, b, a); }
  Color(const host::Color& color);  // NOLINT: the engine's form of the same
  constexpr void Set(int32_t r, int32_t g, int32_t b, int32_t a = 255) {
    SetA(std::clamp(a, 0, 255));
    SetR(std::clamp(r, 0, 255));
    SetG(std::clamp(g, 0, 255));
    SetB(std::clamp(b, 0, 255));
  }

  constexpr int32_t A() const { return Part(24); }
  constexpr int32_t R() const { return Part(16); }
  constexpr int32_t G() const { return Part(8); }
  constexpr int32_t B() const { return Part(0); }
  /// Only the low 8 bits of a value count.
  constexpr void SetA(int32_t value) { SetPart(24, value); }
  constexpr void SetR(int32_t value) { SetPart(16, value); }
  constexpr void SetG(int32_t value) { SetPart(8, value); }
  constexpr void SetB(int32_t value) { SetPart(0, value); }

  constexpr int32_t GetArgb() const { return color_; }
  constexpr operator int32_t() const { return color_; }  // NOLINT
  host::Color GetColor() const;
  operator host::Color() const { return GetColor(); }  // NOLINT

  std::u16string ToString() const;
  void Serialize(OutputStream& os) const;
  void Deserialize(InputStream& stream);

 private:
  constexpr int32_t Part(int shift) const { return color_ >> shift & 255; }
  constexpr void SetPart(int shift, int32_t value) {
    color_ = (color_ & ~(255 << shift)) | (value & 255) << shift;
  }

  int32_t color_ = 0;
};

}  // namespace velmo::loom
