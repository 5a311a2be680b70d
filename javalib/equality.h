#pragma once

#include <concepts>
#include <memory>

namespace velmo::loom {

/// Whether two list elements count as equal. Objects behind pointers are equal when they are the
/// same one or when their own comparison says so; none equals only none.
template <typename T>
bool IsEqual(const T& a, const T& b) {
  if constexpr (requires { typename T::element_type; }) {
    if (a == b) return true;
    if constexpr (std::equality_comparable<typename T::element_type>) return a && b && *a == *b;
    return false;
  } else {
    return a == b;
  }
}

}  // namespace velmo::loom
