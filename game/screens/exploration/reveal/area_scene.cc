/*
 * Leads the camera to an area and back around the animation of a derived screen: change the map
 * under a black-out if another is shown, zoom to 100, slide to the gate, play, and zoom back. Each
 * step goes on through Enter, which restarts the frame count. Map, gate and cells are looked up
 * only after the zoom, so derived code may use them from Approach on, and the map in Skip as well.
 */
#include "game/screens/exploration/reveal/area_scene.h"

#include "game/island/player.h"
#include "game/screens/exploration/motion.h"
#include "game/screens/main/game_form.h"
#include "game/screens/sub/paint.h"
#include "game/world/map/map.h"

namespace game {
namespace {

constexpr int kZoomFrames = 20, kSlideFrames = 40, kSlideAndRestFrames = 60;

MapCamera& Camera() {
  return GameForm::Current().Camera();
}

}  // namespace

void AreaScene::Init() {
  formerSlot_ = GetPlayer().currentMapIndex_;
  formerScale_ = Camera().scale_;
  const bool inView =
      GetPlayer().GetCurrentMap().id_ == mapID_ && Camera().mode_ == GameForm::MODE_MAIN;
  if (inView) return;
  blackOut_.Start();
  Enter(Stage::kChangingMap);
}

// A loaded map is preferred, whichever slot it is in; otherwise a new one takes the place of
// whatever the temporary slot held.
int AreaScene::FindOrLoadMap() const {
  Player& player = GetPlayer();
  for (int slot = 0; slot < Player::MAP_END; ++slot) {
    if (const Map* map = player.GetMap(slot); map && map->id_ == mapID_) return slot;
  }
  player.map_[Player::MAP_TMP] = Map::CreateMap(mapID_, /*createBuild=*/false);
  return Player::MAP_TMP;
}

void AreaScene::Enter(Stage stage) {
  stage_ = stage;
  stageFrame_ = 0;
}

void AreaScene::Update() {
  switch (stage_) {
    case Stage::kChangingMap:
      return ChangeMap();
    case Stage::kZooming:
      return ZoomIn();
    case Stage::kSliding:
      return Slide();
    case Stage::kPlaying:
    case Stage::kWaiting:
      return Animate();
    case Stage::kZoomingBack:
      return ZoomBack();
  }
}

void AreaScene::ChangeMap() {
  blackOut_.Advance([this] { ShowMap(FindOrLoadMap()); });
  if (!blackOut_.IsRunning()) Enter(Stage::kZooming);
}

void AreaScene::ShowMap(int slot) {
  GetPlayer().currentMapIndex_ = slot;
  GameForm& game = GameForm::Current();
  game.ChangeState(GameForm::STATE_MAIN);
  const Pixel cursor = GetPlayer().GetCursor();
  game.SetCursor(cursor.x, cursor.y, /*limit=*/false);
  game.RefreshTopBar();
}

// Eases from the scale of the moment, not from the first one, for 20 calls; the 21st changes
// nothing and answers false.
bool AreaScene::ZoomTo(int scale) {
  if (++stageFrame_ > kZoomFrames) return false;
  Camera().SetScale(Graph::Easing(Camera().scale_, scale, kZoomFrames, stageFrame_, 100));
  return true;
}

void AreaScene::ZoomIn() {
  if (ZoomTo(100)) return;
  map_ = &GetPlayer().GetCurrentMap();
  gate_ = map_->GetAreaParent(&area_, /*noLimit=*/true);
  for (MapChip* chip : map_->GetAreChips(gate_)) pieces_.push_back({chip});
  // NumberTurns needs at least one cell, so an empty area must not get as far as Begin.
  if (pieces_.empty()) return Skip();
  slideStart_ = GetPlayer().GetCursor();
  Enter(Stage::kSliding);
  Approach();
}

void AreaScene::Slide() {
  const Pixel cursor = EaseOut(slideStart_, gate_->GetCenter(), kSlideFrames, ++stageFrame_);
  Camera().SetCursor(cursor.x, cursor.y, /*limit=*/false);
  if (stageFrame_ < kSlideAndRestFrames) return;
  Enter(Stage::kPlaying);
  Begin();
}

// When the zoom is as it was, the screen closes in the same update; otherwise ZoomBack closes it
// after its 20 steps. Leave runs once either way.
void AreaScene::End() {
  Enter(Stage::kZoomingBack);
  if (Camera().scale_ != formerScale_) return;
  Leave();
  Close();
}

void AreaScene::ZoomBack() {
  if (ZoomTo(formerScale_)) return;
  Leave();
  Close();
}

Pixel AreaScene::GetGateTop() const {
  return {gate_->GetDrawX() + Map::STEP_X, gate_->GetDrawHeightY() + Map::STEP_Y};
}

void AreaScene::Draw(Graphics& g) {
  if (stage_ == Stage::kPlaying) {
    const paint::Clip clip(g, MapCamera::ViewRect());
    DrawAbove(g, Camera().GetViewOffset());
  }
  blackOut_.Draw(g);
}

}  // namespace game
