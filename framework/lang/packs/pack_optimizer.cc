/*
 * Shrinks an exported pack by replacing texts with references and with official translations. The
 * constructor splits the export into header and records and fills in their sources from the
 * template. Optimize then runs ReferToFirstNames before TakeOfficialTexts, because the second step
 * skips records that the first has turned into formulas. RefRecord and RefOther remember where a
 * text comes from, and Write uses them to choose the output. Optimize changes the records and the
 * header in place.
 */
#include "framework/lang/packs/pack_optimizer.h"

#include <algorithm>
#include <unordered_map>

#include "framework/lang/language.h"
#include "framework/lang/packs/official_packs.h"
#include "framework/lang/packs/pack_formula.h"
#include "framework/lang/packs/pack_records.h"
#include "framework/util/log.h"
#include "framework/util/text/string_util.h"
#include "javalib/exceptions.h"
#include "javalib/numbers.h"

namespace velmo::loom {
namespace {

/// The formula that makes the text of one name from that of an earlier one.
std::u16string MakeFormula(const NameElement& earlier, const NameElement& name) {
  const std::u16string reference = u"#" + earlier.Id;
  if (earlier.Footer.empty() && name.Footer.empty()) return u"=" + reference;
  // With footers "+1" and "+2" this gives "=MID(#00012,1,-2)&'+2'": the earlier text without its
  // last two characters, then the new footer. An empty earlier footer gives "-0", which the
  // evaluation counts from the end and so takes the whole text.
  return u"=MID(" + reference + u",1,-" +
         JInteger::ToString(static_cast<int32_t>(earlier.Footer.size())) + u")&'" + name.Footer +
         u"'";
}

/// Whether a formula gives the text that it would stand for: translations need not follow the
/// pattern of their sources.
bool Gives(const std::u16string& formula, const std::u16string& earlierText,
           const std::u16string& text) {
  // A bare reference has no MID or literal term and would evaluate to an empty text, so the two
  // texts are compared directly.
  if (DirectReference(formula)) return earlierText == text;
  try {
    // The record number can be ignored, since MakeFormula puts in one reference and it means the
    // earlier text.
    return EvaluateFormula(formula, [&](int) { return &earlierText; }) == text;
  } catch (const InvalidDataException&) {
    return false;  // the earlier text is shorter than its source's footer
  }
}

// File and all source lines take part, so equal words from different files don't share a
// translation.
std::u16string SourceKey(const LangPackRecord& record) {
  std::u16string key = record.File;
  for (const std::u16string& line : record.From) (key += u'\n') += line;
  return key;
}

void ReplaceHeaderValue(std::u16string& header, std::u16string_view key,
                        std::u16string_view value) {
  const std::u16string_view old = FindHeaderValue(header, key);
  // The view points into the header, which turns its address into the offset to replace at. A key
  // that is absent or has an empty value changes nothing.
  if (old.empty()) return;
  header.replace(static_cast<size_t>(old.data() - header.data()), old.size(), value);
}

}  // namespace

PackOptimizer::PackOptimizer(std::u16string_view data, std::u16string_view templateSource)
    : header_(data.substr(0, data.find(u"\n\"#"))), records_(ReadLangPackRecords(data)) {
  // Without a record row the search finds nothing and the header swallows the whole export.
  if (header_.size() == data.size()) {
    throw InvalidDataException(u"The language pack to optimise has no texts.");
  }
  const LangPackRecords sources = Language::ReadTemplate(templateSource).Records;
  for (const auto& record : records_) {
    if (!record) continue;
    const auto index = static_cast<size_t>(record->Id);
    if (index >= sources.size() || !sources[index]) {
      throw InvalidDataException(u"The language pack template has no text " +
                                 JInteger::ToString(record->Id) + u".");
    }
    // An export holds just numbers and translations; names and official texts are matched by their
    // sources, which the template supplies.
    record->File = sources[index]->File;
    record->Positions = sources[index]->Positions;
    record->From = sources[index]->From;
  }
}

PackOptimizer::Result PackOptimizer::Optimize(bool separate) {
  const size_t before = CountCharacters();
  ReferToFirstNames();
  TakeOfficialTexts();
  const size_t after = CountCharacters();
  // Going from 2000 to 500 characters saves 1500 * 100 / 2000 = 75 percent. Formulas can be longer
  // than short names, so the minimum keeps the unsigned difference from wrapping around.
  const size_t saved = before == 0 ? 0 : (before - std::min(after, before)) * 100 / before;
  const auto number = [](size_t n) { return JLong::ToString(static_cast<int64_t>(n)); };
  Log::Info(u"言語パックの最適化:" + number(before) + u" => " + number(after) + u" 文字 (-" +
            number(saved) + u"%)");
  const std::u16string main = Write(false, separate), copied = Write(true, separate);
  return {fileFooter_, main.empty() ? header_ : header_ + u"\n" + main,
          copied.empty() ? u"" : header_ + u"\n" + copied};
}

void PackOptimizer::ReferToFirstNames() {
  struct First {
    NameElement name;
    const LangPackRecord* record;
  };
  std::unordered_map<std::u16string, First> firsts;
  for (const auto& record : records_) {
    // A name has one line in the source and one in the translation; the formulas here can express
    // no more.
    if (!record || record->From.size() != 1 || record->To.size() != 1) continue;
    const NameElement name(StringUtil::FormatString(record->Id, 5, u'0'), record->From.front());
    if (name.Text.empty()) continue;
    const auto [first, isNew] = firsts.try_emplace(name.Text, First{name, record.get()});
    // The first record of a name keeps its text in this step, so a reference leads to a text in
    // one step and never to another reference made here.
    if (isNew) continue;
    std::u16string formula = MakeFormula(first->second.name, name);
    if (!Gives(formula, first->second.record->To.front(), record->To.front())) continue;
    record->To.front() = std::move(formula);
    record->RefRecord = first->second.record;
  }
}

void PackOptimizer::TakeOfficialTexts() {
  for (const OfficialPack& pack : ReadOfficialPacks()) {
    ReplaceHeaderValue(header_, u"@title", pack.Title);
    ReplaceHeaderValue(header_, u"@language", pack.Code);
    ReplaceHeaderValue(header_, u"@author", pack.Author);
    if (pack.FileFooter) fileFooter_ = pack.FileFooter;
    std::unordered_map<std::u16string, const LangPackRecord*> official;
    // Of several official records with the same source, the first one counts.
    for (const auto& record : pack.Records) official.try_emplace(SourceKey(*record), record.get());
    for (const auto& record : records_) {
      // Formulas stay as they are and follow the text of the record that they refer to, even if
      // that becomes an official one.
      if (!record || record->RefRecord) continue;
      const auto found = official.find(SourceKey(*record));
      if (found == official.end()) continue;
      record->To = found->second->To;
      record->RefOther = true;
    }
  }
}

std::u16string PackOptimizer::Write(bool copied, bool separate) const {
  std::u16string text;
  for (const auto& record : records_) {
    if (!record) continue;
    // A formula goes to the same output as the record that it refers to. If 15 refers to 12 and 12
    // is official, both land in the copied text. When not asked for apart, all records go to the
    // main text and the copied one stays empty.
    const LangPackRecord& origin = record->RefRecord ? *record->RefRecord : *record;
    if ((separate && origin.RefOther) == copied) AppendRecordRows(text, record->Id, record->To);
  }
  return text;
}

size_t PackOptimizer::CountCharacters() const {
  size_t count = 0;
  for (const auto& record : records_) {
    if (!record) continue;
    for (const std::u16string& line : record->To) count += line.size();
  }
  return count;
}

}  // namespace velmo::loom
