#pragma once

#include <cstdint>
#include <string>
#include <string_view>

// Numbers and sums of money as the screens show them.
namespace game {

/// With `cs` commas separate the thousands.
std::u16string Unit(int64_t value, bool cs);
inline std::u16string Comma(int64_t value) {
  return Unit(value, true);
}

/// Filled up to `len` columns on the left.
std::u16string Format(std::u16string_view str, int len, char16_t padding = u' ');
std::u16string Format(int64_t v, int len, char16_t padding = u' ');

/// A sum of money in the unit `text`, as the language and the currency setting want it.
std::u16string YEN(std::u16string_view text, int64_t value, bool comma = true);
inline std::u16string YEN(int64_t value, bool comma = true) {
  return YEN(u"円", value, comma);
}

/// An amount with its unit, which only Japanese shows.
std::u16string UNI(std::u16string_view text, int64_t value, bool comma = true);

}  // namespace game
