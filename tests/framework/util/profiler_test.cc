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

  /// One frame in which "outer" works before and inside "inner".
  static void RunFrame() {
    {
      const auto outer = Profiler::BeginSample("outer");
      Work();
      const auto inner = Profiler::BeginSample("inner");
      Work();
    }
    Profiler::FrameUpdate();
    Profiler::SecondUpdate();
  }
  static void Work() { std::this_thread::sleep_for(std::chrono::milliseconds(4)); }
};

TEST_F(ProfilerTest, ASampleIncludesTheOnesInsideOnlyInNormalMode) {
  RunFrame();
  EXPECT_GE(Profiler::GetSampleTime("outer"), 8);
  EXPECT_GE(Profiler::GetSampleTime("inner"), 4);
  const double together = Profiler::GetSampleTime("outer");
  Profiler::SetMode(Profiler::Modes::Unit);
  RunFrame();
  EXPECT_GE(Profiler::GetSampleTime("outer"), 4);
  EXPECT_LT(Profiler::GetSampleTime("outer"), together);
}

TEST_F(ProfilerTest, AFrameClosesWhatWasLeftOpen) {
  auto open = Profiler::BeginSample("open");
  Profiler::FrameUpdate();
  open.Dispose();
  Profiler::SetEnabled(false);
  Profiler::BeginSample("off").Dispose();
  EXPECT_EQ(Profiler::GetSampleTime("off"), 0);
}

}  // namespace
}  // namespace velmo::loom
