#pragma once

#include <string>
#include <string_view>

#include "framework/input/canvas/canvas_constants.h"

namespace velmo::loom {

class Graphics;

/// The named buttons of a pad: whether they are pressed, and the pictures of them that screens show
/// beside what they do. UI thread only.
class Joystick {
 public:
  enum class Buttons { None = -1, A = 0, B = 1, X = 2, Y = 3, L = 6, R = 7, ZL = 8, ZR = 9 };

  static bool CheckKeyPulse(Buttons button);
  static bool CheckKeyState(Buttons button);
  static bool CheckKeyRepeat(Buttons button);

  /// Whether a picture shown for a button also takes it over from the screen.
  static inline bool AutoDisplayAssign = false;

  /// Whether the player plays with a pad, so that pictures are of use.
  static bool IsShown();
  /// `scaleRatio` 100 draws at about a third of the picture's own size.
  static void ShowButton(Graphics& g, Buttons button, float x, float y, int scaleRatio = 100);
  /// Shows until the paint that does not call it any more. `registerID` tells buttons of the same
  /// kind apart.
  static void ShowFadeButton(Graphics& g, Buttons button, float x, float y, int registerID,
                             int scaleRatio = 100);
  /// Shows until the player has left the place once. `key` names the place and holds no comma.
  static void ShowOnceButton(Graphics& g, Buttons button, float x, float y, std::u16string_view key,
                             int scaleRatio = 100);
  static void ShowOnceButtonZLZR(Graphics& g, float x, float y, float width,
                                 std::u16string_view key, int scaleRatio = 100);
  /// Once a paint, before the surfaces.
  static void UpdateOnceButtons();
  static void ResetOnceButtons();
};

}  // namespace velmo::loom
