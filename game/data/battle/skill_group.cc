/*
 * Reads a table line into an id and a list of groups, each holding level and skill pairs.
 */
#include "game/data/battle/skill_group.h"

#include "game/data/support/table_line.h"

namespace game {

SkillGroup SkillGroup::UnPack(std::u16string_view text) {
  SkillGroup group;
  TableLine line(text);
  line.Int(group.id_).Groups(group.list_, [&](auto& lessons) { line.Pairs(lessons); });
  return group;
}

}  // namespace game
