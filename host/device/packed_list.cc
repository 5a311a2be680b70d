/*
 * Packs optional texts into one: an absent item leaves its place empty, while an empty text
 * becomes a pair of quotes, so the two stay apart.
 */
#include "host/device/packed_list.h"

#include <string_view>

namespace host {

std::u16string PackList(std::span<const OptionalText> items, char16_t separator) {
  constexpr std::u16string_view kEscaped = u",&@\\";
  std::u16string packed;
  for (size_t i = 0; i < items.size(); ++i) {
    if (i > 0) packed += separator;
    if (!items[i]) continue;
    packed += u'"';
    for (const char16_t c : *items[i]) {
      if (kEscaped.find(c) != kEscaped.npos) packed += u'\\';
      packed += c;
    }
    packed += u'"';
  }
  return packed;
}

}  // namespace host
