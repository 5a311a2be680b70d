// The windows that ask what to do about one other player.

#include "game/online/screens/friends/friend_form.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/texts.h"
#include "javalib/exceptions.h"

namespace game {
namespace {

// Shared by both windows that end a relation, the refusal and the final removal.
constexpr std::u16string_view kNotTold = u"※相手には通知されません※";

/// Two lines about the player, a note, and two commands.
class Question : public FriendForm {
 protected:
  // These are views, so the text must outlive the window. The subclasses pass string literals,
  // which do.
  struct Words {
    std::u16string_view note, left, right;
  };

  Question(Type type, const Friend& other, Words words) : FriendForm(type, other), words_(words) {}

  virtual void Accept() = 0;
  // Closing is the default for the right command. Approve replaces it, because there the right
  // command means a refusal.
  virtual void Decline() { Pop(); }

  void Step() override {
    if (Pressed(Keys::Left) || Pressed(Keys::Right)) {
      // With two commands, left and right both mean the other one: 1 - 0 is 1 and 1 - 1 is 0.
      select_ = 1 - select_;
    } else if (Selected()) {
      select_ == 0 ? Accept() : Decline();
    } else if (Back()) {
      // Back closes directly and does not go through Decline, so in Approve it leaves the series
      // without refusing anyone.
      Pop();
    }
  }

  // Paints the title and the lines about the player. PaintScreen places the note and the commands
  // by the box of the returned window, so an override must return the window it has drawn.
  virtual WindowArea DrawHead(Graphics& g) {
    const WindowArea window = DrawNoticeWindow(g, u"確認");
    DrawLine(g, window.box, 11, PoliteName(friend_));
    DrawLine(g, window.box, 27, PlayTimeOf(friend_));
    return window;
  }

  static void DrawLine(Graphics& g, const WindowArea::Edges& box, int y, std::u16string_view text) {
    paint::TextFit(g, text, box.left + box.Width() / 2, box.top + y, 128, 0, paint::kCentre);
  }

  /// The server takes a refusal and the end of a friendship alike.
  void RefuseAndClose() {
    // The job captures the id by value and the friend data by reference, but not the window, so it
    // does not depend on friend_ while it runs. The list is fetched after the refusal, in the same
    // job, so that it is renewed before the window closes.
    const auto job = [&data = friendData_, id = friend_.friendId_] {
      data.CgiRefuseFriend(id);
      data.RefreshFriendList();
    };
    Request(
        job, [this] { Pop(); }, TellServersWord(friend_.name_));
  }

 private:
  void PaintScreen(Graphics& g) final {
    const WindowArea::Edges box = DrawHead(g).box;
    paint::TextFit(g, words_.note, box.left + box.Width() / 2, box.top + 46, box.Width() - 12,
                   kNoteColor, paint::kCentre);
    // Both edges move by the same 8 pixels, which shifts the pair of commands without changing the
    // distance between them.
    const int shift = type_ == TYPE_APPLY_CONFIRM ? 8 : 0;  // its left command is a long one
    DrawTwoCommands(g, {box.left + shift, box.top, box.right + shift, box.bottom}, box.bottom - 19,
                    words_.left, words_.right, select_);
  }

  const Words words_;
};

class Apply final : public Question {
 public:
  explicit Apply(const Friend& other)
      : Question(TYPE_APPLY, other, {u"承認まで時間がかかります", u"申請する", u"やめる"}) {}

 private:
  void Accept() override {
    const auto sent = [this] {
      // The confirmation is made from friend_ and pushed before this window is popped, so closing
      // it does not lead back to the question.
      Push(Create(TYPE_APPLY_CONFIRM, friend_));
      Pop();
    };
    Request([&data = friendData_, id = friend_.friendId_] { data.CgiApplyFriend(id); }, sent,
            TellServersWord(friend_.name_));
  }
};

class Applied final : public Question {
 public:
  explicit Applied(const Friend& other)
      : Question(TYPE_APPLY_CONFIRM, other,
                 {u"許可されるまでお待ちください", u"友達に知らせよう", u"閉じる"}) {}

 private:
  // Does not close the window: after the mail the player leaves with the right command or with
  // Back.
  void Accept() override {
    FriendData::ActionSendMail(friendData_.INTRODUCTION_APPLY_SUBJECT,
                               friendData_.INTRODUCTION_APPLY_TEXT);
  }

  // The name and the second line read as one sentence, "applied to so-and-so", which is why the
  // play time is absent here.
  WindowArea DrawHead(Graphics& g) override {
    const WindowArea window = DrawWindow(g, 232, 118, u"報告", 4, 6, 7, WNDFLAG_BOX);
    DrawLine(g, window.box, 11, PoliteName(friend_));
    DrawLine(g, window.box, 27, u"に申請しました。");
    return window;
  }
};

/// Goes through all who have asked, one after the other.
class Approve final : public Question {
 public:
  explicit Approve(const Friend& other)
      : Question(TYPE_APPROVE, other, {u"反映まで時間がかかります", u"承認する", u"拒否する"}) {}

 private:
  // Approval runs in steps: the request, then the TYPE_APPROVE2 window, then a refresh of the
  // list, then the next applicant. Each step starts from the callback of the one before.
  void Accept() override {
    const auto approved = [this] {
      Await(Create(TYPE_APPROVE2, friend_), [this] { RefreshAndGoOn(); });
    };
    Request([&data = friendData_, id = friend_.friendId_] { data.CgiApproveFriend(id); }, approved,
            TellServersWord(friend_.name_));
  }

  void Decline() override {
    // No refresh is needed here, since the refusal window renews the list in its own job. If the
    // player backs out there, GoOn simply shows whoever is first on the list.
    Await(Create(TYPE_REFUSE, friend_), [this] { GoOn(); });
  }

  void RefreshAndGoOn() {
    Request([&data = friendData_] { data.RefreshFriendList(); }, [this] { GoOn(); },
            TellServersWord());
  }

  void GoOn() {
    // The test must come before front(), which is undefined on an empty list. Otherwise this same
    // window goes on with friend_ replaced, and the next paint shows the new player.
    if (friendData_.applyList_.empty()) return void(Pop());
    friend_ = friendData_.applyList_.front();
  }
};

bool IsFriend(const Friend& player) {
  return player.state_ == Friend::STATE_FRIEND;
}

// Serves two cases, told apart by the player's state: turning down an applicant and ending a
// friendship. Only the left command's label and the path in Accept differ.
class Refuse final : public Question {
 public:
  explicit Refuse(const Friend& other)
      : Question(TYPE_REFUSE, other,
                 {kNotTold, IsFriend(other) ? u"削除する" : u"拒否する", u"もどる"}) {}

 private:
  void Accept() override {
    // An applicant is refused at once. Removing a friend takes a second question, TYPE_REFUSE2,
    // and nothing is sent until that one is accepted.
    if (!IsFriend(friend_)) return RefuseAndClose();
    Push(Create(TYPE_REFUSE2, friend_));
    Pop();
  }
};

class Remove final : public Question {
 public:
  explicit Remove(const Friend& other)
      : Question(TYPE_REFUSE2, other, {kNotTold, u"削除する", u"もどる"}) {}

 private:
  void Accept() override { RefuseAndClose(); }

  // Asks about the removal by name in place of the usual name and play time, so the last question
  // cannot be mistaken for the one before it.
  WindowArea DrawHead(Graphics& g) override {
    const WindowArea window = DrawNoticeWindow(g, u"確認");
    paint::TextIn(g, Phrase(u"<0>さん\nを削除しますか?", friend_.name_),
                  {window.box.left + 37, window.box.top + 11, 128, 28}, 0x373737,
                  paint::kCentre | paint::kMiddle, 4);
    return window;
  }
};

}  // namespace

// Covers the windows of this family only. Other types raise, such as TYPE_APPROVE2, which Approve
// obtains through Create instead.
FriendForm::Ptr MakeFriendQuestion(FriendForm::Type type, const Friend& other) {
  if (type == FriendForm::TYPE_APPLY) return std::make_shared<Apply>(other);
  if (type == FriendForm::TYPE_APPLY_CONFIRM) return std::make_shared<Applied>(other);
  if (type == FriendForm::TYPE_APPROVE) return std::make_shared<Approve>(other);
  if (type == FriendForm::TYPE_REFUSE) return std::make_shared<Refuse>(other);
  if (type == FriendForm::TYPE_REFUSE2) return std::make_shared<Remove>(other);
  throw ArgumentException(u"Friend screen " + Unit(type, false) + u" has a maker of its own.");
}

}  // namespace game
