/*
 * Checks what the log returns, whom it tells and what it stores, and how a permission refusal
 * words itself. Log and Config are static, so settings made in one test outlive it unless they are
 * put back. Failures pass through Log to a listener and to host::Failures, while written lines go
 * to a file in the data folder.
 */
#include "framework/util/log.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <stdexcept>

#include "framework/settings/config.h"
#include "framework/util/exceptions.h"
#include "host/system/system.h"
#include "tests/support/failures.h"

namespace velmo::loom {
namespace {

struct Listener : LogListener {
  void OnRecvLog(const std::u16string& log) override { heard.push_back(log); }
  std::vector<std::u16string> heard;
};

TEST(LogTest, PutsTheKindOfAFailureInFrontAlsoWhenSilent) {
  Config::PRINT = false;
  Listener listener;
  Log::SetListener(&listener);
  const IllegalFileException failure;
  // The kind is the class name without "Exception"; a plain Exception leaves nothing in front of
  // the colon.
  EXPECT_EQ(Log::Info(u"load", failure), u"IllegalFile:load");
  EXPECT_EQ(Log::Info(u"", failure), u"IllegalFile");
  EXPECT_EQ(Log::Info(u"load", Exception()), u":load");
  EXPECT_EQ(Log::Info(u"load", std::out_of_range("far")), u"out_of_range:load");
  // With PRINT off, Info still returns its text but doesn't tell the listener; Error does.
  EXPECT_TRUE(listener.heard.empty());
  EXPECT_EQ(Log::Error(u"load", failure), u"IllegalFile:load");
  Log::Error(failure);
  // The listener lives on the stack, so it must be unhooked before the test ends. The next error
  // goes unheard.
  Log::SetListener(nullptr);
  Log::Error(u"unheard");
  EXPECT_EQ(listener.heard, (std::vector<std::u16string>{u"IllegalFile:load", failure.ToString()}));
  EXPECT_EQ(host::Failures::Take().size(), 4u) << "each is reported too";
}

TEST(LogTest, KeepsALogOverRestartsUntilItIsDeleted) {
  const auto folder = std::filesystem::path(testing::TempDir()) / "log_test";
  host::System::SetDataFolder(folder);
  Log::Write(u"a");
  Log::Write(u"b\n");
  // Write adds a line break where one is missing and doesn't double the one after "b".
  EXPECT_EQ(Log::Read(), u"a\nb\n");
  Log::Delete();
  EXPECT_EQ(Log::Read(), u"");
  std::filesystem::remove_all(folder);
}

TEST(LogTest, CountsDrawCallsByName) {
  Log::StartLogDrawCall();
  Log::AddLogDrawCall(u"x", 2);
  Log::AddLogDrawCall(u"x", 3);
  // The cast picks the Material overload; a null material is counted under "null".
  Log::AddLogDrawCall(static_cast<const Material*>(nullptr), 1);
  const auto& calls = Log::EndLogDrawCall();
  EXPECT_EQ(calls.at(u"x"), 5);
  EXPECT_EQ(calls.at(u"null"), 1);
  EXPECT_FALSE(Log::IsLoggingDrawCall);
}

TEST(LogTest, ARefusalAsksThePlayerAndSaysItsCause) {
  // The expected prefix is Japanese, so the language is fixed first.
  Config::LANGUAGE = 0;
  const auto cause = std::make_exception_ptr(AccessDeniedException(u"no"));
  const NotPermitException refusal(NotPermitException::PermissionType::Storage, u"no", cause);
  EXPECT_TRUE(refusal.DisplayMessage().starts_with(u"権限："));
  EXPECT_TRUE(refusal.DisplayMessage().ends_with(u"<br>no"));
  // The text names the cause, not the refusal wrapped around it.
  EXPECT_EQ(refusal.ToString(), u"AccessDeniedException: no");
}

}  // namespace
}  // namespace velmo::loom
