#pragma once

#include <cstddef>
#include <string>

namespace velmo::loom {

class InputStream;
class OutputStream;

/// What the small geometry values have in common: beside its numbers each can be empty, which
/// stands for no value at all. `Null` is the empty one; a value of zeros is a real one.
///
/// `Self` tells its numbers with `Fields()`, a tuple of references, and their names with `NAMES`.
template <typename Self>
class ValueType {
 public:
  constexpr bool IsEmpty() const { return empty_; }
  constexpr explicit operator bool() const { return !empty_; }

  /// Two empty values are equal whatever their numbers.
  friend constexpr bool operator==(const Self& a, const Self& b) {
    if (a.IsEmpty() || b.IsEmpty()) return a.IsEmpty() == b.IsEmpty();
    return a.Fields() == b.Fields();
  }
  friend constexpr bool operator==(const Self& a, std::nullptr_t) { return a.IsEmpty(); }

  std::u16string ToString() const;

  /// Writes the numbers. An empty value has none: an `InvalidOperationException`.
  void Serialize(OutputStream& os) const;
  /// Reads the numbers; whether the value is empty stays as it is.
  void Deserialize(InputStream& stream);

 protected:
  constexpr explicit ValueType(bool empty) : empty_(empty) {}

  bool empty_;
};

}  // namespace velmo::loom
