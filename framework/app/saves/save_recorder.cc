/*
 * Orders game and system saves on the UI thread. A game save that isn't immediate just sets a flag
 * in saveReserve_, and a forced Unlock later runs it. RunGameSave takes SaveGame_lock and then the
 * recorder's own Lock around the hooks; OnSaveGame normally comes back through the protected
 * SaveGame, which either saves on the spot or starts the automatic save.
 */
#include "framework/app/saves/save_recorder.h"

#include <utility>

#include "framework/app/application.h"
#include "framework/online/velmo_base.h"
#include "framework/util/log.h"
#include "javalib/exceptions.h"
#include "javalib/jthread.h"
#include "javalib/ui_thread.h"

namespace velmo::loom {
namespace {

constexpr int64_t kLockPollMillis = 10;

/// Calls `end` when it goes.
template <typename End>
class AtEnd {
 public:
  explicit AtEnd(End end) : end_(std::move(end)) {}
  ~AtEnd() { end_(); }
  AtEnd(const AtEnd&) = delete;
  AtEnd& operator=(const AtEnd&) = delete;

 private:
  End end_;
};

}  // namespace

void SaveRecorder::SaveGame(bool automatic, bool immediate) {
  UiThread::Run([this, automatic, immediate] { RunGameSave(automatic, immediate); });
}

void SaveRecorder::RunGameSave(bool automatic, bool immediate) {
  {
    // The mutex is recursive, so OnSaveGame can start a system save on this thread without
    // blocking itself.
    const std::lock_guard guard(SaveGame_lock);
    if (!immediate) {
      saveReserve_[automatic ? 1 : 0] = true;
      return;
    }
    Lock();
    const AtEnd unlock([this] { Unlock(); });
    if (!automatic) CancelAutoSave();
    VelmoBase::GetInstance().OnSaveGameBegin();
    PreSaveGame();
    OnSaveGame(automatic);
    PostSaveGame();
    VelmoBase::GetInstance().OnSaveGameEnd();
  }
  // Comes after this call has let go of SaveGame_lock; a save that was merely reserved has
  // returned before this.
  if (IApplication* application = IApplication::GetCurrentApp()) {
    application->StartAsyncConnectThread();
  }
}

void SaveRecorder::SaveSystem() {
  UiThread::Run([this] {
    const std::lock_guard guard(SaveGame_lock);
    OnSaveSystem();
  });
}

void SaveRecorder::Lock() {
  const std::thread::id self = std::this_thread::get_id();
  while (true) {
    {
      const std::lock_guard guard(lock_);
      // The owner may lock again, which raises the count. Other threads poll, because lock_ guards
      // just the owner and the count and isn't held during a save.
      if (lockThreadCount_ == 0 || lockThread_ == self) {
        lockThread_ = self;
        ++lockThreadCount_;
        return;
      }
    }
    try {
      JThread::Sleep(kLockPollMillis);
    } catch (const InterruptedException&) {
    }
  }
}

void SaveRecorder::Unlock(bool forced) {
  {
    const std::lock_guard guard(lock_);
    if (--lockThreadCount_ < 1 || forced) {
      lockThread_ = {};
      lockThreadCount_ = 0;
    }
  }
  // lock_ is free by now, as it must be: the save below calls Lock, which takes it again.
  if (!forced) return;
  for (size_t automatic : {0, 1}) {
    // Clearing the flag first means that a failed save is not repeated. The manual save, index 0,
    // goes before the automatic one.
    if (!saveReserve_[automatic].exchange(false)) continue;
    try {
      SaveGame(automatic == 1, true);
    } catch (const std::exception& e) {
      Log::Info(e);
    }
  }
}

void SaveRecorder::SaveGame(bool automatic, PropertyBase& property, Methods methods, bool log) {
  const IApplication* application = IApplication::GetCurrentApp();
  // While the program terminates, an automatic save is made on the spot too, not in the
  // background.
  if (automatic && !(application != nullptr && application->IsTermination())) {
    StartAutoSave(property, std::move(methods), log);
  } else {
    SaveHere(property, methods);
  }
}

void SaveRecorder::SaveHere(PropertyBase& property, const Methods& methods) {
  CancelAutoSave();
  // The blocks of the record belong to its owner: they are only lent to this save.
  PropertyEntries<std::optional<Bytes>> own = property.bins;
  // Puts the blocks back on an exception too.
  const AtEnd giveBack([&] { property.bins = std::move(own); });
  if (methods.preSave) methods.preSave();
  if (methods.prePack) methods.prePack();
  for (int id = 0; id < property.bins.Size(); ++id) property.bins[id] = methods.pack(id);
  if (methods.postPack) {
    methods.postPack(Blocks(property.bins.begin(), property.bins.end()));
  }
  // The bytes are made while the new blocks are still in place, before giveBack runs.
  if (methods.postSave) methods.postSave(property.ToByteArray());
}

Property& SaveRecorder::SetBin(Property& dst, const Blocks& src) {
  for (size_t i = 0; i < src.size(); ++i) dst.bins[static_cast<int>(i)] = src[i];
  return dst;
}

}  // namespace velmo::loom
