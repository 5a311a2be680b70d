/*
 * Answers for the application registered in `running_`, or neutrally when there is none.
 */
#include "framework/settings/run_state.h"

#include "host/base/text.h"
#include "host/system/system.h"
#include "javalib/ui_thread.h"

namespace velmo::loom {

int RunState::TotalFrames() {
  const RunState* run = running_;
  return run ? run->totalFrames_.load() : 0;
}

bool RunState::IsPainting() {
  const RunState* run = running_;
  return run && run->rendering_;
}

bool RunState::RunOnUpdate(std::function<void()> work) {
  RunState* run = running_;
  // During an update, work from another thread is still queued; only the UI thread may run it at
  // once, inside the step.
  if (!run || (run->updating_ && UiThread::IsCurrent())) {
    work();
    return true;
  }
  run->RunOnNextUpdate(std::move(work));
  return false;
}

std::u16string RunState::GetDataPath() {
  return host::ToUtf16(host::System::DataFolder());
}

}  // namespace velmo::loom
