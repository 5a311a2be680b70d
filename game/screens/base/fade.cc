/*
 * Counts a fade update by update and paints a veil whose opacity follows the count.
 */
#include "game/screens/base/fade.h"

#include "framework/util/math/graph.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/widgets.h"

namespace game {

void Fade::Set(Type type, int frame) {
  type_ = type;
  frame_ = frame;
}

bool Fade::Advance() {
  // With a length of 10, ten calls answer true and the eleventh ends the fade.
  if (++frame_ > length_) Set(FADE_NONE);
  return IsRunning();
}

void Fade::Draw(Graphics& g, int color) const {
  if (!IsRunning()) return;
  const int from = type_ == FADE_IN ? 255 : 0;
  const int alpha = Graph::Easing(from, 255 - from, length_, frame_, 0);
  if (alpha == 0) return;
  const paint::Opacity veil(g, alpha);
  // Starting at minus the origin covers the screen from its left edge even when drawing is shifted
  // sideways.
  paint::Fill(g, {-g.GetOriginX(), 0, ViewWidth() + 1, ViewHeight()}, color);
}

}  // namespace game
