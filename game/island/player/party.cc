/*
 * Hands out box numbers, picks out the monsters with a party slot and decides whether the front
 * line is bonded. The bond is worked out from the whole box at each call and stored in the
 * monsters. It therefore has to be asked for again after a change of line-up, attribute or health.
 */
#include "game/island/player/party.h"

#include <algorithm>
#include <iterator>
#include <utility>

#include "game/data/enemy.h"

namespace game {
namespace {

constexpr int kFrontLine = 3;

// Two alike, or an empty box, fail on the final count.
bool IsAlike(const Party::Monsters& box) {
  const Enemy* first = nullptr;
  int count = 0;
  for (const auto& monster : box) {
    if (!monster->IsMainForce()) continue;
    if (!first) first = monster.get();
    if (monster->attribute_ != first->attribute_) return false;
    ++count;
  }
  return count == kFrontLine;
}

}  // namespace

void Party::Add(std::shared_ptr<Enemy> monster) {
  // With 0, 1 and 3 taken the search stops at 2. The monster must not be in the box yet, or its
  // old number would count as taken.
  int number = 0;
  while (std::ranges::count(enemyBox_, number, &Enemy::boxID_) > 0) ++number;
  monster->boxID_ = number;
  enemyBox_.push_back(std::move(monster));
}

Party::Monsters Party::GetForce() const {
  Monsters force;
  std::ranges::copy_if(enemyBox_, std::back_inserter(force), &Enemy::IsForce);
  Enemy::ForceIDSort(force);
  return force;
}

bool Party::SetEnemyFriend() {
  return SetEnemyFriend(std::ranges::none_of(
      enemyBox_, [](const auto& monster) { return monster->IsMainForce() && monster->IsDead(); }));
}

bool Party::SetEnemyFriend(bool allStand) {
  const bool bonded = allStand && IsAlike(enemyBox_);
  // Writes to the whole box, so marks from an earlier line-up are cleared too.
  for (const auto& monster : enemyBox_) monster->friend_ = bonded && monster->IsMainForce();
  return bonded;
}

int Party::IndexOf(const Enemy* monster) const {
  const auto found =
      std::ranges::find_if(enemyBox_, [&](const auto& owned) { return owned.get() == monster; });
  return found == enemyBox_.end() ? -1 : static_cast<int>(found - enemyBox_.begin());
}

}  // namespace game
