/*
 * Replaces the active language as a whole. LoadLanguagePack first drops the old pack, then either
 * fills a template with the rows of the new one or sets the header of the built-in language, and
 * loads the packaged tables at the end. LoadPack does its reading, formula resolving and measuring
 * on a local template, and hands the result to the LanguageState in one update.
 */
#include "framework/lang/packs/pack_load.h"

#include <algorithm>

#include "framework/io/files/storage.h"
#include "framework/lang/code_text.h"
#include "framework/lang/language.h"
#include "framework/lang/language_state.h"
#include "framework/lang/packs/pack_builtin.h"
#include "framework/lang/packs/pack_formula.h"
#include "framework/lang/packs/pack_scale.h"
#include "framework/lang/packs/template_lines.h"
#include "framework/lang/tables/packaged_tables.h"
#include "javalib/exceptions.h"

namespace velmo::loom {
namespace {

std::u16string ReadTemplateFile(std::u16string_view file) {
  const auto data = Storage::Read(Storage::MEDIA_RESOURCE, false, file);
  if (data) return DecodeLines(*data);
  throw IOException(u"The packaged file " + std::u16string(file) + u" is missing.");
}

/// The records of each line of a resource file, in the order of their segments.
LangPackContent::Lines IndexLines(const std::vector<std::shared_ptr<LangPackRecord>>& records) {
  LangPackContent::Lines lines;
  for (const auto& record : records) {
    for (const LangPackPosition& position : record->Positions) {
      const auto line = static_cast<size_t>(position.Line);
      // Lines without a record get an empty entry, so that the index stays the line number of the
      // resource file.
      if (line >= lines.size()) lines.resize(line + 1);
      // The entry holds a bare pointer, so the record must outlive this index.
      lines[line].push_back({position.Line, position.Segment, record.get()});
    }
  }
  for (auto& line : lines) {
    // Lookups can then go through a line from left to right; records with the same segment stay in
    // the order of the file.
    std::stable_sort(line.begin(), line.end(),
                     [](const auto& a, const auto& b) { return a.Segment < b.Segment; });
  }
  return lines;
}

// Besides the index, the content shares ownership of the records, since the template that they
// came from ends with LoadPack.
std::shared_ptr<const LangPackContent> MakeContent(const LangPackTemplate& pack) {
  auto content = std::make_shared<LangPackContent>();
  content->langPackRecords_ = pack.Records;
  for (const auto& [file, records] : pack.Files) {
    content->langPackLines_.emplace(file, IndexLines(records));
  }
  return content;
}

int FinalScale(const PackHeader& header) {
  // The built-in language never has its scale measured: its header still says kAutomaticScale, -1,
  // and so becomes 100. A Thai pack with 100 ends at 85.
  const int scale = header.Scale < 1 ? 100 : header.Scale;
  const bool tall = StartsWithCode(header.Code, u"th");  // Thai letters stand tall
  return tall ? static_cast<int>(static_cast<float>(scale) * 0.85f) : scale;
}

void PutHeader(LanguageState& state, const PackHeader& header) {
  state.langPackCode_ = header.Code;
  state.langPackTitle_ = header.Title;
  state.langPackAuthor_ = header.Author;
  state.langPackScale_ = FinalScale(header);
}

/// What is read from now on comes without the texts and the folders of the previous pack.
void DropPack() {
  LanguageState::Update([&](LanguageState& state) {
    // A freshly made state serves as the source of the unpatched tables, which undoes what
    // PatchBuiltInTables did for the previous pack.
    const LanguageState builtIn;
    state.builtInTextTable_ = builtIn.builtInTextTable_;
    state.builtInSoftlabelTable_ = builtIn.builtInSoftlabelTable_;
    state.pack_ = nullptr;
    state.langPackFolders_.clear();
  });
}

void LoadBuiltInLanguage() {
  PackHeader header;
  if (Language::Japanese()) {
    header.Code = u"ja-JP";
    header.Title = u"日本語";
  }
  LanguageState::Update([&](LanguageState& state) { PutHeader(state, header); });
}

void LoadPack(const Bytes& data, const std::optional<Bytes>& partialData) {
  const LangPackTemplate pack =
      Language::ReadTemplate(ReadTemplateFile(u"language_pack_template_en.txt"));
  PackReader reader(pack.Records);
  // The partial pack goes first because a later row replaces the lines of an earlier one.
  if (partialData) reader.Read(*partialData);
  reader.Read(data);
  // Formulas wait until both packs are read, as a formula of one may refer to a record that the
  // other translates. The scale is measured after this, on texts instead of formulas.
  ResolveFormulas(pack.Records);

  PackHeader header = reader.Header();
  if (header.Scale == PackHeader::kAutomaticScale) header.Scale = MeasurePackScale(pack);
  const bool translatesBuiltIn = pack.Files.contains(BUILTIN_TEXTS_FILE);
  // The Japanese template is read just for packs whose template covers the built-in texts, and
  // before the update, so that a missing file is noticed while the state is still untouched by the
  // new pack.
  const std::u16string japanese =
      translatesBuiltIn ? ReadTemplateFile(u"language_pack_template_ja.txt") : u"";
  LanguageState::Update([&](LanguageState& state) {
    state.pack_ = MakeContent(pack);
    state.langPackFolders_ = header.Folders();
    if (translatesBuiltIn) PatchBuiltInTables(state, pack, japanese);
    PutHeader(state, header);
  });
}

}  // namespace

void LoadLanguagePack(const std::optional<Bytes>& data, const std::optional<Bytes>& partialData) {
  // The old pack must go before LoadPack reads the template files, or its folders would still be
  // set during that reading. The packaged tables come last, when the header and folders of the new
  // language are in place.
  DropPack();
  if (data) {
    LoadPack(*data, partialData);
  } else {
    LoadBuiltInLanguage();
  }
  LoadPackagedTables();
}

}  // namespace velmo::loom
