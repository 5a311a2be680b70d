#pragma once

namespace velmo::loom {

/// While it lives, the requests of its thread may wait so long for their answers, all of them
/// together. Once that is spent they fail at once, as without a network.
class RequestBudget {
 public:
  explicit RequestBudget(int milliseconds);
  ~RequestBudget();
  RequestBudget(const RequestBudget&) = delete;
  RequestBudget& operator=(const RequestBudget&) = delete;

  /// False when it is spent. A thread without a budget may wait for ever.
  static bool Spend(int milliseconds);
  static bool IsSpent();

 private:
  int left_;
};

}  // namespace velmo::loom
