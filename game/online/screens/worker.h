#pragma once

#include <atomic>
#include <exception>
#include <functional>
#include <memory>
#include <string>

namespace game {

/// A screen's job on a thread of its own, which the screen polls in its updates. The job may
/// outlive the screen, so it must own whatever it uses.
class Worker {
 public:
  enum State { THSTATE_NONE, THSTATE_RUN, THSTATE_SUCCESS, THSTATE_FAILURE };

  /// A job fails by raising. One that still runs is left to itself.
  void Start(std::function<void()> job);
  /// What the job wrote can be read once this tells that it has ended.
  State GetState() const { return outcome_ ? outcome_->state.load() : THSTATE_NONE; }
  /// The same, but an end is told only once.
  State TakeState();

  // Of the last job, when it has failed.
  std::exception_ptr GetException() const { return outcome_->exception; }
  /// For the player: what the server or the transport said.
  const std::u16string& GetError() const { return outcome_->error; }

 private:
  struct Outcome {
    std::atomic<State> state = THSTATE_RUN;
    std::exception_ptr exception;
    std::u16string error;
  };
  std::shared_ptr<Outcome> outcome_;
};

}  // namespace game
