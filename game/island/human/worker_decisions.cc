/*
 * Decides what a resident or a monster does next and queues it as script commands. ControlChar
 * splits by kind, then by state_: at home a worker rests until its stamina is full and then looks
 * for work, and at work it carries on until tired. The place comes from work_place through job_,
 * which is read back here after each search. Trips abroad and into areas follow the player's state
 * and the worker's processStep_.
 */
#include "game/data/area.h"
#include "game/data/course.h"
#include "game/data/survival.h"
#include "game/island/building.h"
#include "game/island/human/decisions.h"
#include "game/island/human/human.h"
#include "game/island/human/remarks.h"
#include "game/island/human/work_place.h"
#include "game/island/player.h"
#include "game/numbers/events.h"
#include "game/state/app_data.h"
#include "game/world/map/map.h"

namespace game::decisions {
namespace {

using work_place::Search;

constexpr int kTiredPercent = 20;
constexpr int kWorkTime = 50;
constexpr int kSulkTime = 80;
constexpr int kIdleTime = 60;

// Both are queued, so the wait also holds back whatever the caller adds next.
void Complain(Human& worker, int balloon, int wait) {
  worker.script_.AddCommandFukidashi(balloon, remarks::kComplaintTime);
  worker.script_.AddCommandWait(wait);
}

void LookForHouse(Human& worker, int wait) {
  Complain(worker, worker.IsMonster() ? AppData::BALLOON_BOKUJOU_NAI : AppData::BALLOON_IE_GA_NAI,
           wait);
  worker.script_.AddCommandSearchHouseOrRest();
}

// False also for a worker without any house, so Rest asks about that first.
bool WaitsForItsHouse(const Human& worker) {
  const MapChip* house = worker.GetHouseChip();
  return house && house->building_->IsBuild();
}

void RestOutdoors(Human& worker) {
  Complain(worker, AppData::BALLOON_KOUJI_MATI, kSulkTime);
  worker.script_.AddCommandNoHouseRest();
}

void Rest(Human& worker) {
  if (!worker.GetHouseChip()) return LookForHouse(worker, kSulkTime);
  if (WaitsForItsHouse(worker)) return RestOutdoors(worker);
  worker.script_.AddCommandRestHouse();
}

// Callers take null to mean that there is no work to go to.
const MapChip* FindJobCell(const Human& worker) {
  return worker.map_->GetAryMapChip(worker.job_.cell);
}

void GoToWork(Human& worker, const MapChip& place) {
  // SetWorkPos stores just the cell. Without the model noted here, work_place::Find could not tell
  // whether the place is still the same.
  worker.job_.modelID = place.GetModelID();
  worker.script_.AddCommandMoveRoute(place.GetCenter());
  worker.script_.AddCommandWork(kWorkTime);
}

void Idle(Human& worker, Search search) {
  worker.GoHome();
  // The complaint is for a home with no field around it. When the fields are merely taken by
  // others, the worker waits without a word.
  if (search == Search::kNothingToHarvest && worker.firstGetHouse_) {
    worker.script_.AddCommandFukidashi(AppData::BALLOON_SYUUKAKU_DEKINAI, remarks::kComplaintTime);
    remarks::ShowFirstTime(worker, EV_NO_HARVEST);
  }
  worker.script_.AddCommandWait(kIdleTime);
}

void StartWorking(Human& worker, int workState) {
  // A place it already has is kept, and no turn is used up. kNoneFree then merely stands in for a
  // search result, so that Idle does not complain about missing fields.
  const Search search = worker.job_.HasPlace() ? Search::kNoneFree : work_place::SetWorkPos(worker);
  const MapChip* place = FindJobCell(worker);
  if (!place) return Idle(worker, search);
  worker.script_.AddCommandState(workState);
  GoToWork(worker, *place);
}

void WorkOnUnlessTired(Human& worker) {
  // The division rounds down: of 200, 42 left gives 21 and the worker goes on, while 41 gives 20
  // and it is tired. The 64 bits keep the product from overflowing, and the maximum must not be 0.
  if (int64_t{worker.moveHP_} * 100 / worker.GetMoveHPMax() > kTiredPercent) {
    work_place::SetWorkPos(worker);
    if (const MapChip* place = FindJobCell(worker)) return GoToWork(worker, *place);
  }
  // Reached when tired and also when rested but without a place.
  WaitsForItsHouse(worker) ? RestOutdoors(worker) : worker.GoHome();
}

// Queues one repair per decision, for the first tool in the list that is broken or below 100
// percent; the others wait for later decisions.
bool RepairWornTool(Human& resident) {
  for (const Survival& tool : AppData::GetInstance().survivalList_) {
    if (tool.find_ && !tool.IsNotLife() && (tool.break_ || tool.GetLifeRatio() < 100)) {
      resident.script_.AddCommandRepairSurvival(tool.id_);
      return true;
    }
  }
  return false;
}

bool StartBuilding(Human& resident) {
  // Reset first, because CheckBuildChip sets the building mode only when it finds a site.
  resident.job_.mode = Job::WORK_MODE_NORMAL;
  return work_place::CheckBuildChip(resident);
}

// The order is the priority: rest, then the player's own repairs, then a free building site, and
// harvesting last.
void DecideAtHomeAsResident(Human& resident) {
  if (!resident.CheckMoveHPMax()) return Rest(resident);
  if (resident.IsPlayer() && RepairWornTool(resident)) return;
  if (!StartBuilding(resident)) StartWorking(resident, Human::STATE_WORK);
}

void LeaveForIsland(HumanScript& script) {
  script.AddCommandGoPort();
  script.AddCommandMeetPort();
  script.AddCommandIslandOut();
  script.AddCommandSailing();
  script.AddCommandIslandIn();
}

void GoAreaAsResident(Human& resident) {
  // Step 0 queues the way there and step 1 switches the player to searching; in later steps
  // nothing happens.
  if (resident.processStep_ == 0) resident.script_.AddCommandGoArea();
  if (resident.processStep_ == 1) AppData::GetPlayer().state_ = Player::STATE_SEARCH;
}

void DecideAsResident(Human& resident) {
  switch (resident.state_) {
    case Human::STATE_HOME:
      return DecideAtHomeAsResident(resident);
    case Human::STATE_WORK:
      // A free site comes before stamina, so even a tired worker takes it.
      if (!StartBuilding(resident)) WorkOnUnlessTired(resident);
      return;
    case Human::STATE_GO_ISLAND:
      return LeaveForIsland(resident.script_);
    case Human::STATE_GO_AREA:
      return GoAreaAsResident(resident);
    case Human::STATE_SEARCH_ISLAND:
      AppData::GetPlayer().state_ = Player::STATE_NORMAL;
      return;
  }
}

/// For one that has joined the party after it set out.
bool FollowPlayer(Human& monster) {
  const Player& player = AppData::GetPlayer();
  if (player.human_->state_ == Human::STATE_GO_ISLAND) {
    monster.Interrupt(Human::ENEMY_STATE_GO_ISLAND);
  } else if (player.human_->state_ == Human::STATE_GO_AREA && player.IsCharHomeMap()) {
    monster.Interrupt(Human::ENEMY_STATE_GO_AREA);
  }
  // Tells whether an interruption queued anything, which works only if the script was empty on
  // entry.
  return !monster.script_.empty();
}

// Following the player comes before rest, so a tired party monster sets out too. One without a
// home drops to half its stamina, say 50 of 100, so its next decision at home leads to Rest unless
// it is restored meanwhile.
void DecideAtHomeAsMonster(Human& monster) {
  if (monster.IsPartyMonster() && FollowPlayer(monster)) return;
  if (!monster.CheckMoveHPMax()) return Rest(monster);
  if (monster.HasHome()) return StartWorking(monster, Human::ENEMY_STATE_WORK);
  // Without a home it never stays rested.
  monster.moveHP_ = monster.GetMoveHPMax() / 2;
  LookForHouse(monster, remarks::kComplaintTime);
}

// It waits there out of sight. For a course abroad it stays at the wharf, where it waits already.
void GoAreaAsMonster(Human& monster) {
  const Player& player = AppData::GetPlayer();
  // Queues nothing once step 1 is reached, or when the monster is on another island than the one
  // being searched.
  if (monster.processStep_ != 0 || monster.map_->id_ != player.search_.searchIslandIndex_) return;
  const Course* course = player.GetSearchCourse();
  if (!course || !course->GetArea()) return monster.GoHome();
  const Pixel at = monster.GetPosition();
  // Without an entry it hides where it stands.
  if (const MapChip* entry = monster.map_->GetNearAreaChip(*course->GetArea(), at.x, at.y)) {
    monster.script_.AddCommandMoveRoute(entry->GetCenter());
  }
  monster.script_.AddCommandHide(true);
  // Queued last, so the step changes only after the walk and the hiding.
  monster.script_.AddCommandSetProcessStep(1);
}

void GatherAtPort(HumanScript& script) {
  script.AddCommandGoPort();
  script.AddCommandHide(true);
  // DecideAsMonster has no case for this state, so the monster stays hidden until its state is
  // changed from elsewhere.
  script.AddCommandState(Human::ENEMY_STATE_IN_PORT);
}

// A homeless monster goes to the port just like one about to travel. Unlike residents, monsters
// are never sent to building sites here.
void DecideAsMonster(Human& monster) {
  switch (monster.state_) {
    case Human::ENEMY_STATE_HOME:
      return DecideAtHomeAsMonster(monster);
    case Human::ENEMY_STATE_WORK:
      return WorkOnUnlessTired(monster);
    case Human::ENEMY_STATE_GO_AREA:
      return GoAreaAsMonster(monster);
    case Human::ENEMY_STATE_HOME_LESS:
    case Human::ENEMY_STATE_GO_ISLAND:
      return GatherAtPort(monster.script_);
  }
}

}  // namespace

void ControlChar(Human& worker) {
  worker.IsMonster() ? DecideAsMonster(worker) : DecideAsResident(worker);
}

}  // namespace game::decisions
