#pragma once

#include <functional>

#include "game/fighters/formulas.h"
#include "tests/game/support/player/exploring.h"
#include "tests/game/support/player/hands.h"
#include "tests/game/support/player/journal.h"

namespace game::scripted {

/// Plays the real program as a diligent person would. It reads the game's state to decide, but acts
/// only by keys and clicks. Every now and then it goes through its errands, each a skill in a file
/// of this folder; in between it lets time pass. A reported failure, or a screen without a way out,
/// raises.
class ScriptedPlayer {
 public:
  /// Starts the program. The report is written as it goes.
  ScriptedPlayer(PlayedGame::Setup setup, Journal journal, Habit habit = Habit::kNormal);

  // From the start of the program.
  void BeginFirstGame();
  /// With the carry-over of a game that has ended.
  void BeginNextGame(Difficulty difficulty);
  void ContinueGame();

  /// To the start of the next month. `atNoon` is called while it looks over its island.
  void PlayMonth(const std::function<void()>& atNoon);
  /// The same, but it does no more than close the windows that open.
  void IdleForAMonth();
  /// From the last month's end through the end score.
  void PlayEnding();
  void Save();
  /// Saves, quits and starts the program again.
  void SaveAndRestart();

  PlayedIsland& Game() { return hands_.Game(); }
  const Hands& GetHands() const { return hands_; }
  const Journal& GetJournal() const { return journal_; }

 private:
  using Errand = std::function<bool(Hands&)>;

  void PlayUntil(const std::function<bool()>& done);
  bool IsTimeForErrands(int frame);
  void RunErrands();
  void Repeat(const std::string& name, const Errand& errand);
  /// False when there was nothing to do, or something came between.
  bool Try(const std::string& name, const Errand& errand);
  void Insist(const std::string& name, void (*errand)(Hands&));

  Journal journal_;
  Hands hands_;
  Explorer explorer_;
  int lastVisit_ = -1;  // of the lazy one, by the part of the month
};

}  // namespace game::scripted
