#include "host/base/log.h"

#include <fcntl.h>
#include <gtest/gtest.h>
#include <unistd.h>

#include <array>

namespace host {
namespace {

TEST(ConsoleDeathTest, MessagesThatNobodyReadsHarmNothing) {
  const auto run = [] {
    std::array<int, 2> ends{};
    if (pipe(ends.data()) != 0) _exit(2);
    dup2(ends[1], STDERR_FILENO);
    close(ends[0]);
    close(STDIN_FILENO);
    GuardConsole();
    WriteLog("lost");
    _exit(open("/dev/null", O_RDONLY) > STDERR_FILENO ? 0 : 1);
  };
  EXPECT_EXIT(run(), testing::ExitedWithCode(0), "");
}

TEST(LogTest, WhatAConsoleWouldObeyIsOnlyShown) {
  testing::internal::CaptureStderr();
  WriteLog("name:\n\t\x1B]0;title\x07\x7F\u009B\x9Bあ");
  EXPECT_EQ(testing::internal::GetCapturedStderr(),
            "name:\n\t\uFFFD]0;title\uFFFD\uFFFD\uFFFD\uFFFDあ\n");
}

}  // namespace
}  // namespace host
