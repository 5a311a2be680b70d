#pragma once

#include <array>
#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "game/online/friends/friend_data.h"
#include "game/online/screens/friends/friend_pictures.h"
#include "game/online/screens/request_form.h"

// Nothing opens these screens yet.
namespace game {

/// Any of the screens about friends. Each is a small class that derives from this one, in the
/// source file of its topic. Only the one on top is seen, and while it waits for the server it
/// shows nothing but that.
class FriendForm : public RequestForm {
 public:
  static constexpr int FORMID_FRIEND = 901;
  enum Type : int {
    TYPE_INPUT_NAME,
    TYPE_RENAME,
    TYPE_FRIEND_LIST,
    TYPE_SEARCH,
    TYPE_APPLY,          // whether to ask a player
    TYPE_APPLY_CONFIRM,  // they have been asked
    TYPE_APPROVE,        // a player has asked
    TYPE_APPROVE2,       // they are a friend now
    TYPE_REFUSE,         // whether to refuse a player, or to part with a friend
    TYPE_REFUSE2,        // whether really to part
    TYPE_ERROR_MSG,
    TYPE_ABOUT_FRIEND,
    TYPE_PLAY_BONUS1,  // the offer
    TYPE_PLAY_BONUS2,  // the report
    TYPE_NEW_FRIEND_BONUS1,
    TYPE_NEW_FRIEND_BONUS2,
  };
  using Ptr = std::shared_ptr<FriendForm>;

  /// `other` is the player whom it is about. Errors and the report of a play bonus have their own.
  static Ptr Create(Type type, const Friend& other = {});
  static Ptr MakeErrorMsgForm(std::u16string_view msg, std::u16string_view msg_sub);
  /// From a text of the server, in which "&" begins a note; without one, that it was not reached.
  static std::shared_ptr<FormBase> MakeErrorDialog(std::u16string_view msg = {},
                                                   std::u16string_view args = {});

  std::u16string ToString() const override;

  const Type type_;

 protected:
  static constexpr int kNoteColor = 0x808088;

  explicit FriendForm(Type type, Friend other = {});

  virtual void PaintScreen(Graphics& g) = 0;

  // For `Request`: what the player is told when it fails.
  OnFailure TellNotReached();
  OnFailure TellServersWord(std::u16string name = {});
  /// Opens the mail that tells the player's id.
  void Invite();

  /// Left, right, top and bottom.
  using Margins = std::array<int, 4>;
  static void AddChoice(Graphics& g, const Rect& area, int value, Margins margins);
  /// Centred on x. Answers its area.
  Rect DrawCommand(Graphics& g, std::u16string_view text, int x, int y, int color, bool chosen,
                   int margin = 10) const;
  /// Side by side under a box. `first` is the number that the left one sets `select_` to.
  void DrawTwoCommands(Graphics& g, const WindowArea::Edges& box, int y, std::u16string_view left,
                       std::u16string_view right, int chosen, int first = 0) const;
  /// A window with an exclamation mark on either side of its box.
  WindowArea DrawNoticeWindow(Graphics& g, std::u16string_view title);

  FriendData& friendData_ = MyFriend::GetInstance();
  Friend friend_;
  FriendPictures pictures_;

 private:
  void Paint(Graphics& g) final;
};

// For `FriendForm::Create`.
FriendForm::Ptr MakeNameEntry(FriendForm::Type type);
FriendForm::Ptr MakeFriendSearch();
FriendForm::Ptr MakeFriendList();
FriendForm::Ptr MakeAboutFriends();
FriendForm::Ptr MakeFriendQuestion(FriendForm::Type type, const Friend& other);
FriendForm::Ptr MakeApprovalReport(const Friend& other);
FriendForm::Ptr MakePlayBonusOffer();
FriendForm::Ptr MakePlayBonusReport(int medals);
FriendForm::Ptr MakeNewFriendOffer();
FriendForm::Ptr MakeNewFriendReport(const Friend& other);

}  // namespace game
