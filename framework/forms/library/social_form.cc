/*
 * Runs a menu for leaderboards and achievements, on which the up and down keys choose an action
 * and left and right the entry it applies to. The select key goes through UpdateMenu to Choose,
 * which needs a signed-in player. Loading a ranking moves state_ to STATE_LEADERBOARD_RECV while a
 * thread polls for the answer; the result comes back through the UI thread and opens a dialog,
 * after which Update returns to the menu. The flag loading_ is shared with that thread, and
 * clearing it drops the result.
 */
#include "framework/forms/library/social_form.h"

#include <algorithm>

#include "framework/forms/library/dialog_form.h"
#include "framework/lang/language.h"
#include "framework/online/device/rankings.h"
#include "framework/platform/boxes/dialog.h"
#include "framework/platform/plugin/velmo_plugin.h"
#include "framework/util/log.h"
#include "javalib/jrandom.h"
#include "javalib/jthread.h"
#include "javalib/numbers.h"
#include "javalib/ui_thread.h"

namespace velmo::loom {
namespace {

// IsPushSoftLabel compares these texts with the label that SetState put up, so both must use the
// same ones.
constexpr std::u16string_view kBack = u"戻る", kCancel = u"ｷｬﾝｾﾙ";

// At least 1, so that the remainder in MoveByKeys is defined for an empty list.
int CountOf(const auto& list) {
  return std::max(static_cast<int>(list.size()), 1);
}

/// Waits for the platform; no longer than somebody wants to know.
int WaitForRanking(const std::atomic<bool>& wanted) {
  // An answer of -1 means still loading. It is also what comes back when wanted was cleared during
  // the wait.
  int answer = Leaderboard::IsEndRankingLoad();
  while (answer == -1 && wanted) {
    Log::Info(u"SocialForm.Run(-1)");
    JThread::Sleep(50);
    answer = Leaderboard::IsEndRankingLoad();
  }
  Log::Info(u"SocialForm.Run(" + JInteger::ToString(answer) + u")");
  return answer;
}

std::u16string DescribeRanking(int answer) {
  if (answer > 0) return Leaderboard::GetResultRankingLoad();
  switch (answer) {
    case -5:
      return Language::LT(u"このランキングは現在開催していません。");
    case -4:
      return Language::LT(u"このランキングにはまだ登録していません。");
    case -3:
      return Language::LT(u"この機能をご利用になるには[iOS 14～]が必要です。");
    default:
      return Language::LT(u"順位を取得できませんでした。").str() + u"\n\n(" +
             JInteger::ToString(answer) + u")";
  }
}

}  // namespace

SocialForm::SocialForm() : LibraryFormBase(FORMID_SOCIAL) {
  choices_ = MENU_MAX;
}

SocialForm::~SocialForm() {
  StopLoading();
}

void SocialForm::SetState(State state) {
  StopLoading();
  state_ = state;
  SetSoftLabel(u"", std::u16string(state == STATE_LEADERBOARD_RECV ? kCancel : kBack));
}

std::u16string SocialForm::ToString() const {
  return u"SocialForm:" + JInteger::ToString(state_);
}

bool SocialForm::IsLogin() {
  return VelmoPlugin::IsAuthenticateNativeUser();
}

bool SocialForm::IsEnabledMenu(int menuIndex) {
  switch (menuIndex) {
    case MENU_LOAD_SCORE:
    case MENU_SEND_SCORE:
      return !Leaderboard::GetData().empty();
    case MENU_UNLOCK_ACHIEVEMENT:
      return !Achievement::GetData().empty();
    default:
      return true;
  }
}

std::u16string SocialForm::GetMenuStringID(int menuIndex) const {
  if (menuIndex == MENU_LOAD_SCORE || menuIndex == MENU_SEND_SCORE) {
    return Leaderboard::GetKey(selectLDB_);
  }
  return menuIndex == MENU_UNLOCK_ACHIEVEMENT ? Achievement::GetKey(selectACV_) : u"";
}

std::shared_ptr<DialogForm> SocialForm::MakeInductionDialog() {
  return std::make_shared<DialogForm>(
      Dialog::DIALOG_INFO, LT(u"メッセージ"),
      LT(u"この機能を利用するにはGame Centerへのログインが必要です。<br><br>設定アプリ > Game "
         u"Center"));
}

bool SocialForm::Init() {
  LibraryFormBase::Init();
  SetState(STATE_MAINSELECT);
  return true;
}

bool SocialForm::Update() {
  LibraryFormBase::Update();
  // Outside the menu, a dialog left by ShowRanking or the soft key leads back to it. The exchange
  // also empties dialogForm_, so this happens once for each dialog.
  if (state_ == STATE_MAINSELECT) {
    UpdateMenu();
  } else if (std::exchange(dialogForm_, nullptr) ||
             IsPushSoftLabel(state_ == STATE_LEADERBOARD_RECV ? kCancel : kBack, 0)) {
    SetState(STATE_MAINSELECT);
  }
  return true;
}

void SocialForm::UpdateMenu() {
  MoveByKeys();
  if (!canvas_->CheckKeyPulse(Canvas::KEY_SELECT)) {
    if (IsPushSoftLabel(kBack, 0)) Pop();
  } else if (IsLogin()) {
    Choose();
  } else {
    Push(MakeInductionDialog());
  }
}

void SocialForm::MoveByKeys() {
  if (canvas_->CheckKeyRepeat(Canvas::KEY_UP)) return MoveSelection(-1);
  if (canvas_->CheckKeyRepeat(Canvas::KEY_DOWN)) return MoveSelection(1);
  // Depends on the order of the menu: rows up to MENU_SEND_SCORE browse leaderboards, the later
  // ones achievements.
  const bool scores = select_ <= MENU_SEND_SCORE;
  int& chosen = scores ? selectLDB_ : selectACV_;
  const int count = scores ? CountOf(Leaderboard::GetData()) : CountOf(Achievement::GetData());
  // Adding count - 1 steps back without going negative: from 0 of 4 it gives 3.
  if (canvas_->CheckKeyRepeat(Canvas::KEY_LEFT)) chosen = (chosen + count - 1) % count;
  if (canvas_->CheckKeyRepeat(Canvas::KEY_RIGHT)) chosen = (chosen + 1) % count;
}

void SocialForm::Choose() {
  // MoveSelection stops on disabled rows too, so they are turned away here.
  if (!IsEnabledMenu(select_)) return;
  switch (select_) {
    case MENU_SHOW_SCORES:
      return Leaderboard::Show();
    case MENU_LOAD_SCORE:
      return StartRankingLoad();
    case MENU_SEND_SCORE:
      return SendRandomScore();
    case MENU_SHOW_ACHIEVEMENTS:
      return Achievement::Show();
    case MENU_LOAD_ACHIEVEMENTS:
      return Achievement::LoadAll();
    case MENU_UNLOCK_ACHIEVEMENT:
      return Achievement::Unlock(selectACV_, 100, true);
    case MENU_RESET_ACHIEVEMENT:
      return Achievement::ResetAll();
    default:
      return;
  }
}

void SocialForm::SendRandomScore() const {
  const int score = JRandom().NextInt(100);
  Leaderboard::Send(selectLDB_, score);
  Log::Info(Leaderboard::GetKey(selectLDB_) + u"へ\n" + JInteger::ToString(score) +
            u"点 を送信しました。");
}

void SocialForm::StartRankingLoad() {
  Leaderboard::StartRankingLoad();
  SetState(STATE_LEADERBOARD_RECV);
  // Must come after SetState, whose StopLoading clears the flag held at that time. Each load gets
  // a flag of its own, so that the next load does not revive a cancelled thread.
  loading_ = std::make_shared<std::atomic<bool>>(true);
  // The thread holds the flag and a weak pointer, so waiting does not keep the form alive.
  JThread([wanted = loading_, form = weak_from_this()] {
    const int answer = WaitForRanking(*wanted);
    if (!*wanted) return;
    const std::u16string message = DescribeRanking(answer);
    UiThread::Run([&] {
      const auto self = std::static_pointer_cast<SocialForm>(form.lock());
      // Checked again here, because the load may have been cancelled or the form destroyed since
      // the thread's own check.
      if (self && *wanted) self->ShowRanking(message);
    });
  }).Start();
}

// Only signals: the thread notices at its next look at the flag, and nothing here waits for it to
// end.
void SocialForm::StopLoading() {
  if (loading_) *loading_ = false;
}

void SocialForm::ShowRanking(std::u16string_view message) {
  Log::Info(u"SocialForm.Run(Push)");
  dialogForm_ = std::make_shared<DialogForm>(Dialog::DIALOG_INFO, LT(u"メッセージ"), message);
  dialogForm_->SetDrawBG(false);
  Push(dialogForm_);
}

}  // namespace velmo::loom
