#include "game/screens/main/game_scene.h"

#include "game/state/app_data.h"
#include "game/world/chart/world_map.h"

namespace game {

bool GameScene::IsOnTop() const {
  return AppData::IsTopForm(&form);
}

WorldChip* GameScene::GetCursorWorldChip() const {
  return AppData::GetInstance().worldMap_->GetAryMapChip(
      WorldMap::GetCellLocation(camera.mapCursorX_, camera.mapCursorY_));
}

}  // namespace game
