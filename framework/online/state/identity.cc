/*
 * Turns the text of a login answer into a LoginAnswer and keeps the player's ids, package id and
 * launch arguments behind one lock. Parse checks and converts the whole answer first, and TakeOver
 * then stores it in one go, so an answer that raises changes nothing. The getters give out copies.
 * Two calls in a row may therefore see the state before and after a login.
 */
#include "framework/online/state/identity.h"

#include "framework/online/transport/wire.h"
#include "framework/util/text/string_util.h"
#include "javalib/exceptions.h"
#include "javalib/jstring.h"

namespace velmo::loom {
namespace {

// The values are line numbers, so their order is the format of the answer. kUnused holds the place
// of a line that is not read, which puts the arguments at index 6.
enum Line : size_t { kVersion, kTime, kUserId, kFriendId, kPackageId, kUnused, kArguments };

/// Decimal, or hexadecimal behind "0x"; 0 for any other text.
int ToNumber(std::u16string_view argument) {
  try {
    // Example: "0x1F" gives 31 and "12" gives 12. Only a small x marks hexadecimal, so "0X1F"
    // gives 0.
    return argument.starts_with(u"0x") ? JInteger::ParseInt(wire::Trim(argument.substr(2)), 16)
                                       : JInteger::ParseInt(argument);
  } catch (const Exception&) {
    return 0;
  }
}

}  // namespace

LoginAnswer LoginAnswer::Parse(std::span<const uint8_t> payload) {
  constexpr size_t kLargest = 1 << 20;  // its lines take many times the memory
  if (payload.size() > kLargest) throw FormatException(u"The answer to the login is too long.");
  const std::vector<std::u16string> lines = StringUtil::Split(JString::New(payload), u"\n");
  // The lines up to the package id are required, at least five. The arguments may be missing.
  if (lines.size() <= kPackageId) throw FormatException(u"The answer to the login lacks lines.");
  LoginAnswer answer{.latestVersion = JInteger::ParseInt(lines[kVersion]),
                     .serverTime = wire::ParseTime(lines[kTime]),
                     .userId = lines[kUserId],
                     .friendId = lines[kFriendId],
                     .packageId = JInteger::ParseInt(lines[kPackageId])};
  // Without this line `arguments` stays unset, which tells TakeOver to keep the former list.
  if (lines.size() > kArguments) answer.arguments = StringUtil::Split(lines[kArguments], u",");
  return answer;
}

std::u16string Identity::GetUserId() const {
  const std::lock_guard guard(lock_);
  return userId_;
}

int Identity::GetUserIdInt() const {
  return JInteger::ParseInt(GetUserId());
}

std::u16string Identity::GetFriendId() const {
  const std::lock_guard guard(lock_);
  return friendId_;
}

int Identity::GetFriendIdInt() const {
  return JInteger::ParseInt(GetFriendId());
}

std::u16string Identity::GetNetUserId() const {
  const std::lock_guard guard(lock_);
  return netUserId_;
}

int Identity::GetNetUserIdInt() const {
  // Taken once, so that the test and the conversion see the same id even if another thread sets a
  // new one in between.
  const std::u16string id = GetNetUserId();
  return id.empty() ? -1 : JInteger::ParseInt(id);
}

void Identity::SetNetUserId(std::u16string id) {
  const std::lock_guard guard(lock_);
  netUserId_ = std::move(id);
}

int Identity::GetPackageId() const {
  const std::lock_guard guard(lock_);
  return pkgId_;
}

int Identity::GetArgumentsNum() const {
  const std::lock_guard guard(lock_);
  return static_cast<int>(arguments_.size());
}

std::u16string Identity::GetArgument(int index) const {
  const std::lock_guard guard(lock_);
  // A negative index turns into a huge unsigned number, so the one comparison below catches both
  // ends.
  const auto place = static_cast<size_t>(index);
  return place < arguments_.size() ? arguments_[place] : u"";
}

int Identity::GetArgumentInt(int index) const {
  // An index outside the list gives an empty text, which ToNumber turns into 0.
  return ToNumber(GetArgument(index));
}

void Identity::SetIds(std::u16string userId, std::u16string friendId) {
  // Both ids change under one lock. Unlike TakeOver, this also stores empty ones.
  const std::lock_guard guard(lock_);
  userId_ = std::move(userId);
  friendId_ = std::move(friendId);
}

void Identity::TakeOver(const LoginAnswer& answer) {
  const std::lock_guard guard(lock_);
  if (!answer.userId.empty()) userId_ = answer.userId;
  if (!answer.friendId.empty()) friendId_ = answer.friendId;
  // The package id has no such protection as the ids above: each login replaces it.
  pkgId_ = answer.packageId;
  if (answer.arguments) arguments_ = *answer.arguments;
}

}  // namespace velmo::loom
