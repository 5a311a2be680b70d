/*
 * Gives a thread a shared allowance of waiting time: the living object publishes its remainder
 * through a thread-local pointer, and the static methods charge and test it there.
 */
#include "framework/online/transport/request_budget.h"

namespace velmo::loom {
namespace {

thread_local RequestBudget::Clock::duration* budgetOfThread = nullptr;

}  // namespace

RequestBudget::RequestBudget(int milliseconds) : left_(std::chrono::milliseconds(milliseconds)) {
  budgetOfThread = &left_;
}

RequestBudget::~RequestBudget() {
  budgetOfThread = nullptr;
}

bool RequestBudget::Spend(Clock::duration waited) {
  // The remainder may fall below zero, which counts as spent too.
  if (budgetOfThread) *budgetOfThread -= waited;
  return !IsSpent();
}

bool RequestBudget::IsSpent() {
  return budgetOfThread && *budgetOfThread <= Clock::duration::zero();
}

}  // namespace velmo::loom
