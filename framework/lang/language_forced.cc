/*
 * Fills the tables for forced translation. Unless Japanese is in use, the Japanese and English
 * resource files of one archive are read side by side, and cells that differ become rows of the
 * text table; a pattern file adds regular expressions with their replacements. All reading is done
 * before the state is updated, so both results and the flag that enables them appear together in
 * one new state.
 */
#include <algorithm>

#include "framework/io/files/jar_inflater.h"
#include "framework/io/files/storage.h"
#include "framework/lang/language.h"
#include "framework/lang/language_state.h"
#include "framework/util/log.h"
#include "framework/util/text/string_util.h"
#include "javalib/jstring.h"

namespace velmo::loom {
namespace {

constexpr std::u16string_view kJapaneseFolder = u"japanese.lproj/";
constexpr std::u16string_view kEnglishFolder = u"english.lproj/";

using Cells = std::vector<std::u16string>;

// Judged by the code alone: é (0xE9) passes, kana and kanji do not. An empty text counts as Latin,
// so empty cells are never paired.
bool IsLatin(std::u16string_view text) {
  return std::ranges::all_of(text, [](char16_t c) { return c <= 0xFF; });
}

/// Japanese texts of a resource file and what stands in their place in the English one.
void PairCells(const Cells& japanese, const Cells& english,
               std::map<std::u16string, std::u16string>& pairs) {
  // Cells belong together by their index, so what lies beyond the end of the shorter file is left
  // out.
  for (size_t at = 0; at < std::min(japanese.size(), english.size()); ++at) {
    const std::u16string& source = japanese[at];
    const bool oneLine = source.size() <= 127 && source.find(u'\n') == source.npos;
    if (oneLine && !IsLatin(source) && source != english[at]) {
      // A source text that occurs again takes the translation met last.
      pairs.insert_or_assign(source, english[at]);
    }
  }
}

std::map<std::u16string, std::u16string> PairResourceFiles() {
  std::map<std::u16string, std::u16string> pairs;
  auto data = Storage::Read(Storage::MEDIA_RESOURCE, false, u"xls.bytes");
  if (!data) return pairs;
  const JarInflater archive(*std::move(data));
  const auto cells = [](const Bytes& file) {
    return StringUtil::Split(JString::New(file), u"\t", false, false, false);
  };
  for (const std::u16string& file : archive.GetFiles()) {
    if (!file.starts_with(kJapaneseFolder)) continue;
    const std::u16string name = file.substr(file.rfind(u'/') + 1);
    const auto japanese = archive.GetData(file);
    auto english = archive.GetData(std::u16string(kEnglishFolder) + name);
    if (!japanese || !english) continue;
    // The pack in use translates the English file only.
    PairCells(cells(*japanese), cells(Language::ConvertLanguagePack(name, *std::move(english))),
              pairs);
  }
  return pairs;
}

/// Lines of a pattern and its translation, separated by TABs.
std::vector<ForcedTranslation> ReadPatterns() {
  std::vector<ForcedTranslation> patterns;
  const auto data = Storage::Read(Storage::MEDIA_RESOURCE, false, u"force_translation.txt");
  if (!data) return patterns;
  for (const std::u16string& line : StringUtil::Split(StringUtil::GetString(*data), u"\n", true)) {
    const auto fields = StringUtil::Split(line, u"\t");
    if (line.starts_with(u"//") || fields.size() < 2 || fields[0].empty()) continue;
    // With Japanese in use, a pattern with characters above 0xFF is left out, as it is aimed at
    // Japanese source texts.
    if (Language::Japanese() && !IsLatin(fields[0])) continue;
    try {
      // The last field is the replacement, so further fields between it and the pattern are
      // ignored.
      patterns.push_back({host::Regex(fields[0]), fields.back()});
    } catch (const ArgumentException& e) {
      // A malformed expression costs only its own line; the remaining patterns still load.
      Log::Info(u"force_translation.txt", e);
    }
  }
  return patterns;
}

}  // namespace

void Language::StartForceTranslation() {
  const auto pairs = Japanese() ? std::map<std::u16string, std::u16string>() : PairResourceFiles();
  const auto patterns = std::make_shared<const std::vector<ForcedTranslation>>(ReadPatterns());
  LanguageState::Update([&](LanguageState& state) {
    // The table in place is shared with readers, so the rows go into a copy of it.
    auto texts = state.textTable_ ? std::make_shared<LanguageTable>(*state.textTable_)
                                  : std::make_shared<LanguageTable>();
    for (const auto& [japanese, english] : pairs) texts->Add({japanese, english});
    state.textTable_ = std::move(texts);
    state.forceTranslateTable_ = patterns;
    state.forceTranslateEnable_ = true;
  });
}

}  // namespace velmo::loom
