#pragma once

#include <string_view>

namespace velmo::loom {

// What the program remembers about the player's language, in `PlayerPrefs`.
inline constexpr std::u16string_view PREF_LANG_PACK = u"_language_pack";  // the chosen file
/// 1 when the choice fits the device's language, 0 when it was the best of what there was.
inline constexpr std::u16string_view PREF_LANG_MATCH = u"_language_pack_match";
inline constexpr std::u16string_view PREF_LAST_LOCALE = u"_language_pack_locale";
inline constexpr std::u16string_view PREF_CUSTOM_LANG_LOCATION = u"_language_pack_location";
inline constexpr std::u16string_view PREF_CUSTOM_LANG_SEND = u"_language_pack_send";
/// How many packs there were when the player last saw the list.
inline constexpr std::u16string_view PREF_LANG_NEW = u"_language_pack_new";
inline constexpr std::u16string_view PREF_USER_CHANGED = u"_language_pack_userchanged";

}  // namespace velmo::loom
