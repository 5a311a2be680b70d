/*
 * Gathers shapes into vertex lists and triangle indices, and later cuts recorded shapes out of
 * them again. `ReadyAddition` picks the group for the manager's current depth layer and moves the
 * manager's depth on; the vertex and index calls then write to that group through `current_`, so
 * they can't come before it. Removal takes two steps: `RemoveIndex` only marks, and
 * `UpdateRemoveMesh` closes the gaps in one go and moves the records' ranges to match.
 */
#include "framework/graphics/mesh/mesh_builder.h"

#include <algorithm>
#include <array>
#include <numeric>
#include <set>

#include "framework/graphics/graphics.h"
#include "framework/graphics/mesh/material.h"
#include "framework/graphics/mesh/mesh_manager.h"
#include "framework/graphics/mesh/mesh_record.h"

namespace velmo::loom {
namespace {

// Checked only before a shape begins, so a shape is never split: one begun at 59999 vertices still
// goes whole into that group.
constexpr size_t kMostVertices = 60000, kMostIndices = 55000;  // of a group that takes a new shape
// One step is 1024 * 0.105 = 107.52 in the coarse case and 1.5 * 0.105 = 0.1575 in the fine one.
constexpr float kCoarseScale = 1024, kFineScale = 1.5f;        // depth to a unit of z
constexpr float kStep = 0.105f;                                // of that, between two shapes

constexpr int kRemoved = -1;

/// Gives new numbers to those that stay, in their order.
void Renumber(std::vector<int>& places) {
  int count = 0;
  for (int& place : places) {
    if (place != kRemoved) place = count++;
  }
}

template <typename T>
void DropRemoved(std::vector<T>& list, const std::vector<int>& places) {
  size_t count = 0;
  for (size_t i = 0; i < list.size(); ++i) {
    if (places[i] != kRemoved) list[count++] = list[i];
  }
  list.resize(count);
}

}  // namespace

// The parameter is moved from before `vertexColor_` is set, so that reads the member; it relies on
// `material_` being declared first.
MeshBuilder::MeshBuilder(MeshManager& meshMan, std::shared_ptr<Material> material)
    : meshMan_(&meshMan), material_(std::move(material)), vertexColor_(!material_->UntiColor()) {
  const bool fine = meshMan.GetOffscreen() && meshMan.GetGraphics().GetDepthBits() >= 17;
  depthScale_ = fine ? kFineScale : kCoarseScale;
  depthStep_ = depthScale_ * kStep;
  GetLayer(0);
}

MeshBuilder::Layer& MeshBuilder::GetLayer(int number) {
  const auto found = std::find_if(layers_.begin(), layers_.end(),
                                  [&](const auto& layer) { return layer->layer == number; });
  if (found != layers_.end()) return **found;
  // Layers and groups are held by pointer, so `current_` and the manager's layer pointers survive
  // when these lists grow.
  Layer& layer = *layers_.emplace_back(std::make_unique<Layer>());
  layer.layer = number;
  layer.groups.push_back(std::make_unique<Group>(*this));
  return layer;
}

void MeshBuilder::ReadyAddition() {
  if (!image_) image_ = material_->GetImage();
  Layer& layer = GetLayer(meshMan_->CurrentDepthLayer);
  if (layer.Current().verticies.size() >= kMostVertices ||
      layer.Current().indicies.size() >= kMostIndices) {
    layer.groups.push_back(std::make_unique<Group>(*this));
  }
  current_ = &layer.Current();
  current_->change = true;
  current_->head_ = static_cast<int>(current_->verticies.size());
  meshMan_->CurrentDepth -= depthStep_;
}

void MeshBuilder::AddVertex(const host::Vector3& position, const host::Vector2& uv,
                            const host::Color& color) {
  current_->verticies.push_back(
      {position.x, position.y, meshMan_->CurrentDepth + position.z * depthScale_});
  current_->texcoords.push_back(uv);
  if (vertexColor_) current_->colors.push_back(color);
}

void MeshBuilder::AddIndicies(std::span<const int> tris) {
  std::vector<int>& indicies = current_->indicies;
  // Recorded before the indices are appended, because the present count is where the new range
  // starts.
  if (MeshRecord* record = meshMan_->OpenRecord()) {
    record->Add(*current_, current_->IndexCount(), static_cast<int>(tris.size()));
  }
  // With `head_` 40, corner 2 becomes vertex 42.
  for (const int corner : tris) indicies.push_back(current_->head_ + corner);
}

void MeshBuilder::AddTriangleIndicies() {
  AddIndicies(std::array{0, 1, 2});
}
void MeshBuilder::AddQuadIndicies() {
  AddIndicies(std::array{0, 1, 2, 0, 2, 3});
}

void MeshBuilder::AddQuad(std::span<const host::Vector3, 4> corners, const host::Area& uv,
                          const host::Color& color) {
  ReadyAddition();
  AddVertex(corners[0], {uv.x, uv.Bottom()}, color);
  AddVertex(corners[1], {uv.Right(), uv.Bottom()}, color);
  AddVertex(corners[2], {uv.Right(), uv.y}, color);
  AddVertex(corners[3], {uv.x, uv.y}, color);
  AddQuadIndicies();
}

void MeshBuilder::AddQuad(const RectangleF& dst, const host::Area& uv, const host::Color& color) {
  AddQuad(std::array<host::Vector3, 4>{{{dst.left, dst.top, 0},
                                        {dst.right, dst.top, 0},
                                        {dst.right, dst.bottom, 0},
                                        {dst.left, dst.bottom, 0}}},
          uv, color);
}

int MeshBuilder::Layer::GetIndexCount() const {
  return std::accumulate(groups.begin(), groups.end(), 0,
                         [](int sum, const auto& group) { return sum + group->IndexCount(); });
}

int MeshBuilder::GetTriangleCount() const {
  return std::accumulate(layers_.begin(), layers_.end(), 0,
                         [](int sum, const auto& layer) { return sum + layer->GetIndexCount(); }) /
         3;
}

int MeshBuilder::GetVertexCount() const {
  size_t count = 0;
  for (const auto& layer : layers_) {
    for (const auto& group : layer->groups) count += group->verticies.size();
  }
  return static_cast<int>(count);
}

void MeshBuilder::Reset() {
  image_.reset();
  for (const auto& layer : layers_) {
    for (const auto& group : layer->groups) {
      group->verticies.clear();
      group->texcoords.clear();
      group->colors.clear();
      group->indicies.clear();
      // Old marks would point into lists that are now empty.
      group->removeIndicies_.clear();
    }
  }
}

void MeshBuilder::Group::ConvertMesh() {
  mesh.Set(verticies, texcoords, colors, indicies);
}

void MeshBuilder::Group::RemoveIndex(int index) {
  removeIndicies_.push_back(index);
  // Without this flag `EndAlterRender` would pass the group over and the marks would wait.
  change = true;
  builder_->meshMan_->AlterStaticMesh = true;
}

// A vertex goes as soon as one index to it is marked, so the indices of a shape must be marked
// together. If the first of two quads goes, vertices 4 to 7 become 0 to 3 and index position 6
// becomes 0.
void MeshBuilder::Group::UpdateRemoveMesh(std::span<const std::shared_ptr<MeshRecord>> records) {
  if (removeIndicies_.empty()) return;
  std::vector<int> movedVertex(verticies.size()), movedIndex(indicies.size());
  // Looks vertices up through the old index list, so it must run before anything is dropped; a
  // position marked twice does no harm.
  for (const int index : removeIndicies_) {
    movedIndex[static_cast<size_t>(index)] = kRemoved;
    movedVertex[static_cast<size_t>(indicies[static_cast<size_t>(index)])] = kRemoved;
  }
  removeIndicies_.clear();

  Renumber(movedVertex);
  Renumber(movedIndex);
  DropRemoved(verticies, movedVertex);
  DropRemoved(texcoords, movedVertex);
  if (!colors.empty()) DropRemoved(colors, movedVertex);
  DropRemoved(indicies, movedIndex);
  for (int& index : indicies) index = movedVertex[static_cast<size_t>(index)];

  std::set<MeshRecord::Range*> ranges;  // records that were combined share them
  for (const auto& record : records) {
    for (const auto& range : record->Ranges()) {
      // A range of length 0 is left out, as its start may lie beyond the old list.
      if (range->group == this && range->length > 0) ranges.insert(range.get());
    }
  }
  // `MeshRecord::Delete` marks whole ranges, so the first index speaks for the rest. Length 0
  // makes a later `Delete` mark nothing for the range.
  for (MeshRecord::Range* range : ranges) {
    const int start = movedIndex[static_cast<size_t>(range->start)];
    if (start == kRemoved) {
      range->length = 0;
    } else {
      range->start = start;
    }
  }
}

}  // namespace velmo::loom
