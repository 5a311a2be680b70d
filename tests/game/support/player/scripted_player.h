#pragma once

#include <functional>

#include "tests/game/support/player/exploring.h"
#include "tests/game/support/player/hands.h"
#include "tests/game/support/player/journal.h"

namespace game::scripted {

/// Plays the real program as a diligent person would. It reads the game's state to decide, but acts
/// only by keys. Every now and then it goes through its errands, each a skill in a file of this
/// folder; in between it lets time pass. A reported failure, or a screen without a way out, raises.
class ScriptedPlayer {
 public:
  /// Starts the program and a new game. The report is written as it goes.
  ScriptedPlayer(PlayedGame::Setup setup, Journal journal);

  /// To the start of the next month. `atNoon` is called while it looks over its island.
  void PlayMonth(const std::function<void()>& atNoon);
  /// From the last month's end through the end score.
  void PlayEnding();
  void Save();
  /// Saves, quits, starts the program again and continues.
  void TakeBreak();
  /// The same, but on to a new game with the carry-over.
  void BeginNextGame();

  PlayedIsland& Game() { return hands_.Game(); }
  const Journal& GetJournal() const { return journal_; }

 private:
  using Errand = std::function<bool(Hands&)>;

  void PlayUntil(const std::function<bool()>& done);
  void RunErrands();
  /// False when there was nothing to do, or something came between.
  bool Try(const std::string& name, const Errand& errand);
  void Insist(const std::string& name, void (*errand)(Hands&));
  void SaveAndRestart();

  Journal journal_;
  Hands hands_;
  Explorer explorer_;
};

}  // namespace game::scripted
