/*
 * Sets up both sides of a battlefield and rebuilds the party's front line after a swap. The
 * player's monsters are wrapped as fighters in `playerAllForce_`, from which `FormFrontLine` draws
 * the front. Enemies are rolled from the field's group, scaled to the area's level, lettered and
 * only then spaced out, since their places depend on how many came. The order of the throws is
 * part of the result.
 */
#include "game/fighters/line_up.h"

#include <algorithm>

#include "game/data/area.h"
#include "game/data/battle/group.h"
#include "game/data/course.h"
#include "game/data/enemy.h"
#include "game/data/island.h"
#include "game/fighters/formulas.h"
#include "game/island/player.h"
#include "game/state/app_data.h"

namespace game {
namespace {

// Only a luck of 70 to 94 costs a second throw. A rank of 1 or less can come out at 0 or below,
// which `RollEquipSlots` clamps.
int RollRawSlots(int rank, Dice& dice) {
  const int luck = dice.UpToHundred();
  if (luck <= 4) return rank + 2;
  if (luck <= 14) return rank - 1;
  if (luck <= 69) return rank;
  return luck <= 94 ? dice.Between(rank, rank + 1) : rank + 1;
}

/// High ranks are often held back, and low ones helped.
int CorrectSlots(int slots, int rank, Dice& dice) {
  constexpr std::array<int, Enemy::RACIAL_MAX_LV> kChances{25, 50, 25, 50, 70};
  // A lucky low rank keeps its slots, and no die is thrown here.
  if (rank < 2 && slots > rank) return slots;
  const int chance = AppData::CheckLength(kChances, rank) ? kChances[rank] : 100;
  if (dice.UpToHundred() > chance) return slots;
  if (rank < 2) return rank + 1;
  // Rank 3 with 5 raw slots: a first throw of 40 is within its 50, then 60 is within 70, so 2
  // remain; a second throw of 71 would leave 3.
  return rank > 2 && dice.UpToHundred() <= 70 ? rank - 1 : rank;
}

/// In percent of its species' values.
int RollVitality(const Enemy& monster, const Course& course, int areaLevel, Dice& dice) {
  // Racial level 2 with a roll of 12 gives 124, a matching attribute say 10 more, area level 9
  // adds 4, and a last roll of -3 leaves 135.
  int percent = 100 + monster.racialLv_ * dice.Between(10, 15);
  if (monster.attribute_ == course.attribute_) percent += dice.Between(10, 15);
  return percent + areaLevel / 2 + dice.Between(-10, 10);
}

/// Wild monsters are stronger than the level that they show.
int FightingLevel(int shownLevel, int areaLevel) {
  // Shown level 10 in an area of level 9 fights at 13, and when not on normal at 13 + 9 + 11 + 10
  // = 43.
  const int level = shownLevel + areaLevel / 3;
  if (CurrentDifficulty() == Difficulty::kNormal) return level;
  return level + areaLevel + (level + 10) / 2 + 10;
}

void NoteMeeting(Enemy& monster, const Area* area) {
  Enemy& species = monster.Species();
  if (area) {
    monster.captureIsland_ = species.lastFindIsland_ = area->GetIsLand().id_;
    monster.captureArea_ = species.lastFindArea_ = area->id_;
  } else {
    species.otherFind_ = true;
  }
  // Levels keep their highest value, while the place above is overwritten by the latest meeting.
  species.lastFindLv_ = std::max(species.lastFindLv_, monster.Lv_);
  species.lastFindRacialLv_ = std::max(species.lastFindRacialLv_, monster.racialLv_);
}

std::shared_ptr<Enemy> MakeWildMonster(const Enemy& species, const Course& course, Dice& dice) {
  const Area* area = course.GetArea();
  const int areaLevel = area ? area->lv_ : course.areaTmpLv_;
  const int level = std::clamp(dice.Between(areaLevel - 1, areaLevel + 1), 1, Enemy::LV_MAX);
  std::shared_ptr<Enemy> monster = species.GetInitEnemy(level);
  monster->battleGetExp_ = species.exp_;
  // Set before the vitality, `PARAM_WISE` and the slots are rolled, as all three depend on it.
  monster->racialLv_ = Enemy::GetRacialLv(areaLevel);

  const int vitality = RollVitality(*monster, course, areaLevel, dice);
  // Multiplied before dividing, as 135 / 100 alone would drop to 1: a value of 37 becomes 49.
  for (int& value : monster->defParam_) value = value * vitality / 100;
  monster->AdjustParam(level);
  monster->AdjustParam(FightingLevel(level, areaLevel));
  monster->LearnSkill(false);
  monster->SetAddParam(Enemy::PARAM_WISE, dice.Between(1, monster->racialLv_ * 2 + 2));
  monster->equipMax_ = RollEquipSlots(monster->racialLv_, dice);
  NoteMeeting(*monster, area);
  return monster;
}

/// The letter of one more enemy of a species, which joins those that were `made` before.
char16_t GetEnemyNumbar(std::vector<int>& made, int species) {
  const char16_t letter = LetterAfter(std::ranges::count(made, species));
  made.push_back(species);
  return letter;
}

// Three enemies stand at 160, 192 and 224, two at 176 and 208.
void PlaceEnemies(Force& enemies) {
  constexpr int kSpacing = 32, kMiddle = 192;
  int x = kMiddle - kSpacing * (std::ssize(enemies) - 1) / 2;
  for (const auto& enemy : enemies) {
    enemy->x_ = x;
    enemy->y_ = ENEMY_BASE_POS;
    enemy->z_ = ENEMY_BASE_Z;
    x += kSpacing;
  }
}

}  // namespace

// Each fighter short of `FORCE_MAX` shifts the row by 29, half a space, to keep it centred: with
// one missing, slots 0 and 1 are at 47 and 105.
int PartySlotX(int slot, int count) {
  constexpr int kFirst = 18, kSpacing = 58;
  return kFirst + (Player::FORCE_MAX - count) * kSpacing / 2 + slot * kSpacing;
}

// Appends without clearing, so `playerAllForce_` has to be empty beforehand.
void LineUpParty(Battlefield& field) {
  for (const auto& monster : AppData::GetPlayer().GetForce()) {
    field.playerAllForce_.push_back(std::make_shared<Fighter>(monster));
  }
  FormFrontLine(field);
  const Force& front = field.Party();
  for (int slot = 0; const auto& fighter : front) {
    fighter->x_ = PartySlotX(slot++, std::ssize(front));
    fighter->y_ = PLAYER_BASE_POS - (field.background_ ? MINI_SCREEN_OFFSET : 0);
  }
}

// Ask before `FormFrontLine` runs: a fighter who has just left the front is recognised only
// because `Party()` still holds the old line.
bool HasFrontLineChanged(const Battlefield& field) {
  return std::ranges::any_of(field.playerAllForce_, [&](const auto& fighter) {
    const bool inFront = IndexIn(field.Party(), *fighter) != Fighter::kNone;
    return fighter->HasChangedSlot() && (inFront || fighter->model_->IsMainForce());
  });
}

void FormFrontLine(Battlefield& field) {
  Force& front = field.Party();
  front.clear();
  for (const auto& fighter : field.playerAllForce_) {
    if (!fighter->model_->IsMainForce()) continue;
    fighter->enterBattle_ = true;
    front.push_back(fighter);
  }
  SortBySlot(front);
}

std::vector<int> LineUpEnemies(Battlefield& field, const Course& course) {
  std::vector<int> made;
  for (const Group::Member& member : field.group_->data_) {
    const Enemy& species = AppData::GetInstance().enemyList_[member.monster];
    for (int left = member.count.Roll(); left > 0; --left) {
      const char16_t letter = GetEnemyNumbar(made, member.monster);
      field.Enemies().push_back(std::make_shared<Fighter>(
          MakeWildMonster(species, course, Dice::Game()), letter, !field.group_->eventGroup_));
    }
  }
  PlaceEnemies(field.Enemies());
  return made;
}

// From 25 earlier ones on it stays at "Z", so letters can then repeat.
char16_t LetterAfter(int earlier) {
  return static_cast<char16_t>(std::min<int>(u'A' + earlier, u'Z'));
}

int RollEquipSlots(int racialLevel, Dice& dice) {
  const int slots = CorrectSlots(RollRawSlots(racialLevel, dice), racialLevel, dice);
  return std::clamp(slots, 1, Enemy::EQUIP_MAX);
}

}  // namespace game
