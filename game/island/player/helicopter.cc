#include "game/island/player/helicopter.h"

#include "framework/graphics/graphics.h"
#include "framework/resources/resource_manager.h"
#include "framework/resources/seb/seb.h"
#include "framework/util/math/graph.h"
#include "framework/util/math/velmo_math.h"
#include "game/data/world_chip_model.h"
#include "game/numbers/interface_animations.h"
#include "game/state/app_data.h"
#include "game/state/screens.h"
#include "game/util/sprite_pieces.h"
#include "game/world/chart/world_map.h"

namespace game {
namespace {

constexpr int kPixel = 4096;
constexpr int kSpeed = kPixel / 2;
constexpr int kCruisingHeight = -40 * kPixel;
constexpr int kSpinTicks = 50;
constexpr int kClimbTicks = 40;
constexpr int kDescentTicks = 80;
constexpr int kEdging = 30;
constexpr int kBodyLayer = 1;

/// In pixels: it stands on top of the cell's picture.
int GroundHeight(const WorldChip& chip) {
  const Seb& picture = GetSeb(*AppData::GetInstance().resWorldChip_, chip.GetModel()->seb_);
  return WorldMap::STEP_Y - picture.GetBRect().Height;
}

int GroundHeightAt(Pixel at) {
  const Cell cell = WorldMap::GetCellLocation(at.x, at.y);
  const WorldChip* chip = AppData::GetInstance().worldMap_->GetAryMapChip(cell);
  return chip ? GroundHeight(*chip) : 0;
}

const WorldChip& HomeChip() {
  return *AppData::GetInstance().worldMap_->homeIslandChip_;
}

void DrawLayer(Graphics& g, const Seb& animation, const Sprite& layer, Pixel at, bool mirrored) {
  if (layer.IsEmpty() || layer.TexId() < 0) return;
  g.SetFlipMode(mirrored ? Graphics::FLIP_HORIZONTAL : Graphics::FLIP_NONE);
  g.DrawImage(animation.GetImage(layer.TexId()), at.x + layer.X(), at.y + layer.Y(), layer.U(),
              layer.V(), layer.W(), layer.H());
  g.SetFlipMode(Graphics::FLIP_NONE);
}

}  // namespace

void Helicopter::GoInvestHeli(const WorldChip& destination, int investType) {
  HeadFor(HomeChip());
  TakeOffFromGoal(HELI_STATE_GO_ISLAND);
  HeadFor(destination);
  heliGoIsland_ = destination.islandID_;
  heliInvestType_ = investType;
}

void Helicopter::ReturnInvestHeli() {
  TakeOffFromGoal(HELI_STATE_RETURN_HOME);
  HeadFor(HomeChip());
  heliGoIsland_ = -1;
}

bool Helicopter::ProHeli() {
  if (!IsFlying()) return false;
  switch (heliStep_) {
    case Step::kSpinUp:
      SpinUp();
      break;
    case Step::kClimb:
      EaseHeight(kCruisingHeight, kClimbTicks, Step::kFly);
      break;
    case Step::kFly:
      Fly();
      break;
    case Step::kDescend:
      EaseHeight(heliGoalHeight_, kDescentTicks, Step::kSpinDown);
      break;
    case Step::kSpinDown:
      return SpinDown() && Arrive();
  }
  return false;
}

void Helicopter::DrawHeli(Graphics& g, int ofx, int ofy, bool shadow) const {
  if (!IsFlying()) return;
  const bool leftwards = heliGoalX_ < heliPosX_;
  const int seb = leftwards ? anim::game::HELICOPTER_LEFT : anim::game::HELICOPTER_RIGHT;
  const Seb& animation = GetSeb(*AppData::GetInstance().resGame_, seb);
  const Pixel place{heliPosX_ / kPixel, heliPosY_ / kPixel};
  const int height = shadow ? GroundHeightAt(place) : heliHeight_ / kPixel;
  for (int layer = 0; layer < animation.GetLayersNum(); ++layer) {
    if ((layer == kBodyLayer) == shadow) continue;
    DrawLayer(g, animation, animation.GetSprite(heliFrame_, layer),
              place + Pixel{ofx, ofy + height}, leftwards);
  }
}

void Helicopter::HeadFor(const WorldChip& chip) {
  heliGoalX_ = chip.GetCenter().x * kPixel;
  heliGoalY_ = chip.GetCenter().y * kPixel;
  heliGoalHeight_ = GroundHeight(chip) * kPixel;
}

void Helicopter::TakeOffFromGoal(State state) {
  heliState_ = state;
  heliPosX_ = heliGoalX_;
  heliPosY_ = heliGoalY_;
  heliHeight_ = heliGoalHeight_;
  heliFrame_ = 0;
  Begin(Step::kSpinUp);
}

void Helicopter::Begin(Step step) {
  heliStep_ = step;
  heliWait_ = 0;
}

void Helicopter::TurnRotor() {
  const Seb& animation = GetSeb(*AppData::GetInstance().resGame_, anim::game::HELICOPTER_LEFT);
  heliFrame_ = (heliFrame_ + 1) % animation.GetMaxFrame();
}

void Helicopter::SpinUp() {
  if (++heliWait_ > kSpinTicks) return Begin(Step::kClimb);
  const int ticksPerFrame = 6 - heliWait_ / 10;
  if (heliWait_ % ticksPerFrame == 0) TurnRotor();
}

void Helicopter::EaseHeight(int height, int ticks, Step next) {
  TurnRotor();
  if (++heliWait_ > ticks) return Begin(next);
  heliHeight_ = Graph::Easing(heliHeight_, height, ticks, heliWait_, kEdging);
}

void Helicopter::Fly() {
  TurnRotor();
  const int64_t dx = heliGoalX_ / kPixel - heliPosX_ / kPixel;
  const int64_t dy = heliGoalY_ / kPixel - heliPosY_ / kPixel;
  const int64_t distance = VelmoMath::Sqrt(dx * dx + dy * dy);
  if (distance == 0) return Begin(Step::kDescend);
  heliPosX_ += static_cast<int32_t>(dx * kSpeed / distance);
  heliPosY_ += static_cast<int32_t>(dy * kSpeed / distance);
}

bool Helicopter::SpinDown() {
  if (++heliWait_ > kSpinTicks) return true;
  const int ticksPerFrame = heliWait_ / 10 + 1;
  if (heliWait_ % ticksPerFrame == 0) TurnRotor();
  return false;
}

// Abroad it goes on spinning down until the screen sends it back, and so asks again after a load.
bool Helicopter::Arrive() {
  heliWait_ = 0;
  if (heliState_ == HELI_STATE_GO_ISLAND) return AppData::Push(Screens::Get().MakeInvestIsland());
  heliState_ = HELI_STATE_NONE;
  AppData::GetInstance().AddPopup(u"投資先から帰還しました");
  return false;
}

}  // namespace game
