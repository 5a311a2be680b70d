#pragma once

#include <functional>
#include <memory>
#include <string>

#include "framework/util/geometry/rect.h"

// This game doesn't use it.
namespace velmo::loom {

class Graphics;
class Seb;

/// Something small to draw at a place: an animation at one frame, a callback for a rectangle, or
/// both, with a blend mode around them.
class RenderContents {
 public:
  using RenderMethodDelegate = std::function<void(Graphics& g, const RectF& rc)>;

  RenderContents(std::shared_ptr<loom::Seb> seb, int frame = 0, int blendMode = 0,
                 int blendColor = 0);
  RenderContents(RenderMethodDelegate method, const Rect& rect, int blendMode = 0,
                 int blendColor = 0);
  RenderContents(std::shared_ptr<loom::Seb> seb, int frame, RenderMethodDelegate method,
                 int blendMode = 0, int blendColor = 0);

  void Draw(Graphics& g, float x, float y);
  std::u16string ToString() const;

  std::shared_ptr<loom::Seb> Seb;
  int Frame = 0;
  int BlendMode = 0;
  int BlendColor = 0;
  /// Relative to the place it is drawn at.
  Rect Rectangle;

 private:
  RenderMethodDelegate renderMethod_;
};

}  // namespace velmo::loom
