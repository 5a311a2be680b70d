#include "game/screens/main/picture/cursor_picture.h"

#include "framework/resources/resource_manager.h"
#include "framework/resources/seb/seb.h"
#include "framework/util/math/graph.h"
#include "game/data/chip_model.h"
#include "game/island/building.h"
#include "game/island/human/human.h"
#include "game/island/player.h"
#include "game/screens/main/area_pins.h"
#include "game/screens/main/game_scene.h"
#include "game/screens/main/input/hit_tests.h"
#include "game/screens/main/input/looking.h"
#include "game/screens/sub/paint.h"
#include "game/state/app_data.h"
#include "game/util/sprite_pieces.h"
#include "game/world/map/map.h"

namespace game {
namespace {

constexpr int kBlinkPaints = 20, kUpdatesAFrame = 8;
constexpr Cell kAround[] = {{-1, -1}, {0, -1}, {1, -1}, {-1, 0}, {1, 0}, {-1, 1}, {0, 1}, {1, 1}};

}  // namespace

void CursorPicture::Draw(Graphics& g) {
  const MapChip* chip = scene_.pointer.GetCursorChip();
  if (chip && scene_.IsBuildState()) {
    blink_ = (blink_ + 1) % kBlinkPaints;
    if (blink_ < kBlinkPaints / 2) DrawGhost(g, *chip);
    if (scene_.state == GameForm::STATE_BUILD) DrawStock(g, *chip);
  }
  if (scene_.IsBuildState()) {
    for (const MapChip* road : scene_.construction.GetBuildRoadList()) Glow(g, *road);
  }

  const bool behindSmoke = scene_.state == GameForm::STATE_DESTRUCT &&
                           AppData::GetInstance().SearchEffect(AppData::EFF_TYPE_DESTRUCT);
  if (scene_.IsOnTop() && !behindSmoke) {
    if (chip && !scene_.Focus()) DrawCellCursor(g, *chip);
    DrawPointer(g, chip);
  }
  if (scene_.state == GameForm::STATE_MAIN) {
    DrawAreaPins(g, scene_.camera.GetViewOffset(), scene_.pointer.IsShown() ? chip : nullptr);
  }
  DrawFocus(g);
}

Pixel CursorPicture::CornerOf(const MapChip& chip) const {
  return scene_.camera.GetViewOffset() + Pixel{chip.GetDrawX(), chip.GetDrawHeightY()};
}

void CursorPicture::Glow(Graphics& g, const MapChip& chip) const {
  const Pixel corner = CornerOf(chip);
  paint::Game(g, anim::game::AREA_GLOW, corner.x, corner.y,
              scene_.construction.HasRoadStart() ? 0 : paint::kRunningFrame);
}

void CursorPicture::DrawGhost(Graphics& g, const MapChip& chip) const {
  const Pixel corner = CornerOf(chip);
  if (const MapChip* picked = scene_.construction.Picked()) {
    picked->GetModel().Draw(g, corner.x, corner.y);
  }
  if (scene_.state != GameForm::STATE_BUILD) return;
  const ChipModel& model = scene_.construction.Model();
  model.Draw(g, corner.x, corner.y);
  DrawGoodPlaces(g, chip, model);
  GameForm::DrawNoHouseInfo(g, model, corner.x + 6, corner.y - 22);
}

// People work in the cells round their homes.
void CursorPicture::DrawGoodPlaces(Graphics& g, const MapChip& chip, const ChipModel& model) const {
  if (model.IsHouseChip()) {
    for (const Cell step : kAround) {
      const MapChip* near =
          AppData::GetPlayer().GetCurrentMap().GetAryMapChip(chip.GetCell() + step);
      if (near) Glow(g, *near);
    }
  }
  const bool dojo = model.CheckType(ChipModel::TYPE_DOJO);
  if (dojo || model.IsExHarvestChip() || model.CheckType(ChipModel::TYPE_MINE)) {
    DrawPlacesNearHomes(g, Human::TYPE_ENEMY, model);
  }
  if (dojo) DrawPlacesNearHomes(g, Human::TYPE_RESIDENT, model);
}

void CursorPicture::DrawPlacesNearHomes(Graphics& g, int kindOfPerson,
                                        const ChipModel& model) const {
  for (const auto& person : AppData::GetInstance().humans_[kindOfPerson]) {
    if (!person->HasHome()) continue;
    for (const Cell step : kAround) {
      const MapChip* near =
          AppData::GetPlayer().GetCurrentMap().GetAryMapChip(person->home_ + step);
      if (!near || !near->building_ || !near->CheckBuild(&model)) continue;
      if (near->building_->IsEmptyHouse() || !near->building_->GetHouseHuman()) Glow(g, *near);
    }
  }
}

void CursorPicture::DrawStock(Graphics& g, const MapChip& chip) const {
  const ChipModel& model = scene_.construction.Model();
  if (!model.IsCounted()) return;
  const Pixel corner = CornerOf(chip);
  AppData::DrawNumImage(g, anim::com::DIGITS_POINTS, u":", model.num_, {}, corner.x + 71,
                        corner.y - 14, 2, paint::kRight);
}

void CursorPicture::DrawCellCursor(Graphics& g, const MapChip& chip) const {
  const Pixel corner = CornerOf(chip);
  const int beat = scene_.loopCounter / kUpdatesAFrame;
  if (scene_.state == GameForm::STATE_DESTRUCT) {
    const bool line = scene_.construction.HasRoadStart();
    if (line) DrawPulse(g, anim::game::DEMOLISH_CURSOR, 0, corner);
    if (line || beat % 2 == 0) paint::Game(g, anim::game::DEMOLISH_CURSOR, corner.x, corner.y, 0);
    return;
  }
  const bool looking = scene_.state == GameForm::STATE_MAIN && scene_.pointer.IsShown();
  if (!looking && !scene_.IsBuildState()) return;
  const int frame =
      beat % GetSeb(*AppData::GetInstance().resGame_, anim::game::CELL_CURSOR).GetMaxFrame();
  paint::Game(g, anim::game::CELL_CURSOR, corner.x, corner.y, frame);
  if (!looking) DrawPulse(g, anim::game::CELL_CURSOR, frame, corner);
  if (scene_.state == GameForm::STATE_REPLACE) {
    paint::Common(g, anim::com::SWAP_MARK, corner.x + 18, corner.y - 20);
  }
}

// A copy that grows and fades says that the cursor can be taken hold of.
void CursorPicture::DrawPulse(Graphics& g, int animation, int frame, Pixel corner) const {
  Seb& cursor = GetSeb(*AppData::GetInstance().resGame_, animation);
  const Sprite sprite = cursor.GetSprite(frame, 0);
  const int age = (blink_ + 14) % kBlinkPaints, percent = 110 + 2 * age;
  const int width = sprite.W() * percent / 100, height = sprite.H() * percent / 100;
  const paint::Opacity fading(g, Graph::Easing(paint::Opacity::kHalf, 0, kBlinkPaints, age, 0));
  AppData::DrawSebScale(g, corner.x - (width - sprite.W()) / 2,
                        corner.y - (height - sprite.H()) / 2, cursor, frame, width, height);
}

void CursorPicture::DrawPointer(Graphics& g, const MapChip* chip) const {
  if (!scene_.pointer.IsShown() || scene_.fade.IsRunning()) return;
  if (scene_.pursuing && scene_.Focus()) return;
  const Pixel at = scene_.camera.GetViewOffset() + scene_.pointer.GetDrugPos();
  paint::Common(g, anim::com::MAP_POINTER, at.x, at.y, IsRefused(chip) ? 1 : 0);
}

bool CursorPicture::IsRefused(const MapChip* chip) const {
  const Construction& construction = scene_.construction;
  if (scene_.state == GameForm::STATE_REPLACE) {
    if (!chip) return true;
    const MapChip* picked = construction.Picked();
    return picked ? !AreSwappable(*picked, *chip) : !IsPickable(*chip);
  }
  const bool building = scene_.state == GameForm::STATE_BUILD && !construction.IsEffectRunning();
  if (!building && scene_.state != GameForm::STATE_DESTRUCT) return false;
  return !construction.Target() || !chip->CheckSearchEnd();
}

void CursorPicture::DrawFocus(Graphics& g) const {
  const Human* person = scene_.Focus();
  if (!person) return;
  const Pixel foot = scene_.camera.GetViewOffset() + FootOf(*person);
  if (!IsIdleAbroad(*person)) return paint::Common(g, anim::com::HAND_DOWN, foot.x, foot.y - 30);
  paint::Game(g, anim::game::VIEW_ICON, foot.x - 12, foot.y - 54 + scene_.frame / 12 % 3,
              MapSelection::kHomeIsland);
}

}  // namespace game
