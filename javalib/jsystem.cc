/*
 * Passes calls for the clock, the device's model and the program's end on to the host and the
 * runtime.
 */
#include "javalib/jsystem.h"

#include "host/base/text.h"
#include "host/system/system.h"
#include "javalib/jruntime.h"

namespace velmo::loom {

int64_t JSystem::CurrentTimeMillis() {
  return host::System::CurrentTimeMillis();
}

void JSystem::Exit(int status) {
  JRuntime::GetRuntime().Exit(status);
}

std::optional<std::u16string> JSystem::GetProperty(std::u16string_view key) {
  // Keys are compared exactly, so "platform" gives none.
  if (key != u"microedition.platform" && key != u"Platform") return std::nullopt;
  return host::ToUtf16(host::System::Model());
}

}  // namespace velmo::loom
