/*
 * Creates and disposes layers, and lets callers draw one out of turn, clear it or flush its
 * meshes. `Make` ties a layer to a camera whose render callback runs `Compose`; `CreateOffscreen`
 * adds the layout, the static content and a place in the list of layers. Disposal takes effect at
 * once for the list and the camera, but while callbacks run, what the layer owns stays until they
 * are done.
 */
#include "framework/graphics/offscreen/offscreen.h"

#include <algorithm>
#include <utility>

#include "framework/resources/image/image_tasks.h"
#include "framework/settings/run_state.h"
#include "framework/util/log.h"
#include "framework/util/profiler.h"
#include "host/gpu/renderer.h"
#include "javalib/exceptions.h"
#include "javalib/ui_thread.h"

namespace velmo::loom {
namespace {

// An `order` of 5 puts the camera at -95.
constexpr int kFirstOrder = -100;  // below all that could be drawn besides layers

}  // namespace

Offscreen::Offscreen() = default;

Offscreen::~Offscreen() {
  Dispose();
}

std::shared_ptr<Offscreen> Offscreen::Make(RenderMethod dynamicRender, int order) {
  // The last one to hold it may be a worker, but its textures belong to the UI thread.
  const auto letGo = [](Offscreen* layer) {
    if (UiThread::IsCurrent()) {
      delete layer;
    } else {
      UiThread::Post([layer] { delete layer; });
    }
  };
  const std::shared_ptr<Offscreen> layer(new Offscreen, letGo);
  layer->dynamicRender_ = std::move(dynamicRender);
  layer->camera_ = std::make_shared<host::LayerCamera>(static_cast<float>(kFirstOrder + order));
  // The layer owns the camera and the camera owns this callback: a shared pointer here would close
  // a circle and the layer would never be freed.
  layer->camera_->on_render = [weak = std::weak_ptr(layer)] {
    if (const auto self = weak.lock()) self->Compose();
  };
  return layer;
}

std::shared_ptr<Offscreen> Offscreen::CreateOffscreen(RenderMethod dynamicRender,
                                                      RenderMethod staticRender,
                                                      GetLayoutMethod layout, int order,
                                                      int density) {
  if (!layout) throw ArgumentNullException(u"layout");
  return UiThread::Run([&] {
    const std::shared_ptr<Offscreen> layer = Make(std::move(dynamicRender), order);
    layer->staticRender_ = std::move(staticRender);
    layer->layout_ = std::move(layout);
    layer->density_ = layer->useDensity_ = std::max(density, 1);
    // The first layout makes the image while there is no static context yet; after that,
    // `MakeTexture` hands each new image to the static context itself.
    layer->FollowLayout();
    layer->graStatics_ = std::make_unique<Graphics>(*layer, false);
    layer->camera_->on_layout = [weak = std::weak_ptr(layer)] {
      const auto self = weak.lock();
      if (!self || self->dispose_) return;
      self->FollowLayout();
      // `Compose` locks itself whenever it runs, so without this the camera's next turn would draw
      // nothing.
      self->postRenderLock_ = false;
    };
    offscreenList_.push_back(layer.get());
    return layer;
  });
}

void Offscreen::Dispose() {
  UiThread::Run([this] {
    // The destructor disposes again, so a second call has to do nothing.
    if (std::exchange(dispose_, true)) return;
    std::erase(offscreenList_, this);
    camera_->SetTarget(nullptr);
    // Within a callback the contexts are still in use; the end of the outermost `Drawing` cleans
    // up instead.
    if (!drawing_) CleanUp();
  });
}

void Offscreen::CleanUp() {
  if (image_) image_->Dispose();
  image_ = nullptr;
  graDynamics_ = nullptr;
  graStatics_ = nullptr;
  sources_.clear();
  lastRenderMaterials_.clear();
  for (const auto& tasks : staticTasks_) {
    if (tasks) tasks->Clear();
  }
  isEmpty_ = true;
  dynamicRender_ = staticRender_ = nullptr;
}

void Offscreen::DisposeAll() {
  // Each `Dispose` takes its layer out of the list, which is what ends the loop.
  UiThread::Run([] {
    while (!offscreenList_.empty()) offscreenList_.back()->Dispose();
  });
}

void Offscreen::Render() {
  UiThread::Run([this] {
    // A layer already composed in this frame would otherwise refuse to be drawn again.
    postRenderLock_ = false;
    camera_->Render();
  });
}

// Draws into a layer that lives only for this call, then copies the pixels back. That layer has no
// layout and no static context, and is not in the list.
void Offscreen::Render(const std::shared_ptr<Image>& image, RenderMethod render) {
  if (RunState::IsPainting() || IsRendering()) {
    Log::Info(u"Offscreen#Render:アプリケーションがレンダリング中の為、この関数は実行出来ません。");
    return;
  }
  UiThread::Run([&] {
    image->CheckUse();
    const std::shared_ptr<host::PixelTexture> target = image->GetTexture2D();
    if (!target) throw InvalidOperationException(u"A picture without pixels can't be drawn into.");
    const int width = target->Width(), height = target->Height();
    const std::shared_ptr<Offscreen> layer = Make(std::move(render), 0);
    layer->Resize(width, height, static_cast<Image::Format>(target->Format()),
                  static_cast<Image::Filter>(target->FilterMode()));
    // `Resize` has set the alpha type by the format alone; that of the image replaces it before
    // the callback runs.
    layer->image_->SetAlphaType(image->GetAlphaType());
    layer->Render();
    std::vector<host::Rgba> pixels(static_cast<size_t>(width * height));
    // The layer may be larger than the image, whose content lies at its upper edge while rows
    // count from the lower one. For a height of 50 in a layer of 64, reading starts at row 14.
    layer->camera_->Target()->Read({0, layer->GetHeight() - height, width, height}, pixels);
    image->SetNativePixels(0, 0, width, height, pixels);
    image->Apply();
  });
}

void Offscreen::Clear(int color) {
  UiThread::Run([&] {
    if (dispose_) return;
    // Tells the callbacks that nothing of the former picture is left to build on.
    isEmpty_ = true;
    const host::RendererScope scope;
    host::Renderer::Get().SetTarget(camera_->Target());
    graDynamics_->ClearTarget({.color = true}, Graphics::ArgbToColor(color));
  });
}

void Offscreen::Flush() {
  if (dispose_) return;
  const auto sample = Profiler::BeginSample("Offscreen.Flush");
  MeshManager& meshes = graDynamics_->GetMeshManager();
  meshes.EndMesh();
  // Uses the transform as it is now, whereas `DrawMeshes` uses the one left when the callback
  // ends.
  meshes.RenderMesh(dynamicTransform_);
  meshes.BeginMesh();
  graDynamics_->ClearTarget({.depth = true}, host::kBlack);  // what follows begins at the back
}

host::Matrix4 Offscreen::PlaceAt(float x, float y, float depth, float scaleX, float scaleY) const {
  const auto density = static_cast<float>(useDensity_);
  // With a density of 2, x = 10, y = 5 and depth 3 move content by (20, -10, -3): the density does
  // not touch the depth.
  return host::Matrix4::Translate(density * x, -(density * y), -depth) *
         host::Matrix4::Scale(scaleX, scaleY, 1);
}

void Offscreen::SetDynamicsTransform(float x, float y, float depth, float scaleX, float scaleY) {
  dynamicTransform_ = PlaceAt(x, y, depth, scaleX, scaleY);
}

}  // namespace velmo::loom
