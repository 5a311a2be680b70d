// The windows about friends that only want to be read.

#include "game/online/screens/friends/friend_form.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/texts.h"
#include "game/screens/sub/widgets.h"
#include "game/ui/surface/game_view.h"

namespace game {
namespace {

// Centres text both across and down within its box.
constexpr int kCentred = paint::kCentre | paint::kMiddle;

// Base of the windows without a choice: a subclass only paints, and the closing is settled here.
class Notice : public FriendForm {
 protected:
  using FriendForm::FriendForm;

  void Step() final {
    // Confirming and going back do the same, since there is nothing to decide.
    if (Selected() || Back()) Pop();
  }
};

class ErrorReport final : public Notice {
 public:
  ErrorReport(std::u16string_view text, std::u16string_view note)
      : Notice(TYPE_ERROR_MSG), text_(text), note_(note) {}

 private:
  // The positions are taken from the box that DrawNoticeWindow returns, except the press mark,
  // which hangs on the lower right corner of the content area.
  void PaintScreen(Graphics& g) override {
    const auto [content, box] = DrawNoticeWindow(g, u"報告");
    paint::TextIn(g, text_, {box.left + 35, box.top + 8, 132, 44}, 0, kCentred, 4);
    const paint::EnglishFont small(g, 10);
    paint::TextFit(g, note_, box.left + box.Width() / 2, box.top + 61, box.Width() - 12, kNoteColor,
                   paint::kCentre);
    DrawPressMark(g, content.right - 17, content.bottom - 18);
    GameView::AddTouch(GameView::ID_DLGCMD);
  }

  // Owned copies, because the window is painted long after the constructor's views may have lost
  // their text.
  const std::u16string text_, note_;
};

class AboutFriends final : public Notice {
 public:
  AboutFriends() : Notice(TYPE_ABOUT_FRIEND) {}

 private:
  void PaintScreen(Graphics& g) override {
    const auto box = DrawWindow(g, 224, 173, u"フレンドについて", 10, 5, 25, WNDFLAG_BOX).box;
    // The limit is filled in from FRIEND_MAX, so the sentence follows the constant when it
    // changes.
    const SharedText text = Phrase(
        u"全国に散らばるユーザーを<br>フレンドとして最大<0>人まで<br>登録できます。<br>"
        u"フレンドの合計ﾌﾟﾚｲ時間に<br>よって起動時にボーナスが<br>入ります。IDを聞いて友達<br>"
        u"に申請してみましょう。",
        FriendData::FRIEND_MAX);
    paint::TextIn(g, text, {box.left, box.top, 204, 128}, 0, kCentred, 4);
    // The running counter can serve as the frame because FriendPictures::Draw starts again after
    // the last one; both speakers loop with no reset here.
    pictures_.Draw(g, anim::friend_::TALK_LEFT, box.left + 17, box.bottom - 5, update_);
    pictures_.Draw(g, anim::friend_::TALK_RIGHT, box.right - 17, box.bottom - 5, update_);
    DrawCommand(g, u"閉じる", box.left + box.Width() / 2, GetBoxFooterY(box.bottom), 0, true);
    GameView::AddTouch(GameView::ID_DLGCMD, TouchOption::Create(TouchOption::FLAG_MIN_PRIORITY));
  }
};

}  // namespace

// The arguments need to live only for this call, as ErrorReport copies both.
FriendForm::Ptr FriendForm::MakeErrorMsgForm(std::u16string_view msg, std::u16string_view msg_sub) {
  return std::make_shared<ErrorReport>(msg, msg_sub);
}

FriendForm::Ptr MakeAboutFriends() {
  return std::make_shared<AboutFriends>();
}

}  // namespace game
