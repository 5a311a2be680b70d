/*
 * Ties the online service to the game: it runs saves on the UI thread, falls back to offline when
 * a login fails without a refusal, takes the player through the start screens, and keeps the
 * game's blocks in the service's state. `OnStart` shows its screens one after another through
 * `ShowAndWait`, which holds the calling thread until the screen is gone. `OnLoad` and `OnWrite`
 * must name the same parts in the same order.
 */
#include "game/online/velmo_service.h"

#include "framework/app/application.h"
#include "framework/io/files/player_prefs.h"
#include "framework/io/streams/stream_util.h"
#include "framework/platform/plugin/velmo_plugin.h"
#include "framework/util/log.h"
#include "game/online/screens/lineup_form.h"
#include "game/online/screens/openers.h"
#include "game/online/store_page.h"
#include "game/screens/base/form_manager.h"
#include "game/state/app_data.h"
#include "game/state/services.h"
#include "host/base/log.h"
#include "javalib/jthread.h"
#include "javalib/ui_thread.h"

namespace game {
namespace {

Bytes ReadPart(InputStream& stream) {
  return StreamUtil::Read(stream, true).value_or(Bytes());
}

void WritePart(OutputStream& os, const Bytes& block = {}) {
  StreamUtil::Write(os, block, true);
}

/// The screen is made, and let go of, on the UI thread.
void ShowAndWait(auto open) {
  // A weak pointer, because a shared one held here would keep the screen alive and the wait would
  // not end.
  const std::weak_ptr<FormBase> shown = UiThread::Run([&open] {
    const std::shared_ptr<FormBase> form = open();
    FormManager::GetInstance().Push(form);
    return std::weak_ptr(form);
  });
  IApplication::Wait([&shown] { return shown.expired(); }, 10, 0);
}

void LeaveForUpdate() {
  ShowAndWait([] { return SubForm::MakeDialog(u"ｱﾌﾟﾘのﾊﾞｰｼﾞｮﾝｱｯﾌﾟを行います"); });
  UiThread::Run([] {
    const std::u16string package = VelmoPlugin::GetPackageName();
    OpenStorePage(package, package + u"_lite");
    FormManager::GetInstance().RemoveAllForms();
  });
}

bool MustAgreeToTerms() {
  return Services::Get().IsOnOffer(Services::Offer::Terms) &&
         AppData::GetInstance().SystemInt(AppData::SYSSAVEI_USER_AGREEMENT) == AppData::NO;
}

/// As against silence, or the page of a network that wants a password.
bool IsServersRefusal(const std::exception& failure) {
  // A refusal without a code doesn't count as the server's own.
  const auto* refusal = dynamic_cast<const RefusalException*>(&failure);
  return refusal && refusal->Code();
}

}  // namespace

std::unique_ptr<VelmoService> VelmoService::service_;

VelmoService& VelmoService::GetInstance() {
  if (!service_) service_.reset(new VelmoService());
  return *service_;
}

// The preference is read once, so a later change has no effect on this object. Where it is
// missing, the default of 1 means no adverts.
VelmoService::VelmoService() : admobSale_(PlayerPrefs::GetInt(PREF_ADS_OFF, 1) == 0) {
  Register(this);
}

// Nobody has asked for these saves, so a full disk must not end the game or fail a request. The
// player hears of it at the boot and at the next automatic save.
void VelmoService::Save() {
  UiThread::Run([] { AppData::GetInstance().TrySaveSystem(); });
}

void VelmoService::SaveAll() {
  UiThread::Run([] {
    AppData& app = AppData::GetInstance();
    // Without a game in `save_`, the system save is written alone.
    if (app.save_) app.SaveGame();
    app.SaveSystem();
  });
}

bool VelmoService::ConnectLogin(bool enforce, bool retry) {
  if (IsStart()) return VelmoBase::ConnectLogin(enforce, retry);
  try {
    return VelmoBase::ConnectLogin(enforce, false);
  } catch (const std::exception& failure) {
    // A refusal is an answer and goes to the caller; going offline would hide it.
    if (IsServersRefusal(failure)) throw;
    host::WriteLog(u"The login failed, so this run is offline: " + Describe(failure));
  }
  GoOffline();
  // Asked again, now in offline mode.
  return VelmoBase::ConnectLogin(enforce, false);
}

void VelmoService::GoOffline() {
  SetOfflineMode(true);
  failedToConnect_ = true;
}

bool VelmoService::CheckAppliVersion() {
  ConnectVersion();
  return IsOutdated();
}

void VelmoService::OnStart() {
  if (IsOutdated()) return LeaveForUpdate();
  if (MustAgreeToTerms()) ShowAndWait(CreateUserAgreement);
  // A start count of 1 is not enough; from 2 on the lineup is started, if adverts are on.
  if (IsAdmobSale() && GetStartCount() > 1) lineup_.Start();
  if (!lineup_.CheckShowableLineup()) return;
  ShowAndWait(
      [this] { return std::make_shared<LineupForm>(lineup_.GetShowableLineups().front()); });
  JThread::Sleep(500);
}

void VelmoService::OnLoad(InputStream& stream) {
  // The flags tell which parts are there. A state with neither has two, the reserved one and the
  // lineup; one with both has four, migration first.
  if (Check(FLAG_MIGRATION_SYSTEM_SAVE_DATA)) migration_.Load(ReadPart(stream));
  // Read and thrown away, or the next read would take it for the lineup.
  ReadPart(stream);  // reserved
  lineup_.Load(ReadPart(stream));
  if (Check(FLAG_INSTALL_BONUS_SYSTEM_SAVE_DATA)) install_ = InstallManager::Load(ReadPart(stream));
}

void VelmoService::OnWrite(OutputStream& os) {
  On(FLAG_MIGRATION_SYSTEM_SAVE_DATA);
  WritePart(os, migration_.Write());
  WritePart(os);  // reserved
  WritePart(os, lineup_.Write());
  On(FLAG_INSTALL_BONUS_SYSTEM_SAVE_DATA);
  WritePart(os, install_.Write());
}

void VelmoService::OnLoadGame(InputStream& stream) {
  ReadPart(stream);  // reserved
}

void VelmoService::OnWriteGame(OutputStream& os) {
  // One empty part, which `OnLoadGame` reads back.
  WritePart(os);
}

}  // namespace game
