#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/util/framework.h"

// No screen of the game leads to friends yet.
namespace game {

class Fields;

/// Another player, as the server reports them. A value.
struct Friend {
  enum State : int {
    STATE_APPLY = 1,       // has asked the player, and waits
    STATE_APPLY_WAIT = 2,  // was asked by the player
    STATE_FRIEND = 3,
  };

  Friend() = default;
  Friend(std::u16string_view friendId, std::u16string_view name, int state, int minute,
         int updated);
  /// From "id|name|state|minute|updated", whose last fields may be missing. Raises for a number
  /// that is none.
  explicit Friend(std::u16string_view record);
  /// Records that commas separate.
  static std::vector<Friend> ParseList(std::u16string_view records);

  void ListFields(Fields& fields);
  bool operator==(const Friend&) const = default;

  std::u16string friendId_;
  std::u16string name_;  // ends in a backspace, which keeps it from being translated
  int state_ = STATE_APPLY;
  int minute_ = 0;   // played in all
  int updated_ = 0;  // the server's own
};

/// What was last seen of a friend, so that only the minutes played since then count.
struct FriendPlayTimeData {
  static constexpr int STATE_GONE = -1;

  void ListFields(Fields& fields);
  bool operator==(const FriendPlayTimeData&) const = default;

  std::u16string friendId_;
  int minute_ = 0;
  int state_ = 0;
};

}  // namespace game
