#include "framework/io/codecs/base64.h"
#include "framework/online/velmo_base.h"
#include "game/state/my_config.h"
#include "game/util/online_settings.h"
#include "host/base/text.h"
#include "host/system/stepped_clock.h"
#include "tests/game/support/rules_fixture.h"
#include "tests/server/stand_in_server.h"

namespace game {
namespace {

using namespace testing;

class ScoreServerTest : public StateTest {
 protected:
  ScoreServerTest() {
    host::SteppedClock::Stop();
    Config::HTTPS = Config::POST_MARK = false;
    OnlineSettings::Get().gameServer = server_.Address();
  }
  ~ScoreServerTest() override { OnlineSettings::Get() = {}; }

  // Without a request the index wraps round and at() throws, so a test fails here rather than
  // reading stray memory.
  StandInRequest Last() const { return server_.Requests().at(server_.Requests().size() - 1); }

  StandInServer server_;
};

TEST_F(ScoreServerTest, TheGateGetsThePackagesNameUnderAFreshKey) {
  MyConfig::ConnectPHP(MyConfig::PHP_MODE_COUNTER, u"shop");
  const StandInRequest request = Last();
  EXPECT_EQ(request.path, "/tarvo/php/gate.php");
  EXPECT_THAT(request.Query(), MatchesRegex("key=.*&mode=5&param=shop&newHost=1"));
  const Bytes key = *Base64::Decode(host::ToUtf16(request.Get("key")));
  Bytes name = *Base64::Decode(host::ToUtf16(request.body.value()));
  ASSERT_THAT(key, SizeIs(4));
  // XOR undoes itself, with the four key bytes repeated: byte 5 of the name takes key byte 1. The
  // size check above keeps the index in range.
  for (size_t i = 0; i < name.size(); ++i) name[i] ^= key[i % 4];
  EXPECT_THAT(std::string(name.begin(), name.end()), EndsWith(".island"));
}

TEST_F(ScoreServerTest, RankingsAreReadLineByLine) {
  using Scores = std::optional<std::vector<int64_t>>;
  // The weekly case drops its first line, 12, and keeps the rest. "NG" gives an empty list, which
  // differs from no list at all, the result when the answer ends in a line break.
  const std::vector<std::tuple<bool, std::string, Scores>> cases{
      {true, "345\n678", {{345, 678}}},
      {false, "12\n345\n678", {{345, 678}}},
      {true, "NG", std::vector<int64_t>()},
      {true, "345\n", std::nullopt},
  };
  for (const auto& [total, answer, scores] : cases) {
    server_.On("gate.php", StandInAnswer::Raw(answer));
    EXPECT_EQ(MyConfig::GetRanking(total), scores) << answer;
    EXPECT_THAT(Last().Query(), HasSubstr(total ? "&mode=2&newHost" : "&mode=3&newHost"));
  }
}

TEST_F(ScoreServerTest, AScoreGoesAsEightBytesAndIsAnsweredInUtf16) {
  // The length is given because a plain literal would end at its first zero byte.
  server_.On("weekly_rank.php", StandInAnswer::Raw({"O\0K\0", 4}));
  EXPECT_EQ(MyConfig::SendWeeklyScore(0x0102), u"OK");
  EXPECT_EQ(Last().path, "/tarvo/php/ranking/weekly/weekly_rank.php");
  EXPECT_EQ(Last().Query(), "newHost=1");
  // The highest byte goes first: 0x0102 ends in 1, 2 after six zeros.
  EXPECT_EQ(Last().body, std::string("\0\0\0\0\0\0\1\2", 8));
  server_.On("rank.php", StandInAnswer::Raw({"N\0G\0", 4}));
  EXPECT_FALSE(MyConfig::SendTotalScore(1));
  EXPECT_FALSE(MyConfig::SendTotalScore(0));
  // One weekly and one total score were sent; the score of 0 never left.
  EXPECT_THAT(server_.Requests(), SizeIs(2));
}

TEST_F(ScoreServerTest, TheGateTakesOneRequestAtATime) {
  // The handler runs while the outer call still waits for its answer, so the inner call is
  // refused. The last call shows that the gate opens again afterwards.
  server_.On("gate.php", [](const StandInRequest&) {
    EXPECT_FALSE(MyConfig::ConnectPHP(MyConfig::PHP_MODE_COUNTER));
    return StandInAnswer::Ok();
  });
  EXPECT_TRUE(MyConfig::ConnectPHP(MyConfig::PHP_MODE_COUNTER));
  EXPECT_TRUE(MyConfig::ConnectPHP(MyConfig::PHP_MODE_COUNTER));
}

TEST_F(ScoreServerTest, OfflineOrWithoutAnAddressNothingIsSent) {
  VelmoBase::SetOfflineMode(true);
  EXPECT_FALSE(MyConfig::ConnectPHP(MyConfig::PHP_MODE_COUNTER));
  // Back online, so that the checks below fail for want of an address alone.
  VelmoBase::SetOfflineMode(false);
  OnlineSettings::Get() = {};
  EXPECT_EQ(MyConfig::GetHomeUrl(), u"");
  EXPECT_FALSE(MyConfig::GetRanking(true));
  EXPECT_FALSE(MyConfig::SendTotalScore(5));
}

}  // namespace
}  // namespace game
