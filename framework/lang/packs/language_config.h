#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace velmo::loom {

/// What this build does with each language: how high its pack is listed, whether the player may
/// switch to it or create packs for it, and whether it is offered at all. Read once at start-up
/// from "config.inf" of the language archive.
class LanguageConfig {
 public:
  enum class Flag { None = 0, Switch = 1, Create = 2, Disable = 4, Empty = 255 };

  struct Settings {
    Settings(std::u16string_view code, int priority, Flag flag);
    /// Whether any bit of `flag` is set.
    bool Check(Flag flag) const;

    std::u16string code_;  ///< Lower-case.
    int priority_;         ///< -1 while not set.
    Flag flag_;
  };

  /// Replaces the settings. A malformed line ends the reading with an `InvalidDataException` that
  /// names it; the settings above it stay.
  void Load(std::span<const uint8_t> bytes);
  /// The settings for a language code such as "en" or "zh-TW", with every field decided.
  Settings GetLanguageSettings(std::u16string_view code) const;

  /// -1 for an empty text, none for one that is no number.
  static std::optional<int> TryReadInt(std::u16string_view text);
  /// `Empty` for an empty text, none when a word is unknown.
  static std::optional<Flag> TryReadFlag(std::u16string_view text);

  int version_ = 0;
  Flag flag_ = Flag::Empty;  ///< Of every language that sets none itself.
  std::vector<Settings> settings_;
  bool switchable_ = false;
  bool creatable_ = false;
  bool enable_ = false;  ///< The language archive exists.
};

constexpr LanguageConfig::Flag operator|(LanguageConfig::Flag a, LanguageConfig::Flag b) {
  return static_cast<LanguageConfig::Flag>(static_cast<int>(a) | static_cast<int>(b));
}

}  // namespace velmo::loom
