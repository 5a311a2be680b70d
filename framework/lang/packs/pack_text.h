#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace velmo::loom {

/// The text of a language pack: UTF-8, or what its byte-order mark names, with plain line feeds.
std::u16string DecodePack(std::span<const uint8_t> bytes);

/// A row of a language pack: a key, a comma and a value, each possibly in double quotes.
struct PackRow {
  std::u16string_view Key, Value;
  int Line = 0;  // from 1
};

/// The rows of a pack's text, which has to outlive them. Lines without a comma are no rows.
std::vector<PackRow> ReadPackRows(std::u16string_view text);

/// The record number of a key such as "#00012".
std::optional<int> RecordNumber(std::u16string_view key);

}  // namespace velmo::loom
