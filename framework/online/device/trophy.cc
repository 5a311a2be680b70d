/*
 * Keeps a table in memory of which trophies are unlocked and since when, and works out points from
 * it. SetData must fill the table before Unlock can mark anything, and its entries start locked.
 * Ids are positions in that table and are capped by LimitNum, while PlatformHasTrophies decides
 * whether unlocking does anything. The store's names for trophies sit in a separate list with the
 * same cap.
 */
#include "framework/online/device/trophy.h"

#include <algorithm>

#include "framework/settings/config.h"
#include "framework/util/log.h"
#include "javalib/jsystem.h"
#include "javalib/numbers.h"

namespace velmo::loom::inline util {
namespace {

bool PlatformHasTrophies() {
  return Config::Platform() == Platforms::PS4 || Config::Platform() == Platforms::x86;
}

void LogCall(std::u16string_view caller, int trophyId, std::u16string_view outcome) {
  Log::Info(u"Trophy." + std::u16string(caller) + u"(" + JInteger::ToString(trophyId) + u")" +
            std::u16string(outcome));
}

}  // namespace

std::vector<Trophy::TrophyData> Trophy::trophyDatas_;

int Trophy::LimitNum() {
  return Config::IsXbox() ? 10 : 6;
}

// A count below 1 keeps the present table. With a limit of 6, a count of 8 gives ids 0 to 5.
void Trophy::SetData(int trophyMax) {
  if (trophyMax < 1) return;
  trophyDatas_.clear();
  for (int id = 0; id < std::min(trophyMax, LimitNum()); ++id) trophyDatas_.push_back({.id_ = id});
}

Trophy::TrophyData* Trophy::Find(std::u16string_view caller, int trophyId) {
  // A negative id becomes a huge index and fails the same comparison as one past the end.
  const auto index = static_cast<size_t>(trophyId);
  if (index < trophyDatas_.size()) return &trophyDatas_[index];
  LogCall(caller, trophyId, u"    [ERROR]Not Set Data");
  return nullptr;
}

void Trophy::Unlock(int trophyId, bool checkOnetime) {
  if (!PlatformHasTrophies() || trophyId >= LimitNum()) return;
  TrophyData* trophy = Find(u"Unlock", trophyId);
  if (!trophy) return;
  // Logged before the time is set, or a first unlock would already read as a repeat.
  LogCall(u"Unlock", trophyId, checkOnetime && trophy->IsUnlocked() ? u"    ALREADY" : u"");
  if (!trophy->IsUnlocked()) trophy->getDate_ = JSystem::CurrentTimeMillis();
}

bool Trophy::IsUnlock(int trophyId) {
  // Comes before the platform check, so an id past the limit counts as unlocked even where there
  // are no trophies.
  if (trophyId >= LimitNum()) return true;
  const TrophyData* trophy = PlatformHasTrophies() ? Find(u"IsUnlock", trophyId) : nullptr;
  return trophy && trophy->IsUnlocked();
}

// The platform is asked again because IsUnlock is false without trophies, and its negation alone
// would invite a try.
bool Trophy::shouldUnlock(int trophyId) {
  return PlatformHasTrophies() && !IsUnlock(trophyId);
}

void Trophy::SetPoints(std::span<const int> points) {
  if (points.size() == trophyPoints_.size()) {
    std::ranges::copy(points, trophyPoints_.begin());
  } else {
    Log::Info(u"Trophy.SetPoints[ERROR]    points.Length = " + JLong::ToString(std::ssize(points)) +
              u"(MISMATCH)");
  }
}

int Trophy::GetGradePoint(int grade) {
  // The remainder keeps the index within the four grades: 5 counts as 1, and -1 as 3.
  return trophyPoints_[static_cast<size_t>(grade) % trophyPoints_.size()];
}

int Trophy::GetUnlockPoint() {
  int sum = 0;
  for (const TrophyData& trophy : trophyDatas_) sum += GetUnlockPoint(trophy.id_);
  return sum;
}

int Trophy::GetUnlockPoint(int trophyId) {
  // Ids past the limit earn 0 points, although IsUnlock calls them unlocked.
  const TrophyData* trophy = trophyId < LimitNum() ? Find(u"_getUnlockPoint", trophyId) : nullptr;
  return trophy && trophy->IsUnlocked() ? GetGradePoint(trophy->grade_) : 0;
}

void Trophy::StartAchievementSystem(std::span<const std::u16string> achievementIds) {
  const auto ids =
      achievementIds.first(std::min(achievementIds.size(), static_cast<size_t>(LimitNum())));
  achievementIds_.assign(ids.begin(), ids.end());
}

std::optional<std::u16string> Trophy::GetAchievementId(int trophyId) {
  const auto index = static_cast<size_t>(trophyId);
  // An empty name holds a trophy's place in the list and counts as having none.
  if (index >= achievementIds_.size() || achievementIds_[index].empty()) return std::nullopt;
  return achievementIds_[index];
}

}  // namespace velmo::loom::inline util
