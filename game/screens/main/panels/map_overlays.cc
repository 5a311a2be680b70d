#include "game/screens/main/panels/map_overlays.h"

#include <algorithm>

#include "framework/resources/resource_manager.h"
#include "framework/resources/seb/seb.h"
#include "game/data/area.h"
#include "game/data/island.h"
#include "game/island/human/human.h"
#include "game/island/player.h"
#include "game/numbers/world_animations.h"
#include "game/screens/main/game_scene.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/widgets.h"
#include "game/state/app_data.h"
#include "game/util/sprite_pieces.h"
#include "game/world/chart/world_map.h"
#include "game/world/map/map.h"

namespace game {
namespace {

constexpr int VIEW_Y = MapCamera::VIEW_Y;
enum IslandLabel : int { kExplored, kInvested };

void DrawPointGauge(Graphics& g, Player::POINT point, int x) {
  const int percent = AppData::GetPlayer().GetResearchPointRatio(point), height = percent / 10;
  paint::Common(g, anim::com::POINT_ICON, x - 41, VIEW_Y, point);
  paint::Number(g, anim::com::DIGITS_POINTS, AppData::GetPlayer().GetResearchPoint(point), x - 1,
                VIEW_Y + 2, paint::kRight);
  paint::Fill(g, {x, VIEW_Y + 2, 2, 10}, 0x3A2004);
  paint::Fill(g, {x, VIEW_Y + 12 - height, 2, height}, percent >= 100 ? paint::kRed : 0x23FF6D);
}

void DrawNamePlate(Graphics& g, int x, int y) {
  AppData::GetInstance().resGame_->DrawSeb(g, x, y, anim::game::NAME_PLATE, 0, 0);
}

void DrawIslet(Graphics& g, const Island& island, int x, int y) {
  const int picture = island.colosseumFlag_    ? anim::game::ISLET_ARENA
                      : island.pirateShipFlag_ ? anim::game::PIRATE_SHIP
                                               : anim::game::ISLET;
  paint::Game(g, picture, x, y, 0);
}

void DrawIslandMarkers(Graphics& g, const WorldChip& chip, Pixel at) {
  const Player& player = AppData::GetPlayer();
  const Map* trodden = player.human_->map_;
  if (trodden && trodden->id_ == chip.islandID_) DrawPlayerMarker(g, at.x, at.y - 12);
  const auto hasCourse = [&player](int area) {
    return AppData::GetInstance().areaList_[area].CheckSearchCourse(
        player.search_.searchCourse_.get());
  };
  if (std::ranges::any_of(AppData::GetInstance().islandList_[chip.islandID_].area_, hasCourse)) {
    DrawCourseMarker(g, at.x + 20, at.y - 4);
  }
}

void DrawIslandLabel(Graphics& g, const Island& island, Pixel at) {
  DrawNamePlate(g, at.x - 51, at.y - 50);
  DrawIslet(g, island, at.x - 35, at.y - 34);
  paint::TextCentred(g, island.GetName(), {at.x - 22, at.y - 46, 88, 12}, paint::kBlack);
  if (island.GetClearAreaRatio() > 0) {
    paint::Game(g, anim::game::ISLAND_LABEL, at.x - 38, at.y - 27, kExplored);
    island.DrawClearAreaRatio(g, at.x + 2, at.y - 27);
  }
  if (island.CheckInvest()) {
    paint::Game(g, anim::game::ISLAND_LABEL, at.x - 38, at.y - 13, kInvested);
    paint::Outline(g, {at.x + 2, at.y - 13, 52, 11}, paint::kWhite);
    paint::Fill(g, {at.x + 3, at.y - 12, 51, 10}, 0xFEBF53);
    AppData::DrawMater(g, anim::com::WIDE_GAUGE, at.x + 6, at.y - 12, island.GetTotalInvestRatio());
  }
}

}  // namespace

void DrawPointGauges(Graphics& g) {
  const int width =
      GetSeb(*AppData::GetInstance().resGame_, anim::game::POINT_BAR).GetBRect().Width;
  paint::Game(g, anim::game::POINT_BAR, ViewWidth() - width, VIEW_Y, 0);
  for (const Player::POINT point : {Player::FOOD, Player::WOOD, Player::GOLD}) {
    DrawPointGauge(g, point, ViewWidth() - 93 + 45 * point);
  }
}

void DrawIslandBanner(Graphics& g) {
  const Island& island = AppData::GetPlayer().GetCurrentIsland();
  const int middle = ViewWidth() / 2;
  DrawNamePlate(g, middle - 63, 41);
  paint::TextCentred(g, island.GetName(), {middle - 60, 46, 118, 12}, paint::kBlack);
  DrawIslet(g, island, middle - g.StringWidth(island.GetName()) / 2 - 16, 57);
}

void DrawWorldOverlay(Graphics& g, const GameScene& scene) {
  const WorldMap& world = *AppData::GetInstance().worldMap_;
  const Pixel offset = scene.camera.GetViewOffset();
  const auto placeOf = [offset](const WorldChip& chip) {
    return offset + Pixel{chip.drawX_, chip.drawY_};
  };
  const paint::Clip view(g, MapCamera::ViewRect());
  for (const WorldChip* chip : world.parentChips_) DrawIslandMarkers(g, *chip, placeOf(*chip));
  AppData::GetPlayer().heli_.DrawHeli(g, offset.x, offset.y, false);
  if (!scene.IsOnTop() || !scene.pointer.IsCursorShown()) return;

  const WorldChip* cursor = scene.GetCursorWorldChip();
  const WorldChip* parent =
      cursor && cursor->IsSelect(true) ? world.GetParentChip(cursor) : nullptr;
  if (parent) DrawIslandLabel(g, *parent->GetIsland(), placeOf(*parent));
  const Pixel pointer = offset + scene.camera.GetCursor();
  paint::Common(g, anim::com::MAP_POINTER, pointer.x, pointer.y, 0);
}

void DrawPlayerMarker(Graphics& g, int x, int y) {
  constexpr int kFaceFrame = 2;
  paint::Common(g, anim::com::NOTICE, x, y, kFaceFrame);
  const paint::Clip face(g, {x + 2, y + 2, 18, 15});
  AppData::GetPlayer().Draw(g, x + 12, y + 24, anim::body::WALK_RIGHT, 0);
}

void DrawCourseMarker(Graphics& g, int x, int y) {
  constexpr int kExploring = 6;
  paint::Common(g, anim::com::FEELING, x, y, kExploring);
}

}  // namespace game
