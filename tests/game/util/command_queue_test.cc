/*
 * Runs short queues with handlers that add, insert, clear, fail or wait, and compares what is
 * left. A handler gets the command at the head, and its Progress decides two things: whether the
 * command stays and whether the run goes on in this tick. The queue may change while a handler is
 * at work, so the cases also pin down where new commands go then.
 */
#include "game/util/command_queue.h"

#include <gtest/gtest.h>

#include <stdexcept>

namespace game {
namespace {

using Commands = std::vector<Command>;

TEST(CommandTest, KeepsItsLengthAndRefusesWhatLiesBeyond) {
  Command command{7, 1, 2};
  auto [x, y] = command.Arguments<2>();
  // Arguments gives references, so 1 + 4 lands in the command itself.
  y = x + 4;
  EXPECT_EQ(command.ToString(), "7,1,5");
  EXPECT_THROW(command.Arguments<3>(), std::out_of_range);
  EXPECT_THROW(Command({0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10}), std::length_error);
}

TEST(CommandQueueTest, WhatAStepAddsStandsBehindItInOrderAndLaterAdditionsAtTheEnd) {
  CommandQueue queue;
  queue.Add({1});
  queue.Add({2});
  queue.Run([&](Command&) {
    queue.Add({3});
    queue.Add({4});
    return Progress::kWait;
  });
  queue.Add({5});
  EXPECT_EQ(queue.commands(), (Commands{{1}, {3}, {4}, {2}, {5}}));
}

TEST(CommandQueueTest, TheAnswerDecidesWhatStaysAndWhatStillRunsInThisTick) {
  const struct {
    Progress answer;
    int steps;
    Commands left;
  } cases[] = {{Progress::kWait, 1, {{2}, {1, 9}}},
               {Progress::kYield, 2, {{2}, {1, 9}}},
               {Progress::kDone, 2, {{2}}},
               {Progress::kDoneAndWait, 1, {{2}}}};
  for (const auto& expected : cases) {
    CommandQueue queue;
    queue.Add({1, 0});
    int steps = 0;
    queue.Run([&](Command& command) {
      // Ends the run at the second step, so steps tells whether the first answer let it go on.
      if (++steps > 1) return Progress::kWait;
      // {2} goes in front of the running command, yet command still means {1, 0}, which becomes
      // {1, 9}.
      queue.InsertFront({2});
      command[1] = 9;
      return expected.answer;
    });
    EXPECT_EQ(steps, expected.steps);
    EXPECT_EQ(queue.commands(), expected.left);
  }
}

TEST(CommandQueueTest, AStepThatRebuildsTheQueueHarmsNoneOfTheNewCommands) {
  CommandQueue queue;
  queue.Add({1, 0});
  queue.Add({2});
  queue.Run([&](Command& command) {
    queue.Clear();
    queue.Add({3, 0});
    queue.Add({4});
    // Its command went with Clear. Neither this 9 nor the answer that it is done may touch {3, 0},
    // now at the head.
    command[1] = 9;
    return Progress::kDoneAndWait;
  });
  EXPECT_EQ(queue.commands(), (Commands{{3, 0}, {4}}));
}

struct Stumbler {
  static const CommandKind<Stumbler> kCommands[];

  Progress Stumble(Command& command) {
    ++command[1];
    throw std::runtime_error("stumbled");
  }
};

constexpr CommandKind<Stumbler> Stumbler::kCommands[] = {{1, 2, "stumble", &Stumbler::Stumble}};

TEST(CommandQueueTest, NewCommandsAreAsLongAsTheirTableSays) {
  CommandQueue queue(LengthIn<Stumbler>);
  queue.Add({1});
  queue.Add({99});
  queue.InsertFront({1, 7, 8});
  // The table gives kind 1 a length of 2, so {1} is filled up to {1, 0}, while the longer {1, 7,
  // 8} and the unknown {99} keep theirs.
  EXPECT_EQ(queue.commands(), (Commands{{1, 7, 8}, {1, 0}, {99}}));
}

TEST(CommandQueueTest, FailingAndUnknownCommandsStayAtTheHead) {
  Stumbler actor;
  CommandQueue queue;
  queue.Add({1, 0});
  EXPECT_THROW(queue.Run(actor, Stumbler::kCommands), std::runtime_error);
  queue.InsertFront({99});
  queue.Add({2});
  queue.Run(actor, Stumbler::kCommands);
  // The failed step ran once and left its 1. The unknown 99 holds up the second run, or Stumble
  // would have thrown again.
  EXPECT_EQ(queue.commands(), (Commands{{99}, {1, 1}, {2}}));
}

}  // namespace
}  // namespace game
