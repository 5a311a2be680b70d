#pragma once

#include <string>
#include <string_view>

namespace velmo::loom {

/// Text for a URL's query. All but "*", "-", ".", "_" and the space is written as percent triplets,
/// letters and digits too: the servers compare the encoded form.
class URLEncoder {
 public:
  static std::u16string Encode(std::u16string_view s, std::u16string_view enc = u"UTF-8");
};

}  // namespace velmo::loom
