#pragma once

#include "game/ui/surface/texture_sheet.h"

namespace game {

/// The pictures of the keypad, laid out for one that is 320 units wide; `GamePad` offers them under
/// its own name. `_L` is a key that is pressed, `_H` one that is disabled.
class KeypadPictures {
 public:
  enum : int {
    TEX_BG_SHOW,
    TEX_BG_HIDE1,
    TEX_BG_HIDE2_TOP,
    TEX_BG_HIDE2_BOTTOM,
    TEX_BUTTON,
    TEX_BUTTON_L,
    TEX_BUTTON_H,
    TEX_SBUTTON,
    TEX_SBUTTON_L,
    TEX_SBUTTON_H,
    TEX_UP_L,
    TEX_DOWN_L,
    TEX_LEFT_L,
    TEX_RIGHT_L,
    TEX_SELECT_L,
    TEX_VELMO1,
    TEX_VELMO2,
    TEX_COPYLIGHT,
    TEX_COPYLIGHT_EN,
    TEX_PAD_ON,
    TEX_PAD_OFF,
    TEX_SOFT1_FRAME,
    TEX_SOFT2_FRAME,
    TEX_AM,
    TEX_PM,
    TEX_0,  // The other digits follow.
    TEX_COLON = TEX_0 + 10,
    TEX_BATTERY0,  // Ever fuller ones follow.
    TEX_BATTERY_CHARGE = TEX_BATTERY0 + 14,
  };

  static void Load(const JarInflater& archive);
  static void Unload();

  static Texture GetTexture(int texture);
  static ButtonPicture GetPicture(int texture);
  /// A `scale` cuts the size to whole units.
  static void DrawImage(Graphics& g, float x, float y, int texture, float scale = 1);
  static void DrawScaledImage(Graphics& g, float x, float y, float w, float h, int texture);

  /// The time of day, in 24 hours; `x` lies some way right of it.
  static void DrawWatch(Graphics& g, float x, float y);
  /// Nothing where the device has none.
  static void DrawBattery(Graphics& g, float x, float y);
};

}  // namespace game
