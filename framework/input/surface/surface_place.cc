/*
 * Converts between screen pixels and the units a surface draws in. scaleRatio_ is a percentage, so
 * at 200 one unit covers two pixels, and x_ and y_ are the surface's corner in pixels. OnDraw
 * lends its Graphics to ToGameSize for the length of one Draw, so sizes asked for inside a
 * shrunken window follow that window's scale, while touch and mouse positions go by scaleRatio_
 * alone.
 */
#include <algorithm>

#include "framework/graphics/graphics.h"
#include "framework/input/canvas/canvas.h"
#include "framework/input/surface/surface_base.h"
#include "framework/platform/application_screen.h"
#include "framework/platform/plugin/velmo_plugin.h"
#include "framework/settings/display_metrics.h"
#include "host/input/input.h"

namespace velmo::loom {
namespace {

/// Insets are told for a screen that shows a unit as three pixels, and begin with a rim of this
/// size that nothing needs to avoid.
constexpr float kInsetScale = 300;
constexpr int kInsetRim = 14;

}  // namespace

void SurfaceBase::SetLocation(int x, int y) {
  x_ = x;
  y_ = y;
}

void SurfaceBase::SetSize(int width, int height) {
  width_ = width;
  height_ = height;
}

// At ratio 200, 640 pixels are 320 units; if the Graphics now draws at 100, the second step
// divides by 50 percent and gives 640. The 0.01 keeps a quotient just below a whole number from
// losing one.
int SurfaceBase::ToGameSize(int pixels) const {
  const auto size = static_cast<int>(static_cast<float>(pixels * 100) / scaleRatio_ + 0.01f);
  if (!graphics_ || graphics_->GetScale() == scaleRatio_) return size;
  return static_cast<int>(static_cast<float>(size * 100) /
                          (graphics_->GetScale() * 100 / scaleRatio_));
}

int SurfaceBase::GetGameWidth() const {
  return ToGameSize(width_);
}

int SurfaceBase::GetGameHeight() const {
  return ToGameSize(height_);
}

void SurfaceBase::OnDraw(Graphics& g) {
  // The destructor runs even if Draw throws, so neither the borrowed Graphics nor windows left
  // open outlive the call.
  struct Binding {
    SurfaceBase& surface;
    ~Binding() {
      surface.graphics_ = nullptr;
      surface.windows_.clear();
    }
  } const binding{*this};
  graphics_ = &g;
  windows_.clear();
  Draw(g);
}

void SurfaceBase::BeginWindow(Graphics& g) {
  const auto view = ApplicationScreen::GetScreen()->GetViewport();
  BeginWindow(g, view[0], view[1]);
}

void SurfaceBase::BeginWindow(Graphics& g, int viewWidth, int viewHeight) {
  // A view of 800 by 600 in 400 by 450 units gives min(100, 50, 75) = 50, so ratio 200 becomes a
  // scale of 100. Neither view size may be zero. A view that already fits saves no scale.
  const int percent =
      std::min({100, GetGameWidth() * 100 / viewWidth, GetGameHeight() * 100 / viewHeight});
  if (percent == 100) return;
  windows_.push_back({&g, g.GetScale()});
  g.Scale(scaleRatio_ * static_cast<float>(percent) / 100);
}

void SurfaceBase::EndWindow() {
  if (windows_.empty()) return;
  windows_.back().graphics->Scale(windows_.back().scale);
  windows_.pop_back();
}

int SurfaceBase::GetTouchOffset() const {
  const ApplicationScreen* app = ApplicationScreen::GetScreen();
  int offset = 0;
  // At density 320, touchOffset_ 40 and resolution ratio 100 this is 40 pixels.
  if (app && app->TouchOffset()) {
    offset = static_cast<int>(static_cast<float>(DisplayMetrics::DensityDPI() * touchOffset_) /
                              320 * app->GetResolutionScaleRatio() / 100);
  }
  const Canvas& canvas = Canvas::GetInstance();
  const bool statusBarAbove = !canvas.IsFullscreen() && canvas.GetStatusBarPosition() == 0;
  return statusBarAbove ? offset - canvas.GetStatusBarHeight() : offset;
}

SurfaceBase::Position SurfaceBase::ToLocal(float x, float y) const {
  const double scale = static_cast<double>(scaleRatio_) / 100;
  return {static_cast<int>((x - static_cast<float>(x_)) / scale),
          static_cast<int>((y - static_cast<float>(y_)) / scale)};
}

std::array<int, 2> SurfaceBase::ScreenTouchToLocal(float x, float y) const {
  const Position at = ToLocal(x, y + static_cast<float>(GetTouchOffset()));
  return {at.x, at.y};
}

std::array<int, 2> SurfaceBase::LocalTouchToScreen(float x, float y) const {
  const float scale = scaleRatio_ / 100;
  return {static_cast<int>(static_cast<float>(x_) + x * scale),
          static_cast<int>(static_cast<float>(y_ - GetTouchOffset()) + y * scale)};
}

Point SurfaceBase::GetMouseCursor() const {
  Point cursor = Canvas::GetMouseCursor();
  if (cursor.IsEmpty()) return cursor;
  cursor.X = static_cast<int>(static_cast<float>((cursor.X - x_) * 100) / scaleRatio_);
  cursor.Y = static_cast<int>(static_cast<float>((cursor.Y - y_) * 100) / scaleRatio_);
  return cursor;
}

// Gives Point::Null while button 0 is held, and the caller's own cursor when there is no mouse
// position. The zoom is a percentage and must not be zero: cursor 250, viewX 50, zoom 200 and camX
// 30 give 130.
Point SurfaceBase::GetMouseCursor(int viewX, int viewY, int cursorX, int cursorY, int camX,
                                  int camY, int zoom) const {
  if (host::Input::IsMouseHeld(0)) return Point::Null;
  const Point cursor = GetMouseCursor();
  if (cursor.IsEmpty()) return {cursorX, cursorY, 0};
  return {(cursor.X - viewX) * 100 / zoom + camX, (cursor.Y - viewY) * 100 / zoom + camY, 0};
}

bool SurfaceBase::IsBezelless() const {
  const Canvas& canvas = Canvas::GetInstance();
  const int height = canvas.GetHeight2();
  // A canvas higher than wide counts only for a surface that reaches its bottom edge.
  return VelmoPlugin::IsBezelless() && (canvas.GetWidth2() >= height || y_ + height_ >= height);
}

Alignment SurfaceBase::GetSensorHousing() const {
  return IsBezelless() ? VelmoPlugin::GetSensorHousing() : Alignment::None;
}

Padding SurfaceBase::GetBezellessSafeArea() const {
  Padding area(0);
  const auto insets = IsBezelless() ? VelmoPlugin::GetSafeArea(true) : std::nullopt;
  if (!insets) return area;
  const auto toUnits = [this](int inset) {
    return static_cast<int>(static_cast<float>(inset) * kInsetScale / scaleRatio_);
  };
  const Canvas& canvas = Canvas::GetInstance();
  const auto [left, top, right, bottom] = *insets;
  const Alignment housing = GetSensorHousing();
  // Only the side with the housing is padded: at ratio 150 a left inset of 44 gives (44 - 14) *
  // 300 / 150 = 60 units, and an inset within the rim gives 0, not a negative padding.
  if (housing == Alignment::Left) area.Left = toUnits(std::max(left - kInsetRim, 0));
  if (housing == Alignment::Right) area.Right = toUnits(std::max(right - kInsetRim, 0));
  if (canvas.GetWidth() > canvas.GetHeight()) area.Bottom = toUnits(bottom);
  return area;
}

}  // namespace velmo::loom
