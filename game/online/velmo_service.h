#pragma once

#include <atomic>
#include <memory>

#include "framework/online/velmo_base.h"
#include "game/online/install_bonus/install_manager.h"
#include "game/online/managers.h"
#include "game/online/migration/migration.h"
#include "game/util/framework.h"

namespace game {

/// The game's client of the online service: its saves, its blocks in the service's state, and what
/// the player is shown at the start. A service that doesn't answer the login leaves the game
/// offline for the run. There is one, made at its first use and kept until the application ends.
class VelmoService final : public VelmoBase {
 public:
  /// Which blocks a stored state holds.
  static constexpr uint32_t FLAG_INSTALL_BONUS_SYSTEM_SAVE_DATA = 1,
                            FLAG_MIGRATION_SYSTEM_SAVE_DATA = 2;
  /// A preference: adverts are shown only while it is 0.
  static constexpr std::u16string_view PREF_ADS_OFF = u"ADS_OFF";

  /// The first call is made on the UI thread.
  static VelmoService& GetInstance();
  /// Once no worker runs any more.
  static void Destroy() { service_.reset(); }

  // From any thread: the work is done on the UI thread.
  void Save() override;
  void SaveAll() override;

  bool ConnectLogin(bool enforce, bool retry) override;
  /// For the rest of the run, since the service doesn't answer.
  void GoOffline();
  /// True once after that.
  bool TakeFailedToConnect() { return failedToConnect_.exchange(false); }

  bool IsAdmobSale() const { return admobSale_; }
  /// Asks the server whether there is a newer version.
  bool CheckAppliVersion();

  MyLineup lineup_;
  InstallManager install_;
  MyNotify notify_;
  Migration migration_;

 private:
  VelmoService();

  void OnInit() override { install_ = {}; }
  void OnStart() override;
  void OnLoad(InputStream& stream) override;
  void OnWrite(OutputStream& os) override;
  void OnLoadGame(InputStream& stream) override;
  void OnWriteGame(OutputStream& os) override;
  bool IsOutdated() const { return GetAppliVersion() < GetLatestVersion(); }

  static std::unique_ptr<VelmoService> service_;

  const bool admobSale_;
  std::atomic<bool> failedToConnect_ = false;
};

}  // namespace game
