/*
 * Measures nested samples with real sleeps and compares their reported times. The profiler is
 * static, so the fixture switches it on before a test and puts mode and switch back afterwards. A
 * reading needs the samples ended first, then FrameUpdate, then SecondUpdate.
 */
#include "framework/util/profiler.h"

#include <gtest/gtest.h>

#include <chrono>
#include <thread>

namespace velmo::loom {
namespace {

class ProfilerTest : public testing::Test {
 protected:
  void SetUp() override { Profiler::SetEnabled(true); }
  void TearDown() override {
    Profiler::SetMode(Profiler::Modes::Normal);
    Profiler::SetEnabled(false);
  }

  /// One frame in which "inner" takes far longer than the rest of "outer".
  static void RunFrame() {
    {
      // The block ends both samples before the frame closes; inner, declared last, is destroyed
      // first, which keeps the nesting right.
      const auto outer = Profiler::BeginSample("outer");
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
      const auto inner = Profiler::BeginSample("inner");
      std::this_thread::sleep_for(std::chrono::milliseconds(80));
    }
    Profiler::FrameUpdate();
    Profiler::SecondUpdate();
  }
};

TEST_F(ProfilerTest, ASampleIncludesTheOnesInsideOnlyInNormalMode) {
  RunFrame();
  EXPECT_GE(Profiler::GetSampleTime("outer"), Profiler::GetSampleTime("inner"));
  Profiler::SetMode(Profiler::Modes::Unit);
  RunFrame();
  // In Unit mode outer keeps about 1 ms of its own against 80 ms for inner.
  EXPECT_LT(Profiler::GetSampleTime("outer"), Profiler::GetSampleTime("inner"));
}

TEST_F(ProfilerTest, AFrameClosesWhatWasLeftOpen) {
  auto open = Profiler::BeginSample("open");
  Profiler::FrameUpdate();
  // Disposing a sample the frame has already closed must do no harm.
  open.Dispose();
  Profiler::SetEnabled(false);
  Profiler::BeginSample("off").Dispose();
  EXPECT_EQ(Profiler::GetSampleTime("off"), 0);
}

}  // namespace
}  // namespace velmo::loom
