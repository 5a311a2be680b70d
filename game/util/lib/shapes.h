#pragma once

#include <optional>
#include <span>

#include "framework/util/geometry/rect.h"
#include "game/util/framework.h"
#include "game/util/places.h"
#include "game/util/rgb.h"

namespace game {

/// The part of `Lib` that fills, outlines and places. Colours are 0xRRGGBB here; an alpha above
/// that is ignored.
class LibShapes {
 public:
  // Beside the anchors of `Graphics`, for `GetAnchorPos` in an area.
  static constexpr int ANCHOR_WIDTH_CENTER = 256, ANCHOR_HEIGHT_CENTER = 512;

  static int GetColorOfRGB(int r, int g, int b);
  static Rgb GetGradationColor(int startColor, int endColor, int ratio);
  static void SetGraphicsColor(Graphics& g, int color);

  /// An alpha below 1 changes nothing.
  static void SetAlpha(Graphics& g, int alpha);
  static void SetHalfDarkAlpha(Graphics& g);
  static void ClearAlpha(Graphics& g);

  /// Puts the origin at the corner of a box in the middle of the game view.
  static void SetCenterOrigin(Graphics& g, int width = 240, int height = 240);
  static void SetOffsetPos(Graphics& g, int x, int y);
  /// What of the rectangle lies inside the clip.
  static std::optional<Rect> ClipArea(Graphics& g, int x, int y, int w, int h);
  /// The corner of an object in an area. The centre anchor centres both ways.
  static Pixel GetAnchorPos(int objectW, int objectH, int offsetX, int offsetY, int areaW,
                            int areaH, int anchor);
  /// The corner of an object that hangs on (x, y).
  static Pixel GetAnchorPos(int x, int y, int objectW, int objectH, int anchor);

  /// In bands of `step` rows. The end colour is reached after `maxRatio` percent of the height.
  static void FillGradationRectV(Graphics& g, int x, int y, int w, int h, int startColor,
                                 int endColor, int step, int maxRatio = 100, bool reverse = false);
  /// With the start colour at both edges.
  static void FillCenterGradationRectV(Graphics& g, int x, int y, int w, int h, int startColor,
                                       int endColor, int step, int maxRatio = 100);
  /// From left to right.
  static void FillGradationRectU(Graphics& g, int x, int y, int w, int h, int startColor,
                                 int endColor, int step);
  static void DrawGradationBox(Graphics& g, int x, int y, int w, int h, int borderColor1,
                               int borderColor2, int startColor, int endColor, int step);

  /// Left out at the low drawing quality, unless it is forced.
  static void FillAlpha(Graphics& g, int color, int x, int y, int w, int h, int alpha = 128);
  static void FillAlpha(Graphics& g, bool force, int color, int x, int y, int w, int h,
                        int alpha = 128);

  /// Outlines from the outside in; the last colour fills. A `shadow` of -1 is none.
  static void DrawBox(Graphics& g, int x, int y, int w, int h, std::span<const int> colors,
                      int shadow = -1);
  static void DrawLine(Graphics& g, float x1, float y1, float x2, float y2);
  static void DrawBrokenLine(Graphics& g, int x, int y, int w, int step);
  static void FillCheck(Graphics& g, int x, int y, int w, int h, int color1, int color2,
                        int size = 5, Pixel shift = {});
  /// A gradation under a grid.
  static void FillCross(Graphics& g, int x, int y, int w, int h, int lineColor, int startColor,
                        int endColor);
};

}  // namespace game
