/*
 * Holds what the screens about friends have in common: `Create` picks the class for a type,
 * `Paint` frames the drawing of the derived screens, and helpers build their commands, windows and
 * error dialogs. A derived screen starts a request with one of the failure handlers from here,
 * which turn an error into a dialog on top of it. While the request runs, `Paint` shows the
 * connecting window in place of the screen.
 */
#include "game/online/screens/friends/friend_form.h"

#include "framework/util/log.h"
#include "framework/util/text/string_util.h"
#include "game/online/screens/connect_form.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/sub_form.h"
#include "game/screens/sub/widgets.h"
#include "game/state/drawing/windows.h"
#include "game/state/screen_stack.h"
#include "game/state/soft_labels.h"
#include "game/ui/surface/game_view.h"
#include "game/util/velmo_text.h"
#include "host/base/failures.h"
#include "javalib/exceptions.h"

namespace game {

FriendForm::FriendForm(Type type, Friend other)
    : RequestForm(FORMID_FRIEND), type_(type), friend_(std::move(other)) {
  // Leans on the order of the enum: whatever stands from `TYPE_PLAY_BONUS1` on is a bonus screen
  // and gets no soft label for going back. A type added at the end would be treated the same way.
  const bool animated = type == TYPE_APPROVE2 || type >= TYPE_PLAY_BONUS1;
  leftLabel_ = type == TYPE_FRIEND_LIST ? SoftLabels::SOFT_RENAME : SoftLabels::SOFT_NONE;
  rightLabel_ = animated ? SoftLabels::SOFT_NONE : SoftLabels::SOFT_MODORU;
}

FriendForm::Ptr FriendForm::Create(Type type, const Friend& other) {
  switch (type) {
    case TYPE_INPUT_NAME:
    case TYPE_RENAME:
      return MakeNameEntry(type);
    case TYPE_FRIEND_LIST:
      return MakeFriendList();
    case TYPE_SEARCH:
      return MakeFriendSearch();
    case TYPE_APPROVE2:
      return MakeApprovalReport(other);
    case TYPE_ABOUT_FRIEND:
      return MakeAboutFriends();
    case TYPE_PLAY_BONUS1:
      return MakePlayBonusOffer();
    case TYPE_NEW_FRIEND_BONUS1:
      return MakeNewFriendOffer();
    case TYPE_NEW_FRIEND_BONUS2:
      return MakeNewFriendReport(other);
    // Meant for the questions: to apply, to approve, to refuse and their follow-ups.
    // `TYPE_ERROR_MSG` and `TYPE_PLAY_BONUS2` would end up here as well, so they have to be made
    // with their own functions.
    default:
      return MakeFriendQuestion(type, other);
  }
}

// Turns a raw text into one or two parts. "AB|CD&EF" loses its "|" and is split into "ABCD" and
// the note "EF"; without a note a plain dialog will do.
std::shared_ptr<FormBase> FriendForm::MakeErrorDialog(std::u16string_view msg,
                                                      std::u16string_view args) {
  std::u16string text(msg);
  if (text.empty()) {
    text = VelmoText::LT(
        u"通信できませんでした。|設定を確認し時間を|おいて挑戦して下さい。&"
        u"ﾌﾚﾝﾄﾞは<friend_max>人まで登録できます");
  }
  text = StringUtil::Replace(text, u"<friend_max>", Unit(FriendData::FRIEND_MAX, false));
  // A name is filled in last, since it may hold a "&" of its own.
  std::vector<std::u16string> parts = StringUtil::Split(StringUtil::Replace(text, u"|", u""), u"&");
  // Makes sure that there is a second part to look at, empty if the text had no "&". Anything
  // after a second "&" is dropped.
  parts.resize(2);
  if (!args.empty()) {
    for (std::u16string& part : parts) part = StringUtil::Replace(part, args);
  }
  if (parts[1].empty()) return SubForm::MakeDialog(parts[0]);
  return MakeErrorMsgForm(parts[0], parts[1]);
}

std::u16string FriendForm::ToString() const {
  return u"FriendForm:" + Unit(type_, false);
}

// Whatever the failure was, the player gets the general text. The handler holds on to this screen,
// as it pushes the dialog from there.
FriendForm::OnFailure FriendForm::TellNotReached() {
  return [this](const Failure&) { Push(MakeErrorDialog()); };
}

// The server's text decides on the dialog; if it is empty, `MakeErrorDialog` falls back to the
// general one. The name is moved into the handler, so the caller's string needn't live until the
// answer comes.
FriendForm::OnFailure FriendForm::TellServersWord(std::u16string name) {
  return [this, name = std::move(name)](const Failure& failure) {
    Push(MakeErrorDialog(failure.text, name));
  };
}

// If the mail can't be opened, the reason goes to the log and the player sees the general error
// dialog.
void FriendForm::Invite() {
  try {
    FriendData::ActionSendMail(
        friendData_.INTRODUCTION_SUBJECT,
        StringUtil::Replace(friendData_.INTRODUCTION_TEXT, u"<0>", FriendData::GetFriendID()));
  } catch (const std::exception& failure) {
    Log::Info(Describe(failure));
    Push(MakeErrorDialog());
  }
}

// Names come from strangers: one that can't be drawn must not end the game.
void FriendForm::Paint(Graphics& g) {
  if (!ScreenStack::IsTopForm(this)) return;
  try {
    // The derived screens register their touch areas while painting, so none are added while a
    // request is running.
    IsBusy() ? ConnectForm::DrawConnect(g) : PaintScreen(g);
  } catch (const std::exception& failure) {
    host::Failures::Report("drawing a screen about friends", failure);
  }
}

void FriendForm::AddChoice(Graphics& g, const Rect& area, int value, Margins margins) {
  // The order must match that of `Margins` and of `Margin`: left, right, top, bottom.
  const auto [left, right, top, bottom] = margins;
  AddTouch(g, area, GameView::ID_DLGSEL, value,
           TouchOption::Create()->Margin(left, right, top, bottom));
}

Rect FriendForm::DrawCommand(Graphics& g, std::u16string_view text, int x, int y, int color,
                             bool chosen, int margin) const {
  g.SetColor(color | Graphics::BLACK);
  return WindowDrawing::DrawCommand(g, text, x, y, paint::kCentre, chosen, margin, chosen, this,
                                    update_);
}

void FriendForm::DrawTwoCommands(Graphics& g, const WindowArea::Edges& box, int y,
                                 std::u16string_view left, std::u16string_view right, int chosen,
                                 int first) const {
  // The commands sit at the thirds of the box, each moved 16 outwards: for a width of 198 their
  // centres are 50 and 148 from the left edge. `chosen` counts from 0 whatever `first` is, and -1
  // lights neither.
  const int third = box.Width() / 3;
  const int centres[] = {box.left + third - 16, box.left + 2 * third + 16};
  for (const int i : {0, 1}) {
    const Rect area = DrawCommand(g, i == 0 ? left : right, centres[i], y, 0, chosen == i);
    AddChoice(g, area, GameView::VALUE_SELECT | (first + i), {20, 20, 10, 10});
  }
}

WindowArea FriendForm::DrawNoticeWindow(Graphics& g, std::u16string_view title) {
  const WindowArea window = DrawWindow(g, 212, 118, title, 5, 6, 7, WNDFLAG_BOX);
  for (const int x : {window.box.left + 13, window.box.right - 34}) {
    pictures_.Draw(g, anim::friend_::EXCLAMATION, x, window.box.top + 13);
  }
  return window;
}

}  // namespace game
