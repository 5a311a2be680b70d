#pragma once

namespace velmo::loom {

/// For developers: what one picture was drawn with, when `Log` was asked to record it.
class DrawLog {
 public:
  /// Writes what was recorded to the log, once.
  static void Report();
};

}  // namespace velmo::loom
