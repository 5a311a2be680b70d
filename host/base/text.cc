/*
 * Converts between UTF-8 and UTF-16 with ICU: reserves room for the worst case, converts in one
 * call and cuts the result to the length reported.
 */
#include "host/base/text.h"

#include <unicode/ustring.h>

namespace host {

constexpr UChar32 kReplacement = 0xFFFD;

std::u16string ToUtf16(std::string_view utf8) {
  std::u16string text(utf8.size(), u'\0');  // never more units than bytes
  int32_t length = 0;
  UErrorCode error = U_ZERO_ERROR;
  u_strFromUTF8WithSub(text.data(), static_cast<int32_t>(text.size()), &length, utf8.data(),
                       static_cast<int32_t>(utf8.size()), kReplacement, nullptr, &error);
  text.resize(static_cast<size_t>(length));
  return text;
}

std::string ToUtf8(std::u16string_view text) {
  // A surrogate pair takes 4 bytes for its two units, so the bound holds there too.
  std::string utf8(text.size() * 3, '\0');  // at most three bytes a unit
  int32_t length = 0;
  UErrorCode error = U_ZERO_ERROR;
  u_strToUTF8WithSub(utf8.data(), static_cast<int32_t>(utf8.size()), &length, text.data(),
                     static_cast<int32_t>(text.size()), kReplacement, nullptr, &error);
  utf8.resize(static_cast<size_t>(length));
  return utf8;
}

bool IsValidUtf8(std::string_view bytes) {
  int32_t length = 0;
  UErrorCode error = U_ZERO_ERROR;
  // Without room to write, ICU reports an overflow even for sound text, so only the error for
  // damaged bytes may count.
  u_strFromUTF8(nullptr, 0, &length, bytes.data(), static_cast<int32_t>(bytes.size()), &error);
  return error != U_INVALID_CHAR_FOUND;
}

}  // namespace host
