/*
 * Checks when forms are updated and how often, in relation to paints, frame rates, waits, pauses,
 * locks and exceptions. The strings show the steps of a frame, with the updates before the bar and
 * the paints after it. As a rule a form is updated once and then waits for its paint, so tests
 * that count updates must draw in between. The last test starts a form on a worker thread and
 * serves the work for the UI thread by hand through Queue.
 */
#include <algorithm>
#include <atomic>
#include <deque>
#include <thread>

#include "javalib/exceptions.h"
#include "javalib/jthread.h"
#include "javalib/ui_thread.h"
#include "tests/framework/forms/forms_fixture.h"

namespace velmo::loom {
namespace {

class FormUpdateTest : public FormsTest {
 protected:
  // The rate of 20 frames a second makes a frame 50 milliseconds long, on which the numbers of
  // updates below rest. The first frame starts home_ and uses up its steps.
  FormUpdateTest() {
    forms_.SetTargetFps(20);
    forms_.Push(home_);
    Frame();
  }

  const std::shared_ptr<RecordingForm> home_ = Form("home");
};

TEST_F(FormUpdateTest, OnlyTheTopFormIsUpdatedOnceAFrame) {
  EXPECT_EQ(Frame(), "home.Update | home.Draw");
  EXPECT_EQ(Update(), "home.Update");
  EXPECT_EQ(Update(), "");  // waits for its paint
  const auto box = Form("box");
  forms_.Push(box);
  // The paint of home is still due here, but a form that has just been pushed doesn't wait for it.
  EXPECT_EQ(Frame(), "box.Init box.Update | home.Draw box.Draw");
}

TEST_F(FormUpdateTest, AnUpdateIsRepeatedUntilItIsDone) {
  // False means "not done yet". Each third call succeeds, so three calls come before the paint.
  home_->during["Update"] = [tries = 0]() mutable { return ++tries % 3 == 0; };
  EXPECT_EQ(Frame(), "home.Update home.Update home.Update | home.Draw");
}

TEST_F(FormUpdateTest, UpdatesFollowTheFormsOwnRateAndCatchUpWithSlowFrames) {
  struct Case {
    int updateRate;
    bool catchesUp;
    int pause;  // milliseconds before each frame
    std::vector<int> updates;
  };
  // The game runs at 20 frames a second. A rate of 30 gives one and a half updates a frame, so 1
  // and 2 in turn; 40 gives 2, and 10 still gives 1. A pause of 130 milliseconds spans 2.6 frames,
  // and a form that catches up is updated twice, another one once.
  const Case cases[] = {
      {-1, false, 0, {1, 1, 1, 1}}, {30, false, 0, {1, 2, 1, 2}}, {40, false, 0, {2, 2, 2, 2}},
      {10, false, 0, {1, 1, 1, 1}}, {-1, true, 130, {2, 2}},      {-1, false, 130, {1, 1}},
  };
  for (const Case& c : cases) {
    home_->SetFrameRate(-1, c.updateRate, c.catchesUp);
    forms_.Deactivate();
    Frame();
    forms_.Deactivate();
    if (c.pause > 0) Frame();
    std::vector<int> updates;
    for (size_t i = 0; i < c.updates.size(); ++i) {
      std::this_thread::sleep_for(std::chrono::milliseconds(c.pause));
      const std::string steps = Update();
      // Each step has one dot in its name, so the dots give the number of updates.
      updates.push_back(static_cast<int>(std::ranges::count(steps, '.')));
      Draw();
    }
    EXPECT_EQ(updates, c.updates) << c.updateRate << " " << c.pause;
  }
}

TEST_F(FormUpdateTest, AFormPushedOrPoppedDuringAnUpdateTakesItsPlaceInTheSameFrame) {
  const auto box = Form("box");
  home_->during["Update"] = [&, opened = false]() mutable {
    // The first call pushes the box; the second finds opened set and is simply done. Without this
    // the box would come back each time home is updated.
    return std::exchange(opened, true) || home_->Push(box);
  };
  box->during["Update"] = [&] { return box->Pop(); };
  EXPECT_EQ(Update(), "home.Update box.Init box.Update box.Finish home.Update");
}

TEST_F(FormUpdateTest, AWaitHoldsAllUpdatesAndCountsItsOwnFrame) {
  // The frame that follows counts as the first of the two: it is painted without an update and
  // without touch areas, and the next one goes on.
  forms_.SetWait(2);
  EXPECT_EQ(forms_.GetWaitForm(), home_.get());
  EXPECT_EQ(Frame(), " | home.Draw");
  EXPECT_EQ(surface_->GetComponentLength(), 0);
  EXPECT_EQ(Frame(), "home.Update | home.Draw");
  EXPECT_EQ(surface_->GetComponentLength(), 1);
}

TEST_F(FormUpdateTest, WhilePausedOnlyAskedForFramesAdvance) {
  forms_.SetPause(true);
  EXPECT_EQ(Update(), "");
  // Allows a single frame; the update after it is held again.
  forms_.FrameAdvance();
  EXPECT_EQ(Frame(), "home.Update | home.Draw");
  EXPECT_EQ(Update(), "");
  forms_.SetPause(false);
  EXPECT_EQ(Update(), "home.Update");
}

TEST_F(FormUpdateTest, AFailureReachesTheCallerAndTheNextFrameGoesOn) {
  home_->during["Update"] = []() -> bool { throw InvalidOperationException(u"broken"); };
  EXPECT_THROW(Update(), InvalidOperationException);
  EXPECT_EQ(steps_.Take(), "home.Update");
  home_->during.clear();
  // The failed update doesn't block this one, though nothing was painted in between.
  EXPECT_EQ(Update(), "home.Update");
}

TEST_F(FormUpdateTest, UpdatesWaitWhileAnotherThreadCopiesWhatTheyChange) {
  // Locks are counted, so two of them need two releases. The first release gives 0 and still holds
  // the updates; the last gives the time waited, which is more than 0.
  forms_.LockUpdate();
  forms_.LockUpdate();
  std::atomic<bool> updated = false;
  std::atomic<int64_t> waited = 0;
  std::thread saver([&] {
    // Gives the main thread time to reach Update and wait there.
    std::this_thread::sleep_for(std::chrono::milliseconds(30));
    EXPECT_EQ(forms_.UnlockUpdate(), 0);
    EXPECT_FALSE(updated);
    waited = forms_.UnlockUpdate();
  });
  Update();
  // Set only after Update has returned, so the saver would notice an update that slipped through
  // between its two releases.
  updated = true;
  saver.join();
  EXPECT_GT(waited, 0);
  EXPECT_EQ(forms_.UnlockUpdate(), 0);  // one too many
}

/// Work for the UI thread waits until the test serves it.
class Queue : public UiThread::Shell {
 public:
  // Replaces the shell for the whole program, and the destructor takes it out again, so work meant
  // for the UI thread is kept here as long as the object lives.
  Queue() { UiThread::SetShell(this); }
  ~Queue() override { UiThread::SetShell(nullptr); }
  bool IsUiThread() const override { return std::this_thread::get_id() == thread_; }
  // Worker threads may call this while the test is serving, so the list is guarded.
  void Post(std::function<void()> work) override {
    const std::lock_guard guard(lock_);
    work_.push_back(std::move(work));
  }
  void Serve() {
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
    std::deque<std::function<void()>> work;
    {
      const std::lock_guard guard(lock_);
      // The work is taken out under the lock but run without it. A task that posts more would
      // otherwise wait for its own lock forever; what it adds is served the next time.
      work.swap(work_);
    }
    for (const auto& task : work) task();
  }

 private:
  const std::thread::id thread_ = std::this_thread::get_id();
  std::mutex lock_;
  std::deque<std::function<void()>> work_;
};

TEST_F(FormUpdateTest, AScreenThatStartsOnAWorkerLeavesTheProgramAlive) {
  Queue queue;
  // Keeps Init on the worker until the test has seen enough frames, so the change is sure to be
  // going on during the loop.
  std::atomic<bool> go = false;
  const auto next = Form("next");
  next->during["Init"] = [&] {
    EXPECT_FALSE(UiThread::IsCurrent());
    while (!go) std::this_thread::yield();
    next->SetSoftLabel(u"ready", u"");
    return true;
  };
  int painted = 0;
  forms_.SetAsyncMethod([&](Graphics&, int64_t) { ++painted; });
  forms_.ChangeCurrentForm(next, true);
  // While the change is going on the target rate is 120 rather than the 20 of the fixture.
  EXPECT_EQ(forms_.GetTargetFps(), 120);
  for (int i = 0; i < 5; ++i) {
    forms_.Execute();
    forms_.OnDraw();
    queue.Serve();
  }
  // The asynchronous method paints each of the five frames, since neither of the two forms can do
  // so now.
  EXPECT_EQ(painted, 5);
  go = true;
  while (forms_.IsFormChanging()) queue.Serve();
  EXPECT_EQ(steps_.Take(), "home.Finish next.Init");
  EXPECT_EQ(Frame(), "next.Update | next.Draw");
  // The label was set on the worker and shows once the form has taken its place.
  EXPECT_EQ(Canvas::GetInstance().GetSoftLabelL(), u"ready");

  // An exception on the worker can't reach the caller directly. It is kept until the change has
  // ended and thrown by the next Execute.
  home_->during["Init"] = []() -> bool { throw InvalidOperationException(u"broken"); };
  forms_.ChangeCurrentForm(home_, true);
  forms_.Execute();
  while (forms_.IsFormChanging()) queue.Serve();
  EXPECT_THROW(forms_.Execute(), InvalidOperationException);
  // No worker may still be running when the queue and the variables that Init refers to go away.
  EXPECT_TRUE(JThread::WaitForAll(5000));
}

}  // namespace
}  // namespace velmo::loom
