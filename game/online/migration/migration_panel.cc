// What `Migration` adds to another screen.

#include "framework/input/surface/touch_event.h"
#include "framework/online/velmo_base.h"
#include "game/online/migration/migration.h"
#include "game/online/screens/account/migration_form.h"
#include "game/online/screens/pack_button.h"
#include "game/screens/base/form_manager.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/sub_form.h"
#include "game/screens/sub/texts.h"
#include "game/screens/sub/widgets.h"
#include "game/state/screen_stack.h"
#include "game/state/soft_labels.h"
#include "game/util/rgb.h"
#include "javalib/jsystem.h"

namespace game {
namespace {

constexpr PackButton kButton{Zuvareza::BUTTON_MIGRATION, 20180622};

void Open(MigrationForm::Mode mode, const std::u16string& code) {
  FormManager::GetInstance().Push(MigrationForm::CreateMigrationThread(mode, code));
}

}  // namespace

// Deals with an earlier answer first, then watches the soft key and the clock while a migration is
// under way.
bool Migration::Update(MyFormBase& form) {
  // Emptying dialog_ lets an answer count once. An update while the dialog is still open would
  // lose the answer, as nothing else here holds on to it.
  const SubFormPtr answered = std::exchange(dialog_, nullptr);
  if (answered && answered->result_ == SubForm::kYes) {
    Open(MigrationForm::THMODE_MIG_CANCEL, Code());
  }
  if (!IsMigrationStarted()) return true;
  form.SetSoftLabel(SoftLabels::SOFT_NONE, CANCEL_SOFT_KEY);
  if (SoftLabels::IsPushSoftLabel(CANCEL_SOFT_KEY)) {
    AskToCancel();
    return true;
  }
  CheckNowAndThen(form);
  return false;
}

void Migration::AskToCancel() {
  if (Force() == 1) return Open(MigrationForm::THMODE_MIG_CANCEL, Code());
  // Kept so that a later Update can read the answer.
  dialog_ =
      SubForm::MakeDialog(u"データ移行を中止します", SubForm::BUTTONSTR_HAI_IIE, SubForm::kNo);
  ScreenStack::Push(dialog_);
}

void Migration::CheckNowAndThen(const MyFormBase& form) {
  constexpr int64_t kMillisecondsBetween = 10000;
  const int64_t now = JSystem::CurrentTimeMillis();
  // Zero means that the clock hasn't started. The first call starts it, so the first check waits a
  // full interval: begun at 50000, it opens at 60001, not at 60000.
  if (migrationCheckTime_ == 0) migrationCheckTime_ = now;
  // While another form is on top the clock isn't moved on, so an overdue check opens as soon as
  // this form is on top again.
  if (!ScreenStack::IsTopForm(&form) || now - migrationCheckTime_ <= kMillisecondsBetween) return;
  migrationCheckTime_ = now;
  Open(MigrationForm::THMODE_MIG_STATE, Code());
}

bool Migration::Draw(Graphics& g) {
  if (!IsMigrationStarted()) return true;
  // Centred across, and 120 below the top of a centred area 160 high. A view of 240 by 400 gives
  // left 15 and top 240.
  const int left = ViewWidth() / 2 - 105, top = (ViewHeight() - 160) / 2 + 120;
  g.FillRoundRect(left, top, 210, 80, 3, Graphics::WHITE);
  // Two pixels smaller on each side, which leaves the white below as a border.
  g.FillRoundRect(left + 2, top + 2, 206, 76, 2, Opaque(0, 60, 120));
  const std::u16string_view text =
      State() == VelmoBase::MIGRATION_START
          ? u"移行先の端末を起動して、\nﾃﾞｰﾀｺｰﾄﾞを入力してください。\n\n"
            u"ﾃﾞｰﾀｺｰﾄﾞ『<co=255,255,0><0></co>』"
          : u"データの移行が完了しました。\nこちらのアプリは削除して下さい。\nﾃﾞｰﾀｺｰﾄﾞ『<0>』";
  paint::TextCentred(g, Phrase(text, Code()), {left + 5, top + 5, 200, 70}, paint::kWhite);
  return false;
}

void Migration::DrawButton(Graphics& g, int x, int y) {
  kButton.Draw(g, {x, y});
}

bool Migration::OnTouchEvent(const TouchEvent& e) {
  if (!kButton.Owns(e)) return true;
  // The button claims its touches of every type, but only the release opens the form.
  if (e.type == TouchEvent::TYPE_UP)
    FormManager::GetInstance().Push(MigrationForm::CreateMigration());
  return false;
}

}  // namespace game
