#pragma once

#include <cstdint>
#include <mutex>
#include <optional>
#include <span>
#include <string>
#include <vector>

namespace velmo::loom {

/// What the service answers to a login.
struct LoginAnswer {
  int latestVersion = 0;
  int64_t serverTime = 0;
  std::u16string userId, friendId;
  int packageId = -1;
  std::optional<std::vector<std::u16string>> arguments;

  /// Raises for an answer that is not whole.
  static LoginAnswer Parse(std::span<const uint8_t> payload);
};

/// Who the player is to the service, and what it told at the login. Usable from any thread.
/// Ids are empty until they are known; as numbers they then raise a `FormatException`.
class Identity {
 public:
  std::u16string GetUserId() const;
  bool CheckUserId() const { return !GetUserId().empty(); }
  int GetUserIdInt() const;

  std::u16string GetFriendId() const;
  bool CheckFriendId() const { return !GetFriendId().empty(); }
  int GetFriendIdInt() const;

  /// A second id, which the game may set. As a number it is -1 while there is none.
  std::u16string GetNetUserId() const;
  bool CheckNetUserId() const { return !GetNetUserId().empty(); }
  int GetNetUserIdInt() const;
  void SetNetUserId(std::u16string id);

  /// -1 until it is known.
  int GetPackageId() const;

  // The launch arguments, by which the server may steer the game; empty and 0 outside the list.
  int GetArgumentsNum() const;
  std::u16string GetArgument(int index) const;
  int GetArgumentInt(int index) const;

 protected:
  ~Identity() = default;

  void SetIds(std::u16string userId, std::u16string friendId);
  /// An id is never replaced by nothing: the account would be lost.
  void TakeOver(const LoginAnswer& answer);

 private:
  mutable std::mutex lock_;
  std::u16string userId_, friendId_, netUserId_;
  int pkgId_ = -1;
  std::vector<std::u16string> arguments_;
};

}  // namespace velmo::loom
