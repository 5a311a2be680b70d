#pragma once

#include <cstddef>
#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "game/util/framework.h"

// This game doesn't use them.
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

/// The part of `Lib` that stores arrays of holders as `SaveArrays` stores their values. The old
/// build had none, so they are never read in the legacy form.
class HolderArrays {
 public:
  template <typename T>
  using Holders = std::optional<std::vector<ExNumber<T>>>;

  static void WriteExIntArray(OutputStream& os, const Holders<int32_t>& holders);
  static void WriteExLongArray(OutputStream& os, const Holders<int64_t>& holders);
  static Holders<int32_t> ReadExIntArray(InputStream& stream);
  static Holders<int64_t> ReadExLongArray(InputStream& stream);
};

}  // namespace game
