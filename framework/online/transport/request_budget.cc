#include "framework/online/transport/request_budget.h"

namespace velmo::loom {
namespace {

thread_local int* budget_of_thread = nullptr;

}  // namespace

RequestBudget::RequestBudget(int milliseconds) : left_(milliseconds) {
  budget_of_thread = &left_;
}

RequestBudget::~RequestBudget() {
  budget_of_thread = nullptr;
}

bool RequestBudget::Spend(int milliseconds) {
  if (budget_of_thread) *budget_of_thread -= milliseconds;
  return !IsSpent();
}

bool RequestBudget::IsSpent() {
  return budget_of_thread && *budget_of_thread <= 0;
}

}  // namespace velmo::loom
