#include "game/screens/main/map_camera.h"

#include <algorithm>

#include "game/island/human/human.h"
#include "game/island/player.h"
#include "game/screens/sub/widgets.h"
#include "game/state/app_data.h"
#include "game/world/chart/world_map.h"
#include "game/world/map/map.h"

namespace game {
namespace {

constexpr int kCursorMargin = 6;

// A map may be smaller than the view, and then the bounds cross. Following the cursor keeps to its
// top, dragging to its bottom; both are meant.
int ClampLowWins(int value, int low, int high) {
  return std::max(low, std::min(value, high));
}
int ClampHighWins(int value, int low, int high) {
  return std::min(high, std::max(value, low));
}

}  // namespace

Rect MapCamera::ViewRect() {
  return {VIEW_X, VIEW_Y, ViewWidth() - VIEW_X, ViewHeight() - VIEW_Y};
}

int MapCamera::GetGameWidth() const {
  return ViewRect().Width * 100 / GetScale();
}

int MapCamera::GetGameHeight() const {
  return ViewRect().Height * 100 / GetScale();
}

Pixel MapCamera::GetCentre() const {
  return {camX_ + GetGameWidth() / 2, camY_ + GetGameHeight() / 2};
}

Pixel MapCamera::ScreenToMap(Pixel point) const {
  return {camX_ + (point.x - VIEW_X) * 100 / GetScale(),
          camY_ + (point.y - VIEW_Y) * 100 / GetScale()};
}

Pixel MapCamera::MapToScreen(Pixel point) const {
  return {VIEW_X + (point.x - camX_) * GetScale() / 100,
          VIEW_Y + (point.y - camY_) * GetScale() / 100};
}

const Rect& MapCamera::Limits() const {
  return mode_ == MODE_MAP ? AppData::GetInstance().worldMap_->view_
                           : AppData::GetPlayer().GetCurrentMap().view_;
}

Pixel MapCamera::GetCursor() const {
  return mode_ == MODE_MAP ? Pixel{mapCursorX_, mapCursorY_} : AppData::GetPlayer().GetCursor();
}

void MapCamera::PlaceCursor(Pixel point) {
  if (mode_ == MODE_MAIN) return AppData::GetPlayer().SetCursor(point.x, point.y);
  mapCursorX_ = point.x;
  mapCursorY_ = point.y;
}

void MapCamera::SetCursor(int x, int y, bool limit) {
  const Rect& limits = Limits();
  if (limit) {
    x = ClampLowWins(x, limits.X, limits.Right() - kCursorMargin);
    y = ClampLowWins(y, limits.Y, limits.Bottom() - kCursorMargin);
  }
  PlaceCursor({x, y});
  camX_ = x - GetGameWidth() / 2;
  camY_ = y - GetGameHeight() / 2;
  if (!limit) return;
  camX_ = ClampLowWins(camX_, limits.X, limits.Right() - GetGameWidth());
  camY_ = ClampLowWins(camY_, limits.Y, limits.Bottom() - GetGameHeight());
}

void MapCamera::SetCameraPosition(int x, int y) {
  const Rect& limits = Limits();
  camX_ = ClampLowWins(x, limits.X, limits.Right() - GetGameWidth());
  camY_ = ClampHighWins(y, limits.Y, limits.Bottom() - GetGameHeight());
  PlaceCursor(GetCentre());
}

void MapCamera::Scroll(Pixel step) {
  const Map& map = AppData::GetPlayer().GetCurrentMap();
  const Rect& box = map.bbox_;
  const Pixel cursor = GetCursor() + step;
  PlaceCursor(
      {ClampLowWins(cursor.x, box.X, box.Right()), ClampLowWins(cursor.y, box.Y, box.Bottom())});
  camX_ = ClampLowWins(camX_ + step.x, map.view_.X, box.Right() - GetGameWidth());
  camY_ = ClampHighWins(camY_ + step.y, map.view_.Y, box.Bottom() - GetGameHeight());
}

void MapCamera::SetPlayerCursor(bool sailing) {
  Player& player = AppData::GetPlayer();
  const Human& character = *player.human_;
  if (!sailing || !player.IsSailing()) {
    const bool abroad = player.IsCharSearchMap();
    if (!abroad && !player.IsCharHomeMap()) return;
    const Pixel place = character.GetPosition();
    player.SetCursor(abroad ? Player::MAP_SEARCH : Player::MAP_HOME, place.x, place.y);
    SetCursor(place);
    if (!abroad) return;
  }
  const Pixel home = Map::GetCellCenter(character.home_);
  player.SetCursor(Player::MAP_HOME, home.x, home.y);
  if (player.currentMapIndex_ == Player::MAP_HOME) SetCursor(home);
}

int MapCamera::GetScaleMin() {
  return ViewWidth() <= 240 ? 60 : 75;
}

void MapCamera::SetScale(int scale) {
  scale = std::clamp(scale, GetScaleMin(), kScaleMax);
  if (scale == GetScale()) return;
  const int oldWidth = GetGameWidth(), oldHeight = GetGameHeight();
  scale_ = scale;
  SetCameraPosition(camX_ - (GetGameWidth() - oldWidth) / 2,
                    camY_ - (GetGameHeight() - oldHeight) / 2);
}

}  // namespace game
