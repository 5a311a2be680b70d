#pragma once

#include <atomic>
#include <cstdint>
#include <functional>
#include <mutex>
#include <optional>
#include <string_view>

#include "javalib/bytes.h"

namespace velmo::loom {

/// Leaves a copy of the game's saves with the save server every few days, once the game has said
/// how to make one. An upload that is due stays due across restarts until it has gone well.
class Backups {
 public:
  /// None when there is nothing to send just now. Called on a worker.
  using BackupDelegate = std::function<std::optional<Bytes>()>;

  static constexpr std::u16string_view BACKUP_AUTO_PREF = u"BACKUP_AUTO";
  static constexpr std::u16string_view BACKUP_RESERVE_PREF = u"BACKUP_RESERVE";
  // These three in seconds.
  static constexpr std::u16string_view BACKUP_INTERVAL_PREF = u"BACKUP_INTERVAL";
  static constexpr std::u16string_view BACKUP_LASTTIME_PREF = u"BACKUP_LASTTIME";
  static constexpr std::u16string_view BACKUP_LASTDATE_PREF = u"BACKUP_LASTDATE";

  static bool IsAutoBackup();
  static void SetAutoBackup(bool on);
  /// Every three to seven days, by chance, so that the players don't all come at once.
  void SetBackupMethod(BackupDelegate method);
  /// In milliseconds; 0 for no automatic backups.
  void SetBackupMethod(BackupDelegate method, int64_t autoBackupInterval);

  /// Uploads now. False when there was nothing to send, or while offline.
  bool BackupUpload();
  /// Has a worker upload soon.
  static void BackupUploadReserve();
  /// Milliseconds; 0 before the first.
  static int64_t GetLastBackupTime();

  /// The pause after so many failures in a row before this one, in milliseconds.
  static int64_t BackupPause(int earlierFailures);

 protected:
  ~Backups() = default;

  /// Once a frame, after the start.
  void UpdateBackupReserve();

 private:
  void ReserveWhenDue() const;
  /// Gives the pause before the next.
  int64_t TryReservedBackup();

  std::mutex lock_;  // of the method
  BackupDelegate backupMethod_;
  std::atomic<bool> hasMethod_ = false, uploading_ = false;
  std::atomic<int64_t> autoBackupInterval_ = 0;
  int failedBackupCount_ = 0;  // the worker's own
};

}  // namespace velmo::loom
