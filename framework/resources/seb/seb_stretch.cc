/*
 * Fills areas of a given size with a sprite, by repeating, cutting or stretching it. DrawRepeat
 * and DrawRatio go through DrawTiles, which works in whole pixels and lays copies side by side.
 * DrawRectLayer takes a wrap mode for each axis, has ForEachPiece divide both, and draws a tile
 * wherever a row piece meets a column piece. Both ways end in DrawTile, which fills a plain
 * rectangle or scales a part of the resource's image.
 */
#include <algorithm>

#include "framework/graphics/depth_info.h"
#include "framework/graphics/drawing_scopes.h"
#include "framework/resources/resource_manager.h"
#include "framework/resources/seb/seb.h"

namespace velmo::loom {
namespace {

/// One piece of an axis: where it lies, how long it is drawn, and which part of the sprite it
/// shows.
struct Piece {
  float at, drawn;
  int source, sourceSize;
};

/// Covers an extent with a sprite's size, piece by piece.
template <typename Visit>
void ForEachPiece(float extent, int size, Seb::WrapModes mode, Visit visit) {
  const auto own = static_cast<float>(size);
  // The small addition keeps a length that float arithmetic left just under a whole number, such
  // as 9.9999, from losing a pixel.
  const auto cut = [](float length) { return static_cast<int>(length + 0.001f); };
  const float shown = std::min(extent, own);
  switch (mode) {
    case Seb::WrapModes::Repeat:
      // An extent of 25 and a size of 10 give pieces of 10, 10 and 5, the last showing 5 source
      // pixels. The size must be at least 1 or the loop would not advance; DrawRectLayer sees to
      // that.
      for (float at = 0; at < extent; at += own) {
        const float length = std::min(own, extent - at);
        visit(Piece{at, length, 0, cut(length)});
      }
      break;
    case Seb::WrapModes::Scale:
      visit(Piece{0, extent, 0, size});
      break;
    case Seb::WrapModes::Magnify:
    case Seb::WrapModes::Ratio:
      // A larger extent stretches the whole sprite, a smaller one cuts it: size 10 shows all 10
      // pixels over 25, but only the first 6 over 6.
      visit(Piece{0, extent, 0, cut(shown)});
      break;
    case Seb::WrapModes::Clamp:
      // Size 10 over 25 is drawn as it is up to 10, then source pixel 9 is drawn out over the
      // other 15.
      visit(Piece{0, shown, 0, cut(shown)});
      if (shown < extent)
        visit(Piece{shown, extent - shown, cut(shown) - 1, 1});  // the last pixel on
      break;
  }
}

float ExtentOf(float given, int size, Seb::WrapModes mode) {
  // A ratio is a percentage: 50 of a size of 40 is 20. Negative values skip this, so -1 still
  // means the sprite's own size below.
  if (mode == Seb::WrapModes::Ratio && given >= 0) given = static_cast<float>(size) * given / 100;
  return given == -1 ? static_cast<float>(size) : given;
}

}  // namespace

/// A part of a sprite and where it goes.
struct Seb::Tile {
  // The source position counts from the sprite's own U and V, which DrawTile adds.
  float x, y, width, height;
  int u, v, sourceWidth, sourceHeight;
};

void Seb::DrawTile(Graphics& g, const Sprite& sp, const Tile& tile) {
  if (sp.TexId() == Sprite::TEXID_FRECT) {
    g.SetColor(sp.Color() | static_cast<int>(0xFF000000));
    g.FillRect(tile.x, tile.y, tile.width, tile.height);
  } else if (sp.TexId() >= 0 && resource_) {
    g.DrawScaledImage(GetImage(resource_->img, sp.TexId()), tile.x, tile.y, tile.width, tile.height,
                      sp.U() + tile.u, sp.V() + tile.v, tile.sourceWidth, tile.sourceHeight);
  }
}

void Seb::DrawTiles(Graphics& g, float x, float y, int width, int height, const Sprite& sp) {
  // Sizes below 1 would keep the loops below from advancing.
  if (!sp || sp.W() < 1 || sp.H() < 1) return;
  x += static_cast<float>(sp.X());
  y += static_cast<float>(sp.Y());
  for (int row = 0; row < height; row += sp.H()) {
    // The last row and column are cut, not squeezed: a width of 25 over a sprite of 10 ends with 5
    // of its pixels.
    const int h = std::min(sp.H(), height - row);
    for (int column = 0; column < width; column += sp.W()) {
      const int w = std::min(sp.W(), width - column);
      DrawTile(g, sp,
               {x + static_cast<float>(column), y + static_cast<float>(row), static_cast<float>(w),
                static_cast<float>(h), 0, 0, w, h});
    }
  }
}

void Seb::DrawRepeat(Graphics& g, float x, float y, int width, int height, int frame) {
  DrawRepeatLayer(g, x, y, width, height, frame, 0);
}

void Seb::DrawRepeatLayer(Graphics& g, float x, float y, int width, int height, int frame,
                          int layer) {
  if (layer >= GetLayersNum()) return;
  const Sprite sp = GetSprite(frame, layer);
  const LocalScope local(g, x, y);
  DrawTiles(g, x, y, width == -1 ? sp.W() : width, height == -1 ? sp.H() : height, sp);
}

void Seb::DrawRatio(Graphics& g, float x, float y, float widthRatio, float heightRatio, int frame) {
  for (int layer = 0; layer < GetLayersNum(); ++layer) {
    DrawRatioLayer(g, x, y, widthRatio, heightRatio, frame, layer);
  }
}

void Seb::DrawRatioLayer(Graphics& g, float x, float y, float widthRatio, float heightRatio,
                         int frame, int layer) {
  if (widthRatio <= 0 || heightRatio <= 0) return;
  const Sprite sp = GetSprite(frame, layer);
  const LocalScope local(g, x, y);
  // The ratio sets how much is covered, not the scale: 250 percent of 10 gives 25, tiled as 10, 10
  // and 5, and 50 percent of 15 is cut to 7.
  DrawTiles(g, x, y, static_cast<int>(static_cast<float>(sp.W()) * widthRatio / 100),
            static_cast<int>(static_cast<float>(sp.H()) * heightRatio / 100), sp);
}

void Seb::DrawRect(Graphics& g, float x, float y, float width, float height, int frame,
                   WrapModes horizontalWrap, WrapModes verticalWrap) {
  DrawRectLayer(g, x, y, width, height, frame, 0, horizontalWrap, verticalWrap);
}

void Seb::DrawRectLayer(Graphics& g, float x, float y, float width, float height, int frame,
                        int layer, WrapModes horizontalWrap, WrapModes verticalWrap) {
  if (layer >= GetLayersNum()) return;
  const Sprite sp = GetSprite(frame, layer);
  if (!sp || sp.W() < 1 || sp.H() < 1) return;
  width = ExtentOf(width, sp.W(), horizontalWrap);
  height = ExtentOf(height, sp.H(), verticalWrap);
  // Stops a zero size as well as any negative one other than -1, which ExtentOf has already
  // replaced.
  if (width <= 0 || height <= 0) return;
  const LocalScope local(g, x, y);
  const float left = x + static_cast<float>(sp.X()), top = y + static_cast<float>(sp.Y());
  // With Clamp on both axes and an area larger than the sprite, two rows by two columns make four
  // tiles: the sprite, its right edge, its bottom edge and the corner pixel.
  ForEachPiece(height, sp.H(), verticalWrap, [&](const Piece& row) {
    ForEachPiece(width, sp.W(), horizontalWrap, [&](const Piece& column) {
      DrawTile(g, sp,
               {left + column.at, top + row.at, column.drawn, row.drawn, column.source, row.source,
                column.sourceSize, row.sourceSize});
    });
  });
}

}  // namespace velmo::loom
