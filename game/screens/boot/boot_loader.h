#pragma once

#include <atomic>
#include <exception>
#include <string>

namespace game {

/// The thread that fills `AppData` and greets the online services, from its construction on. It
/// touches no screen; the boot screen owns it and watches its phase. Destroying it waits for the
/// step at hand and skips the rest.
class BootLoader {
 public:
  enum class Phase { kLoading, kConnecting, kDone, kFailed };
  struct Failure {
    std::u16string text;  // for the player
    std::exception_ptr cause;
    bool needsAccount = false;  // the game's site can help
  };

  BootLoader();
  ~BootLoader();
  BootLoader(const BootLoader&) = delete;
  BootLoader& operator=(const BootLoader&) = delete;

  Phase GetPhase() const { return phase_; }
  /// Once the phase is `kFailed`.
  const Failure& GetFailure() const { return failure_; }

  std::atomic<int> loadCnt_ = 0, loadMax_ = 0;

 private:
  void Run();
  void Load();
  void Connect();
  void Fail(std::u16string text, bool needsAccount);

  std::atomic<Phase> phase_ = Phase::kLoading;
  Failure failure_;
  std::atomic<bool> calledOff_ = false, ended_ = false;
};

}  // namespace game
