#pragma once

#include <memory>
#include <optional>
#include <span>
#include <vector>

#include "host/base/geometry.h"
#include "host/gpu/gl_object.h"
#include "host/gpu/mesh.h"
#include "host/gpu/shader.h"
#include "host/gpu/texture.h"

namespace host {

struct Vertex {
  Vector3 position;
  Vector2 uv;
  Color color;
};

enum class Primitive { kTriangles, kQuads, kLines };

/// What shaders that keep to the clip are limited to.
struct Clip {
  enum class Kind { kNone, kBox, kStencil /* where it is not 0 */ };

  Kind kind = Kind::kNone;
  PixelBox box{};  // target pixels from the bottom left

  static Clip Box(const PixelBox& box) { return {Kind::kBox, box}; }
  bool operator==(const Clip&) const = default;
};

/// Draws shapes and meshes in the order of the calls. Shapes drawn in a row under one state travel
/// to the graphics device together, so cost follows changes of state, not shapes.
class Renderer {
 public:
  /// The one renderer; a GL context must be current when it is first asked for.
  static Renderer& Get();

  /// Everything from here on goes into `target`, unclipped. The view stays as it is.
  void SetTarget(std::shared_ptr<Texture> target);
  const std::shared_ptr<Texture>& Target() const { return target_; }
  /// Binds the target again after something else used the framebuffer binding.
  void RestoreTarget();

  /// Maps positions onto the target's area.
  void SetView(const Matrix4& view);
  const Matrix4& View() const { return view_; }
  /// Positions are the target's pixels from its bottom left; z runs from 0 (front) to -100 (back).
  void LoadPixelView();

  /// Limits shaders that keep to the clip. Others, and clearing, take no notice.
  void SetClip(const Clip& clip);
  const Clip& CurrentClip() const { return clip_; }

  void SetMaterial(const Material& material);
  void Draw(Primitive primitive, std::span<const Vertex> vertices);
  /// Triangles or lines by the numbers of their corners.
  void Draw(Primitive primitive, std::span<const Vertex> vertices, std::span<const int> corners);
  void Draw(Primitive primitive, std::span<const Vector3> positions, const Color& color,
            std::span<const int> corners);
  void Draw(const Mesh& mesh, const Matrix4& model);

  struct ClearMask {
    bool color = false, depth = false, stencil = false;
  };
  void Clear(ClearMask mask, const Color& color = {});

  /// Copies `source` over the whole target, each pixel the mean of four samples `spread` source
  /// pixels away from it.
  void DrawFourTaps(Texture& source, float spread);

  /// While it is off, transient targets get no pixels; all else goes as ever.
  void SetRasterizing(bool on);
  bool IsRasterizing() const { return rasterizing_; }

  /// Sends what waits to the graphics device.
  void Flush();
  /// The same for those who work without a renderer too.
  static void FlushAny();
  /// Ends a frame: lets go of what it used and gives the number of draw calls it took.
  int EndFrame();

 private:
  Renderer();
  /// For the first context, and for each that follows.
  void SetUpContext();
  bool LeavesOut() const { return !rasterizing_ && target_ && target_->IsTransient(); }
  void ApplyState(const Matrix4& view);
  Matrix4 Lifted(Matrix4 view) const;
  void ApplyShader(const Shader& shader);
  void ApplyClip(const Clip& clip);
  /// Goes on with the batch that waits although the material is another, where that can be.
  bool JoinBatch(const Material& material);
  void DrawBatch();
  void MakeRoom(Primitive kind, size_t vertices);
  void AddVertices(std::span<const Vertex> vertices);
  void AddCorners(size_t first, std::span<const int> corners);

  std::shared_ptr<Texture> target_;
  std::shared_ptr<PixelTexture> white_;
  Matrix4 view_;
  Clip clip_;

  Material material_;              // of the batch that waits
  std::optional<Material> plain_;  // the one asked for, when shapes go through its white point
  std::shared_ptr<const Shader> applied_;
  std::optional<Clip> applied_clip_;
  Primitive primitive_ = Primitive::kTriangles;  // of the waiting vertices
  std::vector<Vertex> vertices_;
  std::vector<unsigned> indices_;
  GlObject array_, vertex_buffer_, index_buffer_;
  int draw_calls_ = 0;
  bool rasterizing_ = true;
};

/// Puts target, view and clip back as they were.
class RendererScope {
 public:
  RendererScope();
  ~RendererScope();

 private:
  std::shared_ptr<Texture> target_;
  Matrix4 view_;
  Clip clip_;
};

}  // namespace host
