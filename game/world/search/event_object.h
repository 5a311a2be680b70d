#pragma once

#include <vector>

namespace game {

/// One thing that an event shows on a course. The event makes it; the run owns and changes it.
struct EventObject {
  int type = 0;      // a `SHOW_` kind
  int x = 0, y = 0;  // from the start of the course and from the ground
  int frame = 0;     // for marks and buried things: how deep they lie
  int index = 0;     // the monster or the islander
  bool hidden = false;
  bool noticed = false;  // marks and buried things only show from then on
  bool inView = false;
  int mysteryPicture = 0;
  bool freed = false;

  bool operator==(const EventObject&) const = default;
};

using EventObjects = std::vector<EventObject>;

}  // namespace game
