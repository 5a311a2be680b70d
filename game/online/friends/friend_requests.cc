// What `FriendData` asks of the server.

#include "framework/online/velmo_base.h"
#include "framework/util/log.h"
#include "framework/util/text/blanks.h"
#include "game/online/friends/friend_data.h"
#include "javalib/jstring.h"
#include "javalib/ui_thread.h"

namespace game {
namespace {

std::u16string IdQuery(std::u16string_view friendId) {
  return VelmoBase::MakeQuery(u"friendid", friendId);
}

std::u16string MaxQuery() {
  return VelmoBase::MakeQuery(u"max", FriendData::FRIEND_MAX);
}

std::u16string Ask(const std::u16string& script) {
  return JString::New(VelmoBase::Connect(script));
}

std::optional<Friend> AskForPlayer(const std::u16string& script) {
  const std::u16string record = Ask(script);
  // An empty reply means nobody. It has to be caught here, because Friend would accept the empty
  // record and yield a player without an id.
  return record.empty() ? std::nullopt : std::optional(Friend(record));
}

// The list is taken by value, so a caller can filter the same players once for each state.
std::vector<Friend> Those(std::vector<Friend> players, Friend::State state) {
  std::erase_if(players, [state](const Friend& player) { return player.state_ != state; });
  return players;
}

}  // namespace

void FriendData::RequireNickname() const {
  // Thrown before anything is sent, so a request without a nickname never reaches the server.
  if (!CheckRegistFriend()) throw InvalidOperationException(u"Friends need a nickname first.");
}

void FriendData::CgiRegistFriend(std::u16string_view name, int64_t minute) {
  VelmoBase::Connect(u"friend/regist_friend.php" + VelmoBase::MakeQuery(u"name", name) +
                     VelmoBase::MakeQuery(u"m", minute == -1 ? u"" : JLong::ToString(minute)));
}

// The lists stay while the request runs: a screen below the one that waits may be showing them.
std::vector<Friend> FriendData::CgiGetFriendList() {
  const auto keep = [this](const std::vector<Friend>& players) {
    // Both lists change within one call on the UI thread, so no screen sees a new one beside an
    // old one. The result is a copy of the friends, not a reference into `friendList_`.
    return UiThread::Run([&] {
      applyList_ = Those(players, Friend::STATE_APPLY);
      return friendList_ = Those(players, Friend::STATE_FRIEND);
    });
  };
  try {
    // Parsing is inside the try as well: a malformed number empties both lists just as a failed
    // connection does, and the caller still gets the exception.
    return keep(Friend::ParseList(Ask(u"friend/friend_get.php")));
  } catch (const std::exception&) {
    keep({});
    throw;
  }
}

std::optional<Friend> FriendData::CgiSearchFriend(std::u16string_view friendId) const {
  RequireNickname();
  return AskForPlayer(u"friend/friend_search.php" + IdQuery(TrimBlanks(friendId)));
}

void FriendData::CgiApplyFriend(std::u16string_view friendId) const {
  RequireNickname();
  // The limit of 5 friends travels with the request; nothing is counted here.
  VelmoBase::Connect(u"friend/friend_apply.php" + IdQuery(friendId) + MaxQuery());
}

void FriendData::CgiApproveFriend(std::u16string_view friendId) const {
  RequireNickname();
  VelmoBase::Connect(u"friend/friend_approve.php" + IdQuery(friendId) + MaxQuery());
}

void FriendData::CgiRefuseFriend(std::u16string_view friendId) const {
  RequireNickname();
  VelmoBase::Connect(u"friend/friend_refuse.php" + IdQuery(friendId));
}

std::optional<Friend> FriendData::CgiRandomFriend() const {
  // Without a nickname this gives nobody instead of raising, so UpdateRandomFriend has no failure
  // to log then.
  return CheckRegistFriend() ? AskForPlayer(u"friend/friend_random.php") : std::nullopt;
}

void FriendData::RefreshFriendList() {
  if (!CheckRegistFriend()) return;
  // The flag is cleared first, because the counting only ever raises it. If fetching the list
  // raises, the counting and the save are skipped. That matters because the lists are empty by
  // then, and counting them would mark every friend in the history as gone.
  UiThread::Run([this] { friendDataUpdated_ = false; });
  CgiGetFriendList();
  UiThread::Run([this] { CountPlayTimeOfFriends(); });
  VelmoBase::GetInstance().Save();
}

bool FriendData::UpdateRandomFriend() {
  std::optional<Friend> suggested;
  try {
    suggested = CgiRandomFriend();
  } catch (const std::exception& failure) {
    Log::Info(Describe(failure));
  }
  // The result is stored after a failure too, which removes an earlier suggestion. Capturing by
  // reference works because Run waits for the function to finish.
  UiThread::Run([&] { randomFriend_ = suggested; });
  return suggested.has_value();
}

}  // namespace game
