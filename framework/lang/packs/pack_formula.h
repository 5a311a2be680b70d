#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "framework/lang/packs/language_records.h"

namespace velmo::loom {

// A translated line may refer to other records, as cells of a spreadsheet do. "=#12" takes over the
// lines of record 12. Other formulas put a text together: "=MID(#12,1,-1)&'+2'" is the first line
// of record 12 without its last character, then "+2".

bool IsFormula(std::u16string_view line);
/// The record that a whole line refers to.
std::optional<int> DirectReference(std::u16string_view line);

/// The first translated line of a record; null when it has none.
using LineOfRecord = std::function<const std::u16string*(int record)>;
/// The text that a formula gives. `InvalidDataException` says what is wrong with it.
std::u16string EvaluateFormula(std::u16string_view formula, const LineOfRecord& lineOf);

/// Puts the texts that formulas give in their place, record by record. A record that refers to a
/// later one sees it as it stands at that moment.
void ResolveFormulas(const LangPackRecords& records);

}  // namespace velmo::loom
