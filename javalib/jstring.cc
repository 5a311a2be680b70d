/*
 * Decodes bytes, whole or in part, and cuts pieces out of text. Part checks each range before
 * anything is read, and the encoding's name then picks the decoder. Only the overloads for whole
 * arrays drop a byte-order mark, since a part may begin in the middle of the data.
 */
#include "javalib/jstring.h"

#include "host/base/text.h"
#include "javalib/encoding.h"
#include "javalib/exceptions.h"
#include "javalib/shift_jis.h"
#include "javalib/string_ex.h"

namespace velmo::loom {
namespace {

std::u16string DecodeUtf8(std::span<const uint8_t> bytes) {
  return host::ToUtf16({reinterpret_cast<const char*>(bytes.data()), bytes.size()});
}

std::span<const uint8_t> WithoutMark(std::span<const uint8_t> bytes) {
  const bool marked = bytes.size() >= 3 && bytes[0] == 0xEF && bytes[1] == 0xBB && bytes[2] == 0xBF;
  return marked ? bytes.subspan(3) : bytes;
}

template <typename Units>
Units Part(Units units, int off, int len) {
  const auto size = static_cast<int64_t>(units.size());
  // The sum is taken in 64 bits: an offset of 2147483647 with a length of 1 would overflow an int
  // and slip past the check. An empty part at the very end is allowed.
  if (off < 0 || len < 0 || int64_t{off} + len > size) throw OutOfRangeException();
  return Units(units.data() + off, static_cast<size_t>(len));
}

bool IsShiftJis(std::u16string_view encoding) {
  return StringEx::EqualsIgnoreCase(encoding, u"Shift_JIS");
}

std::u16string DecodeNamed(std::span<const uint8_t> bytes, std::u16string_view encoding) {
  // Only this exact spelling takes the short way; "utf-8" goes through Decode.
  return encoding == u"UTF-8" ? DecodeUtf8(bytes) : Decode(bytes, encoding);
}

}  // namespace

std::u16string JString::New(std::span<const uint8_t> bytes) {
  return DecodeUtf8(WithoutMark(bytes));
}

std::u16string JString::New(std::span<const uint8_t> bytes, int off, int len) {
  return DecodeUtf8(Part(bytes, off, len));
}

std::u16string JString::New(std::span<const uint8_t> bytes, std::u16string_view enc) {
  // The three bytes are a mark in UTF-8 only, so Shift_JIS data goes in whole.
  return IsShiftJis(enc) ? DecodeShiftJis(bytes) : DecodeNamed(WithoutMark(bytes), enc);
}

std::u16string JString::New(std::span<const uint8_t> bytes, int off, int len,
                            std::u16string_view enc) {
  const auto part = Part(bytes, off, len);
  return IsShiftJis(enc) ? DecodeShiftJis(part) : DecodeNamed(part, enc);
}

std::u16string JString::ValueOf(std::u16string_view data, int offset, int count) {
  return std::u16string(Part(data, offset, count));
}

}  // namespace velmo::loom
