#pragma once

#include <SDL.h>

#include "host/base/geometry.h"
#include "host/window/window.h"

namespace host {

/// What the window remembers between its calls. Only the window's own sources use it.
struct WindowState {
  static WindowState now;

  SDL_Window* window = nullptr;
  SDL_GLContext context = nullptr;
  Window::Size size;
  Window::News news;
  bool focused = true, hidden = false;

  /// Where a picture stands in the window: as large as fits, in the middle, pixels from the top.
  Area PictureArea(float width, float height) const;
  /// From window points to pixels of the screen's picture, from the top left.
  Vector2 ToScreen(float x, float y) const;

  /// Input goes straight to `Input`, and to the news as well, like everything else.
  void Take(const SDL_Event& event);
};

}  // namespace host
