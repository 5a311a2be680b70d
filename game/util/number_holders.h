#pragma once

#include <cstddef>
#include <cstdint>
#include <functional>
#include <string>

namespace game {

/// Holds one number for those who share it by reference. A holder counts by its identity, not by
/// its value.
class ExSecureNumber {
 public:
  size_t GetHashCode() const { return std::hash<const void*>()(this); }
  std::u16string ToString() const;

 protected:
  explicit ExSecureNumber(int64_t value) : value_(value) {}

  int64_t GetLong() const { return value_; }
  void SetLong(int64_t value) { value_ = value; }

 private:
  int64_t value_;
};

/// A holder whose sums wrap at the width of `T`.
template <typename T>
class ExNumber final : public ExSecureNumber {
 public:
  ExNumber() : ExNumber(0) {}
  explicit ExNumber(T value) : ExSecureNumber(value) {}

  T Get() const { return static_cast<T>(GetLong()); }
  void Set(T value) { SetLong(value); }
  void Add(T value) { Set(static_cast<T>(Get() + value)); }
};

using ExByte = ExNumber<int8_t>;
using ExInt = ExNumber<int32_t>;
using ExLong = ExNumber<int64_t>;

}  // namespace game
