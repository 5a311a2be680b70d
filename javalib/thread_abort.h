#pragma once

namespace velmo::loom {

/// Ends a worker thread from inside once the program terminates. It stands outside the exceptions
/// so that code which survives every failure lets it through; only the start of a thread catches
/// it.
struct ThreadAbort {};

/// The switch that ends the workers, also those that sleep. It is set once, when the program
/// terminates.
class AbortSwitch {
 public:
  static void Set();
  static bool IsSet();
  /// Raises `ThreadAbort` once the switch is set. The UI thread is never aborted: it has to finish
  /// closing the program.
  static void Check();
  /// Tests only.
  static void Reset();
};

}  // namespace velmo::loom
