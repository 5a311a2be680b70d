/*
 * Lists the openings of the general sub-screens: dialogs, talk, menus, new game, saving, settings,
 * manual and scores. Most are made directly by one call. The menus below the main menu are instead
 * reached by playing keys on it, which also tries the way a player would take.
 */
#include "game/data/chip_model.h"
#include "game/data/talk.h"
#include "game/screens/sub/menus/menus.h"
#include "game/screens/sub/openers.h"
#include "host/device/box_answers.h"
#include "tests/game/screens/walk/openings.h"

namespace game {

std::vector<Opening> GeneralOpenings() {
  // Static, because the lambdas run after this function has returned and use it without a capture.
  // Both new_game entries pass the same object.
  static NewGameChoice choice;
  // The keys count rows from where the cursor starts: "ds" picks the next row down, "uuus" the one
  // three up. A new row in the menu can therefore shift what these entries open.
  const auto mainMenu = [](SubScreenGame&) { return CreateMainMenu(); };
  // The manual has no table to count, so its browsing string is a fixed thirty presses of right.
  return {
      {"dialog", [](SubScreenGame&) { return CreateOverwriteQuestion(); }},
      {"talk", [](SubScreenGame&) { return SubForm::MakeTalkForm(0, Talk::TALK_DEFAULT, 0); },
       "..."},
      {"event", [](SubScreenGame&) { return SubForm::MakeEvent(0, u"Pip"); }, "..."},
      {"site_question", [](SubScreenGame&) { return SubForm::MakeNoMymenu(u"Open the site?"); }},
      {"pause", [](SubScreenGame&) { return SubForm::MakeWait(20); }},
      {"newspaper", [](SubScreenGame&) { return SubForm::MakeNews(0, u"Pip"); }},
      {"no_wood", [](SubScreenGame&) { return CreatePointCheckDialog(Player::WOOD); }},
      {"no_medals",
       [](SubScreenGame& game) {
         // The shop must stand before the dialog is made; the question about wood needs no
         // building.
         game.Build(game.FindModel(ChipModel::TYPE_GOLD_SHOP).id_);
         return CreatePointCheckDialog(Player::GOLD);
       }},
      {"exchange", [](SubScreenGame&) { return CreateMedalExchange(ExchangeGoods::Money, 250); }},
      {"main_menu", mainMenu},
      {"companion_menu", mainMenu, "ds"},
      {"action_menu",
       [](SubScreenGame& game) {
         // Raised before the menu is made, so that "dds" finds the same row in an early game as in
         // a late one.
         game.player().EventFlagOn(Player::FLAG_RESEARCH_OK);
         return CreateMainMenu();
       },
       "dds"},
      {"item_menu", mainMenu, "uuus"},
      {"info_menu", mainMenu, "uus"},
      {"system_menu", mainMenu, "us"},
      {"save_menu", [](SubScreenGame&) { return CreateSaveMenu(80, 100); }},
      {"master_menu", [](SubScreenGame&) { return CreateMasterMenu(true, 80, 100); }},
      {"new_game", [](SubScreenGame&) { return CreateNewGame(choice); }, "d"},
      {"new_game_widest_name",
       [](SubScreenGame&) {
         // The answer is laid ready before the "s" that asks for a name, since no one is there to
         // type. Twelve W's make a very wide one.
         host::BoxAnswers::Set({std::u16string(12, u'W')});
         return CreateNewGame(choice);
       },
       "s"},
      {"save", [](SubScreenGame&) { return CreateSaveScreen(); }},
      {"settings", [](SubScreenGame&) { return CreateSettings(); }, "d"},
      {"manual", [](SubScreenGame&) { return CreateManual(); }, "", false, std::string(30, 'r')},
      {"manual_about", [](SubScreenGame&) { return CreateManual(); }, "l"},
      {"end_score_entrance", [](SubScreenGame&) { return CreateEndScore(); }, "."},
      {"end_score", [](SubScreenGame&) { return CreateEndScore(); }, ".........."},
      {"high_score", [](SubScreenGame&) { return CreateHighScore(); }},
  };
}

}  // namespace game
