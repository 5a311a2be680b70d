/*
 * Keeps one process-wide pointer to the hook, atomic and not owned, so its setter manages its
 * lifetime.
 */
#include "javalib/saved_text_hook.h"

#include <atomic>

namespace velmo::loom {
namespace {

std::atomic<SavedTextHook*> theHook = nullptr;

}  // namespace

void SavedTextHook::Set(SavedTextHook* hook) {
  theHook = hook;
}
SavedTextHook* SavedTextHook::Get() {
  return theHook;
}

}  // namespace velmo::loom
