#include <mutex>

#include "framework/platform/records/record_store.h"
#include "javalib/exceptions.h"

namespace velmo::loom {
namespace {

std::mutex resource_lock;
std::optional<std::vector<std::u16string>> resource_files;

}  // namespace

void RecordStore::SetResourceFiles(std::vector<std::u16string> files) {
  const std::lock_guard guard(resource_lock);
  resource_files = std::move(files);
}

int RecordStore::CreateResource(std::u16string_view file) {
  const std::lock_guard guard(resource_lock);
  if (!resource_files) resource_files.emplace();
  resource_files->emplace_back(file);
  return static_cast<int>(resource_files->size()) - 1;
}

void RecordStore::RegistResource(int id, std::u16string_view file) {
  if (id < 0) throw OutOfRangeException(u"Resources are numbered from 0.");
  const std::lock_guard guard(resource_lock);
  if (!resource_files) resource_files.emplace();
  const auto index = static_cast<size_t>(id);
  if (index >= resource_files->size()) resource_files->resize(index + 1);
  (*resource_files)[index] = file;
}

std::u16string RecordStore::GetResourceFile(int id) {
  const std::lock_guard guard(resource_lock);
  const auto index = static_cast<size_t>(id);
  return resource_files && index < resource_files->size() ? (*resource_files)[index] : u"";
}

bool RecordStore::IsResource() const {
  const std::lock_guard guard(resource_lock);
  return rsId_ == 1 && resource_files;
}

std::u16string RecordStore::GetFileName(int rsId, int rcId) {
  if (!RecordStore(rsId, nullptr, std::nullopt).IsResource()) return RecordName(rsId, rcId);
  std::u16string name = GetResourceFile(rcId);
  if (!name.empty() && !name.ends_with(u".dat")) name += u".dat";
  return name;
}

}  // namespace velmo::loom
