/*
 * Reads the question that comes with quitting and checks that it names the last save the player
 * would return to. The same game moves from the title to its first play, a save and a fight.
 */
#include "game/screens/base/form_manager.h"

#include <gmock/gmock.h>

#include "game/data/battle/group.h"
#include "game/island/battle.h"
#include "game/screens/battle/openers.h"
#include "game/screens/sub/openers.h"
#include "game/state/app_data.h"
#include "tests/game/support/played_island.h"

namespace game {
namespace {

using namespace testing;

/// What the window's cross asks. Nobody answers, which means no.
std::string QuestionOf(PlayedGame& game) {
  internal::CaptureStderr();
  FormManager::GetInstance().ShowTerminationDialog();
  game.Step();
  const std::string log = internal::GetCapturedStderr();
  // The log reads question, arrow, answer; the part before the arrow is kept, or the whole log if
  // there is no arrow.
  return log.substr(0, log.find(" -> "));
}

TEST(FormManagerTest, WhoQuitsIsToldWhatTheGameGoesBackTo) {
  const std::string bare = "確認: ゲームを終了します";
  PlayedIsland game({.locale = "ja_JP"});
  game.SilenceStory();
  EXPECT_EQ(QuestionOf(game), bare) << "on the title";

  game.StartGame();
  EXPECT_EQ(QuestionOf(game), bare + "\nまだセーブしていません");

  // The save made at 9:55 is told as 09:50 below.
  game.SetClock(9, 55);
  game.Open(CreateSaveScreen());
  EXPECT_EQ(QuestionOf(game), bare) << "the game has just been saved";
  game.Play("s");
  EXPECT_EQ(QuestionOf(game), bare + "\n前回のセーブ 1年4月 09:50");

  const Group& enemies = game.app().groupList_[0];
  ShowBattle(game.app().courseList_[0], enemies, 0);
  game.Step(2);
  game.app().SaveGame();
  EXPECT_EQ(QuestionOf(game), bare + "\n前回のセーブ 1年4月 09:50") << "the fight is in no save";
}

}  // namespace
}  // namespace game
