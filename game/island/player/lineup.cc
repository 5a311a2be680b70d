#include "game/island/player/lineup.h"

#include <algorithm>

#include "game/data/enemy.h"
#include "game/island/player.h"
#include "game/numbers/events.h"
#include "game/state/app_data.h"

namespace game {
namespace {

const Party::Monsters& Box() {
  return AppData::GetPlayer().party_.enemyBox_;
}

}  // namespace

Enemy* FindMember(int slot) {
  const auto found = std::ranges::find(Box(), slot, &Enemy::forceID_);
  return found == Box().end() ? nullptr : found->get();
}

int CountMembers() {
  return static_cast<int>(std::ranges::count_if(Box(), &Enemy::IsForce));
}

std::optional<int> FindFreeSlot() {
  for (int slot = 0; slot < AppData::GetPlayer().GetForceMax(); ++slot) {
    if (!FindMember(slot)) return slot;
  }
  return std::nullopt;
}

void DropMembersWithoutSlot() {
  const int slots = AppData::GetPlayer().GetForceMax();
  for (const auto& companion : Box()) {
    if (companion->GetForceID() >= slots) companion->RemoveForce();
  }
}

void SwapSlots(int one, int other) {
  Enemy* first = FindMember(one);
  Enemy* second = FindMember(other);
  if (first) first->SetForceID(other);
  if (second) second->SetForceID(one);
}

Enemy& GetCompanion(int place) {
  return *Box().at(static_cast<size_t>(place));
}

std::vector<int> ListMembers() {
  const Player& player = AppData::GetPlayer();
  std::vector<int> places;
  for (const auto& member : player.GetForce())
    places.push_back(player.party_.IndexOf(member.get()));
  return places;
}

std::vector<int> ListNonMembers() {
  std::vector<int> places;
  for (int place = 0; place < std::ssize(Box()); ++place) {
    if (!GetCompanion(place).IsForce()) places.push_back(place);
  }
  return places;
}

std::optional<int> RefuseAdding(bool away) {
  if (away) return EV_BATTLE_EDIT_MEMBER_NOT_CHANGE;
  if (ListNonMembers().empty()) return EV_BATTLE_EDIT_NO_SUB_MEMBER;
  return std::nullopt;
}

std::optional<int> RefuseRemoving(bool away) {
  if (away) return EV_BATTLE_EDIT_MEMBER_NOT_REMOVE;
  if (CountMembers() <= 1) return EV_BATTLE_EDIT_LAST_REMOVE;
  return std::nullopt;
}

std::optional<int> RefuseLineup(bool mustFight) {
  const auto fights = [](const auto& one) { return one->IsMainForce() && !one->IsDead(); };
  if (std::ranges::none_of(Box(), &Enemy::IsMainForce)) return EV_BATTLE_EDIT_NO_MAIN_MEMBER;
  if (mustFight && std::ranges::none_of(Box(), fights)) return EV_BATTLE_EDIT_ALL_DEAD;
  return std::nullopt;
}

}  // namespace game
