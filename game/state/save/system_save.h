#pragma once

#include <cstddef>
#include <cstdint>
#include <span>
#include <string>
#include <string_view>

#include "game/state/save/old_build.h"
#include "game/state/save/save_layout.h"

namespace game {

/// The part of `AppData` that keeps what outlives every game: settings, high scores, the list of
/// the slots, the error log and the carry-over. Items are changed in place, and `SaveSystem`
/// follows every change that must survive.
class SystemSave : public SaveLayout {
 public:
  static constexpr size_t ERROR_LOG_LENGTH = 8192;
  /// What the player is told when the saves can't be written.
  static constexpr std::u16string_view CANNOT_STORE =
      u"セーブデータを書き込めません\n空き容量と権限を確認して下さい";

  /// At boot: loads it, or starts from the defaults and adds the records that are missing. False
  /// when it was damaged: it has been put aside then, and the player should be told. Where the
  /// defaults can't be stored it raises `NotPermitException`, and what was there stays.
  bool OpenSystemSave();
  /// Once the tables are loaded, and while nobody plays: takes over what another computer has
  /// stored meanwhile, and lists the games that never were, as after the loss of the system save.
  void RestoreSlotList();

  /// False when there is none. A damaged one raises, and nothing changes.
  bool LoadSystem();
  /// First takes over what has changed on disk since.
  void SaveSystem();
  /// The same, where a failure is only worth a report. False after one.
  bool TrySaveSystem();
  /// Whether the last try to store it failed.
  bool IsStoreFailing() const { return storeFailing_; }
  void InitSystemSaveData();
  /// The records have been replaced by those of another device. Until the next boot takes them over
  /// nothing is stored, since all that is in memory belongs to the old ones.
  void HoldSaves() { savesHeld_ = true; }
  bool AreSavesHeld() const { return savesHeld_; }

  /// Enters the running game into the list of the slots.
  void ListSlot(int slot, bool automatic);

  int32_t& SystemInt(int index) { return sysSave_.ints[index]; }
  std::span<const uint8_t> SystemBlock(int index) const { return BlockOf(sysSave_, index); }
  bool IsSelectModeNormal() const { return sysSave_.ints[SYSSAVEI_CUR_SELECT_TYPE] == 0; }

  int64_t GetHighScore() const { return sysSave_.lngs[SYSSAVEL_HIGHSCORE]; }
  void SetHighScore(int64_t score) { sysSave_.lngs[SYSSAVEL_HIGHSCORE] = score; }
  int64_t GetNetHighScore() const { return sysSave_.lngs[SYSSAVEL_NET_HIGHSCORE]; }
  void SetNetHighScore(int64_t score) { sysSave_.lngs[SYSSAVEL_NET_HIGHSCORE] = score; }
  int64_t GetMoneyHighScore() const { return sysSave_.lngs[SYSSAVEL_MONEY_HIGHSCORE]; }
  void SetMoneyHighScore(int64_t money) { sysSave_.lngs[SYSSAVEL_MONEY_HIGHSCORE] = money; }
  int64_t GettMoneyNetHighScore() const { return sysSave_.lngs[SYSSAVEL_MONEY_NET_HIGHSCORE]; }
  void SettMoneyNetHighScore(int64_t money) { sysSave_.lngs[SYSSAVEL_MONEY_NET_HIGHSCORE] = money; }

  /// Appends to the error log and stores it.
  void AddErrorLog(std::u16string_view log);
  /// Only appends, and keeps the last `length` characters.
  void AppendErrorLog(std::u16string_view log, size_t length);

  /// Takes over the settings and games of the old build, once unless it is forced.
  void RestorationData(bool force = false);
  void RestorationData(const OldBuild::Records& records, bool force);

  Property sysSave_ = DefaultSystemSave();

 private:
  /// Answers what is stored: the defaults, where nothing readable is.
  Property TakeOverNews();

  /// As this run last read or stored it.
  Property known_ = sysSave_;
  bool savesHeld_ = false;
  bool storeFailing_ = false;
};

}  // namespace game
