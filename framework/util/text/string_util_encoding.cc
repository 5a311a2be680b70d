#include <algorithm>

#include "framework/util/text/string_util.h"
#include "host/base/text.h"
#include "javalib/exceptions.h"
#include "javalib/jstring.h"

namespace velmo::loom {
namespace {

using Bytes = std::span<const uint8_t>;

bool IsUtf8(Bytes bytes) {
  return host::IsValidUtf8({reinterpret_cast<const char*>(bytes.data()), bytes.size()});
}

/// Old handsets' text takes any bytes but a character cut in half at the end.
bool IsShiftJis(Bytes bytes) {
  try {
    JString::New(bytes, u"Shift_JIS");
    return true;
  } catch (const OutOfRangeException&) {
    return false;
  }
}

/// Zeros in front of ASCII characters are the upper halves of 16-bit units.
bool IsUtf16(Bytes bytes) {
  const auto isUnit = [](uint8_t high, uint8_t low) { return high == 0 && low < 0x80; };
  return std::ranges::adjacent_find(bytes, isUnit) != bytes.end();
}

bool IsText(Bytes bytes) {
  return std::ranges::none_of(
      bytes, [](uint8_t byte) { return byte <= 0x06 || byte == 0x7F || byte == 0xFF; });
}

/// The sequences that switch between the character sets of ISO-2022-JP.
bool IsJis(Bytes bytes) {
  constexpr std::string_view kSwitches[] = {"\x1B$@", "\x1B$B", "\x1B(J",
                                            "\x1B(B", "\x1B(I", "\x1B$(D"};
  const std::string_view text(reinterpret_cast<const char*>(bytes.data()), bytes.size());
  return std::ranges::any_of(kSwitches, [&](auto s) { return text.find(s) != text.npos; });
}

}  // namespace

std::optional<std::u16string> StringUtil::GetCode(std::span<const uint8_t> bytes) {
  if (IsUtf8(bytes)) return u"UTF-8";
  if (IsShiftJis(bytes)) return u"Shift_JIS";
  if (IsUtf16(bytes)) return u"UTF-16";
  if (IsText(bytes) && IsJis(bytes)) return u"JIS";
  return std::nullopt;
}

std::u16string StringUtil::GetString(std::span<const uint8_t> bytes) {
  const auto code = GetCode(bytes);
  return code ? JString::New(bytes, *code) : JString::New(bytes);
}

}  // namespace velmo::loom
