#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "framework/graphics/text/font.h"
#include "framework/input/surface/surface_base.h"
#include "framework/util/geometry/rect.h"
#include "game/ui/surface/keypad_pictures.h"

namespace game {

/// The keypad around the game view: soft keys that carry the screen's labels, in its large form a
/// direction pad, a clock and a battery gauge, and keys for developers in their builds. It covers
/// the whole window, and its touch areas are exactly the keys of the last paint. There is one, kept
/// until `SurfaceManager::Destroy`. UI thread only.
class GamePad final : public SurfaceBase, public KeypadPictures {
 public:
  /// Large; small; only soft keys, in the corners of a wide game view.
  enum : int { MODE_FULL, MODE_PLAIN, MODE_OVERLAP };
  enum : int {
    ID_SOFT1,
    ID_SOFT2,
    ID_SOFT3,
    ID_SOFT4,
    ID_SOFTM,
    ID_WEB,
    ID_UP,
    ID_DOWN,
    ID_LEFT,
    ID_RIGHT,
    ID_SELECT,
    ID_DEBUG,
    ID_SKIP,
    ID_DIALOG,
    ID_HITTEST,
    ID_SLOW,
    ID_OPTION,
    ID_LAYOUT,
    ID_PAUSE,
    ID_CAPTCHA,
    ID_HIDE,
    ID_PAD_ON,
    ID_PAD_OFF,
    ID_SOFT_BONUS,
  };
  // In the keypad's units.
  static constexpr int SIZE_PLAIN = 90, SIZE_PLAIN_MIN = 40, SOFT_W = 82;
  static int SizeFull();
  static inline bool versionVisible_ = true;

  static GamePad& GetInstance() { return *Share(); }
  static const std::shared_ptr<GamePad>& Share();
  static void Destroy();
  /// The scale at which 320 of its units are as wide as the game.
  static float FittingScale();

  int GetMode() const { return mode_; }
  void SetMode(int mode) { mode_ = mode; }

  /// By how much soft keys shrink in the narrow margins of a wide view; 0 when they don't.
  float GetSideViewRatio() const;
  bool IsSmallSideView() const { return GetSideViewRatio() > 0; }
  int GetSideSize() const;

  /// The bonus key shows while the right soft key opens the menu.
  void UpdateSoftLabelBonasVisible(std::u16string_view rightLabel);
  void SetSoftLabelBonasInvisible() { strSoftLabelBonus_.reset(); }
  static bool IsSoftLabelID(int id) { return id <= ID_WEB && id >= ID_SOFT1 && id != ID_SOFTM; }

  // For developers.
  bool IsHidden() const { return hide_; }
  bool ShowsTouchRanges() const { return visibleTouchRange_; }
  void SetLayoutMode(int mode);
  int GetLayoutMode() const { return layoutMode_; }
  void SetOptionPage(int page) { optionPage_ = page; }
  int GetOptionPage() const { return optionPage_; }

  struct Division {
    float left, right, centre;
  };
  /// Cell `index` of `count` equal ones.
  static Division GetDivisionArea(float left, float right, float padding, int index, int count);

  /// Draws a key and, if it is enabled, makes it touchable. `value` is the key that it presses.
  void AddTouch(Graphics& g, float x, float y, int id, int value = 0, bool enable = true);

  void Draw(Graphics& g) override;
  void OnTouchEvent(TouchEvent& e) override;
  bool IsGameSurface() const override { return false; }
  void RotateClear() override {}
  bool KeepsTouches() const override { return true; }

 private:
  static constexpr int OPTION_PAGES = 2;
  struct Key {
    int id, value;
    float x, y;
  };
  struct ShownLabel {
    std::u16string source, text;
    /// The tables that it was translated with.
    std::shared_ptr<const void> language;
  };

  GamePad();

  // game_pad_layout.cc: which keys stand where.
  int ToUnits(int pixels) const;
  int PixelsBelowView() const;
  void DrawBackground(Graphics& g) const;
  void DrawFull(Graphics& g, int height);
  void DrawPlain(Graphics& g, int height);
  void DrawOverlap(Graphics& g);
  void AddSoftKeys(Graphics& g, float leftX, float rightX, float y);
  void AddMiddleSoftKeys(Graphics& g, float y);
  void AddDeveloperKey(Graphics& g, float x, float y, int id);
  void AddDeveloperRow(Graphics& g, float y);
  bool ShowsDeveloperKeys() const;
  bool HasRoomForFull() const;
  void DrawVersion(Graphics& g) const;

  // game_pad_keys.cc: one key.
  const std::u16string* GetSoftLabel(int id) const;
  std::u16string GetDeveloperLabel(int id) const;
  const std::u16string& Translated(int id, const std::u16string& label);
  void DrawKey(Graphics& g, const Key& key);
  void DrawDisabledKey(Graphics& g, const Key& key) const;
  void DrawLabel(Graphics& g, const Key& key);
  void RegisterKey(const Key& key);
  void Register(const Key& key, const Rect& reach, TouchOption::Ptr option);
  Key ShrunkPlace(Key key, int texture) const;
  void DrawSoftLabel(Graphics& g, const Key& wholeKey, bool enable);
  void DrawShrunkLabel(Graphics& g, const Key& key);
  void AddPressEffect(const TouchComponent& area) const;

  // game_pad_touch.cc
  void OnClick(const TouchComponent& area);
  void OnHeldKey(const TouchEvent& e, bool persists) const;
  void OnSwitchHeld(const TouchEvent& e);
  bool IsHeldFor(const TouchEvent& e, std::optional<int64_t>& since, int milliseconds) const;
  void ChooseMode(int mode);

  Font font_;
  int mode_ = MODE_PLAIN;
  std::array<ShownLabel, ID_SOFT_BONUS + 1> shownLabels_;
  std::optional<std::u16string> strSoftLabelBonus_;
  /// When the site key and the switch went down, while they are held.
  std::optional<int64_t> webTouchBegin_, padTouchBegin_;

  bool visibleTouchRange_ = false;
  bool hideDebugButton_ = false;
  bool hide_ = false;
  int optionPage_ = 0;
  int layoutMode_ = 0;
};

}  // namespace game
