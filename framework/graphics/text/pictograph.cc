/*
 * Measures and draws the sprite animations that stand among the letters of a line. Numbers given
 * in a tag replace the registered frame, wait and place; the rest keep their registered values.
 * Places and sizes are meant for a font 12 pixels high and are scaled to the actual one. The count
 * of draws comes from the caller and selects the frame of an animation, so the area and the
 * drawing agree only when both get the same count.
 */
#include "framework/graphics/text/pictograph.h"

#include <algorithm>

#include "framework/graphics/graphics.h"
#include "framework/lang/code_text.h"
#include "framework/lang/language.h"
#include "framework/resources/seb/seb.h"
#include "framework/resources/seb/sprite_blend.h"

namespace velmo::loom {
namespace {

/// The numbers of a tag, behind its key.
enum TagNumber { kFrame, kWait, kX, kY };

// A font of 18 pixels gives 1.5.
float FontScale(int fontHeight) {
  return static_cast<float>(fontHeight) / 12;
}

/// Letters of these scripts stand higher in their line.
bool IsIdeographic() {
  const std::u16string code = Language::GetLanguageCode();
  return StartsWithCode(code, u"ja") || StartsWithCode(code, u"ko") || StartsWithCode(code, u"zh");
}

}  // namespace

/// -1 for the animation.
int Pictograph::ChooseFrame(const Markup::Item& tag) const {
  const int frame = tag.numbers[kFrame].value_or(Frame);
  // Other negative numbers become frame 0, and those too large the last frame. The inner maximum
  // keeps the range valid for an animation without frames.
  return frame == -1 ? -1 : std::clamp(frame, 0, std::max(Seb->GetMaxFrame() - 1, 0));
}

int Pictograph::GetFrame(const Markup::Item& tag, int draws) const {
  const int frame = ChooseFrame(tag);
  if (frame != -1) return frame;
  // At least 1, as it is a divisor. With a wait of 3 and 4 frames, draw 7 shows frame 2, and draw
  // 12 begins again at frame 0.
  const int wait = std::max(tag.numbers[kWait].value_or(Wait), 1);
  return draws / wait % std::max(Seb->GetMaxFrame(), 1);
}

float Pictograph::GetTop(const Markup::Item& tag) const {
  // The extra pixel for other scripts is added to a tag's own number too.
  return static_cast<float>(tag.numbers[kY].value_or(Y) + (IsIdeographic() ? 0 : 1));
}

float Pictograph::GetWidth(const Markup::Item& tag, int fontHeight) const {
  const int frame = ChooseFrame(tag);
  // An animation is measured without a frame, so its width doesn't depend on the count of draws.
  const Rect rect = frame == -1 ? Seb->GetBRect() : Seb->GetBRect(frame);
  auto right = static_cast<float>(rect.Right()), bottom = static_cast<float>(rect.Bottom());
  Transform.MapPoints(right, bottom);
  // Nearly always rounds up: a right edge of 10.2 counts as 11. The 0.01 below keeps a product
  // just under a whole number from losing a pixel.
  int width = Margin + tag.numbers[kX].value_or(X) + static_cast<int>(right + 0.9f);
  if (Scale != 100) width = width * Scale / 100;
  return static_cast<float>(
      static_cast<int>(0.01f + FontScale(fontHeight) * static_cast<float>(width)));
}

RectF Pictograph::GetArea(const Markup::Item& tag, int fontHeight, int draws) const {
  const RectF rect = Seb->GetBRect(GetFrame(tag, draws));
  const auto left = static_cast<float>(tag.numbers[kX].value_or(X));
  return RectF(left + rect.X, GetTop(tag) + rect.Y, rect.Width, rect.Height) *
         FontScale(fontHeight);
}

void Pictograph::Draw(Graphics& g, const Markup::Item& tag, float x, float y, int fontHeight,
                      int draws) const {
  const float scale = FontScale(fontHeight);
  x += scale * static_cast<float>(tag.numbers[kX].value_or(X));
  y += scale * GetTop(tag);
  // `Scale` changes the sizes here, but not the offsets between sprites: 16 pixels in a font of 18
  // become 24, and 12 at 50 percent.
  const auto size = [&](int pixels) {
    const int scaled = static_cast<int>(0.01f + scale * static_cast<float>(pixels));
    return static_cast<float>(Scale == 100 ? scaled : scaled * Scale / 100);
  };
  const bool transformed = !Transform.IsIdentity();
  for (const Sprite& sprite : Seb->GetSprites(GetFrame(tag, draws))) {
    if (!sprite || sprite.TexId() < 0) continue;
    // Sprites with a blend of their own keep their colours.
    const bool tinted = sprite.Blend() == 0 && EnableColor;
    const SpriteBlend blend(g, sprite);
    if (tinted) g.PushBlendMode(Graphics::BLEND_LIGHT, g.GetColor());
    if (transformed) g.PushMatrix(Transform);
    g.DrawScaledImage(Seb->GetImage(sprite.TexId()), x + scale * static_cast<float>(sprite.X()),
                      y + scale * static_cast<float>(sprite.Y()), size(sprite.W()),
                      size(sprite.H()), sprite.U(), sprite.V(), sprite.W(), sprite.H());
    // Undone in reverse order for each sprite, before `blend` goes out of scope.
    if (transformed) g.PopMatrix();
    if (tinted) g.PopBlendMode();
  }
}

}  // namespace velmo::loom
