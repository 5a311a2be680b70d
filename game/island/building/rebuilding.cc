#include "game/island/building/rebuilding.h"

#include <algorithm>

#include "game/data/chip_model.h"
#include "game/data/fix_event.h"
#include "game/data/rebuild.h"
#include "game/island/building.h"
#include "game/island/human/human.h"
#include "game/island/player.h"
#include "game/numbers/events.h"
#include "game/state/app_data.h"
#include "game/world/map/map_chip.h"

namespace game {
namespace {

void AnnounceRebuild(const Human* resident) {
  AppData& app = AppData::GetInstance();
  FixEvent& event = app.eventList_[EV_REBUILD_START];
  if (!resident) {
    event.ExeEvent();
  } else if (resident->IsResident()) {
    event.ExeEvent(Talk::TYPE_CHARACTER, resident->characterIndex_, {});
  } else if (resident->IsMonster()) {
    const auto& monsters = app.humans_[AppData::HUMAN_ENEMY];
    const auto place = std::ranges::find(monsters, resident, &std::shared_ptr<Human>::get);
    event.ExeEvent(Talk::TYPE_RESIDENT_ENEMY, static_cast<int>(place - monsters.begin()), {});
  }
}

bool CanRebuild(const MapChip& chip, const Rebuild& recipe) {
  const Building& building = *chip.building_;
  return building.rebuild_ && building.rebuildWait_ <= 0 &&
         recipe.CheckRebuild(building.GetHouseHuman(), AppData::GetPlayer().GetHomeMap(), &chip,
                             chip.GetModelID());
}

}  // namespace

std::vector<Rebuild*> OfferRebuilds(const MapChip& chip) {
  std::vector<Rebuild*> offered;
  for (Rebuild& recipe : AppData::GetInstance().rebuildList_) {
    if (!CanRebuild(chip, recipe)) continue;
    recipe.find_ = true;
    offered.push_back(&recipe);
  }
  return offered;
}

void StartRebuild(MapChip& chip, Rebuild& recipe) {
  recipe.new_ = false;
  const Human* resident = chip.building_->GetHouseHuman();
  std::vector<int16_t> history = chip.building_->buildHistory_;
  history.push_back(static_cast<int16_t>(chip.GetModelID()));
  chip.Build(recipe.dstChip_);
  chip.building_->buildHistory_ = std::move(history);
  chip.building_->humanHouseID_ = resident ? resident->id_ : -1;
  AppData::GetPlayer().UpdataMapInfo();
  AnnounceRebuild(resident);
}

std::vector<Rebuild*> ListBookRecipes() {
  std::vector<Rebuild*> listed;
  for (Rebuild& recipe : AppData::GetInstance().rebuildList_) {
    const bool needsOccupation = recipe.useChar_ && recipe.useChar_->kind == Rebuild::USE_RESIDENT;
    if (recipe.find_ || !needsOccupation) listed.push_back(&recipe);
  }
  return listed;
}

bool CanRevealRecipe() {
  return AppData::GetPlayer().GetGoldPoint() >= REBUILD_OPEN_COST;
}

void RevealRecipe(Rebuild& recipe) {
  recipe.find_ = true;
  AppData::GetPlayer().AddResearchPoint(Player::RESEARCH_ADD_OTHER, Player::GOLD,
                                        -REBUILD_OPEN_COST);
}

std::array<LeastValue, 3> ListLeastValues(const Rebuild& recipe) {
  using M = ChipModel;
  std::array<int, M::PARAM_END> least{};
  std::ranges::copy(recipe.requirePoint_, least.begin());
  const auto valueOf = [&least](int type) { return LeastValue{type, least[type]}; };
  std::array listed{valueOf(M::PARAM_CIVILIZATION), valueOf(M::PARAM_ENERGY),
                    valueOf(M::PARAM_SEE)};
  if (const int comfort = least[M::PARAM_AT_HOME]; comfort > 0) {
    const auto spare = std::ranges::find_if(listed, [](LeastValue each) { return each.value < 1; });
    const int healing = AppData::GetInstance().chipModel_[recipe.srcChip_].houseHealPow_;
    if (spare != listed.end()) *spare = {M::PARAM_AT_HOME, comfort + healing};
  }
  return listed;
}

}  // namespace game
