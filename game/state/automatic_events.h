#pragma once

namespace game {

/// The events that start by themselves. Every tick looks for one that is due, and few events have
/// terms at all, so those are listed once when a game begins. UI thread only.
class AutomaticEvents {
 public:
  /// From the table as it is now.
  static void Collect();
  /// Queues the one with the lowest number whose terms hold, and no more.
  static void StartFirstDue();
};

}  // namespace game
