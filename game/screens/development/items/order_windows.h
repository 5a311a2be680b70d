#pragma once

#include "game/screens/sub/sub_form.h"

// The small windows over the item list in which a job is ordered from the workshop.
namespace game {

class Consumables;
class Equip;
class Survival;

SubFormPtr CreateLevelUpOrder(Survival& tool);
SubFormPtr CreateMakingOrder(Consumables& item);
SubFormPtr CreateComposingOrder(Equip& base);

}  // namespace game
