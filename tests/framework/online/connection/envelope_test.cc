#include "framework/online/connection/envelope.h"

#include "framework/util/text/string_util.h"
#include "host/base/text.h"
#include "tests/framework/online/online_fixture.h"
#include "tests/server/open_envelope.h"

namespace velmo::loom {
namespace {

using namespace testing;

class EnvelopeTest : public OnlineTest {
 protected:
  Envelope envelope_{.host = u"http://h/", .appliVersion = 120, .userId = u"7001"};
};

TEST_F(EnvelopeTest, AQueryPieceEncodesEveryLetter) {
  EXPECT_EQ(Envelope::MakeQuery(u"c", u"a b\b"), u"&c=%61+%62");
  EXPECT_EQ(Envelope::MakeQuery(u"&ver=", 5), u"&ver=%35");
  EXPECT_EQ(Envelope::MakeQuery(u"c", u""), u"");
}

TEST_F(EnvelopeTest, AnAddressByteForByte) {
  // The query "pid=1&ver=2&userid=3&pkg=4", sealed by hand.
  EXPECT_EQ(envelope_.MakeUrl(u"a.php?pid=1&ver=2&userid=3&pkg=4", Bytes()),
            u"http://h/android/gm5/cgi/a.php?_1=%46%51%73%47%57%46%4E%45%45%77%63%51%57%46%42%45"
            u"%45%42%45%48%46%77%73%47%57%46%46%45%46%51%6B%46%57%46%59%3D"
            u"&_2=cfb46b92faf7fb2e086982367043e6ca&_3=d41d8cd98f00b204e9800998ecf8427e"
            u"&hl=en&log=222&pkg=org.isle");
}

TEST_F(EnvelopeTest, AScriptFindsItsFolderAndGetsTheParametersThatItLacks) {
  envelope_.changeUrl = [](std::u16string url, std::u16string_view) {
    return StringUtil::Replace(url, u"//h/", u"//moved/");
  };
  const std::tuple<std::u16string, std::string, std::string> cases[] = {
      {u"a.php", "http://moved/android/gm5/cgi/a.php", kCommon.substr(1)},
      {u"a.php&userid=7", "http://moved/android/gm5/cgi/a.php",
       "userid=7&pid=5&ver=120&pkg=org.isle"},
      {u"com/cgi/a.php?&x=1", "http://moved/android/gm5/cgi/com/cgi/a.php", "x=1" + kCommon},
      {u"ios/gm9/cgi/a.php?x=1", "http://moved/ios/gm9/cgi/a.php", "x=1" + kCommon},
      {u"https://h/b/a.php&x=1", "https://h/b/a.php", "x=1" + kCommon},
  };
  for (const auto& [script, path, query] : cases) {
    const StandInRequest request = OpenEnvelope(host::ToUtf8(envelope_.MakeUrl(script, {})), {});
    EXPECT_EQ(request.path, path);
    EXPECT_EQ(request.Query(), query);
    EXPECT_TRUE(HasRightDigests(request));
  }
  EXPECT_EQ(Envelope().MakeUrl(u"a.php", {}), u"") << "a folder must not pass for a host";
}

TEST_F(EnvelopeTest, AnAddressCanBeMadeReadableAgain) {
  EXPECT_EQ(Envelope::DecodeUrl(envelope_.MakeUrl(u"a.php&x=%31", {})),
            u"http://h/android/gm5/cgi/a.php?x=1" + host::ToUtf16(kCommon));
}

TEST_F(EnvelopeTest, AScriptMayHaveALogLevelOfItsOwn) {
  Boot().SetLogLevel(u"langpack", 1, -1, 0);
  EXPECT_THAT(host::ToUtf8(service_->MakeUrl(u"com/cgi/langpack.php?a=b")), HasSubstr("&log=120&"));
  EXPECT_THAT(host::ToUtf8(service_->MakeUrl(u"login.php")), HasSubstr("&log=222&"));
}

TEST_F(EnvelopeTest, OnlyADeveloperCanHideAText) {
  EXPECT_EQ(Envelope::Encode(u"島 isle"), u"");
  Config::DEBUG = true;
  EXPECT_EQ(Envelope::Decode(StringUtil::SplitIntegers(Envelope::Encode(u"島 isle"), u",")),
            u"島 isle");
}

}  // namespace
}  // namespace velmo::loom
