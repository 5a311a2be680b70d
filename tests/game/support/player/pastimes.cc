/*
 * Plays the parts of a session that do not advance the island: leafing through menus, changing the
 * speed, moving the view, saving, quitting and starting another game. Each function sends a fixed
 * series of keys and, where a screen should open, checks for it with Expect before going on.
 * Browse and the others count on starting from the map, while StartNextGame goes to the title by
 * itself.
 */
#include "tests/game/support/player/pastimes.h"

#include "game/island/human/human.h"
#include "game/screens/companions/openers.h"
#include "tests/game/support/player/facts.h"
#include "tests/game/support/player/getting_about.h"

namespace game::scripted {
namespace {

using host::Key;

constexpr float kNotchesOfTheZoom = 30;

struct Reading {
  MenuId row;
  SubForm::Type screen;
};

// The month modulo the number of rows picks one, so with these seven rows the second comes up in
// months 1, 8, 15 and so on.
constexpr Reading kReadings[] = {
    {MENU_TUTORIAL, SubForm::TYPE_MANUAL},
    {MENU_ENEMY_LIST, SubForm::TYPE_ENEMY_LIST},
    {MENU_ISLAND_INFO, SubForm::TYPE_MY_ISLAND_INFO},
    {MENU_INCOME_INFO, SubForm::TYPE_MONEY_TABLE},
    {MENU_ENEMY_PICTURE_BOOK, SubForm::TYPE_PICTURE_BOOK},
    {MENU_REBUILD_PICTURE_BOOK, SubForm::TYPE_REBUILD_PICTURE_BOOK},
    {MENU_TROPHY, SubForm::TYPE_TROPHY},
};

void ReadSkills(Hands& hands) {
  hands.Select();
  hands.Expect(SubForm::TYPE_ENEMY_STATE);
  hands.MoveTo(ENEMY_STATE_PAGE_SKILL, Key::kDown, GameView::VALUE_SCROLL);
  hands.PressLeftLabel();
}

void LookAtHighScores(Hands& hands) {
  hands.Press(Key::kDown);
  hands.Select();
  hands.Expect(SubForm::TYPE_HIGH_SCORE);
  hands.Back();
  // Puts the cursor back where it was, because StartNextGame selects right after this.
  hands.Press(Key::kUp);
}

}  // namespace

void Browse(Hands& hands) {
  constexpr int kPagesTurned = 3;
  const Reading& reading = kReadings[Month() % std::ssize(kReadings)];
  OpenMenu(hands, reading.row);
  hands.Expect(reading.screen);
  if (reading.row == MENU_ENEMY_LIST) ReadSkills(hands);
  for (const Key key : {Key::kRight, Key::kDown}) hands.Press(key, kPagesTurned);
}

bool SwitchToFastMode(Hands& hands) {
  constexpr int kSpeedRow = 1;
  // A speed setting of 0 is the one that still needs changing. After the key press below, a
  // repeated call should find another value and return false.
  if (!IsOpen(Player::FLAG_HIGH_SPEED) || App().GameInt(AppData::SAVEI_GAME_SPEED) != 0)
    return false;
  OpenMenu(hands, MENU_CONFIG);
  hands.Expect(SubForm::TYPE_CONFIG);
  hands.MoveTo(kSpeedRow);
  hands.Press(Key::kRight);
  return true;
}

void Survey(Hands& hands) {
  Look(hands, View::kHome);
  // The home is pointed at before the wheel turns, and ZoomIn later turns it back by the same
  // number of notches.
  PointAt(hands, Me().human_->home_);
  hands.Game().TurnWheel(-kNotchesOfTheZoom);
}

void ZoomIn(Hands& hands) {
  hands.Game().TurnWheel(kNotchesOfTheZoom);
}

void SaveGame(Hands& hands) {
  OpenMenu(hands, MENU_SAVE);
  hands.Expect(SubForm::TYPE_SAVE);
}

void QuitGame(Hands& hands) {
  OpenMenu(hands, MENU_EXIT);
  hands.Answer(SubForm::kYes);
  if (!hands.Game().StepUntil([&] { return hands.Game().HasQuit(); })) {
    // This is not a Sidetracked, so SaveAndRestart does not try again but lets it end the run.
    throw std::runtime_error("The program does not quit");
  }
}

void StartNextGame(Hands& hands, Difficulty difficulty) {
  hands.Game().ReachTitle();
  LookAtHighScores(hands);
  hands.Select();
  hands.Press(Key::kRight);
  hands.Select();
  hands.Answer(SubForm::kYes);
  hands.Expect(SubForm::TYPE_NEWGAME);
  hands.Press(Key::kUp);
  if (difficulty == Difficulty::kHard) hands.Press(Key::kRight);
  hands.Select();
  hands.Wait(2);
}

}  // namespace game::scripted
