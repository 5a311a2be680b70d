/*
 * Runs the start of the game as a state machine that `Update` advances. `FollowLoader` turns the
 * loader's phase into a state; success leads through a short bow to `STATE_FINISH`, failure to
 * `STATE_ERROR`. In `STATE_FINISH`, `GoOnToTitle` gives one pending message per call and changes
 * to the title when none is left. `ReportFailure` shows the error first and ends the run when
 * called again. `Init` sets everything back, as the form may start more than once.
 */
#include "game/screens/boot/boot_form.h"

#include <utility>

#include "framework/platform/boxes/dialog.h"
#include "game/screens/base/form_manager.h"
#include "game/screens/boot/boot_loader.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/sub_form.h"
#include "game/screens/sub/widgets.h"
#include "game/screens/title/slot_panel.h"
#include "game/state/app_data.h"
#include "game/state/my_config.h"
#include "game/state/services.h"
#include "game/ui/surface/game_view.h"
#include "host/program/program.h"
#include "javalib/numbers.h"

namespace game {
namespace {

void ShowPlainError(const BootLoader::Failure& failure) {
  // Only the yes/no form of the dialog, used when an account is needed, offers the way to the
  // site.
  Dialog dialog(failure.needsAccount ? Dialog::DIALOG_YESNO : Dialog::DIALOG_INFO, u"ｴﾗｰ");
  dialog.SetText(failure.text);
  dialog.Show([](int answer) {
    if (answer == Dialog::BUTTON_YES) Canvas::OpenBrowser(Config::URL_SITE);
  });
}

}  // namespace

BootForm::BootForm() : MyFormBase(AppData::FORMID_BOOT) {}

BootForm::~BootForm() = default;

bool BootForm::Init() {
  MyFormBase::Init();
  // The system save is opened first, because the services are given a block of it. A failure is
  // remembered here and told to the player after loading.
  systemSaveLost_ = !apdat_->OpenSystemSave();
  Services::Get().Init(apdat_->SystemBlock(AppData::SYSSAVEB_VELMO_SERVICE));
  canvas_->SetKeyRepeatInterval(10);
  canvas_->SetKeyDoubleInterval(4);
  Graphics::SetOutlineWidth(0.5f);
  SetSoftLabel(AppData::SOFT_NONE, AppData::SOFT_NONE);

  scene_ = std::make_unique<BootScene>();
  dialog_.reset();
  regist_.clear();
  promotion_ = {};
  bowWait_ = 0;
  ChangeState(STATE_LOAD);
  loader_ = std::make_unique<BootLoader>();
  return true;
}

bool BootForm::Finish() {
  loader_.reset();
  scene_.reset();
  return MyFormBase::Finish();
}

std::u16string BootForm::ToString() const {
  return u"BootForm:" + Unit(state_, false);
}

void BootForm::ChangeState(State state) {
  // `FollowLoader` asks for the same state again in each update while connecting. Resetting
  // `frame_` just on a real change lets the caption's dots go on counting.
  if (std::exchange(state_, state) != state) frame_ = 0;
}

bool BootForm::Update() {
  MyFormBase::Update();
  if (canvas_->CheckKeyPulse(Keys::Num1)) Config::SHOW_DEBUG = !Config::SHOW_DEBUG;
  frame_ = NextCount(frame_);
  if (state_ == STATE_VERSIONUP) {
    Canvas::VersionUp(Config::URL_VERSIONUP);
    formMan_->RemoveAllForms();
  } else if (state_ == STATE_LANTERN) {
    if (!promotion_.Update()) ChangeState(STATE_FINISH);
  } else if (bowWait_ > 0) {
    Bow();
  } else if (state_ != STATE_FINISH) {
    FollowLoader();
  }
  // These two checks stand apart from the chain above, so a state reached in this update is acted
  // on at once.
  if (state_ == STATE_ERROR) ReportFailure();
  if (state_ == STATE_FINISH) GoOnToTitle();
  return true;
}

void BootForm::FollowLoader() {
  switch (loader_->GetPhase()) {
    case BootLoader::Phase::kLoading:
      return;
    case BootLoader::Phase::kConnecting:
      return ChangeState(STATE_REGIST);
    case BootLoader::Phase::kFailed:
      return ChangeState(STATE_ERROR);
    case BootLoader::Phase::kDone:
      // Both results are kept until `GoOnToTitle` can tell of them. An outdated game skips the
      // bow. Otherwise `bowWait_` becomes positive, and `Update` calls `Bow` in place of this
      // method.
      cannotStore_ = apdat_->IsStoreFailing();
      offline_ = Services::Get().FailedToConnect();
      if (IsOutdated()) return ChangeState(STATE_FINISH);
      bowWait_ = BootScene::kBowUpdates;
      return ChangeState(STATE_REGIST);
  }
}

void BootForm::Bow() {
  // The Select key cuts the bow short.
  bowWait_ = canvas_->CheckKeyPulse(Keys::Select) ? 0 : bowWait_ - 1;
  if (bowWait_ == 0) ChangeState(STATE_FINISH);
}

bool BootForm::IsOutdated() const {
  // No answer counts as up to date. Otherwise the text before the first line break is compared, or
  // the whole text if there is none; an equal version is not outdated.
  if (regist_.empty()) return false;
  return JInteger::ParseInt(regist_.substr(0, regist_.find_first_of(u"\r\n"))) >
         AppData::APPLI_VERSION;
}

void BootForm::GoOnToTitle() {
  // A new version takes precedence over the other messages. The `exchange` calls clear each flag
  // as it is read, so its message appears once and the next call moves on to the following one.
  if (IsOutdated()) {
    Push(u"ｱﾌﾟﾘのﾊﾞｰｼﾞｮﾝｱｯﾌﾟを行います");
    ChangeState(STATE_VERSIONUP);
  } else if (std::exchange(systemSaveLost_, false)) {
    TellOfLostSystemSave();
  } else if (std::exchange(cannotStore_, false)) {
    Push(AppData::CANNOT_STORE);
  } else if (std::exchange(offline_, false)) {
    Push(SubForm::Create(SubForm::TYPE_HTTP_CONNECT_ERR));
  } else {
    formMan_->ChangeCurrentForm(apdat_->frmTitle_, false);
  }
}

void BootForm::TellOfLostSystemSave() {
  Push(u"設定とスコア、引継データが\n壊れたため、初期化しました");
  // The slot list is restored before the slots are asked whether they are free.
  apdat_->RestoreSlotList();
  const bool gamesStay = !SaveChoice{0}.IsSlotFree() || !SaveChoice{1}.IsSlotFree();
  if (gamesStay) Push(u"セーブしたゲームは\n残っています");  // below the first message
}

// The game's own windows need pictures that may be just what failed to load.
void BootForm::ReportFailure() {
  const BootLoader::Failure& failure = loader_->GetFailure();
  // The state stays at `STATE_ERROR`, so this method is called again in a later update. A window
  // that was already pushed means that the player has been told, and the run ends.
  if (dialog_) return EndRun();
  // Without `resCom_` the platform's own dialog is used, and the run ends straight away.
  if (!apdat_->resCom_) {
    ShowPlainError(failure);
    return EndRun();
  }
  dialog_ = failure.needsAccount ? SubForm::MakeNoMymenu(failure.text)
                                 : SubForm::MakeDialog(failure.text);
  Push(dialog_);
}

void BootForm::EndRun() {
  host::Program::SetFailed();
  const bool report = canvas_->CheckKeyState(Keys::Pound);
  // The support form is made only if the Pound key is held. It needs the cause from `loader_`,
  // which `Finish` resets, so it is created before the forms are removed and pushed after that, or
  // it would be removed with them.
  auto support = report ? Services::Get().MakeSupportForm(loader_->GetFailure().cause) : nullptr;
  formMan_->RemoveAllForms();
  if (support) formMan_->Push(std::move(support));
}

void BootForm::Draw(Graphics& g) {
  MyFormBase::Draw(g);
  paint::Fill(g, {0, 0, ViewWidth(), ViewHeight()}, 0x001442);
  // This range relies on the order of the enum: download, load and regist must stay next to each
  // other. In the remaining states except `STATE_LANTERN`, just the plain background is painted.
  const bool working = state_ >= STATE_DOWNLOAD && state_ <= STATE_REGIST;
  if (!working && state_ != STATE_LANTERN) return;

  const paint::Origin centred(g, LayoutCorner().x, LayoutCorner().y);
  scene_->Draw(g, update_, bowWait_);
  working ? DrawCaption(g) : promotion_.Draw(g);
}

void BootForm::DrawCaption(Graphics& g) {
  // The dots rest during the bow, when the work is done.
  const int dots = bowWait_ > 0 ? 0 : BootScene::CountDots(frame_);
  if (state_ == STATE_REGIST) {
    const paint::FontSize font(g, En() ? 10 : 11);
    BootScene::DrawCaption(g, u"ﾊﾞｰｼﾞｮﾝﾁｪｯｸ中", dots, -8);
  } else {
    BootScene::DrawBar(g, loader_->loadCnt_, loader_->loadMax_);
    BootScene::DrawCaption(g, state_ == STATE_DOWNLOAD ? u"初回起動中" : u"ｱﾌﾟﾘ起動中", dots, 0);
  }
}

int BootForm::GetTouchValue(int type, int index) {
  // The focus belongs to the promotion box; other values are left to the base class.
  if (TouchValueType(type) == GameView::VALUE_FOCUS) return promotion_.focus_;
  return MyFormBase::GetTouchValue(type, index);
}

void BootForm::SetTouchValue(int type, int value) {
  if (TouchValueType(type) != GameView::VALUE_FOCUS) return MyFormBase::SetTouchValue(type, value);
  promotion_.focus_ = value;
}

}  // namespace game
