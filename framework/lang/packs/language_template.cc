/*
 * Turns the text of a language pack template into records. SplitTemplate cuts each line into
 * number, file, positions and text; ReadTemplate starts a record at a line with a number and adds
 * the text of a line without one to the record before it. Records are filed both by number and by
 * resource file, sharing the same objects. A malformed line throws with its line number, so no
 * partial template is returned.
 */
#include <algorithm>

#include "framework/lang/code_text.h"
#include "framework/lang/language.h"
#include "framework/lang/packs/template_lines.h"
#include "framework/util/text/string_util.h"
#include "javalib/exceptions.h"
#include "javalib/numbers.h"

namespace velmo::loom {
namespace {

// The table grows in whole steps: record 600 needs (600 / 512 + 1) * 512 = 1024 places. kMaxNumber
// keeps a wrong number from asking for a huge table.
constexpr int kRecordsGrowth = 512;
constexpr int kMaxNumber = 1 << 20;  // of a record, a line or a segment; far above any real one

[[noreturn]] void Refuse(const TemplateLine& line, std::u16string_view reason) {
  throw InvalidDataException(u"The language pack template has " + std::u16string(reason) +
                             u" in line " + JInteger::ToString(line.number) + u".");
}

int ReadNumber(const TemplateLine& line, std::u16string_view text) {
  const auto number = LanguageConfig::TryReadInt(text);
  if (!number || *number < 0 || *number > kMaxNumber) Refuse(line, u"a bad number");
  return *number;
}

void ReadPositions(const TemplateLine& line, LangPackRecord& record) {
  for (const std::u16string& position : StringUtil::Split(line.positions, u"&")) {
    const size_t hyphen = position.find(u'-');
    if (hyphen == position.npos) Refuse(line, u"a position without \"-\"");
    record.AddPosition(ReadNumber(line, position.substr(0, hyphen)),
                       ReadNumber(line, position.substr(hyphen + 1)));
  }
}

void Store(LangPackRecords& records, const std::shared_ptr<LangPackRecord>& record) {
  const auto index = static_cast<size_t>(record->Id);
  if (index >= records.size()) records.resize((index / kRecordsGrowth + 1) * kRecordsGrowth);
  records[index] = record;
}

}  // namespace

std::vector<TemplateLine> SplitTemplate(std::u16string_view text) {
  std::vector<TemplateLine> lines;
  // Blank lines are skipped but still counted, so that messages name the line as an editor shows
  // it.
  for (int number = 1; !text.empty(); ++number) {
    std::u16string_view rest = text.substr(0, text.find(u'\n'));
    // Takes the line feed along; the limit is for a last line that has none.
    text.remove_prefix(std::min(rest.size() + 1, text.size()));
    if (TrimBlanks(rest).empty()) continue;
    TemplateLine line{.number = number};
    for (std::u16string_view* field : {&line.id, &line.file, &line.positions}) {
      const size_t comma = rest.find(u',');
      if (comma == rest.npos) Refuse(line, u"fewer than four fields");
      *field = rest.substr(0, comma);
      rest.remove_prefix(comma + 1);
    }
    // Only the first three commas separate fields, so the text may hold commas itself. The fields
    // are views into the template text, which must outlive them.
    line.text = rest;
    lines.push_back(line);
  }
  return lines;
}

std::u16string DecodeLines(std::span<const uint8_t> bytes) {
  std::u16string text = StringUtil::GetString(bytes);
  // Lines are split at line feeds alone, so a carriage return would stay at the end of each text.
  std::erase(text, u'\r');
  return text;
}

LangPackTemplate Language::ReadTemplate(std::u16string_view text) {
  LangPackTemplate result;
  std::shared_ptr<LangPackRecord> current;
  for (const TemplateLine& line : SplitTemplate(text)) {
    if (!TrimBlanks(line.id).empty()) {
      current = std::make_shared<LangPackRecord>(ReadNumber(line, line.id), LowerCode(line.file),
                                                 std::u16string(line.text));
      ReadPositions(line, *current);
      Store(result.Records, current);
      result.Files[current->File].push_back(current);
    } else if (current) {
      // Only the text of such a line is used. One that comes before the first record is dropped.
      current->From.emplace_back(line.text);
    }
  }
  return result;
}

LangPackTemplate Language::ReadTemplate(const Bytes& text) {
  // The decoded text lives until the call returns, which is enough because records hold copies and
  // no views.
  return ReadTemplate(std::u16string_view(DecodeLines(text)));
}

}  // namespace velmo::loom
