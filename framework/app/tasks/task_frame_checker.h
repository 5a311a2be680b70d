#pragma once

#include <cstdint>

// This game has no such tasks: whoever acts over time has a `CommandQueue`.
namespace velmo::loom {

/// Cuts the frames of a task into phases, one behind the other:
///
///   if (phases.Check(10)) FadeIn(phases.Frame()); else if (phases.Check(20)) ...
class TaskFrameChecker {
 public:
  /// Before every step of the task.
  void Init(int32_t taskFrame) {
    left_ = taskFrame;
    frame_ = 0;
    length_ = 0;
    taskFrame_ = taskFrame;
  }

  /// Takes the next phase: true while the task is inside it.
  bool Check(int32_t length) { return Take(length) && frame_ < (length == 0 ? 1 : length); }
  /// Takes the next phase: true from its first frame on. A phase without length has one frame.
  bool End(int32_t length) { return Take(length) && (length != 0 || frame_ == 0); }

  /// The frame within the last phase taken.
  int32_t Frame() const { return frame_; }
  operator int32_t() const { return frame_; }  // NOLINT
  int32_t Length() const { return length_; }
  /// The task is past all phases taken so far.
  bool IsFinished() const { return taskFrame_ >= length_; }

 private:
  bool Take(int32_t length) {
    frame_ = left_;
    left_ -= length;
    length_ += length;
    return frame_ >= 0;
  }

  int32_t taskFrame_ = 0;
  int32_t left_ = 0;  // frames behind the phases taken so far
  int32_t frame_ = 0, length_ = 0;
};

}  // namespace velmo::loom
