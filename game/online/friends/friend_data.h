#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "framework/io/property/property.h"
#include "game/online/friends/friend.h"

namespace game {

/// The player's nickname and friends, and the bonus that the friends' play time earns. Nothing in
/// the game opens it yet, and no save holds its block. There is one, made by `MyFriend`.
///
/// It belongs to the UI thread. Requests wait for the server on a worker, and go back to the UI
/// thread for whatever they change. They raise when they fail.
class FriendData {
 public:
  static constexpr int FRIEND_MAX = 5;
  static constexpr int PLAY_BONUS_INTERVAL_MINUTE = 40, PLAY_BONUS_MAX = 20;
  static constexpr int PLAY_NEW_FRIEND_BONUS = 7;

  // The items of `friSave_`.
  enum : int {
    FRISAVEI_FLAG,
    FRISAVEI_MINUTE_MY,
    FRISAVEI_MINUTE_PREVIOUS,  // the total when the block was loaded
    FRISAVEI_MINUTE_DIFF,      // of the friends, not yet paid for
    FRISAVEI_MINUTE_TOTAL,
    FRISAVEI_SAVE_VERSION,
    FRISAVEI_END,
  };
  enum : int { FRISAVES_FRIEND_NAME, FRISAVES_END };
  enum : int { FRISAVEB_FRIEND_HISTORY, FRISAVEB_NEW_FRIEND, FRISAVEB_END };
  /// The page about friends has been shown.
  static constexpr int FRISAVE_FLAG_ABOUT_FRIEND = 1;

  virtual ~FriendData() = default;
  /// None before `MyFriend::GetInstance`.
  static FriendData* GetInstance() { return instance_.get(); }
  static void Destroy() { instance_.reset(); }

  // The block, for a save to hold.
  void Load(std::span<const uint8_t> data);
  Bytes Write();
  /// Bonuses that were put off are offered again in the next game.
  void InitializeData() { alreadyCheckPlayTimeBonus_ = alreadyCheckNewFriendBonus_ = false; }
  void NewGame(bool /*take*/) { InitializeData(); }
  void LoadGame(std::span<const uint8_t> /*data*/) { InitializeData(); }

  int32_t& Int(int index) { return friSave_.ints[index]; }
  const std::u16string& GetFriendName() const { return friSave_.strs[FRISAVES_FRIEND_NAME]; }
  void SetFriendName(std::u16string_view name) { friSave_.strs[FRISAVES_FRIEND_NAME] = name; }
  bool CheckRegistFriend() const { return !GetFriendName().empty(); }
  static std::u16string GetFriendID();
  /// A `max` of -1 allows any length.
  static bool IsEffectiveRegistName(std::u16string_view name, int max = -1);

  // Requests (friend_requests.cc). All but the first two need a nickname.
  /// An empty name, and -1 minutes, leave the server's as they are.
  static void CgiRegistFriend(std::u16string_view name, int64_t minute);
  /// Fills `friendList_` and `applyList_`; a failure leaves both empty.
  virtual std::vector<Friend> CgiGetFriendList();
  std::optional<Friend> CgiSearchFriend(std::u16string_view friendId) const;
  void CgiApplyFriend(std::u16string_view friendId) const;
  void CgiApproveFriend(std::u16string_view friendId) const;
  /// Also ends a friendship.
  void CgiRefuseFriend(std::u16string_view friendId) const;
  std::optional<Friend> CgiRandomFriend() const;
  /// Fetches the list, and counts what the friends have played since the last time.
  void RefreshFriendList();
  /// Whether the server has somebody to suggest. Never raises.
  bool UpdateRandomFriend();

  bool ExistRandomFriend() const { return randomFriend_.has_value(); }
  const std::optional<Friend>& GetRandomFriend() const { return randomFriend_; }
  /// Whether the last refresh listed somebody who had never been a friend.
  bool IsFriendDataUpdated() const { return friendDataUpdated_; }

  int GetPlayBonus() const;
  virtual void PlayBonus(int value) = 0;
  /// Once an update while the game is played. Opens the offer of a bonus that is due.
  void UpdatePlayTime();

  /// The list, or the question whether to ask `other`; first of all the entry of a nickname.
  std::shared_ptr<FormBase> GetCurrentForm(const std::optional<Friend>& other = {}) const;
  static void ActionSendMail(std::u16string_view subject, std::u16string_view text);

  std::u16string INTRODUCTION_APPLY_SUBJECT, INTRODUCTION_APPLY_TEXT;
  /// "<0>" in the text stands for the player's id.
  std::u16string INTRODUCTION_SUBJECT, INTRODUCTION_TEXT;

  std::vector<Friend> friendList_, applyList_;
  std::vector<Friend> newFriendList_;  // whose bonus is still to be paid
  std::vector<FriendPlayTimeData> friendHistory_;
  bool alreadyCheckPlayTimeBonus_ = false, alreadyCheckNewFriendBonus_ = false;
  int previousUpdateMinute_ = -1;  // the player's own, as the server knows them

 protected:
  FriendData();
  static std::u16string GetDownloadLink();

  static inline std::unique_ptr<FriendData> instance_;

 private:
  void RequireNickname() const;
  void CountPlayTimeOfFriends();
  int64_t CountPlayTimeOf(const Friend& player);
  void CountOwnPlayTime();

  Property friSave_;
  std::optional<Friend> randomFriend_;
  bool friendDataUpdated_ = false;
  int64_t playTimeBegin_ = -1;  // of the second that is being counted
  int playTimeSec_ = 0;
};

/// The friends of this game, whose bonus is paid in medals.
class MyFriend final : public FriendData {
 public:
  static FriendData& GetInstance();
  void PlayBonus(int value) override;

 private:
  MyFriend();
};

}  // namespace game
