/*
 * Lists the player's friends with their playing time and leads on to the other screens about them.
 * Opening it starts a request that saves, reports the player's own minutes and fetches the list;
 * the rows are read from the shared friend data whenever they are drawn or opened, so they follow
 * its result. `select_` holds the row, with the two commands counting as one more row below, and
 * `select2_` tells which command is meant.
 */
#include "framework/online/velmo_base.h"
#include "game/online/screens/friends/friend_form.h"
#include "game/online/screens/strokes.h"
#include "game/screens/sub/scroll.h"
#include "game/screens/sub/texts.h"
#include "game/state/soft_labels.h"
#include "game/ui/surface/game_view.h"

namespace game {
namespace {

/// A row for each friend that the player may have, and two commands below them.
class FriendList final : public FriendForm {
 public:
  FriendList() : FriendForm(TYPE_FRIEND_LIST) {}

  // A touch carries one number, but the commands need two. Values 0 to 4 are rows and go through
  // unchanged; 5 and 6 are the commands, so 6 becomes row 5 with `select2_` 1. This must follow
  // the base call, which would otherwise leave a row that doesn't exist.
  void SetTouchValue(int type, int value) override {
    FriendForm::SetTouchValue(type, value);
    if (TouchValueType(type) != GameView::VALUE_SELECT || value < kCommandRow) return;
    select_ = kCommandRow;
    select2_ = value - kCommandRow;
  }

 private:
  static constexpr int FRIEND_LIST_MAX = 5, kCommandRow = FRIEND_LIST_MAX;
  static_assert(FriendData::FRIEND_MAX == FRIEND_LIST_MAX, "the list has a single page");

  void Open() override {
    Refresh();
    int32_t& flags = friendData_.Int(FriendData::FRISAVEI_FLAG);
    // The explanation opens by itself as long as the flag is unset. The flag is raised just after
    // the check, so later visits go straight to the list.
    if (!Check(flags, FriendData::FRISAVE_FLAG_ABOUT_FRIEND)) Push(Create(TYPE_ABOUT_FRIEND));
    flags |= FriendData::FRISAVE_FLAG_ABOUT_FRIEND;
  }

  void Refresh() {
    // Copied, so that the number sent and the number remembered on success are the same even if
    // the count moves on in the meantime.
    const int minute = friendData_.Int(FriendData::FRISAVEI_MINUTE_MY);
    const auto job = [&data = friendData_, minute, told = friendData_.previousUpdateMinute_] {
      VelmoBase::GetInstance().Save();
      // The server hears of the minutes just when they differ from those last sent. The empty name
      // goes with a call that is about the minutes alone.
      if (minute != told) FriendData::CgiRegistFriend({}, minute);
      data.RefreshFriendList();
    };
    // Without an answer the list closes behind the error dialog. `previousUpdateMinute_` keeps its
    // old value then, so the next visit sends the minutes again.
    const auto failed = [this](const Failure&) {
      Push(MakeErrorDialog());
      Pop();
    };
    Request(
        job, [this, minute] { friendData_.previousUpdateMinute_ = minute; }, failed);
  }

  // Null for a row that no friend fills. The pointer leads into the list itself, so it mustn't be
  // kept beyond a refresh.
  const Friend* FriendIn(int row) const {
    return row < std::ssize(friendData_.friendList_) ? &friendData_.friendList_[row] : nullptr;
  }

  /// The last row shows who has asked, as long as no friend needs it.
  const Friend* RequestIn(int row) const {
    // With four friends row 4 shows the first request; with five the row is taken, and requests
    // stay hidden until a place is free.
    const bool shown = row == FRIEND_LIST_MAX - 1 && !FriendIn(row);
    return shown && !friendData_.applyList_.empty() ? &friendData_.applyList_.front() : nullptr;
  }

  void Step() override {
    // Six rows in a ring: five for friends and one for the commands, so going up from row 0 leads
    // to the commands.
    select_ = Wrap(select_ + UpDownStep(), kCommandRow + 1);
    // Left and right mean something on the command row alone, where they swap the two commands.
    if (select_ == kCommandRow && (Pressed(Keys::Left) || Pressed(Keys::Right))) {
      select2_ = 1 - select2_;
    } else if (Selected()) {
      select_ == kCommandRow ? RunCommand() : OpenRow(select_);
    } else if (Back()) {
      Pop();
    } else if (SoftLabels::IsPushSoftLabel(SoftLabels::SOFT_RENAME)) {
      Push(Create(TYPE_RENAME));
    }
  }

  void RunCommand() { select2_ == 0 ? void(Push(Create(TYPE_ABOUT_FRIEND))) : Invite(); }

  // Follows what the row shows: a request leads to the approval, a friend to the question of
  // parting, and a free row to the search.
  void OpenRow(int row) {
    if (const Friend* asking = RequestIn(row)) {
      Push(Create(TYPE_APPROVE, *asking));
    } else if (const Friend* known = FriendIn(row)) {
      Push(Create(TYPE_REFUSE, *known));
    } else {
      Push(Create(TYPE_SEARCH));
    }
  }

  void PaintScreen(Graphics& g) override {
    const int own = friendData_.Int(FriendData::FRISAVEI_MINUTE_MY);
    const SharedText title =
        Phrase(u"<0>  <1>時間 <2>分", friendData_.GetFriendName(), own / 60, own % 60);
    const WindowArea::Edges box = DrawWindow(g, 224, 224, title, 11, 2, 21, WNDFLAG_BOX).box;
    DrawTotal(g, box);
    for (int row = 0; row < FRIEND_LIST_MAX; ++row) {
      // The rows lie 32 apart beneath a heading of 20, so the last one starts 148 below the top of
      // the box.
      DrawRow(g, row, {box.left + 3, box.top + 20 + 32 * row, 196, 32});
    }
    // While a friend's row is selected, -1 keeps both commands dark. The commands count on from
    // `kCommandRow`, which is what `SetTouchValue` takes apart again.
    DrawTwoCommands(g, box, box.bottom + 2, u"ﾌﾚﾝﾄﾞ説明", u"IDを教える",
                    select_ == kCommandRow ? select2_ : -1, kCommandRow);
  }

  void DrawTotal(Graphics& g, const WindowArea::Edges& box) {
    constexpr int kBlue = 0x0000FF;
    const paint::EnglishFont small(g, 10);
    paint::Text(g, u"前回起動時", box.left + 6, box.top + 5, 0);
    paint::Text(g, u"累計", box.left + 91, box.top + 5, kBlue);
    paint::Text(g, HoursAndMinutes(friendData_.Int(FriendData::FRISAVEI_MINUTE_PREVIOUS)),
                box.right - 5, box.top + 5, kBlue, paint::kRight);
  }

  // Uses the same two lookups as `OpenRow`, so that a row opens what it shows. A free row has a
  // darker ground and an invitation to search.
  void DrawRow(Graphics& g, int row, const Rect& area) const {
    const Friend *asking = RequestIn(row), *known = FriendIn(row);
    paint::Bordered(g, area, {0x1F504B, asking || known ? paint::kWhite : 0x59A799});
    if (asking) {
      DrawRequest(g, *asking, area);
    } else if (known) {
      DrawPlayer(g, *known, area, area.Y + 10, paint::kRed);
    } else {
      paint::Text(g, u"フレンドを探す", area.X + area.Width / 2, area.Y + 10, paint::kWhite,
                  paint::kCentre);
    }
    // The hand is left out while the list isn't active.
    if (row == select_ && Active())
      paint::Common(g, anim::com::HAND_LEFT, area.Right(), area.Y + 14);
    AddChoice(g, area, GameView::VALUE_SELECT | row, {5, 5, 0, 0});
  }

  // Shared by friends and requests. The caller sets the height, because a request needs room for a
  // second line beneath the name.
  static void DrawPlayer(Graphics& g, const Friend& player, const Rect& area, int y, int color) {
    const paint::EnglishFont small(g, 10);
    paint::TextFit(g, PoliteName(player), area.X + 7, y, 104, 0);
    paint::TextFit(g, HoursAndMinutes(player.minute_), area.Right() - 7, y, 74, color,
                   paint::kRight);
  }

  void DrawRequest(Graphics& g, const Friend& player, const Rect& area) const {
    DrawPlayer(g, player, area, area.Y + 2, 0);
    const paint::EnglishFont small(g, 10);
    paint::Text(g, u"から申請があります。", area.X + 7, area.Y + 18, 0);
    // The request shown is the first of the list, so the rest are one fewer: three requests give
    // "2 others", and a single one gives no note.
    if (const auto others = std::ssize(friendData_.applyList_) - 1; others > 0) {
      paint::Text(g, Phrase(u"他<0>件", others), area.Right() - 7, area.Y + 18, 0, paint::kRight);
    }
  }

  int select2_ = 0;  // which command
};

}  // namespace

FriendForm::Ptr MakeFriendList() {
  return std::make_shared<FriendList>();
}

}  // namespace game
