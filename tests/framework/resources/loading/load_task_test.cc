/*
 * Runs a loader through a failing pass and a successful one, to show that a task's exception
 * reaches the caller after the other tasks have had their turn.
 */
#include "framework/resources/loading/load_task.h"

#include <gtest/gtest.h>

#include "javalib/exceptions.h"
#include "javalib/jthread.h"

namespace velmo::loom {
namespace {

TEST(ResourceLoaderTest, RunsEverythingAndTriesOnlyFailuresAgain) {
  std::u16string run;
  bool works = false;
  const auto note = [&](const std::u16string& name) { run += name; };
  const auto failOnce = [&](const std::u16string& name) {
    run += name;
    if (!std::exchange(works, true)) throw IOException(u"first try");
  };
  ResourceLoader loader;
  EXPECT_EQ(loader.Progress(), 100);
  loader.Add(failOnce, u"a");
  loader.Add([](const auto&) { FAIL() << "replaced by the task of the same name"; }, u"b");
  loader.Add(note, u"c");
  // The second task named b also takes over the first one's place in the order, so the run reads
  // abc, not acb.
  loader.Add(note, u"b");
  EXPECT_THROW(loader.StartLoading(), IOException);
  EXPECT_EQ(run, u"abc");
  // Two of three tasks are done: 200 / 3, cut to 66.
  EXPECT_EQ(loader.Progress(), 66);
  EXPECT_NO_THROW(loader.StartLoading());
  EXPECT_EQ(run, u"abca");
  EXPECT_TRUE(JThread::WaitForAll(5000));
}

}  // namespace
}  // namespace velmo::loom
