/*
 * Keeps the framebuffer that the program draws into and replaces it when the resolution changes.
 * Before the first SetResolution() there is none, and width and height read as 0.
 */
#include "host/window/screen.h"

#include "host/gpu/renderer.h"
#include "host/window/window.h"

namespace host {
namespace {

std::shared_ptr<RenderTexture> screen;
int full_width = 0, full_height = 0;

}  // namespace

int Screen::Width() {
  return screen ? screen->Width() : 0;
}
int Screen::Height() {
  return screen ? screen->Height() : 0;
}
int Screen::FullWidth() {
  // Until a positive size is set, the picture's own size stands in.
  return full_width > 0 ? full_width : Width();
}
int Screen::FullHeight() {
  return full_height > 0 ? full_height : Height();
}
void Screen::SetFullSize(int width, int height) {
  full_width = width;
  full_height = height;
}
const std::shared_ptr<RenderTexture>& Screen::Target() {
  return screen;
}
bool Screen::HasWindow() {
  return Window::IsOpen();
}

void Screen::SetResolution(int width, int height) {
  // The same size keeps the present picture with its contents; any other starts with a black one.
  if (width == Width() && height == Height()) return;
  // Sizes below 1 become 1: 0 by 300 makes a picture of 1 by 300.
  screen =
      std::make_shared<RenderTexture>(std::max(width, 1), std::max(height, 1), PixelFormat::kRgb24);
  screen->SetTransient();
  Renderer::Get().SetTarget(screen);
  Renderer::Get().Clear({.color = true, .depth = true, .stencil = true}, kBlack);
}

Screen::Orientation Screen::CurrentOrientation() {
  // A square counts as portrait.
  return Width() > Height() ? Orientation::kLandscapeLeft : Orientation::kPortrait;
}

std::vector<Rgba> Screen::ReadPixels() {
  // Needs a picture, so SetResolution() has to come first.
  std::vector<Rgba> pixels(static_cast<size_t>(Width()) * static_cast<size_t>(Height()));
  screen->Read({0, 0, Width(), Height()}, pixels);
  return pixels;
}

}  // namespace host
