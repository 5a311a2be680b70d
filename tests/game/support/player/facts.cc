#include "tests/game/support/player/facts.h"

#include <cmath>

#include "game/island/human/human.h"
#include "game/screens/main/time/calendar.h"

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
  const std::vector<Enemy*> line = FrontLine();
  int sum = 0;
  for (const Enemy* member : line) sum += member->Lv_;
  return line.empty() ? 0 : sum / static_cast<int>(line.size());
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

int Promise(const Enemy& creature) {
  const int grown = Measure(creature, Enemy::PARAM_HP_LIMIT, Enemy::PARAM_DEF_LIMIT, Enemy::PARAM_ATK_LIMIT);
  const int keepingUp = std::max(PartyLevel() * 2 / 3, 1);
  return grown * std::min(creature.Lv_, keepingUp) / keepingUp;
}

}  // namespace game::scripted
