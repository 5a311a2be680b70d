#pragma once

#include <compare>
#include <cstdint>
#include <string>
#include <string_view>

// This game doesn't use it.
namespace velmo::loom {

class InputStream;
class OutputStream;

/// A decimal number with exactly two places after the point, for amounts that must add up. It is
/// held as a count of hundredths. How an operation rounds depends on the types it joins; integers
/// are multiplied by 100 in their own width.
class FixedFloat {
 public:
  constexpr FixedFloat() = default;
  constexpr FixedFloat(int32_t value) : FixedFloat(value, 0) {}  // NOLINT: any integer is one
  /// Cuts after the hundredths. A fraction of 0.999 and more counts as 0.
  FixedFloat(float value);  // NOLINT: as with integers
  /// Negative when either number is; only the last two digits of `decimalValue` count.
  constexpr FixedFloat(int32_t intValue, int32_t decimalValue)
      : value_(Magnitude(intValue) * 100 + Magnitude(decimalValue) % 100) {
    if (intValue < 0 || decimalValue < 0) value_ = -value_;
  }
  static constexpr FixedFloat OfHundredths(int64_t count) {
    FixedFloat result;
    result.value_ = count;
    return result;
  }

  /// Cuts a float after its hundredths; unlike the conversion, it keeps a fraction of 0.999.
  static constexpr FixedFloat OfTruncated(float value) {
    return OfHundredths(static_cast<int64_t>(value * 100));
  }

  constexpr int64_t Value() const { return value_; }
  constexpr void SetValue(int64_t value) { value_ = value; }
  constexpr int32_t Integer() const { return static_cast<int32_t>(value_ / 100); }
  constexpr int32_t Decimal() const { return static_cast<int32_t>(value_ % 100); }
  /// Replaces one part. The other keeps its size, and the new part alone gives the sign.
  void SetInteger(int32_t value);
  void SetDecimal(int32_t value);

  constexpr explicit operator int32_t() const { return Integer(); }
  constexpr operator float() const { return static_cast<float>(value_) / 100; }  // NOLINT

  /// 1, -1 or 0; any number will do.
  template <typename T>
  int32_t CompareTo(T other) const {
    const auto order = *this <=> other;
    return order > 0 ? 1 : order < 0 ? -1 : 0;
  }
  constexpr int32_t GetHashCode() const { return static_cast<int32_t>(value_ ^ value_ >> 32); }

  std::u16string ToString() const;
  /// What `ToString` writes; "1.5" reads as 1.05. Raises for anything else.
  static FixedFloat Parse(std::u16string_view s);
  static bool TryParse(std::u16string_view s, FixedFloat& result);

  void Serialize(OutputStream& os) const;
  void Deserialize(InputStream& stream);

  // An integer in front gives an integer, a float in front a float.
  friend int32_t operator+(int32_t z, FixedFloat w) { return z + w.Integer(); }
  friend int32_t operator-(int32_t z, FixedFloat w) { return z - w.Integer(); }
  friend int32_t operator*(int32_t z, FixedFloat w) {
    return static_cast<int32_t>(z * w.value_ / 100);
  }
  friend int32_t operator/(int32_t z, FixedFloat w) {
    return static_cast<int32_t>(int64_t{z * 100} / w.value_);
  }
  friend int64_t operator+(int64_t z, FixedFloat w) { return z + w.Integer(); }
  friend int64_t operator-(int64_t z, FixedFloat w) { return z - w.Integer(); }
  friend int64_t operator*(int64_t z, FixedFloat w) { return z * w.value_ / 100; }
  friend int64_t operator/(int64_t z, FixedFloat w) { return z * 100 / w.value_; }
  friend float operator+(float z, FixedFloat w) { return float{w} + z; }
  friend float operator-(float z, FixedFloat w) { return z - float{w}; }
  friend float operator*(float z, FixedFloat w) { return static_cast<float>(w.value_) * z / 100; }
  friend float operator/(float z, FixedFloat w) { return z * 100 / static_cast<float>(w.value_); }

  friend FixedFloat operator+(FixedFloat z, int32_t w) { return OfHundredths(z.value_ + w * 100); }
  friend FixedFloat operator-(FixedFloat z, int32_t w) { return OfHundredths(z.value_ - w * 100); }
  friend FixedFloat operator*(FixedFloat z, int32_t w) { return OfHundredths(z.value_ * w); }
  friend FixedFloat operator/(FixedFloat z, int32_t w) { return OfHundredths(z.value_ / w); }
  friend FixedFloat operator+(FixedFloat z, int64_t w) { return OfHundredths(z.value_ + w * 100); }
  friend FixedFloat operator-(FixedFloat z, int64_t w) { return OfHundredths(z.value_ - w * 100); }
  friend FixedFloat operator*(FixedFloat z, int64_t w) { return OfHundredths(z.value_ * w); }
  friend FixedFloat operator/(FixedFloat z, int64_t w) { return OfHundredths(z.value_ / w); }
  friend FixedFloat operator+(FixedFloat z, float w) { return OfHundredths(z.value_ + Nudged(w)); }
  friend FixedFloat operator-(FixedFloat z, float w) { return OfHundredths(z.value_ - Nudged(w)); }
  friend FixedFloat operator*(FixedFloat z, float w) {
    return OfHundredths(static_cast<int64_t>(static_cast<float>(z.value_) * w));
  }
  friend FixedFloat operator/(FixedFloat z, float w) {
    return OfHundredths(static_cast<int64_t>(static_cast<float>(z.value_) / w));
  }
  friend FixedFloat operator+(FixedFloat z, FixedFloat w) {
    return OfHundredths(z.value_ + w.value_);
  }
  friend FixedFloat operator-(FixedFloat z, FixedFloat w) {
    return OfHundredths(z.value_ - w.value_);
  }
  friend FixedFloat operator*(FixedFloat z, FixedFloat w) {
    return OfHundredths(z.value_ * w.value_ / 100);
  }
  friend FixedFloat operator/(FixedFloat z, FixedFloat w) {
    return OfHundredths(z.value_ * 100 / w.value_);
  }
  FixedFloat& operator++() { return *this = *this + 1; }
  FixedFloat& operator--() { return *this = *this - 1; }

  friend bool operator==(FixedFloat a, FixedFloat b) { return a.value_ == b.value_; }
  friend bool operator==(FixedFloat a, int32_t b) { return a.value_ == b * 100; }
  friend bool operator==(FixedFloat a, int64_t b) { return a.value_ == b * 100; }
  /// Cuts the float after its hundredths; the order below does not.
  friend bool operator==(FixedFloat a, float b) {
    return a.value_ == static_cast<int64_t>(b * 100);
  }
  friend std::strong_ordering operator<=>(FixedFloat a, FixedFloat b) {
    return a.value_ <=> b.value_;
  }
  friend std::strong_ordering operator<=>(FixedFloat a, int32_t b) {
    return a.value_ <=> int64_t{b * 100};
  }
  friend std::strong_ordering operator<=>(FixedFloat a, int64_t b) { return a.value_ <=> b * 100; }
  friend std::partial_ordering operator<=>(FixedFloat a, float b) {
    return static_cast<float>(a.value_) <=> b * 100;
  }

 private:
  static constexpr int32_t Magnitude(int32_t v) { return v < 0 ? -v : v; }
  /// The hundredths of a float, a tenth of one added before they are cut.
  static int64_t Nudged(float v) { return static_cast<int64_t>(v * 100 + 0.1f); }

  int64_t value_ = 0;
};

}  // namespace velmo::loom
