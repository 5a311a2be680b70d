/*
 * Keeps a monster's list of known skills, each stored as a skill number with the equipment number
 * it came with. LearnSkill and AddEquipSkill both go through AddSkill, which refuses null and any
 * skill already in the list, whatever its source. The find_ marks sit in the shared skill table,
 * so they hold for the whole game and not for one monster.
 */
#include <algorithm>

#include "game/data/battle/skill.h"
#include "game/data/battle/skill_group.h"
#include "game/data/enemy.h"
#include "game/data/equip.h"
#include "game/state/app_data.h"
#include "host/base/failures.h"

namespace game {

// A refused skill keeps its find_ mark as it was, even when `found` is set.
bool Enemy::AddSkill(Skill* skill, bool found, int equipID) {
  if (!skill || CheckSkill(skill)) return false;
  if (found) skill->find_ = true;
  skill_.push_back({skill->id_, equipID});
  return true;
}

bool Enemy::AddEquipSkill(const game::Equip* item) {
  if (!item || item->skill_ == -1) return false;
  return AddSkill(&AppData::GetInstance().skillList_[item->skill_], true, item->id_);
}

// A throw part way, as from a racial level without a list, is reported and leaves the skills added
// before it.
void Enemy::LearnSkill(bool found) try {
  const Tables& tables = AppData::GetInstance();
  for (const auto [level, skill] : tables.skillGroup_[Species().skillType_].list_.at(racialLv_)) {
    if (level <= Lv_) AddSkill(&tables.skillList_[skill], found);
  }
} catch (const std::exception& failure) {
  host::Failures::Report("add skill err", failure);
}

bool Enemy::CheckSkill(const Skill* skill) const {
  return skill && std::ranges::count(skill_, skill->id_, &KnownSkill::skill) > 0;
}

void Enemy::FindSkill() const {
  for (const KnownSkill& known : skill_)
    AppData::GetInstance().skillList_[known.skill].find_ = true;
}

}  // namespace game
