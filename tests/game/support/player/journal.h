#pragma once

#include <cstdint>
#include <map>
#include <ostream>
#include <set>
#include <string>
#include <utility>

namespace game::scripted {

struct FightRecord {
  std::string course, party, enemies;
  int turns = 0;
  bool boss = false, fled = false;
  int healthBefore = 0, healthAfter = 0;  // of the party, in percent
};

/// Watches a game being played and writes its report: a line a month, and at the end the figures
/// by which the tables are tuned.
class Journal {
 public:
  /// With `details` every battle gets a line too.
  Journal(std::ostream& out, bool details) : out_(out), details_(details) {}

  /// After every frame.
  void Watch();
  void NoteFight(const FightRecord& fight);
  void NoteMishap(const std::string& what) { ++mishaps_[what]; }

  void BeginGame();
  void WriteMonth(int month);
  void WriteGameSummary() const;
  void WriteMishaps() const;
  void WriteRunSummary(double seconds) const;

 private:
  /// Sums up a count that the game starts anew now and then: most months, but not all.
  struct Tally {
    void Follow(int64_t count) { sum += std::max<int64_t>(count - std::exchange(last, count), 0); }
    int Take() { return static_cast<int>(std::exchange(sum, 0)); }
    int64_t last = 0, sum = 0;
  };
  struct Fights {
    int count = 0, turns = 0;
  };

  void WatchTicks(int passed);
  void WatchGuests();
  std::string TakeNews();

  std::ostream& out_;
  const bool details_;
  int64_t frames_ = 0, ticks_ = 0;
  std::set<int> screensSeen_;
  std::map<std::string, int> mishaps_;

  // Of the game being played.
  struct Figures {
    int clock = 0;
    Tally takings, guests, food, wood, runs, allFights, waiting;
    std::set<std::string> known;
    Fights fights, bossFights;

    int64_t ticks = 0, foodFull = 0, woodFull = 0;  // in the years in which the stores grow
    int flights = 0;
    int mostGuests = 0;
    std::set<int> worn;  // guests whose strength ran out
  } game_;
};

}  // namespace game::scripted
