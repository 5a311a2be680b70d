#include "framework/online/device/notify_manager.h"

#include "framework/io/files/player_prefs.h"
#include "javalib/jthread.h"
#include "tests/framework/online/online_fixture.h"

namespace velmo::loom {
namespace {

using namespace testing;

class NotifyManagerTest : public OnlineTest {
 protected:
  struct Manager : NotifyManager {
    void OnNotify() override { ++posted; }
    void OnReceiveValue() override { ++received; }
    int posted = 0, received = 0;
  };

  void GiveToken(std::u16string token) {
    device_.Say("GetGCMRegistrationId", std::optional(std::move(token)));
  }

  Manager manager_;
};

TEST_F(NotifyManagerTest, OptionsStandInFrontOfTheCallersFields) {
  NotifyManager::SendString(5, 60'000, u"a", u"");
  NotifyManager::SendString(5, 60'000, u"a", u"@level 2 ");
  NotifyManager::SendText(7, 0, u"a", u"");
  // The matchers include the opening quote, so nothing may stand before the first @id. A caller's
  // own "@level 2 " replaces the default "@level 0 ", while SendText's 7 travels behind a leading
  // "@id 0 @level 0 ".
  EXPECT_THAT(CallsOf("SendNotification"),
              ElementsAre(EndsWith(R"("@id 5 @level 0 "))"), EndsWith(R"("@id 5 @level 2 "))"),
                          EndsWith(R"("@id 0 @level 0 @id 7 @multiline on "))")));
}

TEST_F(NotifyManagerTest, OnlyAGameThatIsBeingPlayedPostsAndCancelsAlarms) {
  Boot();
  manager_.DoNotify();
  manager_.DoCancel();
  service_->SetGameState(true);
  service_->SetGameState(true);
  manager_.DoNotify();
  // DoNotify ran twice, before and after the game state was set, yet the hook counted one post.
  EXPECT_EQ(manager_.posted, 1);
  EXPECT_THAT(
      CallsOf("CancelNotifications"),
      ElementsAre(EndsWith("(true, false)"), EndsWith("(true, true)"), EndsWith("(false, true)")));
}

TEST_F(NotifyManagerTest, ValuesOutlastTheRunUntilTheyAreTaken) {
  device_.Say("GetNotificationData", std::vector<std::u16string>{u"a", u"b", u"c"});
  manager_.UpdateValues();
  EXPECT_EQ(manager_.received, 1);
  EXPECT_THAT(CallsOf("RemoveNotificationData"), SizeIs(1));
  // Indexes refer to the list as it was before the call: the repeated 0 takes away just "a", not
  // "b" as well, and 9 and -1 are out of range and ignored.
  manager_.RemoveValues(std::array{0, 9, -1, 0});
  EXPECT_EQ(PlayerPrefs::GetString(NotifyManager::NOTIFY_DATA_PREFS), u"b\nc");

  // A second manager that never called UpdateValues still finds "b" and "c", so the values come
  // from the stored text.
  const Manager next;
  EXPECT_EQ(next.GetValue(1), u"c");
  EXPECT_EQ(next.GetValue(2), std::nullopt);
}

TEST_F(NotifyManagerTest, PushMessagesAndTheTokenGoOutOnlyWhenEnabled) {
  GiveToken(u"t1");
  LogIn();
  NotifyManager::SendPushString(3, u"11", u"hi", u"");
  EXPECT_THAT(server_.Requests(), IsEmpty());

  manager_.SetPushEnable(true);
  NotifyManager::SendPushString(3, u"11", u"hi", u"");
  NotifyManager::SendPushString(-1, u"11", u"hi", u"");
  const std::vector<StandInRequest> requests = server_.Requests();
  // The order is first push, token registration, second push; the second push does not register
  // again.
  ASSERT_THAT(requests, SizeIs(3)) << "a token is registered once";
  EXPECT_EQ(requests[0].body, "@id 3@text hi @level 1 ");
  EXPECT_EQ(requests[1].Query(), "friendid=9002&mode=regist&gcmid=t1" + kCommon);
  EXPECT_EQ(requests[2].Get("key"), "");
}

TEST_F(NotifyManagerTest, TheTokensFormAloneGoesWithoutAnEndMark) {
  GiveToken(u"t1");
  Config::VELMO_NOTIFICATION_SERVER = server_.Address();
  server_.On("notification.php", [](const StandInRequest&) {
    EXPECT_TRUE(Config::POST_MARK) << "other threads' requests need theirs";
    return Answer::Raw("");
  });
  NotifyManager::RegistFcmToken();
  // The form is sent from another thread, so the request may be read only after that thread has
  // ended.
  ASSERT_TRUE(JThread::WaitForAll(5000));
  const StandInRequest form = server_.Requests().at(0);
  EXPECT_FALSE(form.endMarked);
  // Four fields joined into one text: "t1", "GB", "en" and "5".
  EXPECT_EQ(form.Get("fcm") + form.Get("country") + form.Get("lang") + form.Get("pid"), "t1GBen5");
  EXPECT_EQ(PlayerPrefs::GetString(u"@GCM_ID"), u"t1");
}

}  // namespace
}  // namespace velmo::loom
