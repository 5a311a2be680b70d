/*
 * Keeps all cameras in one list sorted by order and walks it for layout and for rendering.
 * Constructors and destructors maintain the list. `Render` points the renderer at the camera's
 * texture, clears depth and stencil, runs the callbacks and puts the renderer's former target,
 * view and clip back. Callbacks may let go of cameras, so the walk and the calls guard against
 * that.
 */
#include "host/gpu/layer_camera.h"

#include <algorithm>
#include <vector>

#include "host/gpu/renderer.h"

namespace host {
namespace {

std::vector<LayerCamera*>& Cameras() {
  // Never deleted, so a camera held by a static can still take itself off the list at exit.
  static auto* cameras = new std::vector<LayerCamera*>;
  return *cameras;
}

/// Callbacks may create and destroy cameras, so the walk goes over a copy and skips the gone.
template <typename Visit>
void ForEachCamera(Visit visit) {
  static std::vector<LayerCamera*> walked;
  walked = Cameras();
  for (size_t i = 0; i < walked.size(); ++i) {
    const auto& alive = Cameras();
    // A destroyed camera took itself off the list, so its pointer is only compared, not followed.
    if (std::find(alive.begin(), alive.end(), walked[i]) != alive.end()) visit(*walked[i]);
  }
}

}  // namespace

LayerCamera::LayerCamera(float order) : order_(order) {
  auto& cameras = Cameras();
  // Finds the place behind all equal orders: among 1, 2, 2, 3 a new 2 goes before the 3.
  const auto after = std::upper_bound(cameras.begin(), cameras.end(), order,
                                      [](float o, const LayerCamera* c) { return o < c->order_; });
  cameras.insert(after, this);
}

LayerCamera::~LayerCamera() {
  std::erase(Cameras(), this);
}

void LayerCamera::Render() {
  if (!target_) return;
  const RendererScope scope;
  // Keeps the camera until both callbacks are done; null, and no help, for one that no
  // `shared_ptr` owns.
  const std::shared_ptr<LayerCamera> alive = weak_from_this().lock();
  // A callback may set another target; this one lasts until the end of the call.
  const std::shared_ptr<RenderTexture> target = target_;
  Renderer& renderer = Renderer::Get();
  renderer.SetTarget(target);
  renderer.SetView(Matrix4::Orthographic(0, static_cast<float>(target->Width()), 0,
                                         static_cast<float>(target->Height()), 0, kDepthRange));
  // Color is left as it was; clearing it is up to `on_render`.
  renderer.Clear({.depth = true, .stencil = true});
  if (on_render) on_render();
  if (on_rendered) on_rendered();
}

void LayerCamera::LayoutAll() {
  ForEachCamera([](LayerCamera& camera) {
    // Without this, a callback that drops the last owner would destroy the function it is running
    // in.
    const std::shared_ptr<LayerCamera> alive = camera.weak_from_this().lock();
    if (camera.on_layout) camera.on_layout();
  });
}

void LayerCamera::RenderAll() {
  ForEachCamera([](LayerCamera& camera) { camera.Render(); });
}

}  // namespace host
