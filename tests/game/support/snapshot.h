/*
 * Captures the picture of one further frame and answers its colours by view coordinates. Making a
 * snapshot moves the program on; later reads use the stored pixels, but look up the view's
 * position and scale anew.
 */
#pragma once

#include <vector>

#include "framework/util/geometry/rect.h"
#include "game/ui/surface/game_view.h"
#include "game/util/geometry.h"
#include "host/program/program.h"
#include "host/window/screen.h"

namespace game {

/// The screen after one more frame.
class Snapshot {
 public:
  Snapshot() {
    host::Program::StepWithPicture();
    pixels_ = host::Screen::ReadPixels();
  }

  /// In the middle of a unit of the view.
  host::Rgba At(Pixel unit) const {
    const GameView& view = GameView::GetInstance();
    const float scale = view.GetScaleRatio() / 100;
    const int x = view.GetX() + static_cast<int>((unit.x + 0.5f) * scale);
    const int y = view.GetY() + static_cast<int>((unit.y + 0.5f) * scale);
    // Pixel rows are stored from the bottom up. At a scale ratio of 200 and a view at (0, 0), unit
    // (3, 2) is x 7, y 5, which in a picture 100 high is stored row 94.
    return pixels_.at((host::Screen::Height() - 1 - y) * host::Screen::Width() + x);
  }

  // The area must not be empty, as the sums are divided by its size.
  host::Rgba MeanOf(const Rect& area) const {
    int red = 0, green = 0, blue = 0;
    for (int y = area.Y; y < area.Bottom(); ++y) {
      for (int x = area.X; x < area.Right(); ++x) {
        const host::Rgba pixel = At({x, y});
        red += pixel.r, green += pixel.g, blue += pixel.b;
      }
    }
    const auto mean = [&](int sum) {
      return static_cast<uint8_t>(sum / (area.Width * area.Height));
    };
    return {mean(red), mean(green), mean(blue)};
  }

 private:
  std::vector<host::Rgba> pixels_;
};

inline int Brightness(host::Rgba color) {
  return color.r + color.g + color.b;
}

}  // namespace game
