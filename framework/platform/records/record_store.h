#pragma once

#include <cstdint>
#include <exception>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "javalib/bytes.h"

namespace velmo::loom {

class DataOutputStream;
class Storage;

/// What the game would do about a record that can't be written. Nothing calls it: a failed write
/// reaches the one who saves.
class RecordStoreListener {
 public:
  virtual ~RecordStoreListener() = default;
  virtual bool OnWriteRecordError(DataOutputStream& dos, std::exception_ptr err) = 0;
};

/// Numbered records in numbered stores, one file a record: a checksum and the payload, scrambled
/// together. Every save goes through it.
///
/// Store 1 is another thing once `SetResourceFiles` has named the packaged archives: its record i
/// is the i-th of them, and what would change it does nothing.
///
/// An object is cheap and holds nothing open. `SetResourceFiles` and its like belong to the start
/// of the program; all else may be called from any thread.
class RecordStore {
 public:
  static constexpr int CRC_SIZE = 8;

  /// Opens the folder of the records, again after `Config::ROOT_FOLDER` has changed.
  static bool Setup();
  static void CreateRecordStore() { Setup(); }

  static RecordStore OpenRecordStore(int rsId);
  /// A hosted game's own store, scrambled with its own key.
  static RecordStore OpenRecordStore(int rsId, std::u16string_view assemblyName,
                                     std::optional<Bytes> encryptionKey);
  static void WriteRecord(int rsId, int rcId, std::span<const uint8_t> data);
  static Bytes ReadRecord(int rsId, int rcId);
  static std::u16string GetFileName(int rsId, int rcId);

  /// The number after the highest record there is.
  int GetNumRecords() const;
  bool ExistRecord(int rcId) const;
  /// Adds an empty record and gives its number.
  int AddRecord(int size = 0);
  int AddRecord(std::span<const uint8_t> data);
  void WriteRecord(int rcId, std::span<const uint8_t> data);
  /// Empty when there is no such record. A damaged one raises `IllegalFileException`.
  Bytes ReadRecord(int rcId) const;
  void RemoveLastRecord();
  /// Deletes the records of every store in this folder, and their backups.
  void RemoveAllRecord();
  /// What the record takes in the file, 8 bytes of checksum included; -1 when there is none.
  int GetRecordSize(int rcId) const;
  void CloseRecordStore() {}
  int GetSizeAvailable() const { return 1048576; }
  int GetCapacity() const { return 1048576; }
  int GetSize() const { return 0; }
  static int GetRecordInfoSize() { return 33; }

  static void SetListener(RecordStoreListener* listener);

  // The packaged archives behind store 1.
  static void SetResourceFiles(std::vector<std::u16string> files);
  static int CreateResource(std::u16string_view file);
  static void RegistResource(int id, std::u16string_view file);
  /// Empty when there is no such resource.
  static std::u16string GetResourceFile(int id);

  // Records as preferences of the device instead of files, as old versions kept them.
  static void SetPreferenceMode(bool use);
  /// Brings such records into files; done at every start.
  static void PreferencesToFile();
  static void FileToPreferences();

  static bool Backup(int rsId, int rcId);
  static bool Restore(int rsId, int rcId);
  static bool ExistBackup(int rsId, int rcId);

  /// All records of store 0 in one block, but for those numbered in `exclude`.
  static Bytes ReadAllRecords(std::span<const int> exclude, bool compress);
  /// Loads such a block. A damaged one is refused whole.
  static void WriteAllRecords(std::span<const uint8_t> data);

 private:
  RecordStore(int rsId, std::shared_ptr<Storage> storage, std::optional<Bytes> encryptionKey);

  /// Where the stores of this game live.
  static std::shared_ptr<Storage> RootStorage();
  /// The name of a record's file, also for a store that has become packaged archives.
  static std::u16string RecordName(int rsId, int rcId);
  static bool UsesPreferences();

  bool IsResource() const;
  std::optional<Bytes> ReadStored(int rcId) const;
  void WriteStored(int rcId, std::span<const uint8_t> stored);
  void DeleteStored(int rcId);
  /// Offers to begin with the test data in the package, in builds for developers.
  void OfferTestData() const;

  int rsId_;
  std::shared_ptr<Storage> storage_;
  std::optional<Bytes> encryptionKey_;  // none: the default key
};

}  // namespace velmo::loom
