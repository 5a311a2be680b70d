/*
 * Opens the picture book, the companion list and a battle window, and checks which window is on
 * top after a run of keys. The last test lets a command close its window by itself.
 */
#include "game/screens/battle/battle_command.h"
#include "game/ui/surface/game_view.h"
#include "tests/game/screens/companions/companion_test.h"

namespace game {
namespace {

using BrowsingTest = CompanionTest;

TEST_F(BrowsingTest, TheBookOpensOnlyKindsThatWereFoundAndPagesOverTheOthers) {
  // A click on entry 13 succeeds only when that entry is on the screen, which tells the index
  // pages apart.
  const auto showsIndex = [this] {
    return ClickArea(GameView::ID_SEL, GameView::VALUE_SELECT | 13);
  };
  // With only kinds 0 and 14 found, one page onwards must pass over the thirteen between them.
  for (Enemy& species : app().enemyList_) species.NewGame();
  app().enemyList_[0].otherFind_ = app().enemyList_[14].otherFind_ = true;
  Open(CreatePictureBook());
  Play("dsusrb");
  EXPECT_TRUE(showsIndex()) << "back from kind 14, the index is on its second page";
  Step(3);
  Play("b");
  EXPECT_EQ(TopType(), kGameScreen);
}

TEST_F(BrowsingTest, FollowingACompanionClosesEveryWindow) {
  Open(CreateEnemyList());
  Play("ds.");
  EXPECT_EQ(TopType(), SubForm::TYPE_ENEMY_LIST) << "an empty row";
  Play("us.");
  EXPECT_EQ(TopType(), SubForm::TYPE_ENEMY_STATE);
  Play("s");
  EXPECT_EQ(TopType(), kGameScreen);
}

TEST_F(BrowsingTest, TheWinOfABackgroundBattleClosesWhenItsCommandEnds) {
  struct Countdown : BattleCommand {
    void Init() override { left = 30; }
    // Starting from 30, the first call leaves 29 and goes on; the thirtieth leaves 0 and returns
    // false, which ends the command.
    bool Updata() override { return --left > 0; }
    void Draw(Graphics&, int, int) override {}
    int left = 0;
  };
  const auto command = std::make_shared<Countdown>();
  Open(CreateBattleWin(command));
  EXPECT_EQ(TopType(), SubForm::TYPE_BATTLE_WIN);
  EXPECT_TRUE(StepUntil([] { return TopType() == kGameScreen; }));
  // A further call after the end would have made this negative.
  EXPECT_EQ(command->left, 0);
}

}  // namespace
}  // namespace game
