#pragma once

// The rows that the code asks for by number, a namespace a table. The packer reads this file and
// holds the tables to it.

namespace game::row {

namespace chips {
enum : int {
  LAMP = 35,
  CAMP_FIRE = 95,
};
}  // namespace chips

namespace vehicles {
enum : int {
  SHIP = 0,
  BALLOON = 5,
  FLYING_SUIT = 7,
};
}  // namespace vehicles

namespace characters {
enum : int {
  PLAYER = 0,
  SMITH = 32,
};
}  // namespace characters

namespace stages {
enum : int {
  WATERSIDE = 1,
  SEA = 12,
  SKY = 13,
};
}  // namespace stages

namespace motions {
enum : int {
  WAIT = 0,
  ATTACK = 1,
  DAMAGE = 2,
  ESCAPE = 3,
  CRITICAL_DAMAGE = 4,
  CRITICAL_ATTACK = 5,
  DEFEND = 6,
  EVADE = 7,
  EAT = 8,
  ENTER = 9,
  CAST = 10,
  WAIT_TURNED = 11,
  TURN = 12,
};
}  // namespace motions

namespace search_events {
enum : int {
  FILLER = 0,
};
}  // namespace search_events

namespace research {
enum : int {
  BALLOON = 2,
};
}  // namespace research

namespace items {
enum : int {
  LOTTERY_FALLBACK = 0,
};
}  // namespace items

namespace equipment {
enum : int {
  LOTTERY_FALLBACK = 0,
};
}  // namespace equipment

namespace clients {
enum : int {
  LOTTERY_KEEPER = 4,
  MEDAL_SHOPKEEPER = 13,
  ABOUT_FIRST = 16,
  ABOUT_SECOND = 17,
};
}  // namespace clients

namespace skill_effects {
enum : int {
  LEADER_FALLS = 0,
  HIT_PLAIN = 1,
  HIT_FIRE = 2,
  HIT_WATER = 3,
  HIT_WIND = 4,
  HIT_STONE = 5,
  HIT_THUNDER = 6,
  CRITICAL_HIT = 11,
};
}  // namespace skill_effects

/// The sets of search_back.dat.
namespace sceneries {
enum : int {
  GRASSLAND = 0,
  LOW_OBJECT = 11,
  SEA = 12,
  SKY = 13,
};
}  // namespace sceneries

}  // namespace game::row
