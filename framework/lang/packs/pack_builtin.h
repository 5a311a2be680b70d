#pragma once

#include "framework/lang/language_state.h"

namespace velmo::loom {

/// Stands in the templates for the file of the texts that the program brings along.
inline constexpr std::u16string_view BUILTIN_TEXTS_FILE = u"lib.language";

/// Gives the built-in tables of a state the texts of its pack. `japaneseTemplate` says which
/// records stand for which Japanese text. The pack has records of these texts.
void PatchBuiltInTables(LanguageState& state, const LangPackTemplate& pack,
                        std::u16string_view japaneseTemplate);

}  // namespace velmo::loom
