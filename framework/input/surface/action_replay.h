#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "framework/settings/run_state.h"
#include "host/base/geometry.h"
#include "host/system/system.h"

namespace velmo::loom {

class FormBase;

/// Records what the mouse does in a run of the program, frame by frame, and plays it back from the
/// same saved games. Three preferences switch it on: "DEVCMD_REPLAY_RECORD", "DEVCMD_REPLAY_PLAY"
/// with a replay's name, and "DEVCMD_REPLAY_CAPTURE". UI thread only, but for `Mode`.
class ActionReplay {
 public:
  using Modes = ReplayModes;

  /// The mouse in one frame.
  struct Record {
    host::Vector2 scrollDelta;                               // notches
    host::Vector3 position;                                  // pixels from the bottom left
    std::array<bool, 2> button{}, buttonDown{}, buttonUp{};  // left, right
    float wheel = 0;
    bool capture = false;  // a screenshot was taken
  };

  /// What the preferences ask of this run.
  static Modes Mode() { return RunState::ReplayMode; }
  /// What is being done: none before the first screen.
  static Modes ActiveMode() { return mode_; }
  /// Screenshots are taken where the replay marks them.
  static bool IsCaptureEnable();
  /// Nothing is left to play, so the run is to end.
  static bool IsOver();

  /// Where replays are kept, each in a file of its name and ".bin".
  static std::string Folder() { return host::System::DataFolder() + "/Replay"; }

  // The life of a run, in this order.
  /// Before anything reads saved games: an interrupted replay may have left its own in their place.
  static void Create();
  static bool CheckReplayFile();
  static void Init();
  /// At every change of the screen.
  static void Start(const FormBase& form);
  static void Push(bool capture);
  /// None at the end of the replay.
  static std::optional<Record> Pop();
  static std::vector<uint8_t> Save();
  /// Replaces the saved games by those of the replay, until `Restore`. Damaged data changes
  /// nothing.
  static void Load(std::span<const uint8_t> data);
  /// Puts back the saved games that a replay replaced.
  static void Restore();

 private:
  static inline Modes mode_ = Modes::None;
};

}  // namespace velmo::loom
