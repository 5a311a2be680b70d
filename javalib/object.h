#pragma once

#include <any>
#include <concepts>
#include <utility>

#include "javalib/equality.h"
#include "javalib/exceptions.h"

namespace velmo::loom {

/// A value of any type, or none: the element of untyped lists.
class Object {
 public:
  Object() = default;
  template <typename T>
  requires(!std::same_as<T, Object>) Object(T value)  // NOLINT: every value is an object
      : value_(std::move(value)), equals_(&EqualsAs<T>) {}

  bool IsNull() const { return !value_.has_value(); }

  /// The value as a `T`. None reads as `T`'s own empty value; any other type is a failure.
  template <typename T>
  T Cast() const {
    if (IsNull()) return T{};
    if (const T* value = std::any_cast<T>(&value_)) return *value;
    throw InvalidCastException(u"The element is of another type than its list.");
  }

  bool operator==(const Object& other) const {
    if (value_.type() != other.value_.type()) return false;
    return IsNull() || equals_(value_, other.value_);
  }

 private:
  template <typename T>
  static bool EqualsAs(const std::any& a, const std::any& b) {
    return IsEqual(*std::any_cast<T>(&a), *std::any_cast<T>(&b));
  }

  std::any value_;
  bool (*equals_)(const std::any&, const std::any&) = nullptr;
};

}  // namespace velmo::loom
