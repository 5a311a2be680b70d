#pragma once

#include "framework/graphics/drawing_scopes.h"
#include "framework/util/geometry/rect.h"
#include "game/util/framework.h"
#include "game/util/places.h"
#include "game/util/rgb.h"
#include "host/base/failures.h"

// The battle screen is a frame of 240 by 240: the party's bar, the stage, the panel of the menus.
// In a wide window it stands in the middle, in a tall one at the bottom.
namespace game {

inline constexpr int kFrameSize = 240;
inline constexpr int TOP_HEIGHT = 52, BOTTOM_HEIGHT = 76;
inline constexpr int kStageHeight = kFrameSize - TOP_HEIGHT - BOTTOM_HEIGHT;

/// The soft keys stand beside the frame.
bool IsSide();
Pixel FrameCorner();
/// By how much a tall window lets the sky grow and the party's bar move up.
int GetSkySpace();
/// Where the panel of the menus begins, in the frame.
int PanelTop();

/// Bands two units high that go from one colour to the other over `length` units.
struct Shading {
  Rgb from, to;
  int length, edging = 0;
};
void Shade(Graphics& g, const Rect& area, const Shading& shading);
/// The same, but at the low drawing quality one fill in the last colour.
void ShadeOrFill(Graphics& g, const Rect& area, const Shading& shading);

/// Half a picture beats none: a failure is reported, and leaves nothing of what `draw` had set.
void DrawOrReport(Graphics& g, auto draw) {
  const StateScope state(g);
  g.PushOrigin();
  g.PushClip();
  g.PushImageClip();
  g.PushRenderMode();
  try {
    draw();
  } catch (const std::exception& failure) {
    host::Failures::Report("drawing the battle", failure);
  }
}

}  // namespace game
