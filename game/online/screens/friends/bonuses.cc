// The good news about friends: the offers of a bonus, and the reports with a cheering figure.

#include <algorithm>

#include "framework/online/velmo_base.h"
#include "framework/util/math/graph.h"
#include "game/numbers/sounds.h"
#include "game/online/screens/friends/friend_form.h"
#include "game/online/screens/strokes.h"
#include "game/screens/main/map_camera.h"
#include "game/screens/sub/sub_form.h"
#include "game/screens/sub/texts.h"
#include "game/screens/sub/widgets.h"
#include "game/state/app_data.h"
#include "game/ui/surface/game_view.h"
#include "host/base/failures.h"

namespace game {
namespace {

using namespace anim::friend_;

// Without a loaded save, or when `CheckQuality` says no, the view is left as it is.
void DimIsland(Graphics& g) {
  if (!AppData::GetInstance().save_ || !AppData::CheckQuality()) return;
  const paint::Origin corner(g, 0, 0);
  const paint::Opacity faint(g, 48);
  paint::Fill(g, MapCamera::ViewRect(), 0);
}

/// What it would have stored stays in memory for the next save.
void TrySaveAll() {
  // A failure ends here, so the callers still get to push their report or to pop after a save that
  // didn't work.
  try {
    VelmoBase::GetInstance().SaveAll();
  } catch (const std::exception& failure) {
    host::Failures::Report("saving a bonus for friends", failure);
  }
}

/// A band across the view, on which a title and a panel slide in.
class Offer : public FriendForm {
 protected:
  // What the band shows. `Open` of the derived offer fills it, and `PutOff` and `Accept` can rely
  // on it afterwards.
  struct Words {
    std::u16string title, text;
    int medals = 0;
    bool isMost = false;
  };

  using FriendForm::FriendForm;

  // `Step` calls one of these two and then pops the offer. `Accept` may push further screens
  // first, so the code counts on `Pop` to take away this screen and not the one just pushed.
  virtual void Accept() = 0;
  virtual void PutOff() = 0;

  Words words_;

 private:
  // Frames counted by `update_`. Both slides take 8 frames, so the panel that starts at 16 has
  // arrived at 24, which is when the offer begins to listen.
  static constexpr int kTitleFrame = 8, kPanelFrame = 16, PLAY_BONUS_END_FRAME = 24;

  void Step() final {
    // Input is ignored until the panel stands still; before that the commands aren't drawn either.
    if (update_ < PLAY_BONUS_END_FRAME) return;
    if (Repeats(Keys::Left) || Repeats(Keys::Right)) {
      // With two choices both directions do the same: 0 becomes 1 and 1 becomes 0. Choice 0
      // accepts, 1 puts off.
      select_ = 1 - select_;
    } else if (Selected()) {
      select_ == 0 ? Accept() : PutOff();
      Pop();
    } else if (Back()) {
      // Leaving with back counts as putting off, so the offer is marked as seen in that case too.
      PutOff();
      Pop();
    }
  }

  void PaintScreen(Graphics& g) final {
    DimIsland(g);
    // Moves the origin to the middle of the view's height, which is why the pieces below use small
    // and negative y values.
    const paint::Origin middle(g, 0, ViewHeight() / 2);
    DrawBand(g);
    if (update_ >= kTitleFrame) DrawTitle(g, SlideIn(153, kTitleFrame));
    if (update_ >= kPanelFrame) DrawPanel(g, SlideIn(204, kPanelFrame));
  }

  // Moves from just outside the left edge to the centred place. In a view 240 wide the title goes
  // from -153 to (240 - 153) / 2 = 43. The step is held at 8, so the piece stays there afterwards;
  // callers must not ask before `firstFrame`, or the step would be negative.
  int SlideIn(int width, int firstFrame) const {
    return Graph::Easing(-width, (ViewWidth() - width) / 2, 8, std::min(update_ - firstFrame, 8),
                         80);
  }

  // The band opens from the middle line while it grows to the right. In a view 240 wide, frame 1
  // gives a height of 13 and a width of 45, frame 5 gives 65 and 225, and from frame 6 on the
  // limits of 66 and 240 hold.
  void DrawBand(Graphics& g) const {
    const int frame = std::min(update_, PLAY_BONUS_END_FRAME), height = std::min(13 * frame, 66);
    const int width = std::min((ViewWidth() - 60) / 4 * frame, ViewWidth()), top = -height / 2;
    // At frame 0 the height is 0, and the inner band would get a height of -10.
    if (frame == 0) return;
    const paint::Opacity translucent(g, 192);
    // Two edges of 5 pixels at top and bottom; the gradient between them is 10 lower than the
    // whole band.
    for (const int y : {top, top + height - 5}) paint::Fill(g, {0, y, width, 5}, 0xF1B232);
    paint::Band(g, {0, top + 5, width, height - 10}, 0xEAD70C, 0xF6DE0C);
  }

  void DrawTitle(Graphics& g, int x) const {
    paint::Bordered(g, {x, -39, 153, 19}, {0xFFD219, 0xFFE048, 0xFFFAE2});
    paint::TextFit(g, words_.title, x + 76, -36, 145, 0, paint::kCentre);
  }

  void DrawPanel(Graphics& g, int x) {
    const Rect inside(x + 2, -14, 200, 50);
    paint::Bordered(g, {x, -16, 204, 54}, {0x07389E, 0xCED998});
    paint::Gradation(g, inside, 0x728EB0, 0x50569B);
    DrawFigures(g, inside);
    paint::TextCentred(g, words_.text, {x + 8, -12, 188, 14}, paint::kWhite);
    pictures_.DrawMedals(g, words_.medals, x + 59, 2);
    if (words_.isMost) {
      const paint::EnglishFont small(g, 10);
      paint::Text(g, u"(最大)", x + 133, 5, paint::kWhite);
    }
    // Drawing the commands also registers their touch areas, so this waits for the same frame from
    // which `Step` takes input.
    if (update_ >= PLAY_BONUS_END_FRAME) DrawCommands(g, x);
  }

  // The pair talks while the panel slides in and claps once it has arrived. The clapping is
  // counted from that frame, so at `update_` 24 it starts with its first picture instead of
  // somewhere within the loop.
  void DrawFigures(Graphics& g, const Rect& inside) {
    const bool clap = update_ >= PLAY_BONUS_END_FRAME;
    const int frame = clap ? (update_ - PLAY_BONUS_END_FRAME) % pictures_.CountFrames(CLAP_LENGTH)
                           : update_ % pictures_.CountFrames(TALK_LENGTH);
    // Keeps the figures from being painted over the panel's frame.
    const paint::Clip clip(g, inside);
    pictures_.Draw(g, clap ? CLAP_LEFT : TALK_LEFT, inside.X + 14, 41, frame);
    pictures_.Draw(g, clap ? CLAP_RIGHT : TALK_RIGHT, inside.X + 188, 41, frame);
  }

  void DrawCommands(Graphics& g, int x) const {
    // The margins are 20 on the outer sides and 10 on the sides that face each other, since the
    // two commands stand 72 pixels apart.
    AddChoice(g, DrawCommand(g, u"受け取る", x + 67, 21, paint::kWhite, select_ == 0),
              GameView::VALUE_SELECT | 0, {20, 10, 15, 15});
    AddChoice(g, DrawCommand(g, u"また次回", x + 139, 21, paint::kWhite, select_ == 1),
              GameView::VALUE_SELECT | 1, {10, 20, 15, 15});
  }
};

class PlayBonusOffer final : public Offer {
 public:
  PlayBonusOffer() : Offer(TYPE_PLAY_BONUS1) {}

 private:
  // The minutes are split for the text: 135 become 2 hours and 15 minutes. The medals are worked
  // out here once and kept in `words_`, so the report later pays the number that was shown.
  void Open() override {
    const int minutes = friendData_.Int(FriendData::FRISAVEI_MINUTE_DIFF);
    const int medals = friendData_.GetPlayBonus();
    words_ = {Phrase(u"ﾌﾚﾝﾄﾞﾎﾞｰﾅｽ(<0>分毎)", FriendData::PLAY_BONUS_INTERVAL_MINUTE).str(),
              Phrase(u"ﾌﾚﾝﾄﾞから <co=254,233,1><0></co>時間<co=254,233,1><1></co>分 取得",
                     minutes / 60, minutes % 60)
                  .str(),
              medals, medals >= FriendData::PLAY_BONUS_MAX};
  }

  /// Minutes beyond those that are paid for are dropped.
  void Accept() override {
    // Clearing the count can't change the payment, which was fixed in `Open`. The medals are added
    // later, when the report closes.
    friendData_.Int(FriendData::FRISAVEI_MINUTE_DIFF) = 0;
    TrySaveAll();
    Push(MakePlayBonusReport(words_.medals));
  }

  // Leaves the minutes as they are, so that they still count for a later offer.
  void PutOff() override { friendData_.alreadyCheckPlayTimeBonus_ = true; }
};

class NewFriendOffer final : public Offer {
 public:
  NewFriendOffer() : Offer(TYPE_NEW_FRIEND_BONUS1) {}

 private:
  // The total on the panel is the bonus of one friend times the number of new ones. It is for
  // show: the payment is split over the reports.
  void Open() override {
    const int count = static_cast<int>(friendData_.newFriendList_.size());
    words_ = {u"ﾌﾚﾝﾄﾞﾎﾞｰﾅｽ", Phrase(u"フレンドが<co=254,233,1><0>人</co>増えました!", count).str(),
              FriendData::PLAY_NEW_FRIEND_BONUS * count};
  }

  void Accept() override {
    constexpr std::u16string_view kTalks[] = {
        u"おめでとうございます!<br>新しい<co=60,100,200>フレンド</co>"
        u"が登録されボーナスが入りました!",
        u"一緒にプレイしていれば今後もボーナスが入っていきますよ!",
        u"ちなみに<co=255,0,0>アプリは削除しないで</co>"
        u"下さいね。削除するとフレンドが全部消えて戻せなくなってしまいます。"};
    for (const std::u16string_view talk : kTalks) Push(SubForm::MakeTalkForm(LT(talk), {}, 0));
    // One report for each new friend, and each pays one bonus, which adds up to the total on the
    // offer. The list isn't emptied here: a report takes its friend out when it closes. It holds a
    // copy of the friend, so that removal doesn't touch the other reports.
    for (const Friend& player : friendData_.newFriendList_) Push(MakeNewFriendReport(player));
  }

  void PutOff() override { friendData_.alreadyCheckNewFriendBonus_ = true; }
};

/// A window in which a figure jumps for joy while the text unrolls.
class Report : public FriendForm {
 protected:
  using FriendForm::FriendForm;

  // To be called once at the start of each `Step`. The sound belongs to the very frame in which
  // the jump begins; a report that is hurried past that frame stays silent.
  void Advance() {
    frame_ = NextCount(frame_);
    if (frame_ == kJumpFrame) apdat_->PlaySe(RESSND_SE_01);
  }

  void DrawScene(Graphics& g, const WindowArea::Edges& box, int burstX) {
    pictures_.Draw(g, AWARD_SCENE, box.left + 4, box.top + 6);
    // The figure stands in its first picture until the jump, then follows the running count.
    pictures_.Draw(g, JUMPING, box.left + 46, box.top + 70, frame_ < kJumpFrame ? 0 : frame_);
    // The burst lasts 16 frames with 4 for each picture: frames 30 to 33 show picture 0, and 42 to
    // 45 show picture 3.
    if (frame_ >= kJumpFrame && frame_ < kJumpFrame + 16) {
      pictures_.Draw(g, BURST, box.left + burstX, box.top + 23, (frame_ - kJumpFrame) / 4);
    }
    pictures_.Draw(g, EXCLAMATION, box.left + 94, box.top + 13);
    GameView::AddTouch(GameView::ID_DLGCMD);
  }

  void DrawWords(Graphics& g, const WindowArea::Edges& box, std::u16string_view heading,
                 std::u16string_view text, int anchor) const {
    const Rect area(box.left + 92, box.top + 41, box.Width() - 98, 30);
    paint::TextFit(g, heading, box.left + 120, box.top + 19, box.Width() - 126, 0x0080FF);
    // Uncovers one more line of pixels with each frame: at frame 12 the top 12 are seen, and from
    // 30 on the whole area. The text is laid out in full from the start, so its lines don't shift.
    const paint::Clip unrolled(g, {area.X, area.Y, area.Width, std::min(frame_, area.Height)});
    paint::TextIn(g, text, area, 0, anchor, 4);
  }

  static int AnchorOfNames() { return Jp() ? paint::kLeft : paint::kCentre; }

  int frame_ = 0;

 private:
  static constexpr int kJumpFrame = 30;
};

class ApprovalReport final : public Report {
 public:
  explicit ApprovalReport(const Friend& other) : Report(TYPE_APPROVE2, other) {}

 private:
  static constexpr int kEndFrame = 24;

  void Step() override {
    Advance();
    // Closing is possible from the same frame on which the press mark appears, while the text is
    // still unrolling and before the jump at frame 30.
    if (frame_ >= kEndFrame && (Selected() || Back())) Pop();
  }

  void PaintScreen(Graphics& g) override {
    const auto box = DrawWindow(g, 212, 132, u"フレンドの承認", 5, 6, 21, WNDFLAG_BOX).box;
    DrawScene(g, box, 46);
    DrawWords(g, box, u"フレンド増加",
              Phrase(u"<co=0070FF><0>さん</co><br>を承認しました。", friend_.name_),
              AnchorOfNames());
    paint::TextFit(g, u"ｹﾞｰﾑを進めるとﾎﾞｰﾅｽがあるかも", box.left + box.Width() / 2, box.bottom + 2,
                   box.Width(), 0, paint::kCentre);
    if (frame_ >= kEndFrame) DrawPressMark(g, box.right - 12, box.bottom - 11);
  }
};

/// The medals are paid as it closes.
class BonusReport final : public Report {
 public:
  BonusReport(Type type, int medals, const Friend& other) : Report(type, other), medals_(medals) {}

 private:
  static constexpr int PLAY_BONUS2_END_FRAME = 50;

  // The two bonus reports share this class; the type decides on the wording and on whether a
  // friend leaves the list of new ones.
  bool IsForNewFriend() const { return type_ == TYPE_NEW_FRIEND_BONUS2; }

  // A press before frame 50 doesn't close the report but jumps to the end, which shows the whole
  // text and the press mark. The next one pays and closes, so payment happens once, on the way
  // out.
  void Step() override {
    Advance();
    if (frame_ < PLAY_BONUS2_END_FRAME) {
      if (Selected()) frame_ = PLAY_BONUS2_END_FRAME;
    } else if (Selected() || Back()) {
      friendData_.PlayBonus(medals_);
      // Removes every entry equal to the friend, so the same friend isn't offered again.
      if (IsForNewFriend()) std::erase(friendData_.newFriendList_, friend_);
      // Comes after both changes, so that the medals and the shortened list go into the same save.
      TrySaveAll();
      Pop();
    }
  }

  void PaintScreen(Graphics& g) override {
    DimIsland(g);
    const auto box = DrawWindow(g, 214, 118, u"報告", 6, 4, 7, WNDFLAG_BOX).box;
    DrawScene(g, box, 22);
    pictures_.DrawMedals(g, medals_, box.left + 14, box.top + 15);
    const SharedText text =
        IsForNewFriend()
            ? Phrase(u"<co=0,128,255><0></co>さんが<br>ﾌﾚﾝﾄﾞになりました!", friend_.name_)
            : Phrase(u"<co=0070FF>チケット<0>枚</co><br>入手できました。", medals_);
    DrawWords(g, box, u"ﾌﾚﾝﾄﾞﾎﾞｰﾅｽGET", text, IsForNewFriend() ? AnchorOfNames() : paint::kCentre);
    if (frame_ >= PLAY_BONUS2_END_FRAME) DrawPressMark(g, box.right - 12, box.bottom - 11);
  }

  const int medals_;
};

}  // namespace

FriendForm::Ptr MakePlayBonusOffer() {
  return std::make_shared<PlayBonusOffer>();
}

FriendForm::Ptr MakeNewFriendOffer() {
  return std::make_shared<NewFriendOffer>();
}

FriendForm::Ptr MakeApprovalReport(const Friend& other) {
  return std::make_shared<ApprovalReport>(other);
}

// No single player stands behind a play bonus, so the friend is left empty. The number of medals
// has no place in `Create`, hence a function of its own.
FriendForm::Ptr MakePlayBonusReport(int medals) {
  return std::make_shared<BonusReport>(FriendForm::TYPE_PLAY_BONUS2, medals, Friend());
}

FriendForm::Ptr MakeNewFriendReport(const Friend& other) {
  return std::make_shared<BonusReport>(FriendForm::TYPE_NEW_FRIEND_BONUS2,
                                       FriendData::PLAY_NEW_FRIEND_BONUS, other);
}

}  // namespace game
