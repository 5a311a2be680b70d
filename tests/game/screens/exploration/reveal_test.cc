#include "framework/resources/resource_manager.h"
#include "game/data/world_chip_model.h"
#include "game/numbers/events.h"
#include "game/numbers/world_animations.h"
#include "game/screens/exploration/openers.h"
#include "game/screens/main/game_form.h"
#include "tests/game/support/exploring.h"
#include "tests/game/support/played_island.h"
#include "tests/game/support/snapshot.h"

namespace game {
namespace {

using namespace exploring;

class RevealTest : public SubScreenTest {
 protected:
  /// Without a key.
  void PlayToEnd(SubFormPtr animation) {
    Open(std::move(animation));
    EXPECT_TRUE(StepUntil([] { return TopType() == kGameScreen; }, 600));
  }

  static void ShortenSmoke() {
    auto& effects = app().resEffect_->seb;
    std::swap(effects.at(anim::effect::REVEAL_SMOKE), effects.at(anim::effect::HEART));
  }

  static MapCamera& camera() { return GameForm::Current().Camera(); }
};

TEST_F(RevealTest, AnAreaOfAnyShapeAppearsAndIsClearedAndTheZoomComesBack) {
  using Keeps = bool (*)(Cell fromGate);
  const Keeps kShapes[] = {[](Cell) { return true; }, [](Cell at) { return at == Cell{}; },
                           [](Cell at) { return at.x % 2 == 0 && at.y % 2 == 0; },
                           [](Cell) { return false; }};
  for (const Keeps& keeps : kShapes) {
    SCOPED_TRACE(&keeps - kShapes);
    StartGame();
    Area& area = FirstArea();
    const Cell gate = GateOf(area).GetCell();
    auto& chips = player().GetHomeMap().mapchips_;
    for (MapChip& chip : chips) {
      if (chip.areaID_ != area.id_ || keeps(chip.GetCell() - gate)) continue;
      chip.areaID_ = -1;
      chip.areaParent_ = false;
    }
    area.hide_ = area.break_ = true;
    player().UpdataMapInfo();
    camera().SetScale(150);

    PlayToEnd(CreateFindArea(area));
    EXPECT_TRUE(!area.hide_ && area.drawObject_ && !area.searchEnd_);
    PlayToEnd(CreateBreakArea(area));
    EXPECT_TRUE(area.searchEnd_ && area.forceBreak_);
    EXPECT_TRUE(std::ranges::none_of(chips, &MapChip::lifted_));
    EXPECT_EQ(camera().scale_, 150);
  }
}

TEST_F(RevealTest, AnAreaAbroadIsShownOnABorrowedMapEvenWithShortSmoke) {
  ShortenSmoke();
  Area& area = app().areaList_[Neighbour().area_.at(0)];
  area.hide_ = true;
  area.eventObj_ = {{Area::Figure::CHEST}, {Area::Figure::MONSTER, 20, 0, 1}};
  Open(CreateFindArea(area));
  Step(30);
  EXPECT_EQ(player().GetCurrentMap().id_, Neighbour().id_);
  EXPECT_TRUE(StepUntil([] { return TopType() == kGameScreen; }, 600));
  Step();
  EXPECT_FALSE(area.hide_);
  EXPECT_EQ(player().currentMapIndex_, Player::MAP_HOME);
  EXPECT_EQ(player().GetMap(Player::MAP_TMP), nullptr);

  Open(CreateFindArea(area));
  EXPECT_EQ(TopType(), kGameScreen) << "it is open already";
}

TEST_F(RevealTest, ARouteOfAnyLengthOpens) {
  for (const size_t most : {1000U, 1U, 0U}) {
    for (const OpenRoadType type : {OPEN_ROAD_TYPE_CAR, OPEN_ROAD_TYPE_TRAIN}) {
      SCOPED_TRACE(testing::Message() << most << " cells of type " << type);
      const bool car = type == OPEN_ROAD_TYPE_CAR;
      StartGame();
      const WorldChips route = app().worldMap_->GetRoadChip(car);
      for (size_t i = most; i < route.size(); ++i) route[i]->modelId_ = WorldChipModel::SEA_INDEX;
      PlayToEnd(CreateOpenRoad(type, 0, car ? 1 : 2));
      EXPECT_EQ(player().CheckEventFlag(Player::FLAG_ROAD_OK), car);
      EXPECT_EQ(player().CheckEventFlag(Player::FLAG_RAIL_ROAD_OK), !car);
      EXPECT_TRUE(app().CheckEvent(car ? EV_CAR_ROAD_OPEN_OK : EV_TRAIN_ROAD_OPEN_OK));
      if (most > 1) {
        EXPECT_EQ(player().tourVehicle_.size(), 1U);
      }
    }
  }
}

TEST_F(RevealTest, ARisenIslandLiesWhereTheChartHasItEvenWithShortSmoke) {
  ShortenSmoke();
  Island& island = Neighbour();
  island.hide_ = false;
  island.hideSea_ = true;
  PlayToEnd(CreateFindIsland(LabelOf(island)));
  EXPECT_FALSE(island.hideSea_);
  EXPECT_EQ(camera().mode_, GameForm::MODE_MAP);
  for (const WorldChip* chip : app().worldMap_->GetIslandGroup(island.id_)) {
    EXPECT_EQ(chip->GetCenter(), WorldChip(chip->GetCell()).GetCenter());
    EXPECT_EQ(chip->drawY_, WorldChip(chip->GetCell()).drawY_);
    EXPECT_FALSE(chip->clip_);
  }
}

TEST_F(RevealTest, NewLandComesInTheColoursOfTheHour) {
  SetClock(23);
  Area& area = FirstArea();
  const Cell gate = GateOf(area).GetCell();
  area.hide_ = true;
  player().UpdataMapInfo();
  const auto gateShows = [&] {
    const Pixel at = camera().MapToScreen(Map::GetCellCenter(gate));
    return Brightness(Snapshot().MeanOf({at.x - 12, at.y - 6, 24, 10}));
  };
  const auto& fog = player().GetHomeMap().fog_;
  const auto hasLanded = [&] {
    return !fog.empty() && std::ranges::all_of(fog, [](auto& piece) { return piece.drop == 0; });
  };
  const auto hasLifted = [&] { return GateOf(area).lifted_ == 255; };
  const auto play = [&](SubFormPtr animation, const auto& moment, const std::string& name) {
    Open(std::move(animation));
    Step(85);
    ASSERT_TRUE(StepUntil(moment, 200));
    Look(name);
    const int during = gateShows();
    ASSERT_TRUE(StepUntil([] { return TopType() == kGameScreen; }, 600));
    EXPECT_NEAR(during, gateShows(), 45) << name;
    Look(name + "_afterwards");
  };
  play(CreateFindArea(area), hasLanded, "fog_comes");
  play(CreateBreakArea(area), hasLifted, "fog_lifts");
}

TEST_F(RevealTest, TheHorizonMovesOnGentlyWithNewLand) {
  Area& area = FirstArea();
  area.hide_ = true;
  player().UpdataMapInfo();
  const Map& home = player().GetHomeMap();
  const int before = home.bbox_.Y;
  Open(CreateFindArea(area));
  for (int frame = 0, last = before; area.hide_ && frame < 600; ++frame) {
    Step();
    const int horizon = home.horizon_.value_or(home.bbox_.Y);
    ASSERT_LE(std::abs(horizon - last), 4);
    last = horizon;
  }
  EXPECT_LT(home.bbox_.Y, before);
  EXPECT_FALSE(home.horizon_);
}

TEST_F(RevealTest, AnAreaIsClearedOnceItsFogHasLiftedOffWhoeverWaitsThere) {
  Area& wood = app().areaList_[1];
  ASSERT_NE(wood.clearFindChar_, -1);
  const MapChip& gate = GateOf(wood);
  const auto& waiting = player().GetHomeMap().castaway_;
  SetClock(23);
  Open(CreateBreakArea(wood));
  ASSERT_TRUE(StepUntil([&] { return gate.lifted_ > 0; }, 200));
  for (; gate.lifted_ > 0; Step()) {
    EXPECT_TRUE(waiting);
    EXPECT_FALSE(wood.searchEnd_);
    if (gate.lifted_ == 255) Look("castaway");
  }
  EXPECT_FALSE(waiting);
  EXPECT_TRUE(wood.searchEnd_);
}

TEST_F(RevealTest, TheSeaCoversWhatOfAnIslandHasNotRisenYet) {
  Island& island = Neighbour();
  island.hide_ = false;
  island.hideSea_ = true;
  player().UpdataMapInfo();
  const WorldChips chips = app().worldMap_->GetIslandGroup(island.id_);
  Open(CreateFindIsland(LabelOf(island)));
  ASSERT_TRUE(StepUntil([&] { return chips[0]->clip_.has_value(); }));
  const Rect shore = *chips[0]->clip_;
  const Pixel corner = camera().GetViewOffset() + Pixel{shore.X, shore.Bottom() + 1};
  const Rect below(corner.x, corner.y, shore.Width, 30);
  const host::Rgba sea = Snapshot().MeanOf(below);
  const auto expectSea = [&](const std::string& moment) {
    const host::Rgba shown = Snapshot().MeanOf(below);
    EXPECT_NEAR(Brightness(shown), Brightness(sea), 6) << moment;
    Look(moment);
  };
  Step(35);
  expectSea("sea_parts");
  ASSERT_TRUE(StepUntil([&] { return !island.hideSea_; }));
  Step(20);
  expectSea("island_rises");
}

TEST_F(RevealTest, BeachesKeepTheirSurfWhileAnIslandAppears) {
  Island& island = Neighbour();
  island.hide_ = false;
  island.hideSea_ = true;
  player().UpdataMapInfo();
  const WorldChip& home = LabelOf(player().GetHomeIsland());
  const auto lookAtShore = [&] {
    const Pixel corner = camera().GetViewOffset() + Pixel{home.drawX_ - 10, home.drawY_ + 10};
    const Snapshot screen;
    std::vector<int> shore;
    for (int y = 0; y < 30; ++y) {
      for (int x = 0; x < 60; ++x) shore.push_back(Brightness(screen.At(corner + Pixel{x, y})));
    }
    return shore;
  };
  Open(CreateFindIsland(LabelOf(island)));
  ASSERT_TRUE(StepUntil([&] { return !island.hideSea_ && !LabelOf(island).clip_; }));
  const std::vector<int> during = lookAtShore();
  ASSERT_TRUE(StepUntil([] { return TopType() == kGameScreen; }, 600));
  const std::vector<int> after = lookAtShore();
  int changed = 0;
  for (size_t i = 0; i < after.size(); ++i) changed += after[i] != during[i];
  EXPECT_LT(changed, 100) << "of 1800; surf alone is 300";
}

TEST_F(RevealTest, TheCameraGlidesToItsGoalAlsoFromTheWorldMap) {
  const Pixel goal = player().GetCursor() + Pixel{60, 30};
  const auto expectAt = [](Pixel place) {
    EXPECT_NEAR(player().GetCursor().x, place.x, 1);
    EXPECT_NEAR(player().GetCursor().y, place.y, 1);
  };
  PlayToEnd(CreateMoveCamera(goal.x, goal.y, 20));
  expectAt(goal);
  GameForm::Current().ChangeState(GameForm::STATE_MAP);
  PlayToEnd(CreateMoveCamera(goal.x - 90, goal.y));
  EXPECT_EQ(camera().mode_, GameForm::MODE_MAIN);
  expectAt(goal - Pixel{90, 0});
}

}  // namespace
}  // namespace game
