/*
 * Builds a table that finds a row under several spellings of its source. Make brings colours to
 * one form, then files copies under the variants that differ. Find compares exactly, so the
 * tolerance comes from these extra entries.
 */
#include "framework/lang/tables/language_table.h"

#include <algorithm>

#include "framework/lang/text_markup.h"

namespace velmo::loom {
namespace {

/// Positions belong to the layout and not to the text.
void DropPositionTags(TextRow& row) {
  for (size_t column = 0; column < row.size(); ++column) {
    const size_t tag = PositionTag(row[column]).size();
    if (tag == 0) continue;
    row[column].erase(0, tag);
    // The source in column 0 is left open here, since Make adds its closed form as an entry of its
    // own.
    if (column > 0) row[column] = CloseSpans(row[column]);
  }
}

TextRow WithSource(const TextRow& row, std::u16string source) {
  TextRow copy = row;
  copy.front() = std::move(source);
  return copy;
}

}  // namespace

LanguageTable LanguageTable::Make(TextRows rows, bool yen) {
  LanguageTable table;
  for (TextRow& row : rows) {
    if (row.size() < 2) continue;
    // Lower case comes first, then decimal colours become hex: "<co=FF0000>" and "<co=255,0,0>"
    // both end as "<co=ff0000>".
    row[0] = HexColorTags(LowerColorTags(row[0]));
    DropPositionTags(row);
    if (yen) {
      for (std::u16string& cell : row) std::replace(cell.begin(), cell.end(), u'\\', u'¥');
    }
    const std::u16string closed = DecimalColorTags(CloseSpans(row[0]));
    std::u16string waved = closed;
    std::replace(waved.begin(), waved.end(), u'～', u'〜');
    if (closed != row[0]) table.Add(WithSource(row, closed));
    if (waved != closed) table.Add(WithSource(row, waved));
    // The row is moved away here, so its copies have to be made before.
    table.Add(std::move(row));
  }
  return table;
}

void LanguageTable::Add(TextRow row) {
  if (row.size() < 2) return;
  std::u16string source = row.front();
  rows_.try_emplace(std::move(source), std::move(row));
}

const TextRow* LanguageTable::Find(std::u16string_view source) const {
  const auto found = rows_.find(source);
  return found == rows_.end() ? nullptr : &found->second;
}

}  // namespace velmo::loom
