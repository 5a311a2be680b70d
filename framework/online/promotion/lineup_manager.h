#pragma once

#include <atomic>
#include <cstdint>
#include <mutex>
#include <span>
#include <vector>

#include "framework/online/promotion/lineup_data.h"
#include "javalib/bytes.h"

namespace velmo::loom {

/// Picks the adverts for the maker's other games by weighted chance, and counts how often each game
/// was shown. The game derives its own. `Start` runs on a worker, and nobody looks at the lineups
/// until it has returned; the counts may be saved at any time.
class LineupManager {
 public:
  virtual ~LineupManager();

  /// None before the game has made one.
  static LineupManager* GetInstance() { return instance_; }

  /// Fetches a newer list, then picks `num` lineups with their banners; fewer than that are none.
  void Start(int num);
  bool CheckShowableLineup() const { return !showLineups_.empty(); }
  const Lineups& GetShowableLineups() const { return showLineups_; }
  /// All that could be picked; asks no server.
  const Lineups& GetLineups();
  void UnloadImage();

  // The counts. Each is stored as one signed byte: all that matters is whether it is 0.
  Bytes Write() const;
  void Load(std::span<const uint8_t> data);

 protected:
  LineupManager();

 private:
  void LoadLineupList(const JarInflater& archive);
  void MakeRoomForCounts();
  bool WasShown(int gameId) const;
  Lineups Pick(size_t num, const JarInflater& archive) const;

  static inline std::atomic<LineupManager*> instance_ = nullptr;

  Lineups lineupList_, showLineups_;
  mutable std::mutex lock_;     // of the counts
  std::vector<int> showCount_;  // by game id
};

}  // namespace velmo::loom
