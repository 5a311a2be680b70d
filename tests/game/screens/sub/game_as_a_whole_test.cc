/*
 * Plays the screens that concern a game as a whole, from its setup through settings and saving to
 * its end. Each letter given to Play is a key, with a dot for waiting. The setup screen writes
 * into the choice it was made with, so that object must outlive the form; the other results are
 * read from the reloaded system save, the events and the flags.
 */
#include <filesystem>

#include "framework/resources/resource_manager.h"
#include "game/data/enemy.h"
#include "game/data/fix_event.h"
#include "game/numbers/events.h"
#include "game/screens/sub/openers.h"
#include "game/ui/surface/game_view.h"
#include "tests/game/support/played_island.h"
#include "tests/support/failures.h"

namespace game {
namespace {

using NewGameTest = SubScreenTest;
using SettingsTest = SubScreenTest;
using EndingTest = SubScreenTest;
using StoringTest = SubScreenTest;

TEST(NewGameNamesTest, TypedNamesReachTheChoice) {
  SubScreenGame game({.answers = {u"Tern", u"Bo"}});
  NewGameChoice choice;
  const SubFormPtr setup = game.Open(CreateNewGame(choice));
  // The answers are used up in order: the first select asks for the island's name, the one two
  // rows further down for the friend's, and the last one confirms.
  game.Play("s.dds.ds");
  ASSERT_EQ(setup->result_, 1);
  EXPECT_EQ(choice.islandName, u"Tern\b");
  EXPECT_EQ(choice.firstFriend->name_, u"Bo\b");
}

TEST_F(NewGameTest, TheLastPartyIsOfferedFirstAndHardModeOnlyWithIt) {
  // The id is changed before the party is stored, so the friend who is offered can be recognised
  // as the one carried over.
  player().party_.enemyBox_[0]->id_ = 20;
  AppData::SaveNextGame();
  NewGameChoice choice{.takeData = true};
  const SubFormPtr setup = Open(CreateNewGame(choice));
  Play("urs");
  EXPECT_EQ(choice.firstFriend->id_, 20);
  EXPECT_TRUE(choice.hard);

  // The form still refers to this object. Emptying it turns takeData off, and the second opening
  // must drop the earlier friend and the hard mode.
  choice = {};
  Open(setup);
  Play("s");
  EXPECT_TRUE(choice.firstFriend->Species().firstFriend_);
  EXPECT_FALSE(choice.hard);
}

TEST_F(NewGameTest, AShorterListIsShownFromItsStart) {
  AppData::SaveNextGame();
  NewGameChoice choice{.takeData = true};
  const SubFormPtr setup = Open(CreateNewGame(choice));
  Play("dllb");
  // The first opening has to end scrolled down, or the second could not show that the old offset
  // is given up.
  ASSERT_GT(setup->GetTouchValue(GameView::VALUE_SCROLL, 0), 1);

  choice = {};
  Open(setup);
  EXPECT_LE(setup->GetTouchValue(GameView::VALUE_SCROLL, 0), 1);
}

TEST_F(NewGameTest, ACarryOverOfNobodyOrOfUnknownKindsOffersOnlyTheStarters) {
  for (const Bytes& block : {Bytes{0, 0, 0, 0}, Bytes{0, 0, 0, 1, 0, 0, 0x70, 0}}) {
    app().sysSave_.bins[AppData::SYSSAVEB_MAIN_MEMBAR] = block;
    NewGameChoice choice{.takeData = true};
    Open(CreateNewGame(choice));
    Play("us");
    EXPECT_TRUE(choice.firstFriend->Species().firstFriend_);
  }
}

TEST_F(NewGameTest, ASingleStarterIsTheChoice) {
  for (Enemy& species : app().enemyList_) species.firstFriend_ = species.id_ == 2;
  NewGameChoice choice{.takeData = true};
  Open(CreateNewGame(choice));
  Play("drdds");
  EXPECT_EQ(choice.firstFriend->id_, 2);
  EXPECT_FALSE(choice.takeData);
}

TEST_F(SettingsTest, VolumesWrapRoundAndTheFastSpeedMustBeBought) {
  Open(CreateSettings());
  // The first r falls on the speed, which stays at 0 without the flag. The three after the next d
  // fall on the music level and carry it past its top to 0.
  Play("drdrrrb");
  ASSERT_TRUE(app().LoadSystem());
  EXPECT_EQ(app().SystemInt(AppData::SYSSAVEI_BGM_LEVEL), 0);
  EXPECT_EQ(app().GameInt(AppData::SAVEI_GAME_SPEED), 0);

  player().EventFlagOn(Player::FLAG_HIGH_SPEED);
  Open(CreateSettings());
  Play("rdrb");
  EXPECT_EQ(app().GameInt(AppData::SAVEI_QUALITY), 0);
  EXPECT_EQ(app().GameInt(AppData::SAVEI_GAME_SPEED), 1);
}

TEST_F(EndingTest, OnlyABetterScoreIsARecordAndTheCarryOverIsStored) {
  player().purse_.money_ = 7770;
  // 7770 in money makes a score of 777. The first ending sets the record, and the second, with the
  // same score, must count as low because equal is not better.
  for (const int event : {EV_ENDING_HIGH_SCORE, EV_ENDING_LOW_SCORE}) {
    EXPECT_FALSE(app().eventList_[event].CheckEvent());
    Open(CreateEndScore());
    ASSERT_TRUE(SelectUntil(kGameScreen));
    EXPECT_TRUE(app().eventList_[event].CheckEvent());
  }
  ASSERT_TRUE(app().LoadSystem());
  EXPECT_EQ(app().GetHighScore(), 777);
  EXPECT_TRUE(AppData::HasNextGame());
  EXPECT_TRUE(player().CheckEventFlag(Player::FLAG_ENDING));
}

TEST_F(EndingTest, TheTuneDoesNotWaitForAFanfareThatIsMissing) {
  // The second part of the tune normally follows the first, so with that sound gone something else
  // has to let it start.
  app().resSound_->sound[RESSND_BGM_TITLE_MAE].reset();
  Open(CreateEndScore());
  EXPECT_TRUE(StepUntil([] { return app().oldBgmId_ == RESSND_BGM_TITLE_USHIRO; }, 100));
}

TEST_F(StoringTest, AFailedWriteIsToldAndTheGameGoesOn) {
  std::filesystem::remove_all(DataFolder());
  // A path that leads through /dev/null cannot be opened, whatever rights the user has, so writes
  // into the data folder fail.
  std::filesystem::create_symlink("/dev/null", DataFolder());
  Open(CreateSettings());
  Play("b");
  EXPECT_EQ(TopType(), SubForm::TYPE_DIALOG);
  Play("s");

  Open(CreateEndScore());
  EXPECT_TRUE(SelectUntil(SubForm::TYPE_DIALOG));
  Play("s");
  // The carry-over is kept in memory even though it could not be written.
  EXPECT_TRUE(AppData::HasNextGame());
  ExpectFailure("writing the system save");

  Open(CreateSaveScreen());
  Play("s");
  EXPECT_EQ(TopType(), kGameScreen);
  ExpectFailure("saving the game");

  // This removes the link itself and not what it points to.
  std::filesystem::remove(DataFolder());
  std::filesystem::create_directory(DataFolder());  // for the settings, at the end of the run
}

}  // namespace
}  // namespace game
