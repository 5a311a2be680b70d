#pragma once

#include <array>

#include "framework/util/geometry/rect.h"
#include "game/ui/surface/texture_sheet.h"
#include "game/ui/surface/touch_vocabulary.h"

namespace game {

class GameView;

/// Arrow keys and a select key in the margins of a wide game view, which owns it. A switch at the
/// right edge slides them in and out; in a battle they come by themselves, on panels.
class SidePad : private TouchVocabulary {
 public:
  explicit SidePad(GameView& view) : view_(view) {}

  void Toggle() { sidePadOpen_ = !sidePadOpen_; }
  bool IsOpen() const { return sideOpenFrame_ >= SIDE_PAD_OPEN_MAX; }
  /// How far the game area has moved to the right to make room.
  int GetShift() const;

  /// Also moves the slide on. `logicalWidth` is that of the view.
  void Draw(Graphics& g, int logicalWidth);
  void OnTouchSideKeyPadPress(const TouchEvent& e);

 private:
  static constexpr int SIDE_PAD_OPEN_MAX = 5;
  struct Key {
    int id;
    int offsetX, offsetY;
    /// In pixels, as of the last paint in which the pad was open.
    Rect place{};
    bool flashDue = false;
  };
  struct Layout;

  static int Slide(int from, int to, int step);
  void DrawSidePadOpenButton(Graphics& g) const;
  void DrawPad(Graphics& g, int logicalWidth);
  void DrawPanels(Graphics& g, const Layout& layout) const;
  void FitKeys(Layout& layout) const;
  Rect PlaceKey(const Layout& layout, int index, int frame) const;
  void DrawKey(Graphics& g, const Layout& layout, int index);
  void Flash(int index, const Rect& place) const;
  void RegisterKeys(const Layout& layout) const;

  GameView& view_;
  bool sidePadOpen_ = false;
  int sideOpenFrame_ = 0;
  int sideFrameOpenFrame_ = 0;
  /// In the order of their layers.
  std::array<Key, 5> keys_{{{KEYID_UP, -10, -115},
                            {KEYID_DOWN, -10, -105},
                            {KEYID_LEFT, -20, -110},
                            {KEYID_RIGHT, 0, -110},
                            {KEYID_SELECT, 0, -30}}};
};

}  // namespace game
