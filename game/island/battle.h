#pragma once

#include "game/util/framework.h"

namespace game {

class Course;
class Group;

/// What the rules see of a battle. `Screens` makes them; `Player` holds the one that runs in the
/// background, steps it with every tick and saves it with the game.
class Battle {
 public:
  /// For `SetArea`: the enemies belong to no particular time of day.
  static constexpr int kNoTimeZone = -1;

  virtual ~Battle() = default;

  /// Where and against whom. The course is copied, since one at sea is made up for the occasion.
  virtual void SetArea(const Course& course, const Group& group, int timeZone) = 0;
  /// Prepares the fight of a battle that is not going to be the current screen.
  virtual void BeginInBackground() = 0;
  /// One step. False once the battle is over; `EndInBackground` follows.
  virtual bool StepInBackground() = 0;
  virtual void EndInBackground() = 0;
  /// The player joins a battle that ran in the background, and which `Player` has let go of: it
  /// becomes the current screen as it stands.
  virtual void BringToFront() = 0;

  /// While the strip of a background battle is still coming in.
  virtual bool IsBeginning() const = 0;
  virtual void DrawAutoBattle(Graphics& g, int x, int y, int width, int height) = 0;

  virtual void Save(OutputStream& os) = 0;
  /// The player's monsters have been loaded by then; the people have not.
  virtual void Load(InputStream& stream) = 0;
};

}  // namespace game
