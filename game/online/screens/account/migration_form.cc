/*
 * Moves saves between devices, either from a menu or as a single request. When order_ is set, Open
 * starts that request and Step closes the form; otherwise Step runs the menu and Choose starts
 * sending or receiving. Sending packs the saves, uploads them and keeps the code. Receiving stores
 * the saves, then reports their arrival, then restarts, and must keep that order. State, code and
 * force flag live in Migration, outside the form.
 */
#include "game/online/screens/account/migration_form.h"

#include "framework/online/velmo_base.h"
#include "framework/platform/boxes/dialog.h"
#include "game/online/migration/migration.h"
#include "game/online/migration/moving_saves.h"
#include "game/online/screens/input_panel.h"
#include "game/screens/base/form_manager.h"
#include "game/state/app_data.h"
#include "game/util/velmo_text.h"
#include "javalib/ui_thread.h"

namespace game {
namespace {

/// Offline, the service's requests answer as if nothing were moving.
int AskForState(MigrationForm::Mode mode, const std::u16string& code) {
  VelmoBase::RequireOnline();
  return mode == MigrationForm::THMODE_MIG_CANCEL ? VelmoBase::ConnectMigrationCancel(code)
                                                  : VelmoBase::ConnectMigrationState(code);
}

}  // namespace

MigrationForm::MigrationForm() : RequestForm(FORMID_MIGRATION) {
  rightLabel_ = AppData::SOFT_MODORU;
}

std::shared_ptr<MigrationForm> MigrationForm::CreateMigration() {
  return std::make_shared<MigrationForm>();
}

std::shared_ptr<MigrationForm> MigrationForm::CreateMigrationThread(Mode mode,
                                                                    std::u16string code) {
  const auto form = CreateMigration();
  // Set before the form is opened, since Open and Step tell by the order whether there is a menu.
  form->order_ = mode;
  form->orderCode_ = std::move(code);
  return form;
}

void MigrationForm::Open() {
  if (!order_) return;
  if (order_ == THMODE_MIG_START) return Send();
  if (order_ == THMODE_MIG_READ) return Receive(orderCode_);
  // A failed question about the state passes silently; only a cancellation, which the player asked
  // for, reports its failure.
  const auto failed = [this](const Failure& failure) {
    if (order_ == THMODE_MIG_CANCEL) TellFailure(failure);
  };
  // Mode and code are copied into the job, so that it doesn't read the form's fields while it
  // runs.
  Request([mode = *order_, code = orderCode_] { return AskForState(mode, code); },
          [this](int state) { TakeState(state); }, failed);
}

int* MigrationForm::FindField(int valueType) {
  return valueType == KEY_VALUE_MIGRATION_SELECT ? &select_ : nullptr;
}

void MigrationForm::Step() {
  if (order_) {
    Pop();
  } else if (UpDownStep() != 0) {
    // With two rows, a step in either direction leads to the other one.
    select_ = 1 - select_;
  } else if (Selected()) {
    Choose();
  } else if (Back()) {
    Pop();
  }
}

void MigrationForm::Choose() {
  if (select_ == kSend) {
    return Ask(u"ゲームデータの移行を始めます", [this](bool yes) {
      if (yes) Send();
    });
  }
  EnterText({VelmoText::LT(u"ﾃﾞｰﾀｺｰﾄﾞを入力して下さい"), u"", 12, TextBox::ALPHA,
             VelmoText::LT(u"ﾃﾞｰﾀｺｰﾄﾞ")},
            [this](const std::u16string& code) { Receive(code); });
}

void MigrationForm::Send() {
  const auto job = [] {
    // Packing runs on the UI thread while the job waits for the result; only the upload runs in
    // the job itself.
    return VelmoBase::ConnectMigrationStart(UiThread::Run(PackMovingSaves)).value();
  };
  const auto sent = [this](const std::u16string& code) {
    // State and code are saved before the form closes, as the other device can't fetch the saves
    // without the code.
    Migration::GetInstance().State() = VelmoBase::MIGRATION_START;
    Migration::GetInstance().Code() = code;
    apdat_->TrySaveSystem();
    Pop();
  };
  Request(job, sent, [this](const Failure& failure) {
    Migration::GetInstance().Force() = 0;
    TellFailure(failure);
  });
}

void MigrationForm::Receive(const std::u16string& code) {
  // The code is copied because the parameter is a reference and may be gone when the job runs. The
  // data can go by reference, since Run waits until they are stored.
  const auto job = [code] {
    const Bytes data = VelmoBase::ConnectMigrationRead(code).value();
    UiThread::Run([&data] { StoreMovedSaves(data); });
  };
  Request(
      job, [this, code] { TellOfArrival(code); },
      [this](const Failure& failure) { TellFailure(failure); });
}

/// Only once they are stored, for the old device gives the saves up when it hears of this. They are
/// here either way, so the game goes on with them also when the server can't be told.
void MigrationForm::TellOfArrival(const std::u16string& code) {
  const auto failed = [this, code](const Failure&) {
    // Another failure asks again, so this goes on until the server has been told or the player
    // declines; both end in Restart.
    Ask(u"通信に失敗しました\nリトライしますか",
        [this, code](bool yes) { yes ? TellOfArrival(code) : Restart(); });
  };
  Request([code] { VelmoBase::ConnectMigrationComplete(code); }, [this] { Restart(); }, failed);
}

void MigrationForm::Restart() {
  Dialog notice(Dialog::DIALOG_INFO, u"完了");
  notice.SetText(VelmoText::LT(u"データの移行が完了しました。\nアプリを再起動します"));
  notice.Show();
  Migration::GetInstance().Force() = 0;
  // The flags are set before the boot form takes over. The application itself doesn't end: the
  // service reboots and the boot form becomes the current one.
  Migration::GetInstance().migrationReboot_ = true;
  VelmoBase::GetInstance().Reboot();
  apdat_->PlayBgm(AppData::NO_BGM);
  formMan_->ChangeCurrentForm(apdat_->frmBoot_, false);
}

void MigrationForm::TakeState(int state) {
  Migration& migration = Migration::GetInstance();
  // The exchange stores the new state and returns the old one, so an unchanged state ends here
  // without saving.
  if (std::exchange(migration.State(), state) == state) return;
  // The force flag outlives only a move that is still under way.
  if (state != VelmoBase::MIGRATION_START) migration.Force() = 0;
  apdat_->TrySaveSystem();
}

void MigrationForm::TellFailure(const Failure& failure) {
  // Code 0 gets the general message with the number 102; a failure with another code shows its own
  // text.
  Push(failure.code != 0 ? failure.text : VelmoText::LT(u"エラーが発生しました") + u"\n102");
}

}  // namespace game
