/*
 * Draws animation frames anchored, centred, scaled, tiled, stretched between caps, cut to a ratio
 * or lit by a moving band. Most methods look up a `Seb` by number in a resource manager, measure a
 * frame or a `SpritePiece`, compute a position and hand the drawing on. Small helpers pair a piece
 * with its `SpriteFlip`, and the meters share one that draws the trough and returns the bar. Clips
 * and render modes set here are undone before the method returns.
 */
#include "game/util/lib/sprites.h"

#include <algorithm>

#include "framework/graphics/graphics.h"
#include "framework/resources/resource_manager.h"
#include "framework/resources/seb/seb.h"
#include "game/util/arithmetic.h"
#include "game/util/lib/lib_context.h"
#include "game/util/lib/shapes.h"
#include "game/util/sprite_pieces.h"
#include "javalib/numbers.h"

namespace game {
namespace {

constexpr int kAllLayers = -1;
enum { kTroughLayer, kBarLayer };
// The last name counts the three before it and is the stride between sets, so set 2 begins at
// frame 6.
enum { kLeftCap, kMiddle, kRightCap, kWideFrames };

ResourceManager& Common() {
  return LibContext::Get().CommonResource();
}

void DrawFlippedPart(Graphics& g, const SpritePiece& piece, int x, int y, int width, int height) {
  // The flip must be a named local: a temporary would be destroyed before the piece is drawn.
  const SpriteFlip flip(g, piece.sprite());
  piece.DrawPart(g, x, y, width, height);
}

void DrawFlipped(Graphics& g, const SpritePiece& piece, int x, int y) {
  DrawFlippedPart(g, piece, x, y, piece.Width(), piece.Height());
}

void RepeatFlipped(Graphics& g, const SpritePiece& piece, int x, int y, int width, int height) {
  const SpriteFlip flip(g, piece.sprite());
  piece.RepeatAcross(g, x, y, width, height);
}

/// Answers the bar.
SpritePiece DrawTrough(Graphics& g, ResourceManager& res, int seb, int x, int y) {
  // Only the trough is drawn here. The bar is returned undrawn because each meter cuts and places
  // it differently, and it has to come second to lie on top.
  DrawFlipped(g, {res, seb, 0, kTroughLayer}, x, y);
  return {res, seb, 0, kBarLayer};
}

}  // namespace

// The three forms differ only in how many ints they take, and the last is the anchor in each. An
// extra argument therefore changes what the others mean.
void LibSprites::DrawAnchorSeb(Graphics& g, ResourceManager& res, int x, int y, int seb,
                               int anchor) {
  DrawAnchorSeb(g, res, x, y, seb, GetSeb(res, seb).GetCurFrame(), anchor);
}

void LibSprites::DrawAnchorSeb(Graphics& g, ResourceManager& res, int x, int y, int seb, int frame,
                               int anchor) {
  DrawAnchorSeb(g, res, x, y, seb, frame, kAllLayers, anchor);
}

void LibSprites::DrawAnchorSeb(Graphics& g, ResourceManager& res, int x, int y, int seb, int frame,
                               int layer, int anchor) {
  // Measures the whole frame even when one layer is drawn, so layers drawn in separate calls with
  // the same anchor stay aligned.
  const Rect bounds = GetSeb(res, seb).GetBRect(frame);
  const Pixel at = LibShapes::GetAnchorPos(x, y, bounds.Width, bounds.Height, anchor);
  res.DrawSeb(g, at.x, at.y, seb, frame, layer);
}

void LibSprites::DrawCenterSeb(Graphics& g, ResourceManager& res, int x, int y, int w, int h,
                               int seb, int frame) {
  // `frame` is not used for measuring, so the position does not depend on it. An animation larger
  // than the box overhangs on both sides.
  const Rect bounds = GetSeb(res, seb).GetBRect();
  res.DrawSeb(g, x + (w - bounds.Width) / 2, y + (h - bounds.Height) / 2, seb, frame);
}

void LibSprites::DrawScaleSeb(Graphics& g, ResourceManager& res, float x, float y, int seb,
                              int frame, float scale) {
  DrawScaleSeb(g, res, x, y, seb, frame, kAllLayers, scale, scale);
}

void LibSprites::DrawScaleSeb(Graphics& g, ResourceManager& res, float x, float y, int seb,
                              int frame, float scaleW, float scaleH) {
  DrawScaleSeb(g, res, x, y, seb, frame, kAllLayers, scaleW, scaleH);
}

void LibSprites::DrawScaleSeb(Graphics& g, ResourceManager& res, float x, float y, int seb,
                              int frame, int layer, float scaleW, float scaleH) {
  const Seb& animation = GetSeb(res, seb);
  if (!HasFrame(animation, frame)) return;
  // Any layer outside the range means all of them, not just -1: with 3 layers, a `layer` of 5
  // draws all three.
  const bool all = layer < 0 || layer >= animation.GetLayersNum();
  for (int i = 0; i < animation.GetLayersNum(); ++i) {
    if (!all && i != layer) continue;
    const SpritePiece piece(animation, frame, i);
    // Made anew for each layer, since every piece has its own sprite.
    const SpriteFlip flip(g, piece.sprite());
    piece.DrawScaled(g, x, y, scaleW, scaleH);
  }
}

void LibSprites::DrawMater(Graphics& g, int seb, int x, int y, int ratio) {
  DrawMater(g, Common(), seb, x, y, ratio);
}

void LibSprites::DrawMater(Graphics& g, ResourceManager& res, int seb, int x, int y, int ratio) {
  const SpritePiece bar = DrawTrough(g, res, seb, x, y);
  DrawFlippedPart(g, bar, x, y, FilledPart(bar.Width(), ratio), bar.Height());
}

void LibSprites::DrawMaterReverse(Graphics& g, int seb, int x, int y, int ratio) {
  DrawMaterReverse(g, Common(), seb, x, y, ratio);
}

void LibSprites::DrawMaterReverse(Graphics& g, ResourceManager& res, int seb, int x, int y,
                                  int ratio) {
  const SpritePiece bar = DrawTrough(g, res, seb, x, y);
  const int width = FilledPart(bar.Width(), ratio);
  // Moves the start by the missing width so that the right end stays fixed. A bar 50 wide with 20
  // filled starts at x + 30.
  DrawFlippedPart(g, bar, x + bar.Width() - width, y, width, bar.Height());
}

void LibSprites::DrawMaterV(Graphics& g, ResourceManager& res, int seb, int x, int y, int ratio) {
  const SpritePiece bar = DrawTrough(g, res, seb, x, y);
  const int height = FilledPart(bar.Height(), ratio);
  // The lower end stays fixed and the bar grows upwards: with 10 of 40 rows filled it starts at y
  // + 30.
  DrawFlippedPart(g, bar, x, y + bar.Height() - height, bar.Width(), height);
}

void LibSprites::DrawNumAnime(Graphics& g, int64_t value, int x, int y, int anchor, int seb,
                              int signFrame, std::span<const int> table, int frame, int interval) {
  constexpr int kSignDrop = 2;
  ResourceManager& res = Common();
  // Frame 0 sets the width and height of every digit cell, so numbers keep an even pitch whatever
  // the glyphs' own widths.
  const SpritePiece cell(res, seb, 0);
  const int signWidth = signFrame < 0 ? 0 : SpritePiece(res, seb, signFrame).Width() + 1;
  // The minus is cut from the text instead of negating the value, which would overflow for the
  // smallest int64_t. -120 gives "120".
  const std::u16string digits = JLong::ToString(value).substr(value < 0 ? 1 : 0);
  // The full width is needed before the anchor can be resolved. A sign 8 wide takes 9 with its
  // gap, and three digits of 10 make 39.
  const int width = signWidth + static_cast<int>(digits.size()) * cell.Width();
  Pixel pen = LibShapes::GetAnchorPos(x, y, width, cell.Height(), anchor);
  const auto drawGlyph = [&](int glyph, int drop, int advance) {
    // An index outside the table means no shift, so glyphs whose turn has not come or is over rest
    // on the line.
    const int bounce = Arithmetic::CheckLength(table, frame) ? table[frame] : 0;
    res.DrawSeb(g, pen.x, pen.y + drop + bounce, seb, glyph);
    pen.x += advance;
    // Each glyph reads the table `interval` entries earlier than the one before, which makes the
    // movement run along the number. With frame 5 and interval 2 the indices are 5, 3, 1, -1. The
    // sign counts as the first glyph.
    frame -= interval;
  };
  if (signFrame >= 0) drawGlyph(signFrame, kSignDrop, signWidth);
  // The digit is itself the frame number, so frames 0 to 9 must hold the digits in order.
  for (const char16_t digit : digits) drawGlyph(digit - u'0', 0, cell.Width());
}

void LibSprites::DrawSignNum(Graphics& g, int64_t value, int x, int y, int anchor, int seb,
                             int signFrame) {
  DrawNumAnime(g, value, x, y, anchor, seb, signFrame);
}

void LibSprites::DrawWide(Graphics& g, ResourceManager& res, int seb, int x, int y, int width,
                          int anchor) {
  const SpritePiece left(res, seb, kLeftCap), middle(res, seb, kMiddle), right(res, seb, kRightCap);
  // Never narrower than the two caps, so the middle cannot get a negative width. With caps of 6, a
  // width of 40 leaves 28 for the middle, and a width of 5 becomes 12 and leaves 0.
  const int total = std::max(width, left.Width() + right.Width());
  // Only x is taken from the result, so vertical anchors have no effect and y stays the top.
  x = LibShapes::GetAnchorPos(x, y, total, 0, anchor).x;
  DrawFlipped(g, left, x, y);
  RepeatFlipped(g, middle, x + left.Width(), y, total - left.Width() - right.Width(),
                middle.Height());
  DrawFlipped(g, right, x + total - right.Width(), y);
}

void LibSprites::DrawRepeat(Graphics& g, ResourceManager& res, int seb, int x, int y, int w) {
  const SpritePiece tile(res, seb, 0);
  RepeatFlipped(g, tile, x, y, w, tile.Height());
}

void LibSprites::DrawRepeat(Graphics& g, const ImageList& images, Seb& seb, int x, int y, int set,
                            int height, int middleWidth) {
  const auto part = [&](int frame) {
    return SpritePiece(seb.GetSprite(set * kWideFrames + frame, 0), images);
  };
  const SpritePiece left = part(kLeftCap), right = part(kRightCap);
  DrawFlippedPart(g, left, x, y, left.Width(), height);
  // From here on x is the start of the middle: a left cap 6 wide with an X offset of 1 moves it by
  // 7.
  x += left.Width() + left.sprite().X();
  RepeatFlipped(g, part(kMiddle), x, y, middleWidth, height);
  // A negative middle counts as 0 here, so the right cap is not pulled back over the left one.
  DrawFlippedPart(g, right, x + std::max(middleWidth, 0), y, right.Width(), height);
}

void LibSprites::DrawMoveBack(Graphics& g, int x, int y, int w, int h, ResourceManager& res,
                              int seb, int frame, int sx, int sy) {
  const Rect tile = GetSeb(res, seb).GetBRect();
  // An empty tile would divide by zero below.
  if (tile.Width < 1 || tile.Height < 1) return;
  g.ClipRect(x, y, w, h, true);
  // The scroll remainder lies between minus and plus one tile, so one more tile is needed on
  // either side. With h = 100, tiles of 32 and a scroll of -31, the last row is 4 and starts at
  // 97. The clip trims what sticks out.
  for (int row = -1; row <= h / tile.Height + 1; ++row) {
    for (int column = -1; column <= w / tile.Width + 1; ++column) {
      res.DrawSeb(g, x + column * tile.Width + sx % tile.Width,
                  y + row * tile.Height + sy % tile.Height, seb, frame);
    }
  }
  g.PopClip();
}

void LibSprites::DrawSlashShining(Graphics& g, ResourceManager& res, int x, int y, int seb,
                                  int frame, int shineW, int moveX) {
  const Seb& animation = GetSeb(res, seb);
  if (!HasFrame(animation, frame)) return;
  for (int layer = 0; layer < animation.GetLayersNum(); ++layer) {
    DrawFlipped(g, {animation, frame, layer}, x, y);
  }
  // A second pass, so that no later layer covers the light on an earlier one.
  for (int layer = 0; layer < animation.GetLayersNum(); ++layer) {
    const SpritePiece piece(animation, frame, layer);
    if (!piece.HasPicture()) continue;
    const Sprite& sprite = piece.sprite();
    // Adds the picture to itself at full weight, which brightens only the columns inside the band.
    g.SetRenderMode(Graphics::OP_ADD, 255, 255);
    // The band is placed from x and not from the sprite's own offset, so it stands at the same
    // column in all layers.
    DrawSlashShiningImg(g, piece.image(), x + sprite.X(), y + sprite.Y(), sprite.U(), sprite.V(),
                        sprite.W(), sprite.H(), shineW, x + moveX);
    g.SetRenderMode();
  }
}

void LibSprites::DrawSlashShiningImg(Graphics& g, const std::shared_ptr<Image>& image, int x, int y,
                                     int u, int v, int w, int h, int shineW, int bandX) {
  // Intersects picture and band, and moves `u` by the columns skipped. A picture at 100, 50 wide,
  // with a band of 10 at 120 draws columns 120 to 129 from u + 20. Without overlap nothing is
  // drawn.
  const int left = std::max(x, bandX), right = std::min(x + w, bandX + shineW);
  if (left < right) g.DrawImage(image, left, y, u + left - x, v, right - left, h);
}

}  // namespace game
