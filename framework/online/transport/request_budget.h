#pragma once

#include <chrono>

namespace velmo::loom {

/// While it lives, the requests of its thread may wait so long for their answers, all of them
/// together, by the clock on the wall: servers don't hurry when the game does. Once that is spent
/// they fail at once, as without a network.
class RequestBudget {
 public:
  using Clock = std::chrono::steady_clock;

  explicit RequestBudget(int milliseconds);
  ~RequestBudget();
  RequestBudget(const RequestBudget&) = delete;
  RequestBudget& operator=(const RequestBudget&) = delete;

  /// False when it is spent. A thread without a budget may wait for ever.
  static bool Spend(Clock::duration waited);
  static bool IsSpent();

 private:
  Clock::duration left_;
};

}  // namespace velmo::loom
