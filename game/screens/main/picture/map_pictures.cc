#include "game/screens/main/picture/map_pictures.h"

#include <algorithm>
#include <array>

#include "game/data/area.h"
#include "game/data/chip_model.h"
#include "game/island/human/human.h"
#include "game/island/player.h"
#include "game/screens/main/game_scene.h"
#include "game/screens/main/picture/sky.h"
#include "game/screens/main/rebuild_sign.h"
#include "game/screens/sub/paint.h"
#include "game/state/app_data.h"
#include "game/state/my_config.h"
#include "game/world/chart/world_map.h"
#include "game/world/map/map.h"
#include "game/world/vehicle/vehicle.h"

namespace game {
namespace {

/// Fills the view with what shows where there is no ground: by itself, the colour of the hour.
/// Pushes an image clip that keeps the ground inside it.
void BeginGround(Graphics& g, const MapCamera& camera,
                 std::array<int, 3> behind = Sky::GetBackColor()) {
  const Rect view = UnzoomedView(camera);
  const auto [red, green, blue] = behind;
  g.FillRect(view.X, view.Y, view.Width, view.Height, Graphics::GetColorOfRGB(red, green, blue));
  g.PushImageClip(view.X, view.Y, view.Width, view.Height);
}

void DrawSorted(Graphics& g) {
  AppData::GetInstance().Zsort(AppData::ZLIST_NORMAL);
  AppData::GetInstance().DrawZSortObjects(g, AppData::ZLIST_NORMAL);
}

void RegistPeople(const Map& map, Pixel offset) {
  for (const auto& people : AppData::GetInstance().humans_) {
    for (int index = 0; index < std::ssize(people); ++index) {
      Human& person = *people[index];
      if (person.map_ != &map || person.mapMoveMode_ != Human::MAP_MOVE_MODE_NONE) continue;
      person.RegistZSort(index, offset.x, offset.y);
    }
  }
}

const MapChip* ChipWhoseAreaGlows(const GameScene& scene) {
  const bool pointing = scene.pointer.IsCursorShown() || scene.pointer.IsPressed();
  return pointing && scene.state == GameForm::STATE_MAIN ? scene.pointer.GetCursorChip() : nullptr;
}

void DrawDepthChecks(Graphics& g) {
  for (const AppData::GameObject& object : AppData::GetInstance().depthCheck_) {
    const int color = object.type == AppData::GOBJTYPE_HUMAN     ? 0xFF0000
                      : object.type == AppData::GOBJTYPE_MAPCHIP ? 0x00FF00
                                                                 : 0x0000FF;
    paint::Fill(g, {object.x - 32, object.depth, 64, 1}, color);
  }
}

void DrawBuildingMark(Graphics& g, const MapChip& chip, Pixel offset) {
  if (chip.GetModel().CheckType(ChipModel::TYPE_DOJO) &&
      !AppData::GetPlayer().GetMaster(chip.GetAX(), chip.GetAY())) {
    paint::Game(g, anim::game::NO_MASTER, offset.x + chip.GetDrawX() + 6,
                offset.y + chip.GetDrawHeightY() - 12);
  }
  DrawRebuildSign(g, offset, chip);
}

void DrawAreaFigures(Graphics& g, const MapChip& gate, Pixel offset, int frame) {
  const Area* area = gate.GetArea();
  if (!area || area->IsHide() || area->searchEnd_ || !area->drawObject_) return;
  for (int figure = 0; figure < std::ssize(area->eventObj_); ++figure) {
    area->DrawObject(g, figure, offset.x + gate.GetDrawX() + Map::STEP_X,
                     offset.y + gate.GetDrawHeightY() + Map::STEP_Y, frame);
  }
}

void RegistTraveller(Pixel offset) {
  Human& traveller = *AppData::GetPlayer().human_;
  if (traveller.mapMoveMode_ == Human::MAP_MOVE_MODE_NONE) return;
  const auto& residents = AppData::GetInstance().humans_[Human::TYPE_RESIDENT];
  const auto place = std::ranges::find(residents, &traveller, &std::shared_ptr<Human>::get);
  traveller.RegistZSort(static_cast<int>(place - residents.begin()), offset.x, offset.y);
}

void RegistHelicopter(Pixel offset) {
  constexpr int kUnitsAPixel = 4096;
  const Helicopter& heli = AppData::GetPlayer().heli_;
  const WorldChip* below = AppData::GetInstance().worldMap_->GetAryMapChip(
      WorldMap::GetCellLocation(heli.heliPosX_ / kUnitsAPixel, heli.heliPosY_ / kUnitsAPixel));
  const int depth = below ? offset.y + below->drawY_ + below->height_ -
                                WorldMap::heightList.at(below->height_) + 5
                          : 0;
  AppData::GetInstance().InsertGameObject(AppData::ZLIST_NORMAL, AppData::GOBJTYPE_INVEST_HELI, 0,
                                          depth, 0, 0, offset.x, offset.y);
}

// In the player's own list, so this also changes who moves first in a tick. That is meant.
void SortVehiclesFromTheBack(std::vector<std::unique_ptr<Vehicle>>& vehicles) {
  const auto depth = [](const auto& vehicle) { return vehicle->map_.y + vehicle->map_.h; };
  for (size_t front = 0; front < vehicles.size(); ++front) {
    for (size_t back = vehicles.size() - 1; back > front; --back) {
      if (depth(vehicles[back]) < depth(vehicles[front]))
        std::swap(vehicles[front], vehicles[back]);
    }
  }
}

}  // namespace

Rect UnzoomedView(const MapCamera& camera) {
  return {MapCamera::VIEW_X, MapCamera::VIEW_Y, camera.GetGameWidth(), camera.GetGameHeight()};
}

void DrawLandAndPeople(Graphics& g, const GameScene& scene, Sky& sky) {
  const Player& player = AppData::GetPlayer();
  Map& map = player.GetCurrentMap();
  const Pixel offset = scene.camera.GetViewOffset();
  const Rect view = UnzoomedView(scene.camera);
  map.SetDrawArea(-offset.x, -offset.y, view.Width, view.Height);
  BeginGround(g, scene.camera);
  map.DrawOpenSea(g, offset.x, offset.y, view);
  map.DrawOffScreen(g, offset.x, offset.y);
  map.DrawFogInFront(g, offset.x, offset.y, view);
  g.PopImageClip();

  AppData::GetInstance().ClearZSortObjects(AppData::ZLIST_NORMAL);
  map.RegistZSort(offset.x, offset.y, ChipWhoseAreaGlows(scene));
  RegistPeople(map, offset);
  for (const auto& vehicle : player.tourVehicle_) vehicle->RegistMainZSort(offset.x, offset.y);
  AppData::GetInstance().RegistZSortEffect(offset.x, offset.y);
  DrawSorted(g);
  for (const auto& vehicle : player.tourVehicle_) vehicle->DrawMain(g, offset.x, offset.y);
  if (Config::DEBUG) DrawDepthChecks(g);

  sky.Draw(g, scene.camera.GetScale());
  map.DrawLight(g, offset.x, offset.y);
}

void DrawIslandMarks(Graphics& g, const GameScene& scene) {
  const Player& player = AppData::GetPlayer();
  const Map& map = player.GetCurrentMap();
  const Pixel offset = scene.camera.GetViewOffset();
  for (const auto& people : AppData::GetInstance().humans_) {
    for (const auto& person : people) {
      if (person->map_ == &map) person->DrawOpt(g, offset.x, offset.y);
    }
  }
  if (player.IsCurrentMapIsHome()) {
    for (const MapChip& chip : map.mapchips_) {
      if (chip.building_) DrawBuildingMark(g, chip, offset);
    }
  }
  for (const MapChip* gate : map.noLimitAreaParent_) DrawAreaFigures(g, *gate, offset, scene.frame);
  if (player.currentMapIndex_ == Player::MAP_HOME)
    AppData::GetInstance().DrawMainAreaEffect(g, offset.x, offset.y);
}

void DrawWorld(Graphics& g, const GameScene& scene, Sky& sky) {
  const WorldMap& world = *AppData::GetInstance().worldMap_;
  auto& vehicles = AppData::GetPlayer().tourVehicle_;
  const Pixel offset = scene.camera.GetViewOffset();
  BeginGround(g, scene.camera);
  world.DrawOpenSea(g, offset.x, offset.y, UnzoomedView(scene.camera));
  world.Draw(g, offset.x, offset.y, nullptr, true, false);
  g.PopImageClip();

  const WorldChip* cursor = scene.GetCursorWorldChip();
  AppData::GetInstance().ClearZSortObjects(AppData::ZLIST_NORMAL);
  world.Draw(g, offset.x, offset.y, cursor, false, world.GetParentChip(cursor) != nullptr);
  RegistTraveller(offset);
  RegistHelicopter(offset);
  for (const auto& vehicle : vehicles) vehicle->RegistMapZSort(offset.x, offset.y);
  DrawSorted(g);

  SortVehiclesFromTheBack(vehicles);
  for (const auto& vehicle : vehicles) vehicle->DrawMap(g, offset.x, offset.y);
  sky.Draw(g, scene.camera.GetScale());
}

void DrawShakenWorld(Graphics& g, const GameScene& scene, Sky& sky, Pixel shake) {
  const WorldMap& world = *AppData::GetInstance().worldMap_;
  const Pixel offset = scene.camera.GetViewOffset() + shake;
  constexpr std::array kDeepWater{31, 130, 203};  // into which one looks where the sea parts
  BeginGround(g, scene.camera, kDeepWater);
  world.DrawOpenSea(g, offset.x, offset.y, UnzoomedView(scene.camera));
  world.DrawAll(g, offset.x, offset.y);
  g.PopImageClip();
  sky.Draw(g, scene.camera.GetScale());
}

}  // namespace game
