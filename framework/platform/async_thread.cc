/*
 * Polls a device job until it ends: starts it on the UI thread, asks there whether it still runs
 * while the caller's thread sleeps briefly in between, then fetches the result.
 */
#include "framework/platform/async_thread.h"

#include "framework/platform/device_call.h"
#include "javalib/jthread.h"

namespace velmo::loom {

host::OptionalText AsyncThread::CallStatic(
    const std::function<std::shared_ptr<host::DeviceWorker>()>& start) {
  if (!IsOnDevice()) return std::nullopt;
  const std::shared_ptr<host::DeviceWorker> worker = UiThread::Run(start);
  if (!worker) return std::nullopt;
  while (UiThread::Run([worker] { return worker->IsRunning(); })) JThread::Sleep(1);
  return UiThread::Run([worker] { return worker->GetResult(); });
}

}  // namespace velmo::loom
