/*
 * Passes the few font requests of the language code on to the font and text layout classes, so
 * callers need neither header.
 */
#include "framework/lang/language_fonts.h"

#include "framework/graphics/text/font.h"
#include "framework/graphics/text/text_layout.h"

namespace velmo::loom {

void SetLanguageFontScale(int scale) {
  Font::SetScale(scale);
  Font::SetOffset(0);
}

void ForgetTextLayouts() {
  TextLayout::ClearCache();
}

int MeasurePlainText(std::u16string_view text) {
  return Font().StringWidth(TextLayout::RemoveTag(text));
}

}  // namespace velmo::loom
