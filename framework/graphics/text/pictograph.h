#pragma once

#include <memory>
#include <string>

#include "framework/graphics/matrix.h"

namespace velmo::loom {

class Seb;

/// A small sprite animation that texts show in their line by its key.
struct Pictograph {
  std::u16string Key;
  std::shared_ptr<velmo::loom::Seb> Seb;
  int Frame = -1;    // -1 plays the animation
  int Wait = 1;      // draws that each frame lasts
  int X = 0, Y = 0;  // in twelfths of the font size, like the margin
  int Margin = 0;    // behind it
  Matrix Transform;
  int Scale = 100;           // percent
  bool EnableColor = false;  // takes the text's colour
};

}  // namespace velmo::loom
