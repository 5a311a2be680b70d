#pragma once

#include <atomic>
#include <cstdint>
#include <span>
#include <string_view>

#include "framework/online/state/access_counters.h"
#include "framework/online/state/identity.h"
#include "framework/online/state/retry_queue.h"

namespace velmo::loom {

/// The offer wall, as far as the start of a game needs it.
struct IOfferboard {
  virtual ~IOfferboard() = default;
  virtual void CallBalance() = 0;
};

/// What the client remembers, and its two blocks: one in the system save, one in each game's save.
/// The game appends its own data to both through the hooks. Usable from any thread.
class ServiceState : public Identity {
 public:
  static constexpr int ACCESSCOUNT_COMMON = 0;
  static constexpr int ACCESSCOUNT_USER = 1;
  /// Where a block that could not be read is kept, in the data folder.
  static constexpr std::u16string_view DAMAGED_BLOCK_FILE = u"service_block.damaged";

  virtual ~ServiceState() = default;

  bool IsInit() const { return init_; }
  int GetStartCount() const { return startCount_; }

  // Flags: the lower 16 bits belong to the device, the upper ones to the current game.
  bool Check(uint32_t bit) const { return (flag_ & bit) != 0; }
  void On(uint32_t bit) { flag_ |= bit; }
  void Off(uint32_t bit) { flag_ &= ~bit; }

  /// Counts an event; the sums go out with the next connection.
  void AccessCounter(int type, std::u16string_view name, int up = 1, bool save = true);

  /// The system save. Workers call it too.
  virtual void Save() = 0;
  /// The game and the system save.
  virtual void SaveAll() = 0;
  virtual void OnSaveGameBegin() {}
  virtual void OnSaveGameEnd() {}
  /// Asks for a save at the end of the frame; one of everything is never lowered to a plain one.
  void SetReserveSave(bool all);
  void SetReserveSaveEnable(bool enable) { reserveSaveEnable_ = enable; }
  /// Makes the save that was asked for.
  void DoReservedSave();

  /// The block of the system save; empty before `Init`.
  Bytes Write();
  /// The block of a game's save. Loading an empty one leaves the game's flags as they are.
  Bytes WriteGame();
  void LoadGame(std::span<const uint8_t> data);
  void NewGame(bool take);

  void SetGameState(bool playing);
  bool IsGamePlaying() const { return isPlaying_; }

  /// None where there is no offer wall. Whoever sets it takes it back before it ends.
  static IOfferboard* GetOfferboard() { return offerboard_; }
  static void SetOfferboard(IOfferboard* offerboard) { offerboard_ = offerboard; }

 protected:
  /// The kind of server that issued the user id, as it is stored.
  enum class AccountType : int8_t { kNone = -1, kDevelopment = 0, kProduction = 1 };

  /// Of a damaged block only the ids are taken over, as far as they can be read.
  void Load(std::span<const uint8_t> data);
  /// Raises where the damage begins.
  void ReadBlock(InputStream& stream);

  // The game's data, behind the client's own.
  virtual void OnLoad(InputStream& /*stream*/) {}
  virtual void OnWrite(OutputStream& /*os*/) {}
  virtual void OnNewGame(bool /*take*/) {}
  virtual void OnLoadGame(InputStream& /*stream*/) {}
  virtual void OnWriteGame(OutputStream& /*os*/) {}

  std::atomic<bool> init_ = false;
  std::atomic<AccountType> accountType_ = AccountType::kNone;
  std::atomic<int> startCount_ = 0;
  std::atomic<uint32_t> flag_ = 0;
  std::atomic<int64_t> lastCoinTime_ = 0;  // of the newest change that was handed over
  AccessCounters accessCounter_, userCounter_;
  RetryQueue connectTaskList_;

 private:
  enum class Reserved { kNothing, kSystem, kAll };

  void ForgetAllButIds();

  static inline std::atomic<IOfferboard*> offerboard_ = nullptr;

  std::atomic<int64_t> spare_ = 0;  // has no use, and is written back as it was read
  std::atomic<Reserved> reserveSave_ = Reserved::kNothing;
  std::atomic<bool> reserveSaveEnable_ = true, isPlaying_ = false;
};

}  // namespace velmo::loom
