/*
 * Fills a manager from an archive in two halves: LoadReady reads the list files and counts their
 * lines for the progress, and LoadStart makes the objects through an ArchiveLoader. The Load forms
 * open their source as a JarInflater and run both halves on it. A caller who runs the halves
 * separately may replace a list between them with SetLoadFileList.
 */
#include <utility>

#include "framework/io/files/jar_inflater.h"
#include "framework/platform/records/record_store.h"
#include "framework/resources/archive_loader.h"
#include "framework/resources/resource_list.h"
#include "framework/resources/resource_manager.h"
#include "framework/settings/config.h"
#include "framework/util/text/file_names.h"

namespace velmo::loom {

void ResourceManager::Load(JarInflater& jar) {
  // These sources are no record, so numbers left by an earlier Load from the record store must go.
  rsId_ = rcId_ = -1;
  LoadReady(jar);
  LoadStart(jar);
}

void ResourceManager::Load(Bytes data) {
  JarInflater jar(std::move(data));
  Load(jar);
}

void ResourceManager::Load(std::u16string_view directory) {
  JarInflater jar(WithoutExtension(directory));
  Load(jar);
}

void ResourceManager::Load(int rsId, int rcId) {
  JarInflater jar(RecordStore::ReadRecord(rsId, rcId));
  rsId_ = rsId;
  rcId_ = rcId;
  // Both halves are called directly, since Load(jar) would set the record numbers back to -1.
  LoadReady(jar);
  LoadStart(jar);
}

void ResourceManager::Load(const ProgramModule& module, std::u16string_view name) {
  JarInflater jar(module, name);
  Load(jar);
}

void ResourceManager::LoadReady(Bytes data) {
  JarInflater jar(std::move(data));
  LoadReady(jar);
}

void ResourceManager::LoadStart(Bytes data) {
  JarInflater jar(std::move(data));
  LoadStart(jar);
}

void ResourceManager::LoadReady(JarInflater& jar) {
  // After a finished load the lists stay, and a further archive is loaded against them.
  if (loaded_) return;
  Dispose(false);
  if (!jar.GetDirectory().empty()) {
    directory_ = u"Data/" + Config::ROOT_FOLDER + jar.GetDirectory();
    // A folder name that the caller has set takes precedence.
    if (folderName_.empty()) SetFolderName(jar.GetDirectory());
  }
  for (size_t i = 0; i < list_.size(); ++i) {
    if (listFile_[i].empty()) continue;
    list_[i] = resource_list::Read(jar, listFile_[i]);
    loadNum_ += static_cast<int>(list_[i].size());
  }
}

void ResourceManager::SetLoadFileList(ListType type, std::span<const std::u16string> list) {
  // Corrects the progress total by the difference, and so must run before the old list is cleared:
  // 4 lines in place of 10 take 6 off.
  loadNum_ += static_cast<int>(list.size()) - static_cast<int>(list_[type].size());
  list_[type].clear();
  for (const std::u16string& line : list) list_[type].push_back(resource_list::Trim(line));
}

void ResourceManager::LoadStart(JarInflater& jar) {
  List();
  ArchiveLoader loader(*this, jar);
  loader.MakeObjects();
  loader.LoadOptionFiles();
  loader.FillAtlases();
  // Set last: if a first load throws on the way, the next LoadReady starts afresh.
  loaded_ = true;
}

}  // namespace velmo::loom
