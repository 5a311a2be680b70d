/*
 * Moves the cursor over the inns and the commands below them, and turns choices into requests.
 * Opening the form starts a request at once; Step then handles the keys, and Choose downloads an
 * inn, refreshes the list or opens the ranking as a second form. The job given to Request only
 * throws, so the answer comes through the failure handler.
 */
#include "game/online/screens/account/match_form.h"

#include "game/screens/sub/scroll.h"
#include "game/state/app_data.h"
#include "game/ui/surface/game_view.h"
#include "javalib/exceptions.h"

namespace game {

MatchForm::MatchForm(Type type) : RequestForm(FORMID_MATCH), type_(type) {
  rightLabel_ = AppData::SOFT_MODORU;
}

std::u16string MatchForm::ToString() const {
  return u"MatchForm:" + Unit(type_, false);
}

void MatchForm::Open() {
  ThreadStart(type_ == TYPE_RANKING ? THTYPE_RANKING : THTYPE_MATCHING);
}

int* MatchForm::FindField(int valueType) {
  return valueType == GameView::VALUE_SELMENU ? &command_ : RequestForm::FindField(valueType);
}

void MatchForm::SetTouchValue(int type, int value) {
  RequestForm::SetTouchValue(type, value);
  // A touch on a command sets only command_; the cursor has to follow to the command row, or it
  // would stay on an inn.
  if (TouchValueType(type) == GameView::VALUE_SELMENU) select_ = USER_MAX;
}

void MatchForm::Step() {
  if (Back()) return void(Pop());
  if (type_ != TYPE_MATCHING) return;
  // Rows 0 to 2 are the inns and 3 is the command row, hence the + 1: a step down from 3 leads to
  // 0.
  select_ = Wrap(select_ + UpDownStep(), USER_MAX + 1);
  if (select_ == USER_MAX && (Repeats(Keys::Left) || Repeats(Keys::Right))) command_ = 1 - command_;
  if (Selected()) Choose();
}

void MatchForm::Choose() {
  if (select_ < USER_MAX) {
    // Rows without an inn can be selected, but choosing one does nothing.
    if (select_ < std::ssize(userList_)) ThreadStart(THTYPE_DOWNLOAD);
  } else if (command_ == kRanking) {
    Push(std::make_shared<MatchForm>(TYPE_RANKING));
  } else {
    ThreadStart(THTYPE_MATCHING);
  }
}

void MatchForm::ThreadStart(RequestType request) {
  const auto done = [this, request] {
    if (request != THTYPE_DOWNLOAD) return;
    apdat_->frmGame_->Init();
    Pop();
  };
  const auto failed = [this](const Failure& failure) {
    Push(failure.text.empty() ? u"通信に失敗しました" : failure.text);
    // Only the ranking closes after a failure; the list stays, so that it can be refreshed.
    if (type_ == TYPE_RANKING) Pop();
  };
  Request([] { throw NotSupportedException(u"No server knows of inns."); }, done, failed);
}

}  // namespace game
