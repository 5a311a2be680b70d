#include "framework/online/http.h"

#include <gmock/gmock.h>

#include "framework/app/config.h"
#include "framework/app/form_post.h"
#include "framework/util/exceptions.h"
#include "javalib/bytes.h"
#include "tests/framework/app/settings_guard.h"
#include "tests/framework/online/web_server.h"

namespace velmo::loom {
namespace {

using testing::EndsWith;
using testing::HasSubstr;

Bytes ToBytes(std::string_view text) {
  return {text.begin(), text.end()};
}

class HttpTest : public testing::Test {
 protected:
  HttpTest() { Config::HTTPS = Config::PRINT = false; }

  std::pair<int, std::string> answer_{200, ""};
  std::string request_;
  WebServer server_{[this](const std::string& request) {
    request_ = request;
    return answer_;
  }};
  const SettingsGuard settings_;
};

TEST_F(HttpTest, SendsABodyWithItsEndMarkAndGivesTheAnswer) {
  answer_.second = "OK\nhello";
  EXPECT_EQ(Http::Connect(server_.Address() + u"a.php", ToBytes("body"), true), ToBytes("hello"));
  EXPECT_THAT(request_, HasSubstr("POST /a.php"));
  EXPECT_THAT(request_, EndsWith("\r\n\r\nbody\x49\x96\x02\xD2"));
  EXPECT_EQ(Http::GetErrorCode(), 0);
  EXPECT_EQ(Http::Connect(server_.Address(), std::nullopt, false), ToBytes("OK\nhello"));
  EXPECT_THAT(request_, HasSubstr("GET /"));
}

TEST_F(HttpTest, AnErrorOfTheServiceHasACodeAndATextForThePlayer) {
  struct Case {
    const char* answer;
    int code;
    std::u16string text;
  };
  for (const auto& [answer, code, text] :
       {Case{"NG\n12\nBad|request", 12, u"Bad\nrequest"}, Case{"NG\nx\ny", -98, u"x y"}}) {
    answer_.second = answer;
    EXPECT_THROW(Http::Connect(server_.Address(), std::nullopt, true), VelmoException);
    EXPECT_EQ(Http::GetErrorCode(), code);
    EXPECT_EQ(Http::GetErrorText(), text);
  }
  answer_.second = "O";
  EXPECT_THROW(Http::Connect(server_.Address(), std::nullopt, true), IOException);
}

TEST_F(HttpTest, AMissingPageIsAFailureThatNamesItsStatus) {
  answer_ = {404, "OK\nnot this"};
  try {
    Http::Connect(server_.Address(), std::nullopt, true);
    FAIL();
  } catch (const IOException& failure) {
    EXPECT_NE(failure.Message().find(u"404"), std::u16string::npos);
  }
  EXPECT_EQ(Http::GetErrorCode(), Http::HTTP_NG);
}

TEST_F(HttpTest, PostsAPlainFormAndReadsTheAnswerLater) {
  const auto post = [&] {
    const std::u16string keys[] = {u"a b", u"島"};
    const std::function<bool()> step = FormPost::DoProcOnSrv(server_.Address(), keys);
    EXPECT_EQ(FormPost::GetRetOfSrvProc(), u"") << "an old answer must not pass for a new one";
    while (step()) std::this_thread::yield();
    return FormPost::GetRetOfSrvProc();
  };
  answer_.second = "linked";
  EXPECT_EQ(post(), u"linked");
  EXPECT_THAT(request_, EndsWith("\r\n\r\nkeyword1=%61+%62&keyword2=%E5%B3%B6"));
  answer_.first = 500;
  EXPECT_EQ(post(), u"");
}

}  // namespace
}  // namespace velmo::loom
