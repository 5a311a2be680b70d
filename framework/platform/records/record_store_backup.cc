/*
 * Keeps one spare copy of a record's file beside it, under a name derived from its own. The bytes
 * are copied as stored, neither unscrambled nor checked. All three operations answer false while
 * records live in preferences or on other platforms than Android and iPhone.
 */
#include "framework/io/files/storage.h"
#include "framework/platform/records/record_store.h"
#include "framework/settings/config.h"

namespace velmo::loom {
namespace {

std::u16string GetBackupFileName(std::u16string name) {
  // Goes in before the last dot: "a.dat" becomes "a_backup.dat". Without a dot rfind gives npos,
  // and the smaller value, the size, puts it at the end.
  return name.insert(std::min(name.rfind(u'.'), name.size()), u"_backup");
}

/// Copies a stored file as it is. False when there is nothing to copy.
bool Copy(Storage& storage, std::u16string_view from, std::u16string_view to) {
  const std::optional<Bytes> stored = storage.Read(from);
  // An empty source is refused, so it can't replace a good copy.
  if (!stored || stored->empty()) return false;
  storage.Write(to, *stored);
  return true;
}

bool IsSupportsBackup() {
  return Config::APPLI_TYPE == Config::APPLITYPE_ANDROID ||
         Config::APPLI_TYPE == Config::APPLITYPE_IPHONE;
}

}  // namespace

bool RecordStore::Backup(int rsId, int rcId) {
  if (UsesPreferences() || !IsSupportsBackup()) return false;
  const std::u16string name = GetFileName(rsId, rcId);
  return Copy(*RootStorage(), name, GetBackupFileName(name));
}

bool RecordStore::Restore(int rsId, int rcId) {
  if (!ExistBackup(rsId, rcId)) return false;
  const std::u16string name = GetFileName(rsId, rcId);
  if (!Copy(*RootStorage(), GetBackupFileName(name), name)) return false;
  // The backup goes last: if writing the record throws, it is still there.
  RootStorage()->Delete(GetBackupFileName(name));
  return true;
}

bool RecordStore::ExistBackup(int rsId, int rcId) {
  return !UsesPreferences() && IsSupportsBackup() &&
         RootStorage()->Exists(GetBackupFileName(GetFileName(rsId, rcId)));
}

}  // namespace velmo::loom
