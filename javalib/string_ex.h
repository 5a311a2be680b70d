#pragma once

#include <string>
#include <string_view>

#include "javalib/bytes.h"

namespace velmo::loom {

/// The Java string methods. Lengths and indexes count UTF-16 units; an index outside the text is an
/// `OutOfRangeException`.
class StringEx {
 public:
  static int Length(std::u16string_view str) { return static_cast<int>(str.size()); }
  static char16_t CharAt(std::u16string_view str, int index);
  /// The units from `beginIndex` up to, not including, `endIndex`.
  static std::u16string SubstringJ(std::u16string_view str, int beginIndex, int endIndex);
  static std::u16string SubstringJ(std::u16string_view str, int beginIndex);

  /// -1 when absent, as in all the searches.
  static int IndexOf(std::u16string_view str, char16_t ch, int fromIndex = 0);
  static int LastIndexOf(std::u16string_view str, char16_t ch);
  /// Searches backwards from `fromIndex`.
  static int LastIndexOf(std::u16string_view str, char16_t ch, int fromIndex);
  static bool StartsWith(std::u16string_view str, std::u16string_view prefix, int toffset = 0);

  /// The same in every language, so that names and keys can be compared.
  static bool EqualsIgnoreCase(std::u16string_view str, std::u16string_view anotherString);
  static std::u16string ToLowerCase(std::u16string_view str);
  static std::u16string ToUpperCase(std::u16string_view str);

  static Bytes GetBytes(std::u16string_view str);
  static Bytes GetBytes(std::u16string_view str, std::u16string_view enc);
};

}  // namespace velmo::loom
