/*
 * Decides where mesh drawing goes and when: to the GUI, to an image or to an offscreen layer.
 * Drawing asks GetMeshBuilder for a builder, and the meshes fill until a flush ends them, renders
 * them and begins them again. In the GUI this happens between BeginGLRender and EndGLRender, which
 * may nest; for an image it waits in a callback on the texture. Switching the mesh slot or the
 * queue, like flushing, drops renderCache_, so that nothing cached for the earlier state is
 * carried over.
 */
#include <cmath>
#include <span>
#include <utility>

#include "framework/graphics/graphics.h"
#include "framework/graphics/graphics_scopes.h"
#include "framework/graphics/mesh/material_manager.h"
#include "framework/graphics/offscreen/offscreen.h"
#include "framework/resources/image/image.h"
#include "framework/util/log.h"
#include "framework/util/profiler.h"
#include "host/gui/gui.h"
#include "javalib/exceptions.h"

namespace velmo::loom {
namespace {

constexpr int kCameraRange = 1500000, kPixelViewRange = 100;

// The one GUI group that clips labels, for all contexts.
Rectangle groupRect;
// groupRect has a meaning only while this is true.
bool inGroup = false;

}  // namespace

MeshManager& Graphics::GetMeshManager(int id) const {
  const auto index = static_cast<size_t>(id);
  // A negative id turns into a huge index, so one comparison rejects both ends of the range.
  if (index >= meshManList_.size() || !meshManList_[index]) {
    throw OutOfRangeException(u"The drawing context has no such mesh slot.");
  }
  return *meshManList_[index];
}

void Graphics::SetCurrentMeshManager(int id) {
  const auto index = static_cast<size_t>(id);
  if (index >= meshManList_.size()) meshManList_.resize(index + 1);
  if (!meshManList_[index]) {
    // Slot 0 must already be filled, because later slots take their offscreen and dynamic settings
    // from it. Slots skipped by the resize stay null.
    const MeshManager& first = *meshManList_[0];
    meshManList_[index] =
        std::make_unique<MeshManager>(*this, first.GetOffscreen(), first.IsDynamic());
  }
  meshId_ = id;
  renderCache_ = {};
}

template <typename Visit>
void Graphics::ForEachMeshManager(int meshId, Visit visit) {
  for (size_t i = 0; i < meshManList_.size(); ++i) {
    // -1 stands for all slots. An id without a mesh visits nothing, where GetMeshManager would
    // throw.
    if (meshManList_[i] && (meshId == -1 || static_cast<size_t>(meshId) == i)) {
      visit(*meshManList_[i]);
    }
  }
}

void Graphics::BeginMesh(int meshId) {
  if (IsRenderGUIMode()) return;
  FlushImage();
  renderCache_ = {};
  ForEachMeshManager(meshId, [](MeshManager& manager) { manager.BeginMesh(); });
}

void Graphics::EndMesh(int meshId) {
  if (IsRenderGUIMode()) return;
  if (IsImage()) return FlushImage();
  ForEachMeshManager(meshId, [](MeshManager& manager) { manager.EndMesh(); });
  ForEachMeshManager(-1, [](MeshManager& manager) { manager.ClearChange(); });
}

void Graphics::EndAlterRender(int meshId) {
  if (IsRenderGUIMode()) return;
  if (IsImage()) return FlushImage();
  ForEachMeshManager(meshId, [](MeshManager& manager) { manager.EndAlterRender(); });
  ForEachMeshManager(-1, [](MeshManager& manager) { manager.ClearChange(); });
}

void Graphics::SetDepth(float depth) {
  if (std::isnan(depth)) depth = 0;  // whoever draws has none in mind
  // With offset 10, depth 2 and scale 3 the mesh gets 36, while setDepthValue_ keeps the bare 2. A
  // NaN must not reach the cast to int, which would be undefined.
  GetMeshManager().SetDepth(static_cast<int>((depthOffset_ + depth) * depthScale_), false);
  setDepthValue_ = depth;
}

void Graphics::SetDepthOffset(float offset) {
  depthOffset_ = offset;
  SetDepth(0);
}

void Graphics::PushDepthOffset() {
  depthOffsetStack_.push_back(depthOffset_);
}

void Graphics::PushDepthOffset(float offset) {
  PushDepthOffset();
  // Nested pushes add up: 5 and then 3 raise the offset by 8, whereas SetDepthOffset replaces it.
  depthOffset_ += offset;
  GetMeshManager().SetDepth(static_cast<int>(depthOffset_ * depthScale_), false);
}

void Graphics::PopDepthOffset() {
  if (const auto offset = PopFrom(depthOffsetStack_)) depthOffset_ = *offset;
}

int Graphics::GetDepthBits() const {
  return render_ ? Offscreen::DepthBits : DepthBits;
}

void Graphics::SetRenderQueue(int queue) {
  renderQueue_ = queue;
  renderCache_ = {};
}

void Graphics::PushRenderQueue() {
  renderQueueStack_.push_back(renderQueue_);
}

void Graphics::PushRenderQueue(int queue) {
  PushRenderQueue();
  SetRenderQueue(queue);
}

void Graphics::PopRenderQueue() {
  if (const auto queue = PopFrom(renderQueueStack_)) SetRenderQueue(*queue);
}

void Graphics::BeginGLRender(bool clipEnable) {
  if (!isGUI_) return;
  if (glRender_) {
    // A nested call first draws what the outer level has gathered, before glMatrix_ is reset
    // below.
    FlushGLRender(false);
  } else {
    glRender_ = true;
    BeginMesh(-1);
  }
  ++glRenderCount_;
  glMatrix_ = {};
  PushClipEnable(clipEnable);
}

void Graphics::EndGLRender(bool force) {
  if (!isGUI_ || !glRender_) return;
  PopClipEnable();
  // At two levels, the first end only lowers the count to 1 and the second flushes. With force,
  // the outer levels end here as well.
  if (--glRenderCount_ < 1 || force) {
    FlushGLRender(false);
    glRender_ = false;
    glRenderCount_ = 0;
  }
  renderCache_ = {};
}

void Graphics::FlushGLRender(bool meshOnly) {
  if (!isGUI_ || !glRender_) return;
  const auto sample = Profiler::BeginSample("FlushGLRender");
  renderCache_ = {};
  // A camera depth of 30000 gives -3000000 / 1500000 = -2; fractions are cut off.
  const int depth = cameraDepth_ * -kPixelViewRange / kCameraRange;
  const host::Matrix4 matrix =
      glMatrix_ * host::Matrix4::Translate(0, 0, static_cast<float>(depth));
  ForEachMeshManager(-1, [&](MeshManager& manager) {
    manager.EndMesh();
    manager.RenderMesh(matrix);
    manager.BeginMesh();
  });
  if (!meshOnly) DrawGLTexts();
  // Labels come after the meshes and so lie over them. Clearing depth then keeps this batch from
  // hiding the next one.
  ClearTarget({.depth = true}, host::kBlack);
}

void Graphics::DrawGLTexts() {
  if (glTextCount_ == 0) return;
  const Rectangle region = clipRegion_;
  // The count, not the list's size, tells which entries are current. Each text borrows clipRegion_
  // for its own clip, so the region is put back afterwards and the GUI group brought into line
  // with it.
  for (const GLText& text : std::span(glTextList_).first(glTextCount_)) {
    clipRegion_ = text.clip;
    DrawLabel(text.position, text.text, text.style);
  }
  glTextCount_ = 0;
  clipRegion_ = region;
  UpdateGUIGroup();
}

void Graphics::DrawLabel(host::Vector2 at, std::u16string_view text, const host::TextStyle& style) {
  UpdateGUIGroup();
  if (inGroup) {
    // Positions inside a group count from its corner: with left at 30, a label at 50 goes to 20.
    // The group must be updated first, as that may move the corner.
    at.x -= static_cast<float>(groupRect.left);
    at.y -= static_cast<float>(groupRect.top);
  }
  host::Gui::Label({at.x, at.y}, text, style);
  if (Log::IsLoggingDrawCall) Log::AddLogDrawCall(u"* DrawString", 1);
}

void Graphics::GLClear(bool clearDepth, bool clearColor, bool clearStencil, int color) {
  // The mask takes colour before depth, unlike the parameters; swapped flags would still compile.
  const host::Renderer::ClearMask clear{clearColor, clearDepth, clearStencil};
  if (!IsImage()) return ClearTarget(clear, ArgbToColor(color));
  // Waiting drawing came before this clear, so it must be rendered first or it would end up on
  // top.
  FlushImage();
  render_->CheckUse();
  if (!render_->GetImage()) return;
  const host::RendererScope scope;
  host::Renderer::Get().SetTarget(render_->GetImage());
  ClearTarget(clear, ArgbToColor(color));
}

void Graphics::ClearTarget(host::Renderer::ClearMask clear, const host::Color& color) const {
  host::Renderer::Get().Clear(clear, color);
  if (!Log::IsLoggingDrawCall) return;
  if (isGUI_) return Log::AddLogDrawCall(u"* GLClear", 1);
  Log::AddLogDrawCall(MaterialManager::GetInstance().GetMaterial(*this, clear).get(), 1);
}

/// Draws into a picture that is not a layer's.
bool Graphics::IsImage() const {
  return render_ && !meshManList_.empty() && !meshManList_[0]->GetOffscreen();
}

MeshBuilder& Graphics::GetMeshBuilder(const std::shared_ptr<Material>& material) {
  // This comes before the waiting check because flushing an image empties waitingFor_, and the new
  // drawing then has to register again.
  if (!HasDepthLeft(GetMeshManager())) FlushMeshes();
  if (!waitingFor_ && IsImage()) WaitForImage();
  return GetMeshManager().GetMeshBuilder(material);
}

/// Puts the drawing off until the picture is next looked at, so that a whole paint is drawn at
/// once.
void Graphics::WaitForImage() {
  render_->CheckUse();
  waitingFor_ = render_->GetImage();
  // The callback holds a bare this, so the context must outlive the wait. FlushImage takes the
  // callback off again.
  if (waitingFor_) waitingFor_->SetWaitingDraw([this] { FlushImage(); });
}

void Graphics::FlushMeshes() {
  renderCache_ = {};
  if (offscreen_) return offscreen_->Flush();
  FlushGLRender(true);
  FlushImage();
}

void Graphics::FlushImage() {
  // Emptying the member before rendering makes a repeated call return at once, and the local
  // pointer keeps the texture alive meanwhile.
  const std::shared_ptr<host::Texture> texture = std::exchange(waitingFor_, nullptr);
  if (!texture) return;
  texture->SetWaitingDraw(nullptr);
  renderCache_ = {};
  const host::RendererScope scope;
  host::Renderer& renderer = host::Renderer::Get();
  renderer.SetTarget(texture);
  renderer.LoadPixelView();
  // Only depth is cleared, so what the picture already shows stays beneath the new drawing.
  renderer.Clear({.depth = true});
  ForEachMeshManager(-1, [](MeshManager& manager) {
    manager.EndMesh();
    manager.RenderMesh({});
    manager.BeginMesh();
  });
  // Nobody knows now what its pixels are like, and reading them back would stop the device.
  const host::PixelFormat format = texture->Format();
  const bool hasAlpha =
      format == host::PixelFormat::kArgb32 || format == host::PixelFormat::kArgb4444;
  render_->SetAlphaType(hasAlpha ? Image::ALPHATYPE_OPATRANS : Image::ALPHATYPE_OPAQUE);
}

void Graphics::InitGUIGroup() {
  // Forgets the group without closing it; a group that is still open needs EndGUIGroup to match
  // its BeginGroup.
  inGroup = false;
}

void Graphics::EndGUIGroup() {
  if (std::exchange(inGroup, false)) host::Gui::EndGroup();
}

void Graphics::UpdateGUIGroup() {
  if (setFigureClip_ || useFigureClip_ || (inGroup && groupRect == clipRegion_)) return;
  // The old group is closed before the new one opens, so groups do not nest and one rectangle is
  // enough to track them.
  EndGUIGroup();
  groupRect = clipRegion_;
  host::Gui::BeginGroup(groupRect.ToRect());
  inGroup = true;
}

void Graphics::BeginMeshRecord() {
  GetMeshManager().BeginRecord();
}

std::shared_ptr<MeshRecord> Graphics::EndMeshRecord() {
  // The record is taken from the current slot, so the slot must be the same as when recording
  // began.
  return GetMeshManager().EndRecord();
}

}  // namespace velmo::loom
