#include "framework/io/files/storage.h"

#include <algorithm>
#include <mutex>
#include <utility>

#include "framework/io/files/asset_reader.h"
#include "framework/io/files/storage_folder.h"
#include "framework/platform/plugin/velmo_plugin.h"
#include "framework/settings/config.h"
#include "framework/settings/run_state.h"
#include "framework/util/exceptions.h"
#include "host/base/text.h"
#include "host/files/files.h"
#include "host/system/system.h"

namespace velmo::loom {
namespace {

/// The files held in memory, in the order in which they came.
class Heap {
 public:
  std::optional<Bytes> Read(std::u16string_view name) {
    const std::lock_guard guard(lock_);
    const auto file = Find(name);
    return file == files_.end() ? std::nullopt : std::optional(file->second);
  }
  void Write(std::u16string_view name, std::span<const uint8_t> data) {
    const std::lock_guard guard(lock_);
    const auto file = Find(name);
    if (file == files_.end()) {
      files_.emplace_back(name, Bytes(data.begin(), data.end()));
    } else {
      file->second.assign(data.begin(), data.end());
    }
  }
  void Delete(std::u16string_view name) {
    const std::lock_guard guard(lock_);
    if (const auto file = Find(name); file != files_.end()) files_.erase(file);
  }
  std::vector<std::u16string> Names() {
    const std::lock_guard guard(lock_);
    std::vector<std::u16string> names;
    for (const auto& [name, data] : files_) names.push_back(name);
    return names;
  }

 private:
  using Files = std::vector<std::pair<std::u16string, Bytes>>;
  Files::iterator Find(std::u16string_view name) {
    return std::ranges::find(files_, name, &Files::value_type::first);
  }

  std::mutex lock_;
  Files files_;
};

Heap& TheHeap() {
  static auto* heap = new Heap;
  return *heap;
}

/// Does `work` on the device's files. What the system refuses, the player may be able to allow.
template <typename Work>
auto WithFiles(Work work) {
  try {
    return work();
  } catch (const AccessDeniedException& refusal) {
    throw NotPermitException(NotPermitException::PermissionType::Storage, refusal.Message(),
                             std::current_exception());
  }
}

void AddFilesBelow(const std::string& folder, const std::string& prefix,
                   std::vector<std::u16string>& names) {
  for (const std::string& name : host::ListFiles(folder)) {
    names.push_back(host::ToUtf16(prefix + name));
  }
  for (const std::string& name : host::ListFolders(folder)) {
    try {
      AddFilesBelow(folder + "/" + name, prefix + name + "/", names);
    } catch (const AccessDeniedException&) {
      continue;  // none of ours, such as the lost+found of a disk that holds only these files
    }
  }
}

bool IsFolderName(const std::string& path) {
  return path.ends_with('/');
}

}  // namespace

std::u16string Storage::GetFolder(int media) {
  if (media != MEDIA_DATAFOLDER && media != MEDIA_RECORDSTORE) return u"";
  const int64_t user = Config::MULTI_USER_ENABLE ? VelmoPlugin::GetSerialNumberForUser() : 0;
  // This program runs on desktops, whatever its settings say of the device that it shows.
  std::u16string folder = StorageBase(Platforms::x86, RunState::GetDataPath(), user);
  if (!folder.ends_with(u'/')) folder += u'/';
  return folder + (media == MEDIA_RECORDSTORE ? u"rs" : u"files");
}

std::shared_ptr<Storage> Storage::Open(int media, bool /*security*/,
                                       std::u16string_view assemblyName) {
  if (media < MEDIA_DATAFOLDER || media > MEDIA_RECORDSTORE) return nullptr;
  if (media == MEDIA_HEAP && !Config::USE_HEAP_STORAGE) throw IOException(u"media not found");
  std::u16string folder = GetFolder(media);
  if (!folder.empty()) {
    std::u16string root(assemblyName.empty() ? Config::ROOT_FOLDER : assemblyName);
    std::erase(root, u'/');
    if (!root.empty() && !host::StaysBelow(host::ToUtf8(root))) {
      throw ArgumentException(u"No folder can be called " + root);
    }
    folder += u'/' + root;
  }
  return std::shared_ptr<Storage>(new Storage(media, std::move(folder)));
}

std::optional<Bytes> Storage::Read(int media, bool security, std::u16string_view filename) {
  const std::shared_ptr<Storage> storage = Open(media, security);
  return storage ? storage->Read(filename) : std::nullopt;
}

void Storage::Write(int media, bool security, std::u16string_view filename,
                    std::span<const uint8_t> data) {
  if (const auto storage = Open(media, security)) storage->Write(filename, data);
}

bool Storage::Exists(int media, std::u16string_view filename) {
  const std::shared_ptr<Storage> storage = Open(media, false);
  return storage && storage->Exists(filename);
}

void Storage::Delete(int media, std::u16string_view filename) {
  if (const auto storage = Open(media, false)) storage->Delete(filename);
}

std::optional<Bytes> Storage::Read(std::u16string_view filename) const {
  if (closed_) return std::nullopt;
  const std::u16string name = Config::ConvertExtension(filename);
  if (media_ == MEDIA_HEAP) return TheHeap().Read(name);
  if (media_ == MEDIA_RESOURCE) return AssetReader::GetData(name);
  const std::optional<std::string> path = PathOf(name);
  if (!path || IsFolderName(*path)) return std::nullopt;
  return WithFiles([&path] { return host::ReadFile(*path); });
}

void Storage::Write(std::u16string_view filename, std::span<const uint8_t> data) {
  const std::u16string name = Config::ConvertExtension(filename);
  if (media_ == MEDIA_RESOURCE) return;
  if (media_ == MEDIA_HEAP) return CheckOpen(), TheHeap().Write(name, data);
  const std::string path = PathToChange(name);
  // A replay plays the same saved games again and again.
  if (RunState::ReplayMode != ReplayModes::None) return;
  WithFiles([&path, data] {
    host::CreateFolder(path.substr(0, path.rfind('/')), host::System::DataFolder());
    if (!IsFolderName(path)) host::WriteFile(path, data);
  });
}

bool Storage::Exists(std::u16string_view filename) const {
  if (closed_) return false;
  const std::u16string name = Config::ConvertExtension(filename);
  if (media_ == MEDIA_HEAP) return TheHeap().Read(name).has_value();
  if (media_ == MEDIA_RESOURCE) return AssetReader::Exist(name);
  const std::optional<std::string> path = PathOf(name);
  return path && WithFiles([&path] {
           return IsFolderName(*path) ? host::FolderExists(*path) : host::FileExists(*path);
         });
}

void Storage::Delete(std::u16string_view filename) {
  const std::u16string name = Config::ConvertExtension(filename);
  if (media_ == MEDIA_RESOURCE) return;
  if (media_ == MEDIA_HEAP) return CheckOpen(), TheHeap().Delete(name);
  const std::string path = PathToChange(name);
  WithFiles([&path] {
    if (IsFolderName(path)) {
      host::DeleteFolder(path);
    } else {
      host::DeleteFile(path);
    }
  });
}

int Storage::GetSize(std::u16string_view filename) const {
  if (!closed_ && (media_ == MEDIA_DATAFOLDER || media_ == MEDIA_RECORDSTORE)) {
    const std::optional<std::string> path = PathOf(Config::ConvertExtension(filename));
    return path ? static_cast<int>(WithFiles([&path] { return host::FileSize(*path); })) : -1;
  }
  const std::optional<Bytes> data = Read(filename);
  return data ? static_cast<int>(data->size()) : -1;
}

std::vector<std::u16string> Storage::GetFiles() const {
  std::vector<std::u16string> names;
  if (closed_ || media_ == MEDIA_RESOURCE) return names;
  if (media_ == MEDIA_HEAP) return TheHeap().Names();
  WithFiles([this, &names] { AddFilesBelow(host::ToUtf8(folder_), "", names); });
  return names;
}

void Storage::Close() {
  closed_ = true;
}

bool Storage::_filenameCheck(std::u16string_view filename) {
  const size_t dot = filename.rfind(u'.');
  const std::u16string_view name = filename.substr(0, dot);
  const size_t extension = dot == filename.npos ? 0 : filename.size() - dot - 1;
  return !name.empty() && name.size() <= FILENAME_MAX_LENGTH && extension <= FILEEXT_MAX;
}

void Storage::CheckOpen() const {
  if (closed_) throw InvalidOperationException(u"The storage is closed.");
}

std::optional<std::string> Storage::PathOf(std::u16string_view name) const {
  const std::string below = host::ToUtf8(name);
  if (!host::StaysBelow(below)) return std::nullopt;
  std::string folder = host::ToUtf8(folder_);
  folder.erase(folder.find_last_not_of('/') + 1);
  return folder + "/" + below;
}

std::string Storage::PathToChange(std::u16string_view name) const {
  CheckOpen();
  if (const std::optional<std::string> path = PathOf(name)) return *path;
  throw ArgumentException(u"Only files below the storage's own folder can be changed, not \"" +
                          std::u16string(name) + u"\".");
}

}  // namespace velmo::loom
