#include "game/data/news.h"
#include "game/data/talk.h"
#include "game/screens/sub/menus/menus.h"
#include "game/screens/sub/openers.h"
#include "tests/game/screens/walk/openings.h"

namespace game {

std::vector<Opening> GeneralOpenings() {
  static NewGameChoice choice;
  const auto mainMenu = [](auto&) { return CreateMainMenu(); };
  return {
      {"dialog", [](auto&) { return CreateOverwriteQuestion(); }},
      {"talk", [](auto&) { return SubForm::MakeTalkForm(0, Talk::TALK_DEFAULT, 0); }, "..."},
      {"event", [](auto&) { return SubForm::MakeEvent(0, u"Pip"); }, "..."},
      {"newspaper", [](auto&) { return SubForm::MakeNews(0, u"Pip"); }},
      {"no_medals", [](auto&) { return CreatePointCheckDialog(Player::GOLD); }},
      {"exchange", [](auto&) { return CreateMedalExchange(ExchangeGoods::Money, 250); }},
      {"main_menu", mainMenu},
      {"companion_menu", mainMenu, "ds"},
      {"action_menu", mainMenu, "dds", true},
      {"item_menu", mainMenu, "uuus"},
      {"info_menu", mainMenu, "uus"},
      {"system_menu", mainMenu, "us"},
      {"save_menu", [](auto&) { return CreateSaveMenu(80, 100); }},
      {"master_menu", [](auto&) { return CreateMasterMenu(true, 80, 100); }},
      {"new_game", [](auto&) { return CreateNewGame(choice); }, "d"},
      {"save", [](auto&) { return CreateSaveScreen(); }},
      {"settings", [](auto&) { return CreateSettings(); }, "d"},
      {"manual", [](auto&) { return CreateManual(); }},
      {"manual_about", [](auto&) { return CreateManual(); }, "l"},
      {"end_score_entrance", [](auto&) { return CreateEndScore(); }, "."},
      {"end_score", [](auto&) { return CreateEndScore(); }, ".........."},
      {"high_score", [](auto&) { return CreateHighScore(); }},
  };
}

}  // namespace game
