#pragma once

#include <algorithm>
#include <cstdint>
#include <map>
#include <ostream>
#include <set>
#include <string>
#include <utility>

#include "tests/game/support/player/record.h"

namespace game::scripted {

struct FightRecord {
  std::string course, party, enemies;
  int turns = 0;
  bool boss = false, fled = false;
  int healthBefore = 0, healthAfter = 0;  // of the party, in percent
  int healthLost = 0;                     // what was healed in between included
  double skillWorth = 0;                  // as `WorthOfSkills` has it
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
  int CountFights() const { return record_.fights.count + record_.bossFights.count; }
  const GameRecord& Record() const { return record_; }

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

  void WatchAccounts(int ticks);
  void WatchStores(int ticks);
  void WatchGuests();
  /// What has not been reported yet; milestones come first, in capitals.
  std::vector<std::string> TakeNews(int month);

  std::ostream& out_;
  const bool details_;
  int64_t frames_ = 0, ticks_ = 0;
  std::set<int> screensSeen_;
  std::map<std::string, int> mishaps_;

  // Of the game being played.
  GameRecord record_;
  struct Counts {
    int clock = 0;
    Tally takings, guests, food, wood, runs, fights, waiting;
    bool harvested = false;
    int ticksInNeed = 0;
    double skillWorth = 0;
    std::set<std::string> known;
    std::set<int> worn;  // guests whose strength ran out
  } game_;
};

}  // namespace game::scripted
