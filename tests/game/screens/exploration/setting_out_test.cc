#include "game/data/enemy.h"
#include "game/data/survival.h"
#include "game/island/trips/departure.h"
#include "game/screens/exploration/openers.h"
#include "game/screens/exploration/setting_out/area_pages.h"
#include "game/ui/surface/game_view.h"
#include "tests/game/support/exploring.h"
#include "tests/game/support/played_island.h"
#include "tests/support/failures.h"

namespace game {
namespace {

using namespace exploring;

const Casket kPurse{Player::CASKET_TYPE_RED, {Loot::MONEY, 70}};
const Casket kBagFromSea{Player::CASKET_TYPE_VOYAGE_BAG, {Loot::MONEY, 5}};

class AreaSelectTest : public SubScreenTest {
 protected:
  static constexpr int kCost = 7;  // with the player and one companion

  AreaSelectTest() {
    FirstArea().cost_ = 5;
    Stock(Player::FOOD) = 10;
  }

  void OpenArea() { Open(CreateAreaSelect(GateOf(FirstArea()))); }
  static Exploration& search() { return player().search_; }
};

TEST_F(AreaSelectTest, SettingOutCostsFoodAndARefusalNothing) {
  Stock(Player::FOOD) = kCost - 1;
  OpenArea();
  Play("s");
  EXPECT_EQ(TopType(), SubForm::TYPE_DIALOG);  // the offer to exchange a medal
  Play("rs");
  ASSERT_EQ(TopType(), SubForm::TYPE_AREA_SELECT);

  Stock(Player::FOOD) = kCost;
  Enemy& companion = *player().party_.enemyBox_.at(0);
  companion.battleHP_ = 0;
  Play("s");
  EXPECT_EQ(player().state_, Player::STATE_NORMAL);
  EXPECT_EQ(Stock(Player::FOOD), kCost);

  companion.battleHP_ = 1;
  ASSERT_TRUE(ClickArea(GameView::ID_DLGSEL, GameView::VALUE_2 | 1));
  Step(3);
  EXPECT_EQ(TopType(), SubForm::TYPE_DEPARTURE_EVENT);
  EXPECT_EQ(Stock(Player::FOOD), 0);
  EXPECT_FALSE(FirstArea().new_);
  EXPECT_TRUE(StepUntil([] { return TopType() == kGameScreen; }, 125));
}

TEST_F(AreaSelectTest, ADepartureThatFailsIsFree) {
  Course& course = CourseOf(FirstArea());
  course.areaIndex_ = -1;
  EXPECT_FALSE(SetOut(player(), course));
  ExpectFailure("setting out");
  EXPECT_EQ(Stock(Player::FOOD), 10);
}

TEST_F(AreaSelectTest, ResumingKeepsTheChestsAndRestartingDropsThemAtTheSamePrice) {
  for (const bool restart : {false, true}) {
    StartGame();
    Stock(Player::FOOD) = 10;
    BeginRun(CourseOf(FirstArea()), {kPurse});
    OpenArea();
    Play(restart ? "srs" : "ss");
    EXPECT_EQ(TopType(), SubForm::TYPE_DEPARTURE_EVENT);
    EXPECT_EQ(search().reserveCasket_.empty(), restart);
    EXPECT_EQ(Stock(Player::FOOD), 10 - kCost);
  }
}

TEST_F(AreaSelectTest, TheChestsOfAnotherCourseAreOnlyGivenUpWithAYes) {
  BeginRun(CourseOf(app().areaList_[1]), {kPurse, kBagFromSea});
  OpenArea();
  Play("ss");
  EXPECT_EQ(TopType(), SubForm::TYPE_AREA_SELECT);
  EXPECT_EQ(search().reserveCasket_.size(), 2U);
  EXPECT_EQ(Stock(Player::FOOD), 10);
  Play("sls");
  ASSERT_EQ(search().reserveCasket_.size(), 1U);
  EXPECT_EQ(search().reserveCasket_[0].type, kBagFromSea.type);
  EXPECT_EQ(search().searchAreaIndex_, CourseOf(FirstArea()).id_);
}

TEST_F(AreaSelectTest, ARunIsOnlyGivenUpForARestartWhenThePartySetsOut) {
  FirstArea().course_ = {0, 1};
  app().courseList_[0].hide_ = app().courseList_[1].hide_ = false;
  BeginRun(app().courseList_[0], {kPurse, kBagFromSea});
  OpenArea();
  Play("srsb");
  EXPECT_EQ(TopType(), kGameScreen);
  EXPECT_EQ(search().reserveCasket_.size(), 2U);
  EXPECT_EQ(search().searchAreaIndex_, 0);

  OpenArea();
  Play("srsds");
  EXPECT_EQ(TopType(), SubForm::TYPE_DEPARTURE_EVENT);
  EXPECT_EQ(search().reserveCasket_.size(), 1U);
  EXPECT_EQ(search().searchAreaIndex_, 1);
}

TEST_F(AreaSelectTest, OfSeveralCoursesTheChosenOneIsTakenAndWithNoneItCloses) {
  FirstArea().course_ = {0, 1};
  app().courseList_[0].hide_ = app().courseList_[1].hide_ = true;
  OpenArea();
  EXPECT_EQ(TopType(), kGameScreen);

  app().courseList_[0].hide_ = app().courseList_[1].hide_ = false;
  OpenArea();
  Play("sb");
  EXPECT_EQ(TopType(), kGameScreen);
  OpenArea();
  Play("sds");
  EXPECT_EQ(search().searchAreaIndex_, 1);
}

TEST_F(AreaSelectTest, ARunUnderWayBarsOtherAreasAndCanBeBrokenOff) {
  ASSERT_TRUE(SetOut(player(), CourseOf(FirstArea())));
  ASSERT_TRUE(StepUntil([] { return player().state_ == Player::STATE_SEARCH; }));
  Open(CreateAreaSelect(GateOf(app().areaList_[1])));
  EXPECT_EQ(TopType(), SubForm::TYPE_DIALOG);
  Play("s");
  EXPECT_EQ(TopType(), kGameScreen);
  OpenArea();
  Look("area_under_way");
  Play("sls");
  EXPECT_TRUE(StepUntil([] { return player().state_ == Player::STATE_NORMAL; }, 200));
  ASSERT_TRUE(search().searchCourse_);
  EXPECT_FALSE(search().searchCourse_->perfect_);
}

TEST_F(AreaSelectTest, ARunThatHasReachedItsGoalIsNotBrokenOffAnyMore) {
  ASSERT_TRUE(SetOut(player(), CourseOf(FirstArea())));
  ASSERT_TRUE(StepUntil([] { return player().state_ == Player::STATE_SEARCH; }));
  search().searchCourse_->script_.Clear();
  search().searchCourse_->AddCommandEventAllClear();
  ASSERT_TRUE(StepUntil([] { return TopType() == SubForm::TYPE_SEARCH_END; }, 300));
  ASSERT_TRUE(SelectUntil(kGameScreen));
  ASSERT_EQ(player().state_, Player::STATE_SEARCH);
  OpenArea();
  Play("s");
  EXPECT_EQ(TopType(), SubForm::TYPE_AREA_SELECT);
}

TEST_F(AreaSelectTest, TheVehicleWindowAnswersWithAPlaceAndHasNoWayBack) {
  const Survival* tool = &app().survivalList_[0];
  const SubFormPtr window = Open(CreateVehicleSelect(u"How?", {tool, tool, tool}));
  Play("bls");
  EXPECT_EQ(window->result_, 2);
}

TEST(AdviceTest, TheClientGrowsGloomierAsThePartyFallsBehind) {
  const std::pair<int, int> kCases[] = {
      {5, AppData::BALLOON_RAKUSYOU},   {0, AppData::BALLOON_YAYA_KANTAN},
      {-1, AppData::BALLOON_OSORERUNA}, {-3, AppData::BALLOON_IKERUYO},
      {-7, AppData::BALLOON_MUZUKASII}, {-8, AppData::BALLOON_GANBATTE}};
  for (const auto& [lead, balloon] : kCases) EXPECT_EQ(GetAdviceBalloon(20 + lead, 20), balloon);
}

TEST(FirstExplorationTest, LeadsFromTheMapThroughTheCourseToTheClearedArea) {
  PlayedIsland game;
  game.StartNewGame();
  ASSERT_TRUE(game.PlayUntil([] { return !FirstArea().hide_; }));
  Course& course = CourseOf(FirstArea());
  course.fixEvent_.clear();  // no fights
  course.randomEvent_.clear();
  course.surpriseEnemy_ = 0;

  game.PointAt(GateOf(FirstArea()).GetCell());
  game.Press(game.kSelect);
  game.Play(10);
  ASSERT_TRUE(game.Shows(SubForm::TYPE_AREA_SELECT));
  game.Press(game.kSelect);
  game.WaitFor(SubForm::TYPE_DEPARTURE_EVENT);
  ASSERT_TRUE(game.PlayUntil([&] { return game.Shows(SubForm::TYPE_SEARCH_END); }));
  ASSERT_TRUE(game.PlayUntil([&] { return game.Top()->GetRightSoftLabel() == u"戻る"; }));
  game.Press(game.kSelect);
  ASSERT_TRUE(game.PlayUntil([] { return FirstArea().searchEnd_; }));

  EXPECT_EQ(course.clearNum_, 1);
  EXPECT_TRUE(FirstArea().perfect_);
  EXPECT_GT(FirstArea().GetIsLand().achieveNow_, 0);
  EXPECT_TRUE(game.PlayUntil([&] {
    return game.ShowsForm(AppData::FORMID_GAME) && !AppData::GetPlayer().search_.searchCourse_;
  }));
}

}  // namespace
}  // namespace game
