/*
 * Maps the game's small ids to the platform's keys for score lists and achievements, and passes
 * scores, progress and load requests to VelmoPlugin. SetData has to come first, since the lookups
 * go by position in the static lists it fills; before that they find nothing and log it. Loading
 * rankings takes three calls: StartRankingLoad, then IsEndRankingLoad until it no longer reports
 * connecting, then GetResultRankingLoad after success. Achievements also keep an unlock time in
 * memory, which Unlock uses to hold back repeats.
 */
#include "framework/online/device/rankings.h"

#include <algorithm>

#include "framework/platform/plugin/velmo_plugin.h"
#include "framework/util/log.h"
#include "framework/util/text/string_util.h"
#include "javalib/jsystem.h"
#include "javalib/numbers.h"

namespace velmo::loom {
namespace {

using Text = std::u16string;

constexpr int kComplete = 100;

void LogNoKey(const Text& registry, int id, const Text& reason) {
  Log::Info(registry + u".GetKey( " + JInteger::ToString(id) + u" )    [ERROR]" + reason);
}

/// None for an id that has no definition.
template <typename Data>
const Data* Find(const Text& registry, const std::vector<Data>& definitions, int id) {
  // The cast turns a negative id into a huge number, so one comparison rejects both ends. With
  // three definitions, id 3 is logged as "Array Over(3/3)". A pointer returned here lasts until
  // the next SetData.
  if (static_cast<size_t>(id) < definitions.size()) return &definitions[static_cast<size_t>(id)];
  const Text place = JInteger::ToString(id) + u"/" + JLong::ToString(std::ssize(definitions));
  LogNoKey(registry, id, definitions.empty() ? u"Not Set Data" : u"Array Over(" + place + u")");
  return nullptr;
}

}  // namespace

std::vector<Leaderboard::LeaderboardData> Leaderboard::leaderboardDatas_;

void Leaderboard::SetData(std::span<const Text> leaderboards) {
  leaderboardDatas_.clear();
  for (const Text& line : leaderboards) {
    std::vector<Text> fields = StringUtil::Split(line, u"\t");
    // Fields left out become empty, so a line with just id 3 and key "abc" gives an open list
    // without a title.
    fields.resize(4);
    // An empty third field means open; otherwise 0 closes the list and other numbers open it.
    const bool enabled = fields[2].empty() || JInteger::ParseInt(fields[2]) != 0;
    leaderboardDatas_.push_back({JInteger::ParseInt(fields[0]), fields[1], enabled, fields[3]});
  }
}

// Unknown and closed lists both give an empty key, but the log tells them apart.
Text Leaderboard::GetKey(int leaderboardId) {
  const LeaderboardData* list = Find(u"Leaderboard", leaderboardDatas_, leaderboardId);
  if (list && !list->enable_) LogNoKey(u"Leaderboard", leaderboardId, u"Flag Disable");
  return list && list->enable_ ? list->key_ : u"";
}

Text Leaderboard::GetAllKey() {
  Text keys;
  for (const LeaderboardData& list : leaderboardDatas_) {
    if (!list.enable_ || list.key_.empty()) continue;
    keys += (&list == &leaderboardDatas_.front() ? u"" : u"|") + list.key_;
  }
  return keys;
}

bool Leaderboard::IsLogin() {
  return VelmoPlugin::IsAuthenticateNativeUser();
}

void Leaderboard::Show() {
  VelmoPlugin::ShowScores();
}

void Leaderboard::Send(int leaderboardId, int64_t score) {
  const Text key = GetKey(leaderboardId);
  // Also stops an open list that was defined with an empty key, which GetKey doesn't log.
  if (key.empty()) return;
  Log::Info(u"Leaderboard.SendS( " + key + u" / " + JLong::ToString(score) + u" )");
  VelmoPlugin::SendScore(key, score);
}

bool Leaderboard::StartRankingLoad() {
  const Text keys = GetAllKey();
  Log::Info(u"StartRankingLoad(" + keys + u")");
  if (!keys.empty()) VelmoPlugin::StartRankingLoad(keys);
  return !keys.empty();
}

int Leaderboard::IsEndRankingLoad() {
  return VelmoPlugin::IsEndRankingLoad();
}

Text Leaderboard::GetResultRankingLoad() {
  return VelmoPlugin::GetResultRankingLoad();
}

std::vector<Achievement::AchievementData> Achievement::achievementDatas_;

void Achievement::SetData(std::span<const Text> achievements) {
  // Replacing the list also forgets the unlock times, as new entries start at -1.
  achievementDatas_.clear();
  for (const Text& line : achievements) {
    std::vector<Text> fields = StringUtil::Split(line, u"\t");
    fields.resize(2);
    achievementDatas_.push_back({JInteger::ParseInt(fields[0]), fields[1]});
  }
}

Text Achievement::GetKey(int achievementId) {
  const AchievementData* achievement = Find(u"Achievement", achievementDatas_, achievementId);
  return achievement ? achievement->key_ : u"";
}

bool Achievement::IsLogin() {
  return VelmoPlugin::IsAuthenticateNativeUser();
}

void Achievement::Show() {
  VelmoPlugin::AchievementShow();
}

void Achievement::LoadAll() {
  VelmoPlugin::AchievementLoad();
}

void Achievement::ResetAll() {
  // With the times back at -1, Unlock reports these achievements again even with checkOnetime.
  for (AchievementData& achievement : achievementDatas_) achievement.getDate_ = -1;
  VelmoPlugin::AchievementResetAll();
}

void Achievement::Unlock(int achievementId, int progress, bool checkOnetime) {
  const Text key = GetKey(achievementId);
  if (key.empty()) return;
  // A key that isn't empty proves the id is inside the list, so the index needs no check of its
  // own. The reference lets the time be set in place below.
  int64_t& unlockTime = achievementDatas_[static_cast<size_t>(achievementId)].getDate_;
  if (checkOnetime && unlockTime != -1) {
    Log::Info(u"Achievement.Unlock( " + key + u" )    ALREADY");
    return;
  }
  progress = std::clamp(progress, 0, kComplete);
  // Partial progress leaves the time at -1: after 40 percent a call with checkOnetime still goes
  // through, while 250 is cut to 100 and marks the achievement. A repeated unlock keeps the first
  // time.
  if (progress == kComplete && unlockTime == -1) unlockTime = JSystem::CurrentTimeMillis();
  Log::Info(u"Achievement.Unlock( " + key + u" / " + JInteger::ToString(progress) + u" )");
  VelmoPlugin::AchievementSend(key, progress);
}

}  // namespace velmo::loom
