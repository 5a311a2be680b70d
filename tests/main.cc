#include <gmock/gmock.h>

#include <cstdlib>
#include <filesystem>

#include "host/base/failures.h"
#include "tests/support/new_folder.h"

namespace {

/// A test that provokes a failure takes it from `host::Failures`; whatever is left fails it.
class UnexpectedFailures : public testing::EmptyTestEventListener {
  void OnTestEnd(const testing::TestInfo& /*test*/) override {
    for (const std::string& failure : host::Failures::Take()) ADD_FAILURE() << failure;
  }
};

}  // namespace

int main(int argc, char** argv) {
  // `testing::TempDir` belongs to this run alone, so that runs side by side leave each other be.
  const std::string folder = MakeNewFolder("island-test");
  setenv("TEST_TMPDIR", folder.c_str(), true);
  setenv("XDG_DATA_HOME", folder.c_str(), true);  // the player's own saves are none of its business

  testing::InitGoogleMock(&argc, argv);
  testing::UnitTest::GetInstance()->listeners().Append(new UnexpectedFailures);
  const int status = RUN_ALL_TESTS();
  if (status == EXIT_SUCCESS) std::filesystem::remove_all(folder);
  return status;
}
