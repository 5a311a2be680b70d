/*
 * Builds the ranked list of languages to offer and picks from such a list the one for a device's
 * locale. MakeLanguageCatalog loads the configuration and gathers the archive's packs in a
 * PackList, which starts out with the two built-in languages. Rank then asks the configuration
 * about each pack, so it has to run last. A failing archive is reported, and ranking goes on with
 * what was gathered by then.
 */
#include "framework/lang/packs/language_catalog.h"

#include <algorithm>

#include "framework/io/files/jar_inflater.h"
#include "framework/io/files/storage.h"
#include "framework/lang/code_text.h"
#include "framework/lang/language.h"
#include "framework/platform/boxes/dialog.h"
#include "framework/settings/config.h"
#include "framework/util/log.h"
#include "javalib/exceptions.h"
#include "javalib/jthread.h"

namespace velmo::loom {
namespace {

using Flag = LanguageConfig::Flag;
using Settings = LanguageConfig::Settings;

/// Whether the build leaves a language out.
bool IsSwitchedOff(std::u16string_view code) {
  const std::pair<std::u16string_view, bool> languages[] = {
      {u"zh-cn", Config::LANG_CN_ENABLE}, {u"zh", Config::LANG_TW_ENABLE},
      {u"ko", Config::LANG_KR_ENABLE},    {u"th", Config::LANG_TH_ENABLE},
      {u"fr", Config::LANG_FR_ENABLE},    {u"de", Config::LANG_DE_ENABLE},
      {u"it", Config::LANG_IT_ENABLE},    {u"es", Config::LANG_ES_ENABLE},
      {u"pt", Config::LANG_PT_ENABLE},    {u"ru", Config::LANG_RU_ENABLE},
      {u"ar", Config::LANG_AR_ENABLE},    {u"hi", Config::LANG_HI_ENABLE},
      {u"tr", Config::LANG_TR_ENABLE},
  };
  // Codes have to match whole, so "zh-cn" and "zh" have switches of their own. A code that is not
  // listed, such as "ja", is never switched off here.
  return std::ranges::any_of(
      languages, [&](const auto& language) { return language.first == code && !language.second; });
}

/// Collects the packs of the archive. A pack may come in two files: the second, whose name has
/// "(cpy)" in it, holds what it shares with other games.
class PackList {
 public:
  void Add(const std::u16string& file, const LanguagePackInfo& info) {
    const std::u16string key = info.Title + u"." + info.Code + u"." + info.Author;
    // An index and not a pointer, since packs_ may move its entries as it grows. The built-in
    // entries are not in places_, so no file is merged into them.
    const auto [known, isNew] = places_.try_emplace(key, packs_.size());
    if (isNew) {
      packs_.push_back({info.Title, file, info.Code});
      return;
    }
    std::u16string& files = packs_[known->second].File;
    // The shared file goes last, whichever the archive lists first: "a.csv" and "a(cpy).csv" make
    // "a.csv,a(cpy).csv" either way.
    files = file.find(u"(cpy)") != file.npos ? files + u"," + file : file + u"," + files;
  }

  std::vector<LanguagePackEntry> packs_ = {
      {u"日本語", std::u16string(Language::VELMO_JAPANESE), u"ja-JP"},
      {u"English", std::u16string(Language::VELMO_ENGLISH), u"en-US"},
  };

 private:
  std::map<std::u16string, size_t> places_;
};

void ListArchive(const JarInflater& archive, PackList& list) {
  for (const std::u16string& file : archive.GetFiles()) {
    if (file.find(u'/') != file.npos || !LowerCode(file).ends_with(u".csv")) continue;
    const auto pack = archive.GetData(file);
    if (!pack || pack->empty()) continue;
    // A pack with bad info costs only itself; the other files are still listed.
    try {
      list.Add(file, Language::GetLanguagePackInfo(*pack));
    } catch (const InvalidDataException& e) {
      Log::Info(u"language.dat: " + file, e);
    }
  }
}

/// Sorts the packs by what the configuration says of them.
void Rank(LanguageCatalog& catalog, const std::vector<LanguagePackEntry>& packs) {
  struct Ranked {
    LanguagePackEntry pack;
    Settings settings;
  };
  std::vector<Ranked> ranked;
  for (const LanguagePackEntry& pack : packs) {
    Settings settings = catalog.langConfig_.GetLanguageSettings(pack.Code);
    // code_ is that of the configuration entry that applied, so a pack "fr-FR" set up through an
    // entry "fr" falls under the switch for "fr".
    const Flag off = IsSwitchedOff(settings.code_) ? Flag::Disable : Flag::None;
    settings.flag_ = settings.flag_ | off;
    ranked.push_back({pack, std::move(settings)});
  }
  // Highest priority first. Equal ones keep their order, so the built-in languages stay ahead of
  // packs from the archive.
  std::ranges::stable_sort(ranked, std::greater(),
                           [](const Ranked& r) { return r.settings.priority_; });
  for (const Ranked& r : ranked) {
    const bool disabled = r.settings.Check(Flag::Disable);
    (disabled ? catalog.disableLangPackFiles_ : catalog.systemLangPackFiles_).push_back(r.pack);
    if (disabled) continue;
    LanguageConfig& config = catalog.langConfig_;
    // One enabled language with the flag is enough; disabled ones never count.
    config.switchable_ |= r.settings.Check(Flag::Switch);
    config.creatable_ |= r.settings.Check(Flag::Create);
  }
}

/// Start-up goes on with what could be read.
void ReportBadArchive(const std::exception& failure) {
  Log::Info(u"language.dat", failure);
  if (!Config::PRINT) return;
  Dialog box(Dialog::DIALOG_ERROR, u"error");
  box.SetText(Describe(failure));
  box.Show();
  JThread::Sleep(1000);
}

}  // namespace

LanguageCatalog MakeLanguageCatalog() {
  LanguageCatalog catalog;
  PackList list;
  try {
    if (auto data = Storage::Read(Storage::MEDIA_RESOURCE, false, u"language.dat")) {
      // Set before the archive is opened, so a damaged one still counts as existing.
      catalog.langConfig_.enable_ = true;
      const JarInflater archive(*std::move(data));
      // When Load throws, ListArchive is not reached, and only the two built-in languages go on to
      // Rank.
      if (const auto config = archive.GetData(u"config.inf")) catalog.langConfig_.Load(*config);
      ListArchive(archive, list);
    }
  } catch (const std::exception& e) {
    ReportBadArchive(e);
  }
  Rank(catalog, list.packs_);
  return catalog;
}

std::optional<LanguagePackEntry> MatchLocale(const std::vector<LanguagePackEntry>& packs,
                                             std::u16string_view language,
                                             std::u16string_view country) {
  const std::u16string lang = LowerCode(language);
  std::u16string land = LowerCode(country);
  if (lang == u"zh" && land == u"sg") land = u"cn";
  // "zh" with "HK" or "MO" thus looks for "zh-tw", and with "SG" for "zh-cn".
  if (lang == u"zh" && (land == u"hk" || land == u"mo")) land = u"tw";
  std::optional<LanguagePackEntry> exact, similar;
  if (Config::LANGUAGE == Language::ENGLISH && lang == u"ja") return std::nullopt;
  for (const LanguagePackEntry& pack : packs) {
    const std::u16string code = LowerCode(pack.Code);
    if (code == lang + u"-" + land) exact = pack;
    if (BaseLanguage(code) == lang) similar = pack;
  }
  // A device set to "pt" and "BR" gets a "pt-BR" pack if there is one, else one for another "pt".
  return exact ? exact : similar;
}

}  // namespace velmo::loom
