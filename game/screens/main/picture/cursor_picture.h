#pragma once

#include "game/util/framework.h"
#include "game/world/grid.h"

namespace game {

class ChipModel;
class MapChip;
struct GameScene;

/// Shows on the island what the player points at and what a press would do: the ghost of a
/// building, the line of a road, the cursors, and the hand over a person. It blinks by its paints.
class CursorPicture {
 public:
  explicit CursorPicture(const GameScene& scene) : scene_(scene) {}

  void Draw(Graphics& g);
  void RestartBlinking() { blink_ = 0; }

 private:
  /// In the layer.
  Pixel CornerOf(const MapChip& chip) const;
  void Glow(Graphics& g, const MapChip& chip) const;

  void DrawGhost(Graphics& g, const MapChip& chip) const;
  void DrawGoodPlaces(Graphics& g, const MapChip& chip, const ChipModel& model) const;
  void DrawPlacesNearHomes(Graphics& g, int kindOfPerson, const ChipModel& model) const;
  void DrawStock(Graphics& g, const MapChip& chip) const;
  void DrawCellCursor(Graphics& g, const MapChip& chip) const;
  void DrawPulse(Graphics& g, int animation, int frame, Pixel corner) const;
  void DrawPointer(Graphics& g, const MapChip* chip) const;
  bool IsRefused(const MapChip* chip) const;
  void DrawFocus(Graphics& g) const;

  const GameScene& scene_;
  int blink_ = 0;
};

}  // namespace game
