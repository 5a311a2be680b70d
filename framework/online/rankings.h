#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace velmo::loom {

/// The platform's public score lists.
class Leaderboard {
 public:
  /// The keys of the game's lists, by id; none when it has no lists.
  static const std::vector<std::u16string>& List() { return keys_; }
  static void SetList(std::vector<std::u16string> keys) { keys_ = std::move(keys); }
  /// Empty for an id that is not listed.
  static std::u16string GetKey(int id);

  static void Show();
  static void Send(int id, int64_t score);

  static void StartRankingLoad();
  /// -1 while loading, positive when loaded, else why it failed.
  static int IsEndRankingLoad();
  static std::u16string GetResultRankingLoad();

 private:
  static inline std::vector<std::u16string> keys_;
};

/// The platform's rewards for what the player has done.
class Achievement {
 public:
  static const std::vector<std::u16string>& List() { return keys_; }
  static void SetList(std::vector<std::u16string> keys) { keys_ = std::move(keys); }
  static std::u16string GetKey(int id);

  static void Show();
  static void LoadAll();
  static void ResetAll();
  /// `onetime` reports each id at most once in a run.
  static void Unlock(int id, int percent, bool onetime);

 private:
  static inline std::vector<std::u16string> keys_;
};

}  // namespace velmo::loom
