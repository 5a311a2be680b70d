#pragma once

#include <array>
#include <concepts>
#include <cstdint>
#include <type_traits>

namespace velmo::loom {

/// Flags in an integer, and two halves in one.
class BitUtil {
 public:
  /// Whether any bit of the mask is set.
  static constexpr bool Check(int64_t value, int64_t bit) { return (value & bit) != 0; }

  /// Two bytes give an `int`, wider numbers their own type.
  template <std::integral T>
  static constexpr auto On(T value, std::type_identity_t<T> bit) {
    if constexpr (sizeof(T) == 1)
      return static_cast<int32_t>(value | bit);
    else
      return static_cast<T>(value | bit);
  }
  template <std::integral T>
  static constexpr T Off(T value, std::type_identity_t<T> bit) {
    return static_cast<T>(value & ~bit);
  }

  static constexpr int16_t Join(uint8_t high, uint8_t low) {
    return static_cast<int16_t>(high << 8 | low);
  }
  static constexpr int16_t Join(int8_t high, int8_t low) {
    return Join(static_cast<uint8_t>(high), static_cast<uint8_t>(low));
  }
  static constexpr int32_t Join(int16_t high, int16_t low) {
    return static_cast<int32_t>(high) << 16 | static_cast<uint16_t>(low);
  }
  static constexpr int64_t Join(int32_t high, int32_t low) {
    return static_cast<int64_t>(high) << 32 | static_cast<uint32_t>(low);
  }

  /// The upper half, then the lower one.
  static constexpr std::array<int8_t, 2> Split(int16_t value) {
    return {static_cast<int8_t>(value >> 8), static_cast<int8_t>(value)};
  }
  static constexpr std::array<int16_t, 2> Split(int32_t value) {
    return {static_cast<int16_t>(value >> 16), static_cast<int16_t>(value)};
  }
  static constexpr std::array<int32_t, 2> Split(int64_t value) {
    return {static_cast<int32_t>(value >> 32), static_cast<int32_t>(value)};
  }
};

}  // namespace velmo::loom
