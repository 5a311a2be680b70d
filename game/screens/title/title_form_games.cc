/*
 * Leads from the chosen save into a game, by loading it or by beginning a new one. Questions on
 * the way go through `Await` and continue in its callback, so one path spreads over several
 * updates: `OpenChosenSave`, `OfferCarryOver`, `NewGame`, `BeginNewGame`. Both ways end in
 * `EnterGame`, which leaves the title only when the preparation did not throw.
 */
#include <utility>

#include "game/screens/base/form_manager.h"
#include "game/screens/sub/storing.h"
#include "game/screens/title/title_form.h"
#include "game/state/app_data.h"
#include "host/base/failures.h"

namespace game {

void TitleForm::OpenChosenSave() {
  apdat_->RestoreSlotList();
  if (save_.IsUsed()) {
    if (save_.kind == SaveChoice::kAutomatic) return ContinueGame();
    return Await(CreateSaveMenu(136, 152), [this](int result) { OnSlotMenu(result); });
  }
  // An empty manual save beside a used automatic one is not free, so it leads to the question
  // below.
  if (save_.IsSlotFree()) return OfferCarryOver();
  // The first save of a new game replaces both.
  Await(CreateOverwriteQuestion(), [this](int answer) {
    if (answer == SubForm::kYes) OfferCarryOver();
  });
}

void TitleForm::OnSlotMenu(int result) {
  if (result == SAVE_MENU_CONTINUE) ContinueGame();
  if (result == SAVE_MENU_NEW_GAME) OfferCarryOver();
  if (result == SAVE_MENU_DELETE) DeleteSlot();
}

// Only from the list, and the automatic save stays: a way back for whoever regrets it.
void TitleForm::DeleteSlot() {
  // Emptying the date is all it takes, since `IsUsed` looks at nothing else; name and money stay
  // in the list.
  save_.Date() = AppData::EMPTY_SLOT;
  StoreOrTell(*this, [this] { apdat_->SaveSystem(); });
}

void TitleForm::OfferCarryOver() {
  if (apdat_->SystemBlock(AppData::SYSSAVEB_MAIN_MEMBAR).empty()) return NewGame(false);
  Await(SubForm::MakeDialog(u"引継データを使用しますか", SubForm::BUTTONSTR_HAI_IIE),
        [this](int answer) {
          // "No" still begins a game, without the data; only backing out returns to the list.
          if (answer != SubForm::kBackedOut) NewGame(answer == SubForm::kYes);
        });
}

void TitleForm::NewGame(bool take) {
  newGame_ = {.takeData = take};
  Await(newGameDialog_, [this, wasFree = save_.IsSlotFree()](int result) {
    if (result <= 0) return;
    apdat_->RestoreSlotList();
    // If the slot was not free before the dialog, the player has already chosen to replace what it
    // holds. Only a slot that was free and no longer is needs the question.
    if (!wasFree || save_.IsSlotFree()) return BeginNewGame();
    // Another computer has saved here in the meantime.
    Await(CreateOverwriteQuestion(), [this](int answer) {
      if (answer == SubForm::kYes) BeginNewGame();
    });
  });
}

void TitleForm::BeginNewGame() {
  const bool begun = EnterGame([this] {
    apdat_->NewGame(save_.slot, newGame_.firstFriend, newGame_.islandName, newGame_.takeData,
                    newGame_.takeData && newGame_.hard);
  });
  if (!begun) Push(u"ゲーム開始に失敗しました");
}

void TitleForm::ContinueGame() {
  if (!save_.IsUsed()) {
    Push(u"セーブデータがありません");
    return;
  }
  const bool automatic = save_.kind == SaveChoice::kAutomatic;
  if (EnterGame([&] { apdat_->LoadGame(save_.slot, automatic); })) return;
  Push(u"ロードに失敗しました");
  // Remembers this failure and compares the one before it with the twin. If manual fails first,
  // the hint names automatic; if that fails next, no hint sends the player back to manual.
  const bool twinHasFailed = std::exchange(failed_, save_) == save_.Twin();
  if (twinHasFailed || !save_.Twin().IsUsed()) return;
  // Below the first message.
  Push(automatic ? u"同じスロットの「手動」を\n試して下さい"
                 : u"同じスロットの「オート」を\n試して下さい");
}

bool TitleForm::EnterGame(const std::function<void()>& prepare) {
  try {
    prepare();
  } catch (const std::exception& failure) {
    host::Failures::Report("starting a game", failure);
    return false;
  }
  // Reached only with a prepared game; after a failure the title stays and the caller shows the
  // message.
  formMan_->ChangeCurrentForm(apdat_->frmGame_, false);
  return true;
}

}  // namespace game
