/*
 * Turns a line of the island table into an island and keeps what a game changes about it:
 * exploring, investing, routes and guests. Table values and game state share one object, so a new
 * game resets only the state, and the save lists that state in a fixed order. Progress is turned
 * into a percentage and held against milestones, which remember that they have started. Areas,
 * events and characters are looked up in the lists of AppData, so these must be loaded before the
 * island is asked about them.
 */
#include "game/data/island.h"

#include <algorithm>
#include <deque>

#include "framework/graphics/graphics.h"
#include "framework/lang/language.h"
#include "game/data/area.h"
#include "game/data/character.h"
#include "game/data/fix_event.h"
#include "game/data/support/table_line.h"
#include "game/data/vehicle_model.h"
#include "game/island/player.h"
#include "game/numbers/limits.h"
#include "game/numbers/world_animations.h"
#include "game/state/app_data.h"
#include "game/util/fields.h"
#include "game/world/vehicle/vehicle.h"
#include "javalib/numbers.h"

namespace game {
namespace {

using Milestones = std::vector<Island::Milestone>;

/// More than any table gives; keeps sums of saved numbers inside an int.
constexpr int kSavedCountMax = limits::COUNT;

/// The save may be of a table that had fewer or more of them.
void ListStarted(Fields& fields, Milestones& milestones) {
  std::deque<bool> started;
  for (const Island::Milestone& milestone : milestones) started.push_back(milestone.started);
  fields.ByteArray(started);
  // With 3 saved flags and 5 milestones the last two count as not started; surplus flags are
  // dropped. Without this the loop below could read past the end.
  started.resize(milestones.size());
  for (size_t i = 0; i < milestones.size(); ++i) milestones[i].started = started[i];
}

/// Answers whether one was due.
bool StartNext(Milestones& milestones, int percent) {
  // Table order decides, not the nearest percentage. At 60 percent with milestones at 20, 50 and
  // 80, the first call starts the one at 20, the second the one at 50, and the third answers
  // false.
  for (Island::Milestone& milestone : milestones) {
    if (milestone.started || percent < milestone.percent) continue;
    // Marked before the event starts, so that the same milestone cannot be found due again.
    milestone.started = true;
    AppData::GetInstance().StartEvent(milestone.event);
    return true;
  }
  return false;
}

}  // namespace

Island Island::UnPack(std::u16string_view text) {
  Island island;
  TableLine line(text);
  line.Int(island.id_).Text(island.name_).Flag(island.defHide_, island.defHideSea_);
  line.Flag(island.homeIsland_, island.noHuman_, island.pirateShipFlag_, island.colosseumFlag_);
  line.Int(island.mapIndex_).List(island.area_).Int(island.achieveMax_);
  line.Pairs(island.achieveCol_).Pairs(island.achieveEvent_).Int(island.eventClientID_);
  line.List(island.defGuestNum_).List(island.defGuestMove_);
  std::vector<std::vector<InvestStep>> investments;
  line.Groups(investments, [&](auto& steps) { line.Pairs(steps); });
  line.Pairs(island.frontierEvent_);
  line.Int(island.seaLv_).Pairs(island.seaEnemy_).Int(island.skyLv_).Pairs(island.skyEnemy_);

  // The line may hold fewer or more groups than there are kinds of investment. The move below
  // writes into a fixed array, so a surplus group would land behind its end.
  investments.resize(INVEST_TYPE_END);
  std::ranges::move(investments, island.investEnvent_.begin());
  // This is the total that GetAchieveRatio measures against, so it must not be 0.
  island.achieveMax_ = std::max(island.achieveMax_, 1);
  return island;
}

void Island::NewGame() {
  // The started flags sit inside rows that came from the table, so they are cleared one by one
  // while percentages and events stay.
  for (Milestone& milestone : achieveEvent_) milestone.started = false;
  for (Milestone& milestone : frontierEvent_) milestone.started = false;
  hide_ = defHide_;
  hideSea_ = defHideSea_;
  firstArrive_ = false;
  achieveNow_ = addGuestNum_ = addGuestMove_ = 0;
  visitShipLv_ = visitCarLv_ = visitTrainLv_ = visitSkyLv_ = CLOSED;
  getGold_ = {};
  investEnventStep_ = {};
  investOk_ = {};
}

void Island::ListFields(Fields& fields) {
  // The order of these calls is the order of the values in the save; moving one makes older saves
  // read wrongly.
  ListStarted(fields, achieveEvent_);
  fields.Int(achieveNow_).ByteArray(getGold_).Flag(hide_, hideSea_);
  fields.Int(addGuestNum_, addGuestMove_);
  ListInvestSteps(fields);
  fields.Flag(firstArrive_);
  ListStarted(fields, frontierEvent_);
  fields.Int(visitShipLv_, visitCarLv_, visitTrainLv_, visitSkyLv_).ByteArray(investOk_);

  fields.CheckRange("the achievement of an island", achieveNow_, 0, kSavedCountMax);
  for (const int gained : {addGuestNum_, addGuestMove_})
    fields.CheckRange("the guests of an island", gained, 0, 1000);
  for (const int level : {visitShipLv_, visitCarLv_, visitTrainLv_, visitSkyLv_}) {
    fields.CheckRange("the level of a route", level, CLOSED, kSavedCountMax);
  }
}

void Island::ListInvestSteps(Fields& fields) {
  std::vector<int> steps(investEnventStep_.begin(), investEnventStep_.end());
  fields.IntArray(steps);
  steps.resize(INVEST_TYPE_END);
  for (int kind = 0; kind < INVEST_TYPE_END; ++kind) {
    // A step counts the investments made, so the upper bound is the number of steps itself,
    // meaning that all are done. A higher number from a save would make GetTotalInvestMoney look
    // up a step that the table does not have.
    fields.LowerToLast("the step of an investment", steps[kind], 0,
                       std::ssize(investEnvent_[kind]));
    investEnventStep_[kind] = steps[kind];
  }
}

const std::u16string& Island::GetName() const {
  return homeIsland_ ? AppData::GetPlayer().islandName_ : name_;
}

int Island::CountClearedAreas() const {
  return static_cast<int>(std::ranges::count_if(
      area_, [](int area) { return AppData::GetInstance().areaList_[area].IsClearCourse(); }));
}

int Island::GetClearAreaRatio() const {
  return AppData::GetRatio(CountClearedAreas(), std::ssize(area_));
}

std::u16string Island::GetClearInfoStr() const {
  const int cleared = CountClearedAreas();
  if (cleared == std::ssize(area_)) return u"ｴﾘｱ完全制覇";
  return JInteger::ToString(cleared) + u"/" +
         Language::LT(u"<0>ｴﾘｱ制覇", int64_t{std::ssize(area_)}).str();
}

void Island::DrawClearAreaRatio(Graphics& g, int x, int y) const {
  enum { kFull, kHalf };
  g.SetColor(Graphics::WHITE);
  g.DrawRect(x, y, 52, 11);
  g.SetColor(254, 191, 83);
  g.FillRect(x + 1, y + 1, 51, 10);
  // Each heart stands for 20 percent and half a heart for 10, rounded down. At 75 percent there
  // are 7 halves: the hearts 0 to 2 are full, and heart 3 is half, as 2 * 3 + 1 is not below 7.
  const int halves = GetClearAreaRatio() / 10;
  for (int i = 0; 2 * i < halves; ++i) {
    AppData::GetInstance().DrawEffect(g, x + 2 + 10 * i, y + 2, anim::effect::HEART,
                                      2 * i + 1 < halves ? kFull : kHalf);
  }
}

int Island::GetAchievePoint(std::span<const int> kinds) const {
  int points = 0;
  // A kind that occurs twice in `kinds` pays twice, and several rewards of one kind add up: 3
  // points for a kind listed twice give 6.
  for (const Reward& reward : achieveCol_)
    points += reward.points * static_cast<int>(std::ranges::count(kinds, reward.kind));
  return points;
}

int Island::GetAchieveRatio() const {
  return AppData::GetRatio(achieveNow_, achieveMax_);
}

void Island::StartAchieveEvent() {
  StartNext(achieveEvent_, GetAchieveRatio());
}

void Island::StartFrontierEvent(bool skip) {
  // Each round marks one more milestone as started, so the loop ends after at most as many rounds
  // as there are milestones.
  bool started = StartNext(frontierEvent_, GetClearAreaRatio());
  while (skip && started) started = StartNext(frontierEvent_, GetClearAreaRatio());
}

bool Island::CheckInvest() const {
  return std::ranges::count(investOk_, true) > 0;
}

std::vector<int> Island::GetOpenInvest() const {
  std::vector<int> kinds;
  for (int kind = 0; kind < INVEST_TYPE_END; ++kind) {
    if (investOk_[kind]) kinds.push_back(kind);
  }
  return kinds;
}

bool Island::IsInvestMax(int kind) const {
  // A kind out of range answers false here, which is why AddLvInvest checks the range itself. A
  // kind without steps is at its maximum from the start.
  return AppData::CheckLength(investEnvent_, kind) &&
         investEnventStep_[kind] >= std::ssize(investEnvent_[kind]);
}

void Island::AddLvInvest(int kind) {
  if (!AppData::CheckLength(investEnvent_, kind) || IsInvestMax(kind)) return;
  // The counter is also the index of the next step: at 0 this takes step 0 and leaves 1. Only the
  // event of the step is used here, not its cost.
  const InvestStep& step = investEnvent_[kind][investEnventStep_[kind]++];
  AppData::GetInstance().eventList_[step.event].StartEvent();
}

int Island::GetTotalInvestMoney() const {
  int money = 0;
  for (int kind = 0; kind < INVEST_TYPE_END; ++kind) {
    for (int step = 0; step < investEnventStep_[kind]; ++step)
      money += investEnvent_[kind].at(step).cost;
  }
  return money;
}

int Island::GetTotalInvestRatio() const {
  int64_t done = 0, offered = 0;
  for (int kind = 0; kind < INVEST_TYPE_END; ++kind) {
    // Steps are pooled over the kinds, not averaged: 1 of 2 and 0 of 6 make 1 of 8.
    done += investEnventStep_[kind];
    offered += std::ssize(investEnvent_[kind]);
  }
  return AppData::GetRatio(done, offered);
}

std::vector<Character*> Island::GetGuest() const {
  std::vector<Character*> islanders;
  // The answer points into the character list itself, so it must not be kept once that list is
  // replaced.
  for (Character& person : AppData::GetInstance().charList_) {
    if (person.islandID_ == id_) islanders.push_back(&person);
  }
  return islanders;
}

std::vector<Character*> Island::GetFindGuest() const {
  std::vector<Character*> islanders = GetGuest();
  std::erase_if(islanders, [](const Character* person) { return !person->find_; });
  return islanders;
}

int Island::GetVehicleGuestNum() const {
  // Both ends are raised by 1, and what the island has gained widens only the upper one: a range
  // of 2 to 4 with 2 gained asks for a number between 3 and 7.
  return AppData::GetRand(defGuestNum_.low + 1, defGuestNum_.high + addGuestNum_ + 1);
}

int Island::GetGuestMoveCount() const {
  return AppData::GetRand(defGuestMove_.low, defGuestMove_.high + addGuestMove_);
}

void Island::AddNewVehicle(int moveType) const {
  auto& vehicles = AppData::GetPlayer().tourVehicle_;
  const bool running = std::ranges::any_of(vehicles, [&](const auto& vehicle) {
    return vehicle->islandID_ == id_ && vehicle->GetModel().moveType_ == moveType;
  });
  const int model = VehicleModel::FindIndex(moveType, 0);
  if (running || model == -1) return;
  auto vehicle = std::make_unique<Vehicle>(model, id_);
  // A vehicle that fails to initialize is dropped here and never joins the tour.
  if (vehicle->Init()) vehicles.push_back(std::move(vehicle));
}

}  // namespace game
