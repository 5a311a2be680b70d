/*
 * Keeps the retired masters as values in one list, looked up by slot or by dojo cell. A new master
 * is compared with the others before it joins, and an event tells the player the outcome either
 * way. Slots identify masters, since their places in the list shift on removal.
 */
#include <algorithm>

#include "game/data/enemy.h"
#include "game/data/fix_event.h"
#include "game/island/player.h"
#include "game/numbers/events.h"
#include "game/state/app_data.h"

namespace game {
namespace {

// Slot and dojo are left out, so the same master counts as a double wherever it lives.
bool IsDouble(const Master& one, const Master& other) {
  return one.modelID == other.modelID && one.lv == other.lv &&
         one.personality == other.personality && one.wise == other.wise;
}

// With slots 0, 1 and 3 in use this gives 2.
int FirstFreeSlot(const std::vector<Master>& masters) {
  int slot = 0;
  while (std::ranges::count(masters, slot, &Master::aryID) > 0) ++slot;
  return slot;
}

// The pointer leads into the vector, so adding or removing a master can invalidate it.
Master* Find(std::vector<Master>& masters, auto matches) {
  const auto found = std::ranges::find_if(masters, matches);
  return found == masters.end() ? nullptr : &*found;
}

}  // namespace

bool Player::AddMaster(int slot, std::u16string_view name, int modelID, int lv, int personality,
                       int wise) {
  AppData& app = AppData::GetInstance();
  const Master master{
      .modelID = static_cast<int16_t>(modelID),
      .lv = static_cast<int16_t>(lv),
      .personality = static_cast<int16_t>(personality),
      .wise = static_cast<int16_t>(wise),
      .aryID = static_cast<int16_t>(slot == -1 ? FirstFreeSlot(masterList_) : slot)};
  // A double is refused before anything is stored, and the event tells the player.
  if (Find(masterList_, [&](const Master& other) { return IsDouble(master, other); })) {
    app.eventList_[EV_EQUAL_MASTER_PARAM].ExeEvent();
    return false;
  }
  app.eventList_[EV_IS_MASTER].ExeEvent(name.empty() ? app.enemyList_[modelID].name_ : name);
  masterList_.push_back(master);
  return true;
}

Master* Player::GetMaster(int slot) {
  return Find(masterList_, [&](const Master& master) { return master.aryID == slot; });
}

Master* Player::GetMaster(int ax, int ay) {
  // Asking for -1, -1 finds a master that has no dojo yet, if there is one.
  return Find(masterList_,
              [&](const Master& master) { return master.homeX == ax && master.homeY == ay; });
}

void Player::RemoveMaster(int slot) {
  const auto found = std::ranges::find(masterList_, slot, &Master::aryID);
  if (found != masterList_.end()) masterList_.erase(found);
}

}  // namespace game
