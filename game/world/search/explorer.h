#pragma once

namespace game {

/// The player's character on a course: where he is, what he is seen doing, and how hungry he is.
/// A part of `SearchCourse`.
struct Explorer {
  static constexpr int kWalking = -1;

  /// Cut to whole pixels.
  int X() const { return static_cast<int>(x); }
  int GetPlayerSeb() const { return action != kWalking ? action : gait; }
  int CountFrames() const;

  /// From its first frame.
  void Play(int animation);
  /// Shows the next frame and answers it: 0 once the animation has been played through.
  int Animate();
  /// A step forward in the middle of a command.
  void Walk(float speed);
  /// Stays on the last frame.
  void Hold();
  /// Back to standing.
  void Release() { Play(kWalking); }

  float x = 0, y = 0;  // from the start of the course and from the ground
  int gait = 0;        // the animation of his walk
  int action = kWalking;
  int frame = 0;
  int stomach = 0;  // the ticks of walking until the next meal
};

}  // namespace game
