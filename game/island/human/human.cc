/*
 * Keeps a person's ties to work and home, and works out the strength that a house adds to. Control
 * asks for a new decision when the script has run out, so queued commands are finished first
 * unless something like Interrupt clears them. job_ names the work place and home_ the house,
 * while the buildings point back through buildWorker_ and humanHouseID_; whoever changes one side
 * has to mind the other.
 */
#include "game/island/human/human.h"

#include <algorithm>
#include <limits>

#include "framework/io/codecs/bit_util.h"
#include "game/data/character.h"
#include "game/data/chip_model.h"
#include "game/data/enemy.h"
#include "game/island/building.h"
#include "game/island/human/decisions.h"
#include "game/island/player.h"
#include "game/state/app_data.h"
#include "game/world/map/map.h"

namespace game {
namespace {

constexpr int kUsualGuestStamina = 100;
constexpr int kHealPowOutdoors = 10;
/// So much of a house's parameter makes its dweller stronger by one.
constexpr int kParamPerBonus = 5;

bool IsIdInUse(int id) {
  return std::ranges::any_of(AppData::GetInstance().humans_, [&](const auto& people) {
    return std::ranges::count(people, id, &Human::id_) > 0;
  });
}

int TakeId() {
  int32_t& counter = AppData::GetInstance().GameInt(AppData::SAVEI_HUMAN_COUNT);
  const int id = counter;
  do {
    // The counter moves on to a number nobody has, so the stored value is ready for the next
    // person. The sum is made in 64 bits to avoid an overflow, and 2147483646 is followed by 0.
    counter = static_cast<int32_t>((int64_t{counter} + 1) % std::numeric_limits<int32_t>::max());
  } while (IsIdInUse(counter));
  return id;
}

int BonusOf(const MapChip* house, int param) {
  // Whole steps count: a parameter of 14 gives 2.
  return house ? house->building_->GetParam(param) / kParamPerBonus : 0;
}

}  // namespace

Human::Human(Type type, int characterIndex)
    : id_(TakeId()), type_(type), characterIndex_(characterIndex) {
  if (!IsMonster()) moveHP_ = AppData::GetInstance().charList_[characterIndex].workPowDef_;
}

void Human::Control() {
  // Somebody without a map decides nothing.
  if (!map_ || !script_.empty()) return;
  IsGuest() ? decisions::ControlGuest(*this) : decisions::ControlChar(*this);
}

bool Human::IsPartyMonster() const {
  return enemyModel_ && enemyModel_->IsForce();
}

bool Human::IsInBattle() const {
  return IsPlayer() && AppData::GetPlayer().frmBattle_;
}

bool Human::IsPlayer() const {
  return AppData::GetPlayer().human_ == this;
}

Character* Human::GetCharacter() const {
  return AppData::GetInstance().charList_.Find(characterIndex_);
}

void Human::ChangeState(int state) {
  state_ = state;
  frame_ = 0;
  processStep_ = 0;
}

bool Human::Check(int bit) const {
  return BitUtil::Check(flag_, bit);
}

void Human::Dispose() {
  // The object itself stays; the state is the mark that this person is done with.
  state_ = STATE_REMOVED;
  ClearScript();
}

void Human::Interrupt(int state) {
  ClearWork();
  ClearScript();
  ClearFukidashi();
  // Has to come after ClearScript, which would drop the new state as well.
  AddCommandState(state);
}

void Human::ClearWork() {
  const MapChip* place = map_ ? map_->GetAryMapChip(job_.cell) : nullptr;
  // The place is freed while job_ still knows its cell; after the reset below it could not be
  // found.
  if (place && place->building_) place->building_->buildWorker_ = false;
  job_ = {.searched = job_.searched};
  overwriteSeb_ = -1;
  frame_ = 0;
}

void Human::ClearFukidashi() {
  fukidashi_.number = -1;
  overwriteSeb_ = -1;
}

void Human::GoHome(bool atOnce) {
  if (IsGuest()) return;
  ClearWork();
  AddCommandState(IsResident() ? STATE_HOME : ENEMY_STATE_HOME);
  if (atOnce) ReturnToHomeIsland();
  // Whoever already stands in the home cell need not walk. With `atOnce` the arrival is made even
  // then, as it also resets the strength and shows the person again.
  if (!HasHome() || (!atOnce && GetCell() == home_)) return;
  atOnce ? AppearAtHome() : WalkHome();
  script_.AddCommandWait(10);
  script_.AddCommandFirstGetHouse();
}

// Also somebody without a home must leave the map abroad, which is about to be dropped.
void Human::ReturnToHomeIsland() {
  Map& home = AppData::GetPlayer().GetHomeMap();
  // Has to be worked out before map_ changes. A map move under way counts as being away too, even
  // if map_ is already the home map.
  const bool away = map_ != &home || mapMoveMode_ != MAP_MOVE_MODE_NONE;
  map_ = &home;
  mapMoveMode_ = MAP_MOVE_MODE_NONE;
  moveState_ = C3TYPE_DEFAULT;
  vehicleType_ = VEHICLE_TYPE_NONE;
  const MapChips& wharves = home.ports_[Map::kWharf];
  if (away && !wharves.empty()) StandOn(wharves.front()->GetCell());
}

void Human::AppearAtHome() {
  moveHP_ = 0;
  hide_ = false;
  SetPosition(Map::GetCellCenter(home_), DIR_DOWN);
}

void Human::WalkHome() {
  script_.AddCommandMove(StandingPoint(GetCell()));
  script_.AddCommandMoveRoute(Map::GetCellCenter(home_));
  script_.AddCommandMove(Map::GetCellCenter(home_));
}

void Human::MoveInto(MapChip& house) {
  home_ = house.GetCell();
  if (house.building_) house.building_->humanHouseID_ = id_;
}

MapChip* Human::GetHouseChip() const {
  MapChip* house = map_ ? AppData::GetPlayer().GetHomeMap().GetAryMapChip(home_) : nullptr;
  // The house counts while both sides agree. When somebody else moves in, home_ stays as it was
  // but the id in the building differs, and the bonuses end.
  return house && house->building_ && house->building_->humanHouseID_ == id_ ? house : nullptr;
}

int Human::GetMoveHPMax() const {
  if (IsGuest()) {
    const int stamina = GetCharacter()->workPowDef_;
    // A guest whose table value is below 1 gets the usual 100.
    return stamina < 1 ? kUsualGuestStamina : stamina;
  }
  // All residents last as long as the player's character.
  const int own = IsMonster() ? enemyModel_->GetParam(Enemy::PARAM_WORK_HP_MAX)
                              : AppData::GetPlayer().GetCharacter().workPowDef_;
  // With 40 of one's own and a parameter of 12 the maximum is 42.
  return std::max(own + BonusOf(GetHouseChip(), ChipModel::PARAM_AT_HOME), 1);
}

int Human::GetWorkPow() const {
  int power = 0;
  if (IsMonster()) power = enemyModel_->GetParam(Enemy::PARAM_WORK_MAX);
  if (IsResident()) power = GetCharacter()->GetWorkPow();
  if (const MapChip* house = GetHouseChip()) {
    power += BonusOf(house, ChipModel::PARAM_CIVILIZATION) + house->GetModel().houseAddWorkPow_;
  }
  // Toil adds this to the field's progress, so the least value of 1 keeps the work moving for the
  // weakest worker.
  return std::max(power, 1);
}

// The house's own power counts twice; the tables are balanced for that. At least 1, or a rest in a
// dreary house would never end.
int Human::GetHealPow() const {
  const MapChip* house = GetHouseChip();
  if (!house) return kHealPowOutdoors;
  // A heal power of 3 and a parameter of 12 give 2 * 3 + 2 = 8, which is less than the 10
  // outdoors.
  return std::max(2 * house->GetModel().houseHealPow_ + BonusOf(house, ChipModel::PARAM_AT_HOME),
                  1);
}

}  // namespace game
