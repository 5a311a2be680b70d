#include <algorithm>
#include <string>

#include "framework/graphics/text/font.h"
#include "framework/graphics/text/text_layout.h"
#include "framework/lang/code_text.h"
#include "framework/lang/language.h"
#include "host/base/text.h"
#include "host/gui/gui.h"

namespace velmo::loom {
namespace {

/// The most particular font that there is for a language: its region's, its own, or the common one.
std::shared_ptr<const host::Font> LoadFont(std::u16string_view language) {
  const std::string path = "Fonts/default";
  const std::string code = host::ToUtf8(LowerCode(TrimBlanks(language)));
  const size_t region = code.find('-');
  if (region != code.npos) {
    const std::string whole = code.substr(0, code.find('-', region + 1));
    if (auto font = host::Font::Load(path + "-" + whole)) return font;
  }
  if (auto font = host::Font::Load(path + "-" + code.substr(0, region))) return font;
  if (Language::Japanese()) {
    if (auto font = host::Font::Load(path + "-ja")) return font;
  }
  return host::Font::Load(path);
}

}  // namespace

const std::shared_ptr<const host::Font>& Font::GetFont() {
  static std::shared_ptr<const host::Font> font;
  static std::u16string fontLanguage;
  std::u16string language = Language::GetLanguageCode();
  if (font && language == fontLanguage) return font;
  font = LoadFont(language);
  fontLanguage = std::move(language);
  host::Gui::SetSkinFont(font);
  TextLayout::ClearCache();
  return font;
}

const host::ShapedText& Font::Shape(std::u16string_view text) {
  if (text.find(u' ') == text.npos) return GetFont()->Shape(text);
  static std::u16string measured;
  measured = text;
  std::ranges::replace(measured, u' ', u'.');
  return GetFont()->Shape(measured);
}

}  // namespace velmo::loom
