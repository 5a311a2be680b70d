#include <atomic>

#include "framework/app/application.h"
#include "framework/input/canvas/canvas.h"
#include "framework/online/device/velmo_account.h"
#include "framework/online/velmo_base.h"
#include "host/base/text.h"
#include "javalib/jthread.h"
#include "tests/game/online/served_game.h"
#include "tests/game/support/bad_disks.h"
#include "tests/support/failures.h"

namespace game {
namespace {

using namespace testing;

/// What of the client needs the whole program around it.
class ClientThreadsTest : public ServedGameTest {
 protected:
  void StepUntilAsked(std::string_view script) {
    ASSERT_TRUE(game_->StepUntil([&] { return !server_.Requests(script).empty(); }));
  }
};

TEST_F(ClientThreadsTest, TheGamePaintsSavesAndQuitsWhileAQueuedRequestHangs) {
  LaunchToTitle();
  server_.On("late.php", StandInAnswer::Never());
  VelmoBase::ConnectAsync(u"late.php", std::nullopt);
  IApplication::StartAsyncConnectThread();
  StepUntilAsked("late.php");
  // A second start while the first request hangs must not send it twice: the two requests counted
  // at the end are this one and its repeat after the relaunch.
  IApplication::StartAsyncConnectThread();
  VelmoBase::GetInstance().Save();
  game_->Step(3);

  // The queue was saved with the request still in it, so the next run sends it again; now it is
  // answered and leaves the queue empty.
  server_.On("late.php", StandInAnswer::Ok());
  LaunchToTitle();
  EXPECT_THAT(server_.Requests("late.php"), SizeIs(2));
  EXPECT_EQ(VelmoBase::GetInstance().GetAsyncConnectNum(), 0);
}

TEST_F(ClientThreadsTest, TheSaveAfterTheQueueFindsTheDiskFullAndTheGameGoesOn) {
  LaunchToTitle();
  VelmoBase::ConnectAsync(u"late.php", std::nullopt);
  {
    // The disk is full just for this scope, which has to last until the failed save has been
    // noticed.
    const FullDisk disk(0);
    IApplication::StartAsyncConnectThread();
    ASSERT_TRUE(game_->StepUntil([] { return AppData::GetInstance().IsStoreFailing(); }));
    game_->Step(3);
  }
  EXPECT_TRUE(game_->ShowsForm(AppData::FORMID_TITLE));
  ExpectFailure("writing the system save");
}

TEST_F(ClientThreadsTest, TheLoginPageLinksTheDeviceWhenThePlayerComesBack) {
  settings_->account = server_.Address();
  LaunchToTitle();
  enum class Outcome { kWaiting, kLinked, kNotLinked, kFailed };
  // Written on the login thread and polled by the test. `failure` is a plain string, but it is set
  // before `outcome`, so it can be read once kFailed has been seen.
  std::atomic<Outcome> outcome;
  std::u16string failure;
  const auto open = [&] {
    // Reset before the thread starts, so that the result of the first try is not taken for that of
    // the second.
    outcome = Outcome::kWaiting;
    JThread([&] {
      try {
        outcome = VelmoAccount::OpenLoginPage() ? Outcome::kLinked : Outcome::kNotLinked;
      } catch (const IOException& e) {
        failure = e.Message();
        outcome = Outcome::kFailed;
      }
    }).Start();
  };
  server_.On("getEncKeyOpenSSL.php", StandInAnswer::Raw(""));
  open();
  ASSERT_TRUE(game_->StepUntil([&] { return outcome == Outcome::kFailed; }));
  EXPECT_EQ(failure, u"A server error has occurred.\n(E101)");

  server_.On("getEncKeyOpenSSL.php", StandInAnswer::Raw("sealed"));
  server_.On("getUsrObjId.php", StandInAnswer::Raw("account 1"));
  const int lastPage = Canvas::LastOpenBrowserFrame();
  open();
  ASSERT_TRUE(game_->StepUntil([&] { return Canvas::LastOpenBrowserFrame() != lastPage; }));
  // The page is open but OpenLoginPage has not returned: it does so after Resume.
  EXPECT_EQ(outcome, Outcome::kWaiting);
  VelmoAccount::Resume();
  ASSERT_TRUE(game_->StepUntil([&] { return outcome == Outcome::kLinked; }));
  EXPECT_EQ(VelmoAccount::UserObjectId(), u"account 1");
  EXPECT_EQ(server_.Requests("getUsrObjId.php").at(0).Get("keyword1"),
            host::ToUtf8(VelmoAccount::Key()));
}

}  // namespace
}  // namespace game
