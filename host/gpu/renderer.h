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

  /// Keeps drawing and clearing inside a box of target pixels from the bottom left.
  void SetScissor(std::optional<PixelBox> box);
  const std::optional<PixelBox>& Scissor() const { return scissor_; }

  void SetMaterial(const Material& material);
  void Draw(Primitive primitive, std::span<const Vertex> vertices);
  void Draw(const Mesh& mesh, const Matrix4& model);

  struct ClearMask {
    bool color = false, depth = false, stencil = false;
  };
  void Clear(ClearMask mask, const Color& color = {});

  /// Copies `source` over the whole target, each pixel the mean of four samples `spread` source
  /// pixels away from it.
  void DrawFourTaps(Texture& source, float spread);

  /// Sends what waits to the graphics device.
  void Flush();
  /// The same for those who work without a renderer too.
  static void FlushAny();
  /// Ends a frame: lets go of what it used and gives the number of draw calls it took.
  int EndFrame();

 private:
  Renderer();
  void ApplyState(const Matrix4& view);
  void ApplyShader(const Shader& shader);
  void ApplyScissor();

  std::shared_ptr<Texture> target_;
  std::shared_ptr<PixelTexture> white_;
  Matrix4 view_;
  std::optional<PixelBox> scissor_;

  Material material_;
  std::shared_ptr<const Shader> applied_;
  Primitive primitive_ = Primitive::kTriangles;  // of the waiting vertices
  std::vector<Vertex> vertices_;
  std::vector<unsigned> indices_;
  GlObject array_, vertex_buffer_, index_buffer_;
  int draw_calls_ = 0;
};

/// Puts target, view and scissor back as they were.
class RendererScope {
 public:
  RendererScope();
  ~RendererScope();

 private:
  std::shared_ptr<Texture> target_;
  Matrix4 view_;
  std::optional<PixelBox> scissor_;
};

}  // namespace host
