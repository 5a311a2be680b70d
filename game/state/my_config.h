#pragma once

#include <string>
#include <string_view>

#include "framework/settings/config.h"
#include "game/state/score_server.h"
#include "game/util/framework.h"

namespace game {

/// The game's settings. Those that the framework has too replace its own when the application
/// starts, and are read as `Config::…`; the others are read from here. Addresses and ids come from
/// `OnlineSettings`.
class MyConfig : public Config, public ScoreServer {
 public:
  /// Before the application starts, which then finds the settings by itself.
  static void Register();
  static const TypeInfo& Type();

  static constexpr int GAMESCREEN_WIDTH = 240, GAMESCREEN_HEIGHT = 240;
  /// A play bonus every so many minutes, and how many of them can wait.
  static constexpr int PLAY_BONUS_WAIT = 7, PLAY_BONUS_MAX = 10;
  /// Whether the online service may be used on a rooted device.
  static constexpr bool ROOT = true;

  static inline bool SOUND_LOAD_OK = true;
  /// How much higher the keypad is without an advert.
  static inline int PAD_AD_OFF_H = 0;
  /// Effects are drawn at twice their size.
  static inline bool sebScaleDraw_ = false;

  // For developers.
  static inline bool trueCapture_ = false, mapHeight_ = false, noBattle_ = false, noTalk_ = false;
  static inline bool showCurFrame_ = true;
  static inline std::u16string strDebugResult_;
  static const std::u16string& GetDebugResult() { return strDebugResult_; }
  static void ShowErrorDialog(std::u16string_view text);
  static void ShowInfoDialog(std::u16string_view text);
};

}  // namespace game
