#include "framework/online/http.h"

#include <netinet/in.h>
#include <unistd.h>

#include <chrono>
#include <future>

#include "framework/online/transport/form_post.h"
#include "framework/online/transport/request_budget.h"
#include "framework/platform/boxes/dialog.h"
#include "framework/platform/time/clock_time.h"
#include "javalib/numbers.h"
#include "tests/framework/online/online_fixture.h"
#include "tests/server/own_certificate.h"
#include "tests/support/allocations.h"

namespace velmo::loom {
namespace {

using namespace testing;

class HttpTest : public OnlineTest {
 protected:
  std::u16string Url() const { return server_.Address() + u"a.php"; }
  std::future<void> ConnectOnAWorker() {
    auto done = std::async(std::launch::async, [this] { Http::Connect(Url(), {}, true); });
    EXPECT_TRUE(Eventually([&] { return !server_.Requests().empty(); }));
    return done;
  }
};

TEST_F(HttpTest, ABodyGetsItsEndMarkAndEveryAddressItsTime) {
  ClockTime::SetTime(1'709'629'623'000, 10);
  server_.On("a.php", Answer::Ok("hello"));
  EXPECT_EQ(Http::Connect(Url() + u"?x=1", ToBytes("body"), true), ToBytes("hello"));
  EXPECT_EQ(Http::Connect(Url(), std::nullopt, false), ToBytes("OK\nhello"));
  Http::Connect(Url(), Bytes(), RequestOptions{.endMark = false});

  const std::vector<StandInRequest> requests = server_.Requests();
  ASSERT_THAT(requests, SizeIs(3));
  EXPECT_THAT(requests[0].plain, ElementsAre(Pair("x", "1"), Pair("_ts", "20240305090703")));
  EXPECT_EQ(requests[0].body, "body");
  EXPECT_TRUE(requests[0].endMarked);
  EXPECT_THAT(requests[1].plain, ElementsAre(Key("_ts")));
  EXPECT_EQ(requests[1].body, std::nullopt);
  EXPECT_EQ(requests[2].body, "");
  EXPECT_FALSE(requests[2].endMarked);
}

TEST_F(HttpTest, AnAddressMayBeTypedWithBlanksAndCapitals) {
  Http::Connect(u" HTTP" + Url().substr(4), {}, true);
  EXPECT_THAT(server_.Scripts(), ElementsAre("a.php"));
  EXPECT_EQ(ServiceAddresses::ToBase(u" HTTPS://isle.org "), u"https://isle.org/");
}

TEST_F(HttpTest, RequestsShareTheBudgetOfTheirThread) {
  server_.On("a.php", Answer::Never());
  const RequestBudget budget(300);
  for (const bool spent : {false, true}) {
    EXPECT_EQ(RequestBudget::IsSpent(), spent);
    EXPECT_THROW(Http::Connect(Url(), {}, true), IOException);
  }
}

TEST_F(HttpTest, AnAnswerIsOnePartOrAsManyAsItHolds) {
  EXPECT_THAT(ReadAnswer(ToBytes("OK"), true, false), ElementsAre(IsEmpty()));
  EXPECT_THAT(ReadAnswer(ToBytes("OK"), true, true), IsEmpty());
  EXPECT_THAT(ReadAnswer(ToBytes("OK?" + Block("ab") + Block("")), true, true),
              ElementsAre(ToBytes("ab"), IsEmpty()));
}

TEST_F(HttpTest, EveryFailureRaisesAndLeavesItsCodeTextAndAddress) {
  const std::u16string hint =
      u"Make sure to allow connection to network and<br>check your signal quality.";
  struct Case {
    Answer answer;
    std::string raised;
    int code;
    std::u16string text;
    bool offersRetry;
  };
  const Case cases[] = {
      {Answer::Refusal(12, "Bad|request"), "VelmoException: http error", 12, u"Bad\nrequest",
       false},
      {Answer::Raw("NG\n12"), "http error", 12, u"", false},
      {Answer::Raw("NG\nx\n<b>"), "http error", Http::HTTP_NG, u"x (b)", false},
      {Answer::Raw("O"), "IOException: response 1 bytes", Http::HTTP_NG, hint, false},
      {Answer::Ok(Int(9) + "short"), "can't have 9 bytes", Http::HTTP_NG, hint, false},
      {Answer::Ok(Int(-1)), "can't have -1 bytes", Http::HTTP_NG, hint, false},
      {Answer::Ok("ab"), "EOFException", Http::HTTP_NG, hint, false},
      {Answer::Status(404), "404", Http::HTTP_NG, hint, true},
      {Answer::Parts({"whole"}).CutOff(), "IOException", Http::HTTP_NG, hint, true},
      {Answer::Never(), "IOException: timeout", Http::HTTP_NG, hint, true},
  };
  for (const auto& [answer, raised, code, text, offersRetry] : cases) {
    SCOPED_TRACE(raised);
    server_.On("a.php", answer);
    device_.TakeCalls();
    const RequestOptions options{.split = true, .retry = true, .timeoutSeconds = 1};
    EXPECT_THAT([&] { Http::Connect(Url(), {}, options); },
                ThrowsMessage<Exception>(HasSubstr(raised)));
    EXPECT_EQ(Http::GetErrorCode(), code);
    EXPECT_EQ(Http::GetErrorText(), text);
    EXPECT_TRUE(Http::GetErrorUrl().starts_with(Url() + u"?_ts="));
    EXPECT_THAT(CallsOf("ShowDialog"), SizeIs(offersRetry ? 1 : 0));
  }
  server_.On("a.php", Answer::Ok());
  Http::Connect(Url(), {}, true);
  EXPECT_EQ(Http::GetErrorCode(), Http::HTTP_OK);
}

TEST_F(HttpTest, TheLogTellsWhatCameInsteadOfAnAnswer) {
  const OwnCertificate untrusted;
  StandInServer secure(untrusted);
  server_.On("page.php", Answer::Raw("<html>Hotel</html>"));
  server_.On("junk.php", Answer::Raw("?"));
  const std::pair<std::u16string, std::string> cases[] = {
      {server_.Address() + u"page.php", "page.php: The answer doesn't begin with OK: <html>Hotel"},
      {server_.Address() + u"junk.php", "junk.php: IOException: response 1 bytes"},
      {secure.Address() + u"a.php", "a.php: IOException: SSL peer certificate"},
  };
  for (const auto& [url, line] : cases) {
    internal::CaptureStderr();
    EXPECT_ANY_THROW(Http::Connect(url + u"?userid=7001", {}, true));
    EXPECT_THAT(internal::GetCapturedStderr(), AllOf(HasSubstr(line), Not(HasSubstr("7001"))));
  }
}

TEST_F(HttpTest, ARefusalIsReadWithoutTheLinesOfALongPage) {
  std::string page = "NG\n12\nno";
  for (int line = 0; line < 1000; ++line) page += "\nand so on and on";
  const int before = CountAllocations();
  EXPECT_THROW(ReadAnswer(ToBytes(page), true, false), RefusalException);
  EXPECT_LT(CountAllocations(), before + 100);
}

TEST_F(HttpTest, AnAnswerAboveTheLimitIsAFailure) {
  server_.On("a.php", Answer::Ok(std::string(64 << 20, 'x')));
  EXPECT_THROW(Http::Connect(Url(), {}, true), IOException);
}

TEST_F(HttpTest, SomeRequestsNeverReachTheNetwork) {
  EXPECT_EQ(Http::Connect(server_.Address() + u"get_score.php", {}, true), ToBytes("OK\n0,0"));
  EXPECT_THROW(Http::Connect(u"localhost/a.php", {}, RequestOptions{.retry = true}), IOException);
  Config::INTERNET = false;
  EXPECT_THROW(Http::Connect(Url(), {}, RequestOptions{.retry = true}), IOException);
  EXPECT_EQ(Http::GetErrorCode(), Http::HTTP_NG);
  EXPECT_THAT(server_.Requests(), IsEmpty());
  EXPECT_THAT(CallsOf("ShowDialog"), IsEmpty());
}

TEST_F(HttpTest, ThePlayerMayTryAgain) {
  device_.Say("ShowDialog", Dialog::BUTTON_YES);
  server_.On("a.php", [&](const StandInRequest&) {
    return server_.Requests().size() == 1 ? Answer::Status(503) : Answer::Ok("at last");
  });
  EXPECT_THAT(Http::Connect(Url(), {}, RequestOptions{.retry = true}),
              ElementsAre(ToBytes("at last")));
  EXPECT_THAT(CallsOf("ShowDialog"), ElementsAre(HasSubstr("Retry,Cancel")));
}

TEST_F(HttpTest, AThreadReadsItsOwnErrorOrElseTheLatest) {
  const auto refused = [&](int code) {
    server_.On("a.php", Answer::Refusal(code, "no"));
    EXPECT_THROW(Http::Connect(Url(), {}, true), RefusalException);
  };
  refused(4);
  std::thread(refused, 5).join();
  EXPECT_EQ(Http::GetErrorCode(), 4);
  std::thread([] {
    EXPECT_EQ(Http::GetErrorText2(), u"NG\n5\nno");
    EXPECT_EQ(Http::PopErrorCode(), 5);
    EXPECT_EQ(Http::GetErrorCode(), 0);
  }).join();
}

TEST_F(HttpTest, AHostThatNeverTakesTheConnectionIsGivenUpEarly) {
  // With its one place taken, the listener lets every further caller wait in silence.
  const int listener = socket(AF_INET, SOCK_STREAM, 0), first = socket(AF_INET, SOCK_STREAM, 0);
  sockaddr_in place{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
  auto* address = reinterpret_cast<sockaddr*>(&place);
  socklen_t size = sizeof place;
  ASSERT_TRUE(bind(listener, address, size) == 0 && listen(listener, 0) == 0 &&
              getsockname(listener, address, &size) == 0 && connect(first, address, size) == 0);

  const auto begin = std::chrono::steady_clock::now();
  EXPECT_THROW(
      Http::Connect(u"http://127.0.0.1:" + JInteger::ToString(ntohs(place.sin_port)) + u"/",
                    std::nullopt, RequestOptions{.connectSeconds = 1}),
      IOException);
  const auto waited = std::chrono::steady_clock::now() - begin;
  EXPECT_TRUE(waited > std::chrono::milliseconds(500) && waited < std::chrono::seconds(30));
  close(first);
  close(listener);
}

TEST_F(HttpTest, AHangingRequestCanBeInterrupted) {
  server_.On("a.php", Answer::Never());
  std::future<void> request = ConnectOnAWorker();
  Http::Interrupt();
  EXPECT_THROW(request.get(), InterruptedException);
}

TEST_F(HttpTest, SecureAddressesHaveTheirOwnHosts) {
  Http::HTTP_TO_HTTPS = {{u"old.example", u"new.example"}};
  EXPECT_EQ(Http::GetHttpsUrl(u"http://old.example/"), u"http://old.example/");
  Config::HTTPS = true;
  EXPECT_EQ(Http::GetHttpsUrl(u"http://old.example/"), u"https://new.example/");
  Http::HTTP_TO_HTTPS.clear();
}

TEST_F(HttpTest, FormsPostedAtOnceKeepTheirOwnAnswers) {
  server_.On("a.php", [](const StandInRequest& form) { return Answer::Raw(*form.body); });
  server_.On("b.php", Answer{.body = "a page about the failure", .status = 500});
  const std::u16string keys[] = {u"a b", u"島"};
  const FormPost posts[] = {FormPost::DoProcOnSrv(Url(), keys),
                            FormPost::DoProcOnSrv(server_.Address() + u"b.php", keys),
                            FormPost::DoProcOnSrv(u"a.php", keys)};
  ASSERT_TRUE(Eventually([&] { return std::ranges::all_of(posts, &FormPost::IsDone); }));
  EXPECT_EQ(posts[0].GetRetOfSrvProc(), u"keyword1=%61+%62&keyword2=%E5%B3%B6");
  EXPECT_EQ(posts[1].GetRetOfSrvProc(), u"");
  EXPECT_EQ(posts[2].GetRetOfSrvProc(), u"");
}

}  // namespace
}  // namespace velmo::loom
