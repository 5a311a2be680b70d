#pragma once

#include <vector>

#include "game/fighters/battlefield.h"
#include "game/fighters/dice.h"

// Who stands where, when a battle begins and when the party is swapped in it.
namespace game {

class Course;

inline constexpr int PLAYER_BASE_POS = 157, ENEMY_BASE_POS = 115, ENEMY_BASE_Z = 42;
/// So much higher the party stands in the strip of a background battle.
inline constexpr int MINI_SCREEN_OFFSET = 25;

/// The x of a place in a front line of so many.
int PartySlotX(int slot, int count);

void LineUpParty(Battlefield& field);
/// Whether the party screen has changed the front line, and not only the reserve.
bool HasFrontLineChanged(const Battlefield& field);
/// Lines up those whose slots are in front. From then on they have taken part in the battle.
void FormFrontLine(Battlefield& field);
/// Makes the members of the field's group, and notes in their species where they were met.
/// Answers the species of each.
std::vector<int> LineUpEnemies(Battlefield& field, const Course& course);

/// "A" for the first of a kind.
char16_t LetterAfter(int earlier);
/// How much gear a wild monster of this racial level can wear.
int RollEquipSlots(int racialLevel, Dice& dice);

}  // namespace game
