/*
 * Answers which language the program speaks, in two forms: a language number that tells Japanese
 * from English, and a language code such as ja-JP that the finer questions about calendar and text
 * layout are read from. Both start from the current LanguageState, where a priority number beats
 * the build's settings and the device's locale, and a pack's code beats the two built-in codes.
 * The answers are worked out on each call, so they follow a switch of the state at once.
 */
#include <array>
#include <initializer_list>

#include "framework/lang/code_text.h"
#include "framework/lang/language.h"
#include "framework/lang/language_fonts.h"
#include "framework/lang/language_state.h"
#include "framework/platform/plugin/velmo_plugin.h"
#include "framework/settings/config.h"
#include "javalib/exceptions.h"
#include "javalib/jlocale.h"

namespace velmo::loom {
namespace {

constexpr std::array<std::u16string_view, 2> FOLDERS = {u"Japanese.lproj", u"English.lproj"};

// Outside the shared state and one per thread, so that switching it off on one thread leaves the
// others alone. It is stored negated: a new thread starts with the resource language in use.
thread_local bool unuseResourceLanguage_ = false;

int NumberOf(const JLocale& locale) {
  return locale == JLocale::JAPAN || locale == JLocale::JAPANESE ? Language::JAPANESE
                                                                 : Language::ENGLISH;
}

/// The language number of this build, on this device.
int DecideLanguage() {
  // A language fixed in the settings wins over the device; -1 means that none is fixed.
  if (Config::LANGUAGE != -1) return Config::LANGUAGE;
  if (!Config::LANG_EN_ENABLE || !Config::TRANSLATE) return Language::JAPANESE;
  return NumberOf(JLocale::GetDefault());
}

bool StartsWithAny(std::u16string_view code, std::initializer_list<std::u16string_view> starts) {
  for (const std::u16string_view start : starts) {
    if (StartsWithCode(code, start)) return true;
  }
  return false;
}

}  // namespace

int Language::Get() {
  const int priority = LanguageState::Get()->priorityLanguage_;
  return priority != -1 ? priority : DecideLanguage();
}

int Language::Get(const JLocale& locale) {
  const int priority = LanguageState::Get()->priorityLanguage_;
  return priority != -1 ? priority : NumberOf(locale);
}

std::u16string Language::GetLanguageCode() {
  const auto state = LanguageState::Get();
  // A pack with the code ko-KR gives ko-KR here, whatever the language number is.
  if (!state->langPackCode_.empty()) return state->langPackCode_;
  return Japanese() ? u"ja-JP" : u"en-US";
}

Language::Languages Language::GetLanguage() {
  constexpr std::pair<std::u16string_view, Languages> kKinds[] = {
      {u"ja", Languages::Japanese}, {u"en", Languages::English}, {u"ko", Languages::Korean},
      {u"th", Languages::Thai},     {u"fr", Languages::French},  {u"de", Languages::German},
      {u"it", Languages::Italian},  {u"es", Languages::Spanish}, {u"pt", Languages::Portuguese},
      {u"ru", Languages::Russian},  {u"ar", Languages::Arabic},  {u"hi", Languages::Hindi},
      {u"tr", Languages::Turkish},
  };
  const std::u16string code = LowerCode(GetLanguageCode());
  for (const auto& [start, kind] : kKinds) {
    if (code.starts_with(start)) return kind;
  }
  // Chinese is kept out of the table because it splits in two: exactly zh-cn is one kind, while
  // zh-tw or a plain zh is the other.
  if (!code.starts_with(u"zh")) return Languages::Other;
  return code == u"zh-cn" ? Languages::Chinese : Languages::TraditionalChinese;
}

// The ending of the package name decides first, then the edition, then the language in use.
// Without a package name, or in the unnamed edition, only the language in use counts.
bool Language::JapanesePackage() {
  const std::u16string package = VelmoPlugin::GetPackageName();
  if (!package.empty() && Config::PID != Config::PID_UNNAMED_EDITION) {
    const std::u16string name = LowerCode(package);
    if (name.ends_with(u"ja") || name.ends_with(u"jal")) return true;
    if (name.ends_with(u"en") || name.ends_with(u"enl")) return false;
    if (Config::PID == Config::PID_JAPANESE_EDITION) return true;
  }
  return Japanese();
}

bool Language::IsUSA() {
  return !Japanese() && GetLanguageCode() == u"en-US" && TranslateEnable();
}

bool Language::IsJapaneseStyleCalendar() {
  return StartsWithAny(GetLanguageCode(), {u"ja", u"zh", u"ko"});
}

// A list of exceptions: ko, or a code that is not named here, answers true.
bool Language::IsWakachiStyle() {
  return !StartsWithAny(GetLanguageCode(), {u"ja", u"zh", u"th"});
}

bool Language::IsJapaneseStyleTextLayout() {
  return StartsWithAny(GetLanguageCode(), {u"ja", u"zh", u"th", u"ar"});
}

std::u16string_view Language::GetFolder(int language) {
  // Tested before the cast, which would turn a negative number into a huge index.
  if (language < 0 || language >= static_cast<int>(FOLDERS.size())) {
    throw OutOfRangeException(u"There are resources for the languages 0 and 1 only.");
  }
  return FOLDERS[static_cast<size_t>(language)];
}

LanguageConfig::Settings Language::GetSettings() {
  return LanguageState::Get()->catalog_->langConfig_.GetLanguageSettings(GetLanguageCode());
}

bool Language::IsLanguageSwitch() {
  return GetSettings().Check(LanguageConfig::Flag::Switch);
}

bool Language::IsLanguageCreate() {
  return Config::DEBUG;
}

bool Language::TranslateEnable() {
  return LanguageState::Get()->translateEnable_;
}

void Language::SetTranslateEnable(bool enable) {
  // An unchanged value leaves early, so that neither the translation cache nor the laid-out texts
  // are thrown away for nothing.
  if (enable == TranslateEnable()) return;
  LanguageState::Update([&](LanguageState& state) { state.translateEnable_ = enable; });
  // Comes after the update, so that whatever is laid out next already reads the new setting.
  ForgetTextLayouts();
}

bool Language::UseResourceLanguage() {
  return !unuseResourceLanguage_;
}

void Language::SetUseResourceLanguage(bool use) {
  unuseResourceLanguage_ = !use;
}

}  // namespace velmo::loom
