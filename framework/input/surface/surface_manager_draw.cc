#include <algorithm>

#include "framework/graphics/graphics.h"
#include "framework/input/surface/surface_manager_base.h"
#include "framework/platform/application_screen.h"
#include "framework/platform/plugin/velmo_plugin.h"
#include "framework/resources/zuvareza.h"
#include "framework/settings/config.h"
#include "framework/util/profiler.h"
#include "framework/util/reflection/class_name.h"
#include "host/window/screen.h"

namespace velmo::loom {
namespace {

constexpr int kSafeAreaImage = 8;  // of the framework's pack

}  // namespace

void SurfaceManagerBase::DoAdjustSurfaceLayout() {
  AdjustSurfaceLayout();
  const ApplicationScreen* app = ApplicationScreen::GetScreen();
  if (Config::APPLI_TYPE != Config::APPLITYPE_STEAM || !app) return;
  const int dx = host::Screen::Width() / 2 - app->GetWidth() / 2;
  const int dy = host::Screen::Height() / 2 - app->GetHeight() / 2;
  for (const auto& surface : surfaceList_) {
    surface->SetLocation(surface->GetX() + dx, surface->GetY() + dy);
  }
}

std::array<int, 4> SurfaceManagerBase::GetBoundingRect() const {
  if (surfaceList_.empty()) return {};
  const SurfaceBase& first = *surfaceList_.front();
  int left = first.GetX(), top = first.GetY(), right = left, bottom = top;
  for (const auto& surface : surfaceList_) {
    left = std::min(left, surface->GetX());
    top = std::min(top, surface->GetY());
    right = std::max(right, surface->GetX() + surface->GetWidth());
    bottom = std::max(bottom, surface->GetY() + surface->GetHeight());
  }
  return {left, top, right - left, bottom - top};
}

void SurfaceManagerBase::Draw(Graphics& g) {
  for (const auto& surface : surfaceList_) DrawSurface(g, *surface);
  const int inset = IsDrawAutoSafeArea() ? GetAutoSafeArea(3) : 0;
  const auto bar = inset > 0 ? Zuvareza::GetImage(kSafeAreaImage) : nullptr;
  if (!bar) return;
  g.DrawScaledImage(bar, 0, static_cast<float>(host::Screen::Height() - inset),
                    static_cast<float>(host::Screen::Width()), static_cast<float>(inset), 0, 0,
                    bar->GetWidth(), bar->GetHeight());
}

void SurfaceManagerBase::DrawSurface(Graphics& g, SurfaceBase& surface) {
  const auto sample = Profiler::BeginSample(ClassName(typeid(surface)));
  g.ResetRender();
  const bool immediate = autoGLRender_;
  if (immediate) g.BeginGLRender(autoGLRenderClipEnable_);
  struct Current {
    Graphics& g;
    const bool immediate;
    ~Current() {
      currentSurface_ = nullptr;
      if (immediate) g.EndGLRender(false);
    }
  } const current{g, immediate};
  currentSurface_ = &surface;
  surface.OnDraw(g);
}

void SurfaceManagerBase::DrawComponents(Graphics& g) {
  for (const auto& surface : surfaceList_) {
    const double scale = surface->GetScaleRatio() / 100.0;
    const auto pixels = [scale](int units) {
      return static_cast<float>(static_cast<int>(scale * units));
    };
    for (int i = surface->GetComponentLength() - 1; i >= 0; --i) {
      const TouchComponent& area = *surface->GetComponent(i);
      const float x = static_cast<float>(surface->GetX()) + pixels(area.x);
      const float y = static_cast<float>(surface->GetY()) + pixels(area.y);
      const float width = pixels(area.width), height = pixels(area.height);
      g.SetColor(0, 255, 255);
      g.SetRenderMode(Graphics::OP_ADD, 32, 223);
      g.FillRect(x, y, width, height);
      g.SetRenderMode();
      g.SetColor(255, 0, 0);
      g.DrawRect(x, y, width - 1, height - 1);
    }
  }
}

bool SurfaceManagerBase::IsDrawAutoSafeArea() {
  const bool portrait = host::Screen::Height() >= host::Screen::Width();
  switch (Config::SAFEAREA_TYPE_BOTTOM) {
    case Config::SAFEAREA_B_NONE:
      return false;
    case Config::SAFEAREA_B_PORTRAIT:
      return portrait;
    case Config::SAFEAREA_B_LANDSCAPE:
      return !portrait;
    default:
      return true;
  }
}

void SurfaceManagerBase::UpdateAutoSafeArea() {
  safeArea_ = IsDrawAutoSafeArea() ? VelmoPlugin::GetSafeArea(false) : std::nullopt;
}

int SurfaceManagerBase::GetAutoSafeArea(int safeIndex) {
  return safeArea_ ? safeArea_->at(static_cast<size_t>(safeIndex % 4)) * 3 : 0;
}

}  // namespace velmo::loom
