#include <algorithm>
#include <array>
#include <string>

#include "framework/graphics/text/font.h"
#include "framework/graphics/text/text_layout.h"
#include "framework/lang/code_text.h"
#include "framework/lang/language.h"
#include "host/base/text.h"
#include "host/device/box_style.h"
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

/// How many dots high the letters of a line are. Their lowest row is nearly always blank, so they
/// may be one higher than the line. Large lines get larger dots.
int DotsFor(int height) {
  constexpr int kSmall = 8, kMedium = 10, kTall = 12;
  const int room = height + 1;
  if (room < kMedium) return std::min(room, kSmall);
  if (room < 2 * kMedium) return room < kTall ? kMedium : kTall;
  return std::max(room / kMedium * kMedium, room / kTall * kTall);
}

enum class Cut { kPlain, kBold, kClose };

/// The package's letters of that many dots, or none.
const std::shared_ptr<const host::Font>& DotLetters(int dots, Cut cut) {
  static const std::shared_ptr<const host::Font> small = host::Font::Load("Fonts/dots-8");
  static const std::array medium{host::Font::Load("Fonts/dots-10"),
                                 host::Font::Load("Fonts/dots-10-bold"),
                                 host::Font::Load("Fonts/dots-10-close")};
  static const std::array tall{host::Font::Load("Fonts/dots-12"),
                               host::Font::Load("Fonts/dots-12-bold"),
                               host::Font::Load("Fonts/dots-12-close")};
  if (dots <= 8) return small;
  return (dots % 12 == 0 ? tall : medium)[static_cast<size_t>(cut)];
}

/// Kanji fill up in bold, titles too, while light Latin letters are lost beside the pictures. Kana
/// move together before a line shrinks to smaller ones.
Cut CutFor(int height, int dots, bool light) {
  if (Language::Japanese()) return dots > height ? Cut::kClose : Cut::kPlain;
  return light ? Cut::kPlain : Cut::kBold;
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
  const bool dots = font == host::Font::Load("Fonts/default");
  host::BoxStyle::SetLetters(dots ? DotLetters(12, Cut::kPlain) : font,
                             dots ? DotLetters(12, CutFor(12, 12, false)) : font);
  TextLayout::ClearCache();
  return font;
}

Letters Font::GetLetters() const {
  static const std::shared_ptr<const host::Font> common = host::Font::Load("Fonts/default");
  const std::shared_ptr<const host::Font>& own = GetFont();
  if (own == common && !useFontTexture_) {
    const int dots = DotsFor(usedSize_);
    const auto style = style_ == STYLE_ITALIC ? host::FontStyle::kItalic : host::FontStyle::kNormal;
    const Cut cut = CutFor(usedSize_, dots, light_);
    if (const auto& font = DotLetters(dots, cut)) return {font, dots, style, true};
  }
  return {own, usedSize_, static_cast<host::FontStyle>(style_), false};
}

const host::ShapedText& Font::Shape(std::u16string_view text) const {
  const host::Font& font = *GetLetters().font;
  if (text.find(u' ') == text.npos) return font.Shape(text);
  static std::u16string measured;
  measured = text;
  std::ranges::replace(measured, u' ', u'.');
  return font.Shape(measured);
}

}  // namespace velmo::loom
