#pragma once

#include <cstddef>
#include <mutex>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace velmo::loom {

/// The named steps of the client's start, and how far they have come. The start's thread moves
/// them on; any thread may ask.
class StartSteps {
 public:
  /// A step of the game's own, added in `OnInit`.
  void AddStartProcess(std::u16string_view name) { AddStartProcess(name, 1); }

  /// 0 to 100: by the steps once the game has added some, else the mean of the two halves below.
  int GetStartProgress() const;
  // The game's half and the client's. Neither ever goes back.
  void SetOnStartProgress(int progress);
  void SetSystemStartProgress(int progress);

 protected:
  static constexpr std::u16string_view kLoginStep = u"login", kAppListStep = u"applist",
                                       kGameStep = u"start", kEndStep = u"end";

  ~StartSteps() = default;

  /// The client's steps in front of the game's, and the one behind them.
  void BeginSteps();
  void EndSteps();
  void ResetProgress();
  /// None after the last.
  std::optional<std::u16string> CurrentStep() const;
  void FinishStep();
  /// Counts only while the login is the current step.
  void SetLoginTasksDone(int count);

 private:
  struct StartProcess {
    std::u16string Name;
    int TaskCount;  // also its weight
    int TaskIndex = 0;
  };

  void AddStartProcess(std::u16string_view name, int taskCount);

  mutable std::mutex lock_;
  std::vector<StartProcess> processList_;
  size_t processNow_ = 0;
  bool processProgressOn_ = false;
  int systemProgress_ = 0, gameProgress_ = 0;
};

}  // namespace velmo::loom
