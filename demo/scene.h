#pragma once

#include <vector>

#include "demo/island.h"
#include "demo/resources.h"

namespace velmo::loom {
class Graphics;
class ResourceManager;
}  // namespace velmo::loom

namespace demo {

/// Shows an island in its sea, under its sky, on a screen of any size.
class Scene {
 public:
  explicit Scene(velmo::loom::ResourceManager& pictures);

  /// Moves the water, the clouds and the birds on.
  void Update() { ++step_; }
  void Draw(velmo::loom::Graphics& g, const Island& island, int width, int height);

  // Between the screen and the island's picture, as it was last drawn.
  Island::Point ToIsland(int x, int y) const;
  Island::Point ToScreen(Island::Point at) const;

 private:
  /// Something that stands on the island: what is nearer to the front hides what is behind it.
  struct Thing {
    Island::Point at;
    Pictures picture;
    int frame;
  };

  void DrawSky(velmo::loom::Graphics& g, int width) const;
  void DrawSea(velmo::loom::Graphics& g, int width, int height) const;
  void GatherThings(const Island& island);
  void DrawWashingFinds(velmo::loom::Graphics& g, const Island& island) const;
  void DrawEffects(velmo::loom::Graphics& g, const Island& island) const;
  void DrawAt(velmo::loom::Graphics& g, Island::Point at, Pictures picture, int frame) const;
  void DrawPicture(velmo::loom::Graphics& g, float x, float y, Pictures picture, int frame) const;
  int CrabFrame(const Island::Crab& crab) const;

  velmo::loom::ResourceManager& pictures_;
  std::vector<Thing> things_;  // kept for its memory
  int step_ = 0;
  int horizon_ = 0;
  Island::Point corner_;  // of the island's picture
};

}  // namespace demo
