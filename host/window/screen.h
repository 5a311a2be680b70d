#pragma once

#include <functional>
#include <memory>

#include "host/gpu/texture.h"

namespace host {

/// The picture that the program draws: a framebuffer of exactly the size that the program asks for.
/// The window shows it scaled, with bars where the shapes differ.
class Screen {
 public:
  enum class Orientation { kPortrait, kPortraitUpsideDown, kLandscapeLeft, kLandscapeRight, kAuto };

  static int Width();
  static int Height();
  /// The size at full resolution, below which the program may draw: that of the window.
  static int FullWidth();
  static int FullHeight();
  static void SetFullSize(int width, int height);
  static const std::shared_ptr<RenderTexture>& Target();

  /// Takes effect at once; the window keeps its size.
  static void SetResolution(int width, int height);
  /// A window has no orientation of its own: its shape decides, and requests change nothing.
  static Orientation CurrentOrientation();

  static bool HasWindow();

  /// Reads the finished picture, rows from the bottom.
  static std::vector<Rgba> ReadPixels();
};

}  // namespace host
