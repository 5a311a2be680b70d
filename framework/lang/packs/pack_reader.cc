/*
 * Puts the rows of language packs into the records of a template and gathers their header. Read
 * checks that the data looks like a pack at all, then sends each row to the header or to a record;
 * current_ remembers the record that rows without a key continue. Several calls of Read build on
 * each other in the same records and header. Header gives the result with its code normalised and
 * its title filled in.
 */
#include "framework/lang/packs/pack_reader.h"

#include <algorithm>

#include "framework/lang/code_text.h"
#include "framework/lang/packs/language_config.h"
#include "framework/lang/packs/pack_formula.h"
#include "framework/lang/packs/pack_text.h"
#include "framework/lang/text_markup.h"
#include "framework/util/text/string_util.h"
#include "javalib/exceptions.h"
#include "javalib/numbers.h"

namespace velmo::loom {
namespace {

constexpr int kMaxScale = 400;

// "120%" gives 120, "900" is held to 400, and a value that is empty or no number gives 100. The
// word "auto" gives the mark that leaves the scale to be measured.
int ReadScale(std::u16string_view value) {
  if (value.ends_with(u'%')) value.remove_suffix(1);
  if (LowerCode(value) == u"auto") return PackHeader::kAutomaticScale;
  if (TrimBlanks(value).empty()) return 100;
  return std::min(LanguageConfig::TryReadInt(value).value_or(100), kMaxScale);
}

/// "pt-br" as "pt-BR"; codes of other forms stay.
std::u16string NormalCode(std::u16string_view code) {
  const size_t hyphen = code.find(u'-');
  // Codes with no hyphen or with more than one, such as "zh-hant-tw", go back unchanged.
  if (hyphen == code.npos || code.find(u'-', hyphen + 1) != code.npos) return std::u16string(code);
  std::u16string normal = LowerCode(code);
  for (size_t at = hyphen; at < normal.size(); ++at) normal[at] = UpperLetter(normal[at]);
  return normal;
}

/// A web page has commas too, and may have an "@media" in its style.
bool IsPackRow(const PackRow& row) {
  constexpr std::u16string_view kHeaderKeys[] = {u"@author", u"@language", u"@title",
                                                 u"@scale",  u"@appli",    u"@version"};
  return std::ranges::count(kHeaderKeys, row.Key) > 0 || RecordNumber(row.Key);
}

}  // namespace

// "zh-SG" gives "zh-SG", "zh-CN" and "zh"; a code without a region gives just itself. The
// comparisons need the letter case that PackReader::Header produces.
std::vector<std::u16string> PackHeader::Folders() const {
  std::vector<std::u16string> folders = {Code};
  if (Code == u"zh-SG") folders.push_back(u"zh-CN");
  if (Code == u"zh-HK" || Code == u"zh-MO") folders.push_back(u"zh-TW");
  if (Code.find(u'-') != Code.npos) folders.emplace_back(BaseLanguage(Code));
  return folders;
}

void PackReader::Read(std::span<const uint8_t> pack) {
  // A row without a key at the start of this pack must not continue the last record of the
  // previous one.
  current_ = nullptr;
  const std::u16string text = DecodePack(pack);
  const std::vector<PackRow> rows = ReadPackRows(text);
  // One row of a pack is enough. The test comes before the first change, so a wrong file leaves
  // records and header as they were.
  if (std::ranges::none_of(rows, IsPackRow)) {
    throw InvalidDataException(
        u"This file is no language pack: it has no header and translates no text.");
  }
  for (const PackRow& row : rows) {
    if (row.Key.starts_with(u'@')) {
      ReadHeaderRow(row.Key, row.Value);
    } else if (row.Key.empty()) {
      if (current_) current_->To.push_back(Translated(row.Value));
    } else if (const auto number = RecordNumber(row.Key)) {
      ReadRecordRow(row.Line, *number, row.Value);
    }
  }
}

PackHeader PackReader::Header() const {
  PackHeader header = header_;
  header.Code = NormalCode(header.Code);
  if (header.Title.empty()) header.Title = header.Code;
  return header;
}

void PackReader::ReadHeaderRow(std::u16string_view key, std::u16string_view value) {
  if (key == u"@author") header_.Author = value;
  if (key == u"@title") header_.Title = value;
  if (key == u"@scale") header_.Scale = ReadScale(value);
  if (key != u"@language") return;
  // A value without usable letters keeps the code read before, or the default.
  if (std::u16string code = CodeLetters(value); !code.empty()) header_.Code = std::move(code);
}

void PackReader::ReadRecordRow(int line, int number, std::u16string_view value) {
  if (number < 0 || static_cast<size_t>(number) >= records_.size()) {
    throw InvalidDataException(u"Line " + JInteger::ToString(line) +
                               u" of the language pack translates text " +
                               JInteger::ToString(number) + u", which this program doesn't have.");
  }
  // A number inside the range may still have no record in the template. Its rows are then skipped,
  // and so are the rows without a key that follow it.
  current_ = records_[static_cast<size_t>(number)].get();
  // The assignment drops all earlier lines of the record, those of a previous pack too. That is
  // how later rows win; further lines are added by Read.
  if (current_) current_->To = {Translated(value)};
}

// Needs a current_ record with at least one source line, whose frame the text takes over. Doubled
// quotes become single ones first: "a ""b""" is read as "a "b"".
std::u16string PackReader::Translated(std::u16string_view value) const {
  const std::u16string text = StringUtil::Replace(value, u"\"\"", u"\"");
  // A formula gets its frame with its text.
  return IsFormula(text) ? text : FramePosition(current_->From.front(), text);
}

}  // namespace velmo::loom
