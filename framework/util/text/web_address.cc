#include "framework/util/text/web_address.h"

#include <algorithm>

#include "framework/util/text/blanks.h"

namespace velmo::loom {

bool WebAddress::Is(std::u16string_view text) {
  const std::u16string address = Tidy(text);
  return address.starts_with(u"http://") || address.starts_with(u"https://");
}

std::u16string WebAddress::Tidy(std::u16string_view typed) {
  const auto small = [](char16_t c) { return c >= u'A' && c <= u'Z' ? c - u'A' + u'a' : c; };
  std::u16string address(TrimBlanks(typed));
  for (const std::u16string_view scheme : {u"http://", u"https://"}) {
    const auto begin = std::u16string_view(address).substr(0, scheme.size());
    if (std::ranges::equal(begin, scheme, {}, small)) address.replace(0, scheme.size(), scheme);
  }
  return address;
}

}  // namespace velmo::loom
