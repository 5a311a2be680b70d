#include "framework/settings/display_metrics.h"

#include <atomic>

#include "host/window/screen.h"

namespace velmo::loom {
namespace {

/// A desktop's displays have no density to tell: these are the values that layouts expect of one.
constexpr float kDensity = 1.6f;
constexpr int kDotsPerInch = 240;

struct Pixels {
  std::atomic<int> width = host::Screen::Width(), height = host::Screen::Height();
};

Pixels& Display() {
  static Pixels pixels;
  return pixels;
}

}  // namespace

void DisplayMetrics::Update() {
  Display().width = host::Screen::Width();
  Display().height = host::Screen::Height();
}

float DisplayMetrics::Density() {
  return kDensity;
}
int DisplayMetrics::DensityDPI() {
  return kDotsPerInch;
}
int DisplayMetrics::HeightPixels() {
  return Display().height;
}
int DisplayMetrics::WidthPixels() {
  return Display().width;
}
float DisplayMetrics::ScaledDensity() {
  return kDensity;
}
float DisplayMetrics::XDPI() {
  return kDensity;
}
float DisplayMetrics::YDPI() {
  return kDensity;
}

}  // namespace velmo::loom
