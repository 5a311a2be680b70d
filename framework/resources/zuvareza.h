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
  /// An animation or a picture of the pack. Without the pack they are empty ones, which draw
  /// nothing.
  static Seb& GetSeb(Animation animation);
  static std::shared_ptr<Image> GetImage(int index);

  static Seb& ButtonLanguage() { return GetSeb(BUTTON_LANGUAGE); }
  static Seb& ConnectingBg() { return GetSeb(CONNECTING_BG); }
  static Seb& ConnectingAnim() { return GetSeb(CONNECTING_ANIM); }
  static Seb& Balloon() { return GetSeb(BALLOON); }
  static Seb& ButtonCancel() { return GetSeb(BUTTON_CANCEL); }
  static Seb& Ranking() { return GetSeb(RANKING); }
  static Seb& Linked() { return GetSeb(LINKED); }
  static Seb& Unlinked() { return GetSeb(UNLINKED); }
  static Seb& SafeareaBg() { return GetSeb(SAFEAREA_BG); }
  static Seb& IPhoneX() { return GetSeb(IPHONEX); }
  static Seb& ScreenCursor() { return GetSeb(SCREEN_CURSOR); }
  static Seb& ButtonMigration() { return GetSeb(BUTTON_MIGRATION); }
  static Seb& DataTransfer() { return GetSeb(DATA_TRANSFER); }
  static Seb& Window() { return GetSeb(WINDOW); }
  static Seb& PrivacyPolicy() { return GetSeb(PRIVACY_POLICY); }
  static Seb& CurrencyPolicy() { return GetSeb(CURRENCY_POLICY); }
  static Seb& AutoSave() { return GetSeb(AUTO_SAVE); }
  static Seb& Vevuvida() { return GetSeb(VEVUVIDA); }
  static Seb& Emoji() { return GetSeb(EMOJI); }
  static Seb& NewText() { return GetSeb(NEW); }
  static Seb& SteamBg() { return GetSeb(STEAM_BG); }
  static Seb& ButtonGamePad() { return GetSeb(BUTTON_GAMEPAD); }
  static Seb& Splash() { return GetSeb(SPLASH); }
  static Seb& ButtonKeyboard() { return GetSeb(BUTTON_KEYBOARD); }
  static Seb& ButtonReview() { return GetSeb(BUTTON_REVIEW); }
  static Seb& RightClick() { return GetSeb(RIGHT_CLICK); }
  static Seb& ButtonStorageDelete() { return GetSeb(BUTTON_STORAGE_DELETE); }
  static Seb& Review() { return GetSeb(REVIEW); }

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
