/*
 * Gives the companion tests a started game with one companion, and short ways to add others and to
 * read the box and the event counts.
 */
#pragma once

#include "game/data/enemy.h"
#include "game/data/fix_event.h"
#include "game/island/player/lineup.h"
#include "game/numbers/events.h"
#include "game/screens/companions/openers.h"
#include "tests/game/support/played_island.h"

namespace game {

/// A new game, whose one companion is in slot 0 of a party of three.
class CompanionTest : public testing::Test, protected SubScreenGame {
 protected:
  explicit CompanionTest(PlayedGame::Setup setup = {}) : SubScreenGame(std::move(setup)) {}

  // With slot -1 the companion stays outside the party. The index runs from 1 to 8 and then starts
  // over: a box of 1 gives 2, a box of 8 gives 1.
  static Enemy& Join(int slot = -1) {
    const auto companion = app().enemyList_[1 + Box().size() % 8].GetInitEnemy(5);
    companion->SetForceID(slot);
    player().AddEnemyBox(companion);
    player().AddMapEnemy(companion);
    return *companion;
  }

  static Party::Monsters& Box() { return player().party_.enemyBox_; }
  static Enemy& First() { return GetCompanion(0); }
  static int Runs(int event) { return app().eventList_[event].exeNum_; }
};

}  // namespace game
