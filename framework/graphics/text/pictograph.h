#pragma once

#include <memory>
#include <string>

#include "framework/graphics/matrix.h"
#include "framework/graphics/text/markup.h"
#include "framework/util/geometry/rect.h"

namespace velmo::loom {

class Graphics;
class Seb;

/// A small sprite animation that texts show in their line by its key. A tag may choose another
/// frame, wait and place than the registered ones. Sizes are those for a font of 12 pixels.
struct Pictograph {
  std::u16string Key;
  std::shared_ptr<velmo::loom::Seb> Seb;
  int Frame = -1;  // -1 plays the animation
  int Wait = 1;    // draws that each frame lasts
  int X = 0, Y = 0;
  int Margin = 0;  // behind it
  Matrix Transform;
  int Scale = 100;           // percent
  bool EnableColor = false;  // takes the text's colour

  /// How far the text goes on behind it.
  float GetWidth(const Markup::Item& tag, int fontHeight) const;
  /// What it covers from its place in the line, after it was drawn so many times.
  RectF GetArea(const Markup::Item& tag, int fontHeight, int draws) const;
  void Draw(Graphics& g, const Markup::Item& tag, float x, float y, int fontHeight,
            int draws) const;

 private:
  int ChooseFrame(const Markup::Item& tag) const;
  int GetFrame(const Markup::Item& tag, int draws) const;
  float GetTop(const Markup::Item& tag) const;
};

}  // namespace velmo::loom
