#pragma once

#include <atomic>
#include <memory>

#include "framework/resources/resource_manager.h"

namespace velmo::loom {

/// The framework's own resource pack, its animations by name, and the small widgets drawn from it.
/// Without the pack, which is said at start, nothing is drawn.
class Zuvareza {
 public:
  enum Animation {
    BUTTON_LANGUAGE,
    CONNECTING_BG,
    CONNECTING_ANIM,
    BALLOON,
    BUTTON_CANCEL,
    RANKING,
    LINKED,
    UNLINKED,
    SAFEAREA_BG,
    IPHONEX,
    SCREEN_CURSOR,
    BUTTON_MIGRATION,
    DATA_TRANSFER,
    BUTTONS_SWITCH,
    WINDOW,
    PRIVACY_POLICY,
    CURRENCY_POLICY,
    AUTO_SAVE,
    VEVUVIDA,
    BUTTONS_PS4,
    EMOJI,
    NEW,
    STEAM_BG,
    BUTTON_GAMEPAD,
    SPLASH,
    BUTTON_KEYBOARD,
    BUTTON_REVIEW,
    RIGHT_CLICK,
    BUTTON_STORAGE_DELETE,
    BUTTONS_XBOX,
    REVIEW,
  };

  // Layers of `SCREEN_CURSOR`.
  static constexpr int SCREEN_CURSOR_WINDOW = 0;
  static constexpr int SCREEN_CURSOR_FINGER = 1;
  static constexpr int SCREEN_CURSOR_VEVUVIDA = 2;
  static constexpr int SCREEN_CURSOR_VEVUVIDA_PS4 = 3;

  static constexpr int IMG_TOUCH_EFFECT = 25;

  /// Loads the pack at start; says so when it is missing or damaged.
  static void LoadResource();
  /// None when the pack could not be loaded.
  static const std::shared_ptr<ResourceManager>& Resource();
  /// Never none: what the pack lacks is an animation without frames, which draws nothing.
  static const std::shared_ptr<Seb>& GetSeb(Animation animation);
  /// None when the pack lacks it.
  static std::shared_ptr<Image> GetImage(int index);

  static const std::shared_ptr<Seb>& ButtonLanguage() { return GetSeb(BUTTON_LANGUAGE); }
  static const std::shared_ptr<Seb>& ConnectingBg() { return GetSeb(CONNECTING_BG); }
  static const std::shared_ptr<Seb>& ConnectingAnim() { return GetSeb(CONNECTING_ANIM); }
  static const std::shared_ptr<Seb>& Balloon() { return GetSeb(BALLOON); }
  static const std::shared_ptr<Seb>& ButtonCancel() { return GetSeb(BUTTON_CANCEL); }
  static const std::shared_ptr<Seb>& Ranking() { return GetSeb(RANKING); }
  static const std::shared_ptr<Seb>& Linked() { return GetSeb(LINKED); }
  static const std::shared_ptr<Seb>& Unlinked() { return GetSeb(UNLINKED); }
  static const std::shared_ptr<Seb>& SafeareaBg() { return GetSeb(SAFEAREA_BG); }
  static const std::shared_ptr<Seb>& IPhoneX() { return GetSeb(IPHONEX); }
  static const std::shared_ptr<Seb>& ScreenCursor() { return GetSeb(SCREEN_CURSOR); }
  static const std::shared_ptr<Seb>& ButtonMigration() { return GetSeb(BUTTON_MIGRATION); }
  static const std::shared_ptr<Seb>& DataTransfer() { return GetSeb(DATA_TRANSFER); }
  static const std::shared_ptr<Seb>& Window() { return GetSeb(WINDOW); }
  static const std::shared_ptr<Seb>& PrivacyPolicy() { return GetSeb(PRIVACY_POLICY); }
  static const std::shared_ptr<Seb>& CurrencyPolicy() { return GetSeb(CURRENCY_POLICY); }
  static const std::shared_ptr<Seb>& AutoSave() { return GetSeb(AUTO_SAVE); }
  static const std::shared_ptr<Seb>& Vevuvida() { return GetSeb(VEVUVIDA); }
  static const std::shared_ptr<Seb>& Emoji() { return GetSeb(EMOJI); }
  static const std::shared_ptr<Seb>& NewText() { return GetSeb(NEW); }
  static const std::shared_ptr<Seb>& SteamBg() { return GetSeb(STEAM_BG); }
  static const std::shared_ptr<Seb>& ButtonGamePad() { return GetSeb(BUTTON_GAMEPAD); }
  static const std::shared_ptr<Seb>& Splash() { return GetSeb(SPLASH); }
  static const std::shared_ptr<Seb>& ButtonKeyboard() { return GetSeb(BUTTON_KEYBOARD); }
  static const std::shared_ptr<Seb>& ButtonReview() { return GetSeb(BUTTON_REVIEW); }
  static const std::shared_ptr<Seb>& RightClick() { return GetSeb(RIGHT_CLICK); }
  static const std::shared_ptr<Seb>& ButtonStorageDelete() { return GetSeb(BUTTON_STORAGE_DELETE); }
  static const std::shared_ptr<Seb>& Review() { return GetSeb(REVIEW); }

  /// A wheel that turns while the program waits for the network; at the middle of the surface when
  /// no place is given.
  static void DrawConnectingAnim(Graphics& g, bool bg);
  static void DrawConnectingAnim(Graphics& g, int x, int y, bool bg);
  /// A button that opens the privacy policy.
  static void DrawPrivacyPolicy(Graphics& g, int x, int y, int anchor);
  static void DrawPrivacyPolicy(Graphics& g, int x, int y, int touchId, int anchor);
  static void SetAutoSavePosition(int x, int y);
  static void DrawAutoSaveAnim(Graphics& g, bool bg, bool scaling);
  /// The picture of a pad's button. `autoKeyReverse` lets the first two follow the player's choice
  /// of the OK button; `force` draws also without a pad.
  static void DrawButtons(Graphics& g, int x, int y, int buttonFrame, int layer,
                          bool autoKeyReverse, bool force = false);
  static void DrawNewText(Graphics& g, float x, float y, int frame, float scale);
  static void DrawTouchEffect(Graphics& g, float x, float y, int frame, int maxFrame);

  /// Whether drawing a button's picture tells the current screen that the button is explained.
  static inline bool AutoCancelJoystick = true;
};

}  // namespace velmo::loom
