#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "framework/lang/packs/language_records.h"

namespace velmo::loom {

/// The translated lines of a pack by their record, without what a template would tell of them. A
/// record that has several rows gets the lines of all. Doubled quotes stay as they are written.
LangPackRecords ReadLangPackRecords(std::u16string_view pack);

/// The row of a record as packs write it, with a row for each further line.
void AppendRecordRows(std::u16string& pack, int record, const std::vector<std::u16string>& lines);

/// The value of a header row such as "@title"; a part of `pack`, and empty when there is no such
/// row.
std::u16string_view FindHeaderValue(std::u16string_view pack, std::u16string_view key);

}  // namespace velmo::loom
