#pragma once

namespace velmo::loom {

/// The display's density and size, for what is sized by physical size. The values follow the screen
/// whenever `Update` is called; they may be read from any thread.
class DisplayMetrics {
 public:
  static void Update();

  static float Density();
  static int DensityDPI();
  static int HeightPixels();
  static int WidthPixels();
  static float ScaledDensity();
  static float XDPI();
  static float YDPI();
};

}  // namespace velmo::loom
