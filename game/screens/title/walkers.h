#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "game/util/framework.h"
#include "game/world/grid.h"

namespace game {

/// The player's character and two companions on the title: two of the kinds that the game saved
/// last has befriended, or of the first friends while those are few.
class Walkers {
 public:
  static constexpr int kSteps = 60;

  Walkers();

  void Step() { ++steps_; }
  void Arrive() { steps_ = kSteps + 1; }
  /// `top` is that of the island's picture.
  void Draw(Graphics& g, int top);

 private:
  static constexpr int kPlayer = -1;
  struct Walker {
    int species;
    Pixel start, end;
  };

  void AddCompanions(std::span<const int> species);
  Pixel PlaceOf(const Walker& walker) const;

  std::vector<Walker> walkers_;
  int steps_ = 0;
};

}  // namespace game
