/*
 * Reads the list columns of a table line. Every call takes the next column from the shared stream,
 * so calls must follow the column order, and most return the line for chaining.
 */
#include "game/data/support/table_line.h"

#include <utility>

namespace game {

TableLine& TableLine::Texts(std::vector<std::u16string>& texts) {
  // Without a list the target keeps what it held before.
  if (auto read = line_.GetStringArray()) texts = *std::move(read);
  return *this;
}

TableLine& TableLine::List(std::vector<int>& list) {
  if (auto read = line_.GetIntArray()) list = *std::move(read);
  return *this;
}

TableLine& TableLine::List(Range& range) {
  if (const ScriptRow row = NextList(); row.Has(0)) range = {row[0], row[1]};
  return *this;
}

ScriptRow TableLine::NextList() {
  return ScriptRow(line_.GetIntArray().value_or(std::vector<int>()));
}

TableLine& TableLine::Rows(Script& script) {
  // Replaces the script, whereas the overloads with a make function append.
  script = NextRows();
  return *this;
}

TableLine& TableLine::Rows(std::vector<LootRow>& loot) {
  return Rows(loot, [](const ScriptRow& row) { return row.ToLootRow(); });
}

Script TableLine::NextRows() {
  Script script;
  if (auto rows = line_.GetDoubleArray()) {
    for (std::vector<int>& row : *rows) script.emplace_back(std::move(row));
  }
  return script;
}

}  // namespace game
