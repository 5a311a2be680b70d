/*
 * Composes the picture of a layer. `Compose` repairs static content, lets the dynamic callback
 * gather meshes, merges them with the kept static ones into the texture, and then places texts and
 * balloons on the image. A callback that answers false ends this early, and the former picture
 * stays with all that belongs to it. The flags `isEmpty_`, `staticRendered_` and `leftOut_` carry
 * what has to be drawn anew from one run to the next.
 */
#include <algorithm>
#include <limits>
#include <optional>
#include <span>

#include "framework/graphics/mesh/material.h"
#include "framework/graphics/offscreen/offscreen_scopes.h"
#include "framework/platform/program_screens.h"
#include "framework/resources/image/image_tasks.h"
#include "framework/util/log.h"
#include "framework/util/profiler.h"
#include "framework/util/scoped_flag.h"

namespace velmo::loom {
namespace {

bool IsFormChanging() {
  const ProgramScreens* const screens = ProgramScreens::GetScreens();
  return screens && screens->IsFormChanging();
}

/// Where a text or balloon lies once its content is moved. Its y runs downwards, that of matrices
/// upwards.
template <typename Task>
void Place(Task& task, const host::Matrix4& matrix, float density) {
  // With a density of 2, a text at (10, 5) is the point (20, -10); a matrix that moves by (4, -6)
  // takes it to (24, -16), stored as X = 24, Y = 16.
  const host::Vector3 at = matrix.Apply({density * task.X, -density * task.Y, 0});
  task.X = at.x;
  task.Y = -at.y;
}

/// Puts copies of kept texts or balloons below the ones drawn just now.
template <typename Task>
void AddBelow(TaskList<Task>& tasks, std::span<Task> kept, const host::Matrix4& matrix,
              float density) {
  for (const Task& task : kept) {
    // The copy is moved, not the kept one, which would otherwise drift farther with each picture.
    tasks.Add(task);
    Place(tasks.Current().back(), matrix, density);
  }
  const std::span<Task> all = tasks.Current();
  // Added ones stand at the end: with a, b drawn and c, d kept, a b c d becomes c d a b.
  std::rotate(all.begin(), all.end() - static_cast<std::ptrdiff_t>(kept.size()), all.end());
}

void LogVerticies(const MeshManager::LayerMesh& mesh, const Image& image) {
  for (const auto& group : mesh.Layer->groups) {
    for (const host::Vector3& vertex : group->verticies) {
      Log::AddLogMesh(image, vertex.x, vertex.y, vertex.z);
    }
  }
}

}  // namespace

void Offscreen::Compose() {
  // `drawing_` keeps a callback from composing its own layer within itself. While screens change,
  // the lock below stays open, so the layer can still be composed later in the frame.
  if (dispose_ || drawing_ || postRenderLock_ || IsFormChanging()) return;
  postRenderLock_ = true;
  const auto sample = Profiler::BeginSample("Offscreen");
  const ScopedFlag rendering(rendering_);
  const Drawing drawing(*this);
  const bool rasterizing = host::Renderer::Get().IsRasterizing();
  // A change made while nothing was rasterised never reached the texture, so the first rasterised
  // run afterwards asks for everything anew.
  if (rasterizing) isEmpty_ |= std::exchange(leftOut_, false);
  CheckBrokenMeshes();
  if (!staticRendered_) RenderStatics();
  const bool changed = DrawDynamics();
  // A callback may have disposed the layer, and then the camera has no target left to draw into.
  if (dispose_) return;
  if (changed) {
    leftOut_ |= !rasterizing;
    DrawMeshes();
    PlaceTasks();
    if (blur_) ApplyBlur();
  }
  // Also needed when the picture stays, as its images would otherwise look unused.
  KeepShownImages();
}

/// Content whose images are disposed has to be drawn anew.
void Offscreen::CheckBrokenMeshes() {
  isEmpty_ |= graDynamics_->GetMeshManager().CheckBrokenMesh();
  if (!graStatics_) return;
  bool altered = false;
  for (const auto& meshes : graStatics_->GetMeshManagers()) {
    if (!meshes) continue;
    if (meshes->CheckBrokenMesh()) {
      isEmpty_ = true;
      // `Compose` sees this right afterwards and draws the static content anew.
      staticRendered_ = false;
    }
    altered |= meshes->AlterStaticMesh;
  }
  // Lets removed parts go without running the static callback. It is pointless when all static
  // content is about to be drawn anew.
  if (altered && staticRendered_) RenderAlterStatics(nullptr);
}

/// False when the picture may stay; so do its texts, balloons and touch areas then.
bool Offscreen::DrawDynamics() {
  if (!otherTasks_) otherTasks_ = std::make_unique<ImageTasks>();
  otherTasks_->Clear();  // a failed callback leaves some
  // The callback fills empty lists while the former ones wait in `otherTasks_`. If it answers
  // false they are swapped back, and what it added is cleared instead.
  image_->SwapTasks(otherTasks_);
  // Without a dynamic callback the picture counts as changed at every run.
  bool changed = true;
  {
    // The block ends the paint before the lists are swapped back.
    const Pass pass(*this, *graDynamics_, -1, true);
    if (dynamicRender_) changed = dynamicRender_(*graDynamics_, *this);
  }
  if (!changed) image_->SwapTasks(otherTasks_);
  if (otherTasks_) otherTasks_->Clear();
  return changed;
}

/// What the picture shows counts as drawn, though it is only drawn anew when something changes.
void Offscreen::KeepShownImages() const {
  for (const auto& material : lastRenderMaterials_) {
    material->NotAccessFrame = 0;
    if (const std::shared_ptr<Image> image = material->GetImage()) image->Stamp();
  }
}

void Offscreen::CollectSources() {
  int depth = graDynamics_->GetCameraDepth();
  // `DepthBits` is 0 until the canvas has looked, which counts as low too. A depth of 1000 with a
  // scaling of 0.5 becomes 500.
  if (DepthBits <= 16 && useLowDepthScaling_) {
    depth = static_cast<int>(static_cast<float>(depth) * lowDepthScaling_);
  }
  const auto atDepth = host::Matrix4::Translate(0, 0, static_cast<float>(depth));
  sources_.clear();
  sources_.push_back({&graDynamics_->GetMeshManager(), dynamicTransform_ * atDepth, 0});
  if (!graStatics_) return;
  // Static content hangs from y = 0, as the height may change after it was drawn.
  const auto atTop = host::Matrix4::Translate(0, static_cast<float>(GetHeight()), 0);
  const auto& statics = graStatics_->GetMeshManagers();
  for (size_t id = 0; id < statics.size(); ++id) {
    if (!statics[id]) continue;
    sources_.push_back({statics[id].get(), GetStaticsTransform(id) * atTop * atDepth, 0});
  }
}

/// Merges all sources by their queues; of equal ones the dynamic content comes first.
void Offscreen::DrawMeshes() {
  const auto sample = Profiler::BeginSample("DrawMesh");
  host::Renderer::Get().SetTarget(camera_->Target());
  CollectSources();
  lastRenderMaterials_.clear();
  std::optional<int> lastLayer;
  const auto queue = [](const Source& source) {
    // A finished source sorts last, so meeting one as the smallest means that all are finished.
    return source.IsDone() ? std::numeric_limits<int>::max() : source.Next().Queue;
  };
  for (;;) {
    // Of equal queues the first source wins, so the order in `sources_` matters. Dynamic queues 1,
    // 5 and static ones 1, 3 are drawn as dynamic 1, static 1, static 3, dynamic 5; each list has
    // to ascend by itself.
    Source& source = *std::ranges::min_element(sources_, {}, queue);
    if (source.IsDone()) return;
    const MeshManager::LayerMesh& mesh = source.Next();
    ++source.next;
    if (mesh.Layer->GetIndexCount() < 1) continue;
    // With the depths gone, a later layer covers an earlier one however near that was. Empty
    // meshes are skipped before this and so cause no clearing.
    if (lastLayer && *lastLayer != mesh.Layer->layer) {
      graDynamics_->ClearTarget({.depth = true}, host::kBlack);
    }
    lastLayer = mesh.Layer->layer;
    const std::shared_ptr<Image> image = mesh.Material->GetImage();
    if (image) image->CheckUse();
    source.meshes->RenderLayerMesh(mesh, source.matrix);
    if (image && Log::IsLoggingMesh) LogVerticies(mesh, *image);
    lastRenderMaterials_.push_back(mesh.Material);
  }
}

void Offscreen::PlaceTasks() {
  ImageTasks& tasks = *image_->Tasks();
  // The skipping outlasts `SetBlur(false)` until the first picture drawn without blur.
  if (!blur_) guiSkip_ = false;
  if (!guiSkip_) {
    for (auto& text : tasks.texts.Current()) Place(text, dynamicTransform_, 1);
    for (auto& balloon : tasks.balloons.Current()) Place(balloon, dynamicTransform_, 1);
  }
  // Each id goes below those before it: ids 0 and 1 end up as those of 1, those of 0, then the
  // dynamic ones.
  for (size_t id = 0; id < staticTasks_.size(); ++id) {
    if (!staticTasks_[id]) continue;
    const auto density = static_cast<float>(useDensity_);
    AddBelow(tasks.texts, staticTasks_[id]->texts.Current(), GetStaticsTransform(id), density);
    AddBelow(tasks.balloons, staticTasks_[id]->balloons.Current(), GetStaticsTransform(id),
             density);
  }
}

}  // namespace velmo::loom
