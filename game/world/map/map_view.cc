/*
 * Advances what moves on the map and works out which part of it is in view. Map::Updata moves the
 * waves first, then goes over the cells to count down rebuild offers and step the animations.
 * Map::UpdateMapChipView takes the bounds of the cells outside hidden areas, and Map::SetDrawArea
 * turns a rectangle of drawing positions into a range of cells.
 */
#include <algorithm>

#include "game/data/chip_model.h"
#include "game/island/building.h"
#include "game/numbers/rows.h"
#include "game/state/app_data.h"
#include "game/world/animations.h"
#include "game/world/extent.h"
#include "game/world/map/map.h"

namespace game {
namespace {

// Room for the camera around the cells' origins.
constexpr int kViewLeft = 60, kViewTop = 72, kViewWider = 210, kViewHigher = 174;
// Tall things reach into the view from cells outside it.
constexpr int kCellsBefore = 2, kCellsBehind = 3;

/// True at the tick at which it runs out.
bool CountDownToRebuild(Building& building) {
  // A wait of 5 gives true at the fifth call. It then stays at 0, so the same offer is not
  // announced again.
  return building.rebuild_ && building.rebuildWait_ > 0 && --building.rebuildWait_ == 0;
}

/// Frame 0 is the cold fireplace.
int CampFireFrame(int next) {
  return AppData::GetTimeZone() == AppData::TIME_ZONE_DAY_TIME ? 0 : std::max(next, 1);
}

void Animate(MapChip& chip, int frames, int wave) {
  const ChipModel& model = chip.GetModel();
  const int shown = model.CheckOriginalType(ChipModel::TYPE_PIRATE_SHIP) ? wave : chip.GetFrame();
  // The first remainder brings a frame beyond the count back into range. With 4 frames a fire at
  // night goes 1, 2, 3 and back to 1, as CampFireFrame lifts the 0 that follows 3.
  const int next = (shown % frames + 1) % frames;
  chip.SetFrame(model.id_ == row::chips::CAMP_FIRE ? CampFireFrame(next) : next);
}

}  // namespace

void Map::Updata() {
  if (AppData::CheckQuality()) MoveWaves();
  for (MapChip& chip : mapchips_) {
    Building* building = chip.building_.get();
    if (building && CountDownToRebuild(*building)) AnnounceRebuild(chip);
    const int frames = CountLoopFrames(building ? building->modelID_ : chip.modelId_);
    if (frames > 1) Animate(chip, frames, seaAddFrame_);
  }
}

// Remembered, because every cell asks in every tick and few have anything to show.
int Map::CountLoopFrames(int modelID) {
  // 0 stands for not counted yet; the resize below gives new entries that value and keeps the
  // others.
  if (AppData::CheckLength(loopFrames_, modelID) && loopFrames_[modelID] != 0) {
    return loopFrames_[modelID];
  }
  const AppData& app = AppData::GetInstance();
  const ChipModel& model = app.chipModel_[modelID];
  loopFrames_.resize(app.chipModel_.size());
  return loopFrames_[modelID] = model.IsNoAnimeModel() ? 1 : CountFrames(*app.resChip_, model.seb_);
}

void Map::MoveWaves() {
  seaFrame_ = (seaFrame_ + 1) % SEA_WAT;
  const int wave = seaFrame_ < SEA_WAT / 2 ? 1 : 0;
  if (wave != seaAddFrame_) seaDrawUpdata_ = true;
  seaAddFrame_ = wave;
}

void Map::UpdateMapChipView() {
  Extent origins;
  for (const MapChip& chip : mapchips_) {
    if (!chip.IsInHiddenArea()) origins.Include(chip.GetDrawX(), chip.GetDrawY());
  }
  const Rect span = origins.Span();
  // The added width and height include the left and top margins, which leaves 150 on the right and
  // 102 below.
  view_ = {span.X - kViewLeft, span.Y - kViewTop, span.Width + kViewWider,
           span.Height + kViewHigher};
  bbox_ = {span.X, span.Y, span.Width + CHIP_W, span.Height + CHIP_H};
}

void Map::SetDrawArea(int x, int y, int w, int h) {
  if (drawArea_ == Rect(x, y, w, h)) return;
  drawArea_ = Rect(x, y, w, h);
  const Rect near(x - CHIP_W, y - CHIP_H, w + 2 * CHIP_W + 1, h + 2 * CHIP_H + 1);
  Extent cells;
  for (const MapChip& chip : mapchips_) {
    if (near.Contains(chip.GetDrawX(), chip.GetDrawY()) && !chip.IsInHiddenArea()) {
      cells.Include(chip.GetAX(), chip.GetAY());
    }
  }
  viewArea_ = Rect();
  if (cells.IsEmpty()) return;
  const Rect span = cells.Span();
  // If column 5 is the lowest one found, the range begins at 3; from column 1 it is held at 0.
  viewArea_.SetLeft(std::max(span.X - kCellsBefore, 0));
  viewArea_.SetTop(std::max(span.Y - kCellsBefore, 0));
  viewArea_.SetRight(std::min(span.Right() + 1 + kCellsBehind, GetWidthNum()));
  viewArea_.SetBottom(std::min(span.Bottom() + 1 + kCellsBehind, GetHeightNum()));
}

}  // namespace game
