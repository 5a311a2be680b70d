#include "framework/online/requests/backups.h"

#include <algorithm>
#include <array>

#include "framework/io/files/player_prefs.h"
#include "framework/online/velmo_base.h"
#include "framework/platform/plugin/velmo_plugin.h"
#include "framework/platform/time/clock_time.h"
#include "framework/settings/config.h"
#include "framework/settings/service_addresses.h"
#include "framework/util/log.h"
#include "javalib/jrandom.h"
#include "javalib/jstring.h"
#include "javalib/jthread.h"

namespace velmo::loom {
namespace {

constexpr int64_t kSecond = 1000, kMinute = 60 * kSecond, kHour = 60 * kMinute;
constexpr int64_t kPauseAfterUpload = 3 * kMinute, kPauseWithoutData = 30 * kSecond;
/// This product's backups are kept under its second user id.
constexpr int kProductWithNetUserId = 85;

int32_t ToSeconds(int64_t millis) {
  return static_cast<int32_t>(millis / kSecond);
}

/// The save server may name another that keeps this player's backups.
std::u16string ConnectSaveServer(std::u16string_view userId) {
  const std::u16string& base =
      ServiceAddresses::UsesTestServers() ? ServiceAddresses::SAVE_DEV : ServiceAddresses::SAVE_PUB;
  const std::u16string host = JString::New(VelmoBase::Connect(
      ServiceAddresses::Join(base, u"cgi/server.php" + VelmoBase::MakeQuery(u"pid", Config::PID) +
                                       VelmoBase::MakeQuery(u"userid", userId))));
  return host.empty() ? base : u"https://" + host + u"/";
}

void ConnectSaveSet(const Bytes& data) {
  const VelmoBase& service = VelmoBase::GetInstance();
  const std::u16string base = ConnectSaveServer(service.GetUserId());
  const std::u16string owner =
      Config::PID == kProductWithNetUserId ? service.GetNetUserId() : service.GetUserId();
  VelmoBase::Connect(base + u"cgi/savedata.php" + VelmoBase::MakeQuery(u"mode", u"set") +
                         VelmoBase::MakeQuery(u"pkg", VelmoPlugin::GetPackageName()) +
                         VelmoBase::MakeQuery(u"userid", owner),
                     ZipForm::Compress(data, true));
}

std::optional<Bytes> MakeCopy(const Backups::BackupDelegate& method) {
  try {
    return method ? method() : std::nullopt;
  } catch (const std::exception& failure) {
    Log::Info(u"The copy for a backup could not be made", failure);
    return std::nullopt;
  }
}

}  // namespace

bool Backups::IsAutoBackup() {
  return PlayerPrefs::GetInt(BACKUP_AUTO_PREF, 1) == 1;
}

void Backups::SetAutoBackup(bool on) {
  PlayerPrefs::SetInt(BACKUP_AUTO_PREF, on ? 1 : 0);
  PlayerPrefs::Save();
}

void Backups::SetBackupMethod(BackupDelegate method) {
  SetBackupMethod(std::move(method), 72 * kHour + JRandom().NextInt() % (96 * kHour));
}

void Backups::SetBackupMethod(BackupDelegate method, int64_t autoBackupInterval) {
  autoBackupInterval_ = autoBackupInterval;
  if (autoBackupInterval > 0 && !PlayerPrefs::HasKey(BACKUP_INTERVAL_PREF)) {
    PlayerPrefs::SetInt(BACKUP_INTERVAL_PREF, ToSeconds(autoBackupInterval));
    PlayerPrefs::Save();
  }
  const std::lock_guard guard(lock_);
  backupMethod_ = std::move(method);
  hasMethod_ = backupMethod_ != nullptr;
}

bool Backups::BackupUpload() {
  if (VelmoBase::OfflineMode()) return false;
  std::unique_lock guard(lock_);
  const BackupDelegate method = backupMethod_;
  guard.unlock();
  const std::optional<Bytes> data = MakeCopy(method);
  if (!data) return false;
  ConnectSaveSet(*data);

  const int32_t now = ToSeconds(ClockTime::GetTime());
  PlayerPrefs::SetInt(BACKUP_LASTDATE_PREF, now);
  PlayerPrefs::SetInt(BACKUP_LASTTIME_PREF, now);
  PlayerPrefs::DeleteKey(BACKUP_RESERVE_PREF);
  PlayerPrefs::Save();
  VelmoBase::GetInstance().Save();
  return true;
}

void Backups::BackupUploadReserve() {
  PlayerPrefs::SetInt(BACKUP_RESERVE_PREF, 1);
  PlayerPrefs::Save();
}

int64_t Backups::GetLastBackupTime() {
  return PlayerPrefs::GetInt(BACKUP_LASTDATE_PREF) * kSecond;
}

int64_t Backups::BackupPause(int earlierFailures) {
  constexpr std::array<int64_t, 4> kMinutes{5, 10, 30, 60};
  return kMinutes[std::min(static_cast<size_t>(earlierFailures), kMinutes.size() - 1)] * kMinute;
}

void Backups::UpdateBackupReserve() {
  if (uploading_ || !hasMethod_) return;
  if (autoBackupInterval_ > 0 && IsAutoBackup()) ReserveWhenDue();
  if (PlayerPrefs::GetInt(BACKUP_RESERVE_PREF) != 1) return;
  uploading_ = true;
  JThread([this] {
    JThread::Sleep(TryReservedBackup());
    uploading_ = false;
  }).Start();
}

void Backups::ReserveWhenDue() const {
  const int32_t now = ToSeconds(ClockTime::GetTime());
  const int64_t waited = int64_t{now} - PlayerPrefs::GetInt(BACKUP_LASTTIME_PREF, now);
  const bool due =
      waited > PlayerPrefs::GetInt(BACKUP_INTERVAL_PREF, ToSeconds(autoBackupInterval_));
  const bool counting = waited >= 0 && PlayerPrefs::HasKey(BACKUP_LASTTIME_PREF);
  if (counting && !due) return;
  if (due) {
    PlayerPrefs::SetInt(BACKUP_RESERVE_PREF, 1);
    PlayerPrefs::DeleteKey(BACKUP_INTERVAL_PREF);
  }
  PlayerPrefs::SetInt(BACKUP_LASTTIME_PREF, now);
  PlayerPrefs::Save();
}

int64_t Backups::TryReservedBackup() {
  try {
    if (!BackupUpload()) return kPauseWithoutData;
    failedBackupCount_ = 0;
    return kPauseAfterUpload;
  } catch (const std::exception& failure) {
    Log::Info(u"The backup is tried again later: " + Describe(failure));
    return BackupPause(failedBackupCount_++);
  }
}

}  // namespace velmo::loom
