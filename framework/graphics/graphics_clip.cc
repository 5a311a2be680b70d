/*
 * Keeps the rectangle that drawing is cut to, a drawn mask that can take its place, and the
 * rectangle for culling. A clip goes through the current matrix into clipRect_, with clipRegion_
 * as its form in whole pixels; UpdateGLClip later takes that over as clipRegionGL_, and ApplyClip
 * hands it to the renderer. A mask is drawn between SetFigureClipBegin and SetFigureClipEnd and
 * then rules until ClearFigureClip. Popping an empty stack changes nothing.
 */
#include <algorithm>

#include "framework/graphics/graphics.h"
#include "framework/graphics/graphics_scopes.h"
#include "framework/input/canvas/canvas.h"
#include "framework/platform/plugin/velmo_plugin.h"
#include "framework/resources/image/image.h"
#include "framework/settings/config.h"
#include "framework/settings/run_state.h"
#include "framework/util/geometry/size.h"
#include "framework/util/log.h"
#include "host/window/screen.h"

namespace velmo::loom {
namespace {

// Takes x, y, width and height and gives four edges. The far edge is cut from the sum, so
// neighbours meet: x 10.5 with width 20.5 gives 10 and 31. The 0.01 lifts 9.995 to 10 before the
// fraction is dropped.
Rectangle ToPixels(const std::array<float, 4>& rect) {
  const auto edge = [](float position) { return static_cast<int>(position + 0.01f); };
  return {edge(rect[0]), edge(rect[1]), edge(rect[0] + rect[2]), edge(rect[1] + rect[3])};
}

}  // namespace

void Graphics::SetClip(float x, float y, float w, float h) {
  // The scope may move x and y into the matrix and leave them at 0, so the rectangle has to be
  // built after it.
  const MatrixScope scope(*this, x, y);
  const RectangleF rect = GetTransRect({x, y, x + w, y + h});
  SetClipRect({rect.left, rect.top, rect.Width(), rect.Height()});
}

void Graphics::ClipRect(float x, float y, float width, float height, bool push) {
  if (push) PushClip();
  const MatrixScope scope(*this, x, y);
  const RectangleF rect = GetTransRect({x, y, x + width, y + height});
  // The clip still in force, already in target pixels; the new one can only shrink it. Cutting 150
  // to 200 with 0 to 100 gives left 150 and width max(100 - 150, 0) = 0, an empty clip.
  const auto& [clipX, clipY, clipWidth, clipHeight] = clipRect_;
  const float right = std::min(rect.right, clipX + clipWidth);
  const float bottom = std::min(rect.bottom, clipY + clipHeight);
  const float left = std::max(rect.left, clipX), top = std::max(rect.top, clipY);
  SetClipRect({left, top, std::max(right - left, 0.0f), std::max(bottom - top, 0.0f)});
}

void Graphics::PushClip() {
  clipStack_.push_back(clipRect_);
}

void Graphics::PushClip(float x, float y, float w, float h) {
  PushClip();
  SetClip(x, y, w, h);
}

void Graphics::PopClip() {
  if (const auto clip = PopFrom(clipStack_)) SetClipRect(*clip);
}

void Graphics::ClearClip() {
  const host::Area all = renderRect_.ToRect();
  clipRect_ = {all.x, all.y, all.width, all.height};
  clipRegion_ = renderRect_;
  renderCache_ = {};
}

void Graphics::SetClipRect(const std::array<float, 4>& rect) {
  // Only the warning matters here: a clip set while clipping is off is kept and counts once it is
  // enabled.
  CheckClip();
  clipRect_ = rect;
  clipRegion_ = ToPixels(rect);
  renderCache_ = {};
}

/// Says once a run that someone clips in vain.
bool Graphics::CheckClip() const {
  static bool warned = false;
  if (!clipEnable_ && !std::exchange(warned, true)) Log::Info(u"クリップが無効です");
  return clipEnable_;
}

std::array<int, 4> Graphics::GetClip() const {
  auto [x, y, width, height] = clipRect_;
  // On displays larger than the logical screen callers count from the edge of that.
  if (RunState::IsScreenLimit()) {
    // Half of the surplus lies on each side: with a screen 1200 wide and a canvas of 1000, x 300
    // becomes 200.
    x -= static_cast<float>(host::Screen::Width() - Canvas::GetInstance().GetWidth()) * 0.5f;
  }
  if (Config::Platform() == Platforms::x86 &&
      VelmoPlugin::GetSteamScreenSize().Height < host::Screen::Height()) {
    y -= static_cast<float>(host::Screen::Height() - Canvas::GetInstance().GetHeight()) * 0.5f;
  }
  return {static_cast<int>(x), static_cast<int>(y), static_cast<int>(width),
          static_cast<int>(height)};
}

bool Graphics::SetClipEnable(bool enable) {
  clipEnable_ = enable;
  renderCache_ = {};
  return true;
}

void Graphics::PushClipEnable() {
  clipEnableStack_.push_back(clipEnable_);
}

bool Graphics::PushClipEnable(bool enable) {
  PushClipEnable();
  return SetClipEnable(enable);
}

void Graphics::PopClipEnable() {
  if (const auto enable = PopFrom(clipEnableStack_)) SetClipEnable(*enable);
}

void Graphics::UpdateGLClip() {
  if (!clipEnable_ || setFigureClip_ || useFigureClip_ || clipRegion_ == clipRegionGL_) return;
  // Waiting meshes belong to the old region, so they have to go out before it is replaced.
  FlushMeshes();
  clipRegionGL_ = clipRegion_;
  if (Log::IsLoggingDrawCall && IsRenderGUIMode()) Log::AddLogDrawCall(u"* UpdateGLClip", 1);
}

void Graphics::ApplyClip() const {
  host::Renderer& renderer = host::Renderer::Get();
  if (useFigureClip_) return renderer.SetClip({host::Clip::Kind::kStencil});
  const int height = render_ ? render_->GetHeight() : host::Screen::Height();
  const Rectangle& region = clipRegionGL_;
  // The renderer counts from the bottom: in a target 720 high, a region from 100 to 300 begins at
  // 420.
  renderer.SetClip(
      host::Clip::Box({region.left, height - region.bottom, region.Width(), region.Height()}));
}

void Graphics::SetFigureClipBegin(bool clear) {
  if (!CheckClip()) return;
  FlushMeshes();
  isFigureClipMask_ = false;
  setFigureClip_ = true;
  renderCache_ = {};
  GLClear(true, false, true, BLACK);
  if (!clear) FillClipRect(clipRegion_);
}

void Graphics::SetFigureClipEnd() {
  if (!CheckClip()) return;
  FlushMeshes();
  setFigureClip_ = isFigureClipMask_ = false;
  // From here on ApplyClip chooses the stencil, and UpdateGLClip leaves the box alone until
  // ClearFigureClip.
  useFigureClip_ = true;
  renderCache_ = {};
}

void Graphics::SetFigureClipMode(bool clip) {
  if (isFigureClipMask_ == !clip) return;
  if (setFigureClip_) FlushMeshes();  // what is cut out has to come after what it is cut from
  isFigureClipMask_ = !clip;
  renderCache_ = {};
}

void Graphics::ClearFigureClip() {
  if (!CheckClip()) return;
  FlushMeshes();
  useFigureClip_ = false;
  renderCache_ = {};
}

void Graphics::SetCulling(float x, float y, float width, float height) {
  // An empty rectangle turns the culling in DrawImagePart off.
  culling_ = RectF(x, y, width, height);
}

void Graphics::PushCulling() {
  cullingStack_.push_back(culling_);
}

void Graphics::PushCulling(float x, float y, float width, float height) {
  PushCulling();
  SetCulling(x, y, width, height);
}

void Graphics::PopCulling() {
  if (const auto culling = PopFrom(cullingStack_)) culling_ = *culling;
}

void Graphics::ClearCulling() {
  culling_ = RectF::Null;
}

}  // namespace velmo::loom
