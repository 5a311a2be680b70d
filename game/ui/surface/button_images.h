#pragma once

#include "framework/util/geometry/rect.h"
#include "game/ui/surface/texture_sheet.h"

namespace game {

/// The pictures with which the game view decorates controls; `GameView` offers them under its own
/// name. Those that end in `_L` are the large forms, which show while a finger rests on them.
class ButtonImages {
 public:
  enum : int {
    TEX_LEFT_ARW,
    TEX_RIGHT_ARW,
    TEX_LEFT_ARW_L,
    TEX_RIGHT_ARW_L,
    TEX_MINUS,
    TEX_PLUS,
    TEX_MINUS_L,
    TEX_PLUS_L,
    TEX_MARKER_LEFT,
    TEX_MARKER_CENTER,
    TEX_MARKER_RIGHT,
    TEX_TRACK_BAR,
    TEX_UP_ARW,
    TEX_DOWN_ARW,
    TEX_UP_ARW_L,
    TEX_DOWN_ARW_L,
  };

  static void Load(const JarInflater& archive);
  static void Unload();

  /// Where it stands from the point at which it is drawn, and its size.
  static RectF GetImageRect(int imgId);
  static ButtonPicture GetPicture(int imgId);
  static void DrawImage(Graphics& g, float x, float y, int imgId);
  static void DrawScaledImage(Graphics& g, float x, float y, float w, float h, int imgId);
  /// The arrow that stands in for this frame of an arrow's animation.
  static int ArrowOfFrame(int frame, bool large);
};

}  // namespace game
