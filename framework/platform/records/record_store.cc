/*
 * Keeps numbered records either as files in a Storage or as preferences of the device, whichever
 * UsesPreferences says at the moment of the call. Public methods build the payload format, and
 * ReadStored, WriteStored and DeleteStored pick the place. Writing puts a checksum before the
 * payload and scrambles both; reading undoes this in reverse and compares. A store that stands for
 * packaged archives is sorted out first, as it can't be changed and its data carries no checksum.
 */
#include "framework/platform/records/record_store.h"

#include <algorithm>
#include <array>
#include <atomic>
#include <mutex>

#include "framework/io/codecs/crc64.h"
#include "framework/io/codecs/encode_util.h"
#include "framework/io/codecs/encrypter.h"
#include "framework/io/files/storage.h"
#include "framework/io/record_number.h"
#include "framework/platform/plugin/velmo_plugin.h"
#include "framework/util/exceptions.h"
#include "framework/util/text/file_names.h"
#include "framework/util/text/string_util.h"
#include "javalib/numbers.h"

namespace velmo::loom {
namespace {

// Guards the pointer below, not the storage behind it.
std::mutex rootLock;
std::shared_ptr<Storage> rootStorage;

std::atomic<RecordStoreListener*> writeListener = nullptr;

}  // namespace

RecordStore::RecordStore(int rsId, std::shared_ptr<Storage> storage,
                         std::optional<Bytes> encryptionKey)
    : rsId_(rsId), storage_(std::move(storage)), encryptionKey_(std::move(encryptionKey)) {}

bool RecordStore::Setup() {
  // Opened before the lock is taken, so other threads aren't held up, and a throw leaves the
  // former folder in use. Stores opened earlier keep that one through their own shared pointer.
  std::shared_ptr<Storage> opened = Storage::Open(Storage::MEDIA_RECORDSTORE, true);
  const std::lock_guard guard(rootLock);
  rootStorage = std::move(opened);
  return true;
}

std::shared_ptr<Storage> RecordStore::RootStorage() {
  {
    const std::lock_guard guard(rootLock);
    if (rootStorage) return rootStorage;
  }
  // The guard has to be gone by now: Setup takes the same mutex, which isn't recursive. Two
  // threads may both get here; the later one's storage stays.
  Setup();
  return RootStorage();
}

RecordStore RecordStore::OpenRecordStore(int rsId) {
  return OpenRecordStore(rsId, {}, std::nullopt);
}

RecordStore RecordStore::OpenRecordStore(int rsId, std::u16string_view assemblyName,
                                         std::optional<Bytes> encryptionKey) {
  RecordStore store(rsId,
                    assemblyName.empty()
                        ? RootStorage()
                        : Storage::Open(Storage::MEDIA_RECORDSTORE, true, assemblyName),
                    std::move(encryptionKey));
  store.OfferTestData();
  return store;
}

void RecordStore::WriteRecord(int rsId, int rcId, std::span<const uint8_t> data) {
  OpenRecordStore(rsId).WriteRecord(rcId, data);
}

Bytes RecordStore::ReadRecord(int rsId, int rcId) {
  return OpenRecordStore(rsId).ReadRecord(rcId);
}

// The store's number and then the record's, padded with zeros to three digits: store 0, record 7
// gives "0007", and store 2, record 15 gives "2015".
std::u16string RecordStore::RecordName(int rsId, int rcId) {
  return JInteger::ToString(rsId) + StringUtil::FormatString(rcId, 3, u'0');
}

// Gives the highest number plus one, not a tally: with records 0 and 4 alone the answer is 5.
// Names that don't parse as numbers are passed over.
int RecordStore::GetNumRecords() const {
  if (IsResource()) return 0;
  int count = 0;
  for (const std::u16string& name :
       UsesPreferences() ? VelmoPlugin::GetPreferenceKeys() : storage_->GetFiles()) {
    // The first character tells the store, so one digit is compared.
    if (!name.starts_with(static_cast<char16_t>(u'0' + rsId_))) continue;
    // Without a slash rfind gives npos, and adding 1 wraps to 0, so the whole name is kept.
    const std::u16string_view file = std::u16string_view(name).substr(name.rfind(u'/') + 1);
    const std::optional<int32_t> number = ParseRecordNumber(WithoutExtension(file));
    if (number) count = std::max(count, *number % RECORDS_A_STORE + 1);
  }
  return count;
}

bool RecordStore::ExistRecord(int rcId) const {
  if (IsResource()) return true;
  const std::u16string name = RecordName(rsId_, rcId);
  if (!UsesPreferences()) return storage_->Exists(name);
  const std::vector<std::u16string> keys = VelmoPlugin::GetPreferenceKeys();
  return std::ranges::find(keys, name) != keys.end();
}

int RecordStore::AddRecord(int /*size*/) {
  if (IsResource()) return -1;
  // Goes on after the highest record; gaps below it aren't filled.
  const int rcId = GetNumRecords();
  WriteStored(rcId, {});
  return rcId;
}

int RecordStore::AddRecord(std::span<const uint8_t> data) {
  if (IsResource()) return -1;
  // Takes the number with an empty entry first, then overwrites that with the data.
  const int rcId = AddRecord();
  WriteRecord(rcId, data);
  return rcId;
}

void RecordStore::WriteRecord(int rcId, std::span<const uint8_t> data) {
  if (IsResource()) return;
  // A payload of 3 bytes takes 11: 8 of checksum, then the 3. The checksum covers the plain
  // payload, so it must be computed before scrambling.
  Bytes stored(CRC_SIZE + data.size());
  EncodeUtil::LongToByteAry(CRC64::GetValue(data), stored, true);
  std::ranges::copy(data, stored.begin() + CRC_SIZE);
  encryptionKey_ ? Encrypter::Encode(stored, *encryptionKey_) : Encrypter::Encode(stored);
  WriteStored(rcId, stored);
}

Bytes RecordStore::ReadRecord(int rcId) const {
  std::optional<Bytes> stored = ReadStored(rcId);
  // An empty entry, as AddRecord leaves it, has no checksum and reads as an empty record. Archives
  // are handed out as they are.
  if (!stored || stored->empty() || IsResource()) return std::move(stored).value_or(Bytes());
  // Anything shorter can't hold a checksum, and the copy below would read past its end.
  if (stored->size() < CRC_SIZE) throw IllegalFileException();
  encryptionKey_ ? Encrypter::Decode(*stored, *encryptionKey_) : Encrypter::Decode(*stored);
  std::array<uint8_t, CRC_SIZE> checksum;
  // The checksum is saved before it is cut off, as the comparison needs the payload alone.
  std::copy_n(stored->begin(), CRC_SIZE, checksum.begin());
  stored->erase(stored->begin(), stored->begin() + CRC_SIZE);
  if (CRC64::GetValue(*stored) != EncodeUtil::ByteAryToLong(checksum, true)) {
    throw IllegalFileException();
  }
  return *std::move(stored);
}

void RecordStore::RemoveLastRecord() {
  // For packaged archives the count is 0, so nothing is deleted.
  if (const int count = GetNumRecords(); count > 0) DeleteStored(count - 1);
}

void RecordStore::RemoveAllRecord() {
  if (IsResource()) return;
  // The store's own number plays no part here: every key or file listed goes, whichever store it
  // belongs to.
  if (UsesPreferences()) {
    for (const std::u16string& key : VelmoPlugin::GetPreferenceKeys()) {
      VelmoPlugin::RemovePreference(key);
    }
  } else {
    for (const std::u16string& name : storage_->GetFiles()) storage_->Delete(name);
  }
}

int RecordStore::GetRecordSize(int rcId) const {
  if (IsResource()) return 0;
  if (!UsesPreferences()) return storage_->GetSize(RecordName(rsId_, rcId));
  // Preferences are asked for the whole value just to learn its length.
  const std::optional<Bytes> stored = ReadStored(rcId);
  return stored ? static_cast<int>(stored->size()) : -1;
}

void RecordStore::SetListener(RecordStoreListener* listener) {
  writeListener = listener;
}

std::optional<Bytes> RecordStore::ReadStored(int rcId) const {
  if (IsResource()) {
    return Storage::Read(Storage::MEDIA_RESOURCE, false, GetFileName(rsId_, rcId));
  }
  const std::u16string name = RecordName(rsId_, rcId);
  return UsesPreferences() ? VelmoPlugin::GetPreference(name) : storage_->Read(name);
}

// Doesn't test for packaged archives itself; callers must have turned those away.
void RecordStore::WriteStored(int rcId, std::span<const uint8_t> stored) {
  const std::u16string name = RecordName(rsId_, rcId);
  UsesPreferences() ? VelmoPlugin::PutPreference(name, stored) : storage_->Write(name, stored);
}

void RecordStore::DeleteStored(int rcId) {
  const std::u16string name = RecordName(rsId_, rcId);
  UsesPreferences() ? VelmoPlugin::RemovePreference(name) : storage_->Delete(name);
}

}  // namespace velmo::loom
