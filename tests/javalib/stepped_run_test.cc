/*
 * Runs a program without a window, in which time moves by steps and not by the clock. Each test
 * moves it on with Step or StepWithPicture and then looks at a component that counts its paints.
 * Since the fixture makes the first step, counts begin at one.
 */
#include <gmock/gmock.h>

#include "host/base/failures.h"
#include "host/gui/gui.h"
#include "host/program/program.h"
#include "host/window/screen.h"
#include "javalib/exceptions.h"
#include "javalib/jsystem.h"
#include "javalib/jthread.h"

namespace velmo::loom {
namespace {

using host::Program;

struct Probe : host::Component {
  void GuiPass() override {
    if (host::Gui::Event().kind != host::GuiEvent::Kind::kRepaint) return;
    // Counted before the throw below, so a failing paint counts too.
    ++paints;
    host::Gui::Box({0, 0, 100, 4}, host::kWhite);
    if (fails) throw InvalidOperationException(u"no paint today");
  }
  bool IsResting() const override { return rests; }

  int paints = 0;
  bool fails = false, rests = false;
};

class SteppedRunTest : public testing::Test {
 protected:
  SteppedRunTest() {
    static int width = 4;  // a screen of a new size is black
    Program::Start({.headless = true, .stepped = true, .width = ++width, .height = 4}, [this] {
      auto probe = std::make_unique<Probe>();
      // The program owns the component. This pointer is good until Finish.
      probe_ = probe.get();
      return probe;
    });
    Program::Step();
  }
  ~SteppedRunTest() override { Program::Finish(); }

  static void Steps(int count) {
    for (int i = 0; i < count; ++i) Program::Step();
  }
  static bool IsWhite() { return host::Screen::ReadPixels().front().r == 255; }

  Probe* probe_ = nullptr;
};

TEST_F(SteppedRunTest, AWorkerSleepsByTheFramesAndIsWaitedFor) {
  const int64_t start = JSystem::CurrentTimeMillis();
  std::vector<int64_t> woke;
  JThread([&] {
    for (int naps = 0; naps < 3; ++naps) {
      JThread::Sleep(60'000);
      woke.push_back(JSystem::CurrentTimeMillis() - start);
    }
  }).Start();
  // Three naps of 60 seconds at 20 steps a second make 3600 steps.
  Steps(3 * 60 * 20);
  // The times are exact because the clock the worker reads moves with the steps alone.
  EXPECT_THAT(woke, testing::ElementsAre(60'000, 120'000, 180'000));
}

TEST_F(SteppedRunTest, EveryFramePaintsButOnlyAPictureLeavesPixels) {
  Steps(2);
  // One paint from the fixture and two from here. None of them reaches the pixels, as the next
  // line shows.
  EXPECT_EQ(probe_->paints, 3);
  EXPECT_FALSE(IsWhite());
  Program::StepWithPicture();
  EXPECT_TRUE(IsWhite());
}

TEST_F(SteppedRunTest, ARestingProgramKeepsItsLastPicture) {
  Program::StepWithPicture();
  probe_->rests = true;
  Program::StepWithPicture();
  // The resting step paints nothing, so the fixture's paint and the first picture make two, and
  // the white stays on the screen.
  EXPECT_EQ(probe_->paints, 2);
  EXPECT_TRUE(IsWhite());
}

TEST_F(SteppedRunTest, AFailureInEveryFrameIsToldOnceAndSpoilsTheStatus) {
  probe_->fails = true;
  Steps(96);
  // The fixture's destructor calls Finish again, so a second call has to be possible.
  EXPECT_EQ(Program::Finish(), 1);
  // All 96 steps failed, but a single report is left.
  EXPECT_THAT(host::Failures::Take(), testing::ElementsAre(testing::HasSubstr("no paint today")));
}

}  // namespace
}  // namespace velmo::loom
