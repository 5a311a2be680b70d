/*
 * Steers the main menu, its side menus and the save menu by keys, wheel and mouse, and checks
 * which screen is on top afterwards. Menus remember their cursor between openings, so tests that
 * reopen one use the same form, while the others make a new one.
 */
#include "game/data/fix_event.h"
#include "game/numbers/events.h"
#include "game/screens/sub/openers.h"
#include "game/ui/surface/game_view.h"
#include "game/world/map/map.h"
#include "host/input/input.h"
#include "tests/game/support/played_island.h"

namespace game {
namespace {

using MenuTest = SubScreenTest;
using enum SubForm::Type;

TEST_F(MenuTest, EveryRowLeadsToItsScreenAndTheMenusClose) {
  MakeLate();
  player().EventFlagOn(Player::FLAG_AUTO_BATTLE_OK);
  // In "dsuus" the first two keys open a side menu, and the two ups go round from its first row to
  // the last but one. Adding a row at the end of a menu therefore shifts such cases.
  const std::pair<std::string, SubForm::Type> cases[] = {
      {"a", TYPE_SAVE},
      {"dsds", TYPE_BATTLE_EDIT},
      {"dsdds", TYPE_ENEMY_LIST},
      {"dsuus", TYPE_MASTER_LIST},
      {"dsus", TYPE_ENEMY_GOOD_BAY},
      {"ddss", TYPE_DEVELOP},
      {"ddsds", TYPE_ITEM_SHOP},
      {"ddrddr", TYPE_GACHA},
      {"dddss", TYPE_ITEM_LIST},
      {"uuss", TYPE_MY_ISLAND_INFO},
      {"uusds", TYPE_MONEY_TABLE},
      {"uusuus", TYPE_REBUILD_PICTURE_BOOK},
      {"uusus", TYPE_TROPHY},
      {"uusa", TYPE_SAVE},
      {"usds", TYPE_CONFIG},
      {"usdds", TYPE_MANUAL},
  };
  for (const auto& [keys, type] : cases) {
    const SubFormPtr menu = Open(CreateMainMenu());
    Play(keys);
    EXPECT_EQ(TopType(), type) << keys;
    EXPECT_FALSE(menu->IsAlive()) << keys;
    // The next case has to start from the bare game screen, not on top of the screen just reached.
    app().RemoveAllSubForms();
    Step(2);
  }
}

TEST_F(MenuTest, TheCursorKeepsItsRowWhenThereIsNothingToBuild) {
  const SubFormPtr menu = Open(CreateMainMenu());
  // Closes the menu with the cursor on its third row. The search map has nothing to build, yet
  // that row must still be the selected one and lead to the items.
  Play("ddb");
  player().map_[Player::MAP_SEARCH] = Map::CreateMap(1, false);
  player().currentMapIndex_ = Player::MAP_SEARCH;
  Open(menu);
  Play("s");
  EXPECT_EQ(TopType(), TYPE_ITEM_MENU);
}

TEST_F(MenuTest, TheWheelMovesTheCursorThoughItTurnedWhileTheMenuOpened) {
  // This turn comes before the menu exists and must be dropped. If it counted, it would cancel the
  // -1 below and the cursor would stay on row 0.
  host::Input::ReportWheel(1);
  const SubFormPtr menu = Open(CreateMainMenu());
  ASSERT_EQ(TopType(), TYPE_MAIN_MENU);
  TurnWheel(-1);
  EXPECT_EQ(menu->GetTouchValue(GameView::VALUE_SELECT, 0), 1);
}

TEST_F(MenuTest, AnActionWithoutItsFacilityOnlyExplainsItself) {
  // The flag makes the row available, but no such shop has been built here.
  player().EventFlagOn(Player::FLAG_GACHA_OK);
  Open(CreateMainMenu());
  Play("ddss");
  EXPECT_EQ(TopType(), kGameScreen);
  EXPECT_TRUE(app().eventList_[EV_DESTRUCT_GACHA_SHOP].CheckEvent());
}

TEST_F(MenuTest, TheMouseMovesFromOneSideMenuToAnotherAndClosesThem) {
  Open(CreateMainMenu());
  ASSERT_TRUE(ClickArea(GameView::ID_MAINMENU, GameView::VALUE_MAIN_MENU_FOCUS | 2));
  Step(3);
  EXPECT_EQ(TopType(), TYPE_ITEM_MENU);
  ASSERT_TRUE(ClickArea(GameView::ID_MAINMENU, GameView::VALUE_MAIN_MENU_FOCUS | 3));
  Step(3);
  // The click may have led back to the main menu with the new row in focus, and then a select is
  // still needed.
  if (TopType() == TYPE_MAIN_MENU) Play("s");
  EXPECT_EQ(TopType(), TYPE_INFO_MENU);
  Click({330, 120});
  Step(3);
  Click({330, 120});
  EXPECT_EQ(TopType(), kGameScreen);
}

TEST_F(MenuTest, QuittingNeedsAYes) {
  Open(CreateMainMenu());
  // The question starts on no, so the last s only returns to the system menu. Below, l moves to
  // yes before the second s.
  Play("ususs");
  EXPECT_EQ(TopType(), TYPE_SYSTEM_MENU);
  Play("sls");
  EXPECT_TRUE(StepUntil([this] { return HasQuit(); }, 50));
}

TEST_F(MenuTest, TheSaveMenuAnswersOnlyWithWhatWasConfirmed) {
  // Left goes to yes in the question. In "ussb" the second s says no and b then leaves the menu,
  // while "dsbb" leaves the question and the menu in turn; both must give -1.
  const std::pair<std::string, int> cases[] = {{"s", SAVE_MENU_CONTINUE},
                                               {"dsls", SAVE_MENU_NEW_GAME},
                                               {"usls", SAVE_MENU_DELETE},
                                               {"ussb", -1},
                                               {"dsbb", -1},
                                               {"rlb", -1}};
  for (const auto& [keys, result] : cases) {
    const SubFormPtr menu = Open(CreateSaveMenu(80, 80));
    Play(keys);
    EXPECT_EQ(TopType(), kGameScreen) << keys;
    EXPECT_EQ(menu->result_, result) << keys;
  }
}

}  // namespace
}  // namespace game
