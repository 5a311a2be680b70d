#include "framework/online/rankings.h"

#include <set>

#include "framework/platform/velmo_plugin.h"

namespace velmo::loom {
namespace {

std::u16string KeyOf(const std::vector<std::u16string>& keys, int id) {
  const auto index = static_cast<size_t>(id);
  return index < keys.size() ? keys[index] : u"";
}

}  // namespace

std::u16string Leaderboard::GetKey(int id) {
  return KeyOf(keys_, id);
}
void Leaderboard::Show() {
  VelmoPlugin::ShowScores();
}
void Leaderboard::Send(int id, int64_t score) {
  VelmoPlugin::SendScore(GetKey(id), score);
}

void Leaderboard::StartRankingLoad() {
  std::u16string all;
  for (const std::u16string& key : keys_) all += (all.empty() ? u"" : u",") + key;
  VelmoPlugin::StartRankingLoad(all);
}
int Leaderboard::IsEndRankingLoad() {
  return VelmoPlugin::IsEndRankingLoad();
}
std::u16string Leaderboard::GetResultRankingLoad() {
  return VelmoPlugin::GetResultRankingLoad();
}

std::u16string Achievement::GetKey(int id) {
  return KeyOf(keys_, id);
}
void Achievement::Show() {
  VelmoPlugin::AchievementShow();
}
void Achievement::LoadAll() {
  VelmoPlugin::AchievementLoad();
}
void Achievement::ResetAll() {
  VelmoPlugin::AchievementResetAll();
}

void Achievement::Unlock(int id, int percent, bool onetime) {
  static std::set<int> reported;
  if (onetime && !reported.insert(id).second) return;
  VelmoPlugin::AchievementSend(GetKey(id), percent);
}

}  // namespace velmo::loom
