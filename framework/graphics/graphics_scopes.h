#pragma once

#include <array>
#include <optional>
#include <utility>
#include <vector>

#include "framework/graphics/drawing_scopes.h"
#include "framework/graphics/graphics.h"

// What the source files of `Graphics` share.
namespace velmo::loom {

/// Takes the last entry off a stack; none from an empty one.
template <typename T>
std::optional<T> PopFrom(std::vector<T>& stack) {
  if (stack.empty()) return std::nullopt;
  std::optional<T> last(stack.back());
  stack.pop_back();
  return last;
}

/// Layers have depth for millions of shapes; others draw what they gathered once theirs is used up.
inline bool HasDepthLeft(const MeshManager& meshes) {
  return meshes.CurrentDepth >= 0 || meshes.GetOffscreen();
}

/// One of the up to four times that a draw is repeated to meet the target as the render mode says.
struct Graphics::RenderPass {
  std::optional<RenderMode> mode;  // none keeps the context's
  int colorRatio = 255, alphaRatio = 255;
  int opaqueTransOrder = -1;  // 1 draws the opaque half of an image, 2 the translucent one

  /// Only darkens what is there.
  bool IsTargetOnly() const { return mode && mode->srcRatio == 0 && mode->dstRatio <= 254; }
};

struct Graphics::RenderPasses {
  std::array<RenderPass, 4> passes;
  size_t count = 0;

  const RenderPass* begin() const { return passes.data(); }
  const RenderPass* end() const { return passes.data() + count; }
};

/// Puts a pass in force for as long as it lives.
class Graphics::PassScope {
 public:
  PassScope(Graphics& g, const RenderPass& pass);
  ~PassScope();

  /// The colour to draw with in place of `color`.
  host::Color ShapeColor(host::Color color) const;
  host::Color ImageColor(host::Color color) const;

 private:
  Graphics& g_;
  const RenderPass& pass_;
  RenderMode renderMode_;
  BlendMode blendMode_;
};

/// Has the pushed matrices act about the place of what is drawn, which is then drawn at (0, 0).
class Graphics::MatrixScope {
 public:
  MatrixScope(Graphics& g, float& x, float& y);
  ~MatrixScope();

 private:
  enum class Undo { kNothing, kLocalCoordinate, kWorldMatrix };

  Graphics& g_;
  Undo undo_ = Undo::kNothing;
  Matrix worldMatrix_;
};

/// A part of an image and where it goes.
struct Graphics::ImageArea {
  float x, y, width, height;
  float sx, sy, swidth, sheight;
};

/// Clips to where an image is drawn.
class Graphics::ClipScope {
 public:
  ClipScope(Graphics& g, const ImageArea& area) : g_(g) {
    g.ClipRect(area.x, area.y, area.width, area.height, true);
  }
  ~ClipScope() { g_.PopClip(); }

 private:
  Graphics& g_;
};

/// Puts the font back as it was.
class Graphics::FontScope {
 public:
  explicit FontScope(Graphics& g) : g_(g) { g.PushFont(); }
  ~FontScope() { g_.PopFont(); }

 private:
  Graphics& g_;
};

/// Sets texts in the size and at the place that a format asks for, or in the size of the player's
/// language.
class Graphics::FormatScope {
 public:
  FormatScope(Graphics& g, const TextFormat& lf);
  FormatScope(Graphics& g, const TextFormat& lf, float& x, float& y, int& anchor);
  ~FormatScope() { g_.font_ = font_; }

  /// How far down a text that became smaller stays on its line.
  float Lowering(int anchor) const {
    return anchor & (ANCHOR_MIDDLE | ANCHOR_BOTTOM) ? 0 : lowering_;
  }

 private:
  /// Has the context's font take the size for the language, and answers the lowering.
  float Resize(const TextFormat& lf);

  Graphics& g_;
  Font font_;
  float lowering_;
  Font::LocalizeLock lock_;  // last, as it keeps fonts from being resized
};

/// Pushes a matrix for as long as it lives.
class Graphics::LocalMatrixScope {
 public:
  LocalMatrixScope(Graphics& g, const Matrix& matrix) : g_(g) { g.PushMatrix(matrix); }
  ~LocalMatrixScope() { g_.PopMatrix(); }

 private:
  Graphics& g_;
};

/// Mirrors an image about its middle, by the flip mode.
class Graphics::FlipScope {
 public:
  FlipScope(Graphics& g, float px, float py);
  ~FlipScope();

 private:
  Graphics& g_;
  bool flipped_;
};

/// Adds an image's own render queue to the context's.
class Graphics::QueueScope {
 public:
  QueueScope(Graphics& g, int offset) : g_(g), offset_(offset) {
    if (offset_ != 0) g.PushRenderQueue(g.renderQueue_ + offset_);
  }
  ~QueueScope() {
    if (offset_ != 0) g_.PopRenderQueue();
  }

 private:
  Graphics& g_;
  int offset_;
};

}  // namespace velmo::loom
