/*
 * Gives the screen a new window size only once that size has stood still for 200 ms. `latest_` is
 * the size last seen and `taken_` the one the screen follows.
 */
#include "host/program/resizer.h"

#include <algorithm>

#include "host/input/input.h"
#include "host/window/screen.h"

namespace host {
namespace {

constexpr int kFramesBeforeResize = 20;
constexpr std::chrono::milliseconds kResizeSettles{200};

int Scale(int pixels, int now, int before) {
  // Multiplied first, as whole numbers lose their fraction: 800 pixels in a window going from 1600
  // to 1200 become 800 * 1200 / 1600 = 600.
  return std::max(1, pixels * now / before);
}

}  // namespace

void Resizer::Start(Window::Size size) {
  Screen::SetResolution(size.width, size.height);
  Screen::SetFullSize(size.width, size.height);
  taken_ = latest_ = size;
}

bool Resizer::Follow(Window::Size size, int frame) {
  const auto now = std::chrono::steady_clock::now();
  if (size != latest_) {
    latest_ = size;
    changed_at_ = now;
    Input::ReleaseAll();  // a drag would jump, as what it holds lies elsewhere now
  }
  // A size below 1 must not reach `Take`, which keeps it as the divisor for the next one.
  if (latest_ == taken_ || frame < kFramesBeforeResize || size.width < 1 || size.height < 1 ||
      now - changed_at_ < kResizeSettles) {
    return false;
  }
  Take(size);
  return true;
}

void Resizer::Take(Window::Size size) {
  Screen::SetResolution(Scale(Screen::Width(), size.width, taken_.width),
                        Scale(Screen::Height(), size.height, taken_.height));
  Screen::SetFullSize(size.width, size.height);
  taken_ = latest_ = size;
  Input::ReleaseAll();
}

}  // namespace host
