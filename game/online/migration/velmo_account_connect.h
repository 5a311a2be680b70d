#pragma once

#include <array>
#include <optional>
#include <string>
#include <string_view>

namespace game {

/// Hands a migration to the player's account with the maker, for a device that is linked to one.
/// Nothing calls it yet. Both wait for the server, so not on the UI thread; neither raises.
class VelmoAccountConnect {
 public:
  /// Whether the account has taken the code.
  static bool SendVelmoAccountMigData(std::u16string_view password);
  /// The user's id, their code and a time; none when the account holds no migration.
  static std::optional<std::array<std::u16string, 3>> GetVelmoAccountMigData();
};

}  // namespace game
