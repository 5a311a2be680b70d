/*
 * Follows automatic backups from the frame loop to the server. The tests move the device's clock
 * by hand and call Update as a frame would; once the interval is over, a reservation is set in
 * PlayerPrefs and a worker thread uploads the save and clears it. As the worker runs beside the
 * test, results are awaited, and the fixture ends it before its device and server go away.
 */
#include "framework/online/requests/backups.h"

#include "framework/io/files/player_prefs.h"
#include "javalib/jthread.h"
#include "javalib/ui_thread.h"
#include "tests/framework/online/online_fixture.h"

namespace velmo::loom {
namespace {

using namespace testing;

constexpr int64_t kMinute = 60'000;

/// Only threads other than the UI thread are ended with the program.
struct Shell : UiThread::Shell {
  Shell() { UiThread::SetShell(this); }
  ~Shell() override { UiThread::SetShell(nullptr); }
  // The thread that builds the fixture counts as the UI thread; the upload worker does not, and so
  // can be ended.
  bool IsUiThread() const override { return std::this_thread::get_id() == thread; }
  void Post(std::function<void()> work) override { work(); }

  const std::thread::id thread = std::this_thread::get_id();
};

class BackupsTest : public OnlineTest {
 protected:
  BackupsTest() {
    LogIn().SetBackupMethod([this] { return ToBytes(save_); }, kMinute);
  }
  /// The worker pauses for minutes after its upload.
  ~BackupsTest() override {
    // The switch cuts the worker's pause short. It may be reset only after the wait, or a worker
    // that had not yet seen it would go on.
    AbortSwitch::Set();
    EXPECT_TRUE(JThread::WaitForAll(5000));
    AbortSwitch::Reset();
  }

  static bool IsReserved() { return PlayerPrefs::HasKey(Backups::BACKUP_RESERVE_PREF); }
  void FrameAfter(int64_t millis) {
    device_.now += millis;
    service_->Update();
  }

  Shell shell_;
  const std::string save_ = std::string(1000, 's');
};

TEST_F(BackupsTest, AWorkerUploadsOnceTheIntervalHasPassed) {
  FrameAfter(0);
  FrameAfter(-10 * kMinute);  // the interval starts again
  // Exactly one interval is not enough: the reservation appears only with the further second
  // below.
  FrameAfter(kMinute);
  EXPECT_FALSE(IsReserved());
  FrameAfter(1000);
  ASSERT_TRUE(Eventually([] { return Backups::GetLastBackupTime() != 0 && !IsReserved(); }));
  EXPECT_EQ(Backups::GetLastBackupTime(), device_.now);

  const std::vector<StandInRequest> requests = server_.Requests();
  ASSERT_THAT(server_.Scripts(), ElementsAre("server.php", "savedata.php"));
  EXPECT_EQ(requests[1].path, "/saves/cgi/savedata.php");
  EXPECT_EQ(requests[1].Query(), "mode=set&pkg=org.isle&userid=7001&pid=5&ver=120");
  EXPECT_THAT(*requests[1].body, StartsWith("ZIP"));
  EXPECT_EQ(ZipForm::Expand(ToBytes(*requests[1].body)), ToBytes(save_));
}

TEST_F(BackupsTest, AFailedUploadStaysDueAndIsNotTriedAgainAtOnce) {
  server_.On("server.php", Answer::Status(500));
  Backups::BackupUploadReserve();
  // The upload stays reserved during all 20 frames, and the short sleeps give a worker the chance
  // to try again, yet one request is all that may arrive.
  for (int frame = 0; frame < 20; ++frame) {
    FrameAfter(0);
    JThread::Sleep(5);
  }
  EXPECT_TRUE(Eventually([&] { return server_.Requests().size() == 1; }));
  EXPECT_TRUE(IsReserved());
  EXPECT_EQ(Backups::BackupPause(0), 5 * kMinute);
  EXPECT_EQ(Backups::BackupPause(9), 60 * kMinute);
}

TEST_F(BackupsTest, ThePlayerMaySwitchThemOff) {
  Backups::SetAutoBackup(false);
  FrameAfter(0);
  FrameAfter(9 * kMinute);
  EXPECT_FALSE(IsReserved());
}

TEST(ZipFormTest, WhatDoesNotShrinkStaysUnmarked) {
  // "ZIP" is also the mark of compressed data; as plain text it must still come back unchanged.
  for (const char* text : {"", "ab", "ZIP"}) {
    EXPECT_EQ(ZipForm::Compress(ToBytes(text), true), ToBytes(text));
    EXPECT_EQ(ZipForm::Expand(ToBytes(text)), ToBytes(text));
  }
}

}  // namespace
}  // namespace velmo::loom
