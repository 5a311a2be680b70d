#pragma once

#include <memory>
#include <string>

#include "host/base/geometry.h"
#include "host/gpu/texture.h"

namespace host {

enum class BlendFactor { kZero, kOne, kSourceAlpha, kOneMinusSourceAlpha };

/// How a fragment meets the pixel below it: one pair of factors for colour, one for alpha.
struct Blending {
  enum class Operation { kAdd, kTargetMinusSource };

  bool enabled = false;
  BlendFactor source = BlendFactor::kOne, target = BlendFactor::kZero;
  BlendFactor source_alpha = BlendFactor::kOne, target_alpha = BlendFactor::kZero;
  Operation operation = Operation::kAdd;

  bool operator==(const Blending&) const = default;
};

/// A fixed-function program: which inputs make the colour and which tests and writes apply. Never
/// changes once made, and is shared by all materials drawn this way.
struct Shader {
  enum class AlphaTest { kNone, kVisible /* >= 0.01 */, kOpaque /* > 0.99 */, kTranslucent };
  enum class Clipping { kNone, kInside /* the renderer's clip */, kWrite /* into the stencil */ };

  std::string name;
  int render_queue = 0;

  bool textured = false;
  bool vertex_color = true;  // off: the texture alone gives the colour
  bool tint = false;         // mixes the texture's silhouette in the material's tint into it

  AlphaTest alpha_test = AlphaTest::kNone;
  Clipping clipping = Clipping::kNone;
  int stencil_value = 0;   // that it writes
  bool depth_test = true;  // nearer or equal
  bool depth_write = false;
  bool color_write = true;
  Blending blending;

  /// Whether plain shapes may be drawn with this textured shader, through a white pixel.
  bool Paints(const Shader& plain) const;
};

/// A shader with the values that it reads.
struct Material {
  std::shared_ptr<const Shader> shader;
  std::shared_ptr<Texture> texture;  // none: plain white
  Color tint = kWhite;
  float tint_strength = 1;

  bool operator==(const Material&) const = default;
};

}  // namespace host
