#include "host/program/mailbox.h"

#include <atomic>
#include <condition_variable>
#include <mutex>
#include <utility>

namespace host {
namespace {

struct State {
  std::mutex lock;
  std::condition_variable arrived;
  std::vector<Mailbox::Message> messages;
  bool work_waits = false;
  std::atomic<bool> frame_ordered = false;
};

State& Now() {
  static auto* state = new State;  // threads may outlive the program's statics
  return *state;
}

}  // namespace

void Mailbox::Send(Message message) {
  const std::lock_guard guard(Now().lock);
  Now().messages.push_back(std::move(message));
}

void Mailbox::ReportWork() {
  {
    const std::lock_guard guard(Now().lock);
    Now().work_waits = true;
  }
  Now().arrived.notify_one();
}

void Mailbox::OrderFrame() {
  Now().frame_ordered = true;
  ReportWork();
}

std::vector<Mailbox::Message> Mailbox::TakeMessages() {
  const std::lock_guard guard(Now().lock);
  return std::exchange(Now().messages, {});
}

void Mailbox::WaitForWork(std::chrono::steady_clock::time_point latest) {
  State& state = Now();
  std::unique_lock guard(state.lock);
  state.arrived.wait_until(guard, latest, [&] { return state.work_waits; });
  state.work_waits = false;
}

bool Mailbox::IsFrameOrdered() {
  return Now().frame_ordered;
}

void Mailbox::BeginFrame() {
  Now().frame_ordered = false;
}

}  // namespace host
