/*
 * Gathers triangles and lines into one batch and hands it to GL as late as it can. `Draw` only
 * appends vertices and indices; changes of target, view, clip or material first `Flush` what waits
 * if it would be affected. `Flush` leads through `DrawBatch` to `ApplyState`, which sets only the
 * shader and clip state that differs from what was applied last. Plain shapes and textured ones
 * may share a batch by way of a white point in the texture. Code that changes GL state behind the
 * renderer must call `RestoreTarget` afterwards.
 */
#include "host/gpu/renderer.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <array>
#include <utility>

#include "host/gpu/shader_program.h"
#include "host/gpu/vertex_layout.h"

namespace host {
namespace {

// A single draw with more vertices still goes through, in a batch of its own.
constexpr size_t kMostVertices = 1 << 15;  // waiting at once

GLenum GlFactor(BlendFactor factor) {
  switch (factor) {
    case BlendFactor::kZero:
      return GL_ZERO;
    case BlendFactor::kOne:
      return GL_ONE;
    case BlendFactor::kSourceAlpha:
      return GL_SRC_ALPHA;
    case BlendFactor::kOneMinusSourceAlpha:
      return GL_ONE_MINUS_SRC_ALPHA;
  }
  return GL_ONE;
}

void Switch(GLenum capability, bool on) {
  on ? glEnable(capability) : glDisable(capability);
}

void ApplyBlending(const Blending& blending) {
  Switch(GL_BLEND, blending.enabled);
  if (!blending.enabled) return;
  // The equation holds for color and alpha alike; only their factors are set apart. Reverse
  // subtraction takes the source from the target.
  glBlendEquation(blending.operation == Blending::Operation::kAdd ? GL_FUNC_ADD
                                                                  : GL_FUNC_REVERSE_SUBTRACT);
  glBlendFuncSeparate(GlFactor(blending.source), GlFactor(blending.target),
                      GlFactor(blending.source_alpha), GlFactor(blending.target_alpha));
}

/// Even an idle clear costs a software renderer a round of all its threads.
Renderer::ClearMask TakeWhatNeedsClearing(Texture& target, Renderer::ClearMask mask) {
  // Depth and stencil that nothing has written since their last clear needn't be cleared again.
  // One flag stands for both, so only a clear of both resets it.
  if (!target.IsDepthUsed()) return {.color = mask.color};
  if (mask.depth && mask.stencil) target.SetDepthUsed(false);
  return mask;
}

bool IsLargeLayer(const Texture& texture) {
  constexpr int kLeastSide = 128;
  return texture.IsTransient() && std::min(texture.Width(), texture.Height()) >= kLeastSide;
}

Renderer* the_renderer = nullptr;  // never deleted: textures are let go after the program's statics

}  // namespace

Renderer& Renderer::Get() {
  if (!the_renderer) the_renderer = new Renderer;
  // True at first use and again after a context has ended, when the old names count as none.
  if (!the_renderer->array_) the_renderer->SetUpContext();
  return *the_renderer;
}

void Renderer::FlushAny() {
  // Doesn't create a renderer: without one, nothing can be waiting.
  if (the_renderer) the_renderer->Flush();
}

Renderer::Renderer() : white_(std::make_shared<PixelTexture>(1, 1, PixelFormat::kArgb32)) {
  vertices_.reserve(kMostVertices);
  // Quads need the most of the usual shapes, 6 indices for 4 vertices, or 3 / 2.
  indices_.reserve(kMostVertices * 3 / 2);
  white_->SetPixel(0, 0, {255, 255, 255, 255});
}

void Renderer::SetUpContext() {
  array_ = GlObject::Create(GlObject::Kind::kVertexArray);
  vertex_buffer_ = GlObject::Create(GlObject::Kind::kBuffer);
  index_buffer_ = GlObject::Create(GlObject::Kind::kBuffer);
  // Bound before the buffers, because it records the index buffer and the layout.
  glBindVertexArray(array_.Name());
  glBindBuffer(GL_ARRAY_BUFFER, vertex_buffer_.Name());
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, index_buffer_.Name());
  DeclareVertexLayout();
  glDisable(GL_CULL_FACE);
  glDisable(GL_DITHER);
  // Rows of pixels come without padding; GL would otherwise expect each to start at a multiple of
  // 4 bytes.
  glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
  RestoreTarget();
}

void Renderer::SetTarget(std::shared_ptr<Texture> target) {
  // What waits belongs to the old target, so it is drawn before `target_` changes.
  Flush();
  target_ = std::move(target);
  // The clip is dropped with the old target, so a caller sets its clip after the target.
  clip_ = {};
  RestoreTarget();
}

void Renderer::RestoreTarget() {
  // Forgets what was applied, so that the next draw sets shader state and clip in full, whatever
  // other code did to them.
  applied_.reset();
  applied_clip_.reset();
  if (!target_) return;
  target_->WillBeDrawnInto();
  glBindFramebuffer(GL_FRAMEBUFFER, target_->GlFramebuffer());
  glViewport(0, 0, target_->Width(), target_->Height());
}

void Renderer::SetView(const Matrix4& view) {
  if (view == view_) return;
  // Waiting vertices are transformed only when drawn, and so need the view they were added under.
  Flush();
  view_ = view;
}

// One unit is one pixel, from the lower left corner. Needs a target.
void Renderer::LoadPixelView() {
  constexpr float kFront = 1, kBack = -100;
  SetView(Matrix4::Orthographic(0, static_cast<float>(target_->Width()), 0,
                                static_cast<float>(target_->Height()), kFront, kBack));
}

void Renderer::SetClip(const Clip& clip) {
  if (clip == clip_) return;
  // A batch whose shader ignores the clip can go on waiting.
  if (material_.shader && material_.shader->clipping == Shader::Clipping::kInside) Flush();
  clip_ = clip;
}

void Renderer::ApplyClip(const Clip& clip) {
  if (applied_clip_ == clip) return;
  applied_clip_ = clip;
  Switch(GL_SCISSOR_TEST, clip.kind == Clip::Kind::kBox);
  Switch(GL_STENCIL_TEST, clip.kind == Clip::Kind::kStencil);
  if (clip.kind == Clip::Kind::kBox) {
    // GL refuses negative sizes; an empty or inverted box lets nothing through.
    glScissor(clip.box.x, clip.box.y, std::max(clip.box.width, 0), std::max(clip.box.height, 0));
  } else if (clip.kind == Clip::Kind::kStencil) {
    // Draws only where a shader with `Clipping::kWrite` has left something other than 0, and
    // changes nothing there.
    glStencilFunc(GL_NOTEQUAL, 0, 0xFF);
    glStencilOp(GL_KEEP, GL_KEEP, GL_KEEP);
  }
}

void Renderer::SetMaterial(const Material& material) {
  if (material.texture) material.texture->DrawWaiting();
  // `plain_` is the material asked for while the batch goes on under `material_`; it is the one to
  // compare with.
  const Material& current = plain_ ? *plain_ : material_;
  if (material == current || JoinBatch(material)) return;
  Flush();
  plain_.reset();
  material_ = material;
}

// Tries to go on with the waiting batch under a new material. Either the material is the batch's
// own, or the batch's shader can paint the new shapes from its white point, or the new shader can
// paint the waiting ones from its own. So an underline after text, and text after a box, may need
// no draw call of their own.
bool Renderer::JoinBatch(const Material& material) {
  if (material == material_) {
    plain_.reset();
    return true;
  }
  if (vertices_.empty() || primitive_ != Primitive::kTriangles) return false;
  if (material_.texture && material_.texture->WhitePoint() &&
      material_.shader->Paints(*material.shader)) {
    plain_ = material;
    return true;
  }
  if (material.texture && material.texture->WhitePoint() &&
      material.shader->Paints(*material_.shader)) {
    // The waiting vertices had no use for their coordinates, so these can be moved to the white
    // point of the texture that now takes over.
    for (Vertex& vertex : vertices_) vertex.uv = *material.texture->WhitePoint();
    material_ = material;
    return true;
  }
  return false;
}

void Renderer::ApplyShader(const Shader& shader) {
  ApplyBlending(shader.blending);
  Switch(GL_DEPTH_TEST, shader.depth_test || shader.depth_write);  // no write without the test
  glDepthFunc(shader.depth_test ? GL_LEQUAL : GL_ALWAYS);
  glDepthMask(shader.depth_write);
  const GLboolean color = shader.color_write;
  glColorMask(color, color, color, color);
}

/// Pictures count from the top, and so an edge through the middle of pixels belongs to those below
/// it, as it belongs to those right of it. GL counts from the bottom: what is drawn is lifted by
/// the least that it tells apart.
Matrix4 Renderer::Lifted(Matrix4 view) const {
  constexpr float kLeast = 1.0f / 256;
  // The target's height spans 2 units after the view, so 2 / height is one pixel. At a height of
  // 512 the lift is 2 / 512 / 256 = 1/65536.
  if (target_) view.At(1, 3) += kLeast * 2 / static_cast<float>(target_->Height());
  return view;
}

void Renderer::ApplyState(const Matrix4& view) {
  if (applied_ != material_.shader) {
    applied_ = material_.shader;
    ApplyShader(*applied_);
  }
  ApplyClip(applied_->clipping == Shader::Clipping::kInside ? clip_ : Clip());
  const bool writes_stencil = applied_->clipping == Shader::Clipping::kWrite;
  // Noted so that the next `Clear` doesn't skip depth and stencil.
  if (target_ && (applied_->depth_write || writes_stencil)) target_->SetDepthUsed(true);
  if (writes_stencil) {
    // The stencil state is set here directly, so the next `ApplyClip` must not take the recorded
    // clip for the one in force.
    applied_clip_.reset();
    glEnable(GL_STENCIL_TEST);
    glStencilFunc(GL_ALWAYS, applied_->stencil_value, 0xFF);
    glStencilOp(GL_KEEP, GL_KEEP, GL_REPLACE);
  }
  Texture& texture = material_.texture ? *material_.texture : *white_;
  ShaderProgram::For(*applied_).Use(Lifted(view), material_.tint, material_.tint_strength);
  if (applied_->textured) texture.Bind();
}

void Renderer::MakeRoom(Primitive kind, size_t vertices) {
  // Runs before a caller works out indices, as a flush sets them back to 0. `primitive_` changes
  // after it, because the old batch is drawn by its old kind.
  if (kind != primitive_ || vertices_.size() + vertices > kMostVertices) Flush();
  primitive_ = kind;
}

void Renderer::AddVertices(std::span<const Vertex> vertices) {
  const auto first = vertices_.insert(vertices_.end(), vertices.begin(), vertices.end());
  if (!plain_) return;
  // While a plain material rides along, its vertices must sample white instead of a part of the
  // batch's texture.
  const Vector2 white = *material_.texture->WhitePoint();
  std::for_each(first, vertices_.end(), [white](Vertex& vertex) { vertex.uv = white; });
}

void Renderer::AddCorners(size_t first, std::span<const int> corners) {
  for (const int corner : corners) indices_.push_back(static_cast<unsigned>(first) + corner);
}

void Renderer::Draw(Primitive primitive, std::span<const Vertex> vertices,
                    std::span<const int> corners) {
  MakeRoom(primitive, vertices.size());
  // Comes before the vertices are added, while the size is still the index of the first new one.
  AddCorners(vertices_.size(), corners);
  AddVertices(vertices);
}

void Renderer::Draw(Primitive primitive, std::span<const Vector3> positions, const Color& color,
                    std::span<const int> corners) {
  MakeRoom(primitive, positions.size());
  AddCorners(vertices_.size(), corners);
  const Vector2 uv = plain_ ? *material_.texture->WhitePoint() : Vector2();
  for (const Vector3& position : positions) vertices_.push_back({position, uv, color});
}

void Renderer::Draw(Primitive primitive, std::span<const Vertex> vertices) {
  // Quads are turned into triangles, so they share batches with them.
  MakeRoom(primitive == Primitive::kLines ? primitive : Primitive::kTriangles, vertices.size());
  const auto first = static_cast<unsigned>(vertices_.size());
  AddVertices(vertices);
  if (primitive == Primitive::kQuads) {
    for (unsigned quad = first; quad + 3 < vertices_.size(); quad += 4) {
      // A quad that starts at vertex 8 becomes 8, 9, 10 and 8, 10, 11. Fewer than four vertices
      // left over get no indices.
      for (unsigned corner : {0, 1, 2, 0, 2, 3}) indices_.push_back(quad + corner);
    }
  } else {
    for (unsigned i = first; i < vertices_.size(); ++i) indices_.push_back(i);
  }
}

void Renderer::Draw(const Mesh& mesh, const Matrix4& model) {
  Flush();
  // A mesh has its coordinates on the device, where they can't be moved to a white point, so the
  // plain material takes effect itself. This follows the flush, which still needs the old one.
  if (plain_) material_ = *std::exchange(plain_, std::nullopt);
  ++draw_calls_;
  if (LeavesOut()) return;
  ApplyState(view_ * model);
  mesh.Draw();
}

void Renderer::SetRasterizing(bool on) {
  // The waiting batch is treated by the setting under which it was added.
  Flush();
  rasterizing_ = on;
}

void Renderer::Flush() {
  if (indices_.empty()) return;
  if (!LeavesOut()) DrawBatch();
  // Counted even if the batch was left out, so the number doesn't depend on that.
  ++draw_calls_;
  vertices_.clear();
  indices_.clear();
}

void Renderer::DrawBatch() {
  ApplyState(view_);
  glBindVertexArray(array_.Name());
  // The vertex array brings back the index buffer but not this binding.
  glBindBuffer(GL_ARRAY_BUFFER, vertex_buffer_.Name());
  glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(vertices_.size() * sizeof(Vertex)),
               vertices_.data(), GL_STREAM_DRAW);
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(indices_.size() * sizeof(unsigned)),
               indices_.data(), GL_STREAM_DRAW);
  glDrawElements(primitive_ == Primitive::kLines ? GL_LINES : GL_TRIANGLES,
                 static_cast<GLsizei>(indices_.size()), GL_UNSIGNED_INT, nullptr);
  // The device can fill those many pixels while the rest of the frame is put together.
  if (material_.texture && IsLargeLayer(*material_.texture)) glFlush();
}

void Renderer::Clear(ClearMask mask, const Color& color) {
  Flush();
  if (LeavesOut()) return;
  if (target_) mask = TakeWhatNeedsClearing(*target_, mask);
  if (!mask.color && !mask.depth && !mask.stencil) return;
  applied_.reset();  // the masks below belong to no shader
  // A scissor box would limit the clear, as the write masks below would.
  ApplyClip({});
  glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
  glDepthMask(GL_TRUE);
  glStencilMask(0xFF);
  glClearColor(color.r, color.g, color.b, color.a);
  glClear((mask.color ? GL_COLOR_BUFFER_BIT : 0u) | (mask.depth ? GL_DEPTH_BUFFER_BIT : 0u) |
          (mask.stencil ? GL_STENCIL_BUFFER_BIT : 0u));
}

void Renderer::DrawFourTaps(Texture& source, float spread) {
  source.DrawWaiting();
  Flush();
  // `applied_` stays empty, since the shader state below is set for this draw alone and the next
  // batch must set its own.
  applied_.reset();
  ApplyShader({.depth_test = false});
  ApplyClip({});
  // From pixels to texture coordinates: a spread of 1 on a source 512 wide is 1/512.
  const Vector2 offset{spread / static_cast<float>(source.Width()),
                       spread / static_cast<float>(source.Height())};
  ShaderProgram::FourTaps().UseFourTaps({}, offset);
  source.Bind();
  // The corners are already in clip space, -1 to 1, and cover the whole target.
  const std::array<Vertex, 4> corners{{{{-1, -1, 0}, {0, 0}, kWhite},
                                       {{1, -1, 0}, {1, 0}, kWhite},
                                       {{1, 1, 0}, {1, 1}, kWhite},
                                       {{-1, 1, 0}, {0, 1}, kWhite}}};
  glBindVertexArray(array_.Name());
  glBindBuffer(GL_ARRAY_BUFFER, vertex_buffer_.Name());
  glBufferData(GL_ARRAY_BUFFER, sizeof(corners), corners.data(), GL_STREAM_DRAW);
  glDrawArrays(GL_TRIANGLE_FAN, 0, 4);
  ++draw_calls_;
}

int Renderer::EndFrame() {
  Flush();
  material_ = {};
  plain_.reset();
  applied_.reset();
  // After the flush, as the last batch may still use names that their owners have let go.
  GlObject::EmptyTrash();
  return std::exchange(draw_calls_, 0);
}

RendererScope::RendererScope()
    : target_(Renderer::Get().Target()),
      view_(Renderer::Get().View()),
      clip_(Renderer::Get().CurrentClip()) {}

RendererScope::~RendererScope() {
  Renderer& renderer = Renderer::Get();
  renderer.SetTarget(target_);
  renderer.SetView(view_);
  // Last, because `SetTarget` drops the clip.
  renderer.SetClip(clip_);
}

}  // namespace host
