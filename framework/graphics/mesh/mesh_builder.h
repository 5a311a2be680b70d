#pragma once

#include <memory>
#include <span>
#include <vector>

#include "framework/graphics/rectangle.h"
#include "host/base/geometry.h"
#include "host/gpu/mesh.h"

namespace velmo::loom {

class Image;
class Material;
class MeshManager;
class MeshRecord;

/// Gathers all that one mesh manager draws with one material during a paint. Each shape lies one
/// step nearer to the viewer than the one before it, whatever its material, so the depth test keeps
/// the order of the calls.
class MeshBuilder {
 public:
  /// A mesh of bounded size. All vertex lists run alike, but `colors` stays empty for materials
  /// that read none.
  class Group {
   public:
    explicit Group(MeshBuilder& builder) : builder_(&builder) {}
    Group(const Group&) = delete;
    Group& operator=(const Group&) = delete;

    std::vector<host::Vector3> verticies;
    std::vector<host::Vector2> texcoords;
    std::vector<host::Color> colors;
    std::vector<int> indicies;  // of triangles
    host::Mesh mesh;            // what was last converted
    bool change = false;        // since the last paint ended

    int IndexCount() const { return static_cast<int>(indicies.size()); }
    /// Marks one index for removal by the next `UpdateRemoveMesh`.
    void RemoveIndex(int index);
    /// Takes the marked triangles and their vertices out, and moves the records' ranges along.
    void UpdateRemoveMesh(std::span<const std::shared_ptr<MeshRecord>> records);
    void ConvertMesh();

   private:
    friend class MeshBuilder;

    MeshBuilder* builder_;
    int head_ = 0;  // first vertex of the shape being added
    std::vector<int> removeIndicies_;
  };

  /// Shapes of one depth layer; a higher number is drawn after every lower one.
  struct Layer {
    int layer = 0;
    std::vector<std::unique_ptr<Group>> groups;

    Group& Current() const { return *groups.back(); }
    int GetIndexCount() const;
  };

  MeshBuilder(MeshManager& meshMan, std::shared_ptr<Material> material);

  // A shape: first `ReadyAddition`, then its vertices, then its indices, counted from its first
  // vertex. `AddQuad` does all three.
  void ReadyAddition();
  void AddVertex(const host::Vector3& position, const host::Color& color) {
    AddVertex(position, {}, color);
  }
  void AddVertex(const host::Vector3& position, const host::Vector2& uv, const host::Color& color);
  void AddIndicies(std::span<const int> tris);
  void AddTriangleIndicies();
  void AddQuadIndicies();
  /// Corners run from the top left clockwise; `uv` is the part of the texture, v upwards.
  void AddQuad(std::span<const host::Vector3, 4> corners, const host::Area& uv,
               const host::Color& color = host::kWhite);
  void AddQuad(const RectangleF& dst, const host::Area& uv,
               const host::Color& color = host::kWhite);

  const std::shared_ptr<Material>& GetMaterial() const { return material_; }
  const std::vector<std::unique_ptr<Layer>>& Layers() const { return layers_; }
  int GetTriangleCount() const;
  int GetVertexCount() const;
  bool HasVertexColor() const { return vertexColor_; }
  /// Empties all groups; what they hold of memory stays for the next paint.
  void Reset();

  int emptyFrames = 0;  // ended paints in a row that left it empty

 private:
  Layer& GetLayer(int layer);

  MeshManager* meshMan_;
  std::shared_ptr<Material> material_;
  std::shared_ptr<Image> image_;  // lives as long as what was drawn with it
  bool vertexColor_;
  float depthScale_, depthStep_;
  std::vector<std::unique_ptr<Layer>> layers_;
  Group* current_ = nullptr;
};

}  // namespace velmo::loom
