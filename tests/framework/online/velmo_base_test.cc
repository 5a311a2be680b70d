/*
 * Runs the client against a real HTTP server on this machine and a device that records its calls.
 * Service registers itself as the client, so static calls such as ExecuteAsyncConnects reach the
 * one under test, and it notes which kind of save was asked for. The fixture points the service
 * address at the server and goes online. A test then sets status_ and answer_ and looks at the
 * requests that arrived.
 */
#include "framework/online/velmo_base.h"

#include <gmock/gmock.h>

#include "framework/app/config.h"
#include "tests/framework/app/settings_guard.h"
#include "tests/framework/online/web_server.h"
#include "tests/host/device/recording_device.h"

namespace velmo::loom {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

class Service : public VelmoBase {
 public:
  // Making a second Service takes over the registration, and the end of either one clears it, even
  // while the other still exists.
  Service() { Register(this); }
  ~Service() override { Register(nullptr); }
  void Save() override { saves.push_back("system"); }
  void SaveAll() override { saves.push_back("all"); }
  using VelmoBase::SetLogin;

  std::vector<std::string> saves;
};

class VelmoBaseTest : public testing::Test {
 protected:
  VelmoBaseTest() {
    // The members are built before this body runs, so settings_ already exists when Config is
    // changed.
    Config::HTTPS = Config::PRINT = Config::LOOM_EDITOR = false;
    Config::SERVICE_ADDRESS = server_.Address();
    VelmoBase::SetOfflineMode(false);
  }
  // Offline mode is static and outlives the fixture, so it is switched back here.
  ~VelmoBaseTest() override { VelmoBase::SetOfflineMode(true); }

  std::vector<std::string> requests_;
  std::string answer_ = "OK\n";
  int status_ = 200;
  // Declared after the three members its callback uses, so it is destroyed first and its thread
  // has ended before they go. The callback reads status_ and answer_ anew for each request.
  WebServer server_{[this](const std::string& request) {
    requests_.push_back(request);
    return std::pair(status_, answer_);
  }};
  const SettingsGuard settings_;
  host::RecordingDevice device_;
  Service service_;
};

TEST_F(VelmoBaseTest, AStandByClientAnswersWithoutAGame) {
  // With nobody registered, GetInstance still returns an object that can be called.
  VelmoBase::Register(nullptr);
  VelmoBase::GetInstance().Save();
  EXPECT_FALSE(VelmoBase::GetInstance().IsLogin());
  EXPECT_TRUE(VelmoBase::GetInstance().Write().empty());
}

TEST_F(VelmoBaseTest, ItsStateGoesThroughTheSystemSave) {
  EXPECT_TRUE(service_.Write().empty()) << "not before it was prepared";
  service_.Init({});
  // Coin changes are queued only once there is a user id.
  service_.SetLogin(u"7", u"friend");
  service_.SendCoinLog(std::vector<VelmoBase::CoinChange>{{1000, 5}}, true);
  const Bytes block = service_.Write();
  Service next;
  next.Init(block);
  EXPECT_EQ(next.GetUserId(), u"7");
  EXPECT_EQ(next.GetFriendId(), u"friend");
  EXPECT_EQ(next.GetAsyncConnectNum(), 1);
  EXPECT_FALSE(next.IsLogin()) << "each run logs in anew";
}

TEST_F(VelmoBaseTest, QueuedRequestsWaitUntilTheyHaveArrived) {
  service_.SetLogin(u"7", u"");
  service_.SendCoinLog(std::vector<VelmoBase::CoinChange>{{1000, 5}, {2000, -3}}, true);
  service_.SendCoinLog(std::vector<VelmoBase::CoinChange>{{2000, -3}}, true);  // known already
  // Both changes fall on one day and share a request, and the repeated one adds none.
  ASSERT_EQ(service_.GetAsyncConnectNum(), 1);
  status_ = 500;
  VelmoBase::ExecuteAsyncConnects();
  // A failed request stays queued for the next run.
  EXPECT_EQ(service_.GetAsyncConnectNum(), 1);
  status_ = 200;
  VelmoBase::ExecuteAsyncConnects();
  EXPECT_EQ(service_.GetAsyncConnectNum(), 0);
  // The length is given because the text holds zero bytes. It reads as second 1, from 1000
  // milliseconds, then a gain of 5 and a loss of 3.
  const std::string body("\0\0\0\1\0\0\0\5\0\0\0\3", 12);
  EXPECT_THAT(requests_, ElementsAre(HasSubstr("coin.php"), HasSubstr(body)));
}

TEST_F(VelmoBaseTest, TheServersTimeSetsTheClock) {
  // The time stands on the line after OK, in milliseconds.
  answer_ = "OK\n4102444800000";
  service_.ConnectTime();
  EXPECT_THAT(requests_, ElementsAre(HasSubstr("time.php")));
  EXPECT_THAT(device_.calls, testing::Contains("SetClockTime(4102444800000, 10)"));
}

TEST_F(VelmoBaseTest, AReservedSaveIsNeverLowered) {
  service_.SetReserveSave(true);
  service_.SetReserveSave(false);
  service_.SetReserveSaveEnable(false);
  // While disabled this saves nothing but keeps the reservation, so the first call after enabling
  // makes one full save and the second finds nothing left.
  service_.DoReservedSave();
  EXPECT_THAT(service_.saves, ElementsAre());
  service_.SetReserveSaveEnable(true);
  service_.DoReservedSave();
  service_.DoReservedSave();
  EXPECT_THAT(service_.saves, ElementsAre("all"));
}

}  // namespace
}  // namespace velmo::loom
