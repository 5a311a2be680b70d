/*
 * Implements Java's string operations on UTF-16 views. `Check` tests the signed indexes before
 * they are cast to `size_t`, where a negative one would become huge, and `Found` turns the
 * library's `npos` into -1. Case changes and comparison go to ICU, and the bytes come from the
 * UTF-8 conversion or from `Encode`.
 */
#include "javalib/string_ex.h"

#include <unicode/stringoptions.h>
#include <unicode/ustring.h>

#include "host/base/text.h"
#include "javalib/encoding.h"
#include "javalib/exceptions.h"

namespace velmo::loom {
namespace {

void Check(bool inside) {
  if (!inside) throw OutOfRangeException();
}

int Found(size_t position) {
  return position == std::u16string_view::npos ? -1 : static_cast<int>(position);
}

/// `Convert` is `u_strToLower` or `u_strToUpper`. The root locale, so that names compare alike
/// whatever language the device speaks.
template <typename Convert>
std::u16string ChangeCase(std::u16string_view str, Convert convert) {
  const auto length = static_cast<int32_t>(str.size());
  std::u16string changed(str.size(), u'\0');
  UErrorCode error = U_ZERO_ERROR;
  const int32_t needed = convert(changed.data(), length, str.data(), length, "", &error);
  changed.resize(static_cast<size_t>(needed));
  // The first call reports the full length even when the buffer is too small: "ß" in capitals
  // needs 2 units for 1. The error must be cleared, or ICU would refuse the second call.
  if (needed > length) {  // some characters become two or three
    error = U_ZERO_ERROR;
    convert(changed.data(), needed, str.data(), length, "", &error);
  }
  return changed;
}

}  // namespace

char16_t StringEx::CharAt(std::u16string_view str, int index) {
  Check(index >= 0 && index < Length(str));
  return str[static_cast<size_t>(index)];
}

std::u16string StringEx::SubstringJ(std::u16string_view str, int beginIndex, int endIndex) {
  // Both indexes may equal the length, which gives an empty text. Of "abcd", 1 to 3 is "bc".
  Check(beginIndex >= 0 && beginIndex <= endIndex && endIndex <= Length(str));
  return std::u16string(
      str.substr(static_cast<size_t>(beginIndex), static_cast<size_t>(endIndex - beginIndex)));
}
std::u16string StringEx::SubstringJ(std::u16string_view str, int beginIndex) {
  return SubstringJ(str, beginIndex, Length(str));
}

int StringEx::IndexOf(std::u16string_view str, char16_t ch, int fromIndex) {
  // The length itself is a valid start and finds nothing.
  Check(fromIndex >= 0 && fromIndex <= Length(str));
  return Found(str.find(ch, static_cast<size_t>(fromIndex)));
}
int StringEx::LastIndexOf(std::u16string_view str, char16_t ch) {
  return Found(str.rfind(ch));
}
int StringEx::LastIndexOf(std::u16string_view str, char16_t ch, int fromIndex) {
  // An empty text has no valid start, so it answers -1 before the check, whatever the index.
  if (str.empty()) return -1;
  Check(fromIndex >= 0 && fromIndex < Length(str));
  return Found(str.rfind(ch, static_cast<size_t>(fromIndex)));
}

bool StringEx::StartsWith(std::u16string_view str, std::u16string_view prefix, int toffset) {
  // An empty prefix matches at any offset, even a negative one. An offset past the end is false,
  // not an exception, and the length test must come first because `substr` would throw.
  if (prefix.empty()) return true;
  Check(toffset >= 0);
  return toffset <= Length(str) && str.substr(static_cast<size_t>(toffset)).starts_with(prefix);
}

bool StringEx::EqualsIgnoreCase(std::u16string_view str, std::u16string_view anotherString) {
  // Texts of different length never match, so "ß" and "ss" differ although case folding makes them
  // alike.
  if (str.size() != anotherString.size()) return false;
  return u_strncasecmp(str.data(), anotherString.data(), static_cast<int32_t>(str.size()),
                       U_FOLD_CASE_DEFAULT) == 0;
}
std::u16string StringEx::ToLowerCase(std::u16string_view str) {
  return ChangeCase(str, u_strToLower);
}
std::u16string StringEx::ToUpperCase(std::u16string_view str) {
  return ChangeCase(str, u_strToUpper);
}

Bytes StringEx::GetBytes(std::u16string_view str) {
  const std::string utf8 = host::ToUtf8(str);
  return Bytes(utf8.begin(), utf8.end());
}
Bytes StringEx::GetBytes(std::u16string_view str, std::u16string_view enc) {
  // Only this exact spelling takes the direct way; "utf-8" goes to `Encode`.
  return enc == u"UTF-8" ? GetBytes(str) : Encode(str, enc);
}

}  // namespace velmo::loom
