#pragma once

namespace game::scripted {

/// How somebody plays. All but the normal one do a single thing worse than they could, and the
/// tables are tuned so that it costs them something.
enum class Habit {
  kNormal,
  kBold,         // enters an area long before the party is up to it
  kThoughtless,  // attacks the first foe, and uses neither skills nor potions
  kBare,         // wears no gear
  kIdle,         // does nothing in the last months
  kThrifty,      // invests nothing in the last island
  kLazy,         // sees to everything four times a month
};

}  // namespace game::scripted
