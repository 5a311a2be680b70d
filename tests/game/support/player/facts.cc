#include "tests/game/support/player/facts.h"

#include <cmath>
#include <numeric>

#include "game/island/human/human.h"
#include "tests/game/support/player/town_plan.h"

namespace game::scripted {

namespace {

int Measure(const Enemy& creature, int health, int defence, int attack) {
  const auto bare = [&](int param) { return creature.GetParam(param, /*withEquipment=*/false); };
  return static_cast<int>(std::sqrt((bare(health) + 4 * bare(defence)) * bare(attack)));
}

}  // namespace

int Month() {
  constexpr int kMonthsBeforeTheFirst = 3;
  const GameDate now = GameDate::Now();
  return 12 * (now.year - 1) + now.month - kMonthsBeforeTheFirst;
}

bool IsPartyAtHome() {
  return IsPartyIdle() && Me().IsCharHomeMap();
}

std::vector<Enemy*> FrontLine() {
  std::vector<Enemy*> line;
  for (const auto& member : Me().GetForce()) {
    if (member->IsMainForce()) line.push_back(member.get());
  }
  return line;
}

int PartyLevel() {
  std::vector<Enemy*> line = FrontLine();
  std::ranges::sort(line, {}, &Enemy::Lv_);
  return line.empty() ? 0 : line[line.size() / 2]->Lv_;
}

int CountWorkers() {
  return static_cast<int>(App().humans_[Human::TYPE_RESIDENT].size() + Companions().size());
}

bool WantsCompanion() {
  constexpr int kMonthsForEach = 4;
  return std::ssize(Companions()) < Player::FORCE_MAX + Month() / kMonthsForEach;
}

int Strength(const Enemy& creature) {
  return Measure(creature, Enemy::PARAM_HP_MAX, Enemy::PARAM_DEF_MAX, Enemy::PARAM_ATK_MAX);
}

int Promise(const Enemy& creature, int experience) {
  constexpr int kLevelsAhead = 8, kLevelsAtBirth = 8;
  const int toCome = Enemy::GetLvExp(PartyLevel() + kLevelsAhead) - Enemy::GetLvExp(PartyLevel());
  int level = 1;
  while (Enemy::GetLvExp(level + 1) <= experience + toCome) ++level;
  return (level + kLevelsAtBirth) *
         Measure(creature, Enemy::PARAM_HP_LIMIT, Enemy::PARAM_DEF_LIMIT, Enemy::PARAM_ATK_LIMIT);
}

bool OutdoesMember(int promise) {
  return std::ranges::any_of(
      FrontLine(), [promise](const Enemy* member) { return 10 * promise > 12 * Promise(*member); });
}

int Upkeep() {
  int sum = 0;
  for (const MapChip* chip : Standing(std::mem_fn(&ChipModel::maintenanceCost_))) {
    sum += chip->GetModel().maintenanceCost_;
  }
  return sum;
}

int64_t Savings() {
  return Me().GetMoney() - Upkeep();
}

int CountIslandsWithGuests() {
  int islands = 0;
  for (const Island& island : App().islandList_) islands += island.visitShipLv_ != Island::CLOSED;
  return islands;
}

int CountInvestments(const Island& island) {
  return std::accumulate(island.investEnventStep_.begin(), island.investEnventStep_.end(), 0);
}

}  // namespace game::scripted
