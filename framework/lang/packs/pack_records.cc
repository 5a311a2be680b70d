/*
 * Converts between the text of a pack and its numbered records, without a template.
 * ReadLangPackRecords collects the lines of each record, AppendRecordRows writes them back in the
 * same form, and FindHeaderValue looks up one value of the header. Values pass through as they
 * stand in the rows, so no quotes are doubled or undone here.
 */
#include "framework/lang/packs/pack_records.h"

#include "framework/lang/packs/pack_text.h"
#include "framework/util/text/string_util.h"
#include "javalib/exceptions.h"
#include "javalib/numbers.h"

namespace velmo::loom {
namespace {

constexpr int kMaxRecord = 1 << 20;  // far above any real one

}  // namespace

LangPackRecords ReadLangPackRecords(std::u16string_view pack) {
  LangPackRecords records;
  LangPackRecord* current = nullptr;
  for (const PackRow& row : ReadPackRows(pack)) {
    if (const auto number = RecordNumber(row.Key)) {
      // The number becomes the size of the vector, so one row with a huge number could otherwise
      // ask for any amount of memory.
      if (*number < 0 || *number > kMaxRecord) {
        throw InvalidDataException(u"Line " + JInteger::ToString(row.Line) +
                                   u" of the language pack has no possible record number.");
      }
      const auto index = static_cast<size_t>(*number);
      if (index >= records.size()) records.resize(index + 1);
      // A number that comes again keeps its record and adds to its lines, unlike in PackReader,
      // where it starts anew.
      if (!records[index]) records[index] = std::make_shared<LangPackRecord>(*number, u"");
      current = records[index].get();
    } else if (!row.Key.empty() || !current) {
      // Rows with other keys, such as those of the header, are skipped, and so are rows without a
      // key before the first record.
      continue;
    }
    current->To.emplace_back(row.Value);
  }
  return records;
}

void AppendRecordRows(std::u16string& pack, int record, const std::vector<std::u16string>& lines) {
  std::u16string key = u"\"#" + StringUtil::FormatString(record, 5, u'0') + u"\"";
  for (const std::u16string& line : lines) {
    if (!pack.empty()) pack += u'\n';
    // The exchange empties the key after its first use. Record 12 with the lines a and b becomes
    // the rows "#00012","a" and ,"b". A record without lines writes nothing.
    pack.append(std::exchange(key, u"")).append(u",\"").append(line).append(u"\"");
  }
}

std::u16string_view FindHeaderValue(std::u16string_view pack, std::u16string_view key) {
  const size_t at = pack.find(key);
  // An absent key gives an empty view at the end of the pack. The result otherwise points into the
  // pack and lives no longer than it.
  if (at == pack.npos) return pack.substr(pack.size());
  std::u16string_view rest = pack.substr(at + key.size());
  if (rest.starts_with(u'"')) rest.remove_prefix(1);
  if (!rest.starts_with(u',')) return pack.substr(pack.size());
  rest.remove_prefix(1);
  if (rest.starts_with(u'"')) rest.remove_prefix(1);
  // The value ends at the next quote or at the end of the row, so "@title","X" and @title,X both
  // give X.
  return rest.substr(0, rest.find_first_of(u"\"\r\n"));
}

}  // namespace velmo::loom
