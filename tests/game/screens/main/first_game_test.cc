#include <gmock/gmock.h>

#include <set>

#include "game/data/chip_model.h"
#include "game/island/building.h"
#include "game/island/human/human.h"
#include "game/island/player.h"
#include "game/screens/main/game_form.h"
#include "game/screens/main/time/calendar.h"
#include "game/state/app_data.h"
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
    game.Press(game.kRightLabel);
    game.Press(game.kRightLabel);
    game.WaitForForm(AppData::FORMID_GAME);

    const ChipModel& house = game.FindModel(ChipModel::TYPE_HOME);
    MapChip& chip = game.FindRoomFor(house);
    site = chip.GetCell();
    GameForm::Current().BuildMode(house.id_);
    game.PointAt(site);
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
  EXPECT_TRUE(chip.GetModel().CheckType(ChipModel::TYPE_HOME));
  EXPECT_FALSE(chip.IsBuildingSite());
}

}  // namespace
}  // namespace game
