/*
 * Remembers one row by its key and draws pulsing frames around queued areas. During a paint
 * FrameLater stores an area with the scale then in force; DrawFrames later draws the queue and
 * empties it. The pulse advances with each frame drawn, so it stands still while nothing is
 * queued.
 */
#include "game/ui/surface/touch_marker.h"

#include <array>

#include "framework/graphics/drawing_scopes.h"
#include "framework/input/surface/surface_base.h"
#include "game/ui/surface/button_images.h"

namespace game {
namespace {

/// By the step of the pulse, which is also how far its echo has grown.
constexpr std::array kAlphas{255, 224, 192, 160, 128, 96};
/// A whole number of pulses at either speed.
constexpr int kPulsePeriod = 36;
constexpr int kLargeArea = 31;

void DrawFrame(Graphics& g, const Rect& area, int growth) {
  constexpr int kEdge = 5;
  // The frame stands 3 units outside the area, plus the growth: for Y = 50, height 20 and growth 2
  // it starts at 45 and is 30 high.
  const int top = area.Y - 3 - growth, height = area.Height + 6 + 2 * growth;
  ButtonImages::DrawScaledImage(g, area.X - 3 - growth, top, kEdge, height,
                                ButtonImages::TEX_MARKER_LEFT);
  // The parts meet without a gap: at width 40 and no growth they cover -3 to 2, 2 to 38 and 38 to
  // 43.
  ButtonImages::DrawScaledImage(g, area.X + 2 - growth, top, area.Width - 4 + 2 * growth, height,
                                ButtonImages::TEX_MARKER_CENTER);
  ButtonImages::DrawScaledImage(g, area.Right() - 2 + growth, top, kEdge, height,
                                ButtonImages::TEX_MARKER_RIGHT);
}

}  // namespace

void TouchMarker::Clear() {
  key_ = NONE;
  pulse_ = 0;
}

void TouchMarker::FrameLater(const Graphics& g, const Rect& area) {
  frames_.push_back({area, static_cast<int>(g.GetScale() * 100)});
}

void TouchMarker::DrawFrames(Graphics& g, const SurfaceBase& surface) {
  if (frames_.empty()) return;
  const auto toUnits = [&](int pixels) {
    // The 0.01 keeps a whole result from being cut to one less by rounding errors.
    return static_cast<int>(pixels * 100 / surface.GetScaleRatio() + 0.01);
  };
  const float scale = g.GetScale();
  const StateScope state(g);
  g.PushOrigin(toUnits(surface.GetX()), toUnits(surface.GetY()), false);
  for (const Frame& frame : frames_) {
    g.Scale(frame.scaleHundredths / 100.0f);
    DrawPulse(g, frame.area);
    pulse_ = (pulse_ + 1) % kPulsePeriod;
  }
  frames_.clear();
  g.Scale(scale);
}

void TouchMarker::DrawPulse(Graphics& g, Rect area) const {
  const bool large = area.Width >= kLargeArea && area.Height >= kLargeArea;
  if (large) area = {area.X + 4, area.Y + 3, area.Width - 8, area.Height - 6};
  // Small areas change step every 2 counts, large ones every 3: a pulse of 13 is step 0 for a
  // small area and step 4, alpha 128, for a large one.
  const int step = pulse_ / (large ? 3 : 2) % std::ssize(kAlphas);
  g.SetRenderMode(Graphics::OP_ADD, kAlphas[step], 255 - kAlphas[step]);
  DrawFrame(g, area, 0);
  // At step 0 the echo would cover the frame itself and brighten it.
  if (step > 0) DrawFrame(g, area, step);
  g.SetRenderMode();
}

}  // namespace game
