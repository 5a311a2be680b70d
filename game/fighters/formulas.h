#pragma once

#include <optional>

#include "game/data/row_parts.h"
#include "game/fighters/dice.h"
#include "game/fighters/fighter.h"

// The arithmetic of a battle. Each division drops its fraction where it stands and each throw has
// its place in the order, so a tidier form of the same sum is a different game.
namespace game {

class Consumables;

enum class Difficulty { kNormal, kHard };
Difficulty CurrentDifficulty();

// Blows.

int GetDamage(const Fighter& attacker, const Fighter& target, Dice& dice);
bool HitCheck(const Fighter& attacker, const Fighter& target, Dice& dice);
bool CriticalCheck(const Fighter& attacker, Dice& dice);
/// A feeble blow is raised to something worth the fuss, so 1 yields more than 2.
int CriticalDamage(int damage, Dice& dice);
/// `DAMAGE_NORMAL`, or that the attribute suits or doesn't.
int DamageKind(const Fighter& target, int attribute);
int PoisonDamage(const Fighter& victim, Dice& dice);

// Skills. `strength` is what was rolled in the skill's range.

int SkillDamage(const Fighter& user, const Fighter& target, int strength, int attribute,
                Difficulty difficulty, Dice& dice);
int SkillHealing(const Fighter& user, int strength, Difficulty difficulty, Dice& dice);
/// By how much it raises or lowers a value.
int SkillBoost(const Fighter& user, int strength, Difficulty difficulty);

// What a beaten enemy gives.

int GetExp(const Fighter& enemy);
/// What one of the party learns from so much: nothing when fallen, a quarter in reserve.
int ExperienceShare(const Fighter& companion, int total);
std::optional<Loot> GetCasketInfo(const Fighter& enemy, Dice& dice);

// Winning an enemy over.

/// `owned` is how many of its kind the player has; each makes it warier.
bool FoodEatCheck(const Fighter& enemy, const Consumables& food, int owned, Difficulty difficulty,
                  Dice& dice);
/// After it has eaten. The goodwill that the meal earns stays with it for the next one.
bool CheckCapture(Fighter& enemy, const Consumables& food, Difficulty difficulty, Dice& dice);
bool IsFavourite(const Fighter& enemy, const Consumables& food);

}  // namespace game
