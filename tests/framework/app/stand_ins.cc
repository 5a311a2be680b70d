// What the application calls of parts that are still being written. Delete each once it exists: it
// would hide the real one from these tests.
#include "framework/forms/form_manager_base.h"
#include "framework/input/surface/action_replay.h"

#define UNTIL_IT_EXISTS __attribute__((weak))

namespace velmo::loom {

UNTIL_IT_EXISTS void FormManagerBase::ProcessEvent(AppEventType, std::vector<std::u16string>) {}
UNTIL_IT_EXISTS ActionReplay::Modes ActionReplay::Mode() {
  return Modes::None;
}
UNTIL_IT_EXISTS void ActionReplay::Create() {}
UNTIL_IT_EXISTS void ActionReplay::Init() {}
UNTIL_IT_EXISTS void ActionReplay::Restore() {}

}  // namespace velmo::loom
