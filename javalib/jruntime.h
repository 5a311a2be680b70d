#pragma once

#include <cstdint>

namespace velmo::loom {

class JRuntime {
 public:
  static JRuntime& GetRuntime();

  /// Bytes of the program's heap: those not in use, and all.
  int64_t FreeMemory() const;
  int64_t TotalMemory() const;
  /// Kept for its callers; memory is given back at once here.
  void Gc() const {}
  /// Ends the process at once.
  [[noreturn]] void Exit(int status) const;

 private:
  JRuntime() = default;
};

}  // namespace velmo::loom
