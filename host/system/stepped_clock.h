#pragma once

#include <cstdint>
#include <functional>

namespace host {

/// The time of a stepped run. It stands still until it is advanced, so a run goes as fast as the
/// machine allows and is the same every time. While it is on, both clocks of `System` show it, and
/// workers sleep by it. From any thread.
class SteppedClock {
 public:
  /// The calling thread is the one that steps from here on.
  static void Start();
  /// Sleepers wake, and real time counts again.
  static void Stop();
  static bool IsOn();

  /// Milliseconds since 1970; every process starts on the same day, and a second run
  /// in it goes on from where the first one ended.
  static int64_t Now();
  static void Advance(int64_t millis);

  /// Waits until the time has passed or `is_over` says so, which is asked again at `WakeSleepers`.
  /// Nobody would wake the thread that steps: for it the time passes at once.
  static void Sleep(int64_t millis, const std::function<bool()>& is_over);
  static void WakeSleepers();

  // Workers are counted all the time, so that a step knows whom to wait for.
  static void WorkerStarts();
  static void WorkerEnds();
  static bool AllWorkersSleep();
};

}  // namespace host
