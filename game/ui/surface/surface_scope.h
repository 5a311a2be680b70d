#pragma once

#include "framework/graphics/drawing_scopes.h"
#include "framework/input/surface/surface_base.h"
#include "game/util/framework.h"

namespace game {

/// While it lives, drawing is cut to a surface and uses its font. Afterwards, however that drawing
/// ended, the context is back at whole pixels with nothing pushed.
class SurfaceScope {
 public:
  SurfaceScope(Graphics& g, const SurfaceBase& surface, const Font& font, int extraHeight = 0)
      : g_(g), state_(g) {
    g.SetRenderRect(surface.GetX(), surface.GetY(), surface.GetWidth(),
                    surface.GetHeight() + extraHeight);
    g.PushFont(font);
  }
  SurfaceScope(const SurfaceScope&) = delete;
  SurfaceScope& operator=(const SurfaceScope&) = delete;
  ~SurfaceScope() {
    g_.Scale(100);
    g_.ClearRenderRect();
  }

 private:
  Graphics& g_;
  StateScope state_;
};

/// Smooths scaled images for as long as it lives.
class SmoothScope {
 public:
  explicit SmoothScope(Graphics& g) : g_(g), before_(g.IsLinearFilter()) { g.LinearFilter(true); }
  SmoothScope(const SmoothScope&) = delete;
  SmoothScope& operator=(const SmoothScope&) = delete;
  ~SmoothScope() { g_.LinearFilter(before_); }

 private:
  Graphics& g_;
  bool before_;
};

}  // namespace game
