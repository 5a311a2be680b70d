/*
 * Copies the static fields of a whole module and writes them back on request. BackupStaticFields
 * and RestoreStaticFields walk the same fields through ForEachField, and the copies are kept by
 * module name, then by class and field name. Restoring without an earlier backup does nothing, and
 * a new backup replaces the old one.
 */
#include <map>
#include <mutex>

#include "framework/app/hosting/application_manager.h"
#include "framework/util/log.h"
#include "framework/util/reflection/type_info.h"

namespace velmo::loom {
namespace {

using FieldName = std::pair<std::string, std::string>;  // of the class, and in it
using Backup = std::map<FieldName, std::any>;

struct Backups {
  std::mutex lock;
  std::map<std::string, Backup, std::less<>> byModule;
};
Backups& TheBackups() {
  static Backups backups;
  return backups;
}

const CodeModule* OrMain(const CodeModule* module) {
  // Can still be null when the main module doesn't load, so each caller checks the result.
  return module ? module : CodeModule::Load(ApplicationManager::MAIN_MODULE);
}

/// Calls `action` for every static field that can change. One that fails does not stop the rest.
template <typename Action>
void ForEachField(const CodeModule& module, Action action) {
  for (const TypeInfo& type : module.Types()) {
    for (const MemberInfo& field : type.Fields()) {
      if (!field.isStatic || field.isConstant) continue;
      // The try sits inside both loops, so a failure costs one field only.
      try {
        action(FieldName(type.FullName(), field.name), field);
      } catch (const std::exception& failure) {
        Log::Info(failure);
      }
    }
  }
}

}  // namespace

bool ApplicationManager::CheckBackupedStaticFields(const CodeModule* module) {
  module = OrMain(module);
  const std::lock_guard guard(TheBackups().lock);
  return module && TheBackups().byModule.contains(module->Name());
}

void ApplicationManager::BackupStaticFields(const CodeModule* module) {
  module = OrMain(module);
  if (!module) return;
  // Lists are copied with their elements; what pointers lead to is shared.
  Backup backup;
  ForEachField(*module, [&](const FieldName& name, const MemberInfo& field) {
    // The value is read before the entry is made, so a field whose read throws leaves no entry
    // behind.
    backup[name] = field.get(nullptr);
  });
  // Taken only once the copy is complete, so no field is read under the lock and others never see
  // a half-filled backup.
  const std::lock_guard guard(TheBackups().lock);
  TheBackups().byModule[module->Name()] = std::move(backup);
}

void ApplicationManager::RestoreStaticFields(const CodeModule* module) {
  module = OrMain(module);
  if (!module) return;
  // Held to the end, because the loop reads the values straight from the stored backup.
  const std::lock_guard guard(TheBackups().lock);
  const auto backup = TheBackups().byModule.find(module->Name());
  if (backup == TheBackups().byModule.end()) return;
  ForEachField(*module, [&](const FieldName& name, const MemberInfo& field) {
    const auto value = backup->second.find(name);
    // A field that could not be read at backup has no entry and keeps its present value.
    if (value != backup->second.end()) field.set(nullptr, value->second);
  });
}

}  // namespace velmo::loom
