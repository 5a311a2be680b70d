#pragma once

#include <initializer_list>
#include <string_view>

#include "framework/graphics/matrix.h"
#include "framework/resources/image/image.h"
#include "game/screens/sub/paint.h"
#include "game/util/places.h"

// The strokes that only the online screens paint with.
namespace game::paint {

/// Lines of one pixel from the outside in, and within them the last colour. Covers just the area.
void Bordered(Graphics& g, const Rect& area, std::initializer_list<int> colors);
/// Only the lines, which cover one pixel more each way.
void Outlines(Graphics& g, const Rect& area, std::initializer_list<int> colors);
/// Within its border, a shade runs along the right and the lower edge.
void Shaded(Graphics& g, const Rect& area, int border, int shade, int color);
/// With a line along its top and its bottom.
void Band(Graphics& g, const Rect& area, int edge, int color);
void DottedLine(Graphics& g, int left, int right, int y, int color);
/// In bands of four that stop a step short of `to`. With `skipped` it begins that far down.
void Gradation(Graphics& g, const Rect& area, int from, int to, int skipped = 0);
/// For one line of text.
void MiniBox(Graphics& g, int x, int y, int width);
void CoinBox(Graphics& g, const Rect& area, int outer, int inner);
/// A strip from three frames, those of its `kind`: two ends, and between them `middle` units of the
/// second.
void Repeat(Graphics& g, const ImageList& images, Seb& seb, Pixel at, int kind, int height,
            int middle);
/// Darkens the whole view by half, wherever the origin is.
void FillFullAlpha(Graphics& g);

/// Fills `archive` from a file of the package, such as "friend.dat". Raises when it is missing.
void LoadPictures(ResourceManager& archive, std::u16string_view file);

/// What is drawn while it lives is scaled or turned about its own position.
class Transform {
 public:
  Transform(Graphics& g, const Matrix& matrix) : g_(g) { g.PushMatrix(matrix); }
  ~Transform() { g_.PopMatrix(); }

 private:
  Graphics& g_;
};

}  // namespace game::paint
