#pragma once

// This game never asks for a review.
namespace velmo::loom {

/// Asks the player once to review the application, after a number of updates. How far that got is
/// kept across runs. UI thread only.
class ReviewManager {
 public:
  static constexpr int STATE_NONE = 0;
  static constexpr int STATE_START = 1;   // counting
  static constexpr int STATE_SHOW = 2;    // the review screen is due or shown
  static constexpr int STATE_FINISH = 3;  // done for good

  static constexpr int DEFAULT_WAIT = 0;

  /// Counts so many updates, once in all runs; -1 asks at once.
  static void Start(int wait);
  /// Once an update; true when it showed the review screen.
  static bool Update();
  static bool IsFinish();
  /// From the review screen, when the player has answered.
  static void ChangeState(int state, int frame);
  /// Asks again.
  static void Reset();
};

}  // namespace velmo::loom
