#include "framework/online/transport/request_budget.h"

namespace velmo::loom {
namespace {

thread_local RequestBudget::Clock::duration* budget_of_thread = nullptr;

}  // namespace

RequestBudget::RequestBudget(int milliseconds) : left_(std::chrono::milliseconds(milliseconds)) {
  budget_of_thread = &left_;
}

RequestBudget::~RequestBudget() {
  budget_of_thread = nullptr;
}

bool RequestBudget::Spend(Clock::duration waited) {
  if (budget_of_thread) *budget_of_thread -= waited;
  return !IsSpent();
}

bool RequestBudget::IsSpent() {
  return budget_of_thread && *budget_of_thread <= Clock::duration::zero();
}

}  // namespace velmo::loom
