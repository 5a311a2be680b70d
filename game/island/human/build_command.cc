#include <algorithm>
#include <ranges>

#include "game/data/chip_model.h"
#include "game/data/fix_event.h"
#include "game/data/survival.h"
#include "game/island/building.h"
#include "game/island/human/command_steps.h"
#include "game/island/human/commands.h"
#include "game/island/human/human.h"
#include "game/island/human/poses.h"
#include "game/island/human/remarks.h"
#include "game/island/human/work_place.h"
#include "game/island/player.h"
#include "game/numbers/events.h"
#include "game/numbers/world_animations.h"
#include "game/state/app_data.h"
#include "game/state/screens.h"
#include "game/world/map/map.h"

namespace game::commands {
namespace {

constexpr Pixel kBesideSite{16, 0};
constexpr int kBadgeInterval = 50;
constexpr int kNoFlag = -1;

/// What the first building of a kind tells and opens.
struct Opening {
  int type;
  int event;
  int flag;
};
constexpr Opening kOpenings[] = {
    {ChipModel::TYPE_ENEMY_HOUSE, EV_BUILD_ENEMY_HOUSE, kNoFlag},
    {ChipModel::TYPE_RESEARCH, EV_BUILD_RESEARCH_HOUSE, Player::FLAG_RESEARCH_OK},
    {ChipModel::TYPE_GACHA_SHOP, EV_BUILD_GACHA_SHOP, Player::FLAG_GACHA_OK},
    {ChipModel::TYPE_GOLD_SHOP, EV_BUILD_GOLD_SHOP, Player::FLAG_GOLD_SHOP_OK},
};

void OpenItemShop() {
  FixEvent& greeting = AppData::GetInstance().eventList_[EV_BUILD_ITEM_SHOP];
  if (greeting.CheckEvent()) return;
  AppData::GetPlayer().EventFlagOn(Player::FLAG_ITEM_SHOP_OK);
  greeting.ExeEvent();
  AppData::Push(Screens::Get().MakeItemShop());
}

void Announce(const ChipModel& model) {
  Player& player = AppData::GetPlayer();
  for (const auto [type, event, flag] : kOpenings) {
    if (model.CheckType(type) && AppData::GetInstance().StartEvent(event)) player.EventFlagOn(flag);
  }
  if (model.CheckType(ChipModel::TYPE_ITEM_SHOP)) OpenItemShop();
  if (model.CheckType(ChipModel::TYPE_DOJO)) player.EventFlagOn(Player::FLAG_MASTER_OK);
}

void ShowBadges(const Map::ParamChange& neighbour) {
  const Pixel at{neighbour.chip->GetDrawX() + Map::STEP_X,
                 neighbour.chip->GetDrawHeightY() + Map::STEP_Y};
  int shown = 0;
  for (int param = 0; param < ChipModel::PARAM_END; ++param) {
    if (neighbour.change[param] == 0) continue;
    AppData::GetInstance().AddSetChipEffect(param, neighbour.change[param], at.x, at.y,
                                            kBadgeInterval * shown++);
  }
}

void ShowEffectOnNeighbours(const ChipModel& model) {
  AppData::GetInstance().RemoveSetChipEffect();
  const auto changes = AppData::GetPlayer().GetHomeMap().ColParam(model.SpreadsParam());
  std::ranges::for_each(changes | std::views::reverse, ShowBadges);
}

void Complete(Human& builder, MapChip& site) {
  site.building_->buildWorker_ = false;
  site.building_->build_ = false;
  Announce(site.GetModel());
  ShowEffectOnNeighbours(site.GetModel());
  builder.map_->RebuildCheck(&site);
  AppData::GetPlayer().UpdataMapInfo();
  builder.GoHome();
}

int PoseFor(const ChipModel& model) {
  const bool plants = model.GetBuildType() == ChipModel::BUILD_TYPE_PLANT;
  const int tool = plants ? Survival::TYPE_GROW : Survival::TYPE_BREAK_ROCK;
  if (!AppData::GetPlayer().GetSurvival(tool)) return anim::body::WORK_BY_HAND;
  return plants ? anim::body::PLANT : anim::body::BUILD_HAMMER;
}

bool IsErected(const Building& building) {
  return building.buildTime_ >= building.GetBuildTimeMax();
}

/// True when the building stands or the builder is spent.
bool Hammer(Human& builder, Building& building, bool tiring) {
  builder.job_.frame = Player::GetNextLoopFrame(builder.job_.seb, builder.job_.frame).frame;
  if (tiring) builder.moveHP_ = std::max(builder.moveHP_ - 1, 0);
  building.buildTime_ =
      std::min(building.buildTime_ + builder.GetWorkPow(), building.GetBuildTimeMax());
  return IsErected(building) || builder.moveHP_ < 1;
}

/// True once the tool is put down.
bool StrikeLastBlow(Human& builder, const Building& building) {
  if (++builder.job_.frame < poses::CountFrames(builder, builder.job_.seb)) return false;
  if (IsErected(building)) builder.SetFukidashi(AppData::BALLOON_KANSEI, remarks::kNewsTime);
  builder.job_.ClearPose();
  builder.dir_ = Human::DIR_DOWN;
  return true;
}

/// True when the step is over.
bool TakeStep(Human& builder, const MapChip& site, int step, bool tiring) {
  switch (step) {
    case build_step::kApproach:
      return builder.Move(site.GetCenter() + kBesideSite);
    case build_step::kTakeTool:
      builder.job_.seb = PoseFor(site.GetModel());
      builder.job_.frame = 0;
      return true;
    case build_step::kHammer:
      return Hammer(builder, *site.building_, tiring);
    case build_step::kLastBlow:
      return StrikeLastBlow(builder, *site.building_);
    default:
      return true;
  }
}

}  // namespace

// The time is never counted down: an even one tires in every tick, an odd one never.
Progress Build(Human& builder, Command& command) {
  auto [time, step] = command.Arguments<2>();
  MapChip* site = work_place::FindSite(builder);
  if (!site) {
    builder.GoHome();
    return Progress::kDone;
  }
  if (TakeStep(builder, *site, step, time % 2 == 0)) ++step;
  if (step < build_step::kEnd) return Progress::kWait;
  if (IsErected(*site->building_)) {
    Complete(builder, *site);
  } else {
    builder.script_.AddCommandNoHouseRest();
    builder.script_.AddCommandBuild(time);
  }
  return Progress::kDone;
}

}  // namespace game::commands
