/*
 * Draws an island in layers. `DrawOffScreen` paints level water and beaches directly, while
 * `DrawOpenSea` and `DrawFogInFront` fill what surrounds the land. `RegistZSort` paints nothing
 * itself: it enters cliffs, buildings, fog and castaways into the game's depth list, with a depth
 * that follows from the cell's place on the ground. `DrawArea` and `MapChip::Draw` bypass that
 * list and paint at once, so there the order of the calls decides what covers what.
 */
#include <algorithm>

#include "framework/graphics/graphics.h"
#include "framework/resources/resource_manager.h"
#include "framework/resources/seb/seb.h"
#include "game/data/chip_model.h"
#include "game/island/building.h"
#include "game/numbers/interface_animations.h"
#include "game/state/app_data.h"
#include "game/util/sprite_pieces.h"
#include "game/world/map/map.h"

namespace game {
namespace {

// From a cell's unlifted origin, to which its height is added.
constexpr int kLiftingFogDepth = 8, kGroundDepth = 9, kRiverBankDepth = 10, kFogDepth = 13,
              kOverlayDepth = 14, kRailEndFogDepth = 75;
constexpr int kEdgeDrop = 14;
enum { kLowerLeftEdge, kLowerRightEdge };

/// One frame of an animation of the chips' or the game's archive.
struct Picture {
  // `id` matters only to the depth list; `Draw` does without it and knows just two archives, the
  // chips' and the game's.
  int archive, id, seb, frame;

  void Draw(Graphics& g, Pixel at) const {
    AppData& app = AppData::GetInstance();
    (archive == AppData::GOBJTYPE_MAPCHIP ? app.resChip_ : app.resGame_)
        ->DrawSeb(g, at.x, at.y, seb, frame);
  }
};

Picture OfModel(const ChipModel& model, int frame) {
  return {AppData::GOBJTYPE_MAPCHIP, model.id_, model.seb_, frame};
}
Picture OfGame(int seb, int frame, int id = -1) {
  return {AppData::GOBJTYPE_GAME, id, seb, frame};
}

Picture Top(const MapChip& chip) {
  return OfModel(chip.GetModel(), chip.GetFrame());
}

Picture Sea(int frame) {
  return OfModel(AppData::GetInstance().chipModel_[ChipModel::SEA_INDEX], frame);
}

// The model names another model that holds its cliffs, with one frame for each height: a cell of
// height 2 shows frame 2.
Picture Cliff(const MapChip& chip) {
  return OfModel(AppData::GetInstance().chipModel_[chip.GetModel().heightType_], chip.GetHeight());
}

// Only for a cell with a building site: all but plants read the progress from `building_`.
Picture Site(const MapChip& chip) {
  if (chip.GetModel().GetBuildType() == ChipModel::BUILD_TYPE_PLANT) {
    return OfGame(anim::game::PLANTING_SITE, 0);
  }
  return OfGame(anim::game::BUILDING_SITE, chip.building_->GetBuildFrame());
}

Picture UnexploredSide(const MapChip& chip) {
  return OfGame(anim::game::UNEXPLORED_SIDE, chip.GetHeight());
}
Picture Unexplored(const MapChip& chip) {
  return OfGame(anim::game::UNEXPLORED, 0, chip.GetModelID());
}

// The frame comes from the shared animation, so all cells of an area glow in step.
Picture Glow(const MapChip& chip) {
  const int seb = chip.areaParent_ ? anim::game::AREA_GATE : anim::game::AREA_GLOW;
  return {AppData::GOBJTYPE_GLOW, chip.GetModelID(), seb,
          GetSeb(*AppData::GetInstance().resGame_, seb).GetCurFrame()};
}

bool Is(const MapChip& chip, int type) {
  return chip.GetModel().CheckType(type);
}

// Ends as soon as `lifted_` leaves 0, not when the fog is gone: from 1 on, the ground is drawn
// along with the fading fog.
bool IsUnderFog(const MapChip& chip) {
  return chip.IsInUnexploredArea() && chip.lifted_ == 0;
}

// `viewArea_` must lie within the map, since its cells are taken without a check for missing ones.
// Its right and bottom bounds are exclusive.
void ForEachShown(const Map& map, auto visit) {
  const Rect& cells = map.viewArea_;
  for (int y = cells.Top(); y < cells.Bottom(); ++y) {
    for (int x = cells.Left(); x < cells.Right(); ++x) {
      const MapChip& chip = map.mapchips_.At({x, y});
      if (!chip.IsInHiddenArea()) visit(chip);
    }
  }
}

void DrawFlatGround(Graphics& g, const MapChip& chip, Pixel at, int wave) {
  if (chip.IsWater()) {
    Sea(chip.GetFrame() + wave).Draw(g, at);
  } else if (Is(chip, ChipModel::TYPE_BEACH)) {
    // The wave is added to the frame of the shape, so shape 8 at wave 2 shows frame 10. Sand away
    // from the water stays at frame 0.
    OfModel(chip.GetModel(), chip.GetFrame() + (chip.IsBeach() ? wave : 0)).Draw(g, at);
  }
}

/// Enters what stands up on one cell into the depth list.
class StandingCell {
 public:
  // The picture is lifted but the depth is not, so a high cell still sorts by where it stands.
  // With origin 0, a draw y of 100 and height 2, the depth starts at 102, and the top enters at
  // 111.
  StandingCell(const Map& map, const MapChip& chip, Pixel origin)
      : map_(map),
        chip_(chip),
        height_(chip.GetHeight()),
        at_{origin.x + chip.GetDrawX(), origin.y + chip.GetDrawY() - chip.GetLift()},
        depth_(origin.y + chip.GetDrawY() + height_) {}

  void Enter(bool glows) const {
    if (glows) Enter(Glow(chip_), kOverlayDepth);
    if (chip_.IsInUnexploredArea() && chip_.lifted_ < 255) EnterUnexplored();
    // Nothing below may show through fog that has not begun to lift; only the glow and the fog
    // itself have been entered by now.
    if (IsUnderFog(chip_)) return;
    if (chip_.building_ && chip_.building_->harvestIcon_ != -1) EnterHarvestIcon();
    // These are part of the flat ground, as are tracks that have not been opened.
    if (chip_.IsWater() || (height_ == 0 && Is(chip_, ChipModel::TYPE_BEACH))) return;
    if (ShowsCliff()) Enter(Cliff(chip_), kGroundDepth);
    EnterTop();
    if (chip_.GetAY() == 0 && Is(chip_, ChipModel::TYPE_RAIL_ROAD)) EnterFogOverRailEnd();
  }

 private:
  void Enter(const Picture& picture, int depth, Pixel offset = {}) const {
    // Clearness 0 is solid. A `lifted_` of 0 also means that no fog is lifting here, so it must
    // not count as wholly clear; from 1 to 255 the clearness falls from 254 to 0.
    Enter(picture, depth, offset, chip_.lifted_ == 0 ? 0 : 255 - chip_.lifted_);
  }
  void Enter(const Picture& picture, int depth, Pixel offset, int clearness) const {
    AppData::GetInstance().InsertGameObject(AppData::ZLIST_NORMAL, picture.archive, picture.id,
                                            depth_ + depth, picture.seb, picture.frame,
                                            at_.x + offset.x, at_.y + offset.y, clearness);
  }

  /// What stands up fades in over fog that lifts. The fog fades more slowly, or the sea behind it
  /// would shine through both.
  void EnterUnexplored() const {
    const int depth = IsUnderFog(chip_) ? kGroundDepth : kLiftingFogDepth;
    // Halfway, at 128, this gives 64 while the ground has 127: the fog is still three quarters
    // solid when the ground is half there.
    const int clearness = chip_.lifted_ * chip_.lifted_ / 255;
    if (height_ != 0) Enter(UnexploredSide(chip_), depth, {}, clearness);
    Enter(Unexplored(chip_), depth, {}, clearness);
  }

  void EnterHarvestIcon() const {
    // Packs model and icon into one number, which is unique as long as the icon stays below
    // `kIconsPerModel`.
    const int icon = chip_.GetModelID() * AppData::kIconsPerModel + chip_.building_->harvestIcon_;
    Enter({AppData::GOBJTYPE_HARVEST_ICON, icon, 0, 0}, kOverlayDepth, {Map::STEP_X, Map::STEP_Y});
  }

  /// Out of which trains come, and into which they go, where the railway leaves the map.
  void EnterFogOverRailEnd() const {
    constexpr int kRight = Map::STEP_X, kDown = Map::STEP_Y;
    // Four pieces from back to front, the last on the track's own cell. Each one's depth moves
    // with its offset, so the pieces sort among themselves like cells.
    for (const Pixel offset : {Pixel{0, -2 * kDown}, {-kRight, -kDown}, {kRight, -kDown}, {}}) {
      Enter(OfGame(anim::game::UNEXPLORED, 0), kRailEndFogDepth + offset.y, offset);
    }
  }

  // Only the two cells in front can hide a cliff, and one lower than this is enough to show it. A
  // null neighbour, beyond the edge or in a hidden area, counts as lower.
  bool ShowsCliff() const {
    const auto uncovers = [&](int dir) {
      const MapChip* front = map_.GetAryMapChip(chip_.GetCell() + direction::kSteps[dir]);
      return !front || front->GetHeight() < height_;
    };
    return height_ != 0 && (uncovers(direction::kRight) || uncovers(direction::kDown));
  }

  void EnterTop() const {
    if (chip_.IsBuildingSite()) {
      Enter(Site(chip_), kGroundDepth);
    } else if (Is(chip_, ChipModel::TYPE_RIVER)) {
      // The water moves with the common wave, one depth below the banks, which therefore cover its
      // rim.
      Enter(Sea(map_.seaAddFrame_), kGroundDepth);
      Enter(Top(chip_), kRiverBankDepth);
    } else if (!Is(chip_, ChipModel::TYPE_BEACH)) {
      Enter(Top(chip_), kGroundDepth);
    }
  }

  const Map& map_;
  const MapChip& chip_;
  // Must stay declared before `depth_`, whose initialiser reads it.
  const int height_;
  const Pixel at_;
  const int depth_;
};

void EnterFog(const Map::Fog& fog, Pixel origin) {
  const MapChip& chip = *fog.chip;
  const Pixel at = origin + Pixel{chip.GetDrawX(), chip.GetDrawY()};
  const int height = chip.GetHeight();
  // `drop` moves the picture but not the depth, so falling fog keeps its place in the order: above
  // ground and river banks, below the glow.
  AppData::GetInstance().InsertGameObject(
      AppData::ZLIST_NORMAL, AppData::GOBJTYPE_FOG, 0, at.y + height + kFogDepth, 0, height, at.x,
      at.y + fog.drop - chip.GetLift(), fog.opacity, fog.ground);
}

void EnterCastaway(const Map::Castaway& castaway, Pixel origin) {
  constexpr int kFound = 2, kWaiting = 3;
  const MapChip& gate = *castaway.gate;
  const Pixel at = origin + gate.GetCenter();
  AppData::GetInstance().InsertGameObject(
      AppData::ZLIST_NORMAL, AppData::GOBJTYPE_CASTAWAY, castaway.who, at.y + gate.GetHeight(), 0,
      IsUnderFog(gate) ? kWaiting : kFound, at.x, at.y - (gate.IsWater() ? 0 : gate.GetLift()));
}

// These take the cell's lifted origin.

void DrawUnexplored(Graphics& g, const MapChip& chip, Pixel at) {
  if (chip.GetHeight() != 0) UnexploredSide(chip).Draw(g, at);
  Unexplored(chip).Draw(g, at);
}

void DrawCliff(Graphics& g, const MapChip& chip, Pixel at) {
  if (chip.GetHeight() != 0) Cliff(chip).Draw(g, at);
}

void DrawTop(Graphics& g, const MapChip& chip, Pixel at, int wave) {
  if (Is(chip, ChipModel::TYPE_RIVER)) Sea(wave).Draw(g, at);
  Top(chip).Draw(g, at);
}

}  // namespace

void Map::DrawOffScreen(Graphics& g, int ofX, int ofY) {
  ForEachShown(*this, [&](const MapChip& chip) {
    if (IsUnderFog(chip)) return;
    const Pixel at{ofX + chip.GetDrawX(), ofY + chip.GetDrawY()};
    // Raised cells are left to `RegistZSort`, which can sort them behind what stands before them.
    if (chip.GetHeight() == 0) DrawFlatGround(g, chip, at, seaAddFrame_);
    const Pixel below = at + Pixel{0, kEdgeDrop};
    // The last row and the last column get an edge; the cell in the corner gets both.
    if (chip.GetAY() == GetHeightNum() - 1)
      OfGame(anim::game::MAP_EDGE, kLowerLeftEdge).Draw(g, below);
    if (chip.GetAX() == GetWidthNum() - 1)
      OfGame(anim::game::MAP_EDGE, kLowerRightEdge).Draw(g, below);
  });
}

void Map::DrawOpenSea(Graphics& g, int ofX, int ofY, const Rect& view) const {
  const int horizon = ofY + GetHorizon();
  // A horizon below the view would make the height negative: with the bottom at 480 and the
  // horizon at 500 it becomes 0, not -20.
  g.PushImageClip(view.X, horizon, view.Width, std::max(view.Bottom() - horizon, 0));
  const Rect shown(view.X - ofX, view.Y - ofY, view.Width, view.Height);
  ForEachCellIn(shown, {STEP_X, STEP_Y}, [&](Cell cell) {
    // Cells past the last column or row belong to `DrawFogInFront`, which skips exactly the
    // others. Cells before the first ones are sea, as are hidden and unexplored ones within the
    // map.
    if (cell.x >= GetWidthNum() || cell.y >= GetHeightNum()) return;
    const MapChip* chip = mapchips_.Find(cell);
    if (chip && chip->IsInPlainSight()) return;
    Sea(seaAddFrame_).Draw(g, Pixel{ofX, ofY} + GetIsometric(cell.x, cell.y));
  });
  g.PopImageClip();
}

void Map::DrawFogInFront(Graphics& g, int ofX, int ofY, const Rect& view) const {
  const int horizon = std::max(view.Y - ofY, GetHorizon() - CHIP_H);
  // In map pixels, reaching one cell height past the bottom of the view. With `ofY` 100, a view
  // from 0 to 480 and the horizon at 50, it runs from 21 to 409.
  const Rect shown(view.X - ofX, horizon, view.Width, view.Bottom() - ofY + CHIP_H - horizon);
  ForEachCellIn(shown, {STEP_X, STEP_Y}, [&](Cell cell) {
    if (cell.x < GetWidthNum() && cell.y < GetHeightNum()) return;
    OfGame(anim::game::UNEXPLORED, 0).Draw(g, Pixel{ofX, ofY} + GetIsometric(cell.x, cell.y));
  });
}

void Map::RegistZSort(int ofX, int ofY, const MapChip* cursor) {
  // An area is required, not just a cursor: on open land the id is -1, and every cell without an
  // area would match it and glow.
  const bool pointsAtArea =
      cursor && cursor->GetArea() && AppData::IsTopForm(AppData::GetInstance().frmGame_.get());
  ForEachShown(*this, [&](const MapChip& chip) {
    StandingCell(*this, chip, {ofX, ofY}).Enter(pointsAtArea && chip.areaID_ == cursor->areaID_);
  });
  for (const Fog& fog : fog_) EnterFog(fog, {ofX, ofY});
  if (castaway_) EnterCastaway(*castaway_, {ofX, ofY});
}

void Map::DrawArea(Graphics& g, const MapChip& par, int ofX, int ofY) const {
  for (const MapChip& chip : mapchips_) {
    if (chip.areaID_ != par.areaID_ || chip.IsInHiddenArea()) continue;
    // Relative to the unlifted origin of `par`, whose own lift is not taken off, so `par` itself
    // appears above `ofY` by its lift.
    const Pixel at{ofX + chip.GetDrawX() - par.GetDrawX(),
                   ofY + chip.GetDrawY() - par.GetDrawY() - chip.GetLift()};
    if (chip.IsInUnexploredArea()) {
      DrawUnexplored(g, chip, at);
      continue;
    }
    DrawCliff(g, chip, at);
    chip.IsBuildingSite() ? Site(chip).Draw(g, at) : DrawTop(g, chip, at, seaAddFrame_);
  }
}

void MapChip::Draw(Graphics& g, int ofX, int ofY, bool locked) const {
  const Pixel at{ofX, ofY - GetLift()};
  if (locked) return DrawUnexplored(g, *this, at);
  // Drawn whatever the neighbours' heights, as the cell stands alone here. The wave is 0, so
  // rivers keep still, and a building site shows the picture of its model.
  DrawCliff(g, *this, at);
  DrawTop(g, *this, at, 0);
}

}  // namespace game
