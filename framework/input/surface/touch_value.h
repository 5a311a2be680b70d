#pragma once

#include <string>

namespace velmo::loom {

/// A number that a touch area sets on a screen or component, or reads from it. Inactive, it means
/// that nobody answered.
struct TouchValue {
  int Value = 0;
  bool Active = false;

  static const TouchValue Empty;

  constexpr TouchValue() = default;
  constexpr TouchValue(int value) : Value(value), Active(true) {}  // NOLINT: numbers are values
  constexpr TouchValue(bool active) : Active(active) {}            // NOLINT

  constexpr explicit operator bool() const { return Active; }
  constexpr operator int() const { return Value; }  // NOLINT
  std::u16string ToString() const;
};

inline constexpr TouchValue TouchValue::Empty{};

/// What touch areas read and set, by the type of the value.
class TouchValueAccessor {
 public:
  virtual ~TouchValueAccessor() = default;
  virtual int GetTouchValue(int type, int index) = 0;
  virtual void SetTouchValue(int type, int value) = 0;
};

}  // namespace velmo::loom
