/*
 * Keeps one builder per material, sorted by render queue, and flattens their filled layers into
 * the list that `RenderMesh` draws. A full paint runs `BeginMesh`, the shapes, `EndMesh`, then
 * rendering; meshes that live on take additions and removals instead, closed by `EndAlterRender`.
 * `meshList_` owns the builders, while the sorted list and the layer meshes hold plain pointers to
 * them or into them, so whatever destroys a builder must clear those too.
 */
#include "framework/graphics/mesh/mesh_manager.h"

#include <algorithm>

#include "framework/graphics/graphics.h"
#include "framework/graphics/mesh/material.h"
#include "framework/graphics/mesh/mesh_record.h"
#include "framework/graphics/offscreen/offscreen.h"
#include "framework/platform/program_screens.h"
#include "framework/util/log.h"
#include "framework/util/profiler.h"
#include "host/gpu/renderer.h"

namespace velmo::loom {
namespace {

constexpr float kFirstDepth = 1498976, kDepthRange = 1500000;
constexpr float kPixelViewDepth = 99.9f;  // that meshes without a layer are squeezed into
constexpr int kMiddleDepth = 750000;
constexpr int kLayerQueue = 100000;   // between two depth layers
// The 100th empty paint in a row is the one that drops a builder.
constexpr int kMostEmptyFrames = 99;  // after which a builder and its meshes go

/// Other screens come and go in front of it, so nothing is forgotten on their account.
bool IsMainWindowOnTop() {
  const ProgramScreens* const screens = ProgramScreens::GetScreens();
  return screens && screens->IsMainWindowOnTop();
}

}  // namespace

MeshManager::MeshManager(Graphics& g, Offscreen* offscreen, bool dynamic)
    : graphics_(&g), offscreen_(offscreen), dynamic_(dynamic) {
  BeginMesh();
}

MeshManager::~MeshManager() = default;

MeshBuilder& MeshManager::GetMeshBuilder(const std::shared_ptr<Material>& material) {
  // The raw address works as a key because the builder shares ownership of its material, so the
  // address can't be reused while the entry exists.
  std::unique_ptr<MeshBuilder>& builder = meshList_[material.get()];
  if (!builder) {
    builder = std::make_unique<MeshBuilder>(*this, material);
    const auto before = std::ranges::lower_bound(
        sortedMeshList_, material->RenderQueue(), {},
        [](const MeshBuilder* other) { return other->GetMaterial()->RenderQueue(); });
    sortedMeshList_.insert(before, builder.get());
  }
  return *builder;
}

void MeshManager::BeginMesh() {
  RemoveBuilders([](MeshBuilder& builder) { return builder.GetMaterial()->IsBroken(); });
  for (MeshBuilder* builder : sortedMeshList_) builder->Reset();
  // Callers may still hold these records, whose ranges name groups just emptied; once disposed,
  // their `Delete` returns false.
  for (const auto& record : meshRecordList_) record->Dispose();
  meshRecordList_.clear();
  frontDepth_ = CurrentDepth = kFirstDepth;
  CurrentDepthLayer = 0;
}

void MeshManager::EndMesh() {
  AlterStaticMesh = false;
  if (IsMainWindowOnTop()) {
    RemoveBuilders([](MeshBuilder& builder) {
      builder.emptyFrames = builder.GetTriangleCount() > 0 ? 0 : builder.emptyFrames + 1;
      return builder.emptyFrames > kMostEmptyFrames;
    });
  }
  UpdateLayerMeshes([](MeshBuilder::Group& group) {
    if (group.IndexCount() > 0) group.ConvertMesh();
  });
}

void MeshManager::EndAlterRender() {
  AlterStaticMesh = false;
  UpdateLayerMeshes([this](MeshBuilder::Group& group) {
    if (!group.change) return;
    group.UpdateRemoveMesh(meshRecordList_);
    if (group.IndexCount() > 0) group.ConvertMesh();
  });
}

void MeshManager::ClearChange() {
  for (const MeshBuilder* builder : sortedMeshList_) {
    for (const auto& layer : builder->Layers()) {
      for (const auto& group : layer->groups) group->change = false;
    }
  }
}

template <typename Drop>
void MeshManager::RemoveBuilders(Drop drop) {
  std::erase_if(sortedMeshList_, [&](MeshBuilder* builder) {
    if (!drop(*builder)) return false;
    // Layer meshes go first, since they point into the builder; the `meshList_` entry goes last,
    // since that destroys it.
    const auto ofBuilder = [&](const LayerMesh& mesh) {
      return mesh.Material == builder->GetMaterial();
    };
    const auto valid = layerMeshes_.begin() + static_cast<std::ptrdiff_t>(layerMeshesNum_);
    layerMeshesNum_ = static_cast<size_t>(std::remove_if(layerMeshes_.begin(), valid, ofBuilder) -
                                          layerMeshes_.begin());
    meshList_.erase(builder->GetMaterial().get());
    return true;
  });
}

template <typename Ready>
void MeshManager::UpdateLayerMeshes(Ready ready) {
  layerMeshesNum_ = 0;
  for (const MeshBuilder* builder : sortedMeshList_) {
    for (const auto& layer : builder->Layers()) {
      // Runs before the count below, because removing marked indices can leave the layer empty.
      for (const auto& group : layer->groups) ready(*group);
      if (layer->GetIndexCount() == 0) continue;
      if (layerMeshes_.size() == layerMeshesNum_) layerMeshes_.emplace_back();
      layerMeshes_[layerMeshesNum_++] = {
          builder->GetMaterial(), layer.get(),
          builder->GetMaterial()->RenderQueue() + layer->layer * kLayerQueue};
    }
  }
  // Nearly always in order already: only depth layers can upset it.
  const std::span meshes(layerMeshes_.data(), layerMeshesNum_);
  // Say one material of queue 2000 has layers 0 and 1 and another of queue 3000 has layer 0: they
  // come as 2000, 102000, 3000 and must be sorted.
  if (!std::ranges::is_sorted(meshes, {}, &LayerMesh::Queue)) {
    std::ranges::sort(meshes, {}, &LayerMesh::Queue);
  }
}

void MeshManager::RenderMesh(const host::Matrix4& matrix) {
  const auto sample = Profiler::BeginSample("RenderMesh");
  // Without an offscreen layer, depth 1500000 is mapped to z -99.9; with one, the matrix is used
  // as given.
  const host::Matrix4 placed =
      offscreen_ ? matrix : matrix * host::Matrix4::Scale(1, 1, -kPixelViewDepth / kDepthRange);
  const LayerMesh* last = nullptr;
  for (const LayerMesh& mesh : LayerMeshes()) {
    // With depth cleared, a shape in the higher layer covers those below however near they lie.
    if (last && last->Layer->layer != mesh.Layer->layer) {
      graphics_->ClearTarget({.depth = true}, host::kBlack);
    }
    RenderLayerMesh(mesh, placed);
    last = &mesh;
  }
}

void MeshManager::RenderLayerMesh(const LayerMesh& layerMesh, const host::Matrix4& matrix) {
  Material& material = *layerMesh.Material;
  material.NotAccessFrame = 0;
  material.SetPass();
  graphics_->ApplyClip();
  for (const auto& group : layerMesh.Layer->groups) {
    // `EndMesh` doesn't convert an empty group, so its mesh may still hold an earlier paint.
    if (group->IndexCount() == 0) continue;
    host::Renderer::Get().Draw(group->mesh, matrix);
    if (Log::IsLoggingDrawCall) Log::AddLogDrawCall(&material, 1);
  }
}

bool MeshManager::CheckBrokenMesh() const {
  return std::ranges::any_of(sortedMeshList_, [](const MeshBuilder* builder) {
    return builder->GetMaterial()->IsBroken();
  });
}

void MeshManager::Clear() {
  for (const auto& record : meshRecordList_) record->Dispose();
  meshRecordList_.clear();
  layerMeshes_.clear();
  layerMeshesNum_ = 0;
  sortedMeshList_.clear();
  meshList_.clear();
}

bool MeshManager::ScalesDepth() const {
  return graphics_->GetDepthBits() < 17 && (!offscreen_ || offscreen_->UseLowDepthScaling());
}

// Depth 10 gives 749990, and with `back` and no scaling 1499990. The old depth is folded into
// `frontDepth_` first, so that `SetDepthFront` can return to the nearest one.
void MeshManager::SetDepth(int depth, bool back) {
  if (back) depth += GetDepthBack();
  if (ScalesDepth()) {
    depth = static_cast<int>(Offscreen::GetLowDepthScaling() * static_cast<float>(depth));
  }
  frontDepth_ = std::min(frontDepth_, CurrentDepth);
  CurrentDepth = static_cast<float>(kMiddleDepth - depth);
}

int MeshManager::GetDepthBack() const {
  if (!ScalesDepth()) return -kMiddleDepth;
  // Divided here because `SetDepth` multiplies by the same scaling, which brings the result back
  // to about -750000.
  return static_cast<int>(-kMiddleDepth / Offscreen::GetLowDepthScaling());
}

void MeshManager::SetDepthFront() {
  // `frontDepth_` changes only in `BeginMesh` and `SetDepth`, so shapes added since then count
  // through the current depth.
  CurrentDepth = std::min(CurrentDepth, frontDepth_);
}

std::shared_ptr<MeshRecord> MeshManager::BeginRecord() {
  // The record stays in the list after it is closed, so that the removal of other records can
  // still move its ranges.
  meshRecord_ = std::make_shared<MeshRecord>();
  return meshRecordList_.emplace_back(meshRecord_);
}

std::shared_ptr<MeshRecord> MeshManager::EndRecord() {
  return std::exchange(meshRecord_, nullptr);
}

}  // namespace velmo::loom
