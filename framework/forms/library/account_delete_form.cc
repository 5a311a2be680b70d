/*
 * Leads the player page by page to the deletion of the account and the saves, and then closes the
 * game. `page_` is the state the methods share: ChangePage sets it and brings message, selection,
 * locks and buttons in line with it. Update turns input into Choose or GoBack, except on the
 * deleting page, where it polls a flag that a worker thread sets. A failed attempt puts a
 * DialogForm on top, and its answer either starts a new worker or closes the screen. The draw
 * methods register the touch areas as they paint, so what can be touched follows the page.
 */
#include "framework/forms/library/account_delete_form.h"

#include <algorithm>

#include "framework/forms/library/dialog_form.h"
#include "framework/forms/library/window_style.h"
#include "framework/forms/manager/form_manager_base.h"
#include "framework/online/velmo_base.h"
#include "framework/platform/boxes/dialog.h"
#include "framework/platform/records/record_store.h"
#include "framework/resources/seb/seb.h"
#include "framework/resources/zuvareza.h"
#include "framework/util/log.h"
#include "javalib/jthread.h"

namespace velmo::loom {
namespace {

constexpr int kWindowWidth = 212, kWindowHeight = 200;
constexpr int kFrameHeight = 62;  // what the title bar and the buttons take
constexpr int kCodesHeight = 24;  // of them below the first message
constexpr int kButtonWidth = 99;

constexpr std::u16string_view kTitle = u"アカウント削除";
// Indexed by `Page`, so the order and number of the texts must match that enum.
constexpr std::u16string_view kMessages[] = {
    u"<co=ff0000>アカウントの削除</co>を行います。<br><br>ゲーム内の全データが削除され、<br>"
    u"有償アイテムの権利も全て失います。<br>※削除後は<co=ff0000>復旧不可</co>となります<br><br>"
    u"アカウントを削除しますか？",
    u"四隅の<co=0000ff>ロックを解除</co>してから、<br>中央の<co=ff0000>削除ボタン</"
    u"co>を押してください"
    u"。",
    u"最終確認です。<br><br>本当に<co=ff0000>アカウントを削除</co>してもよろしいですか？",
    u"通信中",
    u"アカウントの削除が完了しました。<br>ゲームを終了します。",
};

// The user id may be empty, and then its line is left out. A failure in MakePassword passes
// through here and out of the constructor.
std::u16string MakeCodes() {
  const std::u16string user = VelmoBase::GetInstance().GetUserId();
  std::u16string codes = u"Password:<co=0000ff>" + AccountDeleteForm::MakePassword() + u"</co>";
  if (!user.empty()) codes += u"<br>RequestID:<co=0000ff>" + user + u"</co>";
  return codes;
}

}  // namespace

AccountDeleteForm::AccountDeleteForm(int /*type*/, std::u16string_view operationMode,
                                     std::u16string_view other, int touchDlgCmd, int touchSwitch)
    : LibraryFormBase(FORMID_ACCOUNT_DELETE),
      sendInfoOperationMode_(operationMode),
      sendInfoOther_(other),
      TOUCH_ID_DLGCMD(touchDlgCmd),
      TOUCH_ID_SWITCH(touchSwitch),
      buttons_(MakeDialogButtons(Dialog::DIALOG_YESNO, {})),
      codes_(MakeCodes()) {
  ResizeWindow(kWindowWidth, kWindowHeight);
  // Sets `choices_` and `select_` from the buttons, so `buttons_` must be filled before this call.
  ChangePage(PAGE_0_SELECT);
}

void AccountDeleteForm::ResizeWindow(int windowW, int windowH) {
  windowSize_ = {windowW, windowH};
  textLay_.SetLineSpace(4);
  textLay_.SetColor(WindowStyle::TEXT_COLOR);
  ShowMessage();
}

void AccountDeleteForm::ShowMessage() {
  // The first page gives up 24 units of text height for the codes: 200 - 62 - 24 = 114 instead of
  // 138. The text starts 28 below the window's top, so it ends at 142, just where DrawPage puts
  // the codes (200 - 62 + 4).
  const int codes = page_ == PAGE_0_SELECT ? kCodesHeight : 0;
  textLay_.SetSize(static_cast<float>(windowSize_[0] - 8),
                   static_cast<float>(windowSize_[1] - kFrameHeight - codes));
  textLay_.SetText(LT(kMessages[page_]));
  textLay_.Flush();
}

void AccountDeleteForm::ChangePage(Page page) {
  page_ = page;
  // Closes the locks on each entry, so a player who comes back from the final question has to open
  // them again.
  if (page == PAGE_1_FOURCORNERS) lock_.fill(true);
  if (page == PAGE_4_EXIT) {
    buttons_ = MakeDialogButtons(Dialog::DIALOG_INFO, {});
    SetSoftLabel(u"", u"");
  }
  choices_ = static_cast<int>(buttons_.size());
  // The last button is preselected on every page, so a stray press of the select key does not
  // agree to anything before the exit page.
  select_ = choices_ - 1;  // no
  ShowMessage();
  // Comes last, when the page is fully set up. Entering this page is what starts the deletion, so
  // a retry simply enters it again.
  if (page == PAGE_3_DELETE) StartThread();
}

bool AccountDeleteForm::Init() {
  LibraryFormBase::Init();
  SetSoftLabel(u"", u"戻る");
  return true;
}

// What the player does.

int AccountDeleteForm::GetTouchValue(int type, int index) {
  // The kind of value sits above the low 16 bits of `type`, so those are masked off before the
  // comparison. A closed lock reads as 1.
  if ((type & ~0xFFFF) == VALUE_BOOL) return lock_.at(static_cast<size_t>(index));
  return LibraryFormBase::GetTouchValue(type, index);
}

void AccountDeleteForm::SetTouchValue(int type, int value) {
  if ((type & ~0xFFFF) != VALUE_BOOL) return LibraryFormBase::SetTouchValue(type, value);
  // For a lock, `value` is its index and not its new state: the call flips whatever is there. An
  // index above 3 makes `at` throw.
  bool& lock = lock_.at(static_cast<size_t>(value));
  lock = !lock;
}

bool AccountDeleteForm::OnTouchEvent(TouchEvent& e) {
  const int id = e.component->id, value = e.component->value;
  if (id == TOUCH_ID_DLGCMD) OnTouchDlgCmd(e.type, value, e);
  if (id == TOUCH_ID_SWITCH && e.type == TouchEvent::TYPE_UP) Set(value, *e.component);
  return false;
}

bool AccountDeleteForm::Update() {
  LibraryFormBase::Update();
  // Runs before the page is looked at, so a retry starts its worker and is polled in this same
  // update. Giving up closes the whole screen, not just the page.
  if (!TakeRetryAnswer()) return Pop();
  if (page_ == PAGE_3_DELETE) {
    // Until the worker is done, there is no way back.
    TakeThreadState();
  } else if (canvas_->CheckKeyPulse(Canvas::KEY_SELECT)) {
    Choose();
  } else if (IsPushSoftLabel(u"戻る", 0)) {
    GoBack();
  }
  return true;
}

void AccountDeleteForm::Choose() {
  // Must be tested before the selection: a yes on the exit page would step to page 5, past the end
  // of `kMessages`.
  if (page_ == PAGE_4_EXIT) {
    GetFormManager()->RemoveAllForms();
  } else if (select_ == SELECT_YES) {
    ChangePage(static_cast<Page>(page_ + 1));
  } else {
    GoBack();
  }
}

void AccountDeleteForm::GoBack() {
  if (page_ == PAGE_0_SELECT) {
    Pop();
  } else {
    ChangePage(static_cast<Page>(page_ - 1));
  }
}

// Deleting.

void AccountDeleteForm::StartThread() {
  SetSoftLabel(u"", u"");
  // Every attempt gets a flag of its own, shared by the screen and its worker. The worker holds
  // copies of the flag's pointer, the strings and the callback and doesn't touch `this`, so it can
  // finish after the screen is gone. `deleteFunc_` has to be set before this point to be run.
  thState_ = std::make_shared<std::atomic<ThreadState>>(ThreadState::Run);
  // The thread may outlive the screen.
  JThread([state = thState_, mode = sendInfoOperationMode_, other = sendInfoOther_,
           more = deleteFunc_] {
    try {
      Delete(mode, other, more);
      *state = ThreadState::Succeed;
    } catch (const std::exception& failure) {
      // The exception ends here, on the worker; the screen learns of it through the flag alone.
      Log::Info(u"The account can't be deleted", failure);
      *state = ThreadState::Failure;
    }
  }).Start();
}

/// The saves go last: a request that fails leaves everything as it was.
void AccountDeleteForm::Delete(const std::u16string& operationMode, const std::u16string& other,
                               const DeleteFunc& more) {
  VelmoBase::ConnectUser(operationMode, other);  // false: no account to delete
  // Reached when the request has not thrown. If `more` throws afterwards, the attempt counts as
  // failed with the saves already gone, and a retry runs all three steps again, so `more` must
  // bear being repeated.
  RecordStore::OpenRecordStore(0).RemoveAllRecord();
  if (more) more();
}

void AccountDeleteForm::TakeThreadState() {
  // Read once, so that both tests see the same value even if the worker writes in between.
  const ThreadState state = *thState_;
  if (state == ThreadState::Succeed) ChangePage(PAGE_4_EXIT);
  if (state != ThreadState::Failure) return;
  *thState_ = ThreadState::None;
  // The flag was set to None first, so this failure is reported once. The page stays on
  // PAGE_3_DELETE while the question is open.
  dialogForm_ = std::make_shared<DialogForm>(Dialog::DIALOG_YESNO, LT(u"メッセージ"),
                                             LT(u"エラーが発生しました<br>リトライしますか？"));
  Push(dialogForm_);
}

/// False when the player gives up.
bool AccountDeleteForm::TakeRetryAnswer() {
  if (!dialogForm_) return true;
  // Takes the pointer away, so an answer is used once. This relies on the screen not being updated
  // while the box is undecided: RESULT_NONE is not a yes and would close the screen.
  const int answer = std::exchange(dialogForm_, nullptr)->Result();
  if (answer == Dialog::BUTTON_YES) ChangePage(PAGE_3_DELETE);
  return answer == Dialog::BUTTON_YES;
}

// Drawing.

void AccountDeleteForm::Draw(Graphics& g) {
  LibraryFormBase::Draw(g);
  const WindowStyle::ScreenOrigin origin(g);
  const SizeF screen = GetRenderSize(g);
  WindowStyle::Darken(g, screen, 255);
  const auto [width, height] = windowSize_;
  const float left = screen.Width / 2 - static_cast<float>(width / 2);
  const float top = screen.Height / 2 - static_cast<float>(height / 2);
  WindowStyle::DrawWindow(g, left, top, width, height, kTitle);
  textLay_.Draw(g, left + 4, top + 28);
  DrawPage(g, left, top);
}

void AccountDeleteForm::DrawPage(Graphics& g, float left, float top) const {
  const auto [width, height] = windowSize_;
  switch (page_) {
    case PAGE_1_FOURCORNERS:
      // This page returns without a button row; the delete button in the middle takes the place of
      // yes.
      DrawLocks(g, left, top);
      DrawDeleteButton(g, left, top);
      return;
    case PAGE_3_DELETE:
      Zuvareza::DrawConnectingAnim(g, true);
      return;
    case PAGE_0_SELECT:
      g.SetColor(WindowStyle::TEXT_COLOR);
      g.DrawString2(codes_, left + 4, top + static_cast<float>(height - kFrameHeight + 4));
      break;
    default:
      break;
  }
  DrawButtonRow(g, buttons_, TOUCH_ID_DLGCMD, left, top + static_cast<float>(height - 22), width,
                kButtonWidth);
}

void AccountDeleteForm::DrawLocks(Graphics& g, float left, float top) const {
  constexpr int kTouchSize = 64;
  for (int i = 0; i < 4; ++i) {
    // `i % 2` picks the column and `i / 2` the row, so lock 3 sits at left + 197, top + 180. The
    // touch area of 64 is centred on that point.
    const float x = left + 16 + static_cast<float>(i % 2 * 181);
    const float y = top + 100 + static_cast<float>(i / 2 * 80);
    Seb& lock = *(lock_[static_cast<size_t>(i)] ? Zuvareza::Linked() : Zuvareza::Unlinked());
    g.PushMatrix(Matrix::Scale(0.5f, 0.5f));
    lock.Draw(g, x, y, 0, -1);
    g.PopMatrix();
    AddTouch(TOUCH_ID_SWITCH, static_cast<int>(x) - kTouchSize / 2,
             static_cast<int>(y) - kTouchSize / 2, kTouchSize, kTouchSize, Tv(VALUE_BOOL, i),
             nullptr);
  }
}

void AccountDeleteForm::DrawDeleteButton(Graphics& g, float left, float top) const {
  const float x = left + static_cast<float>((windowSize_[0] - kButtonWidth) / 2), y = top + 128;
  WindowStyle::DrawButton(g, x, y, kButtonWidth, kTitle, IsUnlocked());
  // While a lock is closed the button is painted but gets no touch area. Once open, its area spans
  // left + 56 to left + 155, between those of the locks, which end at left + 48 and begin again at
  // left + 165.
  if (!IsUnlocked()) return;
  AddTouch(TOUCH_ID_DLGCMD, static_cast<int>(x), static_cast<int>(y) - 12, kButtonWidth, 40,
           Tv(VALUE_SELECT, SELECT_YES), nullptr);
}

bool AccountDeleteForm::IsUnlocked() const {
  return std::ranges::none_of(lock_, std::identity());
}

}  // namespace velmo::loom
