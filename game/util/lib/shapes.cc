/*
 * Paints gradients, outlines, translucent fills, lines and patterns on a `Graphics`, and works out
 * where objects and clips lie. Nothing is kept between calls except what is set on the `Graphics`
 * itself, so order matters: colour, render mode and origin are set first and then affect later
 * drawing. Methods that take colours leave the last one used in place. The box and grid painters
 * build on `FillGradationRectV`, which blends its bands through `GetGradationColor`.
 */
#include "game/util/lib/shapes.h"

#include <algorithm>
#include <cmath>

#include "framework/graphics/graphics.h"
#include "game/util/geometry.h"
#include "game/util/lib/lib_context.h"

namespace game {
namespace {

constexpr int kFull = 255;

void SetRatioColor(Graphics& g, int startColor, int endColor, int ratio) {
  g.SetColor(Opaque(LibShapes::GetGradationColor(startColor, endColor, ratio)));
}

/// Unit squares along the longer axis.
void DrawSlantedLine(Graphics& g, float x1, float y1, float x2, float y2) {
  // The caller sends only lines that span at least 1 both ways, so the division by `length` is
  // never by zero. From (0, 0) to (4, 2) the five steps give y = 0, 0, 1, 1, 2.
  const float length = std::max(std::abs(x2 - x1), std::abs(y2 - y1));
  std::optional<Pixel> last;
  for (int step = 0; step <= static_cast<int>(length); ++step) {
    const Pixel at{static_cast<int>(x1 + (x2 - x1) * step / length),
                   static_cast<int>(y1 + (y2 - y1) * step / length)};
    // The casts cut towards zero, so -0.5 and 0.5 both land on 0. Skipping the repeat keeps a
    // translucent line from painting that pixel twice.
    if (at != last) g.FillRect(at.x, at.y, 1, 1);
    last = at;
  }
}

}  // namespace

int LibShapes::GetColorOfRGB(int r, int g, int b) {
  // Clamping comes before shifting, so a channel of 300 becomes 255 and cannot spill into its
  // neighbour.
  return std::clamp(r, 0, kFull) << 16 | std::clamp(g, 0, kFull) << 8 | std::clamp(b, 0, kFull);
}

Rgb LibShapes::GetGradationColor(int startColor, int endColor, int ratio) {
  const Rgb start = Rgb::Of(startColor), end = Rgb::Of(endColor);
  // The division cuts towards zero: halfway from 0 to 255 is 127, and halfway from 255 to 0 is
  // 128. The ratio is not clamped, so callers keep it within 0 to 100.
  const auto mix = [ratio](int from, int to) { return from + (to - from) * ratio / 100; };
  return {mix(start.r, end.r), mix(start.g, end.g), mix(start.b, end.b)};
}

void LibShapes::SetGraphicsColor(Graphics& g, int color) {
  g.SetColor(Opaque(Rgb::Of(color)));
}

void LibShapes::SetAlpha(Graphics& g, int alpha) {
  // The render mode set earlier stays in force here.
  if (alpha < 1) return;
  alpha = std::min(alpha, kFull);
  // The two weights add up to 255, for example 64 and 191.
  g.SetRenderMode(Graphics::OP_ADD, alpha, kFull - alpha);
}

void LibShapes::SetHalfDarkAlpha(Graphics& g) {
  g.SetRenderMode(Graphics::OP_REPL, 128, 0);
}

void LibShapes::ClearAlpha(Graphics& g) {
  g.SetRenderMode();
}

void LibShapes::SetCenterOrigin(Graphics& g, int width, int height) {
  const Pixel size = LibContext::Get().GameSize();
  // A box larger than the view gets a negative origin and overhangs on both sides.
  SetOffsetPos(g, (size.x - width) / 2, (size.y - height) / 2);
}

void LibShapes::SetOffsetPos(Graphics& g, int x, int y) {
  g.SetOrigin(x, y);
}

std::optional<Rect> LibShapes::ClipArea(Graphics& g, int x, int y, int w, int h) {
  // The scale is a percentage. At least 1 is used because it divides below.
  const int scale = std::max(static_cast<int>(g.GetScale()), 1);
  const auto [clipX, clipY, clipW, clipH] = g.GetClip();
  // Brings the clip into the caller's coordinates by undoing the scale and then the origin. With
  // scale 200, clip x 100 and origin 10, the left edge is 100 * 100 / 200 - 10 = 40.
  const Rect clip(clipX * 100 / scale - g.GetOriginX(), clipY * 100 / scale - g.GetOriginY(),
                  clipW * 100 / scale, clipH * 100 / scale);
  const Rect inside = Geometry::GetContainRect({x, y, w, h}, clip);
  return inside.Width > 0 && inside.Height > 0 ? std::optional(inside) : std::nullopt;
}

Pixel LibShapes::GetAnchorPos(int objectW, int objectH, int offsetX, int offsetY, int areaW,
                              int areaH, int anchor) {
  const Pixel room{areaW - objectW, areaH - objectH};
  Pixel corner;
  // Centring comes first so that an edge anchor can override one axis. An object of 20 x 10 in an
  // area of 100 x 50 with centre and top gets (40, 0) before the offset is added.
  if (anchor & (Graphics::ANCHOR_CENTER | ANCHOR_WIDTH_CENTER)) corner.x = room.x / 2;
  if (anchor & (Graphics::ANCHOR_CENTER | ANCHOR_HEIGHT_CENTER)) corner.y = room.y / 2;
  if (anchor & Graphics::ANCHOR_TOP) corner.y = 0;
  if (anchor & Graphics::ANCHOR_BOTTOM) corner.y = room.y;
  if (anchor & Graphics::ANCHOR_LEFT) corner.x = 0;
  if (anchor & Graphics::ANCHOR_RIGHT) corner.x = room.x;
  return corner + Pixel{offsetX, offsetY};
}

Pixel LibShapes::GetAnchorPos(int x, int y, int objectW, int objectH, int anchor) {
  // The middle is tested before the far edge and wins if both are set. Unlike in the area form,
  // the centre anchor acts on x alone, and y has the middle anchor.
  const auto shift = [anchor](int size, int middle, int end) {
    return anchor & middle ? size / 2 : anchor & end ? size : 0;
  };
  return {x - shift(objectW, Graphics::ANCHOR_CENTER, Graphics::ANCHOR_RIGHT),
          y - shift(objectH, Graphics::ANCHOR_MIDDLE, Graphics::ANCHOR_BOTTOM)};
}

void LibShapes::FillGradationRectV(Graphics& g, int x, int y, int w, int h, int startColor,
                                   int endColor, int step, int maxRatio, bool reverse) {
  if (w < 1 || h < 1) return;
  step = std::max(step, 1);
  // The number of rows over which the colour changes; rows beyond it take the end colour. With h =
  // 10 and `maxRatio` 50 it is 5, so single rows run 0, 20, 40, 60, 80 and then 100 percent. A
  // length of 0 never reaches the division in the loop.
  const int length = h * std::clamp(maxRatio, 0, 100) / 100;
  const auto fillRows = [&](int offset, int rows) {
    // In reverse the offset counts up from the bottom edge, so the start colour lies there.
    g.FillRect(x, reverse ? y + h - offset - rows : y + offset, w, rows);
  };
  // Needed when the height fits into one band: the loop is then skipped and the last fill uses
  // this colour.
  SetGraphicsColor(g, startColor);
  int offset = 0;
  for (; offset < h - step; offset += step) {
    SetRatioColor(g, startColor, endColor, offset < length ? offset * 100 / length : 100);
    fillRows(offset, step);
  }
  // The remainder is filled in the colour of the band before. With h = 10 and step 4, the bands
  // begin at 0, 4 and 8, and the last has 2 rows at 40 percent.
  fillRows(offset, h - offset);
}

void LibShapes::FillCenterGradationRectV(Graphics& g, int x, int y, int w, int h, int startColor,
                                         int endColor, int step, int maxRatio) {
  // An odd row goes to the lower half: a height of 9 splits into 4 and 5.
  FillGradationRectV(g, x, y, w, h / 2, startColor, endColor, step, maxRatio, false);
  FillGradationRectV(g, x, y + h / 2, w, h - h / 2, startColor, endColor, step, maxRatio, true);
}

void LibShapes::FillGradationRectU(Graphics& g, int x, int y, int w, int h, int startColor,
                                   int endColor, int step) {
  if (h < 1) return;
  step = std::max(step, 1);
  // A width below 1 never enters the loop, which also guards the division by `w`.
  for (int offset = 0; offset < w; offset += step) {
    SetRatioColor(g, startColor, endColor, offset * 100 / w);
    g.FillRect(x + offset, y, step, h);
  }
}

void LibShapes::DrawGradationBox(Graphics& g, int x, int y, int w, int h, int borderColor1,
                                 int borderColor2, int startColor, int endColor, int step) {
  SetGraphicsColor(g, borderColor1);
  g.DrawRect2(x, y, w, h);
  SetGraphicsColor(g, borderColor2);
  g.DrawRect2(x + 1, y + 1, w - 2, h - 2);
  // Two borders take 2 pixels from each side. A box of 4 or less either way has no inside, and the
  // fill returns at once.
  FillGradationRectV(g, x + 2, y + 2, w - 4, h - 4, startColor, endColor, step);
}

// With seven arguments both forms fit, and the type of the second decides: an int is a colour, a
// bool is `force`.
void LibShapes::FillAlpha(Graphics& g, int color, int x, int y, int w, int h, int alpha) {
  FillAlpha(g, false, color, x, y, w, h, alpha);
}

void LibShapes::FillAlpha(Graphics& g, bool force, int color, int x, int y, int w, int h,
                          int alpha) {
  if (!force && !LibContext::Get().IsHighQuality()) return;
  g.SetRenderMode(Graphics::OP_ADD, alpha, kFull - alpha);
  SetGraphicsColor(g, color);
  g.FillRect(x, y, w, h);
  // Goes back to the default mode, not to one the caller had set before.
  ClearAlpha(g);
}

void LibShapes::DrawBox(Graphics& g, int x, int y, int w, int h, std::span<const int> colors,
                        int shadow) {
  // Drawn first, one pixel right and down, so that the box then covers what it overlaps.
  if (shadow != -1) {
    SetGraphicsColor(g, shadow);
    g.DrawRect(x + 1, y + 1, w - 1, h - 1);
  }
  // Each round moves in by one pixel and takes two off the size. Three colours at w = 10 give
  // outlines 10 and 8 wide and a fill 6 wide. Without colours only the shadow is drawn.
  for (int i = 0; i < std::ssize(colors); ++i, w -= 2, h -= 2) {
    SetGraphicsColor(g, colors[i]);
    i + 1 < std::ssize(colors) ? g.DrawRect(x + i, y + i, w - 1, h - 1)
                               : g.FillRect(x + i, y + i, w, h);
  }
}

void LibShapes::DrawLine(Graphics& g, float x1, float y1, float x2, float y2) {
  const float width = std::abs(x2 - x1), height = std::abs(y2 - y1);
  if (width >= 1 && height >= 1) return DrawSlantedLine(g, x1, y1, x2, y2);
  // The added 1 includes the end pixel: from (10, 5) to (4, 5) the rectangle starts at x = 4 and
  // is 7 wide and 1 high.
  g.FillRect(std::min(x1, x2), std::min(y1, y2), width + 1, height + 1);
}

void LibShapes::DrawBrokenLine(Graphics& g, int x, int y, int w, int step) {
  // A step of 0 would never advance the loop.
  if (step < 1) return;
  for (int offset = 0; offset < w; offset += 2 * step) g.FillRect(x + offset, y, step, 1);
}

void LibShapes::FillCheck(Graphics& g, int x, int y, int w, int h, int color1, int color2, int size,
                          Pixel shift) {
  SetGraphicsColor(g, color1);
  g.FillRect(x, y, w, h);
  if (size < 1) return;
  const int period = 2 * size;
  // The remainder keeps its sign, so one period is taken off to start left of and above the
  // rectangle for any shift. With size 5, a shift of 12 starts at -8 and one of -3 at -13.
  const Pixel start{x + shift.x % period - period, y + shift.y % period - period};
  g.ClipRect(x, y, w, h, true);
  SetGraphicsColor(g, color2);
  for (int row = 0; start.y + row * size < y + h; ++row) {
    // Odd rows begin one square further right, which makes the check.
    for (int left = start.x + row % 2 * size; left < x + w; left += period) {
      g.FillRect(left, start.y + row * size, size, size);
    }
  }
  g.PopClip();
}

void LibShapes::FillCross(Graphics& g, int x, int y, int w, int h, int lineColor, int startColor,
                          int endColor) {
  constexpr int kPitch = 5, kSpareLines = 3;
  FillGradationRectV(g, x, y, w, h, startColor, endColor, 1);
  g.ClipRect(x, y, w, h, true);
  SetGraphicsColor(g, lineColor);
  // The first line lies outside the rectangle and is clipped. The spare lines make up for that
  // start and for the rounded division: h = 20 gives seven lines, from -6 to 24.
  for (int i = 0; i < h / kPitch + kSpareLines; ++i) g.FillRect(x, y - 6 + i * kPitch, w, 1);
  for (int i = 0; i < w / kPitch + kSpareLines; ++i) g.FillRect(x - 8 + i * kPitch, y, 1, h);
  g.PopClip();
}

}  // namespace game
