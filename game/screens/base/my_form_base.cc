/*
 * Gives screens their common life cycle and shortcuts. `Init` fetches the shared objects and hooks
 * the screen to the touches of the view; `Finish` undoes the hook. Between them `Update` and
 * `Draw` advance the two counters, and `Suspend` and `Resume` mark the player when the game is the
 * bottom screen. Dialogs go out through `Push` and report back through `result_`.
 */
#include "game/screens/base/my_form_base.h"

#include "framework/app/application.h"
#include "framework/lang/language.h"
#include "framework/platform/plugin/velmo_plugin.h"
#include "game/island/player.h"
#include "game/screens/base/form_manager.h"
#include "game/screens/sub/sub_form.h"
#include "game/state/app_data.h"
#include "game/ui/surface/game_pad.h"
#include "game/ui/surface/game_view.h"
#include "game/ui/surface/touch_effect_manager.h"

namespace game {
namespace {

void MarkPlayerSuspended(bool suspended) {
  const FormBase* bottom = FormManager::GetInstance().GetDownForm();
  Player* player = AppData::GetInstance().player_.get();
  // Without a player, or over another bottom screen, nothing is marked.
  if (player && bottom && bottom->GetId() == AppData::FORMID_GAME) player->Suspended = suspended;
}

}  // namespace

MyFormBase::MyFormBase(int id) : FormBase(id) {}

bool MyFormBase::Init() {
  app_ = IApplication::GetCurrentApp();
  apdat_ = &AppData::GetInstance();
  canvas_ = &Canvas::GetInstance();
  formMan_ = &FormManager::GetInstance();
  view_ = &GameView::GetInstance();
  pad_ = &GamePad::GetInstance();
  result_ = -1;
  canvas_->DecideKeyState();
  TouchEffectManager::GetInstance().RemoveSurface(*view_);
  // The hook holds `this`, so it must be gone before the screen is; `Finish` takes it out.
  view_->RegistTouchEventHook(*this, [this](TouchEvent& e) { return OnTouchEvent(e); });
  return true;
}

bool MyFormBase::Update() {
  // After 2147483646 comes 0, so the counter doesn't overflow.
  update_ = NextCount(update_);
  if (VelmoPlugin::IsDeviceSoundStopOnResume() && GetId() != AppData::FORMID_BOOT) {
    apdat_->ResumeBgm();
  }
  return true;
}

void MyFormBase::Draw(Graphics& /*g*/) {
  draw_ = NextCount(draw_);
}

bool MyFormBase::Resume() {
  MarkPlayerSuspended(false);
  return true;
}

void MyFormBase::Suspend() {
  MarkPlayerSuspended(true);
}

bool MyFormBase::Finish() {
  if (!view_) return true;  // popped before its first step
  TouchEffectManager::GetInstance().RemoveSurface(*view_);
  view_->UnregistTouchEventHook(*this);
  return true;
}

bool MyFormBase::Push(std::u16string_view text) {
  return Push(SubForm::MakeDialog(text));
}

bool MyFormBase::Push(std::u16string_view text, std::u16string_view cmds, int defaultSelect) {
  dialog_ = SubForm::MakeDialog(text, cmds, defaultSelect);
  return Push(dialog_);
}

bool MyFormBase::Pop(int result) {
  // Stored before the screen leaves the stack, so the answer is ready for whoever kept a pointer
  // to it.
  result_ = result;
  return Pop();
}

bool MyFormBase::Active() const {
  // Needs `Init` first, which sets `app_`.
  return AppData::IsTopForm(this) && app_->Focus();
}

void MyFormBase::SetSoftLabel(int left, int right) {
  // `at` raises for a number that the table doesn't hold.
  const std::u16string_view leftText = AppData::softLabels_.at(left);
  const std::u16string_view rightText = AppData::softLabels_.at(right);
  // Reaches the pad through `GetInstance`, so this step doesn't depend on `Init` having filled
  // `pad_`.
  GamePad::GetInstance().UpdateSoftLabelBonasVisible(rightText);
  SetSoftLabel(std::u16string(leftText), std::u16string(rightText));
}

bool MyFormBase::Jp() {
  return Language::Japanese();
}

bool MyFormBase::En() {
  return Language::English();
}

SharedText MyFormBase::LT(std::u16string_view text) {
  return Language::TranslateText(text);
}

SharedText MyFormBase::LT(std::u16string_view text, std::u16string_view arg) {
  return Language::LT(text, arg);
}

SharedText MyFormBase::LT(std::u16string_view text, int64_t arg) {
  return Language::LT(text, arg);
}

}  // namespace game
