#include "framework/online/http.h"
#include "framework/online/velmo_base.h"
#include "framework/platform/boxes/dialog.h"
#include "tests/framework/online/online_fixture.h"

namespace velmo::loom {
namespace {

using namespace testing;

using LifeCycleTest = OnlineTest;

TEST_F(LifeCycleTest, AStandByAnswersWithoutAGame) {
  Boot();
  service_.reset();
  EXPECT_THAT(VelmoBase::GetInstance().Write(), IsEmpty());
  EXPECT_THROW(VelmoBase::GetInstance().Start(), InvalidOperationException);
}

TEST_F(LifeCycleTest, TheFirstStartGetsAnIdAndTheNextOneShowsIt) {
  server_.On("login.php", Answer::Ok("130\n1950000000000\n7001\n9002\n3\n\n5, 0x1F,abc"));
  EXPECT_EQ(Boot().GetLatestVersion(), 120);
  service_->Start();
  EXPECT_TRUE(service_->IsStart());
  EXPECT_EQ(service_->GetLatestVersion(), 130);
  EXPECT_EQ(device_.now, 1'950'000'000'000);
  EXPECT_EQ(service_->GetFriendIdInt(), 9002);
  EXPECT_EQ(service_->GetPackageId(), 3);
  EXPECT_EQ(service_->GetArgument(2), u"abc");
  for (const auto& [index, number] : {std::pair(-1, 0), {0, 5}, {1, 31}, {2, 0}, {3, 0}}) {
    EXPECT_EQ(service_->GetArgumentInt(index), number);
  }

  Boot(service_->saved).Start();
  EXPECT_EQ(service_->GetStartCount(), 2);
  std::vector<std::string> requests;
  for (const StandInRequest& request : server_.Requests()) {
    requests.push_back(request.script + "?" + request.Query());
  }
  EXPECT_THAT(
      requests,
      ElementsAre("login.php?c=GB&pkg=org.isle&pid=5&ver=120",
                  "counter.php?values=first_boot+1,boot+1&pkg=org.isle&pid=5&ver=120&userid=7001",
                  StartsWith("appli.php?mode=update&date=0&"),
                  "login.php?userid=7001&c=GB&pkg=org.isle&pid=5&ver=120",
                  StartsWith("counter.php?values=boot+1&"), StartsWith("appli.php")));
}

TEST_F(LifeCycleTest, InitNeverSavesAnEmptyBlock) {
  EXPECT_THAT(Boot().calls, ElementsAre("Save"));
  EXPECT_THAT(service_->saved, Not(IsEmpty()));
}

TEST_F(LifeCycleTest, ARequestLogsInByItselfOnce) {
  Boot();
  VelmoBase::Connect(u"a.php");
  VelmoBase::Connect(u"a.php");
  EXPECT_THAT(server_.Scripts(), ElementsAre("login.php", "counter.php", "a.php", "a.php"));
  EXPECT_EQ(server_.Requests().back().Get("userid"), "7001");
}

TEST_F(LifeCycleTest, OfflineTheStartRunsThroughWithoutABoxOrARequest) {
  VelmoBase::SetOfflineMode(true);
  host::WebRequest::SetHasNetwork(false);
  Boot().Start();
  EXPECT_TRUE(service_->IsLogin());
  EXPECT_EQ(service_->GetStartProgress(), 100);
  EXPECT_THAT(server_.Requests(), IsEmpty());
  EXPECT_THAT(CallsOf("ShowDialog"), IsEmpty());
}

TEST_F(LifeCycleTest, ABadAnswerToTheLoginChangesNothing) {
  const Bytes block = LogIn().saved;
  const std::string tooLong = "130\n1\n8\n8\n3" + std::string(1 << 20, '\n');
  for (const std::string& answer :
       {std::string("130\n1\n8\n8"), std::string("130\n1\n8\n8\nx"),
        std::string("130\n-1\n8\n8\n3"), std::string("x\n1\n8\n8\n3"), tooLong}) {
    server_.On("login.php", Answer::Ok(answer));
    EXPECT_THROW(Boot(block).Start(), FormatException) << answer.substr(0, 20);
    EXPECT_EQ(service_->GetUserId(), u"7001");
    EXPECT_EQ(service_->GetLatestVersion(), 120);
    EXPECT_FALSE(service_->IsLogin());
  }
  server_.On("login.php", Answer::Ok("130\n1\n\n\n3"));
  service_->Start();
  EXPECT_EQ(service_->GetUserId(), u"7001") << "an id is never replaced by nothing";
  EXPECT_EQ(service_->GetFriendId(), u"9002");
}

TEST_F(LifeCycleTest, TheNetworkLevelSaysWhetherAFailedLoginIsPutUpWith) {
  server_.On("login.php", Answer::Status(500));
  const std::tuple<int, bool, bool, bool> cases[] = {
      // level, network, enforce, raises
      {VelmoBase::NETLEVEL_LOW, false, false, false},
      {VelmoBase::NETLEVEL_LOW, true, true, true},
      {VelmoBase::NETLEVEL_MIDDLE, true, false, false},
      {VelmoBase::NETLEVEL_MIDDLE, false, false, true},
      {VelmoBase::NETLEVEL_HIGH, true, false, true},
  };
  for (const auto& [level, network, enforce, raises] : cases) {
    host::WebRequest::SetHasNetwork(network);
    Boot({}, level);
    if (raises) {
      EXPECT_THROW(service_->ConnectLogin(enforce, false), IOException) << level;
    } else {
      EXPECT_FALSE(service_->ConnectLogin(enforce, false)) << level;
    }
  }
}

TEST_F(LifeCycleTest, TheLoginsRetryBoxIsItsOwn) {
  server_.On("login.php", [](const StandInRequest&) {
    EXPECT_FALSE(Http::IsRetryEnable) << "other threads' requests would get it too";
    return Answer::Status(500);
  });
  EXPECT_THROW(Boot().Start(), IOException);
  EXPECT_THAT(CallsOf("ShowDialog"), SizeIs(1));
}

TEST_F(LifeCycleTest, WithoutANetworkThePlayerMayGiveUp) {
  host::WebRequest::SetHasNetwork(false);
  device_.Say("ShowDialog", Dialog::BUTTON_NO);
  Boot().Start();
  EXPECT_THAT(CallsOf("ShowDialog"), ElementsAre(HasSubstr("Network was not detected")));
  EXPECT_FALSE(service_->IsStart());
  EXPECT_THAT(server_.Requests(), IsEmpty());
}

TEST_F(LifeCycleTest, AFailedStepIsWhereTheNextStartGoesOn) {
  TestService service;
  service.steps = {u"one", u"two"};
  service.Init(120, u"", server_.Address(), {}, VelmoBase::NETLEVEL_HIGH);
  std::vector<int> progress;
  server_.On("counter.php", [&](const StandInRequest&) {
    EXPECT_EQ(service.GetStartProgress(), 14);
    return Answer::Ok();
  });
  service.duringStep = [&] {
    progress.push_back(service.GetStartProgress());
    if (progress.size() == 2) throw IOException();
  };
  EXPECT_THROW(service.Start(), IOException);
  service.Start();
  EXPECT_THAT(progress, ElementsAre(42, 57, 57, 71));
  EXPECT_EQ(service.GetStartProgress(), 100);
  EXPECT_THAT(server_.Requests("login.php"), SizeIs(1));
}

TEST_F(LifeCycleTest, ADeveloperWithAPlayersIdChoosesTheServer) {
  const Bytes block = LogIn().saved;
  Config::DEBUG = true;
  EXPECT_TRUE(Boot().MakeUrl(u"a.php").starts_with(u"http://dev.invalid/android/"));
  EXPECT_THAT(CallsOf("ShowDialog"), IsEmpty());

  device_.Say("ShowDialog", Dialog::BUTTON_YES);
  EXPECT_TRUE(Boot(block).MakeUrl(u"a.php").starts_with(server_.Address()));
  EXPECT_EQ(service_->GetCommonServer(), Config::SERVICE_ADDRESS);
  EXPECT_THAT(CallsOf("ShowDialog"), SizeIs(2));

  device_.Say("ShowDialog", Dialog::BUTTON_CANCEL);
  EXPECT_THAT(Boot(block).calls, IsEmpty());
}

TEST_F(LifeCycleTest, AResetMakesTheNextInitIgnoreTheBlockOnce) {
  const Bytes block = LogIn().saved;
  VelmoBase::Reset();
  EXPECT_FALSE(Boot(block).CheckUserId());
  EXPECT_TRUE(Boot(block).CheckUserId());
}

TEST_F(LifeCycleTest, ARestartSendsTheQueueAndLogsInAsAnotherPlayer) {
  LogIn().On(0x10001);
  VelmoBase::ConnectAsync(u"queued.php", {});
  server_.On("login.php", Answer::Ok("0\n1\n42\n43\n3"));
  service_->Restart(u"42");
  EXPECT_THAT(server_.Scripts(),
              ElementsAre("queued.php", "login.php", "counter.php", "appli.php"));
  EXPECT_EQ(server_.Requests("login.php").at(0).Get("userid"), "42");
  EXPECT_FALSE(service_->Check(0x10001));
  EXPECT_EQ(Boot(service_->saved).GetFriendId(), u"43");
}

TEST_F(LifeCycleTest, CountsSurviveAFailedUploadWithThoseMadeMeanwhile) {
  LogIn().AccessCounter(VelmoBase::ACCESSCOUNT_USER, u"shop", 2);
  service_->AccessCounter(VelmoBase::ACCESSCOUNT_USER, u"debt", -1);
  server_.On("user_counter.php", [&](const StandInRequest&) {
    service_->AccessCounter(VelmoBase::ACCESSCOUNT_USER, u"shop", 1, false);
    return server_.Requests("user_counter.php").size() == 1 ? Answer::Status(500) : Answer::Ok();
  });
  for (int i = 0; i < 3; ++i) VelmoBase::Connect(u"a.php");
  std::vector<std::string> sent;
  for (const auto& request : server_.Requests("user_counter.php"))
    sent.push_back(request.Get("values"));
  EXPECT_THAT(sent, ElementsAre("shop+2,debt-1", "shop+3,debt-1", "shop+1"));
}

TEST_F(LifeCycleTest, TheLogNamesScriptsButNoIdAndNoQuery) {
  const Bytes block = LogIn().saved;
  Config::PRINT = true;
  server_.On("queued.php", Answer::Refusal(1, "No user 7001"));
  internal::CaptureStderr();
  for (int run = 0; run < 2; ++run) {
    Boot(block).StartConnectBatching();
    VelmoBase::ConnectAsync(u"queued.php", {});
    service_->Start();
    service_->EndConnectBatching();
    server_.On("batch.php", Answer::Parts({"OK\n0\n1\n7001\n9002\n3"}));
  }
  EXPECT_THAT(internal::GetCapturedStderr(),
              AllOf(HasSubstr("login.php"), Not(ContainsRegex("[^:0-9]7001|php[?&]"))));
}

}  // namespace
}  // namespace velmo::loom
