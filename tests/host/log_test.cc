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

}  // namespace
}  // namespace host
