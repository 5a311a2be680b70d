#pragma once

#include <functional>
#include <memory>

#include "host/device/device.h"

namespace velmo::loom {

/// Waits for a long job of the device.
class AsyncThread {
 public:
  /// Starts the job on the UI thread and gives its result; none when the device has no such job.
  static host::OptionalText CallStatic(
      const std::function<std::shared_ptr<host::DeviceWorker>()>& start);
};

}  // namespace velmo::loom
