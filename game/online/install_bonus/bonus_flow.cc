/*
 * Fetches an install bonus through the hub and pays it out. LaunchBonusFlow holds back reserved
 * saves, closes an open hub and sends the data; it then passes a bonus to ExecuteApplyBonus, or
 * saves and raises. Game state is touched through UiThread::Run, while the pauses and saves block
 * the calling thread, so this belongs on a worker.
 */
#include "game/online/install_bonus/bonus_flow.h"

#include "framework/online/device/velmo_club.h"
#include "game/island/player.h"
#include "game/online/screens/bonus/install_form.h"
#include "game/online/screens/openers.h"
#include "game/online/velmo_service.h"
#include "game/screens/base/form_manager.h"
#include "game/state/app_data.h"
#include "host/base/failures.h"
#include "javalib/exceptions.h"
#include "javalib/jthread.h"
#include "javalib/numbers.h"
#include "javalib/ui_thread.h"

namespace game {
namespace {

/// No save that somebody has asked for runs while it lives.
class ReservedSavesHeld {
 public:
  ReservedSavesHeld() { VelmoService::GetInstance().SetReserveSaveEnable(false); }
  ~ReservedSavesHeld() { VelmoService::GetInstance().SetReserveSaveEnable(true); }
};

/// A hub that is still open from last time would not hear the request.
void CloseHub() {
  // The waiting form and the pause of a second are needed only if a hub was really closed.
  if (!VelmoClub::FinishActivity()) return;
  UiThread::Run([] { FormManager::GetInstance().Push(InstallForm::MakeInstallBootWait()); });
  JThread::Sleep(1000);
}

void SaveAllPatiently() {
  constexpr int kAttempts = 3;
  for (int attempt = 1;; ++attempt) {
    try {
      return VelmoService::GetInstance().SaveAll();
    } catch (const std::exception& failure) {
      // The third failure is reported, not raised: the bonus has been paid by then, and the flow
      // ends normally.
      if (attempt == kAttempts) return host::Failures::Report("saving an install bonus", failure);
      JThread::Sleep(500);
    }
  }
}

}  // namespace

void LaunchBonusFlow() {
  VelmoService& service = VelmoService::GetInstance();
  // The destructor lifts the hold on each way out, including the exception below, and only after
  // ExecuteApplyBonus has saved.
  const ReservedSavesHeld held;
  CloseHub();
  const IbResult result =
      IbHelper::LaunchBonusFlow(UiThread::Run([&] { return service.install_.WriteSendData(); }));
  if (result.bonus_) return ExecuteApplyBonus(*result.bonus_);
  service.Save();
  throw IOException(JInteger::ToString(result.response_) + u"," + result.message_);
}

void ExecuteApplyBonus(const BonusItem& item) {
  // The dialog, the payment and the record of the bonus share one call on the UI thread, so no
  // other UI work comes between them. The save follows once all three are done.
  UiThread::Run([&item] {
    FormManager::GetInstance().Push(
        CreateGoldGetDialog(item.bonusValue_, BonusKind::kInstall, false));
    AppData::GetPlayer().AddResearchPoint(Player::RESEARCH_ADD_OTHER, Player::GOLD,
                                          item.bonusValue_, GET_COIN_TYPE::VELMO_CLUB);
    VelmoService::GetInstance().install_.Provisioning(item);
  });
  SaveAllPatiently();
}

}  // namespace game
