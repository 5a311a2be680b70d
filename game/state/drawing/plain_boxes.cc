/*
 * Draws boxes from plain lines, arcs and fills, with no state of its own but the colour it leaves
 * set in `g`. The two arc routines paint in whatever colour is current; `DrawFillArcRect` sets a
 * colour before each of them and fills first. Both take their corners from `RoundCorners`, so that
 * fill and outline curve alike.
 */
#include <algorithm>

#include "framework/graphics/graphics.h"
#include "game/state/drawing/windows.h"
#include "game/util/lib/shapes.h"

namespace game {
namespace {

constexpr int kQuarter = 90;

struct Corner {
  int x, y, startAngle;
};

/// The boxes of the four circles that round a rectangle.
std::array<Corner, 4> RoundCorners(int x, int y, int w, int h, int r) {
  // With x = 10, w = 40 and r = 5 the right-hand circles have boxes from 40 to 50, the rectangle's
  // edge. Angles run anticlockwise from three o'clock, so 0 starts the top right quarter.
  const int right = x + w - 2 * r, bottom = y + h - 2 * r;
  return {
      {{right, y, 0}, {x, y, kQuarter}, {x, bottom, 2 * kQuarter}, {right, bottom, 3 * kQuarter}}};
}

}  // namespace

void WindowDrawing::DrawGradationBox(Graphics& g, int x, int y, int w, int h, Rgb top, Rgb bottom,
                                     int colorType) {
  LibShapes::FillGradationRectV(g, x + 2, y + 2, w - 4, h - 4, Opaque(top), Opaque(bottom), 2);
  g.SetColor(Colors::DEF_INFO_BAR_BORDER_COLORS.at(colorType));
  // An outline reaches one pixel past the width it is given, hence w - 1 here and w - 3 for the
  // inner one. The limit keeps a tiny box from a negative size.
  g.DrawRect(x, y, std::max(w - 1, 0), std::max(h - 1, 0));
  g.SetColor(223, 245, 255);
  g.DrawRect(x + 1, y + 1, std::max(w - 3, 0), std::max(h - 3, 0));
}

void WindowDrawing::DrawArcRect(Graphics& g, int x, int y, int w, int h, int r) {
  // The lines stand on x and on x + w, so a caller that wants w pixels in all passes w - 1.
  for (const int edgeX : {x, x + w}) g.DrawLine(edgeX, y + r, edgeX, y + h - r, 1);
  for (const int edgeY : {y, y + h}) g.DrawLine(x + r, edgeY, x + w - r, edgeY, 1);
  for (const Corner& corner : RoundCorners(x, y, w, h, r)) {
    g.DrawArc(corner.x, corner.y, 2 * r, 2 * r, corner.startAngle, kQuarter, 1);
  }
}

void WindowDrawing::FillArcRect(Graphics& g, int x, int y, int w, int h, int r) {
  // This block and the two side strips leave just the four r by r corners to the arcs.
  g.FillRect(x + r, y, w - 2 * r, h);
  for (const int sideX : {x, x + w - r}) g.FillRect(sideX, y + r, r, h - 2 * r);
  for (const Corner& corner : RoundCorners(x, y, w, h, r)) {
    g.FillArc(corner.x, corner.y, 2 * r, 2 * r, corner.startAngle, kQuarter);
  }
}

void WindowDrawing::DrawFillArcRect(Graphics& g, int x, int y, int w, int h, int r, int fillColor,
                                    int lineColor) {
  g.SetColor(fillColor);
  // For w = 20 the fill takes columns x + 1 to x + 18, and the outline x and x + 19.
  FillArcRect(g, x + 1, y + 1, w - 2, h - 2, r);
  g.SetColor(lineColor);
  DrawArcRect(g, x, y, w - 1, h - 1, r);
}

void WindowDrawing::Draw3DBox(Graphics& g, int x, int y, int w, int h, const Bevel& colors) {
  const int left = x + 1, top = y + 1, right = x + w - 2, bottom = y + h - 2;
  g.SetColor(Opaque(colors.outline));
  g.DrawRect(x, y, w - 1, h - 1);
  g.SetColor(Opaque(colors.light));
  g.DrawLine(left, top, right, top, 1);
  // The side lines stop short of the rows above and below, so the top right pixel is light and the
  // bottom left one shaded.
  g.DrawLine(left, top + 1, left, bottom - 1, 1);
  g.SetColor(Opaque(colors.shade));
  g.DrawLine(left, bottom, right, bottom, 1);
  g.DrawLine(right, top + 1, right, bottom - 1, 1);
  g.SetColor(Opaque(colors.face));
  g.FillRect(x + 2, y + 2, w - 4, h - 4);
}

}  // namespace game
