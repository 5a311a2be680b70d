#include <algorithm>
#include <cstdlib>
#include <optional>
#include <ranges>

#include "framework/graphics/graphics.h"
#include "framework/settings/config.h"
#include "game/data/character.h"
#include "game/data/chip_model.h"
#include "game/data/enemy.h"
#include "game/data/harvest.h"
#include "game/data/vehicle_model.h"
#include "game/data/world_chip_model.h"
#include "game/island/human/command_steps.h"
#include "game/island/human/human.h"
#include "game/island/human/poses.h"
#include "game/island/player.h"
#include "game/numbers/rows.h"
#include "game/numbers/world_animations.h"
#include "game/state/app_data.h"
#include "game/world/chart/world_map.h"
#include "game/world/map/map.h"
#include "javalib/jstring.h"

namespace game {
namespace {

using enum HumanScript::Opcode;

constexpr int kTrailLife = 5;
constexpr int kOpacityPerLife = 40;

bool IsOnRaft(const Human& human) {
  if (!human.CheckSailing()) {
    return std::abs(human.drawH_ / Human::kHeightUnit) <= 1 && human.CheckOnSea();
  }
  const Cell cell = WorldMap::GetCellLocation(human.x_, human.y_);
  const WorldChip* chip = AppData::GetInstance().worldMap_->GetAryMapChip(cell);
  return chip && chip->GetModel()->sea_;
}

/// None unless a flight is the command at hand.
std::optional<int> FlightHeight(const Human& human) {
  switch (human.script_.HeadOpcode()) {
    case SCR_BALLOON_FLOAT_TO_MOVE:
    case SCR_VELMOMAN_FLOAT_TO_MOVE:
    case SCR_MAP_MOVE_BALLOON:
    case SCR_BALLOON_ARRIVE_DOWN: {
      const auto [x, y, step, counter, height] = human.script_.Head()->Arguments<5>();
      return height;
    }
    default:
      return std::nullopt;
  }
}

void DrawInBalloon(Graphics& g, const Human& rider, Pixel at, int height) {
  const VehicleModel& balloon = AppData::GetInstance().vehicleList_[row::vehicles::BALLOON];
  balloon.DrawMain(g, at.x, at.y, height, 0, Human::DIR_UP);
  // Only what shows above the rim of the basket.
  g.SetImageClip(at.x - 12, at.y - height - 28, 24, 20);
  rider.GetCharacter()->Draw(g, at.x, at.y - height, anim::body::WALK_RIGHT, 0);
  g.ClearImageClip();
}

void DrawSuit(Graphics& g, const Human::AfterImage& image) {
  const VehicleModel& suit = AppData::GetInstance().vehicleList_[row::vehicles::FLYING_SUIT];
  image.onWorldMap ? suit.DrawMap(g, image.at.x, image.at.y, image.height, 0, image.dir)
                   : suit.DrawMain(g, image.at.x, image.at.y, image.height, 0, image.dir);
}

void DrawFadingTrail(Graphics& g, std::vector<Human::AfterImage>& trail, bool onWorldMap) {
  for (Human::AfterImage& image : trail) --image.life;
  std::erase_if(
      trail, [&](const auto& image) { return image.life <= 0 || image.onWorldMap != onWorldMap; });
  for (const Human::AfterImage& image : trail | std::views::reverse) {
    const int opacity = image.life * kOpacityPerLife;
    g.SetRenderMode(Graphics::OP_ADD, opacity, 255 - opacity);
    DrawSuit(g, image);
  }
  g.SetRenderMode();
}

void DrawInSuit(Graphics& g, Human& flyer, Pixel at) {
  const Human::AfterImage now{.at = at,
                              .height = FlightHeight(flyer).value_or(Human::kFlyingHeight),
                              .dir = flyer.dir_,
                              .life = kTrailLife,
                              .onWorldMap = flyer.script_.HeadOpcode() == SCR_MAP_MOVE_BALLOON};
  DrawFadingTrail(g, flyer.velmomanTrack_, now.onWorldMap);
  DrawSuit(g, now);
  flyer.velmomanTrack_.push_back(now);
}

bool IsIndoors(const Human& human) {
  switch (human.script_.HeadOpcode()) {
    case SCR_VISIT_ACTION:
    case SCR_VISIT_HOTEL:
    case SCR_REST_HOUSE:
    case SCR_ENEMY_REST_HEAL:
      return true;
    case SCR_DOJO: {
      const auto [step] = human.script_.Head()->Arguments<1>();
      return step == commands::dojo_step::kTrain;
    }
    default:
      return false;
  }
}

bool IsHiddenByBuilding(const Human& human) {
  const MapChip* chip = IsIndoors(human) ? human.GetUnderChip() : nullptr;
  return chip && chip->GetModel().inHide_;
}

void DrawCarriedHarvest(Graphics& g, const Human& carrier, Pixel foot, int seb) {
  if (carrier.job_.carriedHarvest == -1) return;
  const bool toTheLeft = carrier.dir_ == Human::DIR_LEFT || carrier.dir_ == Human::DIR_DOWN;
  Pixel at = foot + Pixel{toTheLeft ? -6 : 6, -4};
  if (seb == anim::body::HAND_OVER) at = at - Pixel{4, 2};
  AppData::GetInstance().harvestList_[carrier.job_.carriedHarvest].DrawCenterIcon(g, at.x, at.y);
}

void DrawState(Graphics& g, const Human& guest, Pixel at) {
  g.SetColor(255, 0, 0);
  g.DrawString(JString::ValueOf(guest.state_), at.x, at.y - 20);
}

void DrawPerson(Graphics& g, const Human& person, Pixel at) {
  const auto [seb, frame] = person.GetDrawInfo();
  const bool facesAway = person.dir_ == Human::DIR_LEFT || person.dir_ == Human::DIR_UP;
  if (facesAway) DrawCarriedHarvest(g, person, at, seb);
  person.GetCharacter()->Draw(g, at.x, at.y, seb, frame);
  if (Config::DEBUG && person.IsGuest()) DrawState(g, person, at);
  if (!facesAway) DrawCarriedHarvest(g, person, at, seb);
}

}  // namespace

Human::Look Human::GetDrawInfo() const {
  if (overwriteSeb_ != -1) return {overwriteSeb_, frame_};
  if (job_.HasPose()) return {job_.seb, job_.frame};
  if (IsMonster()) return {poses::Walk(*this), frame_};
  if (IsOnRaft(*this)) return {anim::body::RAFT_UP + dir_, frame_};
  // On the world map the cells of the island say nothing.
  return {CheckSailing() ? anim::body::WALK_UP + dir_ : poses::Walk(*this), frame_};
}

bool Human::IsInView() const {
  const bool onHiddenLand = mapMoveMode_ == MAP_MOVE_MODE_NONE && !GetUnderChip();
  return Visible() && !onHiddenLand && map_ == &AppData::GetPlayer().GetCurrentMap();
}

void Human::RegistZSort(int index, int ofX, int ofY) {
  if (!IsInView()) return;
  paint_ = {ofX + drawX_, ofY + drawY_ - drawH_ / kHeightUnit};
  AppData::GetInstance().InsertGameObject(
      AppData::ZLIST_NORMAL, IsMonster() ? AppData::GOBJTYPE_ENEMY : AppData::GOBJTYPE_HUMAN, index,
      ofY + drawY_ + riseHeight_, type_, dir_, paint_.x, paint_.y);
}

void Human::Draw(Graphics& g, int px, int py) {
  if (vehicleType_ == VEHICLE_TYPE_VELMOMAN) return DrawInSuit(g, *this, {px, py});
  if (const auto height = FlightHeight(*this); height && vehicleType_ == VEHICLE_TYPE_BALLOON) {
    return DrawInBalloon(g, *this, {px, py}, *height);
  }
  if (IsHiddenByBuilding(*this)) return;
  if (!IsMonster()) return DrawPerson(g, *this, {px, py});
  const auto [seb, frame] = GetDrawInfo();
  enemyModel_->Draw(g, px, py, 0, seb, frame);
}

}  // namespace game
