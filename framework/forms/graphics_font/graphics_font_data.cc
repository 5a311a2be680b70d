/*
 * Fills a request for a picture text and sums it up in a number. Colours may come as integers or
 * as text; both of these constructors turn them into a `FontLook` and hand over to the first one,
 * which cuts the file name and translates the text. `GetHashCode` then covers the translated text
 * and its looks, so that `GraphicsFont` can tell whether a packed picture still fits the request.
 */
#include <algorithm>

#include "framework/forms/graphics_font/graphics_font.h"
#include "framework/graphics/graphics.h"
#include "framework/io/codecs/crc64.h"
#include "framework/lang/language.h"
#include "framework/resources/image/image.h"
#include "framework/util/text/string_util.h"
#include "host/base/text.h"
#include "javalib/numbers.h"

namespace velmo::loom {
namespace {

using host::Color;

std::vector<int> ParseInts(std::u16string_view text) {
  std::vector<int> values;
  for (const std::u16string& part : StringUtil::Split(text, u",")) {
    values.push_back(JInteger::ParseInt(part));
  }
  return values;
}

/// Clear for an empty text, opaque without an alpha.
Color ParseColor(std::u16string_view text) {
  const std::vector<int> parts = ParseInts(text);
  if (parts.size() < 3) return {};
  const int alpha = parts.size() > 3 ? parts[3] : 255;
  return Graphics::ArgbToColor(Graphics::GetColorOfRGB(parts[0], parts[1], parts[2], alpha));
}

std::vector<Color> ParseColors(std::u16string_view text) {
  // The list then holds one clear colour instead of being empty, and `GetHashCode` counts it.
  if (text.empty()) return {ParseColor(text)};
  std::vector<Color> colors;
  for (const std::u16string& part : StringUtil::Split(text, u"|")) {
    colors.push_back(ParseColor(part));
  }
  return colors;
}

std::vector<Color> ToColors(const std::vector<int>& argb) {
  std::vector<Color> colors(argb.size());
  std::ranges::transform(argb, colors.begin(), Graphics::ArgbToColor);
  return colors;
}

std::u16string ToText(const Color& color) {
  return JInteger::ToString(Graphics::ColorToArgb(color));
}

}  // namespace

// The name ends at its first dot: "title.png" and "title" both give "title".
GraphicsFont::Data::Data(std::u16string_view file, std::u16string_view text, int fontSize,
                         int wideSize, FontLook look)
    : FontLook(std::move(look)),
      File(file.substr(0, file.find(u'.'))),
      Text(Language::TranslateText(text).str()),
      FontSize(fontSize),
      WideSize(wideSize) {}

// The braces follow the order of the fields in `FontLook`, outlines before shadow, while the
// parameters have them the other way round.
GraphicsFont::Data::Data(std::u16string_view file, std::u16string_view text, int fontSize,
                         int wideSize, const std::vector<int>& fontColors,
                         std::vector<int> fontColorEasing, int shadowColor,
                         const std::vector<int>& outlineColors)
    : Data(file, text, fontSize, wideSize,
           {ToColors(fontColors), std::move(fontColorEasing), ToColors(outlineColors),
            Graphics::ArgbToColor(shadowColor)}) {}

GraphicsFont::Data::Data(std::u16string_view file, std::u16string_view text, int fontSize,
                         int wideSize, std::u16string_view fontColors,
                         std::u16string_view fontColorEasing, std::u16string_view shadowColor,
                         std::u16string_view outlineColors)
    : Data(file, text, fontSize, wideSize,
           {ParseColors(fontColors), ParseInts(fontColorEasing), ParseColors(outlineColors),
            ParseColor(shadowColor)}) {}

int GraphicsFont::Data::GetHashCode() const {
  // A number read from the picture's file wins, as a loaded entry lacks the text it was made from.
  if (hashCode_ != 0) return hashCode_;
  // Order and commas are part of the result: changing them makes packed pictures fail the
  // comparison in `Search`.
  std::u16string all = File + u"," + Text + u"," + JInteger::ToString(FontSize) + u"," +
                       JInteger::ToString(WideSize) + u"," + ToText(ShadowColor);
  for (const Color& color : FontColors) all += u"," + ToText(color);
  for (const int easing : FontColorEasing) all += u"," + JInteger::ToString(easing);
  for (const Color& color : OutlineColors) all += u"," + ToText(color);
  const std::string bytes = host::ToUtf8(all);
  // Cut to an `int`, which `Save` writes as decimal digits and `Load` reads back with `ParseInt`.
  return static_cast<int>(
      CRC64::GetValue({reinterpret_cast<const uint8_t*>(bytes.data()), bytes.size()}));
}

void GraphicsFont::Data::Dispose() {
  if (image_) image_->Dispose();
  // Cleared so that a second call does nothing and `Draw` reports no picture.
  image_ = nullptr;
}

}  // namespace velmo::loom
