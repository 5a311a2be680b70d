/*
 * Checks how often the recovery from a failed record write tries again, using a stream that fails
 * a set number of times. Whatever the outcome, both archives must be loaded afterwards and the
 * game must still step.
 */
#include "game/state/save/record_store_resume.h"

#include <gmock/gmock.h>

#include "framework/resources/resource_manager.h"
#include "javalib/data_output_stream.h"
#include "javalib/exceptions.h"
#include "tests/game/support/played_island.h"

namespace game {
namespace {

struct FailingFlush : velmo::loom::OutputStream {
  void Write(int /*b*/) override {}
  void Flush() override {
    if (failures-- > 0) throw host::IOException(u"no memory");
  }

  int failures = 0;
};

TEST(RecordStoreResumeTest, TriesOnceForEachArchiveAndLeavesThemLoaded) {
  PlayedIsland game;
  game.StartNewGame();
  // With one failure the second try succeeds; with two no try is left and the result is false.
  for (const int failures : {0, 1, 2}) {
    FailingFlush record;
    record.failures = failures;
    DataOutputStream dos(record);
    EXPECT_EQ(RecordStoreResume().OnWriteRecordError(dos, nullptr), failures < 2) << failures;
    EXPECT_FALSE(game.app().resGame_->seb.empty());
    EXPECT_FALSE(game.app().resCom_->seb.empty());
    game.Step(5);
  }
}

}  // namespace
}  // namespace game
