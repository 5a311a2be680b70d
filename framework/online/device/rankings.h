#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <vector>

// A game defines these once, by lines of fields with TABs between them; an id is a line's place in
// that list. This game has none.

namespace velmo::loom {

/// The platform's public score lists.
class Leaderboard {
 public:
  static constexpr int RESULT_CONNECTING = -1;
  static constexpr int RESULT_ERROR = -2;
  static constexpr int RESULT_ERROR_OS = -3;
  static constexpr int RESULT_ERROR_NODATA = -4;
  static constexpr int RESULT_ERROR_CLOSE = -5;

  struct LeaderboardData {
    int id_ = 0;
    std::u16string key_;
    bool enable_ = true;
    std::u16string title_;
  };

  /// Id and key; then, if need be, 0 for a list that is closed, and a title.
  static void SetData(std::span<const std::u16string> leaderboards);
  static const std::vector<LeaderboardData>& GetData() { return leaderboardDatas_; }
  /// Empty for a list that is unknown or closed.
  static std::u16string GetKey(int leaderboardId);
  /// Of the open lists, with "|" in front of all but the first defined.
  static std::u16string GetAllKey();

  static bool IsLogin();
  static void Show();
  static void Send(int leaderboardId, int64_t score);

  /// False when there is nothing to load.
  static bool StartRankingLoad();
  /// Positive once loaded, else one of the results above.
  static int IsEndRankingLoad();
  static std::u16string GetResultRankingLoad();

 private:
  static std::vector<LeaderboardData> leaderboardDatas_;
};

/// The platform's rewards for what the player has done.
class Achievement {
 public:
  static constexpr int ACHIEVEMENT_GRADE_BRONZE = 0;
  static constexpr int ACHIEVEMENT_GRADE_SILVER = 1;
  static constexpr int ACHIEVEMENT_GRADE_GOLD = 2;
  static constexpr int ACHIEVEMENT_GRADE_MAX = 3;

  struct AchievementData {
    int id_ = 0;
    std::u16string key_;
    int64_t getDate_ = -1;  // until it is unlocked
  };

  /// Id and key.
  static void SetData(std::span<const std::u16string> achievements);
  static const std::vector<AchievementData>& GetData() { return achievementDatas_; }
  /// Empty for an unknown id.
  static std::u16string GetKey(int achievementId);

  static bool IsLogin();
  static void Show();
  static void LoadAll();
  static void ResetAll();
  /// `progress` is in percent. With `checkOnetime`, one that is unlocked is not reported again.
  static void Unlock(int achievementId, int progress, bool checkOnetime);
  /// Achievements carry no points. Without an id, of all.
  static int GetUnlockPoint(int /*achievementId*/ = -1) { return 0; }

 private:
  static std::vector<AchievementData> achievementDatas_;
};

}  // namespace velmo::loom
