#pragma once

#include <algorithm>
#include <string>
#include <string_view>

#include "framework/util/text/blanks.h"

namespace velmo::loom {

// Codes, keys and file names are compared the same way in every language; `StringEx` follows the
// rules of the player's.

constexpr char16_t LowerLetter(char16_t c) {
  return c >= u'A' && c <= u'Z' ? c + 32 : c;
}

constexpr char16_t UpperLetter(char16_t c) {
  return c >= u'a' && c <= u'z' ? c - 32 : c;
}

inline std::u16string LowerCode(std::u16string_view text) {
  std::u16string lower(text);
  for (char16_t& c : lower) c = LowerLetter(c);
  return lower;
}

inline bool StartsWithCode(std::u16string_view text, std::u16string_view lowerPrefix) {
  return std::ranges::equal(text.substr(0, lowerPrefix.size()), lowerPrefix, {}, LowerLetter);
}

constexpr std::u16string_view TrimQuotes(std::u16string_view text) {
  while (text.starts_with(u'"')) text.remove_prefix(1);
  while (text.ends_with(u'"')) text.remove_suffix(1);
  return text;
}

/// A language code without whatever else was written around it.
inline std::u16string CodeLetters(std::u16string_view text) {
  std::u16string code;
  for (const char16_t c : text) {
    if (c == u'-' || (LowerLetter(c) >= u'a' && LowerLetter(c) <= u'z')) code += c;
  }
  return code;
}

/// The language part of a code: "zh" of "zh-TW".
constexpr std::u16string_view BaseLanguage(std::u16string_view code) {
  return code.substr(0, code.find(u'-'));
}

}  // namespace velmo::loom
