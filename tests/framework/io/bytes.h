/*
 * Turns text and hexadecimal digits into bytes for the tests.
 */
#pragma once

#include <string_view>

#include "javalib/bytes.h"

namespace velmo::loom {

inline Bytes FromText(std::string_view text) {
  return {text.begin(), text.end()};
}

/// "00 00 01 FF" as bytes; blanks may stand anywhere.
inline Bytes FromHex(std::string_view hex) {
  Bytes bytes;
  int digits = 0;
  for (char c : hex) {
    if (c == ' ') continue;
    const int digit = c <= '9' ? c - '0' : c - 'A' + 10;
    // The first digit of a pair opens a byte and the second shifts it: "1F" gives 1, then 1 * 16 +
    // 15 = 31.
    if (digits++ % 2 == 0) bytes.push_back(0);
    bytes.back() = static_cast<uint8_t>(bytes.back() * 16 + digit);
  }
  return bytes;
}

}  // namespace velmo::loom
