#pragma once

#include <concepts>
#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <string_view>

#include "javalib/numbers.h"

namespace velmo::loom {

/// Makes text from bytes and from values. Damaged UTF-8 never fails: it comes out as U+FFFD.
class JString {
 public:
  static std::u16string New() { return {}; }
  static std::u16string New(std::u16string_view value) { return std::u16string(value); }
  /// UTF-8, without a byte-order mark in front.
  static std::u16string New(std::span<const uint8_t> bytes);
  /// UTF-8; a byte-order mark in the part stays.
  static std::u16string New(std::span<const uint8_t> bytes, int off, int len);
  /// The encoding by name, in any letter case. An unknown name is an `ArgumentException`.
  static std::u16string New(std::span<const uint8_t> bytes, std::u16string_view enc);
  static std::u16string New(std::span<const uint8_t> bytes, int off, int len,
                            std::u16string_view enc);

  static std::u16string ValueOf(std::same_as<bool> auto value) {
    return value ? u"True" : u"False";
  }
  static std::u16string ValueOf(char16_t value) { return std::u16string(1, value); }
  static std::u16string ValueOf(std::u16string_view data) { return std::u16string(data); }
  static std::u16string ValueOf(std::u16string_view data, int offset, int count);
  static std::u16string ValueOf(int32_t value) { return JInteger::ToString(value); }
  static std::u16string ValueOf(int64_t value) { return JLong::ToString(value); }
  static std::u16string ValueOf(float value) { return JFloat::ToString(value); }
  static std::u16string ValueOf(double value) { return JDouble::ToString(value); }
  /// The object's own text, "null" for none.
  template <typename T>
  static std::u16string ValueOf(const std::shared_ptr<T>& obj) {
    return obj ? obj->ToString() : u"null";
  }
};

}  // namespace velmo::loom
