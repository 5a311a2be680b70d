#include <chrono>
#include <thread>

#include "framework/lang/language.h"
#include "framework/online/promotion/lineup_sources.h"
#include "framework/platform/boxes/dialog.h"
#include "game/island/player.h"
#include "game/online/screens/lineup_form.h"
#include "game/online/screens/openers.h"
#include "game/online/velmo_service.h"
#include "game/screens/base/form_manager.h"
#include "game/ui/surface/game_view.h"
#include "host/device/box_answers.h"
#include "tests/game/online/served_game.h"
#include "tests/support/failures.h"

namespace game {
namespace {

using StartTest = ServedGameTest;
using testing::ElementsAre;

TEST_F(StartTest, ThePlayerAndTheirBonusesAreKnownAgainInTheNextRun) {
  LaunchToTitle();
  VelmoService::GetInstance().install_.Provisioning({.installDataGid_ = 5});
  VelmoService::GetInstance().Save();
  LaunchToTitle();
  // The server has logged both runs, so index 1 is the login of the second; it has to carry the id
  // that the first run was given.
  EXPECT_EQ(server_.Requests("login.php").at(1).Get("userid"), StandInServer::kUserId);
  EXPECT_TRUE(VelmoService::GetInstance().install_.HasReceived(5));
  EXPECT_EQ(AppData::GetInstance().SystemInt(AppData::SYSSAVEI_USER_AGREEMENT), 1);
}

TEST_F(StartTest, ALoginWithoutAReadableAnswerIsTriedOnceAndToldOnce) {
  // News are asked of the same server, so a request for them after the failed login would show in
  // Scripts() and break the match with login.php alone.
  settings_->newsServer = server_.Address();
  for (const StandInAnswer& answer :
       {StandInAnswer::Status(503), StandInAnswer::Raw("<html>Hotel</html>"),
        StandInAnswer::Ok("no numbers")}) {
    server_.On("login.php", answer);
    server_.ForgetRequests();
    PlayedIsland& game = Launch();
    game.WaitFor(SubForm::TYPE_HTTP_CONNECT_ERR);
    game.Step(2);
    game.Press(game.kSelect);
    game.WaitForForm(AppData::FORMID_TITLE);
    EXPECT_THAT(server_.Scripts(), ElementsAre("login.php")) << answer.body;
  }
}

TEST_F(StartTest, ANewerVersionIsLearntOfOnRequest) {
  LaunchToTitle();
  // The running version lies between the two: 232 is not newer than it, 233 is.
  for (const auto& [latest, newer] : {std::pair("232", false), std::pair("233", true)}) {
    server_.On("version.php", StandInAnswer::Ok(latest));
    EXPECT_EQ(VelmoService::GetInstance().CheckAppliVersion(), newer);
  }
}

TEST_F(StartTest, ThePlayerCanQuitWhileTheLoginHangs) {
  server_.On("login.php", StandInAnswer::Never());
  for (const bool isAsked : {true, false}) {
    // Without this, the wait below would be met by the login of the first round before the second
    // run had sent its own.
    server_.ForgetRequests();
    PlayedIsland& game = Launch();
    ASSERT_TRUE(game.StepUntil([&] { return !server_.Requests("login.php").empty(); }));
    game.Look("start_connecting");
    const auto begin = std::chrono::steady_clock::now();
    if (isAsked) {
      // The answer must lie ready before the dialog opens, as an unanswered box counts as no.
      host::BoxAnswers::Set({Unit(Dialog::BUTTON_YES, false)});
      FormManager::GetInstance().ShowTerminationDialog();
      EXPECT_TRUE(game.StepUntil([&] { return game.HasQuit(); }));
    }
    // Destroying the game counts towards the two seconds, so it may not wait for the request that
    // never ends.
    game_.reset();
    EXPECT_LT(std::chrono::steady_clock::now() - begin, std::chrono::seconds(2)) << isAsked;
  }
}

TEST_F(StartTest, ASteppedRunAwaitsALoginThatTakesSeconds) {
  server_.On("login.php", [](const StandInRequest&) {
    std::this_thread::sleep_for(std::chrono::seconds(3));
    return StandInAnswer::Ok("0\n1900000000000\n7001\n9002\n3");
  });
  // Built directly, since Launch() would turn stepping off.
  PlayedIsland game;
  game.WaitForForm(AppData::FORMID_TITLE);
  EXPECT_FALSE(VelmoBase::OfflineMode());
}

TEST_F(StartTest, AServerThatFallsSilentHoldsTheStartForTenSecondsInAll) {
  // The last request of the start, and then also the first ones after the login.
  for (const auto& scripts : {std::vector{"gate.php"}, {"counter.php", "user_counter.php"}}) {
    for (const char* script : scripts) server_.On(script, StandInAnswer::Never());
    const auto begin = std::chrono::steady_clock::now();
    PlayedIsland& game = Launch();
    game.WaitFor(SubForm::TYPE_HTTP_CONNECT_ERR);
    // Answers stay set, so gate.php is silent in the second round too and three requests can hang.
    // Ten seconds for each in a row would make 30, so 25 tells one shared limit from a limit per
    // request.
    EXPECT_LT(std::chrono::steady_clock::now() - begin, std::chrono::seconds(25));
    EXPECT_TRUE(VelmoBase::OfflineMode());
  }
}

TEST_F(StartTest, ARefusalEndsTheRun) {
  server_.On("login.php", StandInAnswer::Refusal(9, "Closed for repairs"));
  PlayedIsland& game = Launch();
  game.WaitFor(SubForm::TYPE_DIALOG);
  game.Step(2);
  game.Press(game.kSelect);
  EXPECT_TRUE(game.StepUntil([&] { return game.HasQuit(); }, 100));
  ExpectFailure("starting the game");
}

TEST_F(StartTest, TheTermsAreShownUntilTheyAreAgreedTo) {
  settings_->termsBase = settings_->japaneseTermsBase = u"https://example.org/";
  PlayedIsland& game = Launch();
  game.WaitFor(SubForm::TYPE_USER_AGREEMENT);
  game.Step(2);
  game.Look("start_terms");
  game.Press(game.kSelect);
  game.WaitForForm(AppData::FORMID_TITLE);
  // No key is pressed here: the title comes only if the consent was kept and the terms stay away.
  LaunchToTitle();
}

TEST_F(StartTest, WithoutAPortalNoButtonOfTheTitleLeadsNowhere) {
  constexpr int kPrivacyPolicy = 310;
  settings_->termsBase = settings_->report = server_.Address();
  PlayedIsland& game = Launch();
  game.WaitFor(SubForm::TYPE_USER_AGREEMENT);
  game.Step(2);
  game.Press(game.kSelect);
  game.ReachTitle();
  EXPECT_FALSE(game.ClickArea(GameView::ID_DLGSEL, kPrivacyPolicy));
  game.Press(game.kLeftLabel);
  EXPECT_EQ(game.Top()->ToString(), u"SpForm:0") << "the site's key leads to the support";
}

TEST_F(StartTest, ANewerVersionLeadsToTheStoreAndEndsTheRun) {
  settings_->termsBase = settings_->storePackage = u"https://example.org/";
  // The first line is the newest version, one above the 232 that still counts as current.
  server_.On("login.php", StandInAnswer::Ok("233\n1900000000000\n7001\n9002\n3"));
  PlayedIsland& game = Launch();
  game.WaitFor(SubForm::TYPE_DIALOG);
  game.Step(2);
  game.Look("start_update");
  // Read before the key press, because a changed frame number is the only sign here that the
  // browser was opened.
  const int lastOpened = Canvas::LastOpenBrowserFrame();
  game.Press(game.kSelect);
  EXPECT_TRUE(game.StepUntil([&] { return game.HasQuit(); }, 100));
  EXPECT_NE(Canvas::LastOpenBrowserFrame(), lastOpened);
}

TEST(LineupScreenTest, TakesNoKeyUntilItsTextIsOut) {
  PlayedIsland game;
  game.ReachTitle();
  const auto lineup = std::make_shared<LineupData>(
      LineupData::Load(7, u"Grow kelp.<br>Sell kelp.@https://example.org/@@0@0,1", u""));
  const std::string icon = ReadTestFile("icon.png");
  // Stored under the lineup's file name first, since LoadImage gets a folder that leads nowhere
  // and can find the icon only here.
  lineup_sources::PutPreferences(lineup->GetFileName(), Bytes(icon.begin(), icon.end()));
  ASSERT_TRUE(lineup->LoadImage(JarInflater(u"nowhere/")));
  FormManager::GetInstance().Push(std::make_shared<LineupForm>(lineup));
  game.Step(15);
  // Comes too early and must be ignored; otherwise the form could be gone before the click below.
  game.Press(game.kSelect);
  game.Step(25);
  game.Look("start_lineup");

  const int lastOpened = Canvas::LastOpenBrowserFrame();
  ASSERT_TRUE(game.ClickArea(GameView::ID_DLGCMD, GameView::VALUE_SELECT));
  game.Step(2);
  EXPECT_NE(Canvas::LastOpenBrowserFrame(), lastOpened);
  game.Press(host::Key::kDown);
  game.Press(game.kSelect);
  game.WaitForForm(AppData::FORMID_TITLE);
  EXPECT_FALSE(lineup->GetImage());
}

/// The parameter is the address of the game's server.
class WithoutServiceTest : public testing::TestWithParam<std::u16string> {};

TEST_P(WithoutServiceTest, ThePlayerBuysTakesABonusAndChangesTheLanguage) {
  ServiceSettings settings;
  settings->gameServer = settings->newsServer = GetParam();
  PlayedIsland game;
  // An empty address causes no connection and so no error box; with a dead one the box has to be
  // dismissed first.
  if (!GetParam().empty()) {
    game.WaitFor(SubForm::TYPE_HTTP_CONNECT_ERR);
    game.Step(2);
    game.Press(game.kSelect);
  }
  game.ReachTitle();
  game.Look("title_language_button");
  const auto packs = Language::GetSystemLanguagePackFiles();
  const auto japanese = std::ranges::find(packs, u"ja-JP", &LanguagePackEntry::Code);
  // The box is answered by the pack's place in the list, as digits without commas.
  host::BoxAnswers::Set({Unit(japanese - packs.begin(), false)});
  ASSERT_TRUE(game.ClickArea(GameView::ID_DLGSEL, 20160614));
  ASSERT_TRUE(game.StepUntil(Language::Japanese, 10));
  game.StartNewGame();

  const auto finish = [&game] {
    // The cap turns a save screen that never comes into a failed expectation instead of an endless
    // loop.
    for (int presses = 0; presses < 200 && !game.Shows(SubForm::TYPE_SAVE); ++presses) {
      game.Press(game.kSelect);
    }
    game.Step(5);
    game.Press(game.kSelect);
    game.DismissTalks();
  };
  AppData& app = AppData::GetInstance();
  Player& player = app.GetPlayer();
  player.purse_.researchPoint_[Player::GOLD] = 15;
  app.SystemInt(AppData::SYSSAVEI_PLAY_BONUS_GOLD) = 7;
  game.Open(SubForm::Create(SubForm::TYPE_PLAY_BONUS));
  finish();
  EXPECT_EQ(player.GetGoldPoint(), 22);

  player.EventFlagOn(Player::FLAG_ENDING);
  player.purse_.money_ = 20'000;
  game.Open(CreateMedalShop(false));
  game.Step(5);
  game.DismissTalks();
  // The first key buys a book, 22 - 20 = 2 medals. Two steps up from the first row wrap to the
  // last but one, which costs all 20,000.
  for (const host::Key key : {game.kSelect, host::Key::kUp, host::Key::kUp}) game.Press(key);
  EXPECT_EQ(player.GetGoldPoint(), 2);
  finish();
  EXPECT_EQ(player.GetMoney(), 0);
  EXPECT_FALSE(app.SystemBlock(AppData::SYSSAVEB_SURVIVAL_LV).empty());
  EXPECT_EQ(VelmoService::GetInstance().GetAsyncConnectNum(), 0);
}

INSTANTIATE_TEST_SUITE_P(, WithoutServiceTest, testing::Values(u"", StandInServer::DeadAddress()),
                         [](const auto& info) { return info.index ? "DeadHost" : "NoAddress"; });

}  // namespace
}  // namespace game
