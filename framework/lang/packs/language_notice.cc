/*
 * Decides whether a mark for new language packs is shown, by comparing the number of packs in the
 * catalog with the number stored in PREF_LANG_NEW. CheckNewLanguage settles the state once,
 * HasNewLanguage reads it, and SaveNewLanguage stores the current count and ends the mark.
 */
#include "framework/lang/packs/language_notice.h"

#include "framework/io/files/player_prefs.h"
#include "framework/lang/language.h"
#include "framework/lang/language_prefs.h"
#include "framework/lang/language_state.h"
#include "framework/util/log.h"
#include "javalib/numbers.h"

namespace velmo::loom {
namespace {

enum NewLanguageState { LANGUAGENEW_STATE_INIT, LANGUAGENEW_STATE_NONE, LANGUAGENEW_STATE_DISP };

NewLanguageState newState_ = LANGUAGENEW_STATE_INIT;

int CountPacks() {
  return static_cast<int>(LanguageState::Get()->catalog_->systemLangPackFiles_.size());
}

}  // namespace

void CheckNewLanguage() {
  if (newState_ != LANGUAGENEW_STATE_INIT) return;
  // The mark is the default, so it also shows when no count is stored. With 12 stored, 14 packs
  // keep it and 12 clear it.
  newState_ = LANGUAGENEW_STATE_DISP;
  if (!PlayerPrefs::HasKey(PREF_LANG_NEW)) {
    Log::Info(u"PlayerPrefs[PREF_LANG_NEW]    Not");
    return;
  }
  const int seen = PlayerPrefs::GetInt(PREF_LANG_NEW);
  Log::Info(u"PlayerPrefs[PREF_LANG_NEW]    Find");
  Log::Info(u"[CheckNewLanguage]    langs.Length(" + JInteger::ToString(CountPacks()) +
            u")    prev(" + JInteger::ToString(seen) + u")");
  if (seen >= CountPacks()) newState_ = LANGUAGENEW_STATE_NONE;
}

bool HasNewLanguage() {
  return newState_ == LANGUAGENEW_STATE_DISP;
}

void Language::SaveNewLanguage() {
  newState_ = LANGUAGENEW_STATE_NONE;
  PlayerPrefs::SetInt(PREF_LANG_NEW, CountPacks());
  PlayerPrefs::Save();
  Log::Info(u"SaveNewLanguage(" + std::u16string(PREF_LANG_NEW) + u", " +
            JInteger::ToString(CountPacks()) + u")");
}

void Language::DeleteNewLanguage() {
  // newState_ stays as it is, so the missing key matters only to the check of a later run.
  PlayerPrefs::DeleteKey(PREF_LANG_NEW);
  PlayerPrefs::Save();
}

}  // namespace velmo::loom
