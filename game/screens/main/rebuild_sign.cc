#include "game/screens/main/rebuild_sign.h"

#include <ranges>

#include "framework/resources/resource_manager.h"
#include "framework/resources/seb/seb.h"
#include "game/island/building.h"
#include "game/island/player.h"
#include "game/numbers/interface_animations.h"
#include "game/screens/sub/paint.h"
#include "game/state/app_data.h"
#include "game/util/sprite_pieces.h"
#include "game/world/map/map.h"

namespace game {
namespace {

enum SignFrame { kCanBeRebuilt, kFellBack };

Pixel SignOrigin(const MapChip& chip) {
  return {chip.GetDrawX() + Map::STEP_X, chip.GetDrawHeightY()};
}

}  // namespace

void DrawRebuildSign(Graphics& g, Pixel viewOffset, const MapChip& chip) {
  Building& building = *chip.building_;
  const Pixel origin = viewOffset + SignOrigin(chip);
  if (building.rebuildOk_) {
    paint::Game(g, anim::game::REBUILD_MARK, origin.x, origin.y, kCanBeRebuilt);
  } else if (building.downGradeFrame_ > 0) {
    paint::Game(g, anim::game::REBUILD_MARK, origin.x, origin.y - building.downGradeFrame_-- / 2,
                kFellBack);
  }
}

const MapChip* GetSignedChipAt(Pixel point) {
  const Player& player = AppData::GetPlayer();
  if (!player.IsCurrentMapIsHome()) return nullptr;
  const Rect sign =
      GetSeb(*AppData::GetInstance().resGame_, anim::game::REBUILD_MARK).GetBRect(kCanBeRebuilt);
  // Where hills bring signs together, the one drawn last is seen.
  for (const MapChip& chip : player.GetCurrentMap().mapchips_ | std::views::reverse) {
    const Pixel off = point - SignOrigin(chip);
    if (chip.building_ && chip.building_->rebuildOk_ && sign.Contains(off.x, off.y)) return &chip;
  }
  return nullptr;
}

}  // namespace game
