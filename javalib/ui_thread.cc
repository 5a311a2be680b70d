/*
 * Routes work to the registered shell, or runs it on the calling thread while there is none.
 */
#include "javalib/ui_thread.h"

#include <atomic>

namespace velmo::loom {
namespace {

std::atomic<UiThread::Shell*> theShell = nullptr;

}  // namespace

void UiThread::SetShell(Shell* shell) {
  theShell = shell;
}

bool UiThread::IsCurrent() {
  // Read once, so the pointer tested is the one used.
  const Shell* shell = theShell;
  return !shell || shell->IsUiThread();
}

void UiThread::Post(std::function<void()> work) {
  if (Shell* shell = theShell) return shell->Post(std::move(work));
  work();
}

}  // namespace velmo::loom
