#include <gmock/gmock.h>

#include <cstdlib>

#include "game/data/chip_model.h"
#include "game/island/building.h"
#include "game/island/human/human.h"
#include "game/island/player.h"
#include "game/screens/main/game_form.h"
#include "game/screens/main/time/calendar.h"
#include "game/screens/sub/widgets.h"
#include "game/screens/title/title_form.h"
#include "game/state/app_data.h"
#include "game/ui/surface/game_view.h"
#include "game/world/map/map.h"
#include "tests/game/support/played_island.h"

namespace game {
namespace {

using host::Key;

TEST(FirstGameTest, IsBegunPlayedSavedAndContinuedWithKeys) {
  std::string folder;
  Cell site;
  GameDate savedAt;
  {
    PlayedIsland game;
    folder = game.DataFolder();
    game.StartNewGame();
    game.Look("island");

    game.Press(game.kRightLabel);
    game.WaitFor(SubForm::TYPE_MAIN_MENU);
    game.Step(5);
    game.Look("menu");
    game.Press(game.kSelect);
    game.DismissTalks();
    game.WaitFor(SubForm::TYPE_BUILD);
    game.Step(5);
    game.Look("build_menu");
    for (const Key key : {Key::kRight, Key::kRight, game.kSelect}) game.Press(key);
    game.Play(5);
    ASSERT_EQ(GameForm::Current().GetState(), GameForm::STATE_BUILD);

    MapChip& chip = game.FindRoomFor(game.FindModel(ChipModel::TYPE_HOME));
    site = chip.GetCell();
    const Pixel goal = Map::GetCellCenter(site);
    const auto way = [goal] { return goal - AppData::GetPlayer().GetCursor(); };
    while (std::abs(way().x) > 3) game.Press(way().x > 0 ? Key::kRight : Key::kLeft);
    while (std::abs(way().y) > 3) game.Press(way().y > 0 ? Key::kDown : Key::kUp);
    game.Look("placing");
    game.Press(game.kSelect);
    ASSERT_TRUE(chip.IsBuildingSite());
    game.Press(game.kRightLabel);

    const Human& hero = *AppData::GetPlayer().human_;
    const Pixel start = hero.GetPosition();
    EXPECT_TRUE(game.PlayUntil([&] { return hero.GetPosition() != start; }));
    EXPECT_TRUE(game.PlayUntil([&] { return chip.building_->buildTime_ > 0; }));
    game.Look("working");
    EXPECT_TRUE(game.PlayUntil([&] { return !chip.IsBuildingSite(); }));
    game.Play(20);
    game.Save();
    savedAt = GameDate::Now();
  }
  PlayedIsland game({.dataFolder = folder});
  game.ContinueGame();
  game.Look("continued");
  EXPECT_NEAR(GameDate::Now().seconds, savedAt.seconds, 600);
  const MapChip& chip = *AppData::GetPlayer().GetHomeMap().GetAryMapChip(site);
  EXPECT_TRUE(chip.GetModel().IsHouseChip());
  EXPECT_FALSE(chip.IsBuildingSite());
}

TEST(FirstGameTest, IsBegunPlayedAndSavedWithTheMouseInATallWindow) {
  PlayedIsland game({.size = PlayedGame::kTall});
  const auto choose = [&game](int id, int value) {
    game.Step(8);
    ASSERT_TRUE(game.ClickArea(id, value)) << id << " " << value;
  };
  const auto clickThroughTalks = [&game] {
    for (int clicks = 0; clicks < 100 && game.ShowsTalk(); ++clicks) game.Click({120, 170});
  };
  const auto clickSoftKey = [&game](float x) { game.Click({x, ViewHeight() + 17.0f}); };

  game.WaitForForm(AppData::FORMID_TITLE);
  choose(GameView::ID_KEYCLICK, 0);
  choose(GameView::ID_DLGSEL, MyFormBase::Tv(GameView::VALUE_SELMENU, TitleForm::MENU_START));
  choose(GameView::ID_DLGSEL, MyFormBase::Tv(GameView::VALUE_SELECT, SaveChoice::kManual));
  choose(GameView::ID_DLGSEL, GameView::VALUE_1 | 3);
  game.WaitFor(SubForm::TYPE_TALK);
  game.Step(40);
  game.Look("tall_talk");
  for (int frame = 0; frame < 20; ++frame) {
    game.Step();
    clickThroughTalks();
  }
  ASSERT_TRUE(game.ShowsForm(AppData::FORMID_GAME));

  game.Click({150, 10});  // the top bar
  choose(GameView::ID_MAINMENU, GameView::VALUE_MAIN_MENU_FOCUS | 0);
  clickThroughTalks();
  choose(GameView::ID_DLGSEL, GameView::VALUE_BUILDCATEGORY | 1);
  choose(GameView::ID_SLIST, GameView::VALUE_SELECT | 0);
  game.Look("tall_build_menu");
  if (game.Shows(SubForm::TYPE_BUILD)) choose(GameView::ID_SLIST, GameView::VALUE_SELECT | 0);
  clickThroughTalks();
  ASSERT_EQ(GameForm::Current().GetState(), GameForm::STATE_BUILD);

  const MapChip& chip = game.FindRoomFor(game.FindModel(ChipModel::TYPE_HOME));
  game.PointAt(chip.GetCell());
  game.Look("tall_placing");
  game.Click(game.PlaceOf(chip.GetCell()));
  EXPECT_TRUE(chip.IsBuildingSite());
  clickSoftKey(215);
  clickThroughTalks();
  game.Look("tall_island");
  clickSoftKey(25);
  game.Step(5);
  EXPECT_TRUE(SaveChoice{}.IsUsed());
}

}  // namespace
}  // namespace game
