#include "framework/io/base64.h"
#include "game/state/my_config.h"
#include "game/util/online_settings.h"
#include "host/base/text.h"
#include "host/system/stepped_clock.h"
#include "javalib/jthread.h"
#include "javalib/url_decoder.h"
#include "tests/framework/online/web_server.h"
#include "tests/game/support/rules_fixture.h"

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

  std::string Body() const {
    return requests_.back().substr(requests_.back().find("\r\n\r\n") + 4);
  }

  std::string answer_;
  std::vector<std::string> requests_;
  std::function<void()> meanwhile_ = [] {};
  WebServer server_{[this](const std::string& request) {
    requests_.push_back(request);
    meanwhile_();
    return std::pair(200, answer_);
  }};
};

TEST_F(ScoreServerTest, TheGateGetsThePackagesNameUnderAFreshKey) {
  MyConfig::ConnectPHP(MyConfig::PHP_MODE_COUNTER, u"shop");
  const std::string& request = requests_.at(0);
  ASSERT_THAT(request,
              ContainsRegex("^POST /tarvo/php/gate.php.key=.*&mode=5&param=shop&newHost=1"));
  const size_t start = request.find("key=") + 4;
  const Bytes key = *Base64::Decode(
      URLDecoder::Decode(host::ToUtf16(request.substr(start, request.find('&') - start))));
  Bytes name = *Base64::Decode(host::ToUtf16(Body()));
  ASSERT_THAT(key, SizeIs(4));
  for (size_t i = 0; i < name.size(); ++i) name[i] ^= key[i % 4];
  EXPECT_THAT(std::string(name.begin(), name.end()), EndsWith(".island"));
}

TEST_F(ScoreServerTest, RankingsAreReadLineByLine) {
  using Scores = std::optional<std::vector<int64_t>>;
  const std::vector<std::tuple<bool, std::string, Scores>> cases{
      {true, "345\n678", {{345, 678}}},
      {false, "12\n345\n678", {{345, 678}}},
      {true, "NG", std::vector<int64_t>()},
      {true, "345\n", std::nullopt},
  };
  for (const auto& [total, answer, scores] : cases) {
    answer_ = answer;
    EXPECT_EQ(MyConfig::GetRanking(total), scores) << answer;
    EXPECT_THAT(requests_.back(), HasSubstr(total ? "&mode=2&newHost" : "&mode=3&newHost"));
  }
}

TEST_F(ScoreServerTest, AScoreGoesAsEightBytesAndIsAnsweredInUtf16) {
  answer_ = std::string("O\0K\0", 4);
  EXPECT_EQ(MyConfig::SendWeeklyScore(0x0102), u"OK");
  EXPECT_THAT(requests_.at(0),
              StartsWith("POST /tarvo/php/ranking/weekly/weekly_rank.php?newHost=1"));
  EXPECT_EQ(Body(), std::string("\0\0\0\0\0\0\1\2", 8));
  answer_ = std::string("N\0G\0", 4);
  EXPECT_FALSE(MyConfig::SendTotalScore(1));
  EXPECT_FALSE(MyConfig::SendTotalScore(0));
  EXPECT_THAT(requests_, SizeIs(2));
}

TEST_F(ScoreServerTest, TheGateTakesOneRequestAtATime) {
  meanwhile_ = [] { EXPECT_FALSE(MyConfig::ConnectPHP(MyConfig::PHP_MODE_COUNTER)); };
  EXPECT_TRUE(MyConfig::ConnectPHP(MyConfig::PHP_MODE_COUNTER));
  EXPECT_TRUE(MyConfig::ConnectPHP(MyConfig::PHP_MODE_COUNTER));
}

TEST_F(ScoreServerTest, WithoutAnAddressNothingIsSent) {
  OnlineSettings::Get() = {};
  EXPECT_EQ(MyConfig::GetHomeUrl(), u"");
  EXPECT_FALSE(MyConfig::GetRanking(true));
  EXPECT_FALSE(MyConfig::SendTotalScore(5));
}

}  // namespace
}  // namespace game
