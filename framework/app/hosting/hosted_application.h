#pragma once

#include <atomic>

#include "framework/app/hosting/boot_flags.h"

namespace velmo::loom {

inline namespace util {
class CodeModule;
}

/// Which game runs, and how it was started. Written on the UI thread.
struct HostedApplication {
  static HostedApplication& Get();

  std::atomic<const CodeModule*> module = nullptr;  // none for the root application
  std::atomic<int> argument = 0;
  std::atomic<BootFlags> flags = BootFlags::None;
};

}  // namespace velmo::loom
