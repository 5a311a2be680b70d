/*
 * Switches the program to another language and keeps the choice. SetLanguagePack sends the two
 * built-in languages to SetBuiltInLanguage and the rest through SetPack, which takes a pack from
 * given bytes, the packaged archive or the player's stored file, puts it on the screen, and only
 * then stores preferences and counts the choice. The steps share LanguageState, and the form of
 * the file name decides whether a pack belongs to the archive or to the player.
 */
#include <algorithm>

#include "framework/io/files/jar_inflater.h"
#include "framework/io/files/player_prefs.h"
#include "framework/io/files/storage.h"
#include "framework/lang/code_text.h"
#include "framework/lang/language.h"
#include "framework/lang/language_fonts.h"
#include "framework/lang/language_prefs.h"
#include "framework/lang/language_state.h"
#include "framework/lang/packs/pack_info.h"
#include "framework/lang/packs/pack_load.h"
#include "framework/online/device/analytics_tracker.h"
#include "framework/platform/boxes/dialog.h"
#include "framework/util/log.h"
#include "framework/util/text/string_util.h"
#include "javalib/exceptions.h"
#include "javalib/url_encoder.h"

namespace velmo::loom {
namespace {

constexpr std::u16string_view CUSTOM_LANG_FILE = u"_custom_lang_pack.csv";
constexpr std::u16string_view kCompany = u"Velmosoft";

/// A file name such as "fr(cpy).csv".
bool IsArchiveFile(std::u16string_view name) {
  constexpr std::u16string_view kExtension = u".csv";
  if (!name.ends_with(kExtension) || name.size() == kExtension.size()) return false;
  name.remove_suffix(kExtension.size());
  // An address fails here through signs such as ":" and "/", which is how IsCustom tells it from
  // an archive name.
  return std::all_of(name.begin(), name.end(), [](char16_t c) {
    const bool letter = LowerLetter(c) >= u'a' && LowerLetter(c) <= u'z';
    return letter || (c >= u'0' && c <= u'9') || c == u'_' || c == u'-' || c == u'(' || c == u')';
  });
}

/// One file of the language archive, or two joined by a comma.
bool IsArchiveFileList(std::u16string_view files) {
  // Without a comma, substr(0, npos) is the whole name. A second comma would fall into the second
  // name and be refused there, so three names are no list.
  const size_t comma = files.find(u',');
  return IsArchiveFile(files.substr(0, comma)) &&
         (comma == files.npos || IsArchiveFile(files.substr(comma + 1)));
}

/// The player's own pack, named by the address that it came from.
bool IsCustom(const std::optional<std::u16string>& file) {
  return file && !file->empty() && !IsArchiveFileList(*file);
}

/// Makes the program Japanese or not, as the chosen file wants it.
void OverrideLanguage(const std::u16string& file) {
  const bool toJapanese = file == Language::VELMO_JAPANESE;
  // Cleared first, so that Japanese() is asked without the choice made before.
  LanguageState::Update([](LanguageState& state) { state.priorityLanguage_ = -1; });
  const bool japaneseBuild = Language::Japanese();
  // An empty file stands for the language of the build itself, so a Japanese build needs no
  // override here. Another build gets one only for VELMO_JAPANESE; with other files its
  // priorityLanguage_ stays at -1.
  if (toJapanese || (japaneseBuild && file.empty())) {
    LanguageState::Update([&](LanguageState& state) {
      if (!japaneseBuild) state.priorityLanguage_ = Language::JAPANESE;
      state.softlabelTable_ = nullptr;
      state.textTable_ = nullptr;
    });
  } else if (japaneseBuild) {
    LanguageState::Update([](LanguageState& s) { s.priorityLanguage_ = Language::ENGLISH; });
    if (file == Language::VELMO_ENGLISH) Language::LoadTranslateTable();
  }
}

// The pack itself and, when the choice names two archive files, the second of them.
struct PackFiles {
  std::optional<Bytes> main, copy;
};

PackFiles ReadArchivePack(std::u16string_view files) {
  auto data = Storage::Read(Storage::MEDIA_RESOURCE, false, u"language.dat");
  if (!data) throw IOException(u"The packaged file language.dat is missing.");
  const JarInflater archive(*std::move(data));
  const auto names = StringUtil::Split(files, u",");
  return {archive.GetData(names[0]), names.size() > 1 ? archive.GetData(names[1]) : std::nullopt};
}

/// None when the player's own pack is gone.
std::optional<PackFiles> ReadPack(const std::optional<std::u16string>& file,
                                  const std::optional<Bytes>& data) {
  // Given bytes win over the name. An empty PackFiles means that there is no pack to read, while
  // no value at all means that the stored one is gone, so the two must stay distinct.
  if (data) return PackFiles{data, std::nullopt};
  if (!file || file->empty()) return PackFiles{};
  if (!IsCustom(file)) return ReadArchivePack(*file);
  auto own = Storage::Read(Storage::MEDIA_DATAFOLDER, false, CUSTOM_LANG_FILE);
  if (!own) return std::nullopt;
  return PackFiles{std::move(own), std::nullopt};
}

void FollowFontScale() {
  // Has to follow a commit as well as a restore of the state, since it is this call that tells the
  // fonts the scale.
  SetLanguageFontScale(LanguageState::Get()->langPackScale_);
}

/// Puts a language in place and on the screen.
void Show(LanguageDraft& draft, const std::u16string& codeBefore) {
  // codeBefore must have been read before the load, as langPackCode_ is that of the new language
  // from here on.
  draft.Commit();
  FollowFontScale();
  // Another language comes with another font, which has all texts laid out anew.
  if (LanguageState::Get()->langPackCode_ == codeBefore) ForgetTextLayouts();
}

bool AskForSharing() {
  Dialog question(Dialog::DIALOG_YESNO, u"Message");
  question.SetText(
      u"Data downloaded.\n"
      u"Upload language pack and creator's name to Velmosoft for sharing?\n"
      u"No personal data will be sent.");
  return question.ShowSelection() == Dialog::BUTTON_YES;
}

void KeepOwnPack(const std::u16string& location, const Bytes& pack) {
  // The question is put only for a location other than the stored one, and only with an
  // ANALYTICS_ID; the same location keeps its earlier answer. The preferences set here aren't
  // saved yet: KeepChoice runs next and does that.
  const bool isNew = PlayerPrefs::GetString(PREF_CUSTOM_LANG_LOCATION) != location;
  const bool share = isNew && !Language::ANALYTICS_ID.empty() && AskForSharing();
  Storage::Write(Storage::MEDIA_DATAFOLDER, false, CUSTOM_LANG_FILE, pack);
  // Only now: the answer must not count for the previous pack when this one can't be kept.
  if (isNew) PlayerPrefs::SetInt(PREF_CUSTOM_LANG_SEND, share ? 1 : 0);
  PlayerPrefs::SetString(PREF_CUSTOM_LANG_LOCATION, location);
}

void KeepChoice(const std::optional<std::u16string>& file, bool save) {
  // A choice made before the state is initialized doesn't count as a change by the user, and
  // neither does a call without a file.
  const bool userChanged = file && LanguageState::Get()->initialized_;
  if (save) PlayerPrefs::SetString(PREF_LANG_PACK, file.value_or(u""));
  if (userChanged) PlayerPrefs::SetInt(PREF_USER_CHANGED, 1);
  if (save || userChanged) PlayerPrefs::Save();
}

void CountChoice(const std::vector<std::u16string>& parts, bool save) {
  AnalyticsTracker::TrackPageView(true, Language::ANALYTICS_ID, parts);
  // The choice is tracked in any case, but dispatched at once only when it is to be kept.
  if (!save) return;
  Log::Info(u"DispatchPageView[SetLanguagePack]");
  AnalyticsTracker::DispatchPageView();
}

// Preferences and counting come last, so a load that throws leaves both as they were.
void SetBuiltInLanguage(const std::u16string& file, bool save) {
  const std::u16string codeBefore = LanguageState::Get()->langPackCode_;
  LanguageDraft draft;
  OverrideLanguage(file);
  LoadLanguagePack(std::nullopt, std::nullopt);
  LanguageState::Update([&](LanguageState& state) { state.langPackFile_ = file; });
  Show(draft, codeBefore);
  KeepChoice(file, save);
  CountChoice({file}, save);
}

/// Loads a pack and puts it in place. None when the player's own pack is gone.
std::optional<PackFiles> ActivatePack(const std::optional<std::u16string>& file,
                                      const std::optional<Bytes>& data) {
  const std::u16string codeBefore = LanguageState::Get()->langPackCode_;
  LanguageDraft draft;
  if (file) OverrideLanguage(*file);
  std::optional<PackFiles> files = ReadPack(file, data);
  // Leaves without Show, so the draft is dropped uncommitted.
  if (!files) return std::nullopt;
  LoadLanguagePack(files->main, files->copy);
  // Runs after the load, because the title is looked up by the code of the loaded pack. The
  // player's own pack keeps its title and author; others get the known title where there is one.
  LanguageState::Update([&](LanguageState& state) {
    state.langPackFile_ = file.value_or(u"");
    if (IsCustom(file)) return;
    state.langPackTitle_ = GetLanguageTitle(state.langPackCode_).value_or(state.langPackTitle_);
    state.langPackAuthor_ = kCompany;
  });
  Show(draft, codeBefore);
  return files;
}

/// What is counted: the language, and the player's own pack where the player agreed.
std::vector<std::u16string> PageParts(const std::optional<std::u16string>& file) {
  const auto state = LanguageState::Get();
  if (!IsCustom(file) || PlayerPrefs::GetInt(PREF_CUSTOM_LANG_SEND) != 1) {
    return {state->langPackCode_};
  }
  // Encoding turns the slashes of the address into %2F, so it stays a single part.
  return {state->langPackCode_, state->langPackAuthor_, URLEncoder::Encode(*file)};
}

bool SetPack(const std::optional<std::u16string>& file, const std::optional<Bytes>& data,
             bool save) {
  // The order matters. The pack is loaded and shown before KeepOwnPack stores it, so one that
  // fails to load doesn't replace the stored file, and KeepOwnPack writes the answer about sharing
  // before PageParts reads it.
  const std::optional<PackFiles> files = ActivatePack(file, data);
  if (!files) return false;
  // main has a value here: for the player's own pack ReadPack gives the bytes passed in or the
  // stored file, else nothing, and that case has returned above.
  if (save && IsCustom(file)) KeepOwnPack(*file, *files->main);
  KeepChoice(file, save);
  CountChoice(PageParts(file), save);
  return true;
}

void ReportFailure(const std::exception& failure) {
  const auto* known = dynamic_cast<const Exception*>(&failure);
  const std::u16string text = known ? known->Message() : Describe(failure);
  // The box would open what a pack writes behind a TAB.
  const std::u16string message = StringUtil::Replace(TrimBlanks(text), u"\t", u" ");
  Dialog box(Dialog::DIALOG_INFO, u"Error");
  // A message of blanks alone is empty after the trim and gives way to the general text.
  box.SetText(message.empty() ? u"An error has occurred." : message);
  box.Show();
}

}  // namespace

std::u16string Language::ANALYTICS_ID;

bool Language::SetLanguagePack(const std::optional<std::u16string>& file,
                               const std::optional<Bytes>& data, bool save) {
  Log::Info(u"SetLanguagePack[" + file.value_or(u"null") + u"]");
  if (file == VELMO_JAPANESE || file == VELMO_ENGLISH) {
    SetBuiltInLanguage(*file, save);
    return true;
  }
  // The snapshot is the way back: an exception from loading, asking or storing puts this state in
  // place again. When SetPack itself returns false, the player's stored pack is gone and no box is
  // shown.
  const auto before = LanguageState::Get();
  try {
    return SetPack(file, data, save);
  } catch (const std::exception& e) {
    LanguageState::Update([&](LanguageState& state) { state = *before; });
    FollowFontScale();
    ForgetTextLayouts();  // of texts drawn behind the question about sharing
    Log::Info(u"SetLanguagePack", e);
    // A failure of the player's own pack is shown in a box; that of an archive pack is only
    // logged.
    if (IsCustom(file)) ReportFailure(e);
    return false;
  }
}

std::optional<std::u16string> Language::GetCustomLanguagePackLocation() {
  if (!PlayerPrefs::HasKey(PREF_CUSTOM_LANG_LOCATION)) return std::nullopt;
  return PlayerPrefs::GetString(PREF_CUSTOM_LANG_LOCATION);
}

std::vector<std::u16string> Language::GetLanguagePackFolders() {
  return LanguageState::Get()->langPackFolders_;
}

std::vector<LanguagePackEntry> Language::GetSystemLanguagePackFiles() {
  return LanguageState::Get()->catalog_->systemLangPackFiles_;
}

std::u16string Language::GetLanguagePackFile() {
  return LanguageState::Get()->langPackFile_;
}

}  // namespace velmo::loom
