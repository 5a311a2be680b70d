/*
 * Builds the CSV text that a translator fills in, together with the name of its file.
 * MakeLangPackTemplate reads the packaged template, puts header rows on top and lets one
 * ExportWriter append the rows of the records in the order of their numbers. The raw text goes to
 * the data folder as text.txt, then PackOptimizer reworks it into the result; if that throws
 * outside debug mode, the raw text is the result. The writer remembers whether it took texts from
 * the active pack, because the file name can depend on it.
 */
#include <algorithm>

#include "framework/io/files/storage.h"
#include "framework/lang/code_text.h"
#include "framework/lang/language.h"
#include "framework/lang/language_state.h"
#include "framework/lang/packs/pack_builtin.h"
#include "framework/lang/packs/pack_optimizer.h"
#include "framework/lang/packs/pack_records.h"
#include "framework/lang/packs/template_lines.h"
#include "framework/lang/tables/builtin_tables.h"
#include "framework/lang/text_markup.h"
#include "framework/settings/config.h"
#include "framework/util/log.h"
#include "framework/util/text/string_util.h"
#include "javalib/exceptions.h"
#include "javalib/numbers.h"
#include "javalib/string_ex.h"

namespace velmo::loom {
namespace {

using Texts = std::vector<std::u16string>;

/// A header row; values that translators must leave alone say so.
std::u16string HeaderRow(std::u16string_view key, std::u16string_view value) {
  return u"\"" + std::u16string(key) + u"\",\"" + std::u16string(value) + u"\"";
}

// The last two digits of the version are the minor part, padded to two places: 105 gives "1.05"
// and 230 gives "2.30". Line feeds stand between the rows and none follows the last one.
std::u16string MakeHeader(std::u16string_view title, std::u16string_view code, int version) {
  constexpr std::u16string_view kFixed = u" - Do not change";
  const std::u16string minor = StringUtil::FormatString(version % 100, 2, u'0');
  std::u16string header = HeaderRow(u"@title", title);
  for (const std::u16string& row :
       {HeaderRow(u"@language", code), HeaderRow(u"@scale", u"auto"),
        HeaderRow(u"@appli", JInteger::ToString(Config::PID) += kFixed),
        HeaderRow(u"@version", (JInteger::ToString(version / 100) + u"." + minor) += kFixed),
        HeaderRow(u"@author", u"velmosoft")}) {
    (header += u'\n') += row;
  }
  return header;
}

/// The framework's messages have translations of their own.
bool IsFrameworkMessage(std::u16string_view text) {
  // Compared in both spellings, because a template writes a line feed as the two characters \n
  // while the table may hold a real one.
  return std::ranges::any_of(BUILTIN_MULTI_LANG_TABLE, [&](const BuiltInMessage& row) {
    return text == row.Japanese || text == StringUtil::Replace(row.Japanese, u"\n", u"\\n");
  });
}

std::u16string DropPositionFrame(std::u16string_view text) {
  constexpr std::u16string_view kEnd = u"</po>";
  // Starts above the real size so that the first pass runs. Each pass takes one tag off the front
  // and one off the end, and the loop stops when nothing got shorter, so a text in two nested
  // frames needs two passes and a third that changes nothing.
  for (size_t before = text.size() + 1; text.size() < before;) {
    before = text.size();
    text.remove_prefix(PositionTag(text).size());
    if (text.ends_with(kEnd)) text.remove_suffix(kEnd.size());
  }
  return std::u16string(text);
}

/// Text as it stands between double quotes.
std::u16string Quoted(std::u16string_view text) {
  return StringUtil::Replace(text, u"\"", u"\"\"");
}

/// Writes the records of a template with the texts that a translator starts from: those of the
/// active pack for developers, else the sources.
class ExportWriter {
 public:
  ExportWriter(const LangPackContent* pack, std::map<std::u16string, std::u16string> builtInPairs)
      : pack_(pack), builtInPairs_(std::move(builtInPairs)) {}

  void Write(std::u16string& data, const LangPackRecord& record) {
    if (IsFrameworkMessage(record.From.front())) return;
    if (const LangPackRecord* translated = FindInPack(record.Id)) {
      usedPack_ = true;
      Texts lines;
      for (const std::u16string& line : translated->To) {
        // A pack line may hold a quote singly or already doubled. Undoubling first brings both to
        // one form, so " and "" each come out as "" and not as four quotes.
        lines.push_back(Quoted(StringUtil::Replace(line, u"\"\"", u"\"")));
      }
      AppendRecordRows(data, record.Id, lines);
      return;
    }
    Texts lines;
    for (const std::u16string& line : record.From) {
      // The built-in text is looked up before the frame is dropped, as the map is searched with
      // the line as the template has it.
      lines.push_back(Quoted(DropPositionFrame(TakeBuiltIn(record.File, line))));
    }
    // Lines keep their places, so empty ones are left out only when there is no other.
    if (std::ranges::any_of(lines, [](const std::u16string& line) { return !line.empty(); })) {
      AppendRecordRows(data, record.Id, lines);
    }
  }

  bool UsedPack() const { return usedPack_; }

 private:
  const LangPackRecord* FindInPack(int id) const {
    // A negative number becomes a huge index here and fails the range test below. A record without
    // translated lines counts as absent, so Write falls back to the sources.
    const auto index = static_cast<size_t>(id);
    if (!pack_ || index >= pack_->langPackRecords_.size()) return nullptr;
    const auto& record = pack_->langPackRecords_[index];
    return record && !record->To.empty() ? record.get() : nullptr;
  }

  // A pair leaves the map when it is used, so a second line with the same text keeps its source.
  // Lines of other resource files aren't looked up.
  std::u16string TakeBuiltIn(std::u16string_view file, const std::u16string& text) {
    const auto pair = file == BUILTIN_TEXTS_FILE ? builtInPairs_.find(text) : builtInPairs_.end();
    return pair == builtInPairs_.end() ? text : builtInPairs_.extract(pair).mapped();
  }

  // Borrowed, and null when the sources are wanted; the pack must outlive the writer.
  const LangPackContent* pack_;
  std::map<std::u16string, std::u16string> builtInPairs_;
  bool usedPack_ = false;
};

/// The name with the language behind it, made of plain letters.
std::u16string MakeFileName(std::u16string footer) {
  if (!footer.empty() && !footer.starts_with(u'_')) footer.insert(0, u"_");
  std::u16string name;
  for (const char16_t c : Config::OUTPUT_CSV_NAME + footer) {
    // Case is kept, only the test is made in lower case. Signs such as "-" disappear: a footer
    // "fr-CA" would end up as "_frCA".
    const bool letter = LowerLetter(c) >= u'a' && LowerLetter(c) <= u'z';
    if (letter || (c >= u'0' && c <= u'9') || c == u'_') name += c;
  }
  return name + u".csv";
}

std::u16string ReadPackagedTemplate(bool japanese) {
  const std::u16string_view file =
      japanese ? u"language_pack_template_ja.txt" : u"language_pack_template_en.txt";
  const auto source = Storage::Read(Storage::MEDIA_RESOURCE, false, file);
  // Without the template there are no records to write, so a missing file ends the export.
  if (!source) throw IOException(u"The packaged file " + std::u16string(file) + u" is missing.");
  return DecodeLines(*source);
}

}  // namespace

LangPackExport Language::MakeLangPackTemplate(bool japanese, int version, bool separate) {
  const auto state = LanguageState::Get();
  const LangPackContent* pack = state->pack_.get();
  // Kept apart from usePack because it also decides, outside debug mode too, what the optimizer is
  // asked to do.
  const bool hasRecords = pack && !pack->langPackRecords_.empty();
  const bool usePack = Config::DEBUG && hasRecords;
  const std::u16string templateText = ReadPackagedTemplate(japanese);

  std::u16string data = usePack ? MakeHeader(state->langPackTitle_, state->langPackCode_, version)
                                : MakeHeader(japanese ? u"日本語" : u"English",
                                             japanese ? u"ja-JP" : u"en-US", version);
  // Built-in pairs are wanted only for an English template made from the sources. Otherwise the
  // map is empty and TakeBuiltIn hands back each line unchanged.
  ExportWriter writer(usePack ? pack : nullptr,
                      usePack || japanese ? std::map<std::u16string, std::u16string>()
                                          : GetBuiltInLanguagePack(GetLanguageCode(), false));
  for (const auto& record : ReadTemplate(std::u16string_view(templateText)).Records) {
    if (record) writer.Write(data, *record);
  }
  // Written before the optimizer runs, so the raw text is there even when that throws.
  Storage::Write(Storage::MEDIA_DATAFOLDER, false, u"text.txt", StringEx::GetBytes(data));

  // Starts as the fallback, with the raw text and no separate copy. The fields are replaced only
  // after Optimize has returned, so a failure leaves them whole.
  LangPackExport result{u"", data, u""};
  std::optional<std::u16string> footer;
  try {
    auto optimized =
        PackOptimizer(data, templateText).Optimize(separate && japanese && !hasRecords);
    footer = std::move(optimized.fileFooter);
    result.OrgData = std::move(optimized.originalText);
    result.CopyData = std::move(optimized.copyText);
  } catch (const std::exception& e) {
    if (Config::DEBUG) throw;
    Log::Info(u"MakeLangPackTemplate", e);
  }
  // A footer from the optimizer wins, even an empty one. Next comes "_ja", then the code of the
  // pack whose texts were used, with "-" turned into "_" because MakeFileName would drop it:
  // "fr-FR" gives "_fr_FR". Otherwise the name has no footer.
  if (!footer && japanese) footer = u"_ja";
  if (!footer && writer.UsedPack() && LowerCode(state->langPackCode_) != u"en-us") {
    footer = StringUtil::Replace(state->langPackCode_, u"-", u"_");
  }
  result.File = MakeFileName(footer.value_or(u""));
  Log::Info(u"OUTPUT_NAME    file[" + result.File + u"]");
  return result;
}

}  // namespace velmo::loom
