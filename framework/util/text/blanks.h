#pragma once

#include <string_view>

namespace velmo::loom {

/// Whether a character is white space, the full-width blank included.
constexpr bool IsBlank(char16_t c) {
  return c <= u' ' || c == u'\u00A0' || c == u'\u3000';
}

/// Without the blanks at both ends.
constexpr std::u16string_view TrimBlanks(std::u16string_view text) {
  while (!text.empty() && IsBlank(text.front())) text.remove_prefix(1);
  while (!text.empty() && IsBlank(text.back())) text.remove_suffix(1);
  return text;
}

}  // namespace velmo::loom
