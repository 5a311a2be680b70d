/*
 * Offers the one runtime object, which passes memory questions on to the plugin.
 */
#include "javalib/jruntime.h"

#include <cstdlib>

#include "javalib/java_plugin.h"

namespace velmo::loom {

JRuntime& JRuntime::GetRuntime() {
  static JRuntime instance;
  return instance;
}

int64_t JRuntime::FreeMemory() const {
  return JavaPlugin::FreeMemory();
}
int64_t JRuntime::TotalMemory() const {
  return JavaPlugin::TotalMemory();
}

void JRuntime::Exit(int status) const {
  // No destructors of static objects and no atexit handlers run.
  std::_Exit(status);
}

}  // namespace velmo::loom
