#include "framework/util/text/web_address.h"

#include <algorithm>

#include "framework/util/text/blanks.h"

namespace velmo::loom {
namespace {

/// That which the address begins with, in small letters; empty without one.
std::u16string_view FindScheme(std::u16string_view address) {
  const auto small = [](char16_t c) { return c >= u'A' && c <= u'Z' ? c - u'A' + u'a' : c; };
  for (const std::u16string_view scheme : {u"http://", u"https://"}) {
    if (std::ranges::equal(address.substr(0, scheme.size()), scheme, {}, small)) return scheme;
  }
  return {};
}

}  // namespace

bool WebAddress::Is(std::u16string_view text) {
  const std::u16string address = Tidy(text);
  return address.starts_with(u"http://") || address.starts_with(u"https://");
}

std::u16string WebAddress::Tidy(std::u16string_view typed) {
  std::u16string_view scheme, rest = TrimBlanks(typed);
  // Whoever pastes a whole address behind a scheme that stood there means the pasted one.
  for (auto next = FindScheme(rest); !next.empty(); next = FindScheme(rest)) {
    scheme = next;
    rest = TrimBlanks(rest.substr(scheme.size()));
  }
  return std::u16string(scheme).append(rest);
}

}  // namespace velmo::loom
