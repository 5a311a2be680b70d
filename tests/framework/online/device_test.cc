#include "framework/io/files/player_prefs.h"
#include "framework/io/intent_util.h"
#include "framework/online/device/rankings.h"
#include "framework/online/device/trophy.h"
#include "framework/online/device/velmo_account.h"
#include "framework/online/device/vori_manager.h"
#include "host/base/text.h"
#include "tests/framework/online/online_fixture.h"

namespace velmo::loom {
namespace {

using namespace testing;

using Texts = std::vector<std::u16string>;
using DeviceTest = OnlineTest;

TEST_F(DeviceTest, TrophiesUnlockOnlyWhereThePlatformHasThem) {
  Trophy::SetData(20);
  Trophy::SetPoints(std::array{1, 2, 3});
  EXPECT_THAT(Trophy::GetData(), SizeIs(6));
  Trophy::Unlock(5, false);
  EXPECT_FALSE(Trophy::IsUnlock(5));
  EXPECT_TRUE(Trophy::IsUnlock(6));

  Config::LOOM_EDITOR = true;
  const int platform = std::exchange(Config::editorPlatform_, static_cast<int>(Platforms::x86));
  Trophy::SetData(2);
  EXPECT_TRUE(Trophy::shouldUnlock(1));
  for (const int id : {-1, 1, 1, 4}) Trophy::Unlock(id, true);
  EXPECT_FALSE(Trophy::shouldUnlock(1));
  EXPECT_EQ(Trophy::GetUnlockPoint(), 3);
  Config::editorPlatform_ = platform;
}

TEST_F(DeviceTest, AnAchievementIsUnlockedAtAHundredPercent) {
  Achievement::SetData(Texts{u"0\ta", u"1\tb"});
  Achievement::Unlock(0, 99, false);
  Achievement::Unlock(1, 150, false);
  Achievement::Unlock(2, 100, false);
  EXPECT_EQ(Achievement::GetData()[0].getDate_, -1);
  EXPECT_NE(Achievement::GetData()[1].getDate_, -1);
  Achievement::ResetAll();
  EXPECT_EQ(Achievement::GetData()[1].getDate_, -1);
}

TEST_F(DeviceTest, AClosedLeaderboardHasNoKey) {
  EXPECT_FALSE(Leaderboard::StartRankingLoad());
  Leaderboard::SetData(Texts{u"0\ta", u"1\tb\t2\tBest"});
  EXPECT_EQ(Leaderboard::GetAllKey(), u"a|b");
  Leaderboard::SetData(Texts{u"0\ta\t0", u"1\tb"});
  EXPECT_EQ(Leaderboard::GetAllKey(), u"|b");
  EXPECT_EQ(Leaderboard::GetKey(0), u"");
  Leaderboard::SetData({});
}

TEST_F(DeviceTest, TheDevicesKeyIsMadeOnFirstUseAndKept) {
  const std::u16string key = VelmoAccount::Key();
  EXPECT_THAT(host::ToUtf8(key), MatchesRegex("[0-9a-f]{12}"));
  EXPECT_EQ(VelmoAccount::Key(), key);
  PlayerPrefs::DeleteKey(VelmoAccount::PREF_KEY);
  EXPECT_NE(VelmoAccount::Key(), key);
}

TEST_F(DeviceTest, TheSocialApplicationGetsTheScoresAfterASave) {
  struct Social : VoriManager {
    std::vector<std::vector<int64_t>> GetScoreList() const override { return {{7, 8}}; }
    bool IsGlobal() const override { return global; }
    bool global = false;
  } social;
  Boot().calls.clear();
  device_.Say("IsAnswered", true);
  social.Open(VoriManager::TYPE_RANKING, -1);
  EXPECT_THAT(service_->calls, IsEmpty()) << "only on offer in Japan";

  social.global = true;
  social.Open(VoriManager::TYPE_RANKING, -1);
  EXPECT_THAT(service_->calls, ElementsAre("SaveAll"));
  const Bytes data = ToBytes(Int(5) + Long(-1) + Int(1) + Int(2) + Long(7) + Long(8));
  EXPECT_THAT(CallsOf("StartActivity"),
              ElementsAre(HasSubstr(host::ToUtf8(IntentUtil::PackSendData(data)))));
}

}  // namespace
}  // namespace velmo::loom
