#pragma once

#include "tests/game/support/player/hands.h"

// Who fights, in what gear, and who teaches. The errands answer whether there was anything to do.
namespace game {
class Enemy;
class Equip;
}  // namespace game

namespace game::scripted {

/// How much better off a companion would be with the piece in its best place; 0 when no better.
int GainFrom(const Equip& piece, const Enemy& wearer);

bool FillParty(Hands& hands);
/// Lets a member go for a far stronger companion, and keeps its gear.
bool DropWeakMember(Hands& hands);
bool WearBetterGear(Hands& hands);
/// Retires a companion and appoints it, for a dojo without a master.
bool StaffDojo(Hands& hands);
/// Once that has been bought, leaves the ordinary battles to the companions.
bool DelegateBattles(Hands& hands);
/// Takes over one that holds up a course: in the background a battle costs hours.
bool JoinBattle(Hands& hands);

}  // namespace game::scripted
