#pragma once

#include <initializer_list>
#include <string_view>

#include "framework/graphics/matrix.h"
#include "game/screens/sub/paint.h"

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

/// Texts are set in this size while it lives.
class FontSize {
 public:
  FontSize(Graphics& g, int size) : g_(g) { g.PushFont(size); }
  ~FontSize() { g_.PopFont(); }

 private:
  Graphics& g_;
};

}  // namespace game::paint
