/*
 * Keeps one list of file names for the whole process, indexed by resource number, and decides
 * where a record's file name comes from. The list doesn't exist until a name is added or a list is
 * set, and IsResource is false until then even for store 1. GetFileName therefore falls back to
 * RecordName in that case. Every access takes the same lock.
 */
#include <mutex>

#include "framework/platform/records/record_store.h"
#include "javalib/exceptions.h"

namespace velmo::loom {
namespace {

std::mutex resourceLock;
std::optional<std::vector<std::u16string>> resourceFiles;

}  // namespace

void RecordStore::SetResourceFiles(std::vector<std::u16string> files) {
  const std::lock_guard guard(resourceLock);
  resourceFiles = std::move(files);
}

int RecordStore::CreateResource(std::u16string_view file) {
  const std::lock_guard guard(resourceLock);
  if (!resourceFiles) resourceFiles.emplace();
  resourceFiles->emplace_back(file);
  return static_cast<int>(resourceFiles->size()) - 1;
}

void RecordStore::RegistResource(int id, std::u16string_view file) {
  if (id < 0) throw OutOfRangeException(u"Resources are numbered from 0.");
  const std::lock_guard guard(resourceLock);
  if (!resourceFiles) resourceFiles.emplace();
  const auto index = static_cast<size_t>(id);
  // Gaps are filled with empty names: id 4 in a list of 2 makes it 5 long, and 2 and 3 read as
  // empty until they are registered.
  if (index >= resourceFiles->size()) resourceFiles->resize(index + 1);
  (*resourceFiles)[index] = file;
}

std::u16string RecordStore::GetResourceFile(int id) {
  const std::lock_guard guard(resourceLock);
  // A negative id becomes a huge index, fails the bounds check and gives an empty name.
  const auto index = static_cast<size_t>(id);
  return resourceFiles && index < resourceFiles->size() ? (*resourceFiles)[index] : u"";
}

bool RecordStore::IsResource() const {
  const std::lock_guard guard(resourceLock);
  return rsId_ == 1 && resourceFiles;
}

std::u16string RecordStore::GetFileName(int rsId, int rcId) {
  if (!RecordStore(rsId, nullptr, std::nullopt).IsResource()) return RecordName(rsId, rcId);
  // IsResource has released the lock by now. A std::mutex can't be taken twice by one thread, so
  // these calls must not be put under a guard here.
  std::u16string name = GetResourceFile(rcId);
  if (!name.empty() && !name.ends_with(u".dat")) name += u".dat";
  return name;
}

}  // namespace velmo::loom
