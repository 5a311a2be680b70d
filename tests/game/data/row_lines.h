#pragma once

#include <algorithm>
#include <string>
#include <string_view>

#include "game/data/table.h"
#include "host/base/text.h"

namespace game {

/// A line of a table, written with blanks for its TABs.
inline std::u16string Line(std::string_view text) {
  std::u16string line = host::ToUtf16(text);
  std::ranges::replace(line, u' ', u'\t');
  return line;
}

/// Adds a row behind the packaged ones, as a new game has it. `fields` are those after its id.
template <typename Row>
Row& AddRow(Table<Row>& table, const std::string& fields) {
  Row& row =
      table.Put(table.size(), Row::UnPack(Line(std::to_string(table.size()) + " " + fields)));
  row.NewGame();
  return row;
}

}  // namespace game
