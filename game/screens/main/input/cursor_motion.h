#pragma once

#include "framework/util/geometry/rect.h"
#include "game/util/framework.h"
#include "game/world/grid.h"

// How far keys, the edges of the view, flicks and pinches move the cursor and the zoom.
namespace game {

/// Keys that are held, or edges of the view at which a finger rests.
struct Directions {
  bool up = false, right = false, down = false, left = false;

  bool Any() const { return up || right || down || left; }
};

/// Faster the longer the cursor has been `moving`, in updates; `slowness` is 1 at the full frame
/// rate and 2 at half of it. Diagonals follow the rows and columns of the map.
Pixel CursorStep(Directions held, int moving, float slowness);

/// The bottom edge is deeper, since the bar lies over it.
Directions EdgesAt(Pixel finger, const Rect& view);

/// What a building cursor may take of a step: none that leaves the box, and from outside the way
/// back into it.
Pixel AddBuildCursor(Pixel cursor, Pixel step, const Rect& box);

/// What is left of a flick.
class Inertia {
 public:
  void Start(Pixel speed);
  void Stop() { speedX_ = speedY_ = 0; }
  bool IsMoving() const { return speedX_ != 0 || speedY_ != 0; }
  /// The way of one update.
  Pixel Step();

 private:
  float speedX_ = 0, speedY_ = 0;
  float restX_ = 0, restY_ = 0;  // less than a pixel
};

/// Turns pinches into a zoom, which rests for a while at 100 percent so that it is easy to find.
class Pinch {
 public:
  explicit Pinch(int scale = 100);

  /// Answers the zoom.
  int Add(int amount, int scaleMin);

 private:
  static constexpr int kRest = 40;
  int value_;
};

/// Turns the wheel into a zoom: each notch leads to the next quarter of the full size.
class WheelZoom {
 public:
  /// The wheel comes as two fingers, which move by `pixels` of the screen. Answers the zoom.
  int Add(int pixels, int scale);

 private:
  int rest_ = 0;  // less than a notch, from a wheel that turns smoothly
};

}  // namespace game
