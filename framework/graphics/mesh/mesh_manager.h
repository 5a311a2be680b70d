#pragma once

#include <memory>
#include <span>
#include <unordered_map>
#include <vector>

#include "framework/graphics/mesh/mesh_builder.h"

namespace velmo::loom {

class Graphics;
class MeshRecord;
class Offscreen;

/// All that a drawing context gathers in one of its mesh slots during a paint: one builder a
/// material, and the depth at which the next shape lies. A larger depth is farther away.
class MeshManager {
 public:
  /// What one material has in one depth layer.
  struct LayerMesh {
    std::shared_ptr<velmo::loom::Material> Material;
    MeshBuilder::Layer* Layer = nullptr;
    int Queue = 0;
  };

  /// `offscreen` is the layer that it draws for, or none; it outlives the manager.
  MeshManager(Graphics& g, Offscreen* offscreen, bool dynamic);
  ~MeshManager();
  MeshManager(const MeshManager&) = delete;
  MeshManager& operator=(const MeshManager&) = delete;

  MeshBuilder& GetMeshBuilder(const std::shared_ptr<Material>& material);

  void BeginMesh();
  /// Makes the meshes ready to draw.
  void EndMesh();
  /// Ends an addition to meshes that live on, without a `BeginMesh` before it.
  void EndAlterRender();
  /// A paint has ended: from here on groups tell anew whether they change.
  void ClearChange();
  /// Draws them all in their order, each depth layer over the ones below it.
  void RenderMesh(const host::Matrix4& matrix);
  /// Ascending by `Queue`; valid until the meshes begin or end again.
  std::span<const LayerMesh> LayerMeshes() const { return {layerMeshes_.data(), layerMeshesNum_}; }
  /// Draws one of them as it is, for those who merge several managers.
  void RenderLayerMesh(const LayerMesh& layerMesh, const host::Matrix4& matrix);
  /// Some material or its image is disposed, so what is gathered can't be drawn again.
  bool CheckBrokenMesh() const;
  void Clear();

  /// The following shapes lie at this depth of the caller's, where a greater one is nearer.
  void SetDepth(int depth, bool back);
  int GetDepthBack() const;
  /// The following shapes lie before all that was drawn since the paint began.
  void SetDepthFront();
  void SetDepthLayer(int layer) { CurrentDepthLayer = layer; }
  int GetDepthLayer() const { return CurrentDepthLayer; }
  static constexpr int GetDepthMin() { return -749999; }
  static constexpr int GetDepthMax() { return 750000; }

  bool IsDynamic() const { return dynamic_; }
  Graphics& GetGraphics() const { return *graphics_; }
  Offscreen* GetOffscreen() const { return offscreen_; }

  std::shared_ptr<MeshRecord> BeginRecord();
  /// None when none was begun.
  std::shared_ptr<MeshRecord> EndRecord();
  MeshRecord* OpenRecord() const { return meshRecord_.get(); }

  float CurrentDepth = 0;
  int CurrentDepthLayer = 0;
  bool AlterStaticMesh = false;  // recorded drawing waits to be removed

 private:
  bool ScalesDepth() const;
  template <typename Drop>
  void RemoveBuilders(Drop drop);
  template <typename Ready>
  void UpdateLayerMeshes(Ready ready);

  Graphics* graphics_;
  Offscreen* offscreen_;
  bool dynamic_;
  float frontDepth_ = 0;
  std::unordered_map<const Material*, std::unique_ptr<MeshBuilder>> meshList_;
  std::vector<MeshBuilder*> sortedMeshList_;  // by render queue
  std::vector<LayerMesh> layerMeshes_;        // kept for reuse; the first `layerMeshesNum_` count
  size_t layerMeshesNum_ = 0;
  std::shared_ptr<MeshRecord> meshRecord_;
  std::vector<std::shared_ptr<MeshRecord>> meshRecordList_;
};

}  // namespace velmo::loom
