#include "game/screens/main/input/state_keys.h"

#include "game/data/fix_event.h"
#include "game/island/human/human.h"
#include "game/island/player.h"
#include "game/screens/exploration/openers.h"
#include "game/screens/main/game_scene.h"
#include "game/screens/main/input/looking.h"
#include "game/screens/main/input/map_steering.h"
#include "game/state/app_data.h"
#include "game/world/chart/world_map.h"
#include "game/world/map/map.h"

namespace game {
namespace {

bool Pressed(Keys key) {
  return Canvas::GetInstance().CheckKeyPulse(key);
}

bool Repeats(Keys key) {
  return Canvas::GetInstance().CheckKeyRepeat(key);
}

bool BackPressed() {
  return AppData::IsPushSoftLabel(AppData::SOFT_MODORU);
}

void LeaveOnBack(GameScene& scene) {
  if (BackPressed()) scene.form.ChangeState(GameForm::STATE_MAIN);
}

void IslandKeys(GameScene& scene, MapSteering& steering) {
  const Pixel point = scene.pointer.GetDrugPos();
  UpdateFocus(scene, point, steering.MoveCursor());
  if (Pressed(Keys::Select)) OpenWhatIsPointedAt(scene);
}

void PlacingKeys(GameScene& scene, MapSteering& steering) {
  steering.MoveCursor();
  Construction& construction = scene.construction;
  MapChip* target = construction.Target();
  construction.EndEffectUnlessOn(target);
  if (!target || !Pressed(Keys::Select)) return LeaveOnBack(scene);
  if (scene.state == GameForm::STATE_BUILD) return construction.ConfirmBuilding(*target);
  construction.ConfirmDemolition(*target);
}

void RoadKeys(GameScene& scene, MapSteering& steering) {
  if (AppData::GetInstance().eventList_[EV_FIRST_BUILD_ROAD].ExeEvent()) return;
  steering.MoveCursor();
  if (Pressed(Keys::Select)) return scene.construction.ConfirmRoad();
  if (AppData::IsPushSoftLabel(AppData::SOFT_CANCEL)) return scene.construction.CancelRoad();
  LeaveOnBack(scene);
}

void SwapKeys(GameScene& scene, MapSteering& steering) {
  steering.MoveCursor();
  if (!Pressed(Keys::Select)) return LeaveOnBack(scene);
  if (MapChip* target = scene.pointer.GetCursorChip()) scene.construction.ConfirmSwap(*target);
}

void MapSelectionKeys(GameScene& scene, MapSteering& /*steering*/) {
  if (Repeats(Keys::Left)) {
    scene.selection.Move(-1);
  } else if (Repeats(Keys::Right) || AppData::IsPushSoftLabel(AppData::SOFT_MIGIHE)) {
    scene.selection.Move(1);
  }
  scene.selection.Apply(scene.camera);
  if (BackPressed() || Pressed(Keys::Up) || Pressed(Keys::Down) || Pressed(Keys::Select)) {
    scene.form.ChangeState(scene.ShowsWorldMap() ? GameForm::STATE_MAP : GameForm::STATE_MAIN);
  }
}

void LookHome(GameScene& scene) {
  Player& player = AppData::GetPlayer();
  player.currentMapIndex_ = Player::MAP_HOME;
  scene.form.ChangeState(GameForm::STATE_MAIN);
  scene.camera.SetCursor(Map::GetCellCenter(player.human_->home_));
}

void WorldMapKeys(GameScene& scene, MapSteering& steering) {
  steering.MoveCursor();
  if (Pressed(Keys::Select)) {
    WorldChip* island = AppData::GetInstance().worldMap_->GetParentChip(scene.GetCursorWorldChip());
    if (island && island->IsSelect(false)) scene.form.Push(CreateIslandInfo(*island));
  } else if (BackPressed()) {
    LookHome(scene);
  }
}

// By `GameForm::State`.
constexpr void (*kKeysOfState[])(GameScene&, MapSteering&) = {
    IslandKeys, PlacingKeys, PlacingKeys, MapSelectionKeys, WorldMapKeys, RoadKeys, SwapKeys};

}  // namespace

void HandleKeys(GameScene& scene, MapSteering& steering) {
  steering.MeasureFrame();
  kKeysOfState[scene.state](scene, steering);
}

}  // namespace game
