#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>

#include "javalib/bytes.h"

namespace velmo::loom {

/// Requests about the player's account: moving it to another device under a code, and ending it.
/// Offline, those of the move give none or -1.
class AccountRequests {
 public:
  static constexpr int MIGRATION_NONE = -1;
  static constexpr int MIGRATION_START = 0;
  static constexpr int MIGRATION_COMPLETE = 1;

  /// Leaves the data with the service, and gives the code.
  static std::optional<std::u16string> ConnectMigrationStart(std::span<const uint8_t> data);
  /// The data under the code, expanded.
  static std::optional<Bytes> ConnectMigrationRead(std::u16string_view pw);
  static int ConnectMigrationComplete(std::u16string_view pw);
  static int ConnectMigrationCancel(std::u16string_view pw);
  static int ConnectMigrationState(std::u16string_view pw);
  /// -1 for any answer but a positive number.
  static int64_t ConnectMigrationCheck(std::u16string_view pw, int backUserid);

  /// Tells the service what to do with the account. False without one; true while offline.
  static bool ConnectUser(std::u16string_view operationMode, std::u16string_view other);
};

}  // namespace velmo::loom
