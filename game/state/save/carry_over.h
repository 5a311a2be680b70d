#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace game {

/// The part of `AppData` that hands things from one game to another: what a finished game leaves in
/// the system save for the next one, and the codes by which players share their masters.
class CarryOver {
 public:
  static bool HasNextGame();
  /// Also stores the system save.
  static void SaveNextGame();
  /// Into a game that has just been started. Raises when a block is damaged.
  static void LoadNextGame();
  /// The kinds of the last party's main members, as far as the table knows them.
  static std::vector<int> GetNextGameMembers();

  static std::u16string PasswordEncode(std::span<const uint8_t> data);
  /// Raises for a text that is no code.
  static std::vector<uint8_t> PassworDecode(std::u16string_view code);
};

}  // namespace game
