#include "tests/game/support/player/aim.h"

#include <span>

#include "framework/input/surface/surface_manager_base.h"
#include "game/screens/main/game_form.h"
#include "game/screens/main/map_camera.h"
#include "game/ui/surface/game_pad.h"
#include "game/ui/surface/game_view.h"
#include "host/window/screen.h"
#include "tests/game/support/played_game.h"

namespace game::scripted {
namespace {

using V = TouchVocabulary;

constexpr int kKeyAreas[] = {V::ID_KEYCLICK,    V::ID_DLGPAGE, V::ID_ARROW,
                             V::ID_ARROW_PRESS, V::ID_PLUS,    V::ID_MINUS};
constexpr int kValueAreas[] = {V::ID_MAINMENU, V::ID_SUBMENU, V::ID_DLGCMD, V::ID_DLGSEL,
                               V::ID_SEL,      V::ID_LIST,    V::ID_SLIST,  V::ID_ENTER};

/// Of equal priorities, the one that was painted last.
const TouchComponent* TopmostAt(float x, float y) {
  const TouchComponent* top = nullptr;
  for (const auto& surface : Canvas::GetInstance().GetSurfaceManager()->GetSurfaceList()) {
    for (int i = 0; i < surface->GetComponentLength(); ++i) {
      const TouchComponent& area = *surface->GetComponent(i);
      if (area.Check(TouchOption::FLAG_THROUGH) || !surface->CheckTouchComponent(area, x, y))
        continue;
      if (!top || area.GetPriority() >= top->GetPriority()) top = &area;
    }
  }
  return top;
}

std::optional<Spot> AimAt(const TouchComponent& area, Pixel point) {
  const SurfaceBase& surface = *area.surface_;
  const auto toPixels = [&](int origin, int units) {
    return static_cast<float>(origin) +
           (static_cast<float>(units) + 0.5f) * surface.GetScaleRatio() / 100;
  };
  const float x = toPixels(surface.GetX(), point.x), y = toPixels(surface.GetY(), point.y);
  if (TopmostAt(x, y) != &area) return std::nullopt;
  return Spot{x, static_cast<float>(host::Screen::Height()) - y};
}

std::optional<Spot> AimAtMiddle(const std::shared_ptr<TouchComponent>& area) {
  if (!area) return std::nullopt;
  return AimAt(*area, {area->x + area->width / 2, area->y + area->height / 2});
}

std::shared_ptr<TouchComponent> FindArea(std::span<const int> kinds, int value) {
  for (const int kind : kinds) {
    if (auto area = GameView::GetInstance().GetComponent(kind, value)) return area;
  }
  return nullptr;
}

/// An area that also moves a cursor, or has a key of its own, is no mere stand-in.
std::optional<Spot> AimAtKeyArea(int keyId) {
  const auto area = FindArea(kKeyAreas, keyId);
  const TouchOption* option = area ? area->option.get() : nullptr;
  if (option && !(option->extendValues.empty() && option->keys.empty())) return std::nullopt;
  return AimAtMiddle(area);
}

}  // namespace

std::optional<Spot> AimAtKey(host::Key key) {
  constexpr int kSelectByDefault = 0;
  switch (key) {
    case PlayedGame::kLeftLabel:
      return AimAtMiddle(GamePad::GetInstance().GetComponentId(GamePad::ID_SOFT1));
    case PlayedGame::kRightLabel:
      return AimAtMiddle(GamePad::GetInstance().GetComponentId(GamePad::ID_SOFT2));
    case PlayedGame::kSelect:
      return AimAtKeyArea(kSelectByDefault);
    case host::Key::kLeft:
      return AimAtKeyArea(V::KEYID_LEFT);
    case host::Key::kRight:
      return AimAtKeyArea(V::KEYID_RIGHT);
    default:
      return std::nullopt;
  }
}

std::optional<Spot> AimAtValue(int value) {
  return AimAtMiddle(FindArea(kValueAreas, value));
}

bool NeedsMarking(int value) {
  const auto row = FindArea(kValueAreas, value);
  return row && row->Check(TouchOption::FLAG_MARKER) && !GameView::CheckMarker(row->GetKey());
}

std::optional<Spot> AimAtMap(Pixel point) {
  const auto map = GameView::GetInstance().GetComponentId(V::ID_CAMERA);
  if (!map) return std::nullopt;
  // While the wheel still zooms, the map's area reaches beyond the window.
  const Pixel shown = GameForm::Current().Camera().MapToScreen(point);
  return MapCamera::ViewRect().Contains(shown.x, shown.y) ? AimAt(*map, shown) : std::nullopt;
}

}  // namespace game::scripted
