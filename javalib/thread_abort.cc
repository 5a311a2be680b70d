/*
 * Holds the process-wide abort flag that workers poll through `Check`.
 */
#include "javalib/thread_abort.h"

#include <atomic>

#include "javalib/jthread.h"
#include "javalib/ui_thread.h"

namespace velmo::loom {
namespace {

std::atomic<bool> abortAll = false;

}  // namespace

void AbortSwitch::Set() {
  abortAll = true;
  // Woken only after the flag is set, so that a sleeper that checks it finds it.
  JThread::WakeAll();
}
bool AbortSwitch::IsSet() {
  return abortAll;
}
void AbortSwitch::Reset() {
  abortAll = false;
}

void AbortSwitch::Check() {
  if (abortAll && !UiThread::IsCurrent()) throw ThreadAbort();
}

}  // namespace velmo::loom
