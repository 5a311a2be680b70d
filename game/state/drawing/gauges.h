#pragma once

#include "game/util/framework.h"

namespace game {

/// The part of `AppData` that draws how full something is. The forms without an archive take the
/// common one.
class GaugeDrawing {
 public:
  // Layer 0 is the trough, layer 1 the bar, which is cut to `ratio` percent.
  static void DrawMater(Graphics& g, int seb, int x, int y, int ratio);
  static void DrawMater(Graphics& g, ResourceManager& res, int seb, int x, int y, int ratio);
  // The same, stretched to a width.
  static void DrawScaleMater(Graphics& g, int seb, int x, int y, int ratio, int width);
  static void DrawScaleMater(Graphics& g, ResourceManager& res, int seb, int x, int y, int ratio,
                             int width);

  struct GaugeFrames {
    int left, right, middle, fill;
  };
  static void DrawGauge(Graphics& g, int x, int y, int w, int value, int max, Seb& seb,
                        GaugeFrames frames = {0, 1, 2, 3});
  /// A row of `columns` thin ones that fill one after the other.
  static void DrawMeter(Graphics& g, int x, int y, int value, int max, int columns, bool reverse,
                        int anchor, int height = 12);
};

}  // namespace game
