/*
 * Collects the bytes of the whole text before decoding them, so that a character spread over
 * several triplets stays whole: "%C3%A9" is one "é".
 */
#include "javalib/url_decoder.h"

#include "javalib/exceptions.h"
#include "javalib/jstring.h"
#include "javalib/string_ex.h"

namespace velmo::loom {
namespace {

uint8_t ReadTriplet(std::u16string_view s, size_t percent) {
  if (percent + 2 >= s.size()) throw OutOfRangeException(u"The text ends inside a \"%\" code.");
  std::u16string_view digits = s.substr(percent + 1, 2);
  // One space on either side is tolerated, so "% A" is 0x0A; two spaces leave nothing and fail in
  // `ParseByte`.
  if (digits.starts_with(u' ')) digits.remove_prefix(1);
  if (digits.ends_with(u' ')) digits.remove_suffix(1);
  // "E3" parses as -29, and the cast restores 0xE3.
  return static_cast<uint8_t>(JByte::ParseByte(digits, 16));
}

}  // namespace

std::u16string URLDecoder::Decode(std::u16string_view s, std::u16string_view enc) {
  Bytes bytes;
  for (size_t i = 0; i < s.size();) {
    if (s[i] == u'%') {
      bytes.push_back(ReadTriplet(s, i));
      i += 3;
      continue;
    }
    const size_t end = std::min(s.find(u'%', i), s.size());
    std::u16string run(s.substr(i, end - i));
    // Only plain runs are changed, so a plus written as "%2B" stays a plus.
    for (char16_t& unit : run) {
      if (unit == u'+') unit = u' ';
    }
    const Bytes encoded = StringEx::GetBytes(run, enc);
    bytes.insert(bytes.end(), encoded.begin(), encoded.end());
    i = end;
  }
  return JString::New(bytes, 0, static_cast<int>(bytes.size()), enc);
}

}  // namespace velmo::loom
