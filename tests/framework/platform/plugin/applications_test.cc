/*
 * Checks how the plugin turns its calls into requests to the device and reads the answers back.
 * Say prepares an answer, and device_.calls holds each request as text, emptied by the fixture
 * before a test begins. Database rows travel as packed bytes, which Block builds here so that the
 * reading side can be tested with sound and damaged data.
 */
#include "framework/platform/browser.h"
#include "framework/platform/bundle.h"
#include "host/system/system.h"
#include "tests/framework/platform/platform_fixture.h"

namespace velmo::loom {
namespace {

using host::Bytes;
using testing::ElementsAre;
using testing::IsEmpty;

using ApplicationsTest = PlatformTest;

TEST_F(ApplicationsTest, AReferrerIsSearchedByKey) {
  // Entries are divided at & and then at their first =, so b has the value x=y. Spaces around a
  // key are dropped, and the first of two equal keys wins. An empty value differs from a missing
  // key, which gives nullopt.
  device_.Say("GetInstallReferrer", host::OptionalText(u"a=1& b =x=y&a=3&last="));
  const std::pair<const char16_t*, VelmoPlugin::OptionalText> values[] = {
      {u"a", u"1"}, {u"b", u"x=y"}, {u"last", u""}, {u"c", std::nullopt}};
  for (const auto& [key, value] : values) {
    EXPECT_EQ(VelmoPlugin::GetInstallReferrer(key), value) << host::ToUtf8(key);
  }
  EXPECT_EQ(VelmoPlugin::GetInstallReferrer(), u"a=1& b =x=y&a=3&last=");
}

TEST_F(ApplicationsTest, APageOpensHoweverItsAddressWasTyped) {
  testing::internal::CaptureStderr();
  // The outer spaces go and the scheme becomes lower case, while the host and path keep their
  // capitals.
  Browser::Open(u" HTTPS://Isle.org/Map ");
  EXPECT_THAT(testing::internal::GetCapturedStderr(),
              testing::HasSubstr("Would open https://Isle.org/Map?"));
}

// Reports that it is running twice and has finished at the third question. A result fetched before
// that is a wrong text, so a caller that doesn't wait fails the test.
class BonusFlow : public host::DeviceWorker {
 public:
  explicit BonusFlow(host::OptionalText result) : result_(std::move(result)) {}
  bool IsRunning() override { return --polls_ > 0; }
  host::OptionalText GetResult() override { return polls_ > 0 ? u"too early" : result_; }

 private:
  int polls_ = 3;
  host::OptionalText result_;
};

TEST_F(ApplicationsTest, ABonusIsWaitedFor) {
  const auto flow = [&](const char16_t* result) {
    device_.Say("LaunchBonusFlowAsync",
                std::shared_ptr<host::DeviceWorker>(std::make_shared<BonusFlow>(result)));
    return VelmoPlugin::LaunchBonusFlow(u"data", 7);
  };
  EXPECT_THAT(flow(uR"("0","done","gold")"), ElementsAre(u"0", u"done", u"gold"));
  // An empty second field stays an empty text, but an empty third one becomes nullopt.
  EXPECT_THAT(flow(uR"("-2","","")"), ElementsAre(u"-2", u"", std::nullopt));
  // A single field is too few and is refused.
  EXPECT_THROW(flow(u"\"0\""), InvalidDataException);
}

TEST_F(ApplicationsTest, ResultsReadBackAsTheyWereSent) {
  // A backslash at the end, a quote, and a comma and equals sign inside a value would each break
  // the text form if they were not escaped.
  const VelmoPlugin::ResultExtra extras[] = {
      {u"path", u"C:\\"}, {u"text", u"x\"y, z = 1"}, {u"empty", u""}};
  VelmoPlugin::SetResult(1, extras);
  const std::string call = device_.calls.back();
  const std::string start = "SetResult(1, \"";
  ASSERT_TRUE(call.starts_with(start));
  // Cuts off the start of the call and its last two characters, the closing quote and bracket,
  // which leaves only the bundle's text.
  const Bundle read(host::ToUtf16(call.substr(start.size(), call.size() - start.size() - 2)));
  for (const auto& [key, value] : extras) EXPECT_EQ(read.GetString(key), value);
}

TEST_F(ApplicationsTest, AVoriIntentThatNobodyAnswersIsNotStarted) {
  EXPECT_EQ(VelmoPlugin::CreateVoriIntent(u"", 1, 0)->action,
            u"net.velmosoft.android.VORI_RANKING");
  // A number that stands for no known page falls back to the plain main action.
  EXPECT_EQ(VelmoPlugin::CreateVoriIntent(u"", 7, 0)->action, u"android.intent.action.MAIN");
  device_.Say("IsAnswered", true);
  VelmoPlugin::LaunchVori(u"hello", 0, 0);
  // Creating the intents above recorded nothing, so both calls come from the launch, and the start
  // is the second.
  ASSERT_EQ(device_.calls.size(), 2u);
  EXPECT_THAT(device_.calls[1],
              testing::StartsWith("StartActivity(net.velmosoft.android.VORI_CHAT"));
}

TEST_F(ApplicationsTest, SharingCarriesTheLinkBehindTheText) {
  // Text and link are joined by a tab. If both are empty the extra is left out, and a picture
  // changes the type and travels as a stream.
  VelmoPlugin::ShowShareChooser(u"look", u"https://a", u"");
  VelmoPlugin::ShowShareChooser(u"", u"", u"");
  VelmoPlugin::ShowShareChooser(u"", u"", u"/tmp/a.png");
  EXPECT_THAT(device_.calls, ElementsAre("StartChooser(android.intent.action.SEND text/plain; "
                                         "android.intent.extra.TEXT=\"look\thttps://a\")",
                                         "StartChooser(android.intent.action.SEND text/plain)",
                                         "StartChooser(android.intent.action.SEND image/png; "
                                         "android.intent.extra.STREAM=\"/tmp/a.png\")"));
}

TEST_F(ApplicationsTest, NotificationsAreSentForAPointInTime) {
  VelmoPlugin::CancelNotifications(false, false);
  EXPECT_THAT(device_.calls, IsEmpty());
  // Read before sending, so the delay of 60000 can't lead to a time below now + 60000. The upper
  // bound leaves ten seconds for a slow run.
  const int64_t now = host::System::CurrentTimeMillis();
  VelmoPlugin::SendNotification(60000, u"text", u"option");
  int64_t time = 0;
  ASSERT_EQ(std::sscanf(device_.calls[0].c_str(), "SendNotification(%ld", &time), 1);
  EXPECT_GE(time, now + 60000);
  EXPECT_LT(time, now + 70000);
}

// One value of each kind, with a name beyond ASCII and a negative number.
const RecordMap kRecord{{u"name", u"島"}, {u"size", -3}, {u"data", Bytes{1, 2}}, {u"none", {}}};

Bytes Block(const RecordMap& record) {
  Bytes block = PackRecords(record);
  // The length goes in front as four bytes, highest first. Only the lowest is filled, so a packed
  // record must stay below 256 bytes.
  block.insert(block.begin(), {0, 0, 0, static_cast<uint8_t>(block.size())});
  return block;
}

TEST_F(ApplicationsTest, RecordsPackIntoTheDevicesForm) {
  // A name is stored as its length in four bytes and its characters, followed by a byte for the
  // kind. Kind 0 is a number in four more bytes, and kind 3 is a null with nothing after it.
  EXPECT_THAT(PackRecords({{u"a", 1}, {u"b", {}}}),
              ElementsAre(0, 0, 0, 1, 'a', 0, 0, 0, 0, 1, 0, 0, 0, 1, 'b', 3));
  EXPECT_THAT(PackRecords({}), IsEmpty());
}

TEST_F(ApplicationsTest, SelectedRowsComeBackInOrder) {
  // No answer at all gives nullopt, not an empty list.
  EXPECT_EQ(VelmoPlugin::SelectSQL(u"t", std::nullopt, std::nullopt), std::nullopt);
  Bytes answer = Block(kRecord);
  // The name occurs twice in this row, and the later value, 2, is the one read back.
  const Bytes second = Block({{u"a", 1}, {u"a", 2}});
  answer.insert(answer.end(), second.begin(), second.end());
  device_.Say("SelectSQL", std::optional(answer));
  EXPECT_THAT(*VelmoPlugin::SelectSQL(u"t", std::nullopt, std::nullopt),
              ElementsAre(kRecord, RecordMap{{u"a", 2}}));
}

TEST_F(ApplicationsTest, DamagedRowsAreFailures) {
  Bytes unknownKind = Block({{u"a", {}}});
  // The last byte of a null entry is its kind, so this turns 3 into a kind that doesn't exist.
  unknownKind.back() = 9;
  Bytes cut = Block(kRecord);
  cut.pop_back();
  // The last two answers damage the length itself: one is too short to hold it, the other
  // announces far more than follows.
  for (const Bytes& answer : {unknownKind, cut, Bytes{0, 0}, Bytes{0xFF, 0xFF, 0xFF, 0xFF}}) {
    device_.Say("SelectSQL", std::optional(answer));
    EXPECT_THROW(VelmoPlugin::SelectSQL(u"t", std::nullopt, std::nullopt), Exception);
  }
}

TEST_F(ApplicationsTest, AnAnswerWithoutRowsStillMeansThatARecordExists) {
  EXPECT_FALSE(VelmoPlugin::ExistsSQL(u"t", u"id=3"));
  device_.Say("SelectSQL", std::optional(Bytes()));
  EXPECT_TRUE(VelmoPlugin::ExistsSQL(u"t", u"id=3"));
  // The column asked for is the name before the = in the condition, which is why a condition
  // without one is refused below.
  EXPECT_EQ(device_.calls.back(), R"(SelectSQL("t", "id", "id=3"))");
  EXPECT_THROW(VelmoPlugin::ExistsSQL(u"t", u"id"), ArgumentException);
}

TEST_F(ApplicationsTest, TheAccountIsThatOfTheMembershipApplication) {
  // Without the application there is no account to ask for.
  EXPECT_EQ(VelmoPlugin::GetAccount(), std::nullopt);
  device_.Say("IsInstalledApplication", true);
  // No rows, a row without the column and a null in it all mean that there is no account.
  const std::pair<Bytes, VelmoPlugin::OptionalText> answers[] = {
      {Bytes(), std::nullopt},
      {Block({{u"other", u"x"}}), std::nullopt},
      {Block({{u"account", {}}}), std::nullopt},
      {Block({{u"account", u"taro"}}), u"taro"}};
  for (const auto& [answer, account] : answers) {
    device_.Say("SelectSQL", std::optional(answer));
    EXPECT_EQ(VelmoPlugin::GetAccount(), account);
  }
}

}  // namespace
}  // namespace velmo::loom
