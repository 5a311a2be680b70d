#include "javalib/saved_text_hook.h"

#include <atomic>

namespace velmo::loom {
namespace {

std::atomic<SavedTextHook*> the_hook = nullptr;

}  // namespace

void SavedTextHook::Set(SavedTextHook* hook) {
  the_hook = hook;
}
SavedTextHook* SavedTextHook::Get() {
  return the_hook;
}

}  // namespace velmo::loom
