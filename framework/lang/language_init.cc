/*
 * Brings the language up at the start of an application: gathers the catalog of packs, settles
 * which one to use and activates it. The choice lives in PlayerPrefs between starts and is made
 * anew when the locale or the list of packs no longer agrees with it. The order matters: choosing
 * needs the catalog, activation follows once the catalog and its formats are in the state, and the
 * built-in messages are made for the language code that results.
 */
#include "framework/io/files/player_prefs.h"
#include "framework/io/files/storage.h"
#include "framework/lang/code_text.h"
#include "framework/lang/language.h"
#include "framework/lang/language_fonts.h"
#include "framework/lang/language_prefs.h"
#include "framework/lang/language_state.h"
#include "framework/lang/packs/language_catalog.h"
#include "framework/lang/packs/language_notice.h"
#include "framework/lang/packs/template_lines.h"
#include "framework/settings/config.h"
#include "framework/settings/run_state.h"
#include "framework/util/log.h"
#include "framework/util/text/string_util.h"
#include "javalib/exceptions.h"
#include "javalib/jlocale.h"
#include "javalib/numbers.h"

namespace velmo::loom {
namespace {

constexpr char kExpiry[] = "Language::RemoveExpiredTranslateCache";

/// Another hosted application begins: nothing of the previous one's language stays.
void InitStaticFields() {
  LanguageState::Update([](LanguageState& state) {
    LanguageState fresh;
    // Forced translation is carried over. The other fields fall back to their defaults, the
    // catalog too, which Init then fills again.
    fresh.forceTranslateEnable_ = state.forceTranslateEnable_;
    fresh.forceTranslateTable_ = state.forceTranslateTable_;
    state = std::move(fresh);
  });
  Language::RegistTranslateTable(nullptr);
  RunState::Updated.Remove(kExpiry);
  SetLanguageFontScale(100);
}

/// Whether the choice of the last start still holds.
bool IsChoiceValid(const LanguageCatalog& catalog, std::u16string_view locale) {
  if (!catalog.langConfig_.switchable_) return false;
  const std::u16string file = PlayerPrefs::GetString(PREF_LANG_PACK);
  // A choice that matched the locale skips these two tests. Otherwise it must name a file, and a
  // name that begins with * holds only if the player changed the choice.
  if (PlayerPrefs::GetInt(PREF_LANG_MATCH) == 0) {
    if (file.empty()) return false;
    if (file.starts_with(u'*') && PlayerPrefs::GetInt(PREF_USER_CHANGED) == 0) return false;
  }
  // After a change of the device's locale even a choice made by the player is dropped.
  if (PlayerPrefs::GetString(PREF_LAST_LOCALE) != locale) return false;
  for (const LanguagePackEntry& pack : catalog.disableLangPackFiles_) {
    if (pack.File == file) return false;
  }
  return true;
}

/// Keeps the last choice, or makes one for the device's language.
void ChoosePack(const LanguageCatalog& catalog) {
  const JLocale& locale = JLocale::GetDefault();
  const std::u16string name = locale.ToString();
  if (PlayerPrefs::HasKey(PREF_LANG_PACK) && !IsChoiceValid(catalog, name)) {
    PlayerPrefs::DeleteKey(PREF_LANG_PACK);
    Log::Info(u"PlayerPrefs.DeleteKey(PREF_LANG_PACK)");
  }
  // Stored only after the check above, which compares with the locale of the last start; stored
  // earlier, the two would always be equal.
  PlayerPrefs::SetString(PREF_LAST_LOCALE, name);
  if (PlayerPrefs::HasKey(PREF_LANG_PACK)) return;

  const auto& packs = catalog.systemLangPackFiles_;
  const auto match = MatchLocale(packs, locale.GetLanguage(), locale.GetCountry());
  PlayerPrefs::SetInt(PREF_LANG_MATCH, match ? 1 : 0);
  // Without a match the first pack stands in, and the 0 just written marks it as a makeshift. With
  // no packs at all the key stays absent.
  if (match || !packs.empty()) {
    PlayerPrefs::SetString(PREF_LANG_PACK, match ? match->File : packs.front().File);
  }
}

char16_t ReadCharacterCode(std::u16string_view text) {
  return static_cast<char16_t>(JInteger::ParseInt(text));
}

/// Lines of a resource file without its extension, the code of the character that ends its lines,
/// and of the one between segments: "text,10,9".
std::map<std::u16string, LangPackFormat, std::less<>> ReadFormats(const Bytes& file) {
  std::map<std::u16string, LangPackFormat, std::less<>> formats;
  for (const std::u16string& line : StringUtil::Split(DecodeLines(file), u"\n", true)) {
    const auto fields = StringUtil::Split(line, u",");
    // Not caught in Init, so a line with fewer than three fields ends the start-up.
    if (fields.size() < 3) throw InvalidDataException(u"language_pack_format.txt の解析に失敗");
    // Filed under the lower-case name, while the record keeps the spelling of the file. A name
    // listed twice takes the later line.
    formats.insert_or_assign(
        LowerCode(fields[0]),
        LangPackFormat{fields[0], ReadCharacterCode(fields[1]), ReadCharacterCode(fields[2])});
  }
  return formats;
}

void ActivateChoice() {
  // An absent key stays nullopt, which differs from a stored empty name.
  std::optional<std::u16string> choice;
  if (PlayerPrefs::HasKey(PREF_LANG_PACK)) choice = PlayerPrefs::GetString(PREF_LANG_PACK);
  if (Language::SetLanguagePack(choice, std::nullopt, false)) return;
  // Reached when the chosen pack was refused: the built-in Japanese takes over if Japanese is in
  // use, otherwise no pack is named.
  std::optional<std::u16string> fallback;
  if (Language::Japanese()) fallback = Language::VELMO_JAPANESE;
  PlayerPrefs::SetInt(PREF_LANG_MATCH, 0);  // the next start chooses anew
  Language::SetLanguagePack(fallback, std::nullopt, true);
}

}  // namespace

void Language::Init() {
  SetUseResourceLanguage(true);
  if (Config::MULTIPLE_PACKAGE) InitStaticFields();
  LanguageState::Update([](LanguageState& state) { state.initialized_ = false; });

  auto catalog = std::make_shared<LanguageCatalog>(MakeLanguageCatalog());
  ChoosePack(*catalog);
  const auto formats = Storage::Read(Storage::MEDIA_RESOURCE, false, u"language_pack_format.txt");
  if (formats) catalog->langPackFormats_ = ReadFormats(*formats);
  LanguageState::Update([&](LanguageState& state) { state.catalog_ = catalog; });
  // Without the format file no pack is activated, though the choice made above stays stored.
  if (formats) ActivateChoice();

  RunState::Updated.Add(kExpiry, RemoveExpiredTranslateCache);
  CheckNewLanguage();
  MakeBuiltInMultiLangTable();
  // The stored command alone does nothing: it also takes a debug build or a replay mode.
  if (PlayerPrefs::GetString(u"DEVCMD_FORCE_TRANSLATION") == u"on" &&
      (Config::DEBUG || RunState::ReplayMode != ReplayModes::None)) {
    StartForceTranslation();
  }
  LanguageState::Update([](LanguageState& state) { state.initialized_ = true; });
}

}  // namespace velmo::loom
