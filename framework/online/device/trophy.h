#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace velmo::loom::inline util {

/// The trophies of consoles and of the desktop store; elsewhere none is ever unlocked. An id at or
/// above the platform's limit counts as unlocked, so that nobody tries. UI thread only.
class Trophy {
 public:
  static constexpr int TROPHY_GRADE_BRONZE = 0;
  static constexpr int TROPHY_GRADE_SILVER = 1;
  static constexpr int TROPHY_GRADE_GOLD = 2;
  static constexpr int TROPHY_GRADE_PLATINUM = 3;
  static constexpr int TROPHY_GRADE_MAX = 4;

  struct TrophyData {
    int id_ = 0;
    int grade_ = TROPHY_GRADE_BRONZE;
    bool hide_ = false;
    std::u16string title_, explain_;
    int64_t getDate_ = -1;  // while it is locked

    bool IsUnlocked() const { return getDate_ != -1; }
  };

  // No platform here has a service to start, to keep going, or that takes a trophy back.
  static void Initialise() {}
  static void Terminate() {}
  static void Update() {}
  static void Clear() {}
  static void Lock(int /*trophyId*/) {}

  static int LimitNum();
  /// How many trophies the game has.
  static void SetData(int trophyMax);
  static const std::vector<TrophyData>& GetData() { return trophyDatas_; }

  static void Unlock(int trophyId, bool checkOnetime);
  static bool IsUnlock(int trophyId);
  static bool shouldUnlock(int trophyId);

  /// One for each grade; any other count changes nothing.
  static void SetPoints(std::span<const int> points);
  static int GetGradePoint(int grade);
  static int GetUnlockPoint();
  static int GetUnlockPoint(int trophyId);

  /// What the desktop store calls the trophies.
  static void StartAchievementSystem(std::span<const std::u16string> achievementIds);
  static std::optional<std::u16string> GetAchievementId(int trophyId);

 private:
  static TrophyData* Find(std::u16string_view caller, int trophyId);

  static inline std::array<int, TROPHY_GRADE_MAX> trophyPoints_{3, 6, 18, 36};
  static std::vector<TrophyData> trophyDatas_;
  static inline std::vector<std::u16string> achievementIds_;
};

}  // namespace velmo::loom::inline util
