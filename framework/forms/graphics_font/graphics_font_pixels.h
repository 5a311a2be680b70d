#pragma once

#include <memory>
#include <vector>

#include "framework/util/geometry/rect.h"
#include "host/base/geometry.h"

// This game doesn't use it: fonts draw all its texts.
namespace velmo::loom {

class Image;

/// The colours of a text that is made into a picture.
struct FontLook {
  std::vector<host::Color> FontColors{host::kBlack};  // up to 3, from top to bottom
  std::vector<int> FontColorEasing;                   // of the ways between them
  std::vector<host::Color> OutlineColors;             // the outer ring, then the inner one
  host::Color ShadowColor;                            // clear for no shadow
};

/// What becomes of a text between its capture from the screen and its picture. On the screen it
/// stands in key colours: red letters inside rings of white and black on a blue ground.
class FontPixels {
 public:
  FontPixels(int width, int height);
  /// The part of the picture around all that is not ground, with this much ground on every side.
  static FontPixels CutOut(Image& capture, const Rect& area, int margin);

  int Width() const { return width_; }
  int Height() const { return height_; }
  host::Color& At(int x, int y) { return pixels_[static_cast<size_t>(y * width_ + x)]; }
  const host::Color& At(int x, int y) const { return const_cast<FontPixels&>(*this).At(x, y); }

  /// Softens the stairs of slanted edges.
  void Smooth();
  /// Gives key colours their meaning.
  FontPixels Convert(const FontLook& look) const;
  /// Without the clear rows and columns around it.
  std::shared_ptr<Image> MakeImage() const;

 private:
  using Marks = std::vector<bool>;
  class Painter;

  /// A row or a column.
  struct Line {
    int start, step, length;
    size_t operator[](int i) const { return static_cast<size_t>(start + i * step); }
  };
  void SmoothLine(const Line& line, const std::vector<host::Color>& source);
  Marks FindStairs(const Line& line) const;
  FontPixels CutOut(const Rect& area) const;

  int width_, height_;
  std::vector<host::Color> pixels_;
};

}  // namespace velmo::loom
