#pragma once

#include "game/fighters/battlefield.h"

// What skills and items do to a fighter once their animation has played.
namespace game {

class Consumables;

/// Whether it acts on all who stand, whoever was chosen.
bool IsForWholeParty(const Consumables& item);

/// One frame of the animations of skills and blows. At most one takes effect in a frame.
void UpdataSkill(Battlefield& field);

/// One frame of the animations of an item, likewise.
void UpdataItem(Battlefield& field, const Consumables& item, std::vector<SkillEffect>& animations);

/// It ducks, and the text says so.
void Dodge(Fighter& target, Battlefield& field);

}  // namespace game
