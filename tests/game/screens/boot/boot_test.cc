/*
 * Plays whole games through the boot form and checks where they end up: at the title, in a dialog,
 * with a reported failure or with the end of the run. Building a PlayedIsland starts a game on a
 * data folder, and two tests hand the folder of one game to the next. To boot under other
 * conditions, a test first reaches the title, then replaces the services or keeps hold of the boot
 * form, and sends the running game back to that form. The services are global, so their lifetime
 * against that of the game matters.
 */
#include <gmock/gmock.h>

#include <fstream>

#include "framework/resources/resource_manager.h"
#include "framework/resources/sound/sound_base.h"
#include "game/screens/base/form_manager.h"
#include "game/screens/boot/boot_form.h"
#include "game/screens/title/slot_panel.h"
#include "game/state/app_data.h"
#include "game/state/services.h"
#include "game/ui/surface/game_view.h"
#include "host/program/program.h"
#include "javalib/exceptions.h"
#include "javalib/jthread.h"
#include "tests/game/support/played_island.h"
#include "tests/support/failures.h"

namespace game {
namespace {

/// Takes the place of the online services in a game that has just started.
struct TroubledServices : Services {
  // Installed for exactly as long as the object lives. The tests create it once the title is
  // reached, so the first boot has already passed without it.
  TroubledServices() { Install(this); }
  ~TroubledServices() override { Install(nullptr); }
  void FetchNews() override { onNews(); }
  void Start() override { onStart(); }

  // Both do nothing unless set, so a test replaces just the call that it wants to fail or block.
  std::function<void()> onNews = [] {}, onStart = [] {};
};

// Needs a running game; what the boot form loads is then loaded a second time.
void BootAgain() {
  FormManager::GetInstance().ChangeCurrentForm(AppData::GetInstance().frmBoot_, false);
}

TEST(BootTest, WaitsForNothingButTheBowAndCountsEveryStart) {
  std::string folder;
  // The second round opens the folder that the first one left, so the stored count must go from 1
  // to 2.
  for (const int boots : {1, 2}) {
    PlayedIsland game({.dataFolder = folder});
    folder = game.DataFolder();
    // The low limit is the check itself: a boot that waits for something slow fails here.
    EXPECT_TRUE(game.StepUntil([&] { return game.ShowsForm(AppData::FORMID_TITLE); }, 10));
    AppData& app = AppData::GetInstance();
    EXPECT_EQ(app.SystemInt(AppData::SYSSAVEI_BOOT_COUNT), boots);
    EXPECT_EQ(app.SystemInt(AppData::SYSSAVEI_VER), AppData::APPLI_VERSION);
    EXPECT_NE(app.resSound_->sound[RESSND_BGM_MAIN]->GetLoop(), 0);
    EXPECT_EQ(app.resSound_->sound[RESSND_BGM_MAIN_INTORO]->GetLoop(), 0);
  }
}

TEST(BootTest, ADamagedSystemSaveIsToldOfAndTheGamesAreFoundAgain) {
  std::string folder;
  {
    // The inner block ends this game before its folder is damaged and opened again.
    PlayedIsland game;
    folder = game.DataFolder();
    game.StartNewGame();
    game.Save();
  }
  // The temporary stream replaces the file's content and closes at the end of the statement, so
  // the text is written before the next game starts.
  std::ofstream(folder + "/rs/0000") << "not what a system save looks like";
  PlayedIsland game({.dataFolder = folder});
  game.WaitFor(SubForm::TYPE_DIALOG);
  game.Step(10);
  game.Look("boot_damaged");
  game.Press(game.kSelect);
  // Dismissing the first dialog must bring up a second one, not the title.
  ASSERT_TRUE(game.Shows(SubForm::TYPE_DIALOG)) << "that the games are still there";
  game.Look("boot_damaged_games_stay");
  game.DismissTalks();
  // Only the system save was overwritten, so the slot still counts as used and its game can be
  // continued.
  EXPECT_TRUE(SaveChoice{}.IsUsed());
  game.ContinueGame();
}

TEST(BootTest, GoesOnWithoutTheNews) {
  PlayedIsland game;
  game.ReachTitle();
  TroubledServices services;
  services.onNews = [] { throw IOException(u"no news today"); };
  BootAgain();
  // The old title was showing when the boot was asked for; without this wait, ReachTitle could be
  // satisfied by it.
  game.WaitForForm(AppData::FORMID_BOOT);
  game.ReachTitle();
  ExpectFailure("no news today");
}

// Unlike missing news, a failed Start is fatal: the player reads a dialog, then the game quits
// with exit code 1.
TEST(BootTest, ARefusedLoginIsToldOfAndEndsTheRun) {
  PlayedIsland game;
  game.ReachTitle();
  TroubledServices services;
  services.onStart = [] { throw IOException(u"refused"); };
  BootAgain();
  game.WaitFor(SubForm::TYPE_DIALOG);
  game.DismissTalks();
  EXPECT_TRUE(game.StepUntil([&] { return game.HasQuit(); }));
  ExpectFailure("refused");
  EXPECT_EQ(host::Program::Finish(), 1);
}

// Returns the form of the second boot while it is still loading, so that a test can change it. The
// cast throws if another form is on top.
BootForm& BootAgainUntilItLoads(PlayedIsland& game) {
  game.ReachTitle();
  BootAgain();
  game.WaitForForm(AppData::FORMID_BOOT);
  return dynamic_cast<BootForm&>(*game.Top());
}

TEST(BootTest, ANewerVersionIsAnnouncedAndEndsTheRun) {
  PlayedIsland game;
  // Set directly on the form, so no service has to deliver the text.
  BootAgainUntilItLoads(game).regist_ = u"233\nnotes";
  game.WaitFor(SubForm::TYPE_DIALOG);
  game.DismissTalks();
  EXPECT_TRUE(game.StepUntil([&] { return game.HasQuit(); }, 20));
}

TEST(BootTest, APromotionStaysUntilThePlayerGoesOn) {
  PlayedIsland game;
  BootAgainUntilItLoads(game).ChangeState(BootForm::STATE_LANTERN);
  game.Step(3);
  game.Look("promotion");
  // Moving up and selecting must not leave the promotion; only the click on its button below leads
  // to the title.
  game.Press(host::Key::kUp);
  game.Press(game.kSelect);
  EXPECT_TRUE(game.ShowsForm(AppData::FORMID_BOOT));
  ASSERT_TRUE(
      game.ClickArea(GameView::ID_DLGSEL, GameView::VALUE_FOCUS | int{PromotionBox::kGoOn}));
  EXPECT_TRUE(game.ShowsForm(AppData::FORMID_TITLE));
}

TEST(BootTest, QuittingWhileItLoadsEndsTheLoaderFirst) {
  // Held in an optional so that the test can destroy the game while the services are still
  // installed.
  std::optional<PlayedIsland> game(std::in_place);
  game->ReachTitle();
  TroubledServices services;
  bool started = false;
  // Sleeps far longer than the test runs, so the loader is still inside this call when the game is
  // destroyed.
  services.onNews = [] { JThread::Sleep(60000); };
  services.onStart = [&started] { started = true; };
  BootAgain();
  game->Step(14);
  game->Look("boot");
  // Must end the loader before it reaches Start; the callback also refers to a local variable of
  // this test.
  game.reset();
  EXPECT_FALSE(started);
}

}  // namespace
}  // namespace game
