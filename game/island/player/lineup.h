#pragma once

#include <optional>
#include <vector>

// Who stands where in the party, and which changes to that are allowed. A slot is line x 3 +
// position, and line 0 fights. The slots are kept in the companions, so a change holds at once.
namespace game {

class Enemy;

/// Null for an empty slot.
Enemy* FindMember(int slot);
int CountMembers();
std::optional<int> FindFreeSlot();
/// Takes out those whose slot a smaller party no longer has.
void DropMembersWithoutSlot();
/// Either may be empty.
void SwapSlots(int one, int other);

// Places in the box.
Enemy& GetCompanion(int place);
/// In the order of their slots.
std::vector<int> ListMembers();
std::vector<int> ListNonMembers();

// Each gives the event that tells the player why not; none when they may.
std::optional<int> RefuseAdding(bool away);
std::optional<int> RefuseRemoving(bool away);
/// A party that `mustFight` can't be left with a front line that is all knocked out.
std::optional<int> RefuseLineup(bool mustFight);

}  // namespace game
