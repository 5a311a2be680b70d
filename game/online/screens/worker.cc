/*
 * Runs a job on a new thread and keeps its end in an outcome that both sides share.
 */
#include "game/online/screens/worker.h"

#include "framework/util/log.h"
#include "game/state/outreach.h"
#include "javalib/exceptions.h"
#include "javalib/jthread.h"

namespace game {

void Worker::Start(std::function<void()> job) {
  // A fresh outcome for each job, so an older one that still runs writes only to its own.
  outcome_ = std::make_shared<Outcome>();
  JThread([outcome = outcome_, job = std::move(job)] {
    try {
      job();
      outcome->state = THSTATE_SUCCESS;
    } catch (const std::exception& failure) {
      Log::Info(Describe(failure));
      outcome->exception = std::current_exception();
      outcome->error = Outreach::GetHttpErrorText();
      // Set last: whoever reads this atomic state can then also read the exception and the error.
      outcome->state = THSTATE_FAILURE;
    }
  }).Start();
}

Worker::State Worker::TakeState() {
  const State state = GetState();
  if (state == THSTATE_SUCCESS || state == THSTATE_FAILURE) outcome_->state = THSTATE_NONE;
  return state;
}

}  // namespace game
