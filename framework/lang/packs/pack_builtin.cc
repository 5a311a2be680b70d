/*
 * Builds the tables of built-in texts and softlabels anew with the translations of a pack.
 * PatchBuiltInTables runs through both tables with one BuiltInRecords, which finds the record for
 * each row by way of the Japanese template or, failing that, the English source. Records are used
 * up on the way, so the order of the rows and of the two tables decides which of several equal
 * texts gets which translation.
 */
#include "framework/lang/packs/pack_builtin.h"

#include <algorithm>
#include <list>

#include "framework/lang/code_text.h"
#include "framework/lang/packs/language_config.h"
#include "framework/lang/packs/template_lines.h"
#include "framework/lang/tables/builtin_tables.h"
#include "framework/util/text/string_util.h"

namespace velmo::loom {
namespace {

/// The records of the built-in texts. Texts that occur several times have a record or a position
/// for each row, so every row uses one up.
class BuiltInRecords {
 public:
  BuiltInRecords(const std::vector<std::shared_ptr<LangPackRecord>>& records,
                 std::u16string_view japaneseTemplate) {
    // open_ points into the pack's records, which must outlive this object. A record can serve as
    // many rows as it has positions.
    for (const auto& record : records)
      open_.push_back({record.get(), static_cast<int>(record->Positions.size())});
    for (const TemplateLine& line : SplitTemplate(japaneseTemplate)) {
      const auto id = LanguageConfig::TryReadInt(line.id);
      if (LowerCode(line.file) == BUILTIN_TEXTS_FILE && id && *id >= 0) {
        // A text that occurs several times collects its numbers in template order, which FindId
        // relies on.
        ids_[std::u16string(line.text)].push_back(*id);
      }
    }
  }

  /// The next translation of a row; null when the pack has none.
  const std::u16string* Take(const BuiltInText& row) {
    const auto ids = ids_.find(Written(row.Japanese));
    // The English source is tried only when the template doesn't know the Japanese text at all,
    // not when its records are used up.
    const auto record = ids == ids_.end() ? FindEnglish(Written(row.English)) : FindId(ids->second);
    if (record == open_.end()) return nullptr;
    const std::vector<std::u16string>& lines = record->record->To;
    // Erasing ends only the entry in open_; the lines belong to the pack and stay valid. A record
    // without a translation is used up as well, though the row then gets none.
    if (--record->uses <= 0) open_.erase(record);
    return lines.empty() ? nullptr : &lines.front();
  }

 private:
  struct OpenRecord {
    const LangPackRecord* record;
    int uses;
  };
  using Place = std::list<OpenRecord>::iterator;

  /// Templates hold a line feed as "\n".
  static std::u16string Written(std::u16string_view text) {
    return StringUtil::Replace(text, u"\n", u"\\n");
  }

  /// The last of the records that is still open, unless the first one is used up.
  Place FindId(const std::vector<int>& ids) {
    // With records 4 and 9 of one use each, the first row takes 9, the second takes 4 and a third
    // gets none.
    Place chosen = open_.end();
    for (const int id : ids) {
      const Place found = std::find_if(open_.begin(), open_.end(),
                                       [id](const OpenRecord& o) { return o.record->Id == id; });
      if (found != open_.end()) {
        chosen = found;
      } else if (chosen == open_.end()) {
        break;
      }
    }
    return chosen;
  }

  Place FindEnglish(std::u16string_view english) {
    // Searches from the back and, unlike FindId, passes over records without a translation. base()
    // points one place behind the match, hence the step back.
    const auto found = std::find_if(open_.rbegin(), open_.rend(), [&](const OpenRecord& o) {
      return o.record->From.front() == english && !o.record->To.empty();
    });
    return found == open_.rend() ? open_.end() : std::prev(found.base());
  }

  std::list<OpenRecord> open_;
  std::map<std::u16string, std::vector<int>> ids_;
};

TextRows TranslatedRows(const std::vector<BuiltInText>& table, BuiltInRecords& records) {
  TextRows rows;
  for (const BuiltInText& text : table) {
    rows.push_back({std::u16string(text.Japanese), std::u16string(text.English)});
    if (const std::u16string* translated = records.Take(text)) {
      // The translation is a third column, which a row without one lacks. Its line feeds become
      // real ones again, as in the table.
      rows.back().push_back(StringUtil::Replace(*translated, u"\\n", u"\n"));
    }
  }
  return rows;
}

}  // namespace

void PatchBuiltInTables(LanguageState& state, const LangPackTemplate& pack,
                        std::u16string_view japaneseTemplate) {
  // The pack must have records under BUILTIN_TEXTS_FILE.
  BuiltInRecords records(pack.Files.find(BUILTIN_TEXTS_FILE)->second, japaneseTemplate);
  state.builtInTextTable_ = MakeBuiltInTexts(TranslatedRows(BUILTIN_TRANSLATE_TABLE, records));
  // Goes on with what the first table left over, so the two assignments can't be swapped.
  state.builtInSoftlabelTable_ =
      MakeBuiltInSoftlabels(TranslatedRows(BUILTIN_SOFTLABEL_TABLE, records));
}

}  // namespace velmo::loom
