#pragma once

#include <array>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "game/data/row_parts.h"
#include "game/util/string_array_stream.h"

namespace game {

/// Fills the fields of a row from its line of a table, from left to right. A call names the kind of
/// column. "No list" counts as an empty one; a field that is missing or malformed raises.
class TableLine {
 public:
  explicit TableLine(std::u16string_view text,
                     std::u16string_view separator = StringArrayStream::DEF_SPLIT)
      : line_(text, separator) {}

  TableLine& Int(std::same_as<int> auto&... fields) {
    ((fields = line_.GetInt()), ...);
    return *this;
  }
  TableLine& Byte(std::same_as<int> auto&... fields) {
    ((fields = line_.GetByte()), ...);
    return *this;
  }
  /// 0 is yes.
  TableLine& Flag(std::same_as<bool> auto&... fields) {
    ((fields = line_.GetByte() == 0), ...);
    return *this;
  }
  TableLine& Text(std::same_as<std::u16string> auto&... fields) {
    ((fields = line_.GetString()), ...);
    return *this;
  }
  TableLine& Texts(std::vector<std::u16string>& texts);

  // A count, then so many numbers. Lists of a fixed length may also be empty.

  TableLine& List(std::vector<int>& list);
  TableLine& List(Range& range);
  template <size_t N>
  TableLine& List(std::array<int, N>& array) {
    const ScriptRow row = NextList();
    for (size_t i = 0; i < N && row.Has(0); ++i) array[i] = row[i];
    return *this;
  }
  /// Of a struct of two numbers.
  template <typename Pair>
  TableLine& List(std::optional<Pair>& pair) {
    if (const ScriptRow row = NextList(); row.Has(0)) pair = Pair{row[0], row[1]};
    return *this;
  }
  ScriptRow NextList();

  // A count, then so many lists.

  TableLine& Rows(Script& script);
  TableLine& Rows(std::vector<LootRow>& loot);
  template <typename Row>
  TableLine& Rows(std::vector<Row>& rows, auto make) {
    for (const ScriptRow& row : NextRows()) rows.push_back(make(row));
    return *this;
  }
  /// Of structs that begin with two numbers.
  template <typename Pair>
  TableLine& Pairs(std::vector<Pair>& pairs) {
    return Rows(pairs, [](const ScriptRow& row) { return Pair{row[0], row[1]}; });
  }

  /// A count, then so many groups of fields, each read by `each`.
  template <typename Group>
  TableLine& Groups(std::vector<Group>& groups, auto each) {
    for (int left = line_.GetInt(); left > 0; --left) each(groups.emplace_back());
    return *this;
  }

 private:
  Script NextRows();

  StringArrayStream line_;
};

}  // namespace game
