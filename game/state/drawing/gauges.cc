/*
 * Draws bars and meters that show a share of a whole. DrawMater and DrawScaleMater take a ready
 * percentage and cut the bar from a picture; DrawGauge builds one from end pieces and stretched
 * middles, and DrawMeter uses plain rectangles. The last two work out the share themselves in
 * whole numbers, always rounding down for positive values.
 */
#include "game/state/drawing/gauges.h"

#include <algorithm>

#include "framework/graphics/graphics.h"
#include "framework/resources/resource_manager.h"
#include "framework/resources/seb/seb.h"
#include "game/state/archives.h"
#include "game/state/drawing/sprites.h"
#include "game/util/lib/shapes.h"
#include "game/util/sprite_pieces.h"

namespace game {
namespace {

enum { kTroughLayer, kBarLayer };

void DrawStretched(Graphics& g, int x, int y, Seb& seb, int frame, int width) {
  // An empty fill, or a gauge no wider than its two ends, arrives here with a width of 0 or less.
  if (width < 1) return;
  SpriteDrawing::DrawSeb(g, x, y, seb, seb.GetManager()->img, frame, 1000, 1000, width, -1);
}

}  // namespace

void GaugeDrawing::DrawMater(Graphics& g, int seb, int x, int y, int ratio) {
  DrawMater(g, Archives::CommonArchive(), seb, x, y, ratio);
}

void GaugeDrawing::DrawMater(Graphics& g, ResourceManager& res, int seb, int x, int y, int ratio) {
  SpritePiece(res, seb, 0, kTroughLayer).Draw(g, x, y);
  const SpritePiece bar(res, seb, 0, kBarLayer);
  bar.DrawPart(g, x, y, FilledPart(bar.Width(), ratio), bar.Height());
}

void GaugeDrawing::DrawScaleMater(Graphics& g, int seb, int x, int y, int ratio, int width) {
  DrawScaleMater(g, Archives::CommonArchive(), seb, x, y, ratio, width);
}

void GaugeDrawing::DrawScaleMater(Graphics& g, ResourceManager& res, int seb, int x, int y,
                                  int ratio, int width) {
  const SpritePiece trough(res, seb, 0, kTroughLayer), bar(res, seb, 0, kBarLayer);
  trough.Stretch(g, x, y, width, trough.Height());
  // The same share is taken of the target and of the picture, so the bar is cut and not squeezed:
  // 40 percent of a 50 wide picture fills 40 of a width of 100.
  bar.StretchPart(g, x, y, FilledPart(width, ratio), bar.Height(), FilledPart(bar.Width(), ratio),
                  bar.Height());
}

void GaugeDrawing::DrawGauge(Graphics& g, int x, int y, int w, int value, int max, Seb& seb,
                             GaugeFrames frames) {
  const int left = x + seb.GetSprite(frames.left, 0).W();
  const int right = x + w - seb.GetSprite(frames.right, 0).W();
  // A `max` below 1 shows a full gauge, and keeps it away from the clamp and the division. With 90
  // between the ends, 30 of 120 fills 22.
  const int filled = max < 1 ? right - left : (right - left) * std::clamp(value, 0, max) / max;
  seb.Draw(g, x, y, frames.left, -1);
  seb.Draw(g, right, y, frames.right, -1);
  DrawStretched(g, left, y, seb, frames.middle, right - left);
  DrawStretched(g, left, y + 1, seb, frames.fill, filled);
}

void GaugeDrawing::DrawMeter(Graphics& g, int x, int y, int value, int max, int columns,
                             bool reverse, int anchor, int height) {
  // Each column is 1 wide with a gap of 1, and 2 remain free at either side: 10 columns need 23.
  // Only x is anchored; `y` stays the top.
  const int width = 2 * columns + 3, left = LibShapes::GetAnchorPos(x, y, width, 0, anchor).x;
  const bool lined = height >= 9;
  g.SetColor(0, 0, 0);
  g.FillRect(left, y, width, height - 4);
  g.SetColor(64, 64, 64);
  if (lined) g.FillRect(left + 1, y + 1, width - 2, height - 6);

  const int top = y + (lined ? 2 : 1), full = height - (lined ? 8 : 6);
  for (int k = 0; k < columns; ++k) {
    const int unit = max / columns, column = left + 2 + 2 * (reverse ? columns - 1 - k : k);
    // With 100 in 10 columns and the usual height, a value of 37 lights three columns fully, 4
    // high, and the fourth by 7 * 4 / 10 = 2; later ones come out below 1 and are not drawn. A
    // `max` smaller than `columns` lights none.
    const int lit = unit == 0 ? 0 : std::min(full, (value - k * unit) * full / unit);
    g.SetColor(32, 32, 32);
    g.FillRect(column, top, 1, full);
    g.SetColor(64, 255, 128);
    if (lit > 0) g.FillRect(column, top + full - lit, 1, lit);
  }
}

}  // namespace game
