/*
 * Turns bytes into Base64 text and back, through groups of 24 bits that hold three bytes or four
 * digits. The overloads for text and for raw characters convert first and then share the same two
 * loops. Decoding builds on a table derived from the alphabet at compile time, and gives no
 * partial result when it fails.
 */
#include "framework/io/codecs/base64.h"

#include <array>
#include <string_view>

#include "host/base/text.h"

namespace velmo::loom {
namespace {

constexpr std::string_view kAlphabet =
    "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";

// Inverts the alphabet: 'A' gives 0, '/' gives 63, and a character outside it gives -1.
constexpr std::array<int8_t, 128> MakeValues() {
  std::array<int8_t, 128> values{};
  values.fill(-1);
  for (size_t i = 0; i < kAlphabet.size(); ++i) {
    values[static_cast<size_t>(kAlphabet[i])] = static_cast<int8_t>(i);
  }
  return values;
}

constexpr auto kValues = MakeValues();

bool IsSkipped(char16_t c) {
  return c == u' ' || c == u'\t' || c == u'\r' || c == u'\n';
}

}  // namespace

std::u16string Base64::Encode(std::span<const uint8_t> bytes) {
  std::u16string text;
  // Rounds up to whole groups: 4 bytes make 2 groups, so 8 characters.
  text.reserve((bytes.size() + 2) / 3 * 4);
  for (size_t i = 0; i < bytes.size(); i += 3) {
    const size_t count = std::min<size_t>(3, bytes.size() - i);
    uint32_t group = bytes[i] << 16;
    if (count > 1) group |= bytes[i + 1] << 8;
    if (count > 2) group |= bytes[i + 2];
    for (size_t digit = 0; digit < 4; ++digit) {
      // `count` bytes fill `count` + 1 digits, and the rest is padding. The single byte 0x4D makes
      // the group 0x4D0000, whose digits 19 and 16 give "TQ==".
      const char c = digit <= count ? kAlphabet[group >> (18 - 6 * digit) & 63] : '=';
      text.push_back(static_cast<char16_t>(c));
    }
  }
  return text;
}

std::u16string Base64::Encode(std::u16string_view text) {
  const std::string utf8 = host::ToUtf8(text);
  return Encode(std::span(reinterpret_cast<const uint8_t*>(utf8.data()), utf8.size()));
}

std::optional<Bytes> Base64::Decode(std::u16string_view text) {
  Bytes bytes;
  bytes.reserve(text.size() / 4 * 3);
  uint32_t group = 0;
  int digits = 0;
  int padding = 0;
  for (char16_t c : text) {
    if (IsSkipped(c)) continue;
    // The bound keeps characters beyond ASCII from indexing past the table. '=' has no value there
    // either, so it is tested before the refusal of negative values.
    const int value = c < kValues.size() ? kValues[c] : -1;
    if (c == u'=') {
      ++padding;
    } else if (value < 0 || padding > 0) {
      return std::nullopt;
    }
    // Padding shifts in zeros, which keeps the real bytes at the top of the group.
    group = group << 6 | static_cast<uint32_t>(c == u'=' ? 0 : value);
    if (++digits < 4) continue;
    // `padding` is never reset, so this refuses "A===" as well as a further group of padding after
    // a padded one.
    if (padding > 2) return std::nullopt;
    for (int i = 0; i < 3 - padding; ++i) {
      bytes.push_back(static_cast<uint8_t>(group >> (16 - 8 * i)));
    }
    group = 0;
    digits = 0;
  }
  // A last group of fewer than four digits is refused, while empty text gives empty bytes.
  if (digits != 0) return std::nullopt;
  return bytes;
}

std::optional<Bytes> Base64::Decode(std::span<const uint8_t> text) {
  return Decode(
      host::ToUtf16(std::string_view(reinterpret_cast<const char*>(text.data()), text.size())));
}

}  // namespace velmo::loom
