#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "framework/lang/language_state.h"

namespace velmo::loom {

/// Lists the packs of the packaged language archive and the built-in languages, best first.
LanguageCatalog MakeLanguageCatalog();

/// The pack that fits a device's language best: one for its country, else one for its language.
std::optional<LanguagePackEntry> MatchLocale(const std::vector<LanguagePackEntry>& packs,
                                             std::u16string_view language,
                                             std::u16string_view country);

}  // namespace velmo::loom
