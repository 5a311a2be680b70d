#pragma once

#include <string>
#include <string_view>

namespace velmo::loom {

/// Addresses of pages and servers, which people type as they like.
struct WebAddress {
  static bool Is(std::u16string_view text);
  /// Without blanks round it and with no more than one scheme, in small letters.
  static std::u16string Tidy(std::u16string_view typed);
};

}  // namespace velmo::loom
