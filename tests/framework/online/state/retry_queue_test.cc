#include "framework/online/state/retry_queue.h"

#include "framework/online/http.h"
#include "tests/framework/online/online_fixture.h"

namespace velmo::loom {
namespace {

using namespace testing;

// Milliseconds, the unit in which the tests move the device's clock and stamp coin changes.
constexpr int64_t kHour = 3'600'000, kDay = 24 * kHour;

using RetryQueueTest = OnlineTest;

TEST_F(RetryQueueTest, ARequestWaitsAcrossARestartAndGoesOutAfterTheLogin) {
  Boot();
  VelmoBase::ConnectAsync(u"a.php&x=1", ToBytes("body"));
  VelmoBase::ExecuteAsyncConnects();
  EXPECT_THAT(server_.Requests(), IsEmpty()) << "nobody is logged in";

  // The written bytes are all that the second service gets from the first, and Start sends the
  // queue without another call to ExecuteAsyncConnects.
  Boot(service_->Write()).Start();
  ASSERT_THAT(server_.Requests("a.php"), SizeIs(1));
  const StandInRequest request = server_.Requests("a.php").front();
  // The address was queued with & in place of ?, yet x=1 leads the query and the client's own
  // parameters follow it.
  EXPECT_EQ(request.Query(), "x=1&pid=5&ver=120&pkg=org.isle");
  EXPECT_THAT(request.plain, Contains(Pair("userid", "7001")));
  EXPECT_EQ(request.body, "body");
  EXPECT_EQ(service_->GetAsyncConnectNum(), 0);
}

TEST_F(RetryQueueTest, AFailureEndsTheRunAndSendsItsRequestToTheBack) {
  LogIn();
  server_.On("a.php", Answer::Status(500));
  VelmoBase::ConnectAsync(u"a.php", {});
  VelmoBase::ConnectAsync(u"b.php", {});
  VelmoBase::ExecuteAsyncConnects();
  // The 500 for a.php ends the first run before b.php is tried and leaves the order b, a. The
  // second run then sends b.php and a.php, and the final count of 0 shows that the failure was
  // answered just once.
  EXPECT_THAT(server_.Scripts(), ElementsAre("a.php"));
  VelmoBase::ExecuteAsyncConnects();
  EXPECT_THAT(server_.Scripts(), ElementsAre("a.php", "b.php", "a.php"));
  EXPECT_EQ(service_->GetAsyncConnectNum(), 0);
}

TEST_F(RetryQueueTest, AFailedRequestStaysWithinItsLimits) {
  struct Case {
    int count, day;
    int64_t age;
    int code;
    bool stays;
  };
  LogIn();
  const VelmoBase::ConnectObject connection = VelmoBase::ReadyConnection();
  // One day's limit keeps a request of kDay - 1 and drops it at exactly kDay, and a limit of one
  // try is used up by the first failure. A day limit of 500 acts like 100, as the request stays at
  // 99 days and goes at 100. With -1 even 9999 days don't count, but ERROR_MAINTENANCE drops the
  // request whatever its limits.
  for (const auto& [count, day, age, code, stays] :
       {Case{2, 1, kDay - 1, 1, true},
        {2, 1, kDay, 1, false},
        {1, 1, 0, 1, false},
        {300, 500, 99 * kDay, 1, true},
        {300, 500, 100 * kDay, 1, false},
        {-1, -1, 9999 * kDay, 1, true},
        {-1, -1, 0, ErrorCode::ERROR_MAINTENANCE, false}}) {
    // Each row counts from an empty queue: the first leaves a request behind, and the second still
    // expects 0.
    LogIn();
    server_.On("a.php", Answer::Refusal(code, "no"));
    VelmoBase::ConnectAsync(u"a.php", {}, count, day);
    // The clock moves after queueing and before the run, so the request has exactly this age when
    // it fails.
    device_.now += age;
    VelmoBase::ExecuteAsyncConnects();
    EXPECT_EQ(service_->GetAsyncConnectNum(), stays ? 1 : 0) << count << " " << day << " " << age;
  }
}

TEST_F(RetryQueueTest, WhileARequestHangsNobodyWaitsAndEverySaveHoldsIt) {
  LogIn();
  server_.On("a.php", Answer::Ok().Late());
  VelmoBase::ConnectAsync(u"a.php", {});
  std::thread run(VelmoBase::ExecuteAsyncConnects);
  // The request must have reached the server before going on, or the ExecuteAsyncConnects below
  // could become the run that hangs.
  EXPECT_TRUE(Eventually([&] { return !server_.Requests().empty(); }));

  VelmoBase::ConnectAsync(u"b.php", {});
  VelmoBase::ExecuteAsyncConnects();
  // The request on its way still counts as queued until its answer is in, so a.php and b.php make
  // 2.
  EXPECT_EQ(service_->GetAsyncConnectNum(), 2);
  const Bytes meanwhile = service_->Write();
  server_.Release();
  run.join();
  // The run that was hanging picks up b.php as well, though it was queued after that run began.
  EXPECT_THAT(server_.Scripts(), ElementsAre("a.php", "b.php"));
  // The save made in between holds both, so a program that ended at that moment would not lose
  // a.php.
  EXPECT_EQ(Boot(meanwhile).GetAsyncConnectNum(), 2);
}

TEST_F(RetryQueueTest, WhatIsQueuedAfterAClearIsSentToo) {
  RetryQueue queue;
  queue.Add({.url_ = u"a"});
  std::vector<std::u16string> sent;
  queue.Run([&](const ConnectTask& task) {
    sent.push_back(task.url_);
    // Without this return b would clear the queue and add itself again without end. The address is
    // copied before Clear, so nothing reads the task afterwards.
    if (sent.size() > 1) return;
    queue.Clear();
    queue.Add({.url_ = u"b"});
  });
  EXPECT_THAT(sent, ElementsAre(u"a", u"b"));
}

TEST_F(RetryQueueTest, ABackgroundConnectionShowsNoBox) {
  LogIn();
  server_.On("a.php", Answer::Status(500));
  VelmoBase::ConnectAsync(u"a.php", {});
  Http::IsRetryEnable = true;
  const VelmoBase::ConnectObject connection = VelmoBase::ReadyConnection();
  VelmoBase::ExecuteAsyncConnects();
  // The flag is static and would carry over into later tests.
  Http::IsRetryEnable = false;
  EXPECT_THAT(CallsOf("ShowDialog"), IsEmpty());
  EXPECT_EQ(Http::GetErrorCode(), Http::HTTP_OK);
}

TEST_F(RetryQueueTest, OfflineNothingIsQueuedAndAnOlderQueueRests) {
  LogIn();
  // With one try allowed, a failed run would use the request up. The count of 1 at the end
  // therefore shows that an offline run doesn't touch it.
  VelmoBase::ConnectAsync(u"a.php", {}, 1, 1);
  VelmoBase::SetOfflineMode(true);
  Boot(service_->Write()).Start();
  VelmoBase::ConnectAsync(u"b.php", {});
  VelmoBase::ExecuteAsyncConnects();
  EXPECT_EQ(service_->GetAsyncConnectNum(), 1);
  EXPECT_THAT(server_.Requests(), IsEmpty());
}

TEST_F(RetryQueueTest, CoinChangesAreSummedByTheDaysOfJapan) {
  // Midnight in Japan, nine hours ahead of UTC, is 15:00 UTC of the day before: 100 days less 9
  // hours.
  constexpr int64_t kMidnight = 100 * kDay - 9 * kHour, kMinute = 60'000;
  // A record is the time in seconds, then the gains and the losses, both as positive numbers.
  const auto day = [](int64_t time, int gains, int losses) {
    return Int(static_cast<int32_t>(time / 1000)) + Int(gains) + Int(losses);
  };
  // Changes a minute either side of midnight make two records. Changes nearly a whole day apart
  // but within one day make a single record, stamped with the first time. A gain of 2,500,000,000
  // doesn't fit a signed 32-bit number and is split into 1,000,000,000 twice and 500,000,000.
  const std::pair<std::vector<VelmoBase::CoinChange>, std::string> cases[] = {
      {{{kMidnight - kMinute, 5}, {kMidnight + kMinute, -3}},
       day(kMidnight - kMinute, 5, 0) + day(kMidnight + kMinute, 0, 3)},
      {{{kMidnight, 5}, {kMidnight + kDay - 1, -3}}, day(kMidnight, 5, 3)},
      {{{kMidnight, 2'500'000'000}},
       day(kMidnight, 1'000'000'000, 0) + day(kMidnight, 1'000'000'000, 0) +
           day(kMidnight, 500'000'000, 0)},
  };
  for (const auto& [log, body] : cases) {
    LogIn().SendCoinLog(log, true);
    VelmoBase::ExecuteAsyncConnects();
    EXPECT_THAT(server_.Requests(), ElementsAre(Field(&StandInRequest::body, body)));
  }
}

TEST_F(RetryQueueTest, EachCoinChangeIsHandedOverOnceAndNotBeforeThereIsAnId) {
  const std::vector<VelmoBase::CoinChange> log{{1000, 5}, {2000, 0}};
  // Nothing is queued without an id, and the log must not be marked as handed over either, because
  // the same log has to be accepted after Start.
  Boot().SendCoinLog(log, true);
  EXPECT_EQ(service_->GetAsyncConnectNum(), 0);
  service_->Start();
  service_->SendCoinLog(log, true);
  // The mark travels in the written block, so the repeated log adds nothing, and the 1 is the
  // request queued before the restart.
  Boot(service_->Write()).SendCoinLog(log, true);
  EXPECT_EQ(service_->GetAsyncConnectNum(), 1);
}

}  // namespace
}  // namespace velmo::loom
