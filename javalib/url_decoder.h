#pragma once

#include <string>
#include <string_view>

namespace velmo::loom {

class URLDecoder {
 public:
  /// A "%" without two characters after it is an `OutOfRangeException`, other characters than
  /// hexadecimal digits there a `FormatException`.
  static std::u16string Decode(std::u16string_view s, std::u16string_view enc = u"UTF-8");
};

}  // namespace velmo::loom
