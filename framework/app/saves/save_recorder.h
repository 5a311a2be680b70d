#pragma once

#include <array>
#include <atomic>
#include <cstdint>
#include <functional>
#include <mutex>
#include <optional>
#include <thread>
#include <vector>

#include "framework/forms/manager/save_recorder_base.h"
#include "framework/io/property/property.h"

// This game doesn't save with it: `AppData` writes its own records.
namespace velmo::loom {

class FormBase;

/// The base of a game's save logic. The game derives from it and says how a game save and the
/// system save are made; from here come the order and the automatic save.
///
/// A save runs on the UI thread, at once or when the screens have been updated. An automatic one
/// makes its data on a thread of its own while the game goes on (`SaveDataMaker`).
///
/// A recorder lives until the program ends.
class SaveRecorder : public SaveRecorderBase {
 public:
  using Blocks = std::vector<std::optional<Bytes>>;

  /// Makes block `id` of the record from the game. An automatic save calls it while the game may be
  /// changing what it reads: it has to stand that, and its result is then thrown away.
  using PackMethod = std::function<Bytes(int id)>;
  using PreSaveMethod = std::function<void()>;
  /// Stores the record.
  using PostSaveMethod = std::function<void(const Bytes& save)>;
  using PrePackMethod = std::function<void()>;
  using PostPackMethod = std::function<void(const Blocks& data)>;

  /// What becomes of a record on its way. All but `pack` may be missing.
  struct Methods {
    PackMethod pack;
    PreSaveMethod preSave;
    PostSaveMethod postSave;
    PrePackMethod prePack;
    PostPackMethod postPack;
  };

  /// Saves the game and waits for it; without `immediate` once the screens have been updated.
  void SaveGame(bool automatic, bool immediate);
  void SaveSystem();

  void Lock() override;
  /// `forced` also runs the saves that waited for it.
  void Unlock(bool forced = false) override;

  /// Returns once no automatic save runs.
  void CancelAutoSave();
  /// While it runs and waits for the screens that it began on.
  bool IsAutoSaving();
  /// Whether a save under way should end early.
  bool IsBreak() const { return asCancel_ || asRedo_; }

  static Property& SetBin(Property& dst, const Blocks& src);

 protected:
  explicit SaveRecorder(bool existAutoSave) : existAutoSave_(existAutoSave) {}

  /// Makes a game save, normally by calling the `SaveGame` below.
  virtual void OnSaveGame(bool automatic) = 0;
  virtual void OnSaveSystem() = 0;
  virtual void PreSaveGame() {}
  virtual void PostSaveGame() {}

  /// Packs `property` and stores it: an automatic save in the background, any other here and now.
  /// `log` shows how the automatic save went. `property` stays until then.
  void SaveGame(bool automatic, PropertyBase& property, Methods methods, bool log);

  const bool existAutoSave_;
  std::array<int64_t, 2> lastSaveTime_{};

 private:
  struct RunningGame;

  void RunGameSave(bool automatic, bool immediate);
  void SaveHere(PropertyBase& property, const Methods& methods);

  void StartAutoSave(PropertyBase& property, Methods methods, bool log);
  void RunAutoSave();
  bool AutoSaveOnce();
  bool EndAutoSave(bool unlessAskedAgain);
  bool WaitForSaveForm();
  bool IsOnSaveForm();

  std::array<std::atomic<bool>, 2> saveReserve_{};  // held back: a manual save, an automatic one

  std::mutex lock_;  // guards the two below
  std::thread::id lockThread_;
  int lockThreadCount_ = 0;

  std::recursive_mutex SaveGame_lock;

  PropertyBase* asProperty_ = nullptr;
  Methods asMethods_;
  bool asLog_ = false;
  std::atomic<bool> asRedo_ = false;
  std::atomic<bool> asCancel_ = false;
  std::atomic<bool> asCheckSaveForm_ = false;
  std::mutex asLock_;  // guards the two below
  bool asRunning_ = false;
  std::vector<const FormBase*> asForms_;  // only compared: they may be gone
};

}  // namespace velmo::loom
