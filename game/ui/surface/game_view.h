#pragma once

#include <cstdint>
#include <memory>
#include <optional>

#include "framework/graphics/text/font.h"
#include "framework/input/surface/surface_base.h"
#include "framework/input/surface/touch_value.h"
#include "game/ui/surface/button_images.h"
#include "game/ui/surface/scroll_bar.h"
#include "game/ui/surface/side_pad.h"
#include "game/ui/surface/touch_effect.h"
#include "game/ui/surface/touch_marker.h"
#include "game/ui/surface/touch_registry.h"
#include "game/ui/surface/touch_vocabulary.h"

namespace game {

/// The scaled surface into which every screen of the game draws. While a screen paints, it tells
/// `AddTouch` of each control; touches on those come back to it as key presses or touch values.
/// There is one, kept until `SurfaceManager::Destroy`. UI thread only.
class GameView final : public SurfaceBase, public TouchVocabulary, public ButtonImages {
 public:
  using Area = std::shared_ptr<TouchComponent>;
  using Option = TouchOption::Ptr;

  static GameView& GetInstance() { return *Share(); }
  static const std::shared_ptr<GameView>& Share();
  static void Destroy();

  // Touch areas. Each answers none when nothing was registered. A scroll bar needs an option with
  // the arguments {rows, visible rows[, type of the cursor]}, a track bar one from `Drag`.

  /// The whole screen.
  static Area AddTouch(int id, int value = 0, Option option = nullptr);
  static Area AddTouch(int id, Option option) { return AddTouch(id, 0, std::move(option)); }
  static Area AddTouch(Graphics& g, int id, int x, int y, int w, int h, int value = 0,
                       Option option = nullptr);
  /// Draws that part of the image first.
  static Area AddTouch(Graphics& g, int id, const std::shared_ptr<Image>& image, int x, int y,
                       int u, int v, int w, int h, int value = 0, Option option = nullptr);
  /// Where that frame stands. For the ids of arrows it draws an arrow there.
  static Area AddTouch(Graphics& g, int id, int x, int y, const Seb& seb, int frame, int value = 0,
                       Option option = nullptr);

  static std::optional<ScrollThumb> DrawVerticalScroll(Graphics& g, int x, int y, int w, int h,
                                                       int value, int maximum, int largeChange,
                                                       bool touched, ScrollStyle style) {
    return DrawScrollBar(g, {x, y, w, h}, value, maximum, largeChange, touched, style);
  }
  /// Rectangles that only touch count too.
  static bool CheckHitRect(int x1, int y1, int w1, int h1, int x2, int y2, int w2, int h2);

  // The marked row.

  static void ClearMarker();
  static bool CheckMarker(int64_t key);
  static bool CheckMarker(int id, int value) {
    return CheckMarker(TouchComponent::GetKey(id, value));
  }
  TouchMarker& Marker() { return marker_; }

  // Touch values, of the top screen unless another is named. Setting one also writes the extend
  // values of `area`, which may be null.

  static TouchValueAccessor* GetTouchValueAccessor();
  static int Get(int type);
  static int Get(TouchValueAccessor& screen, int type) {
    return screen.GetTouchValue(TypeOf(type), 0);
  }
  static void Set(TouchValueAccessor& screen, int type, int number, const TouchComponent* area);
  static void Set(TouchValueAccessor& screen, int value, const TouchComponent* area) {
    Set(screen, value, NumberOf(value), area);
  }
  static void Set(int type, int number, const TouchComponent* area);
  static void Set(int value, const TouchComponent* area) { Set(value, NumberOf(value), area); }
  /// The key that the area's option names, or else `defaultKey`.
  static int GetKey(const TouchComponent& area, int defaultKey);

  /// Shows a `TEX_` picture, or none for -1; other kinds get their `arg_` from the caller.
  TouchEffect& AddEffect(int id, float x, float y, int imgId, const TouchComponent* area);

  // Wide windows.

  bool IsSidePadOpen() const { return sidePad_.IsOpen(); }
  /// How far the game area stands from the left edge.
  int GetSidePadX() const { return sidePad_.GetShift(); }
  /// The width of a column of soft keys, which screens keep clear of.
  int GetSideSoftWidth() const;

  void Draw(Graphics& g) override;
  void EndTouchRegist(Graphics& g) override;
  void OnTouchEvent(TouchEvent& e) override;
  void OnKeyDown(int /*key*/) override { marker_.Clear(); }
  using SurfaceBase::OnKeyDown;
  void RotateClear() override { marker_.Clear(); }
  bool IsGameSurface() const override { return true; }
  /// A menu stays touchable under the menu that it has opened.
  bool CanForceRegistTouch(const FormBase* form) const override;

 private:
  GameView() = default;
  void DrawScreens(Graphics& g);
  void FillLastUnits() const;
  void FollowLogicalSize();
  void DrawLastTouch(Graphics& g) const;
  void DrawFrameRate(Graphics& g) const;

  Font font_;
  TouchMarker marker_;
  TouchRegistry registry_{*this};
  SidePad sidePad_{*this};
  int logicalWidth_ = 0, logicalHeight_ = 0;
};

}  // namespace game
