#pragma once

#include <span>

#include "javalib/exceptions.h"

// This game doesn't use it.
namespace velmo::loom {

class JTool {
 public:
  /// An array of counts[0] arrays of counts[1] elements and so on, where `T` is a vector of
  /// vectors. Levels without a count stay empty.
  template <typename T>
  static T MakeArray(std::span<const int> counts) {
    T array;
    if (counts.empty()) return array;
    if (counts.front() < 0) throw OutOfRangeException(u"An array can't have a negative length.");
    array.resize(static_cast<size_t>(counts.front()));
    if constexpr (requires(typename T::value_type inner) { inner.resize(0); }) {
      for (auto& inner : array) inner = MakeArray<typename T::value_type>(counts.subspan(1));
    }
    return array;
  }
};

}  // namespace velmo::loom
