/*
 * Posts to two local servers, one plain and one behind its own certificate, and looks at how
 * redirects between them end. A request runs by itself once it is made, and Post polls it until it
 * is done.
 */
#include "host/web/web_request.h"

#include <gmock/gmock.h>

#include <thread>

#include "host/base/text.h"
#include "host/files/files.h"
#include "tests/server/own_certificate.h"
#include "tests/server/stand_in_server.h"

namespace host {
namespace {

using namespace testing;

class WebRequestTest : public Test {
 protected:
  WebRequestTest() {
    // The secure server's own certificate is the authority that requests are given, so its
    // connection is accepted.
    const std::string pem = certificate_.Pem();
    WriteFile(authorities_, Bytes(pem.begin(), pem.end()));
  }

  /// Sends a body to a page of `server` and waits for what comes of it.
  std::unique_ptr<WebRequest> Post(const StandInServer& server) const {
    auto request = std::make_unique<WebRequest>(
        ToUtf8(server.Address()) + "a.php",
        WebRequest::Options{.post = Bytes{'m', 'e'}, .authorities = authorities_});
    while (!request->IsDone()) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    return request;
  }

  const std::string authorities_ = TempDir() + "authorities.pem";
  // Stands before the servers because secure_ is built from it.
  const OwnCertificate certificate_;
  StandInServer plain_, secure_{certificate_};
};

TEST_F(WebRequestTest, WhatBeginsByHttpsNeverGoesOnInTheClear) {
  EXPECT_FALSE(Post(secure_)->Failed());
  for (const int status : {301, 302, 307}) {
    secure_.On("a.php", StandInAnswer::Redirect(status, ToUtf8(plain_.Address()) + "b.php"));
    EXPECT_TRUE(Post(secure_)->Failed()) << status;
  }
  EXPECT_THAT(plain_.Requests(), IsEmpty());

  // From plain to plain the same kind of redirect is followed, so the failures above come from
  // leaving https.
  plain_.On("a.php", StandInAnswer::Redirect(302, ToUtf8(plain_.Address()) + "b.php"));
  EXPECT_FALSE(Post(plain_)->Failed());
  EXPECT_THAT(plain_.Scripts(), ElementsAre("a.php", "b.php"));
}

}  // namespace
}  // namespace host
