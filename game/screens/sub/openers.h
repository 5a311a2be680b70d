#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "game/island/player.h"
#include "game/island/player/medal_exchange.h"
#include "game/screens/sub/sub_form.h"

// Makes the menus and the general windows; the caller pushes them. Message windows are made by
// `SubForm` itself.
namespace game {

class Enemy;

/// The game screen keeps it and pushes it again for every opening.
SubFormPtr CreateMainMenu();

/// The results of the title's menu for a slot in use.
enum SaveMenuResult : int { SAVE_MENU_CONTINUE, SAVE_MENU_NEW_GAME, SAVE_MENU_DELETE };
SubFormPtr CreateSaveMenu(int x, int y);
/// Asks whether a save may be overwritten, with "no" chosen.
SubFormPtr CreateOverwriteQuestion();

SubFormPtr CreateSaveScreen();
/// Also writes what a next game may take over.
SubFormPtr CreateCarryOverSaveScreen();
SubFormPtr CreateManual();
SubFormPtr CreateSettings();
SubFormPtr CreateEndScore();
SubFormPtr CreateHighScore();

struct NewGameChoice {
  bool takeData = false;  // set by the opener; cleared when there is nothing to take over
  bool hard = false;
  std::u16string islandName;
  std::shared_ptr<Enemy> firstFriend;
};
/// Closes with `result_` 1 once `choice`, which must outlive it, is filled. May be pushed again.
SubFormPtr CreateNewGame(NewGameChoice& choice);

/// Says that the player has too little of a point, and leads on to the shop where medals are sold.
SubFormPtr CreatePointCheckDialog(Player::POINT point);

/// Offers to make up a shortfall with medals, and carries the exchange out. None when it would cost
/// too much or the store could not hold the goods.
SubFormPtr CreateMedalExchange(ExchangeGoods goods, int64_t shortfall);

}  // namespace game
