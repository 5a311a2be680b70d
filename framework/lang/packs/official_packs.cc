/*
 * Collects, from the folders of language.dat, packs that fit the language of the device.
 * ReadOfficialPacks lists the folders, and ReadFolder picks the best pack of each by its @language
 * header, then joins it with the folder's Japanese template so that the records hold source and
 * translation together. Folders without a fitting pack are left out. A missing archive gives an
 * empty list, but a chosen pack without its template throws.
 */
#include "framework/lang/packs/official_packs.h"

#include <algorithm>

#include "framework/io/files/jar_inflater.h"
#include "framework/io/files/storage.h"
#include "framework/lang/code_text.h"
#include "framework/lang/language.h"
#include "framework/lang/packs/pack_records.h"
#include "framework/lang/packs/pack_text.h"
#include "javalib/exceptions.h"
#include "javalib/jlocale.h"

namespace velmo::loom {
namespace {

/// How well a pack fits the device: 2 its country, 1 its language in general.
int ScoreCode(std::u16string_view code, std::u16string_view locale) {
  // On a device with "fr-ca", a pack "fr-ca" scores 2, "fr" scores 1 and "fr-fr" scores 0.
  if (code == locale) return 2;
  return !code.empty() && code == BaseLanguage(locale) ? 1 : 0;
}

struct Folder {
  std::u16string name;  // with the closing "/"
  std::vector<std::u16string> packs;
};

/// The folders of the archive, each with the packs of one game.
std::vector<Folder> ListFolders(const JarInflater& archive) {
  std::vector<Folder> folders;
  for (const std::u16string& file : archive.GetFiles()) {
    const size_t slash = file.rfind(u'/');
    // Files outside a folder don't belong to a game here and are passed over.
    if (slash == file.npos) continue;
    const std::u16string name = file.substr(0, slash + 1);
    auto folder = std::ranges::find(folders, name, &Folder::name);
    // A folder is listed even when it holds no pack; ReadFolder then finds nothing to choose.
    if (folder == folders.end()) folder = folders.insert(folder, Folder{name, {}});
    if (file.ends_with(u".csv")) folder->packs.push_back(file);
  }
  return folders;
}

std::optional<std::u16string> FileFooter(std::u16string_view file) {
  // The name must end in ".csv", which ListFolders has made sure of.
  file.remove_suffix(std::u16string_view(u".csv").size());
  // Without "_" the search gives npos, and npos + 1 is 0, so the footer is the whole name and
  // fails the size test below.
  const std::u16string_view footer = file.substr(file.rfind(u'_') + 1);
  const bool letters =
      !footer.empty() && footer.size() < file.size() && CodeLetters(footer) == footer;
  if (!letters || footer.find(u'-') != footer.npos) return std::nullopt;
  return std::u16string(footer);
}

/// The records of the game's template that the pack translates without formulas.
LangPackRecords Translate(const LangPackTemplate& game, std::u16string_view pack) {
  const LangPackRecords translated = ReadLangPackRecords(pack);
  LangPackRecords records;
  for (const auto& record : game.Records) {
    if (!record || static_cast<size_t>(record->Id) >= translated.size()) continue;
    const auto& source = translated[static_cast<size_t>(record->Id)];
    // One line that begins with "=" rules out the whole record, not just that line.
    if (!source ||
        std::ranges::any_of(source->To, [](auto& line) { return line.starts_with(u'='); })) {
      continue;
    }
    record->To = source->To;
    // Records are packed closely here, so unlike in a template the index isn't the record's
    // number; use Id instead.
    records.push_back(record);
  }
  return records;
}

std::optional<OfficialPack> ReadFolder(const JarInflater& archive, const Folder& folder,
                                       const std::u16string& locale) {
  int best = 0;
  std::u16string chosen, text;
  for (const std::u16string& file : folder.packs) {
    std::u16string pack = DecodePack(archive.GetData(file).value_or(Bytes()));
    const int score = ScoreCode(LowerCode(FindHeaderValue(pack, u"@language")), locale);
    // Score 0 is never chosen, and of packs with equal scores the first in the archive stays.
    if (score <= best) continue;
    best = score;
    chosen = file;
    text = std::move(pack);
  }
  if (best == 0) return std::nullopt;
  // Read only once a pack is chosen, so folders in other languages need no template. The folder
  // name already ends with "/".
  const auto game = archive.GetData(folder.name + u"language_pack_template_ja.txt");
  if (!game) throw IOException(u"language.dat has no template for " + chosen + u".");
  return OfficialPack{std::u16string(FindHeaderValue(text, u"@title")),
                      std::u16string(FindHeaderValue(text, u"@language")),
                      std::u16string(FindHeaderValue(text, u"@author")), FileFooter(chosen),
                      Translate(Language::ReadTemplate(*game), text)};
}

}  // namespace

std::vector<OfficialPack> ReadOfficialPacks() {
  std::vector<OfficialPack> packs;
  auto data = Storage::Read(Storage::MEDIA_RESOURCE, false, u"language.dat");
  if (!data) return packs;
  const JarInflater archive(*std::move(data));
  // Brought to the same form as the pack codes, since ScoreCode compares them exactly.
  const std::u16string locale = LowerCode(JLocale::GetDefault().ToString());
  for (const Folder& folder : ListFolders(archive)) {
    if (auto pack = ReadFolder(archive, folder, locale)) packs.push_back(*std::move(pack));
  }
  return packs;
}

}  // namespace velmo::loom
