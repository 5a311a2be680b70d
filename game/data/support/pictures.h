#pragma once

#include <memory>

#include "framework/graphics/graphics.h"
#include "framework/resources/resource_manager.h"
#include "framework/resources/seb/seb.h"
#include "game/util/framework.h"

namespace game {

// What rows share in drawing themselves.

/// The part of `image` that a layer names, at the layer's offset from the point.
void DrawLayer(Graphics& g, const std::shared_ptr<Image>& image, const Sprite& layer, int x, int y);

/// The picture of food that people and monsters hold while they eat.
std::shared_ptr<Image> GetMealImage();

/// A picture of equal cells. The first layer of an animation names it and gives the cells' size.
struct IconSheet {
  IconSheet(const ResourceManager& archive, int seb);
  /// With the upper left corner at the point.
  void Draw(Graphics& g, int column, int row, int x, int y) const;

  Sprite cell;
  std::shared_ptr<Image> image;
};

/// Mirrors images, or not, for as long as it lives; afterwards they are not mirrored.
class MirrorScope {
 public:
  MirrorScope(Graphics& g, bool mirrored) : g_(g) {
    g.SetFlipMode(mirrored ? Graphics::FLIP_HORIZONTAL : Graphics::FLIP_NONE);
  }
  MirrorScope(const MirrorScope&) = delete;
  MirrorScope& operator=(const MirrorScope&) = delete;
  ~MirrorScope() { g_.SetFlipMode(Graphics::FLIP_NONE); }

 private:
  Graphics& g_;
};

}  // namespace game
