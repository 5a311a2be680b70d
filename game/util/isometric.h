#pragma once

#include <array>

#include "game/util/places.h"

namespace game {

/// The island's grid of diamonds, 60 wide and 30 high, and the view from the top in which its axes
/// stand at right angles; `AppData` offers both under its own name. Divisions cut towards zero, and
/// walks depend on exactly that.
class Isometric {
 public:
  static constexpr int CELL_STEP_X = 30, CELL_STEP_Y = 15;

  static constexpr int GetIsometricX(int xi, int yi, int stepX = CELL_STEP_X) {
    return (xi - yi) * stepX;
  }
  static constexpr int GetIsometricY(int xi, int yi, int stepY = CELL_STEP_Y) {
    return (xi + yi) * stepY;
  }
  static constexpr Pixel GetIsometric(int xi, int yi, int stepX = CELL_STEP_X,
                                      int stepY = CELL_STEP_Y) {
    return {GetIsometricX(xi, yi, stepX), GetIsometricY(xi, yi, stepY)};
  }
  /// The offsets run along the grid's axes.
  static constexpr Pixel GetCellCenter(int xi, int yi, int ofsx = 0, int ofsy = 0) {
    return GetIsometric(xi, yi) + GetIsometric(ofsx, ofsy, 2, 1) + Pixel{CELL_STEP_X, CELL_STEP_Y};
  }

  static constexpr int TransormTopViewX(int isoX, int isoY) { return isoX + 2 * isoY; }
  static constexpr int TransormTopViewY(int isoX, int isoY) { return isoY - isoX / 2; }
  static constexpr Pixel TransormTopView(int isoX, int isoY) {
    return {TransormTopViewX(isoX, isoY), TransormTopViewY(isoX, isoY)};
  }
  static constexpr int TransormIsometricViewX(int topX, int topY) { return topX / 2 - topY; }
  static constexpr int TransormIsometricViewY(int topX, int topY) { return (topY + topX / 2) / 2; }
  static constexpr Pixel TransormIsometricView(int topX, int topY) {
    return {TransormIsometricViewX(topX, topY), TransormIsometricViewY(topX, topY)};
  }

  /// Where a walk between two points turns from one axis onto the other; `side` chooses the corner.
  static Pixel GetCrossPoint(int x1, int y1, int x2, int y2, bool side);
  /// Both corners, that of `side` true first.
  static std::array<Pixel, 2> GetCrossPoint(int x1, int y1, int x2, int y2);

  /// By `dir` quarter turns, 0 to 3; any other raises.
  static Pixel RotatePoint(int x, int y, int dir);
  static std::array<float, 2> RotatePoint(float x, float y, int dir);
  /// Turns a place inside the picture of a cell.
  static Pixel RotateCellPoint(int x, int y, int dir);
};

}  // namespace game
