#pragma once

#include "game/fighters/battlefield.h"

// What items are used on, and what they and skills do once their animation has played.
namespace game {

class Consumables;

/// Whether it acts on all who stand, whoever was chosen.
bool IsForWholeParty(const Consumables& item);

/// Has the party throw food at an enemy, or begins the animations of any other item. `target` is a
/// place on the side that the item is meant for.
void UseItem(Battlefield& field, const Consumables& item, int target,
             std::vector<SkillEffect>& animations, Dice& dice);

/// One frame of the animations of skills and blows. At most one takes effect in a frame.
void UpdataSkill(Battlefield& field);

/// One frame of the animations of an item, likewise.
void UpdataItem(Battlefield& field, const Consumables& item, std::vector<SkillEffect>& animations);

/// It ducks, and the text says so.
void Dodge(Fighter& target, Battlefield& field);

}  // namespace game
