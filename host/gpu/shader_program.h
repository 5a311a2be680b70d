#pragma once

#include "host/base/geometry.h"
#include "host/gpu/gl_object.h"
#include "host/gpu/shader.h"

namespace host {

/// A compiled GLSL program. Every `Shader` runs on one of a few of them, told apart by what makes
/// the colour and which alpha passes.
class ShaderProgram {
 public:
  enum Attribute : unsigned { kPosition, kUv, kColor };

  ShaderProgram() = default;  // none yet

  static const ShaderProgram& For(const Shader& shader);
  /// Averages four samples around each pixel, `spread` source pixels away.
  static const ShaderProgram& FourTaps();

  void Use(const Matrix4& view, const Color& tint, float tint_strength) const;
  void UseFourTaps(const Matrix4& view, Vector2 offset) const;

 private:
  explicit ShaderProgram(const std::string& defines);

  GlObject program_;
  int view_ = -1, tint_ = -1, tint_strength_ = -1, offset_ = -1;
};

}  // namespace host
