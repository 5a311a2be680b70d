#pragma once

// The largest numbers that a save may hold. What is larger counts as damage, since sums and
// percentages of it would leave an int. The packer reads this file and refuses a table that would
// lead there.

namespace game::limits {

enum : int {
  /// Whatever is counted.
  COUNT = 100'000'000,
  /// A value of a monster, and the durability of a tool.
  VALUE = 1'000'000,
  /// A value of a monster in a battle, which also reckons in hundredths.
  FIGHTER = 200'000,
  /// A place on a course.
  DISTANCE = 100'000,
  /// A number in a skill's animation.
  ANIMATION = 10'000,
};

}  // namespace game::limits
