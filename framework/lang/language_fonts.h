#pragma once

#include <string_view>

namespace velmo::loom {

// All that a language has to do with fonts, which stand a floor higher.

/// In percent. The font's offset goes back to 0.
void SetLanguageFontScale(int scale);
/// Has all texts laid out anew.
void ForgetTextLayouts();
/// Of a text without its tags, in the default font.
int MeasurePlainText(std::u16string_view text);

}  // namespace velmo::loom
