#pragma once

#include <array>
#include <cstdint>
#include <exception>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "framework/io/property/property.h"
#include "game/util/framework.h"

namespace game {

class Enemy;
class Human;
class Player;
class WorldMap;

/// The part of `AppData` that holds the running game, starts it, saves it and loads it. The
/// integers of `save_` are live: the clock, the cursor and the game's settings are read and changed
/// there. Its blocks are filled only while a game is being loaded.
class GameSave {
 public:
  enum : int { HUMAN_RESIDENT, HUMAN_GUEST, HUMAN_ENEMY, HUMAN_END };

  /// Raises while no game runs.
  int32_t& GameInt(int index) { return save_.value().ints[index]; }

  /// Writes no game save yet. `takeData` applies the carry-over, when there is one. After a failure
  /// no game runs.
  void NewGame(int slot, std::shared_ptr<Enemy> firstFriend, std::u16string_view islandName,
               bool takeData, bool hard);
  /// Raises for a missing or damaged save, and no game runs then.
  void LoadGame(int slot, bool automatic);
  /// The same from the bytes of a record. It stores nothing and tells the services nothing, but
  /// answers their block.
  Bytes ReadGame(std::span<const uint8_t> record);
  /// A new game screen, player and world map, no people, and all rows as a new game has them.
  void InitGameData();
  /// No game runs afterwards.
  void DropGame();

  /// Into the automatic and the manual record of the current slot. What keeps one from being
  /// written is raised once the other has been tried, too. From any thread.
  void SaveGame();
  /// Into one of them. The work is done on the UI thread, one save at a time.
  void SaveGame(bool automatic);
  /// Both records, when the game's clock asks for it. A full disk does not end the game: the player
  /// is told once a month of the game, and the next call tries again.
  void AutoSave();
  /// The bytes that `SaveGame` would store.
  Bytes WriteGame();
  /// The game as it was last saved or loaded, to which it goes back when the program ends.
  struct LastSave {
    int time = 0;  // as `GetSaveTime`
    Bytes record;
  };
  /// None in a new game. The list of the slots may still show the one that this will replace.
  const std::optional<LastSave>& GetLastSave() const { return lastSave_; }
  /// The clock can't tell: it stands still while a fight or a window changes the game.
  bool HasUnsavedChanges();

  /// Year, month, hour and tens of minutes as the digits YYMMHHM0.
  int GetSaveTime() const;
  static int GetSaveTime(int year, int month, int sec);
  struct SaveTime {
    int year = 0, month = 0;
    int clock = 0;  // hours x 100 + minutes
    bool operator==(const SaveTime&) const = default;
  };
  static SaveTime SplitSaveTime(int code);
  /// Raises for a game save whose date can't be.
  static void CheckClock(const Property& save);

  /// None while no game runs.
  std::optional<Property> save_;
  int currentSaveSlot_ = 0;
  /// The step at which the last failed save stopped, for its message.
  int saveLine_ = 0;

  std::unique_ptr<WorldMap> worldMap_;
  std::unique_ptr<Player> player_;
  std::array<std::vector<std::shared_ptr<Human>>, HUMAN_END> humans_;

 protected:
  GameSave();
  ~GameSave();

 private:
  static void OnSaveGameBegin(bool automatic);
  void OnSaveGame(bool automatic);
  void OnAutoSaveFailed(const std::exception& failure);
  void ReadBlocks();
  void FinishLoading();

  /// Year and month, as `GetSaveTime` begins; none since an automatic save has succeeded.
  std::optional<int> toldOfFailureIn_;
  std::optional<LastSave> lastSave_;
};

}  // namespace game
