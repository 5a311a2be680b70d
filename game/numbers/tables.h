#pragma once

// The tables in the order in which the package lists them. The packer reads this file.

namespace game {

namespace table {
enum : int {
  CHIPS = 0,
  VEHICLES = 1,
  CHARACTERS = 2,
  TOOLS = 3,
  MONSTERS = 4,
  STAGES = 5,
  GROUPS = 6,
  COURSES = 7,
  MOTIONS = 8,
  ISLANDS = 9,
  WORLD_CHIPS = 10,
  TALKS = 11,
  EVENTS = 12,
  MESSAGES = 13,
  NEWS = 14,
  SEARCH_EVENTS = 15,
  SKILLS = 16,
  RESEARCH = 17,
  ITEMS = 18,
  AREAS = 19,
  CLIENTS = 20,
  EQUIPMENT = 21,
  SKILL_GROUPS = 22,
  HELP = 23,
  OCCUPATIONS = 24,
  REBUILDS = 25,
  HARVESTS = 26,
  TROPHIES = 27,
  RECOMMENDATIONS = 28,
  NOTES = 29,
};
}  // namespace table

inline constexpr int TABLE_COUNT = table::NOTES + 1;

}  // namespace game
