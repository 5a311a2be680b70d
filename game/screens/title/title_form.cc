/*
 * Runs the title screen: the opening, then the menu, then the list of slots. Each `Update` does
 * one thing for input: it drives the opening, hands the result of a closed dialog to the callback
 * that `Await` kept, or lets the current state read the keys. Touches write to the same `selMenu_`
 * and `save_` that the keys toggle, so both end in the same code. After `Init` the state changes
 * only through `ChangeState`, which also renews the slot list and the soft keys.
 */
#include "game/screens/title/title_form.h"

#include <algorithm>
#include <utility>

#include "framework/app/application.h"
#include "framework/platform/records/record_store.h"
#include "framework/resources/resource_manager.h"
#include "framework/resources/seb/seb.h"
#include "framework/resources/sound/sound_player.h"
#include "game/screens/base/form_manager.h"
#include "game/screens/base/music.h"
#include "game/screens/sub/paint.h"
#include "game/screens/title/title_scene.h"
#include "game/state/app_data.h"
#include "game/state/my_config.h"
#include "game/state/services.h"
#include "game/ui/surface/game_pad.h"
#include "game/ui/surface/game_view.h"
#include "game/util/sprite_pieces.h"

namespace game {
namespace {

// Holding the site's key leads to the support; without a site, pressing it does.
bool HasSiteKey() {
  Services& services = Services::Get();
  return services.IsOnOffer(Services::Offer::Site) ||
         services.IsOnOffer(Services::Offer::ErrorReport);
}

void FollowSiteKey() {
  Services& services = Services::Get();
  // The site wins when both are on offer. `HasSiteKey` has to ask for the same two offers, or the
  // label would show for a key that does nothing.
  if (services.IsOnOffer(Services::Offer::Site)) {
    Canvas::OpenBrowser(Config::URL_SITE);
  } else if (auto support = services.MakeSupportForm(nullptr)) {
    AppData::Push(std::move(support));
  }
}

/// Either key leads to the other of two.
void Toggle(int& choice, Keys one, Keys other) {
  Canvas& canvas = Canvas::GetInstance();
  // Flipping the lowest bit serves lists of exactly two entries, 0 and 1. A third slot or menu
  // entry would never be reached this way.
  if (canvas.CheckKeyRepeat(one) || canvas.CheckKeyRepeat(other)) choice ^= 1;
}

}  // namespace

TitleForm::TitleForm() : MyFormBase(AppData::FORMID_TITLE) {}

TitleForm::~TitleForm() = default;

bool TitleForm::Init() {
  MyFormBase::Init();
  canvas_->SetBackground(Graphics::WHITE);
  // Has to be loaded before the scene is made, since the scene reads its sprites from it at once
  // and keeps a reference.
  apdat_->resTitle_ = std::make_unique<ResourceManager>();
  apdat_->resTitle_->Load(RecordStore::ReadRecord(AppData::RS_RESOURCE, AppData::RES_TITLE));
  scene_ = std::make_unique<TitleScene>(*apdat_->resTitle_);

  state_ = STATE_MENU;
  // No labels during the opening; `ChangeState` sets them when it ends.
  SetSoftLabel(AppData::SOFT_NONE, AppData::SOFT_NONE);
  selMenu_ = MENU_START;
  // The stored number becomes an index into the lists of saves, so one out of range is brought
  // back to the nearest slot. The kind starts as manual.
  save_ = {
      std::clamp(apdat_->SystemInt(AppData::SYSSAVEI_CURRENT_SAVE), 0, AppData::SAVE_SLOTS - 1)};
  failed_.reset();
  dialog_.reset();
  newGameDialog_ = CreateNewGame(newGame_);
  intro_ = star_ = false;
  poundPressCount_ = 0;
  ApplySettings();
  apdat_->PlayBgm(AppData::NO_BGM);
  return true;
}

void TitleForm::ApplySettings() {
  ApplySetVolume(SoundPlayer::TYPE_BGM);
  ApplySetVolume(SoundPlayer::TYPE_SE);
  app_->ResetOrientation();
  const int width = canvas_->GetWidth(), height = canvas_->GetHeight();
  canvas_->SetLinearFilterEnable(std::min(width, height) <= 480);
  if (Config::ADMOB_ENABLE) {
    // One is added on a view wider than high, and the sum wraps within four: 3 becomes 0 there.
    apdat_->SystemInt(AppData::SYSSAVEI_SCREEN_ORIENTATION) =
        (app_->GetOrientation() + (width > height)) % 4;
  }
}

bool TitleForm::Finish() {
  // Goes before the resources, to which it holds a reference.
  scene_.reset();
  AppData::GetInstance().resTitle_.reset();
  GamePad::versionVisible_ = false;
  return MyFormBase::Finish();
}

std::u16string TitleForm::ToString() const {
  return u"TitleForm:" + Unit(state_, false);
}

void TitleForm::ChangeState(State state) {
  state_ = state;
  apdat_->RestoreSlotList();  // another computer may have saved since
  if (state == STATE_SAVESLOT) return SetSoftLabel(AppData::SOFT_NONE, AppData::SOFT_MODORU);
  SetSoftLabel(HasSiteKey() ? AppData::SOFT_SITE : AppData::SOFT_NONE, AppData::SOFT_SYURYOU);
}

void TitleForm::PlayBGM() {
  // `intro_` makes this happen once; without it the second part would start anew at every update.
  if (intro_ || !HasIntroEnded(RESSND_BGM_TITLE_MAE)) return;
  intro_ = true;
  AppData::GetInstance().PlayBgm(RESSND_BGM_TITLE_USHIRO);
}

bool TitleForm::Update() {
  MyFormBase::Update();
  scene_->DriftClouds();
  if (scene_->IsOpening()) return UpdateOpening();
  PlayBGM();
  WatchPoundKey();
  GetSeb(*apdat_->resCom_, anim::com::HAND_LEFT).Frame();
  if (dialog_) {
    // Both members are emptied before the callback runs, because it may call `Await` again and
    // fill them, as the one in `NewGame` does. Taking the function out also keeps it alive while
    // it runs, when `onAnswer_` is assigned anew.
    const int result = std::exchange(dialog_, nullptr)->result_;
    std::exchange(onAnswer_, nullptr)(result);
  } else {
    state_ == STATE_MENU ? UpdateMenu() : UpdateSlots();
  }
  return true;
}

bool TitleForm::UpdateOpening() {
  if (canvas_->CheckKeyPulse(Keys::Select)) {
    scene_->SkipOpening();
  } else if (!scene_->AdvanceOpening()) {
    return false;
  }
  // True after a skip as well as after the last step of the pan.
  if (!scene_->IsOpening()) ChangeState(STATE_MENU);
  return true;
}

void TitleForm::WatchPoundKey() {
  constexpr int kLongPress = 40;
  poundPressCount_ = canvas_->CheckKeyState(Keys::Pound) ? NextCount(poundPressCount_) : 0;
  // Once set, the star outlasts the release of the key, until the next `Init`.
  star_ |= poundPressCount_ > kLongPress;
}

void TitleForm::UpdateMenu() {
  Toggle(selMenu_, Keys::Up, Keys::Down);
  if (AppData::IsPushSoftLabel(AppData::SOFT_SYURYOU)) {
    Await(SubForm::MakeDialog(u"ゲームを終了します", SubForm::BUTTONSTR_HAI_IIE, SubForm::kNo),
          [this](int answer) {
            if (answer == SubForm::kYes) formMan_->RemoveAllForms();
          });
  } else if (AppData::IsPushSoftLabel(AppData::SOFT_SITE)) {
    FollowSiteKey();
  } else if (canvas_->CheckKeyPulse(Keys::Select)) {
    if (selMenu_ == MENU_START) return ChangeState(STATE_SAVESLOT);
    Push(CreateHighScore());
  }
}

void TitleForm::UpdateSlots() {
  // The toggles come first, so a direction and the select key in the same update open the newly
  // chosen save.
  Toggle(save_.slot, Keys::Left, Keys::Right);
  Toggle(save_.kind, Keys::Up, Keys::Down);
  if (canvas_->CheckKeyPulse(Keys::Select)) return OpenChosenSave();
  if (AppData::IsPushSoftLabel(AppData::SOFT_MODORU)) ChangeState(STATE_MENU);
}

void TitleForm::Await(SubFormPtr form, std::function<void(int)> then) {
  // The form is held here too, so that its result can be read after it has closed. There is room
  // for one question at a time: a second call would replace the first one's callback.
  dialog_ = std::move(form);
  onAnswer_ = std::move(then);
  Push(dialog_);
}

int TitleForm::GetTouchValue(int type, int index) {
  if (TouchValueType(type) == GameView::VALUE_SELECT) return save_.kind;
  if (TouchValueType(type) == GameView::VALUE_SELMENU) return selMenu_;
  return MyFormBase::GetTouchValue(type, index);
}

void TitleForm::SetTouchValue(int type, int value) {
  if (TouchValueType(type) == GameView::VALUE_SELECT) {
    save_.kind = value;
  } else if (TouchValueType(type) == GameView::VALUE_SELMENU) {
    selMenu_ = value;
  } else {
    MyFormBase::SetTouchValue(type, value);
  }
}

bool TitleForm::OnTouchEvent(TouchEvent& e) {
  // False means that a button has taken the event. The language button is asked first, and the one
  // for deleting an account only where that is enabled.
  if (Services::Get().OnLanguageButtonTouch(e)) return false;
  return !(AppData::IsAccountDeleteEnable() && AppData::AccountDeleteEvent(e));
}

}  // namespace game
