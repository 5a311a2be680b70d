#pragma once

#include "framework/util/geometry/rect.h"
#include "game/util/framework.h"
#include "game/world/grid.h"

namespace game {

/// Which part of which map the game screen shows, and at what zoom. The camera follows the cursor,
/// so both are moved here. The cursors of the islands are the player's, since they are saved.
/// Owned by the game screen.
class MapCamera {
 public:
  enum Mode { MODE_MAIN = 0, MODE_MAP = 1 };  // an island, the world map
  static constexpr int VIEW_X = 0, VIEW_Y = 25;
  static constexpr int kScaleMax = 200;

  /// The screen below the top bar, in units of the screen.
  static Rect ViewRect();
  // The same in units of the map, at the zoom in use.
  int GetGameWidth() const;
  int GetGameHeight() const;
  // Where the map's origin lies in the unzoomed picture.
  int GetViewOffsetX() const { return VIEW_X - camX_; }
  int GetViewOffsetY() const { return VIEW_Y - camY_; }
  Pixel GetViewOffset() const { return {GetViewOffsetX(), GetViewOffsetY()}; }
  /// The point of the map in the middle of the view.
  Pixel GetCentre() const;
  Pixel ScreenToMap(Pixel point) const;
  Pixel MapToScreen(Pixel point) const;

  /// That of the map in view.
  Pixel GetCursor() const;
  /// Puts the cursor there and the camera over it; with `limit` both stay on the map.
  void SetCursor(int x, int y, bool limit = true);
  void SetCursor(Pixel point) { SetCursor(point.x, point.y); }
  /// The camera stays.
  void PlaceCursor(Pixel point);
  /// The view's corner goes there, and the cursor to the view's middle.
  void SetCameraPosition(int x, int y);
  /// Moves cursor and camera alike, wherever in the view the cursor is.
  void Scroll(Pixel step);
  /// To the player's character or, while it is at sea and `sailing` is set, to its home.
  void SetPlayerCursor(bool sailing);

  /// In percent. The world map is never zoomed.
  int GetScale() const { return mode_ == MODE_MAP ? 100 : scale_; }
  static int GetScaleMin();
  /// About the middle of the view.
  void SetScale(int scale);

  Mode mode_ = MODE_MAIN;
  int camX_ = 0, camY_ = 0;  // the point of the map in the view's top left corner
  int scale_ = 100;
  int mapCursorX_ = 0, mapCursorY_ = 0;  // on the world map

 private:
  /// What the camera may show of the map in view.
  const Rect& Limits() const;
};

}  // namespace game
