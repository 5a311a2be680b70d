#include "framework/online/connection/connect_batch.h"

#include "framework/io/files/player_prefs.h"
#include "host/base/text.h"
#include "tests/framework/online/online_fixture.h"
#include "tests/support/failures.h"

namespace velmo::loom {
namespace {

using namespace testing;

class ConnectBatchTest : public OnlineTest {
 protected:
  /// One run's batching around its requests.
  void Run(const std::function<void()>& requests) {
    LogIn().StartConnectBatching(std::vector<std::u16string>{u"own\\.php"});
    requests();
    service_->EndConnectBatching();
  }
  std::string Command(std::u16string_view script, const RequestBody& body = {}) {
    return Block(host::ToUtf8(service_->MakeUrl(script, body))) +
           (body ? Block(ToChars(*body)) : Int(-1));
  }
};

TEST_F(ConnectBatchTest, TheNextRunGetsItsAnswersWithOneRequest) {
  Run([] {
    VelmoBase::Connect(u"friend_get.php");
    VelmoBase::Connect(u"friend_get.php");
    VelmoBase::Connect(u"other.php");
    VelmoBase::Connect(u"own.php", ToBytes("a"));
    VelmoBase::Connect(u"friend_random.php");
  });
  EXPECT_THAT(server_.Requests("batch.php"), IsEmpty());

  server_.On("batch.php", Answer::Parts({"OK\nfriends", "OK\nown", "NG\n1\nno", "OK\nsurplus"}));
  Run([] {
    EXPECT_EQ(VelmoBase::Connect(u"friend_get.php"), ToBytes("friends"));
    EXPECT_THAT(VelmoBase::Connect(u"friend_get.php"), IsEmpty()) << "an answer serves once";
    EXPECT_THAT(VelmoBase::Connect(u"own.php", ToBytes("b")), IsEmpty());
    EXPECT_EQ(VelmoBase::Connect(u"own.php", ToBytes("a")), ToBytes("own"));
    EXPECT_THAT(VelmoBase::Connect(u"friend_random.php"), IsEmpty()) << "refused in the batch";
  });
  EXPECT_THAT(server_.Scripts(),
              ElementsAre("batch.php", "friend_get.php", "own.php", "friend_random.php"));
  EXPECT_EQ(server_.Requests().front().body, Int(3) + Command(u"friend_get.php") +
                                                 Command(u"own.php", ToBytes("a")) +
                                                 Command(u"friend_random.php"));
}

TEST_F(ConnectBatchTest, OnlyTheLineupOutlastsARunThatDidNotAskForIt) {
  Run([] {
    VelmoBase::Connect(u"friend_get.php");
    VelmoBase::Connect(u"lineup.php?mode=list");
  });
  Run([] {});
  Run([] {});
  EXPECT_THAT(server_.Requests(),
              ElementsAre(Field(&StandInRequest::body, Int(1) + Command(u"lineup.php?mode=list"))));
}

TEST_F(ConnectBatchTest, ADamagedListIsNoBatch) {
  PlayerPrefs::SetString(ConnectBatch::PREF_COMMANDS, u"AAAAAQ==");
  Run([] {});
  ExpectFailure("damaged");
  EXPECT_THAT(server_.Requests(), IsEmpty());
}

}  // namespace
}  // namespace velmo::loom
