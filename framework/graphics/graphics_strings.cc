/*
 * Draws texts, from the caller's string to a label on the screen or a task on a picture. Most
 * DrawString overloads lead to the one with a format and an anchor, which translates the text and
 * passes it to TextLayout if it has markup or spaced lines, or else to DrawLine. That one works
 * out the scale of the letters; on the screen DrawLabel then places them and draws, queues or
 * takes them from a font texture, while for a picture AddTextTask records them. DrawString2 goes
 * to TextLayout directly.
 */
#include <algorithm>
#include <array>
#include <charconv>
#include <cmath>

#include "framework/graphics/graphics.h"
#include "framework/graphics/graphics_scopes.h"
#include "framework/graphics/paint_watcher.h"
#include "framework/graphics/text/font_textures.h"
#include "framework/graphics/text/text_layout.h"
#include "framework/lang/language.h"
#include "framework/resources/image/image_tasks.h"
#include "framework/settings/config.h"
#include "framework/settings/run_state.h"
#include "framework/util/profiler.h"

namespace velmo::loom {

// font_ is declared before lowering_, so it holds the context's old font by the time Resize
// replaces that; the destructor gives it back.
Graphics::FormatScope::FormatScope(Graphics& g, const TextFormat& lf)
    : g_(g), font_(g.font_), lowering_(Resize(lf)) {}

float Graphics::FormatScope::Resize(const TextFormat& lf) {
  g_.font_ = font_.Localized(lf);
  // A format with a font of its own isn't lowered. Otherwise half the lost height is: from 30 to
  // 24 gives 3.
  if (lf.GetFont() != -1) return 0;
  return static_cast<float>(font_.GetHeight() - g_.font_.GetHeight()) * 0.5f;
}

Graphics::FormatScope::FormatScope(Graphics& g, const TextFormat& lf, float& x, float& y,
                                   int& anchor)
    : FormatScope(g, lf) {
  // The font has been resized by now; in Japanese, or with an empty format, only the place and
  // anchor stay the caller's.
  if (lf.IsEmpty() || Language::Japanese()) return;
  x = lf.GetX(x);
  y = lf.GetY(y);
  anchor = lf.GetAnchor(anchor);
}

void Graphics::DrawString(std::u16string_view str, float x, float y, int anchor) {
  DrawString({}, str, x, y, anchor);
}

void Graphics::DrawString(std::u16string_view str, float x, float y, int anchor, int color) {
  DrawString({}, str, x, y, anchor, color);
}

void Graphics::DrawString(const TextFormat& lf, std::u16string_view str, float x, float y,
                          int anchor, int color) {
  const ColorScope scope(*this, color);
  DrawString(lf, str, x, y, anchor);
}

void Graphics::DrawString(int64_t v, float x, float y, int anchor) {
  DrawString({}, v, x, y, anchor);
}

void Graphics::DrawString(const TextFormat& lf, int64_t v, float x, float y, int anchor) {
  // Enough for the longest value, -9223372036854775808 with its 20 characters, so the conversion
  // can't run out of room.
  std::array<char, 24> digits;
  const char* const end = std::to_chars(digits.begin(), digits.end(), v).ptr;
  std::array<char16_t, 24> text;
  const auto length = static_cast<size_t>(end - digits.begin());
  std::copy_n(digits.begin(), length, text.begin());
  DrawString(lf, std::u16string_view(text.data(), length), x, y, anchor);
}

void Graphics::DrawChars(std::u16string_view data, float x, float y, int off, int len) {
  // An offset past the end, or a negative one, makes substr throw; a negative length becomes a
  // huge one and takes the rest of the text.
  DrawString(data.substr(static_cast<size_t>(off), static_cast<size_t>(len)), x, y);
}

void Graphics::DrawString(const TextFormat& lf, std::u16string_view str, float x, float y,
                          int anchor) {
  // Comes first, as the translation may have markup or line breaks that the given text lacks.
  const SharedText text = Language::TranslateText(str);
  if (NeedsLayout(text)) {
    TextLayout::Draw(*this, text, x, y, color_, anchor);
    return;
  }
  const auto sample = Profiler::BeginSample("DrawString");
  // May replace x, y and the anchor, so the lowering has to be asked for afterwards, with the new
  // anchor.
  const FormatScope format(*this, lf, x, y, anchor);
  DrawLine(text, x, y + format.Lowering(anchor), anchor);
}

bool Graphics::HasMarkup(std::u16string_view text) {
  return PeekAutoTextLayout() && text.find(u'<') != text.npos;
}

bool Graphics::NeedsLayout(std::u16string_view text) {
  // Without line spacing, a text with line breaks still goes to DrawLine in one piece.
  return HasMarkup(text) || (lineSpacing_ != 0 && text.find(u'\n') != text.npos);
}

void Graphics::DrawLine(const SharedText& text, float x, float y, int anchor) {
  // A height below 1 has nothing to show, and the height is a divisor below.
  if (text.empty() || font_.GetHeight() < 1) return;
  const MatrixScope matrix(*this, x, y);
  // Letters are as large as the smaller of both directions allows, in the middle of their line.
  const auto height = static_cast<float>(font_.GetHeight());
  // Measured once the scope has set the matrices, so it shows how they stretch one letter.
  const RectangleF cell = GetTransRect({0, 0, font_.GetWidth(), height});
  const float down = cell.Height() / height;
  const float scale = std::min(cell.Width() / font_.GetWidth(), down);
  // Written this way round to stop on a scale that is not a number, too.
  if (!(scale > 0)) return;
  // With a height of 20, a stretch of 1 across and 2 down gives a scale of 1; the letters fill 10
  // of the 20 units and move down by 5.
  y += (height - scale * height / down) * 0.5f;
  if (isGUI_) {
    DrawLabel(Language::UnicodeToChanakya(text), x, y, anchor, scale);
  } else if (render_) {
    // The shift is added here since DrawLabel adds it by itself on the other path.
    AddTextTask(text, x + copyShift_.x, y + copyShift_.y, anchor, scale);
  }
}

/// The screen draws a picture's texts with the picture, in its own pixels.
void Graphics::AddTextTask(const SharedText& text, float x, float y, int anchor, float scale) {
  const host::Vector2 at = GetTaskPoint(x, y);
  Font font = font_;
  // The matrices won't apply when the task is drawn later, so their scale goes into the font's
  // height now.
  font.SetHeight(static_cast<int>(scale * static_cast<float>(font_.GetHeight())));
  render_->AddTextRenderTask({text, at.x, at.y, anchor, color_, font});
}

void Graphics::DrawLabel(const SharedText& text, float x, float y, int anchor, float scale) {
  const int height = font_.GetHeight();
  if (anchor & (ANCHOR_CENTER | ANCHOR_RIGHT)) {
    const float width = font_.Measure(text);
    // Centre wins if both bits are set.
    x -= anchor & ANCHOR_CENTER ? width * 0.5f : width;
  }
  if (anchor & ANCHOR_MIDDLE) {
    y -= static_cast<float>(height) * 0.5f;
  } else if (anchor & ANCHOR_BOTTOM) {
    y -= static_cast<float>(height);
  } else if (fontScaleOffsetEnable_) {
    // Only for texts that hang from their top: a height of 40 at a font scale of 80 would be 50 in
    // full, so it moves down by half of the 10 missing.
    y += static_cast<float>((height * 100 / font_.GetFontScale() - height) / 2);
  }
  const Letters letters = font_.GetLetters();
  if (letters.dots) {  // they stand in the middle of the line, and on the grid of the pictures
    x = std::round(x);
    y = std::round(y + static_cast<float>((height - letters.size) / 2));
  }
  x += copyShift_.x;
  y += copyShift_.y;
  // The small addend keeps a size that falls just short of a whole pixel from losing one.
  const int pixels = static_cast<int>(scale * static_cast<float>(letters.size) + 0.001f);
  // Told before the paths part, so it learns of texts from font textures as well.
  if (PaintWatcher* watcher = PaintWatcher::Current()) {
    watcher->OnText(text, GetTransRect({x, y, x + font_.Measure(text), y + height}),
                    RectangleF(clipRegion_));
  }
  // Returns before the count below, so such texts aren't in drawStringCount_.
  if (font_.IsUseFontTexture()) return DrawFontTexture(text, x, y, pixels);

  const host::TextStyle style{letters.font, pixels, letters.style, GetLabelColor()};
  const host::Vector2 at = GetTransPoint(x, y);
  if (!glRender_) {
    // The list keeps its entries, and glTextCount_ says how many are in use; old ones are
    // overwritten before it grows. Each takes a copy of the clip, which may have changed by the
    // time the list is drawn.
    DrawLabel(at, text, style);
  } else if (glTextCount_ < glTextList_.size()) {
    glTextList_[glTextCount_++] = {at, text, style, clipRegion_};
  } else {
    glTextList_.push_back({at, text, style, clipRegion_});
    ++glTextCount_;
  }
  if (Config::COUNT_ENABLE) ++Config::drawStringCount_;
}

/// Labels know no render modes; their colour comes as near as it can.
host::Color Graphics::GetLabelColor() const {
  host::Color color = ArgbToColor(color_);
  const float ratio = static_cast<float>(renderMode_.srcRatio) / 255;
  // Replacing darkens the colour and keeps the alpha, adding weakens only the alpha: a ratio of 51
  // leaves a fifth of either. Other modes leave the colour as it is.
  if (renderMode_.op == OP_REPL) {
    color = {color.r * ratio, color.g * ratio, color.b * ratio, color.a};
  } else if (renderMode_.op == OP_ADD) {
    color.a *= ratio;
  }
  return color;
}

void Graphics::DrawFontTexture(const SharedText& text, float x, float y, int pixels) {
  FontTextures& textures = FontTextures::GetInstance();
  // Must be read before the render mode is set below, as it depends on that mode.
  const host::Color color = GetLabelColor();
  const int argb = ColorToArgb(color);
  const float scale = scale_ / 100;
  const int frame = RunState::TotalFrames();
  const int outline = static_cast<int>(outlineWidth_ * scale);
  const auto image = fontTextureBold_
                         ? textures.GetBold(text, argb, pixels, outline, outlineQuality_, frame)
                         : textures.Get(text, argb, pixels, frame);
  if (!image) return;
  // The bold picture has room for the outline around it, so it begins that much further up and
  // left to keep the letters in place.
  const float border = fontTextureBold_ ? outlineWidth_ : 0;
  const int width = image->GetWidth(), height = image->GetHeight();
  const int alpha = static_cast<int>(color.a * 255);
  PushRenderMode();
  // An alpha of 0.5 gives 127 for the text and 128 for what is beneath it. The push and pop around
  // it keep this from the draws that follow.
  if (alpha < 255) SetRenderMode(OP_ADD, alpha, 255 - alpha);
  // Dividing by the scale gives one pixel of the picture for one on the target: 64 pixels at a
  // scale_ of 200 are drawn 32 units wide.
  DrawScaledImage(image, x - border, y - border, static_cast<float>(width) / scale,
                  static_cast<float>(height) / scale, 0, 0, width, height);
  PopRenderMode();
}

void Graphics::DrawString2(std::u16string_view str, float x, float y, int anchor) {
  DrawString2({}, str, x, y, anchor);
}

void Graphics::DrawString2(std::u16string_view str, float x, float y, int anchor, int color) {
  DrawString2({}, str, x, y, anchor, color);
}

void Graphics::DrawString2(const TextFormat& lf, std::u16string_view str, float x, float y,
                           int anchor) {
  DrawString2(lf, str, x, y, anchor, color_);
}

void Graphics::DrawString2(const TextFormat& lf, std::u16string_view str, float x, float y,
                           int anchor, int color) {
  const ColorScope scope(*this, color);
  // Lays the text out whether or not it has markup, and without the translation that DrawString
  // does first.
  TextLayout::Draw(lf, *this, str, x, y, color, anchor);
}

// Measures the text as given. DrawString translates before it draws, so the width fits only if the
// caller passes the translated text.
int Graphics::StringWidth(std::u16string_view text) const {
  return font_.StringWidth(text);
}
int Graphics::StringWidth(const TextFormat& lf, std::u16string_view text) const {
  return font_.StringWidth(lf, text);
}
float Graphics::StringWidthF(std::u16string_view text) const {
  return font_.StringWidthF(text);
}
float Graphics::StringWidthF(const TextFormat& lf, std::u16string_view text) const {
  return font_.StringWidthF(lf, text);
}

}  // namespace velmo::loom
