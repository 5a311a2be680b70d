/*
 * Draws the animations of an archive by their index. The public methods look the animation up
 * through FindSeb, so a wrong index or an animation without frames draws nothing. The Draw forms
 * hand the archive's pictures and CustomImages to the Seb; the anchored ones also shift that Seb
 * for the length of the call. The Render forms set the depth of the graphics first, once for a
 * given layer or once for each run of layers, and then draw layer by layer. That depth is not put
 * back afterwards.
 */
#include "framework/graphics/depth_info.h"
#include "framework/graphics/graphics.h"
#include "framework/resources/resource_manager.h"
#include "framework/resources/seb/seb.h"

namespace velmo::loom {
namespace {

constexpr int kAllLayers = -1;

}  // namespace

/// None where nothing can be drawn.
Seb* ResourceManager::FindSeb(int index) const {
  // A negative index turns into a huge unsigned number, so the one comparison below refuses it
  // together with those past the end.
  const auto at = static_cast<size_t>(index);
  Seb* found = at < seb.size() ? seb[at].get() : nullptr;
  // Callers take remainders by GetMaxFrame, which must therefore not be zero.
  return found && found->GetMaxFrame() > 0 ? found : nullptr;
}

void ResourceManager::DrawSeb(Graphics& g, float x, float y, int seb) {
  if (Seb* s = FindSeb(seb)) s->Draw(g, x, y, img, CustomImages, kAllLayers);
}

void ResourceManager::DrawSeb(Graphics& g, float x, float y, int seb, int frame) {
  DrawSeb(g, x, y, seb, frame, kAllLayers);
}

void ResourceManager::DrawSeb(Graphics& g, float x, float y, int seb, int frame, int layer) {
  Seb* s = FindSeb(seb);
  // A frame past the end wraps round: of 8 frames, number 10 draws frame 2.
  if (s) s->DrawFrame(g, x, y, img, CustomImages, frame % s->GetMaxFrame(), layer);
}

std::array<float, 2> ResourceManager::GetSebAnchorPosition(float x, float y, int seb, int frame,
                                                           int anchor) {
  const Seb* s = FindSeb(seb);
  // Without an animation there is no rectangle to measure, and the point comes back unchanged.
  if (!s) return {x, y};
  const RectF bounds = s->GetBRect(frame);
  // Taking off the rectangle's corner turns a place for the rectangle into one for the animation's
  // origin. With bounds.X at -10, an x of 100 goes in as 110, because an origin at 110 puts the
  // left edge at 100.
  return Graphics::GetAnchorPositionF(x - bounds.X, y - bounds.Y, bounds.Width, bounds.Height,
                                      anchor);
}

/// Shifts the animation while it is drawn.
template <typename Draw>
void ResourceManager::DrawAnchored(int seb, int frame, int anchor, Draw draw) {
  Seb* s = FindSeb(seb);
  if (!s) return;
  // Clears the offset even when drawing throws; otherwise the shared animation would stay shifted
  // in later calls. It goes back to zero, not to an offset that was set before the call.
  struct Offset {
    Seb& seb;
    ~Offset() { seb.ClearOffset(); }
  } offset{*s};
  // Measured from (0, 0), the result is the shift alone; the draw callback brings its own x and y.
  const auto [x, y] = GetSebAnchorPosition(0, 0, seb, frame, anchor);
  s->SetOffset(x, y);
  draw();
}

void ResourceManager::DrawSebAnchor(Graphics& g, float x, float y, int seb, int anchor) {
  Seb* s = FindSeb(seb);
  // The rectangle is that of the current frame, yet drawing uses the form without a frame, which
  // takes part in automatic animation.
  if (s) DrawAnchored(seb, s->GetCurFrame(), anchor, [&] { DrawSeb(g, x, y, seb); });
}

void ResourceManager::DrawSebAnchor(Graphics& g, float x, float y, int seb, int frame, int anchor) {
  DrawSebAnchor(g, x, y, seb, frame, kAllLayers, anchor);
}

void ResourceManager::DrawSebAnchor(Graphics& g, float x, float y, int seb, int frame, int layer,
                                    int anchor) {
  Seb* s = FindSeb(seb);
  if (!s) return;
  // Wrapped before measuring, so that the rectangle and the drawing belong to the same frame.
  // Otherwise number 10 of 8 frames would be measured as 10 but drawn as 2.
  frame %= s->GetMaxFrame();
  DrawAnchored(seb, frame, anchor, [&] { DrawSeb(g, x, y, seb, frame, layer); });
}

/// Runs of layers that share a depth are drawn from the lowest layer up.
template <typename Draw>
void ResourceManager::DrawByDepth(Graphics& g, float depth, int seb, int frame, Draw drawLayer) {
  Seb* s = FindSeb(seb);
  if (!s) return;
  for (const DepthInfo& run : s->GetDepthInfo(frame, 1, 0)) {
    // The caller's depth is added to that of the run: a run at 20 drawn with a depth of 5 lands at
    // 25. Layers without a depth mark count from the default of 0 passed above.
    g.SetDepth(static_cast<float>(run.depth) + depth);
    for (int layer = run.start; layer <= run.GetLast(); ++layer) drawLayer(layer);
  }
}

void ResourceManager::RenderSeb(Graphics& g, float x, float y, float depth, int seb) {
  // The current frame is passed on as a number, so all layers are drawn from the frame that was
  // current at the call.
  if (const Seb* s = FindSeb(seb)) RenderSeb(g, x, y, depth, seb, s->GetCurFrame());
}

void ResourceManager::RenderSeb(Graphics& g, float x, float y, float depth, int seb, int frame) {
  DrawByDepth(g, depth, seb, frame, [&](int layer) { DrawSeb(g, x, y, seb, frame, layer); });
}

void ResourceManager::RenderSeb(Graphics& g, float x, float y, float depth, int seb, int frame,
                                int layer) {
  // The given depth holds as it is, without the layer's own depth mark, and is set even if the
  // animation turns out to be missing.
  g.SetDepth(depth);
  DrawSeb(g, x, y, seb, frame, layer);
}

void ResourceManager::RenderSebAnchor(Graphics& g, float x, float y, float depth, int seb,
                                      int anchor) {
  if (const Seb* s = FindSeb(seb)) RenderSebAnchor(g, x, y, depth, seb, s->GetCurFrame(), anchor);
}

void ResourceManager::RenderSebAnchor(Graphics& g, float x, float y, float depth, int seb,
                                      int frame, int anchor) {
  // The offset is set and cleared anew for each layer. It comes from the rectangle of the whole
  // frame, so the layers keep their places relative to each other.
  DrawByDepth(g, depth, seb, frame,
              [&](int layer) { DrawSebAnchor(g, x, y, seb, frame, layer, anchor); });
}

void ResourceManager::RenderSebAnchor(Graphics& g, float x, float y, float depth, int seb,
                                      int frame, int layer, int anchor) {
  g.SetDepth(depth);
  DrawSebAnchor(g, x, y, seb, frame, layer, anchor);
}

}  // namespace velmo::loom
