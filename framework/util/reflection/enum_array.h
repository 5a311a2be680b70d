#pragma once

#include <algorithm>

#include "framework/util/reflection/type_info.h"

// This game doesn't use it.
namespace velmo::loom::inline util {

class EnumArray {
 public:
  /// How long an array has to be to have a place for every member.
  static int GetLength(const TypeInfo& enumeration) {
    if (!enumeration.IsEnum()) throw ArgumentException(u"The type is no enumeration.");
    int length = 0;
    for (const int value : enumeration.EnumValues()) length = std::max(length, value + 1);
    return length;
  }
};

}  // namespace velmo::loom::inline util
