#pragma once

#include <chrono>

#include "host/window/window.h"

namespace host {

/// Gives the screen the window's size once that has stopped changing.
class Resizer {
 public:
  void Start(Window::Size size);
  /// True when the screen took a new size in this frame.
  bool Follow(Window::Size size, int frame);
  /// At once. The screen keeps its share of the window's pixels.
  void Take(Window::Size size);

 private:
  Window::Size taken_, latest_;
  std::chrono::steady_clock::time_point changed_at_;
};

}  // namespace host
