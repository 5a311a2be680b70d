#pragma once

#include <memory>
#include <span>
#include <unordered_map>

#include "framework/graphics/mesh/material.h"
#include "host/gpu/renderer.h"

namespace velmo::loom {

class Graphics;
class Image;

/// Turns the drawing state of a context and an image into the one material shared by all that is
/// drawn so. UI thread only. What it answers stays good until the next sweep or `Clear`.
class MaterialManager {
 public:
  using MaterialPtr = std::shared_ptr<Material>;

  static MaterialManager& GetInstance();

  /// `image` is none for shapes. `clipRegion` writes a clip figure instead of colour, and
  /// `opaTransOrder` is 1 or 2 for the opaque or the translucent half of an image, else -1.
  const MaterialPtr& GetMaterial(const Graphics& g, const std::shared_ptr<Image>& image,
                                 std::span<const host::Color> colors, float alpha, bool clipRegion,
                                 int opaTransOrder);
  const MaterialPtr& GetMaterial(const Graphics& g, const std::shared_ptr<Image>& image,
                                 float alpha, bool clipRegion, int opaTransOrder) {
    return GetMaterial(g, image, {}, alpha, clipRegion, opaTransOrder);
  }
  /// With the alpha that stands for all the colours: the first that is neither clear nor opaque.
  const MaterialPtr& GetMaterial(const Graphics& g, const std::shared_ptr<Image>& image,
                                 std::span<const host::Color> colors, bool clipRegion);
  /// What a clear of the target counts as.
  const MaterialPtr& GetMaterial(const Graphics& g, host::Renderer::ClearMask clear);
  const MaterialPtr& GetMaterial(const Material::Look& look, const std::shared_ptr<Image>& image);
  /// The same look for another image.
  const MaterialPtr& GetMaterial(const MaterialPtr& material, const std::shared_ptr<Image>& image);

  /// Drops what was not drawn for long, and all that belongs to disposed images.
  void RemoveInvalidMaterials();
  void Clear();

 private:
  struct Hash {
    size_t operator()(const Material::Look& look) const;
  };
  struct Table {
    std::weak_ptr<Image> image;
    std::unordered_map<Material::Look, MaterialPtr, Hash> materials;
  };

  Table& TableFor(const std::shared_ptr<Image>& image);
  void RemoveDisposedImages();

  std::unordered_map<const Image*, Table> materlas_;  // none: shapes
  size_t sweepAt_ = 64;
};

}  // namespace velmo::loom
