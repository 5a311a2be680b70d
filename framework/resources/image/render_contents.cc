/*
 * Draws an animation frame, a callback's output or both at a given place, inside an optional blend
 * mode. The constructors settle which parts are present, and `Draw` tests for each, with the
 * callback coming second and so on top of the animation.
 */
#include "framework/resources/image/render_contents.h"

#include "framework/graphics/drawing_scopes.h"
#include "framework/resources/seb/seb.h"

namespace velmo::loom {

RenderContents::RenderContents(std::shared_ptr<loom::Seb> seb, int frame, int blendMode,
                               int blendColor)
    : RenderContents(std::move(seb), frame, nullptr, blendMode, blendColor) {}

RenderContents::RenderContents(RenderMethodDelegate method, const Rect& rect, int blendMode,
                               int blendColor)
    : BlendMode(blendMode),
      BlendColor(blendColor),
      Rectangle(rect),
      renderMethod_(std::move(method)) {}

// `Rectangle` is measured through the member `Seb`, which is declared before it and so filled
// first; the pointer must not be null here.
RenderContents::RenderContents(std::shared_ptr<loom::Seb> seb, int frame,
                               RenderMethodDelegate method, int blendMode, int blendColor)
    : Seb(std::move(seb)),
      Frame(frame),
      BlendMode(blendMode),
      BlendColor(blendColor),
      Rectangle(Seb->GetBRect(frame)),
      renderMethod_(std::move(method)) {}

void RenderContents::Draw(Graphics& g, float x, float y) {
  if (BlendMode != Graphics::BLEND_NONE) g.PushBlendMode(BlendMode, BlendColor);
  if (Seb) Seb->Draw(g, x, y, Frame, -1);
  if (renderMethod_) {
    // The scope ends with this block, before the blend mode is popped. With `x` 10 and
    // `Rectangle.X` -4 the callback gets a left edge of 6.
    const LocalScope local(g, x, y);
    renderMethod_(g,
                  RectF(x + static_cast<float>(Rectangle.X), y + static_cast<float>(Rectangle.Y),
                        static_cast<float>(Rectangle.Width), static_cast<float>(Rectangle.Height)));
  }
  if (BlendMode != Graphics::BLEND_NONE) g.PopBlendMode();
}

std::u16string RenderContents::ToString() const {
  return Seb ? Seb->GetName() : u"RenderContents";
}

}  // namespace velmo::loom
