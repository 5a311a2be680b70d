/*
 * Names threads by their kernel id, which setpriority on Linux takes like a process, and turns
 * priorities into nice values, where lower gets more.
 */
#include "host/system/thread_priority.h"

#include <sys/resource.h>
#include <unistd.h>

namespace host {

int CurrentThreadNumber() {
  return gettid();
}

void SetThreadPriority(int thread, ThreadPriority priority) {
  const int niceness = priority == ThreadPriority::Lowest    ? 10
                       : priority == ThreadPriority::Highest ? -10
                                                             : 0;
  setpriority(PRIO_PROCESS, static_cast<id_t>(thread), niceness);
}

}  // namespace host
