/*
 * Makes pairs of source text and translation from a packaged archive that holds one numbered list
 * of texts per language. The list of the source language and that of the wanted one are joined by
 * number. Without the archive or either list the result is empty.
 */
#include "framework/io/files/jar_inflater.h"
#include "framework/io/files/storage.h"
#include "framework/lang/code_text.h"
#include "framework/lang/language.h"
#include "framework/util/text/string_util.h"
#include "javalib/jstring.h"

namespace velmo::loom {
namespace {

constexpr std::u16string_view kArchive = u"ZuvarEzarary.resource.langpack.bytes";

using NumberedTexts = std::map<int, std::u16string>;

/// Lines of a number, a comma and the text, either in double quotes or not.
NumberedTexts ReadNumberedTexts(const Bytes& file) {
  NumberedTexts texts;
  for (const std::u16string& line : StringUtil::Split(JString::New(file), u"\n", true)) {
    const size_t comma = line.find(u',');
    const auto number = LanguageConfig::TryReadInt(TrimQuotes(line.substr(0, comma)));
    // An empty number reads as -1 and is dropped with the negative ones.
    if (comma == line.npos || !number || *number < 0) continue;
    // Only the first comma divides, so a text may hold more of them. Of a repeated number the last
    // line counts.
    texts.insert_or_assign(*number,
                           std::u16string(TrimQuotes(std::u16string_view(line).substr(comma + 1))));
  }
  return texts;
}

std::optional<Bytes> FindLanguage(const JarInflater& archive, const std::u16string& code) {
  // "en-us" tries "en-us.csv", then "en.csv"; a bare "zh" starts with "zh-tw.csv".
  auto file = archive.GetData((code == u"zh" ? u"zh-tw" : code) + u".csv");
  return file ? file : archive.GetData(std::u16string(BaseLanguage(code)) + u".csv");
}

}  // namespace

std::map<std::u16string, std::u16string> Language::GetBuiltInLanguagePack(std::u16string_view code,
                                                                          bool japaneseSource) {
  std::map<std::u16string, std::u16string> pairs;
  auto data = Storage::Read(Storage::MEDIA_RESOURCE, false, kArchive);
  if (!data) return pairs;
  const JarInflater archive(*std::move(data));
  const auto target = FindLanguage(archive, LowerCode(code));
  const auto source = archive.GetData(japaneseSource ? u"ja.csv" : u"en.csv");
  if (!target || !source) return pairs;
  const NumberedTexts translations = ReadNumberedTexts(*target);
  for (const auto& [number, text] : ReadNumberedTexts(*source)) {
    const auto found = translations.find(number);
    // Numbers without a translation are left out. Of two numbers with the same source text the
    // higher one wins, as the map runs upwards.
    if (found != translations.end()) pairs.insert_or_assign(text, found->second);
  }
  return pairs;
}

}  // namespace velmo::loom
