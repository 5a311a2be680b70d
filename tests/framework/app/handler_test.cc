/*
 * Checks that a Handler runs its posts by their times and not by the order of posting, and that it
 * takes new ones after it has run dry.
 */
#include "framework/app/handler.h"

#include "tests/framework/app/application_fixture.h"

namespace velmo::loom {
namespace {

using testing::ElementsAre;

class HandlerTest : public ApplicationTest {
 protected:
  HandlerTest() { Start(); }

  /// Lets the UI thread work until so much has run.
  void ServeUntil(size_t count) {
    // Gives up after 2000 turns of at least a millisecond, so that a lost post fails the test
    // instead of hanging it.
    for (int i = 0; i < 2000 && order_.size() < count; ++i) {
      Component().ServeTasks();
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
  }
  Handler::Work Note(int number) {
    return [this, number] { order_.push_back(number); };
  }

  std::vector<int> order_;
  Handler handler_;
};

TEST_F(HandlerTest, RunsEachPostAtItsTime) {
  const auto begin = std::chrono::steady_clock::now();
  handler_.PostDelayed(Note(3), 150);
  handler_.PostDelayed(Note(2), 80);
  handler_.PostAtTime(Note(1), 0);
  // Posted last but expected first, ahead even of the one set for time 0.
  handler_.Post(Note(0));
  ServeUntil(4);
  EXPECT_THAT(order_, ElementsAre(0, 1, 2, 3));
  const auto took = std::chrono::steady_clock::now() - begin;
  EXPECT_GE(took, std::chrono::milliseconds(150));
  EXPECT_LT(took, std::chrono::milliseconds(900));
  handler_.PostDelayed(Note(4), 10);  // its worker had ended
  ServeUntil(5);
  EXPECT_EQ(order_.size(), 5u);
}

}  // namespace
}  // namespace velmo::loom
