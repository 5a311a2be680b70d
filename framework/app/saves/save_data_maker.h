#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "framework/app/saves/save_recorder.h"

// This game doesn't save with it: `AppData` writes its own records.
namespace velmo::loom {

/// Makes the data of an automatic save on a thread of its own, while the game goes on. First every
/// block is packed without holding anything up. When the screens were updated meanwhile, it is all
/// done once more and compared; from then on the blocks that had changed are packed while the
/// screens are held, more of them with each try, until all fit together.
class SaveDataMaker {
 public:
  struct AutoSaveLogData {
    int64_t LockTotalTime = 0;  // milliseconds that the screens were held
    int64_t LockTime = 0;       // the last time
    int TryCount = 0;
    std::vector<int> DataIds;  // those that change most come first
    std::vector<int> DataMis;  // how often each of them had changed
  };

  /// The game as far as the maker has to do with it.
  struct Game {
    virtual ~Game() = default;
    /// Whether the save is to end.
    virtual bool IsBreak() = 0;
    /// Returns after the next update, once a screen is on top on which the game can be saved. False
    /// when the save is to end.
    virtual bool WaitForUpdate() = 0;
    /// Another number for every update.
    virtual int64_t UpdateStamp() = 0;
    virtual void HoldUpdates() = 0;
    /// Answers for how many milliseconds they had to wait.
    virtual int64_t ReleaseUpdates() = 0;
  };

  SaveDataMaker(const PropertyBase& source, const SaveRecorder::Methods& methods, Game& game)
      : source_(source), methods_(methods), game_(game) {}

  /// None when the save is to end early.
  std::optional<Property> Run();
  const AutoSaveLogData& Log() const { return log_; }

 private:
  enum class Pass { kEnded, kTorn, kWhole };

  Pass PackWhileRunning(SaveRecorder::Blocks& blocks);
  Pass PackWhileHeld();
  bool PackHeld(size_t count);
  bool Compare();
  void SortByMisses();

  const PropertyBase& source_;
  const SaveRecorder::Methods& methods_;
  Game& game_;
  AutoSaveLogData log_;
  Property save_;
  SaveRecorder::Blocks before_;  // each block, and as it was the time before
  SaveRecorder::Blocks blocks_;
};

}  // namespace velmo::loom
