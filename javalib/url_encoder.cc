/*
 * Cuts the text into alternating runs, copying those of plain characters and writing the encoded
 * bytes of the others as triplets, so "A b" becomes "%41+%62".
 */
#include "javalib/url_encoder.h"

#include <algorithm>

#include "javalib/string_ex.h"

namespace velmo::loom {
namespace {

constexpr std::u16string_view kPlain = u"*-._ ";

void AppendTriplet(std::u16string& encoded, uint8_t byte) {
  constexpr std::u16string_view kDigits = u"0123456789ABCDEF";
  encoded += u'%';
  encoded += kDigits[byte >> 4];
  encoded += kDigits[byte & 15];
}

}  // namespace

std::u16string URLEncoder::Encode(std::u16string_view s, std::u16string_view enc) {
  std::u16string encoded;
  while (!s.empty()) {
    const size_t plain = std::min(s.find_first_not_of(kPlain), s.size());
    encoded += s.substr(0, plain);
    s.remove_prefix(plain);
    // Whole runs, so that characters of two units stay whole.
    const size_t run = std::min(s.find_first_of(kPlain), s.size());
    for (const uint8_t byte : StringEx::GetBytes(s.substr(0, run), enc)) {
      AppendTriplet(encoded, byte);
    }
    s.remove_prefix(run);
  }
  // Spaces become pluses only at the end. A plus in the input is "%2B" by now, so the two can't be
  // confused.
  std::ranges::replace(encoded, u' ', u'+');
  return encoded;
}

}  // namespace velmo::loom
