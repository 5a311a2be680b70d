#pragma once

#include <cmath>
#include <cstdint>
#include <limits>
#include <string>
#include <string_view>
#include <type_traits>

#include "javalib/object.h"

namespace velmo::loom {

/// A number as an object. It converts from and to the plain number, and equals only a box of the
/// same kind that holds the same number.
template <typename Self, typename T>
class Boxed {
 public:
  bool Equals(const Object& other) const {
    return Object(static_cast<const Self&>(*this)) == other;
  }
  int32_t GetHashCode() const {
    if constexpr (sizeof(T) < 8 && std::is_integral_v<T>) return value_;
    const uint64_t bits = std::hash<T>()(value_);
    return static_cast<int32_t>(bits ^ (bits >> 32));
  }

 protected:
  explicit Boxed(T value) : value_(value) {}

  T value_;
};

class JBoolean : public Boxed<JBoolean, bool> {
 public:
  explicit JBoolean(bool value) : Boxed(value) {}
  bool BooleanValue() const { return value_; }
  std::u16string ToString() const { return value_ ? u"True" : u"False"; }
  bool operator==(const JBoolean& other) const { return value_ == other.value_; }
};

// Every integer parser takes decimal digits with an optional sign, white space around them allowed;
// with radix 16 only the bare digits of the bit pattern, so "ff" is -1 as a byte. Other radixes
// read decimal. What does not match is a `FormatException`, what does not fit an
// `OverflowException`.

class JByte : public Boxed<JByte, int8_t> {
 public:
  static constexpr int8_t MIN_VALUE = std::numeric_limits<int8_t>::min();
  static constexpr int8_t MAX_VALUE = std::numeric_limits<int8_t>::max();

  JByte(int value) : Boxed(static_cast<int8_t>(value)) {}  // NOLINT
  operator int8_t() const { return value_; }               // NOLINT
  int8_t ByteValue() const { return value_; }
  std::u16string ToString() const;

  static int8_t ParseByte(std::u16string_view s, int radix = 10);
};

class JCharacter : public Boxed<JCharacter, char16_t> {
 public:
  static constexpr char16_t MIN_VALUE = 0;
  static constexpr char16_t MAX_VALUE = 0xFFFF;

  JCharacter(char16_t value) : Boxed(value) {}  // NOLINT
  operator char16_t() const { return value_; }  // NOLINT
  char16_t CharValue() const { return value_; }
  std::u16string ToString() const { return std::u16string(1, value_); }

  static bool IsDigit(char16_t unit);
  static bool IsLowerCase(char16_t unit);
  static bool IsUpperCase(char16_t unit);
  static char16_t ToLowerCase(char16_t unit);
  static char16_t ToUpperCase(char16_t unit);
};

class JShort : public Boxed<JShort, int16_t> {
 public:
  static constexpr int16_t MIN_VALUE = std::numeric_limits<int16_t>::min();
  static constexpr int16_t MAX_VALUE = std::numeric_limits<int16_t>::max();

  JShort(int value) : Boxed(static_cast<int16_t>(value)) {}  // NOLINT
  operator int16_t() const { return value_; }                // NOLINT
  int16_t ShortValue() const { return value_; }
  std::u16string ToString() const;

  static int16_t ParseShort(std::u16string_view s, int radix = 10);
};

class JInteger : public Boxed<JInteger, int32_t> {
 public:
  static constexpr int32_t MIN_VALUE = std::numeric_limits<int32_t>::min();
  static constexpr int32_t MAX_VALUE = std::numeric_limits<int32_t>::max();

  JInteger(int32_t value) : Boxed(value) {}    // NOLINT
  operator int32_t() const { return value_; }  // NOLINT
  int32_t IntValue() const { return value_; }
  std::u16string ToString() const { return ToString(value_); }

  static int32_t ParseInt(std::u16string_view s, int radix = 10);
  static JInteger ValueOf(std::u16string_view s, int radix = 10) { return ParseInt(s, radix); }

  static std::u16string ToString(int32_t i);
  /// Signed hexadecimal text, whatever the radix.
  static std::u16string ToString(int32_t i, int radix);
  static std::u16string ToHexString(int32_t i);
  static std::u16string ToOctalString(int32_t i);
  static std::u16string ToBinaryString(int32_t i);
};

class JLong : public Boxed<JLong, int64_t> {
 public:
  static constexpr int64_t MIN_VALUE = std::numeric_limits<int64_t>::min();
  static constexpr int64_t MAX_VALUE = std::numeric_limits<int64_t>::max();

  JLong(int64_t value) : Boxed(value) {}       // NOLINT
  operator int64_t() const { return value_; }  // NOLINT
  int64_t LongValue() const { return value_; }
  std::u16string ToString() const { return ToString(value_); }

  static int64_t ParseLong(std::u16string_view s, int radix = 10);

  static std::u16string ToString(int64_t i);
  /// Signed hexadecimal text, whatever the radix.
  static std::u16string ToString(int64_t i, int radix);
};

// The fraction parsers take "." as the decimal point and drop "," between digits, in every
// language. There is no exponent.

class JFloat : public Boxed<JFloat, float> {
 public:
  static constexpr float MIN_VALUE = std::numeric_limits<float>::lowest();
  static constexpr float MAX_VALUE = std::numeric_limits<float>::max();
  static constexpr float NaN = std::numeric_limits<float>::quiet_NaN();
  static constexpr float POSITIVE_INFINITY = std::numeric_limits<float>::infinity();
  static constexpr float NEGATIVE_INFINITY = -std::numeric_limits<float>::infinity();

  JFloat(float value) : Boxed(value) {}                       // NOLINT
  JFloat(double value) : Boxed(static_cast<float>(value)) {}  // NOLINT
  operator float() const { return value_; }                   // NOLINT
  float FloatValue() const { return value_; }
  bool IsNaN() const { return IsNaN(value_); }
  bool IsInfinite() const { return IsInfinite(value_); }
  std::u16string ToString() const { return ToString(value_); }

  static float ParseFloat(std::u16string_view s);
  static JFloat ValueOf(std::u16string_view s) { return ParseFloat(s); }
  static bool IsNaN(float value) { return std::isnan(value); }
  static bool IsInfinite(float value) { return std::isinf(value); }
  static std::u16string ToString(float value);
};

class JDouble : public Boxed<JDouble, double> {
 public:
  static constexpr double MIN_VALUE = std::numeric_limits<double>::lowest();
  static constexpr double MAX_VALUE = std::numeric_limits<double>::max();
  static constexpr double NaN = std::numeric_limits<double>::quiet_NaN();
  static constexpr double POSITIVE_INFINITY = std::numeric_limits<double>::infinity();
  static constexpr double NEGATIVE_INFINITY = -std::numeric_limits<double>::infinity();

  JDouble(double value) : Boxed(value) {}     // NOLINT
  operator double() const { return value_; }  // NOLINT
  double DoubleValue() const { return value_; }
  bool IsNaN() const { return IsNaN(value_); }
  bool IsInfinite() const { return IsInfinite(value_); }
  std::u16string ToString() const { return ToString(value_); }

  static double ParseDouble(std::u16string_view s);
  static JDouble ValueOf(std::u16string_view s) { return ParseDouble(s); }
  static bool IsNaN(double value) { return std::isnan(value); }
  static bool IsInfinite(double value) { return std::isinf(value); }
  static std::u16string ToString(double value);
};

}  // namespace velmo::loom
