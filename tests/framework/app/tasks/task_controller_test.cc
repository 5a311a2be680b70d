/*
 * Tests the controller that runs a script of tasks, one frame of each active task per update. A
 * test builds the script with Add and the brackets for children and inserts, then compares the
 * calls of each Update as pairs of id and frame. The callback can change the script while it runs,
 * and a script can be written to bytes and read back. The last two tests need no controller: they
 * cover the depth of a saved chain and the cutting of frames into phases.
 */
#include "framework/app/tasks/task_controller.h"

#include <gmock/gmock.h>

#include "javalib/byte_array_input_stream.h"
#include "javalib/byte_array_output_stream.h"
#include "javalib/exceptions.h"

namespace velmo::loom {
namespace {

using testing::ElementsAre;

// The only argument is ten times the id, so a loaded task can be checked by it: task 3 carries 30.
std::unique_ptr<Task> MakeTask(int id) {
  return std::make_unique<Task>(Id(id), std::vector<int32_t>{id * 10});
}

/// Notes every call as id and frame; tasks end by themselves after the frame in `last`.
class TaskControllerTest : public testing::Test {
 protected:
  std::vector<std::pair<int, int>> Update() {
    calls_.clear();
    controller_.Update();
    return calls_;
  }

  std::vector<std::pair<int, int>> calls_;
  std::map<int, int> last_;
  std::function<void(Task&)> during_;
  TaskController controller_{[this](TaskController&, Task& task, bool& finish) {
    calls_.emplace_back(task.Id, task.Frame);
    if (during_) during_(task);
    // The task is read again after during_ has run, so the controller must keep it alive even if
    // during_ clears the script. An id missing in last_ counts as 0, which ends its task after the
    // first frame.
    finish = task.Frame >= last_[task.Id];
    return true;
  }};
};

TEST_F(TaskControllerTest, TheNextTaskRunsInTheUpdateThatEndsTheOneBefore) {
  last_ = {{1, 0}, {2, 1}};
  controller_.Add(MakeTask(1));
  controller_.Add(MakeTask(2));
  EXPECT_THAT(Update(), ElementsAre(std::pair(1, 0), std::pair(2, 0)));
  EXPECT_EQ(controller_.FirstId(), 2);
  EXPECT_THAT(Update(), ElementsAre(std::pair(2, 1)));
  EXPECT_TRUE(controller_.Empty());
}

TEST_F(TaskControllerTest, ChildrenRunBesideEachOtherAndHoldTheirTaskBack) {
  last_ = {{1, 1}, {2, 0}, {3, 2}, {4, 0}};
  controller_.Add(MakeTask(1));
  // The children go to the task added last, here 1. Task 4 is added outside the brackets and so
  // follows 1.
  controller_.BeginChilds();
  controller_.Add(MakeTask(2));
  controller_.EndChilds();
  controller_.BeginChilds();
  controller_.Add(MakeTask(3));
  controller_.EndChilds();
  controller_.Add(MakeTask(4));
  EXPECT_THAT(Update(), ElementsAre(std::pair(2, 0), std::pair(3, 0), std::pair(1, 0)));
  EXPECT_THAT(Update(), ElementsAre(std::pair(3, 1), std::pair(1, 1)));
  // Task 1 ended in the second update, but 4 waits for child 3, whose last frame is 2, and then
  // starts in that same update.
  EXPECT_THAT(Update(), ElementsAre(std::pair(3, 2), std::pair(4, 0)));
}

TEST_F(TaskControllerTest, ATaskThatGetsItsFirstChildrenRunsAgainBehindThem) {
  last_ = {{1, 5}, {2, 5}};
  during_ = [&](Task& task) {
    // Task 1 runs twice in this update, so without the check on its frame it would get children
    // again.
    if (task.Id != 1 || task.Frame != 0) return;
    controller_.BeginChilds();
    controller_.Add(MakeTask(2));
    controller_.EndChilds();
  };
  controller_.Add(MakeTask(1));
  EXPECT_THAT(Update(), ElementsAre(std::pair(1, 0), std::pair(2, 0), std::pair(1, 1)));
}

TEST_F(TaskControllerTest, TheCallbackMayRewriteTheScript) {
  last_ = {{1, 0}, {2, 0}, {3, 0}};
  during_ = [&](Task& task) {
    if (task.Id == 1) {
      controller_.BeginInsert();
      controller_.Add(MakeTask(2));
    }
    if (task.Id == 2) {
      // This drops the running task 2 as well. Task 3, added to the empty script, still runs in
      // this update.
      controller_.Clear();
      controller_.Add(MakeTask(3));
    }
  };
  controller_.Add(MakeTask(1));
  EXPECT_THAT(Update(), ElementsAre(std::pair(1, 0), std::pair(2, 0), std::pair(3, 0)));
  EXPECT_TRUE(controller_.Empty());
}

TEST_F(TaskControllerTest, AScriptGoesOnAfterItWasSaved) {
  last_ = {{1, 9}, {2, 9}, {3, 9}};
  controller_.Add(MakeTask(1)).Paint = Task::PaintInfo().SetArgs({7});
  controller_.BeginChilds();
  controller_.Add(MakeTask(2));
  controller_.EndChilds();
  controller_.Add(MakeTask(3));
  Update();
  ByteArrayOutputStream saved;
  controller_.Serialize(saved);
  controller_.Clear();
  const Bytes bytes = saved.ToByteArray();
  ByteArrayInputStream stream(bytes);
  controller_.Deserialize(stream);
  // Tasks 1 and 2 had run frame 0 before the save, so they go on with frame 1, the child first.
  EXPECT_THAT(Update(), ElementsAre(std::pair(2, 1), std::pair(1, 1)));
  EXPECT_EQ(controller_.GetTotal(), 2);
  EXPECT_EQ((*controller_.Search(3))[0], 30);
  EXPECT_THAT(controller_.First()->Paint->Args, ElementsAre(7));
}

TEST(TaskTest, ASavedChainThatWouldExhaustTheStackIsRefused) {
  const auto saveAndLoad = [](int levels) {
    std::unique_ptr<Task> chain;
    for (int i = 0; i < levels; ++i) {
      auto task = MakeTask(i);
      // Each new task goes in front, so the chain starts with the highest id: 1000 levels start
      // with 999. One level more is refused on loading.
      task->Next = std::move(chain);
      chain = std::move(task);
    }
    ByteArrayOutputStream saved;
    chain->Serialize(saved);
    const Bytes bytes = saved.ToByteArray();
    ByteArrayInputStream stream(bytes);
    return Task::Deserialize(stream);
  };
  EXPECT_EQ(saveAndLoad(1000)->Id, 999);
  EXPECT_THROW(saveAndLoad(1001), InvalidDataException);
}

TEST(TaskFrameCheckerTest, CutsTheFramesIntoPhases) {
  TaskFrameChecker phases;
  phases.Init(15);
  // Frame 15 lies behind a first phase of 10 and is frame 15 - 10 = 5 of the next one, which lasts
  // 20.
  EXPECT_FALSE(phases.Check(10));
  EXPECT_TRUE(phases.Check(20));
  EXPECT_EQ(phases.Frame(), 5);
  EXPECT_FALSE(phases.IsFinished());
  EXPECT_FALSE(phases.End(0));
  // The phases take 10 + 20 = 30 frames, so frame 30 is the first that lies behind both.
  phases.Init(30);
  phases.Check(10);
  EXPECT_FALSE(phases.Check(20));
  EXPECT_TRUE(phases.End(0));
  EXPECT_TRUE(phases.IsFinished());
}

}  // namespace
}  // namespace velmo::loom
