/*
 * Keeps the size of a font, measures text with it and adapts it to the language. SetSize derives
 * the used size from preset and scale; the StringWidth methods translate the text and measure it
 * with the font that Localized returns, or give it to TextLayout when markup is to be laid out.
 * Scale, offset and localize settings are shared by all fonts, but an existing font takes up a new
 * scale only through UpdateFontScale.
 */
#include "framework/graphics/text/font.h"

#include <algorithm>
#include <array>
#include <utility>
#include <vector>

#include "framework/graphics/graphics.h"
#include "framework/graphics/text/text_layout.h"
#include "framework/lang/code_text.h"
#include "framework/lang/language.h"
#include "framework/platform/application_screen.h"
#include "framework/platform/plugin/velmo_plugin.h"
#include "framework/settings/config.h"
#include "framework/util/geometry/size.h"
#include "javalib/ui_thread.h"

namespace velmo::loom {
namespace {

constexpr std::array kHeights{12, 24, 30};  // of the preset sizes

constexpr int kLargestScale = 1000;
int requestedScale = 100;  // percent
float requestedOffset = 0;

// Used as a stack: the last entry overrides the value from Config.
std::vector<bool> localizeSettings;
bool localizeLocked = false;

/// Percent of its logical size that the screen is drawn at.
float ScreenScale() {
  const ApplicationScreen* const app = ApplicationScreen::GetScreen();
  return app ? app->GetScaleRatio(false) : 100;
}

int ToPixels(int size, float scale) {
  // The small addition keeps a product that float leaves just under a whole number from losing a
  // pixel.
  return static_cast<int>(scale * static_cast<float>(size) / 100 + 0.001f);
}

}  // namespace

// The scale has to be there before Init, because SetSize multiplies by it.
Font::Font() : fontScale_(requestedScale) {
  Init();
}

void Font::Init() {
  face_ = FACE_PROPORTIONAL;
  SetSize(SIZE_SMALL, true);
  SetStyle(STYLE_PLAIN);
}

void Font::Set(const Font& font) {
  useFontTexture_ = font.useFontTexture_;
  // Computes the used size anew with this font's own scale, which is not copied.
  SetSize(font.size_, font.usePreset_);
  SetStyle(font.style_);
  SetLight(font.light_);
}

bool Font::Equals(const Font& font) const {
  return face_ == font.face_ && size_ == font.size_ && style_ == font.style_;
}

void Font::SetSize(int size, bool usePreset) {
  usePreset_ = usePreset;
  size_ = size;
  const auto preset = static_cast<size_t>(size);
  // Presets are indexes into kHeights: size 1 at a scale of 150 gives 24 * 150 / 100 = 36. Sizes
  // from 3 up are taken as they are, and so are negative ones, which become huge in the cast.
  usedSize_ = (usePreset && preset < kHeights.size() ? kHeights[preset] : size) * fontScale_ / 100;
}

void Font::SetHeight(int pixels) {
  usePreset_ = false;
  size_ = usedSize_ = pixels;
}

void Font::SetScale(int percent) {
  // Zero or less goes back to 100 percent.
  requestedScale = percent > 0 ? std::min(percent, kLargestScale) : 100;
}
void Font::SetOffset(float offset) {
  requestedOffset = offset;
}

void Font::UpdateFontScale() {
  if (fontScale_ == requestedScale) return;
  fontScale_ = requestedScale;
  SetSize(size_, usePreset_);
}

float Font::GetOffset() const {
  // The offset is meant for a size of 12: a request of 2 gives 4 at size 24.
  return requestedOffset * static_cast<float>(usedSize_) / 12;
}

void Font::Draw(Graphics& g, std::u16string_view text, float x, float y) const {
  g.PushFont(*this);
  g.DrawString(text, x, y);
  g.PopFont();
}

float Font::GetEm() const {
  const float scale = ScreenScale();
  // Rounds down to whole screen pixels and converts back. A size of 12 at 130 percent is 15
  // pixels, which gives about 11.54.
  return static_cast<float>(ToPixels(GetLetters().size, scale)) * 100 / scale;
}

float Font::Measure(std::u16string_view text) const {
  float width = 0;
  while (true) {
    const size_t end = text.find(u'\n');
    // The widest line counts. On the last line end is npos, so substr takes all the rest; an empty
    // text is measured as one empty line.
    width = std::max(width, MeasureLine(text.substr(0, end)));
    if (end == text.npos) return width;
    text.remove_prefix(end + 1);
  }
}

float Font::MeasureLine(std::u16string_view line) const {
  if (!useFontTexture_) return Shape(line).width * GetEm();
  const float scale = ScreenScale();
  // The texture is measured in screen pixels, so its width is brought back to logical size.
  return VelmoPlugin::GetFontTextureSize(line, ToPixels(usedSize_, scale)).Width * 100 / scale;
}

float Font::StringWidthF(const TextFormat& lf, std::u16string_view text) const {
  return UiThread::Run([&] {
    const SharedText translated = Language::TranslateText(text);
    // TextLayout gets this font unchanged; plain text is measured with the localized one.
    if (Graphics::PeekAutoTextLayout() && translated.str().find(u'<') != text.npos) {
      return TextLayout::StringWidthF(lf, *this, translated);
    }
    return Localized(lf).Measure(Language::UnicodeToChanakya(translated));
  });
}

int Font::StringWidth(const TextFormat& lf, std::u16string_view text) const {
  // A width such as 23.999 counts as 24 and is not cut to 23.
  return static_cast<int>(StringWidthF(lf, text) + 0.01f);
}

float Font::StringWidthF2(const TextFormat& lf, std::u16string_view text) const {
  return UiThread::Run([&] { return TextLayout::StringWidthF(lf, *this, text); });
}

int Font::StringWidth2(const TextFormat& lf, std::u16string_view text) const {
  return static_cast<int>(StringWidthF2(lf, text) + 0.01f);
}

Font Font::Localized(const TextFormat& lf) const {
  Font font = *this;
  // A size in the format goes before the localize scale, and -1 stands for none. Japanese keeps
  // the font as it is in both cases.
  if (lf.GetFont() != -1) {
    if (!Language::Japanese()) font.SetSize(lf.GetFont(), true);
  } else if (IsNeedLocalizeScale()) {
    font.SetHeight(GetLocalizeScale());
  }
  return font;
}

bool Font::IsNeedLocalizeScale() const {
  const bool wanted =
      localizeSettings.empty() ? Config::LOCALIZE_FONT_SCALE : localizeSettings.back();
  // A lock overrides the settings, and sizes of 5 or less are not reduced.
  return wanted && !localizeLocked && usedSize_ > 5 && !Language::Japanese();
}

int Font::GetLocalizeScale() const {
  const std::u16string code = Config::ASIA_FONT_SCALE ? Language::GetLanguageCode() : u"";
  const bool dense = StartsWithCode(code, u"ko") || StartsWithCode(code, u"zh");
  // A size of 20 becomes 16, or 19 for the dense scripts. A size of 9 would become 7 and is raised
  // to 8 below.
  const int scaled =
      static_cast<int>((dense ? 0.98f : 0.83f) * static_cast<float>(usedSize_) + 0.1f);
  // Small texts lose one pixel at most.
  return usedSize_ < 10 ? std::max(scaled, usedSize_ - 1) : scaled;
}

void Font::PushLocalizeSetting(bool scale) {
  localizeSettings.push_back(scale);
}
void Font::PopLocalizeSetting() {
  // A pop without a push does nothing.
  if (!localizeSettings.empty()) localizeSettings.pop_back();
}
void Font::ClearLocalizeSettings() {
  localizeSettings.clear();
}

// Remembers the former state, so locks can be nested: an inner one puts back true, and the
// outermost one unlocks.
Font::LocalizeLock::LocalizeLock() : before_(std::exchange(localizeLocked, true)) {}
Font::LocalizeLock::~LocalizeLock() {
  localizeLocked = before_;
}

}  // namespace velmo::loom
