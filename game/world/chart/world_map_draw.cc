/*
 * Draws the sea chart, either straight into a Graphics or by way of AppData's depth list, where
 * cells are sorted among other objects. Draw splits the work: its offscreen pass paints water and
 * flat land through DrawIfFlat, the other pass enters raised, tall and track cells through
 * EnterIfStanding. The two conditions mirror each other, so a change to one needs a matching
 * change in the other. DrawAll and DrawIslandGroup paint sea and land directly, sea first. Draw
 * and DrawAll skip hidden islands, whose place DrawOpenSea fills with water.
 */
#include "framework/graphics/drawing_scopes.h"
#include "framework/resources/resource_manager.h"
#include "framework/resources/seb/seb.h"
#include "game/data/island.h"
#include "game/data/world_chip_model.h"
#include "game/island/player.h"
#include "game/numbers/interface_animations.h"
#include "game/numbers/world_animations.h"
#include "game/state/app_data.h"
#include "game/util/sprite_pieces.h"
#include "game/world/chart/world_map.h"

namespace game {
namespace {

// From a cell's unlifted origin, to which its height is added.
constexpr int kLandDepth = 4, kGlowDepth = 9, kTrackDepth = 12;

// Besides real water, this covers an island's water that is still hidden, and roads and railways
// until the player has the flag for them.
bool ShowsAsSea(const WorldChip& chip) {
  const WorldChipModel& model = *chip.GetModel();
  const Island* island = chip.GetIsland();
  const Player& player = AppData::GetPlayer();
  return model.sea_ || (island && island->IsHideSea()) ||
         (model.road_ && !player.CheckEventFlag(Player::FLAG_ROAD_OK)) ||
         (model.railroad_ && !player.CheckEventFlag(Player::FLAG_RAIL_ROAD_OK));
}

bool IsTrack(const WorldChipModel& model) {
  return model.road_ || model.railroad_;
}

/// How much of its picture stands above that of a flat cell.
int Tallness(const WorldChipModel& model) {
  const Rect box = GetSeb(*AppData::GetInstance().resWorldChip_, model.seb_).GetBRect();
  return box.Height - box.Y - WorldMap::CHIP_H;
}

void DrawPicture(Graphics& g, Pixel at, int seb, int frame = 0) {
  AppData::GetInstance().resWorldChip_->DrawSeb(g, at.x, at.y, seb, frame);
}

void DrawSea(Graphics& g, Pixel at) {
  DrawPicture(g, at, AppData::GetInstance().worldChipModelList_[WorldChipModel::SEA_INDEX].seb_);
}

void DrawLand(Graphics& g, const WorldChip& chip, Pixel at, int frame) {
  at.y -= chip.GetLift();
  // The height picks the frame of the block. It goes under the land's picture, and both are lifted
  // alike.
  if (chip.height_ != 0) DrawPicture(g, at, anim::worldchip::BLOCK, chip.height_);
  DrawPicture(g, at, chip.GetModel()->seb_, frame);
}

void DrawIfFlat(Graphics& g, const WorldChip& chip, Pixel at) {
  const WorldChipModel& model = *chip.GetModel();
  if (ShowsAsSea(chip)) {
    DrawSea(g, at);
  } else if (chip.height_ == 0 && !IsTrack(model) && Tallness(model) == 0) {
    DrawPicture(g, at, model.seb_);
  }
}

void Enter(const WorldChip& chip, Pixel at, int depth, int type, int id, int seb, int frame) {
  // Sorted by the unlifted position but drawn at the lifted one, so height doesn't push a cell
  // behind its neighbours. Land of height 3 at y 50 sorts at 50 + 3 + 4 = 57 and is drawn at 50 -
  // 6 = 44.
  AppData::GetInstance().InsertGameObject(AppData::ZLIST_NORMAL, type, id,
                                          at.y + chip.height_ + depth, seb, frame, at.x,
                                          at.y - chip.GetLift());
}

void EnterIfStanding(const WorldChip& chip, Pixel at) {
  if (ShowsAsSea(chip)) return;
  constexpr int kType = AppData::GOBJTYPE_WORLD_CHIP;
  const WorldChipModel& model = *chip.GetModel();
  const bool raised = chip.height_ != 0;
  if (raised) Enter(chip, at, kLandDepth, kType, 0, anim::worldchip::BLOCK, chip.height_);
  // A level track gets depth 12, past the glow's 9, while a raised one keeps the 4 of land.
  if (!raised && IsTrack(model)) {
    Enter(chip, at, kTrackDepth, kType, model.id_, model.seb_, 0);
  } else if (raised || Tallness(model) > 0) {
    Enter(chip, at, kLandDepth, kType, model.id_, model.seb_, 0);
  }
}

void EnterGlow(const WorldChip& chip, Pixel at) {
  const int seb = chip.areaParent_ ? anim::game::ISLAND_GATE : anim::game::ISLAND_GLOW;
  const int frame = GetSeb(*AppData::GetInstance().resGame_, seb).GetCurFrame();
  Enter(chip, at, kGlowDepth, AppData::GOBJTYPE_GLOW, 0, seb, frame);
}

}  // namespace

void WorldMap::DrawOpenSea(Graphics& g, int ofX, int ofY, const Rect& view) const {
  // From the caller's coordinates to the chart's, in which ForEachCellIn() counts: with ofX at
  // -100, a view that begins at 0 begins at 100 on the chart.
  const Rect shown(view.X - ofX, view.Y - ofY, view.Width, view.Height);
  ForEachCellIn(shown, {STEP_X, STEP_Y}, [&](Cell cell) {
    const WorldChip* chip = mapchips_.Find(cell);
    // Only cells that the chart itself draws are left out. Beyond its edge Find() gives null, and
    // water is drawn there too.
    if (chip && !chip->IsOnHiddenIsland()) return;
    DrawSea(g, Pixel{ofX, ofY} + GetIsometric(cell.x, cell.y));
  });
}

void WorldMap::Draw(Graphics& g, int ofX, int ofY, const WorldChip* cursor, bool offscreen,
                    bool parentArea) const {
  // IsSelect() is false on the open sea. Without it, a cursor there would match the -1 of all open
  // water and make it glow.
  const bool glows = parentArea && cursor && cursor->IsSelect(/*seaCheck=*/false);
  for (const WorldChip& chip : mapchips_) {
    if (chip.IsOnHiddenIsland()) continue;
    const Pixel at{ofX + chip.drawX_, ofY + chip.drawY_};
    if (offscreen) {
      DrawIfFlat(g, chip, at);
      continue;
    }
    EnterIfStanding(chip, at);
    // The island's water glows as well, though EnterIfStanding() enters nothing for it.
    if (glows && chip.islandID_ == cursor->islandID_) EnterGlow(chip, at);
  }
}

void WorldMap::DrawAll(Graphics& g, int ofX, int ofY) const {
  for (const bool sea : {true, false}) {  // beaches lay their surf on the sea round them
    for (const WorldChip& chip : mapchips_) {
      if (chip.IsOnHiddenIsland() || ShowsAsSea(chip) != sea) continue;
      // One scope for each cell, so that the clip of an appearing island doesn't reach the next
      // cell.
      const StateScope state(g);
      if (const std::optional<Rect>& clip = chip.clip_) {
        g.PushClipEnable(true);  // layers begin unclipped
        g.PushClip(ofX + clip->X, ofY + clip->Y, clip->Width, clip->Height);
      }
      const Pixel at{ofX + chip.drawX_, ofY + chip.drawY_};
      sea ? DrawSea(g, at) : DrawLand(g, chip, at, chip.height_);
    }
  }
}

void WorldMap::DrawIslandGroup(Graphics& g, const WorldChip& par, int ofX, int ofY,
                               const Rect& view) const {
  // Where the chart's origin must lie for `par` to land on (ofX, ofY): with drawX_ 60 and ofX 200
  // it is 140.
  const Pixel origin{ofX - par.drawX_, ofY - par.drawY_};
  const Rect shown(view.X - origin.x, view.Y - origin.y, view.Width, view.Height);
  ForEachCellIn(shown, {STEP_X, STEP_Y},
                [&](Cell cell) { DrawSea(g, origin + GetIsometric(cell.x, cell.y)); });
  for (const WorldChip& chip : mapchips_) {
    // Asks the model alone, not ShowsAsSea(), so the player's flags don't change this picture. The
    // sea is already painted below.
    if (chip.islandID_ != par.islandID_ || chip.GetModel()->sea_) continue;
    DrawLand(g, chip, origin + Pixel{chip.drawX_, chip.drawY_}, 0);
  }
}

}  // namespace game
