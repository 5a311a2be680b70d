/*
 * Holds the switch between files and preferences and moves records from one to the other. Each
 * direction runs just when its target is the place in use, so SetPreferenceMode has to come first.
 * Both write the copy before they remove the source, and both let a record already at the target
 * win.
 */
#include <atomic>

#include "framework/io/files/storage.h"
#include "framework/io/record_number.h"
#include "framework/platform/plugin/velmo_plugin.h"
#include "framework/platform/records/record_store.h"
#include "framework/settings/config.h"
#include "framework/util/log.h"

namespace velmo::loom {
namespace {

std::atomic<bool> usePreference = false;

// One digit for the store and three for the record, as in "0007"; a key such as "12" is skipped.
constexpr size_t kShortestName = 4;  // other numbers among the preferences are no records

/// Calls `move` with the name and number of each record among `names`; one that fails is left.
template <typename Move>
void ForEachRecord(const std::vector<std::u16string>& names, Move move) {
  for (const std::u16string& name : names) {
    const std::optional<int32_t> number = ParseRecordNumber(name);
    if (!number || name.size() < kShortestName) continue;
    // Caught for each record, so that one failure doesn't keep the rest from moving.
    try {
      move(name, *number);
    } catch (const std::exception& e) {
      Log::Info(u"The record " + name + u" stays where it is", e);
    }
  }
}

}  // namespace

void RecordStore::SetPreferenceMode(bool use) {
  // Ignored in the editor and on platforms other than Android, where files stay in use.
  if (Config::APPLI_TYPE == Config::APPLITYPE_ANDROID && !Config::LOOM_EDITOR) usePreference = use;
}

bool RecordStore::UsesPreferences() {
  return usePreference;
}

void RecordStore::PreferencesToFile() {
  if (usePreference) return;
  const std::shared_ptr<Storage> storage = RootStorage();
  ForEachRecord(
      VelmoPlugin::GetPreferenceKeys(), [&storage](const std::u16string& key, int number) {
        const Bytes stored = VelmoPlugin::GetPreference(key).value_or(Bytes());
        // Splits the number and builds the name anew, so the file is called what RecordName will
        // look for.
        const std::u16string name = RecordName(number / RECORDS_A_STORE, number % RECORDS_A_STORE);
        if (!stored.empty() && !storage->Exists(name)) storage->Write(name, stored);
        // The last copy of a save goes only once the file is there.
        if (stored.empty() || storage->Exists(name)) VelmoPlugin::RemovePreference(key);
      });
}

void RecordStore::FileToPreferences() {
  if (!usePreference) return;
  const std::shared_ptr<Storage> storage = RootStorage();
  ForEachRecord(storage->GetFiles(), [&storage](const std::u16string& file, int number) {
    const Bytes stored = storage->Read(file).value_or(Bytes());
    const std::u16string name = RecordName(number / RECORDS_A_STORE, number % RECORDS_A_STORE);
    if (!stored.empty() && !VelmoPlugin::GetPreference(name)) {
      VelmoPlugin::PutPreference(name, stored);
    }
    // Asks the preferences again instead of relying on the write; the file stays if the entry
    // isn't found. Empty files are deleted without a copy.
    if (stored.empty() || VelmoPlugin::GetPreference(name)) storage->Delete(file);
  });
}

}  // namespace velmo::loom
