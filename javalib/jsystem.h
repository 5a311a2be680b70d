#pragma once

#include <algorithm>
#include <cstdint>
#include <iterator>
#include <optional>
#include <string>
#include <string_view>

#include "javalib/exceptions.h"

namespace velmo::loom {

class JSystem {
 public:
  /// Milliseconds since 1970-01-01 00:00 UTC by the device's clock, which may be set back.
  static int64_t CurrentTimeMillis();

  /// Copies between arrays, or inside one, whose parts may overlap. Nothing is copied when a part
  /// lies outside its array.
  template <typename Source, typename Target>
  static void Arraycopy(const Source& src, int srcPosition, Target&& dst, int dstPosition,
                        int length) {
    CheckPart(std::size(src), srcPosition, length);
    CheckPart(std::size(dst), dstPosition, length);
    const auto from = std::data(src) + srcPosition;
    const auto to = std::data(dst) + dstPosition;
    if (static_cast<const void*>(to) <= static_cast<const void*>(from)) {
      std::copy_n(from, length, to);
    } else {
      std::copy_backward(from, from + length, to + length);
    }
  }

  [[noreturn]] static void Exit(int status);
  /// Kept for its callers; memory is given back at once here.
  static void Gc() {}
  /// The device's model under "microedition.platform" and "Platform", none for any other key.
  static std::optional<std::u16string> GetProperty(std::u16string_view key);

 private:
  static void CheckPart(size_t size, int position, int length) {
    if (position < 0 || length < 0 || int64_t{position} + length > static_cast<int64_t>(size)) {
      throw OutOfRangeException(u"The part to copy lies outside its array.");
    }
  }
};

}  // namespace velmo::loom
