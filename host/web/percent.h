#pragma once

#include <string>
#include <string_view>

namespace host {

/// A text as part of an address: letters, digits and "-._~" stay, every other byte of its UTF-8
/// form becomes "%" and two digits.
std::string PercentEncode(std::string_view utf8);
std::string PercentDecode(std::string_view encoded);

}  // namespace host
