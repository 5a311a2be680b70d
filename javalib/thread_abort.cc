#include "javalib/thread_abort.h"

#include <atomic>

#include "javalib/jthread.h"
#include "javalib/ui_thread.h"

namespace velmo::loom {
namespace {

std::atomic<bool> abort_all = false;

}  // namespace

void AbortSwitch::Set() {
  abort_all = true;
  JThread::WakeAll();
}
bool AbortSwitch::IsSet() {
  return abort_all;
}
void AbortSwitch::Reset() {
  abort_all = false;
}

void AbortSwitch::Check() {
  if (abort_all && !UiThread::IsCurrent()) throw ThreadAbort();
}

}  // namespace velmo::loom
