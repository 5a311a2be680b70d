#pragma once

#include <map>
#include <string>
#include <vector>

#include "game/util/command.h"

namespace game {

class CommandQueue;

/// Names whoever has stood at one command for a game month, with neither its counters nor its place
/// changing: a person, a vehicle or the course.
class HangWatch {
 public:
  static constexpr int kMonth = 6647;

  /// After every tick.
  void Look();
  const std::vector<std::string>& Hanging() const { return hanging_; }

 private:
  struct Sighting {
    Command command;
    float x = 0, y = 0;
    int ticks = 0;
  };
  using Name = std::pair<std::string_view, int>;

  void Note(Name name, const CommandQueue& script, float x, float y);

  std::map<Name, Sighting> last_;
  std::vector<std::string> hanging_;
};

}  // namespace game
