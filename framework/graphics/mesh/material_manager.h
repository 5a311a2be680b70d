#pragma once

#include <memory>
#include <span>
#include <string>
#include <unordered_map>
#include <vector>

#include "framework/graphics/mesh/material.h"
#include "host/gpu/renderer.h"

namespace velmo::loom {

class Graphics;
class Image;

/// Turns the drawing state of a context and an image into the one material shared by all that is
/// drawn so. UI thread only. References to materials stay good while the material is cached.
class MaterialManager {
 public:
  using MaterialPtr = std::shared_ptr<Material>;

  static MaterialManager& GetInstance();

  /// `image` is none for shapes. `clipRegion` writes a clip figure instead of colour, and
  /// `opaTransOrder` is 1 or 2 for the opaque or the translucent half of an image, else -1.
  const MaterialPtr& GetMaterial(const Graphics& g, const std::shared_ptr<Image>& image,
                                 float alpha, bool clipRegion = false, int opaTransOrder = -1);
  const MaterialPtr& GetMaterial(const Graphics& g, const std::shared_ptr<Image>& image,
                                 std::span<const host::Color> colors, float alpha,
                                 bool clipRegion = false, int opaTransOrder = -1);
  /// The same with the alpha that the colours have in common.
  const MaterialPtr& GetMaterial(const Graphics& g, const std::shared_ptr<Image>& image,
                                 std::span<const host::Color> colors, bool clipRegion);
  /// Clears a target.
  const MaterialPtr& GetMaterial(const Graphics& g, host::Renderer::ClearMask clear);
  /// Any shader, with the blend colour that it mixes in.
  const MaterialPtr& GetMaterial(const std::shared_ptr<const host::Shader>& shader,
                                 const std::shared_ptr<Image>& image, const host::Color& blendColor,
                                 float blendAlpha);
  /// The same look for another image.
  const MaterialPtr& GetMaterial(const MaterialPtr& material, const std::shared_ptr<Image>& image);

  /// Drops materials that were not drawn for long, and those of disposed images.
  void RemoveInvalidMaterials();
  void Clear();

 private:
  struct Key {
    int nameId;
    int blendColor;  // 0 where none is mixed in
    int queueOffset;
    bool operator==(const Key&) const = default;
  };
};

}  // namespace velmo::loom
