#include "javalib/ui_thread.h"

#include <atomic>

namespace velmo::loom {
namespace {

std::atomic<UiThread::Shell*> the_shell = nullptr;

}  // namespace

void UiThread::SetShell(Shell* shell) {
  the_shell = shell;
}

bool UiThread::IsCurrent() {
  const Shell* shell = the_shell;
  return !shell || shell->IsUiThread();
}

void UiThread::Post(std::function<void()> work) {
  if (Shell* shell = the_shell) return shell->Post(std::move(work));
  work();
}

}  // namespace velmo::loom
