/*
 * Runs a small state machine, one step for each update, that ends by handing over to the next form
 * or by popping itself. The state set before the push decides the path: the plain splash goes
 * straight to `STATE_READY`, the fade passes through the trophies first, and the check after a
 * resume never leaves its state. Questions are dialogs pushed on top; their answer is picked up by
 * the first update after they close. The check for a changed cloud save runs on a worker, which
 * shares only an atomic value with the form.
 */
#include "framework/forms/library/splash_form.h"

#include "framework/forms/library/dialog_form.h"
#include "framework/forms/library/window_style.h"
#include "framework/forms/manager/form_manager_base.h"
#include "framework/graphics/text/text_layout.h"
#include "framework/online/device/trophy.h"
#include "framework/platform/boxes/dialog.h"
#include "framework/platform/plugin/velmo_plugin.h"
#include "framework/resources/seb/seb.h"
#include "framework/resources/zuvareza.h"
#include "framework/settings/config.h"
#include "framework/util/log.h"
#include "framework/util/math/graph.h"
#include "javalib/jthread.h"
#include "javalib/numbers.h"

namespace velmo::loom {
namespace {

constexpr int kSplashFrames = 61, kSplashFadeFrames = 8, kNoticeFrames = 121;
constexpr int kMascotDelay = 3;
constexpr float kThinOutline = 0.5f;

constexpr char16_t kCancelLabel[] = u"ｷｬﾝｾﾙ";
constexpr std::u16string_view kCloudSaveChanged =
    u"別の端末でiCloudのセーブデータが更新されました。<br>"
    u"iCloudから受信すると現在のこの端末のデータに上書きされます。<br><br>"
    u"このまま続けてプレイした後にセーブをすると、現在のデータがサーバーに上書きされます。";

void Print(std::u16string_view text) {
  if (Config::PRINT) Log::Info(text);
}

}  // namespace

// The counter starts anew with each state, so the frame limits in `UpdateState` count from the
// entry into the state.
void SplashForm::SetState(State state) {
  state_ = state;
  frame_ = 0;
}

void SplashForm::SetTrophyData(int trophyMax) {
  Trophy::SetData(trophyMax);
  trophySkip_ = trophyMax == -1 && Config::DEBUG;
}

std::u16string SplashForm::ToString() const {
  return u"SplashForm:" + JInteger::ToString(state_);
}

bool SplashForm::Init() {
  LibraryFormBase::Init();
  frame_ = 0;
  // Only the check after a resume can be cancelled. `state_` is read here, which is why it has to
  // be set before the form is initialised.
  SetSoftLabel(u"", state_ == STATE_RESUMECHECK ? kCancelLabel : u"");
  if (state_ == STATE_RESUMECHECK) CheckCloudSave();
  if (state_ == STATE_ARCADESPLASH) VelmoPlugin::StartArcadeSplash();
  // The setting is shared by all drawing, so the old value is kept for `Finish` to put back.
  saveAutoTextLayout_ = Graphics::IsAutoTextLayout();
  Graphics::SetAutoTextLayout(false);
  return true;
}

bool SplashForm::Finish() {
  LibraryFormBase::Finish();
  // Empty when `Init` never ran; then there is nothing to restore.
  if (saveAutoTextLayout_) Graphics::SetAutoTextLayout(*saveAutoTextLayout_);
  return true;
}

bool SplashForm::Update() {
  LibraryFormBase::Update();
  // Counted before the step, so the first update of a state sees 1. The splash therefore ends in
  // its 61st update and the fade in its 9th.
  ++frame_;
  UpdateState();
  return true;
}

void SplashForm::UpdateState() {
  switch (state_) {
    case STATE_SPLASHWAIT:
      if (frame_ < kSplashFrames) return;
      Graphics::SetOutlineWidth(kThinOutline);
      return SetState(STATE_READY);
    case STATE_FADEIN:
      if (frame_ > kSplashFadeFrames) SetState(STATE_TROPHYINIT);
      return;
    case STATE_TROPHYINIT:
      StartTrophies();
      return SetState(STATE_CHECKBROKEN);
    case STATE_CHECKBROKEN:
      // Without a question asked before, there is no answer to follow and the game may start.
      if (!FollowAnswer(STATE_RESTORE, STATE_RESTART)) SetState(STATE_READY);
      return;
    case STATE_RESTORE:
      if (!FollowAnswer(STATE_RESTART, STATE_RESTART)) SetState(STATE_READY);
      return;
    case STATE_RESTART:
      // The first update finds no answer and asks. The update after the dialog has closed finds
      // one and moves on, so the question isn't pushed twice.
      if (FollowAnswer(STATE_READY, STATE_EXITGAME)) return;
      return Ask(std::make_shared<DialogForm>(
          Dialog::DIALOG_YESNO, LT(u"メッセージ"),
          LT(u"破損したセーブデータを削除して<br>ゲームを開始しますか？")));
    case STATE_EXITGAME:
      // Both answers lead back to `STATE_RESTART`, so the player goes round between the two
      // dialogs until the first one is answered with yes.
      if (FollowAnswer(STATE_RESTART, STATE_RESTART)) return;
      return Ask(std::make_shared<DialogForm>(Dialog::DIALOG_INFO, LT(u"メッセージ"),
                                              LT(u"ゲームを終了してください。")));
    // These states do no work of their own and cost one update each. After the arcade splash, for
    // instance, one update leaves `STATE_CLOUDLOAD` and the next one starts the following form.
    case STATE_CHECKSPACE:
    case STATE_CLOUDLOAD:
    case STATE_CLOUDWAIT:
      return SetState(STATE_READY);
    // Stays here until `SetState` is called from elsewhere.
    case STATE_CHECKSPACE_C:
      return;
    case STATE_AUTOSAVE:
      if (frame_ >= kNoticeFrames) SetState(STATE_READY);
      return;
    case STATE_READY:
      return StartNextForm();
    case STATE_ARCADESPLASH:
      if (!VelmoPlugin::IsEndArcadeSplash()) return;
      Graphics::SetOutlineWidth(kThinOutline);
      return SetState(STATE_CLOUDLOAD);
    case STATE_RESUMECHECK:
      return AskForCloudSave();
  }
}

void SplashForm::StartTrophies() const {
  Print(trophySkip_ ? u"trophySkip_(True)" : u"trophySkip_(False)");
  if (trophySkip_) return;
  Print(u"VelmoPlugin.TrophyInitialise[Start]");
  Trophy::Initialise();
  Print(u"VelmoPlugin.TrophyInitialise[End]");
}

void SplashForm::StartNextForm() {
  // Without a next form the pop alone uncovers whatever lies below.
  if (nextForm_) FormManagerBase::GetInstance()->ChangeCurrentForm(nextForm_, false);
  Pop();
}

// Questions to the player.

void SplashForm::Ask(std::shared_ptr<DialogForm> question) {
  dialogForm_ = std::move(question);
  Push(dialogForm_);
}

std::optional<int> SplashForm::TakeAnswer() {
  if (!dialogForm_) return std::nullopt;
  // Taking the dialog out makes each answer count once; left in place, it would be read again by
  // the next update. The result is read without asking whether the dialog has closed, which relies
  // on this form not being updated while the dialog lies above it.
  return std::exchange(dialogForm_, nullptr)->Result();
}

bool SplashForm::FollowAnswer(State yes, State no) {
  const std::optional<int> answer = TakeAnswer();
  // Anything but `BUTTON_YES` counts as no.
  if (answer) SetState(*answer == Dialog::BUTTON_YES ? yes : no);
  return answer.has_value();
}

// The save of other devices.

void SplashForm::CheckCloudSave() {
  cloudSave_ = std::make_shared<std::atomic<CloudSave>>(CloudSave::Checking);
  // The worker holds its own reference to the result and no pointer to the form, so it may finish
  // after the form has been popped.
  JThread([found = cloudSave_] {
    bool changed = false;
    try {
      // A failed check leaves `changed` false and is treated like an unchanged save, so the player
      // is not held up by it.
      changed = VelmoPlugin::iCloudCheckUpdateSync();
    } catch (const std::exception& failure) {
      Log::Info(u"The saves of other devices can't be checked", failure);
    }
    *found = changed ? CloudSave::Changed : CloudSave::Same;
  }).Start();
}

void SplashForm::AskForCloudSave() {
  // The answer comes first because `cloudSave_` still says `Changed` after the question; tested in
  // another order, the dialog would open again. `cloudSave_` exists only if `Init` ran in
  // `STATE_RESUMECHECK`.
  if (const std::optional<int> answer = TakeAnswer()) {
    // The save is received when the game starts anew.
    if (*answer == Dialog::BUTTON_YES) {
      GetFormManager()->RemoveAllForms();
    } else {
      Pop();
    }
  } else if (*cloudSave_ == CloudSave::Checking) {
    // Cancelling doesn't stop the worker; its result is just not read any more.
    if (IsPushSoftLabel(kCancelLabel, 0)) Pop();
  } else if (*cloudSave_ == CloudSave::Same) {
    Print(u"STATE_RESUMECHECK    No Change Pop");
    Pop();
  } else {
    Print(u"STATE_RESUMECHECK    Change Dialog");
    auto question = std::make_shared<DialogForm>(
        Dialog::DIALOG_YESNO, LT(u"メッセージ"), LT(kCloudSaveChanged),
        LT(u"データを受信してこの端末に上書きする") + u"," + LT(u"このまま続けてプレイする"), true);
    question->SetDrawBG(false);
    Ask(std::move(question));
  }
}

// Drawing.

void SplashForm::Draw(Graphics& g) {
  LibraryFormBase::Draw(g);
  const WindowStyle::ScreenOrigin origin(g);
  const SizeF view = GetViewSize();
  WindowStyle::Darken(g, view, 255);
  // Updates 1 to 3 of the splash show plain black; the mascot appears with the 4th.
  const bool starts = state_ == STATE_SPLASHWAIT && frame_ <= kMascotDelay;
  if (!starts && state_ != STATE_RESUMECHECK) DrawMascot(g, view);
  if (state_ == STATE_AUTOSAVE) {
    g.PushFont(10);
    TextLayout::Draw(g,
                     u"このゲームはオートセーブに対応しています。<br><br>"
                     u"このアイコンが表示されている間は<br>電源を切らないでください。",
                     view.Width / 2, view.Height / 2 - 12, Graphics::WHITE,
                     Graphics::ANCHOR_CENTER | Graphics::ANCHOR_BOTTOM);
    g.PopFont();
  }
  if (state_ == STATE_RESUMECHECK) {
    Zuvareza::DrawConnectingAnim(g, static_cast<int>(view.Width / 2),
                                 static_cast<int>(view.Height / 2) + 12, false);
  }
  if (state_ == STATE_FADEIN) {
    // Painted last, so that the black lies over the mascot as well and thins out from 255 to 0
    // within 8 updates.
    WindowStyle::Darken(g, view, Graph::Easing(255, 0, kSplashFadeFrames, frame_, 0));
  }
}

void SplashForm::DrawMascot(Graphics& g, SizeF view) const {
  constexpr int kOutline = static_cast<int>(0xFF1E1E1E);
  // Measured from the lower right corner: on a view of 240 by 320 the mascot is placed at (216,
  // 312) and its text ends at x = 192, to the left of it.
  Zuvareza::Vevuvida()->Draw(g, view.Width - 24, view.Height - 8);
  g.SetColor(Graphics::WHITE);
  g.DrawStringBold(u"システム準備中", view.Width - 48, view.Height - 14, kOutline,
                   Graphics::ANCHOR_RIGHT | Graphics::ANCHOR_BOTTOM);
}

}  // namespace velmo::loom
