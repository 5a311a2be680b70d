/*
 * Runs the program from its start to the title and works the save slots with keys, on data folders
 * that are empty, filled, changed meanwhile or unusable. An earlier run supplies the saves, which
 * are either given to the new run as its folder or copied in while it is going. The saves are read
 * when the opening is over, so whether the copy comes before or after ReachTitle decides what a
 * test shows. Questions start on no, which is why dismissing one changes nothing and a yes needs
 * the left key first.
 */
#include <gmock/gmock.h>

#include <filesystem>

#include "framework/platform/records/record_store.h"
#include "framework/resources/resource_manager.h"
#include "game/island/player.h"
#include "game/screens/base/form_manager.h"
#include "game/screens/title/slot_panel.h"
#include "game/state/app_data.h"
#include "tests/game/support/played_island.h"
#include "tests/support/failures.h"

namespace game {
namespace {

using host::Key;

// The run ends on return, but its folder stays for another run to use or copy from.
std::string FolderWithASave() {
  PlayedIsland game;
  game.StartNewGame();
  game.Save();
  return game.DataFolder();
}

TEST(TitleTest, OpensInNinetyTwoUpdatesAndThenShowsItsKeys) {
  for (const auto& [size, name] :
       {std::pair{PlayedGame::kWide, "wide"}, {PlayedGame::kTall, "tall"}}) {
    PlayedIsland game({.size = size});
    game.WaitForForm(AppData::FORMID_TITLE);
    // The steps add up to 92: 45 for the picture halfway, 42 more to reach 87, where the label is
    // still empty, and 5 to the end.
    game.Step(45);
    game.Look(std::string("title_pan_") + name);
    EXPECT_EQ(AppData::GetInstance().oldBgmId_, RESSND_BGM_TITLE_MAE);
    game.Step(42);
    EXPECT_EQ(game.Top()->GetRightSoftLabel(), u"");
    game.Step(5);
    EXPECT_EQ(game.Top()->GetRightSoftLabel(), u"終了");
    EXPECT_EQ(game.Top()->GetLeftSoftLabel(), u"") << "there is no site to lead to";
    game.Look(std::string("title_") + name);
  }
}

TEST(TitleTest, TheTuneDoesNotWaitForAnIntroThatIsMissing) {
  PlayedIsland game;
  game.WaitForForm(AppData::FORMID_TITLE);
  // The sound has to go while the opening is still running, before the title would move on to the
  // second part of the tune.
  AppData::GetInstance().resSound_->sound[RESSND_BGM_TITLE_MAE].reset();
  game.ReachTitle();
  EXPECT_EQ(AppData::GetInstance().oldBgmId_, RESSND_BGM_TITLE_USHIRO);
}

TEST(TitleTest, OpensAlsoWhenTheBefriendedMonstersCannotBeRead) {
  PlayedIsland game;
  game.ReachTitle();
  game.app().sysSave_.bins[AppData::SYSSAVEB_CAPTURE] = Bytes{0, 0, 0, 9, 0};
  // The bytes were changed after the title had opened, so it has to go through its opening again
  // to meet them.
  game.Top()->Init();
  game.ReachTitle();
  game.Look("title_without_the_player");
  EXPECT_EQ(game.Top()->GetRightSoftLabel(), u"終了");
  ExpectFailure("reading the befriended monsters");
}

TEST(TitleTest, QuitsOnlyAfterAYes) {
  PlayedIsland game;
  game.ReachTitle();
  game.Press(game.kRightLabel);
  // This answers no, so the title must still be there and the question can be asked a second time.
  game.DismissTalks();
  ASSERT_TRUE(game.ShowsForm(AppData::FORMID_TITLE));
  game.Press(game.kRightLabel);
  game.Press(Key::kLeft);
  game.Press(game.kSelect);
  EXPECT_TRUE(game.StepUntil([&] { return game.HasQuit(); }, 20));
}

TEST(TitleTest, ADeletedSlotKeepsItsAutomaticSaveAndAsksBeforeOverwritingIt) {
  PlayedIsland game({.dataFolder = FolderWithASave()});
  game.ReachTitle();
  game.Press(game.kSelect);
  game.Look("slots");
  game.Press(game.kSelect);
  game.Step(5);
  game.Look("slot_menu");
  // Up goes round to the last row of the slot menu, the deletion; the select asks, left moves to
  // yes and the last select confirms.
  for (const Key key : {Key::kUp, game.kSelect, Key::kLeft, game.kSelect}) game.Press(key);
  game.WaitForForm(AppData::FORMID_TITLE);
  game.Look("slots_deleted");
  EXPECT_FALSE(SaveChoice{}.IsUsed());

  // The slot counts as empty now, but a new game in it would replace the automatic save, hence the
  // question.
  game.Press(game.kSelect);
  ASSERT_TRUE(game.Shows(SubForm::TYPE_DIALOG));
  game.DismissTalks();
  ASSERT_TRUE(game.ShowsForm(AppData::FORMID_TITLE)) << "no is chosen at first";

  // Up leads from the slot to its automatic save, which can still be loaded after the deletion.
  game.Press(Key::kUp);
  game.Press(game.kSelect);
  EXPECT_TRUE(game.ShowsForm(AppData::FORMID_GAME));
}

/// As a program does that keeps the folders of two computers alike.
void Synchronise(const std::string& from, const PlayedIsland& game) {
  using Options = std::filesystem::copy_options;
  // Files with the same name are replaced, and others in the target folder stay.
  std::filesystem::copy(from + "/rs", game.DataFolder() + "/rs",
                        Options::recursive | Options::overwrite_existing);
}

TEST(TitleTest, AGameThatArrivesMeanwhileIsListedAndStays) {
  const std::string elsewhere = FolderWithASave();
  PlayedIsland game;
  game.ReachTitle();
  Synchronise(elsewhere, game);
  game.Press(game.kSelect);
  game.Look("slots_synchronised");
  EXPECT_TRUE(SaveChoice{}.IsUsed());
  // Writing the system save must not put back the list from before the copy, which knew nothing of
  // this game. Loading it again shows what really reached the disk.
  AppData::GetInstance().SaveSystem();
  ASSERT_TRUE(AppData::GetInstance().LoadSystem());
  EXPECT_TRUE(SaveChoice{}.IsUsed());
}

TEST(TitleTest, TheSavesAreReadOnceTheOpeningIsOver) {
  const std::string elsewhere = FolderWithASave();
  PlayedIsland game;
  game.WaitForForm(AppData::FORMID_TITLE);
  Synchronise(elsewhere, game);
  // 80 updates are fewer than the 92 of the opening, so the files are in place but have not been
  // read.
  game.Step(80);
  EXPECT_FALSE(SaveChoice{}.IsUsed()) << "reading them would hold up its frames";
  game.ReachTitle();
  EXPECT_TRUE(SaveChoice{}.IsUsed());
}

TEST(TitleTest, ANewGameAsksBeforeItReplacesOneThatArrivedWhileItWasSetUp) {
  const std::string elsewhere = FolderWithASave();
  PlayedIsland game;
  game.ReachTitle();
  for (const Key key : {game.kSelect, game.kSelect}) game.Press(key);
  game.WaitFor(SubForm::TYPE_NEWGAME);
  std::filesystem::remove(elsewhere + "/rs/0000");  // the list comes later, or never
  // The slot was empty when the setup screen opened, so it has to be looked at again when the
  // player confirms.
  Synchronise(elsewhere, game);
  // Up goes round from the first row to the last, which starts the game.
  for (const Key key : {Key::kUp, game.kSelect}) game.Press(key);
  ASSERT_TRUE(game.Shows(SubForm::TYPE_DIALOG));
  game.DismissTalks();
  EXPECT_TRUE(game.ShowsForm(AppData::FORMID_TITLE)) << "no is chosen at first";
  EXPECT_TRUE(SaveChoice{}.IsUsed());
}

TEST(TitleTest, TheSecondSlotStartsAGameOfItsOwn) {
  PlayedIsland game({.dataFolder = FolderWithASave()});
  game.ReachTitle();
  // Right moves from the first slot to the second, which has index 1 and is empty, so the select
  // leads straight to the setup.
  for (const Key key : {game.kSelect, Key::kRight, game.kSelect}) game.Press(key);
  game.WaitFor(SubForm::TYPE_NEWGAME);
  game.Step(5);
  game.Look("new_game");
  game.Press(Key::kUp);
  game.Press(game.kSelect);
  EXPECT_EQ(AppData::GetInstance().currentSaveSlot_, 1);
  EXPECT_FALSE(AppData::GetPlayer().CheckEventFlag(Player::FLAG_HARD_MODE));
}

TEST(TitleTest, AFailedDeletionIsToldAndHoldsInMemory) {
  PlayedIsland game({.dataFolder = FolderWithASave()});
  game.ReachTitle();
  // The title has already read the save, so the slot can still be chosen although its files are
  // gone.
  std::filesystem::remove_all(game.DataFolder());
  std::filesystem::create_symlink("/dev/null", game.DataFolder());
  for (const Key key :
       {game.kSelect, game.kSelect, Key::kUp, game.kSelect, Key::kLeft, game.kSelect}) {
    game.Press(key);
  }
  game.Step(3);
  EXPECT_TRUE(game.Shows(SubForm::TYPE_DIALOG));
  game.Look("delete_failed");
  // The slot stays empty for this run even though the deletion was not written.
  EXPECT_FALSE(SaveChoice{}.IsUsed());
  ExpectFailure("writing the system save");
}

TEST(TitleTest, HardModeComesOnlyWithTheCarryOver) {
  for (const bool takes : {true, false}) {
    PlayedIsland game;
    game.StartNewGame();
    AppData::SaveNextGame();
    // Goes back to the title within the same run, so the carry-over just stored is available to
    // the next game.
    FormManager::GetInstance().ChangeCurrentForm(AppData::GetInstance().frmTitle_, false);
    game.ReachTitle();
    const auto press = [&game](std::initializer_list<Key> keys) {
      for (const Key key : keys) game.Press(key);
      game.Step(3);
    };
    press({game.kSelect, game.kSelect, game.kSelect});
    // Up goes round to the last row, where right switches the hard mode on.
    press({Key::kUp, Key::kRight});
    game.Look("carry_over");
    press({game.kRightLabel, game.kSelect});
    // This key is the difference between the two passes. The hard mode chosen before it must not
    // reach the new game once the carry-over is given up.
    if (!takes) press({Key::kRight});
    press({game.kSelect});
    press({game.kSelect});  // it is still on the last row
    ASSERT_FALSE(game.Shows(SubForm::TYPE_NEWGAME));
    EXPECT_EQ(AppData::GetPlayer().CheckEventFlag(Player::FLAG_HARD_MODE), takes);
  }
}

TEST(TitleTest, StaysWhenAGameCannotBeLoaded) {
  PlayedIsland game({.dataFolder = FolderWithASave()});
  game.ReachTitle();
  // Both saves of the slot are spoilt, but the list of saves is not, so the slot is still offered.
  for (const int save : {AppData::RSSYS_AUTO1, AppData::RSSYS_SAVE1}) {
    RecordStore::WriteRecord(AppData::RS_SYSTEM, save, Bytes(40, 0xEE));
  }
  for (const Key key : {game.kSelect, Key::kUp, game.kSelect}) game.Press(key);
  EXPECT_TRUE(game.Shows(SubForm::TYPE_DIALOG));
  game.Press(game.kSelect);
  EXPECT_TRUE(game.Shows(SubForm::TYPE_DIALOG)) << "that the manual save is worth a try";
  game.Look("try_the_other_save");
  game.DismissTalks();
  ASSERT_TRUE(game.ShowsForm(AppData::FORMID_TITLE));
  // A failed load must not leave a partly read save behind.
  EXPECT_FALSE(AppData::GetInstance().save_);

  // Down returns from the automatic save to the slot, where two selects open its menu and continue
  // the manual save. As the automatic one has failed already, there is nothing further to offer
  // after this dialog.
  for (const Key key : {Key::kDown, game.kSelect, game.kSelect}) game.Press(key);
  ASSERT_TRUE(game.Shows(SubForm::TYPE_DIALOG));
  game.Press(game.kSelect);
  EXPECT_TRUE(game.ShowsForm(AppData::FORMID_TITLE)) << "the other save has just failed";
  ExpectFailure("starting a game");
}

}  // namespace
}  // namespace game
