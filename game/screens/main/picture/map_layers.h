#pragma once

#include <memory>
#include <optional>

#include "game/screens/main/picture/cursor_picture.h"
#include "game/screens/main/picture/top_bar.h"
#include "game/world/grid.h"

namespace velmo::loom {
class Offscreen;
}

namespace game {

class Sky;
struct GameScene;

/// The two layers of the game screen. The map is rendered unzoomed into one and scaled as a whole,
/// so that no seams open between its cells; the other holds the top bar. Layers render before the
/// paint, and only when the last paint has shown them. Owned by the game screen.
class MapLayers {
 public:
  MapLayers(GameScene& scene, Sky& sky) : scene_(scene), sky_(sky) {}
  ~MapLayers() { Dispose(); }
  MapLayers(const MapLayers&) = delete;
  MapLayers& operator=(const MapLayers&) = delete;

  void Make();
  void Dispose();
  bool Exist() const;
  /// Copies them to the screen.
  void Show(Graphics& g);

  void RequestMap() { mapRequested_ = true; }
  void RequestTopBar();
  void RestartBlinking() { cursor_.RestartBlinking(); }
  /// While it is set, the whole world map is drawn, so much off its place.
  std::optional<Pixel> shake_;

 private:
  void DrawIsland(Graphics& g);
  bool RenderMap(Graphics& g);
  bool RenderTopBar(Graphics& g, const Offscreen& layer);

  GameScene& scene_;
  Sky& sky_;
  CursorPicture cursor_{scene_};
  TopBar topBar_;
  std::shared_ptr<Offscreen> imgGameScreen_, imgGameScreenTop_;
  bool mapRequested_ = false, topBarRequested_ = false;
};

}  // namespace game
