#pragma once

#include <atomic>
#include <functional>
#include <string>

#include "framework/settings/updated_event.h"

namespace velmo::loom {

enum class InputDevices { Unknown, Touch, Keyboard, Mouse, Joystick };
enum class ReplayModes { None, Record, Play };

/// The few facts of the running program that every floor may ask for. It is a base of
/// `IApplication`; what is static also works, with a neutral answer, while there is none. Usable
/// from any thread.
class RunState {
 public:
  RunState(const RunState&) = delete;
  RunState& operator=(const RunState&) = delete;

  /// None while there is no application.
  static RunState* GetRunState() { return running_; }

  // Frames
  static int TotalFrames();
  /// Raised when an update step ends.
  static inline UpdatedEvent Updated;
  /// Animations advance only while this is set; every update sets it.
  static inline bool commonFramesUpdate_ = true;
  /// The screen's picture is being drawn.
  static bool IsPainting();
  /// The UI thread is inside `IApplication::Wait`.
  static bool IsWaiting() { return uiThreadWaits_; }
  /// Runs work in the update step: at once (true) when that is running, else in the next one.
  static bool RunOnUpdate(std::function<void()> work);

  // Life
  /// Ends the program's work, once. Workers end at their next sleep.
  virtual void Terminate() = 0;
  bool IsTermination() const { return termination_; }
  /// The application runs and has the focus.
  bool Visibe() const { return visible_; }

  /// The folder of the program's own files.
  static std::u16string GetDataPath();
  /// Empty until the device has found it.
  virtual std::u16string GetAdvertisingId() const = 0;
  static bool GetReadyAd() { return readyAd_; }
  static void SetReadyAd(bool ready) { readyAd_ = ready; }
  /// The picture is no wider than the logical screen.
  static bool IsScreenLimit() { return screenLimit_; }

  /// What the player used last. `Canvas` sets it.
  static inline std::atomic<InputDevices> LastInputDevice = InputDevices::Unknown;
  /// What the preferences ask of this run. `ActionReplay` sets it.
  static inline std::atomic<ReplayModes> ReplayMode = ReplayModes::None;

 protected:
  RunState() { running_ = this; }
  virtual ~RunState() { running_ = nullptr; }

  virtual void RunOnNextUpdate(std::function<void()> work) = 0;

  static inline std::atomic<bool> screenLimit_ = false, uiThreadWaits_ = false;

  std::atomic<int> totalFrames_ = 0;
  std::atomic<bool> updating_ = false, rendering_ = false;
  std::atomic<bool> termination_ = false, visible_ = false;

 private:
  static inline std::atomic<RunState*> running_ = nullptr;
  static inline std::atomic<bool> readyAd_ = true;
};

}  // namespace velmo::loom
