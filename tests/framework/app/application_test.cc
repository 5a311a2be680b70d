/*
 * Drives one application by hand through its life, from creation and start over updates, drawing,
 * pause and focus to quitting, and compares the noted steps with the expected order. Failures and
 * extra work enter through the `during` steps, and other threads hand work over through UiThread
 * while the test's own thread plays the UI thread. Start also empties the list of calls, so the
 * tests that look at creation itself call CreationStep directly.
 */
#include "framework/app/application.h"

#include <thread>

#include "framework/io/files/player_prefs.h"
#include "framework/platform/boxes/dialog.h"
#include "host/files/preferences.h"
#include "host/program/program.h"
#include "javalib/jthread.h"
#include "tests/framework/app/application_fixture.h"
#include "tests/support/failures.h"

namespace velmo::loom {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;

TEST_F(ApplicationTest, StartsTheServicesBetweenItsOwnSteps) {
  Component().CreationStep();
  EXPECT_THAT(
      TakeSteps({"Init(", "CancelNotifications", "SetNotificationBackground", "Fullscreen"}),
      ElementsAre("OnAwake", "Init(1, false)", "CancelNotifications(true, false)",
                  "SetNotificationBackground(false)", "Fullscreen(false)", "OnCreate"));
  EXPECT_FALSE(Config::DEBUG) << "the game's settings hold before anything starts";
  EXPECT_FALSE(app_->Visibe());
  Component().StartStep();
  EXPECT_THAT(TakeSteps({"Fullscreen"}), ElementsAre("Fullscreen(false)", "OnStart", "OnRestart"));
  EXPECT_TRUE(app_->Visibe());
}

TEST_F(ApplicationTest, AnUpdateServesOthersFirstAndTellsItsSubscribersLast) {
  Start();
  const auto note = [&](const char* step) {
    return [this, step] { device_.calls.push_back(step); };
  };
  // Added twice under one name, yet "On updated" is expected once: a name stands for one
  // subscriber.
  for (int i = 0; i < 2; ++i) IApplication::Updated.Add("test", note("On updated"));
  // False means that the task was left for the next update; the same call made inside an update
  // gives true.
  EXPECT_FALSE(IApplication::RunOnUpdate(note("On update task")));
  // The worker is joined at once, so its task surely waits in the queue before the update begins.
  std::jthread([&] { UiThread::Post(note("On worker's task")); }).join();
  app_->during["OnUpdate"] = [&] {
    EXPECT_TRUE(IApplication::RunOnUpdate(note("On task in the update")));
  };
  const int frames = IApplication::TotalFrames();
  // Cleared by hand, so that the true found afterwards can only come from the update.
  IApplication::commonFramesUpdate_ = false;
  Update();
  EXPECT_THAT(TakeSteps(), ElementsAre("On worker's task", "On update task", "OnUpdate",
                                       "On task in the update", "On updated"));
  EXPECT_EQ(IApplication::TotalFrames(), frames + 1);
  EXPECT_TRUE(IApplication::commonFramesUpdate_);
  // The list of subscribers is static and this one holds the fixture's pointer, so it must not
  // outlive the test.
  IApplication::Updated.Remove("test");
}

TEST_F(ApplicationTest, OnlyTheRepaintDrawsButEveryStepServesOthers) {
  Start();
  int served = 0;
  for (const auto event : {host::GuiEvent::Kind::kLayout, host::GuiEvent::Kind::kKeyDown}) {
    std::jthread([&] { UiThread::Post([&] { ++served; }); }).join();
    Gui({.kind = event});
  }
  // One task was posted before each of the two passes, and neither pass drew.
  EXPECT_EQ(served, 2);
  EXPECT_THAT(TakeSteps(), ElementsAre());
  app_->during["OnDraw"] = [] { EXPECT_TRUE(IApplication::IsRendering()); };
  Gui({.kind = host::GuiEvent::Kind::kRepaint});
  EXPECT_THAT(TakeSteps(), ElementsAre("OnDraw"));
  EXPECT_FALSE(IApplication::IsRendering());
}

TEST_F(ApplicationTest, GoesAndComesInOrder) {
  Start();
  Component().FocusChanged(false);
  EXPECT_FALSE(app_->Visibe());
  Component().PauseChanged(true);
  Component().PauseChanged(false);
  Component().FocusChanged(true);
  EXPECT_TRUE(app_->Focus());
  Component().Quitting();
  // On the way back OnResume comes before OnRestart, and OnStart does not come a second time.
  EXPECT_THAT(TakeSteps({"SetNotificationBackground", "Finish("}),
              ElementsAre("OnStop", "SetNotificationBackground(true)", "OnSuspend",
                          "SetNotificationBackground(false)", "OnResume", "OnRestart",
                          "SetNotificationBackground(true)", "OnDestroy", "Finish()"));
}

TEST_F(ApplicationTest, WhatWasSetIsWrittenWhenTheProgramEnds) {
  Start();
  PlayerPrefs::SetInt(u"volume", 3);
  Component().Quitting();
  // A second reader opened on the data folder, so that the value must have reached the disk.
  const host::Preferences written(host::System::DataFolder() + "/preferences");
  EXPECT_EQ(written.Find<int>(u"volume"), 3);
}

TEST_F(ApplicationTest, NothingStartsOnWhatCouldNotBeCreated) {
  // The tab tells the two texts apart: the dialog shows a space in its place, while the noted
  // failure keeps it.
  app_->during["OnCreate"] = [] { throw FormatException(u"bad\tfile"); };
  Component().CreationStep();
  EXPECT_THAT(TakeSteps({"ShowDialog"}),
              ElementsAre("OnAwake", "OnCreate", HasSubstr("FormatException: bad file\n./play")));
  EXPECT_TRUE(app_->IsTermination());
  // After the failed creation neither the start nor the focus may reach the application's own
  // steps.
  Component().StartStep();
  Component().FocusChanged(true);
  EXPECT_THAT(TakeSteps(), ElementsAre());
  ExpectFailure("bad\tfile");
  EXPECT_EQ(host::Program::Finish(), 1);
}

TEST_F(ApplicationTest, AProgramWithItsOwnBoxesShowsWhyItCouldNotStart) {
  app_->during["OnCreate"] = [] { Config::GUI_DIALOG = true; };
  app_->during["OnStart"] = [] { throw FormatException(u"bad file"); };
  Start();
  EXPECT_FALSE(app_->Visibe());
  Update();
  Draw();
  Component().PauseChanged(true);
  // The failed start holds back OnUpdate, OnDraw and OnSuspend although the application has not
  // ended yet, and the device is asked for no dialog.
  EXPECT_THAT(TakeSteps({"ShowDialog"}), ElementsAre());
  EXPECT_FALSE(app_->IsTermination()) << "the player has three seconds to read it";
  ExpectFailure("bad file");
}

TEST_F(ApplicationTest, AFailureInPlayIsShownAndEndsTheRun) {
  for (const std::string step : {"OnUpdate", "OnDraw"}) {
    SCOPED_TRACE(step);
    // The first round leaves its application ended, so the second needs a new one.
    app_ = std::make_unique<RecordingApplication>(device_);
    Start();
    app_->during[step] = [] { throw FormatException(u"lost the thread"); };
    bool told = false;
    IApplication::Updated.Add("test", [&] { told = true; });
    step == "OnUpdate" ? Update() : Draw();
    EXPECT_THAT(TakeSteps({"ShowDialog"}), Contains(HasSubstr("lost the thread")));
    EXPECT_TRUE(app_->IsTermination());
    // In the round of OnUpdate this shows that a failed update does not get as far as its
    // subscribers.
    EXPECT_FALSE(told);
    Gui({.kind = host::GuiEvent::Kind::kRepaint});
    EXPECT_THAT(TakeSteps(), ElementsAre()) << "nothing is drawn once it ends";
    // The subscriber refers to a local of this round, so it has to go before the round ends.
    IApplication::Updated.Remove("test");
  }
  ExpectFailure("lost the thread");
}

TEST_F(ApplicationTest, AFailedUpdateTaskLeavesTheOthersForTheNextUpdate) {
  Start();
  bool ran = false;
  IApplication::RunOnUpdate([] { throw FormatException(u"first"); });
  IApplication::RunOnUpdate([&] { ran = true; });
  // The first task's failure ends the serving of tasks for this update; the second stays queued
  // and runs in the next one.
  Update();
  EXPECT_FALSE(ran);
  Update();
  EXPECT_TRUE(ran);
  ExpectFailure("first");
}

TEST_F(ApplicationTest, WorkersThatWaitLetTheProgramEnd) {
  Start();
  std::atomic<int> served = 0;
  // These loops have no exit of their own: a worker gets out only by an exception that leaves
  // UiThread::Run. Ending the program must therefore wake those that wait there.
  for (int i = 0; i < 4; ++i) {
    JThread([&] {
      while (true) UiThread::Run([&] { ++served; });
    }).Start();
  }
  app_->during["OnUpdate"] = [&] {
    // More than 100 served tasks make sure that the workers are well under way before the end.
    if (served > 100) app_->Terminate();
  };
  while (!app_->IsTermination()) Update();
  const auto begin = std::chrono::steady_clock::now();
  Component().Quitting();
  // A wait of 0 grants no more time, so the workers must be gone when Quitting returns.
  EXPECT_TRUE(JThread::WaitForAll(0));
  EXPECT_LT(std::chrono::steady_clock::now() - begin, std::chrono::seconds(2));
}

TEST_F(ApplicationTest, AWorkerMayEndTheProgram) {
  Start();
  JThread([&] {
    app_->Terminate();
    while (true) JThread::Sleep(1);
  }).Start();
  while (!app_->IsTermination()) Update();
  // Quitting is not called here: Terminate and the updates have to be enough to get the worker out
  // of its sleep.
  EXPECT_TRUE(JThread::WaitForAll(2000));
}

TEST_F(ApplicationTest, AWaitOnTheUiThreadServesTheWorkerThatItWaitsFor) {
  Start();
  std::atomic<bool> done = false;
  JThread([&] {
    // Run returns only once the UI thread has served the task, and that thread is inside Wait. If
    // Wait did not serve tasks, `done` would stay false until the limit of 5000 ran out.
    EXPECT_TRUE(UiThread::Run([] { return IApplication::IsWaiting(); }));
    done = true;
  }).Start();
  EXPECT_TRUE(IApplication::Wait([&] { return done.load(); }, 1, 5000));
  EXPECT_FALSE(IApplication::IsWaiting());
  EXPECT_FALSE(IApplication::Wait([] { return false; }, 1, 20));
}

TEST_F(ApplicationTest, ALowerResolutionTakesTenStepsToSettle) {
  Start();
  app_->SetResolutionScaleRatio(50);
  EXPECT_EQ(host::Screen::Width(), 240);
  EXPECT_EQ(host::Screen::Height(), 400);
  EXPECT_EQ(app_->GetResolutionScaleRatio(), 50);
  // Each Draw makes two GUI passes, layout and repaint, so five of them use up the ten steps
  // without an OnDraw and the sixth draws again.
  for (int i = 0; i < 5; ++i) Draw();
  EXPECT_THAT(TakeSteps(), ElementsAre());
  Draw();
  EXPECT_THAT(TakeSteps(), ElementsAre("OnDraw"));
  app_->SetScaleRatio(200);
  // The ratio follows the lowered resolution: 200 at 50 percent gives 100.
  EXPECT_EQ(app_->GetScaleRatio(false), 100);
  app_->SetResolutionScaleRatio(100);
  EXPECT_EQ(host::Screen::Width(), 480);
}

}  // namespace
}  // namespace velmo::loom
