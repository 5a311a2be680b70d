#pragma once

namespace host {

enum class ThreadPriority { Lowest, Normal, Highest };

/// The number by which the system knows the calling thread.
int CurrentThreadNumber();

/// Sets how much a thread gets of the processor when others want it too. Without special rights the
/// system lets threads only step back; then this changes nothing.
void SetThreadPriority(int thread, ThreadPriority priority);

}  // namespace host
