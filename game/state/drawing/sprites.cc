/*
 * Draws the sprites of a frame with their size, place or source cell changed. Most routines walk
 * the frame's sprites or layers, wrap each in a `SpritePiece` and let that paint it. Drawing and
 * measuring at a scale share `ForScaledSprites`, so both answer the same area. The repeating
 * routines step by the width of the whole animation's bounds. Nothing is kept here between calls,
 * though `DrawRepeat` changes a setting of `Graphics` that outlasts it.
 */
#include "game/state/drawing/sprites.h"

#include <algorithm>

#include "framework/app/application.h"
#include "framework/graphics/graphics.h"
#include "framework/resources/resource_manager.h"
#include "framework/resources/seb/seb.h"
#include "game/util/geometry.h"
#include "game/util/sprite_pieces.h"

namespace game {
namespace {

constexpr int kOwnSize = -1, kAllLayers = -1;

int SizeOr(int size, int own) {
  return size == kOwnSize ? own : size;
}

/// Calls `visit(sprite, area)` for each picture of the frame, and answers what they cover together.
template <typename Visit>
Rect ForScaledSprites(Pixel at, Seb& seb, int frame, Pixel thousandths, Pixel largest,
                      Visit visit) {
  const auto scaled = [](int size, int ratio) {
    // The first pixel is left out of the scaling, so any ratio above 0 shows at least one: size
    // 101 at 500 gives 100 * 500 / 1000 + 1 = 51, and size 1 stays 1. Ratios above 1000 count as
    // 1000.
    return (size - 1) * std::min(ratio, 1000) / 1000 + 1;
  };
  Rect covered = Rect::Null;
  for (const Sprite& sprite : seb.GetSprites(frame)) {
    // A ratio of 0 or less skips every sprite, so nothing is visited.
    if (!sprite || sprite.TexId() < 0 || thousandths.x <= 0 || thousandths.y <= 0) continue;
    const Rect area(at.x + sprite.X(), at.y + sprite.Y(),
                    scaled(SizeOr(largest.x, sprite.W()), thousandths.x),
                    scaled(SizeOr(largest.y, sprite.H()), thousandths.y));
    visit(sprite, area);
    covered = Geometry::CompositeRect(covered, area);
  }
  // With nothing visited the answer is an empty area that still keeps the place asked for.
  return covered.IsEmpty() ? Rect(at.x, at.y, 0, 0) : covered;
}

/// Copies overlap by a pixel, as a tablet's scale would leave seams between them.
void DrawWithoutSeam(Graphics& g, const Seb& seb, int frame, int layer, int x, int y) {
  for (int i = 0; i < seb.GetLayersNum(); ++i) {
    if (layer != kAllLayers && layer != i) continue;
    const SpritePiece piece(seb, frame, i);
    piece.Stretch(g, x, y, piece.Width() + 1, piece.Height());
  }
}

/// The sprite so many cells further along one axis of its picture.
SpritePiece Shifted(const SpritePiece& piece, Sprite::Item start, Sprite::Item size, int cells) {
  Sprite shifted = piece.sprite();
  // Moves by whole cells of the sprite's own size: a start of 16 with size 16 and 2 cells becomes
  // 48. Nothing is checked against the picture's edge; callers that need that do it themselves.
  shifted[start] += cells * shifted[size];
  return {shifted, piece.image()};
}

}  // namespace

Rect SpriteDrawing::DrawSeb(Graphics& g, int x, int y, Seb& seb, const Images& images, int frame,
                            int w1000, int h1000, int maxWidth, int maxHeight) {
  const auto draw = [&](const Sprite& sprite, const Rect& area) {
    // The smaller of the two sizes is read from the picture. A sprite 40 wide with a largest width
    // of 100 is 20 wide at 200 thousandths, cut from its first 20 pixels; at 600 it is 60 wide,
    // stretched from all 40.
    SpritePiece(sprite, images)
        .StretchPart(g, x, y, area.Width, area.Height, std::min(sprite.W(), area.Width),
                     std::min(sprite.H(), area.Height));
  };
  return ForScaledSprites({x, y}, seb, frame, {w1000, h1000}, {maxWidth, maxHeight}, draw);
}

Rect SpriteDrawing::MeasureSeb(int x, int y, Seb& seb, int frame, int w1000, int h1000,
                               int maxWidth, int maxHeight) {
  // The visitor does nothing, so no pictures and no `Graphics` are needed.
  return ForScaledSprites({x, y}, seb, frame, {w1000, h1000}, {maxWidth, maxHeight},
                          [](const Sprite&, const Rect&) {});
}

void SpriteDrawing::DrawSeb(Graphics& g, int x, int y, Seb& seb,
                            const std::shared_ptr<Image>& image, int frame) {
  for (const Sprite& sprite : seb.GetSprites(frame)) SpritePiece(sprite, image).Draw(g, x, y);
}

void SpriteDrawing::DrawSebScale(Graphics& g, int x, int y, Seb& seb, int frame, int width,
                                 int height) {
  for (int layer = 0; layer < seb.GetLayersNum(); ++layer) {
    const SpritePiece piece(seb, frame, layer);
    // Each axis is settled by itself, so one can be stretched while the other keeps its own size.
    piece.Stretch(g, x, y, SizeOr(width, piece.Width()), SizeOr(height, piece.Height()));
  }
}

void SpriteDrawing::DrawLong(Graphics& g, ResourceManager& res, int seb, int frame, int layer,
                             int x, int y, int w) {
  const int step = GetSeb(res, seb).GetBRect().Width;
  // A step of 0 would never end the loop.
  if (step < 1) return;
  // The last copy isn't cut: with a step of 16 and w = 40 the copies start at 0, 16 and 32 and
  // reach 48.
  for (int pen = x; pen < x + w; pen += step) res.DrawSeb(g, pen, y, seb, frame, layer);
}

void SpriteDrawing::DrawRepeat(Graphics& g, ResourceManager& res, int seb, int frame, int x, int y,
                               int layer, int width) {
  // A static setting that isn't put back, not even when the return below is taken.
  Graphics::SetImageExpand(0);
  const Seb& strip = GetSeb(res, seb);
  const int step = strip.GetBRect().Width;
  if (step < 1) return;
  IApplication* application = IApplication::GetCurrentApp();
  const bool tablet = application && application->IsTablet();
  // The remainder keeps the sign of x, so a positive one is moved back by a step to cover the left
  // edge. With a step of 16, x = 5 starts at -11 and x = -5 at -5. `width` is the right limit,
  // which the last copy may pass.
  for (int pen = x % step > 0 ? x % step - step : x % step; pen < width; pen += step) {
    tablet ? DrawWithoutSeam(g, strip, frame, layer, pen, y)
           : res.DrawSeb(g, pen, y, seb, frame, layer);
  }
}

void SpriteDrawing::DrawSebU(Graphics& g, int x, int y, Seb& seb, const Images& images, int frame,
                             int cells) {
  for (const Sprite& sprite : seb.GetSprites(frame)) {
    // Has no fallback at the picture's edge, unlike the overload for one layer, so the caller must
    // keep `cells` within the picture.
    Shifted({sprite, images}, Sprite::SP_U, Sprite::SP_W, cells).Draw(g, x, y);
  }
}

void SpriteDrawing::DrawSebU(Graphics& g, int x, int y, Seb& seb, const Images& images, int frame,
                             int layer, int cells) {
  const SpritePiece own(seb.GetSprite(frame, layer), images);
  // Must come first, as the width of the image is asked for below.
  if (!own.HasPicture()) return;
  // In a picture 64 wide with cells of 16 from 0, 2 cells end at 48 and are shown; 3 cells end at
  // 64, which is not below the width, so the sprite's own cell is drawn.
  const SpritePiece shifted = Shifted(own, Sprite::SP_U, Sprite::SP_W, cells);
  (shifted.sprite().U() + own.Width() < own.image()->GetWidth() ? shifted : own).Draw(g, x, y);
}

void SpriteDrawing::DrawSebV(Graphics& g, int x, int y, Seb& seb, const Images& images, int frame,
                             int cells) {
  for (const Sprite& sprite : seb.GetSprites(frame)) {
    const SpritePiece own(sprite, images);
    // Skips just this sprite; the fallback to its own cell is decided for each sprite too.
    if (!own.HasPicture()) continue;
    const SpritePiece shifted = Shifted(own, Sprite::SP_V, Sprite::SP_H, cells);
    (shifted.sprite().V() + own.Height() < own.image()->GetHeight() ? shifted : own).Draw(g, x, y);
  }
}

void SpriteDrawing::DrawSebReverse(Graphics& g, int x, int y, Seb& seb, int frame,
                                   const Images& images) {
  for (Sprite sprite : seb.GetSprites(frame)) {
    // The right edge becomes the left one: a sprite 10 wide at 4 covers 4 to 14, and mirrored it
    // starts at -14 and ends at -4.
    sprite[Sprite::SP_TRANS_X] = -sprite.X() - sprite.W();
    SpritePiece(sprite, images).Draw(g, x, y);
  }
}

void SpriteDrawing::DrawSebImage(Graphics& g, int x, int y, const Sprite& sprite,
                                 const std::shared_ptr<Image>& image) {
  // Has to be a named local, so that it lives until the drawing below is done.
  const SpriteFlip flip(g, sprite);
  SpritePiece(sprite, image).Draw(g, x, y);
}

Rect SpriteDrawing::GetBRectSeb(const Seb& seb, int x, int y, int frame) {
  const Rect bounds = seb.GetBRect(frame);
  return {x + bounds.X, y + bounds.Y, bounds.Width, bounds.Height};
}

}  // namespace game
