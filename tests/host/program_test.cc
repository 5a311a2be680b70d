#include "host/program/program.h"

#include <gtest/gtest.h>

#include <chrono>
#include <thread>

#include "host/gpu/context.h"
#include "host/input/input.h"
#include "host/program/resizer.h"

namespace host {
namespace {

using namespace std::chrono_literals;

auto TimeOfAStep() {
  const auto start = std::chrono::steady_clock::now();
  Program::Step();
  return std::chrono::steady_clock::now() - start;
}

TEST(ProgramTest, AWorkerHurriesOneFrameAndNoMore) {
  Program::Start({.headless = true, .width = 8, .height = 8},
                 [] { return std::make_unique<Component>(); });
  Program::SetFrameRate(1);
  std::jthread worker;
  Program::AddRoutine([&worker] {
    worker = std::jthread(Program::HurryNextFrame);
    return false;
  });
  EXPECT_LT(TimeOfAStep(), 1s);
  Program::SetFrameRate(20);
  EXPECT_GE(TimeOfAStep(), 50ms);
  Program::Finish();
}

TEST(ProgramTest, ADragEndsWhenTheWindowTakesAnotherSize) {
  HeadlessContext::Ensure();
  Resizer resizer;
  resizer.Start({8, 8});
  Input::ReportMouseButton(0, true);
  Input::BeginFrame(0.05f);
  resizer.Follow({16, 16}, 100);
  Input::ReportMouseMove({9, 9});
  Input::BeginFrame(0.05f);
  EXPECT_TRUE(Input::WasPressCanceled());
  EXPECT_FALSE(Input::IsMouseHeld(0));
}

}  // namespace
}  // namespace host
