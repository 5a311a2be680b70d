#pragma once

#include <charconv>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "host/base/text.h"

namespace velmo::loom {

/// Records 0 to 999 of a store can be told from those of the others by their names.
inline constexpr int RECORDS_A_STORE = 1000;

/// The number in the name of a record, its store included; none when this is no record's name.
inline std::optional<int32_t> ParseRecordNumber(std::u16string_view name) {
  const std::string digits = host::ToUtf8(name);
  int32_t number = 0;
  const char* end = digits.data() + digits.size();
  const auto result = std::from_chars(digits.data(), end, number);
  if (result.ec != std::errc() || result.ptr != end || number < 0) return std::nullopt;
  return number;
}

}  // namespace velmo::loom
