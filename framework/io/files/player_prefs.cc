#include "framework/io/files/player_prefs.h"

#include <algorithm>

#include "framework/settings/config.h"
#include "host/files/preferences.h"
#include "javalib/exceptions.h"

namespace velmo::loom {
namespace {

/// Keeps the settings of several games in one package apart.
std::u16string GetKey(std::u16string_view key) {
  if (!Config::ROOT_FOLDER.empty()) {
    std::u16string prefix = Config::ROOT_FOLDER;
    std::ranges::replace(prefix, u'/', u'_');
    return prefix + std::u16string(key);
  }
  return (Config::MULTIPLE_PACKAGE ? u"root_" : u"") + std::u16string(key);
}

template <typename T>
T Get(std::u16string_view key, T defaultValue) {
  return host::Preferences::Get().Find<T>(GetKey(key)).value_or(std::move(defaultValue));
}

}  // namespace

int32_t PlayerPrefs::GetInt(std::u16string_view key, int32_t defaultValue) {
  return Get(key, defaultValue);
}
float PlayerPrefs::GetFloat(std::u16string_view key, float defaultValue) {
  return Get(key, defaultValue);
}
std::u16string PlayerPrefs::GetString(std::u16string_view key, std::u16string_view defaultValue) {
  return Get(key, std::u16string(defaultValue));
}

void PlayerPrefs::SetInt(std::u16string_view key, int32_t value) {
  host::Preferences::Get().Set(GetKey(key), value);
}
void PlayerPrefs::SetFloat(std::u16string_view key, float value) {
  host::Preferences::Get().Set(GetKey(key), value);
}
void PlayerPrefs::SetString(std::u16string_view key, std::u16string_view value) {
  host::Preferences::Get().Set(GetKey(key), std::u16string(value));
}

bool PlayerPrefs::HasKey(std::u16string_view key) {
  return host::Preferences::Get().Has(GetKey(key));
}
void PlayerPrefs::DeleteKey(std::u16string_view key) {
  host::Preferences::Get().Delete(GetKey(key));
}
void PlayerPrefs::DeleteAll() {
  if (Config::MULTIPLE_PACKAGE) throw Exception(u"DeleteAll は使えません。");
  host::Preferences::Get().DeleteAll();
}
void PlayerPrefs::Save() {
  host::Preferences::Get().Save();
}

}  // namespace velmo::loom
