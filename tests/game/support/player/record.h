#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

namespace game::scripted {

/// The figures of one game by which the tables are judged. `Journal` gathers them.
struct GameRecord {
  struct Month {
    int64_t money = 0;
    int takings = 0, level = 0, novelties = 0;
    double skillWorth = 0, fieldWorth = 0;  // see choices.h
  };
  struct Fights {
    int count = 0, turns = 0;
  };

  std::vector<Month> months;
  /// The month in which each milestone was reached.
  std::map<std::string, int> reached;
  Fights fights, bossFights;
  int flights = 0;
  int ticksToFirstHarvest = 0;
  /// The longest time without the food to set out or the wood for a field.
  int ticksInNeed = 0;
  /// Counted in the years in which the stores grow.
  int ticks = 0, ticksFullOfFood = 0, ticksFullOfWood = 0;
  int mostGuests = 0, wornGuests = 0;
};

}  // namespace game::scripted
