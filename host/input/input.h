#pragma once

#include <array>
#include <optional>
#include <span>
#include <vector>

#include "host/base/geometry.h"
#include "host/input/key.h"

namespace host {

/// A finger on the screen. Ids are small and taken again once free; positions are pixels from the
/// bottom left.
struct Touch {
  enum class Phase { kBegan, kMoved, kStationary, kEnded, kCanceled };

  int id = 0;
  Vector2 position, delta;
  float delta_time = 0;  // seconds since the frame before
  Phase phase = Phase::kBegan;
};

/// What the player does, as one frame sees it. The program looks a few times a second only, so what
/// happens between two frames, or while the machine stalls, waits in a queue: each press and each
/// release is seen, in its order and at its place. Movements cost no frame of their own, and
/// fingers share theirs. UI thread only.
class Input {
 public:
  static bool IsHeld(Key key);
  static bool WentDown(Key key);
  static bool WentUp(Key key);
  /// Some key or mouse button is held.
  static bool IsAnyHeld();

  static constexpr int kMouseButtons = 3;  // left, right, middle
  static bool IsMouseHeld(int button);
  /// Pixels from the bottom left.
  static Vector2 MousePosition();
  /// Where the mouse is by now, while frames may still be on its way there.
  static Vector2 LatestMousePosition();
  /// The wheel's movement in this frame: 0.1 a notch, away from the player is positive.
  static float Wheel();

  static std::span<const Touch> Touches();
  /// In this frame a mouse button or a finger is up that the player didn't lift.
  static bool WasPressCanceled();

  // What happened, as the window or a test reports it; it shows from the next frame on.
  static void ReportKey(Key key, bool down);
  static void ReportMouseButton(int button, bool down);
  static void ReportMouseMove(Vector2 position);
  static void ReportWheel(float notches);
  enum class Finger { kDown, kMove, kUp, kCancel };
  /// `finger` is the device's own number for it.
  static void ReportTouch(long finger, Finger what, Vector2 position);
  /// Input goes elsewhere, or what it was aimed at is gone: nothing is held any longer.
  static void ReleaseAll();
  /// The presses that no frame has seen yet were meant for something that is gone.
  static void ForgetPresses();
  /// Whether that was called since the frame began.
  static bool HasForgotten();

  static void BeginFrame(float seconds_since_last);
};

}  // namespace host
