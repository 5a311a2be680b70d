#pragma once

#include <concepts>
#include <memory>

namespace velmo::loom {

/// Whether two list elements count as equal. Objects are equal when they are the same one or when
/// their own comparison says so; none equals only none.
template <std::equality_comparable T>
bool IsEqual(const T& a, const T& b) {
  return a == b;
}

template <typename T>
bool IsEqual(const std::shared_ptr<T>& a, const std::shared_ptr<T>& b) {
  if (a == b) return true;
  if constexpr (std::equality_comparable<T>) return a && b && *a == *b;
  return false;
}

}  // namespace velmo::loom
