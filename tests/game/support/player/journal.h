#pragma once

#include <cstdint>
#include <map>
#include <ostream>
#include <set>
#include <string>

namespace game::scripted {

/// Watches a game being played and writes its report: a line a month, and at the end the figures
/// by which the tables are tuned.
class Journal {
 public:
  explicit Journal(std::ostream& out) : out_(out) {}

  /// After every frame.
  void Watch();
  void NoteFight(int turns, bool boss);
  void NoteMishap(const std::string& what) { ++mishaps_[what]; }

  void BeginGame();
  void WriteMonth(int month);
  void WriteGameSummary() const;
  void WriteRunSummary(double seconds) const;

 private:
  struct MonthFigures {
    int64_t takings = 0, upkeep = 0;
    int guests = 0, food = 0, wood = 0;
  };
  struct Fights {
    int count = 0, turns = 0;
  };

  void WatchTick();
  void WatchGuests();
  std::string TakeNews();

  std::ostream& out_;
  int64_t frames_ = 0, ticks_ = 0;
  std::set<int> screensSeen_;
  std::map<std::string, int> mishaps_;

  // Of the game being played.
  struct Figures {
    int clock = 0, month = 1;
    MonthFigures thisMonth, lastMonth;
    std::set<std::string> known;
    Fights fights, bossFights;
    int fightsBefore = 0, runsBefore = 0;
    int64_t ticks = 0, foodFull = 0, woodFull = 0;  // in the years in which the stores grow
    int mostGuests = 0;
    std::set<int> worn;  // guests whose strength ran out
  } game_;
};

}  // namespace game::scripted
