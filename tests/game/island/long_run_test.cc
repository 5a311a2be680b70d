#include "framework/graphics/graphics.h"
#include "framework/resources/image/image.h"
#include "game/data/area.h"
#include "game/data/course.h"
#include "game/data/enemy.h"
#include "game/data/island.h"
#include "game/data/search_event.h"
#include "game/data/survival.h"
#include "game/data/vehicle_model.h"
#include "game/island/building.h"
#include "tests/game/support/small_world.h"
#include "tests/support/allocations.h"

namespace game {
namespace {

using enum HumanScript::Opcode;

class LongRunTest : public SmallWorldTest {
 protected:
  /// Something of everything that people do, and every port served.
  void Populate() {
    for (const Cell plot : {Cell{4, 5}, Cell{3, 4}, Cell{9, 5}}) Put(plot, small::kField);
    for (const Cell plot : {Cell{4, 6}, Cell{7, 8}, Cell{2, 9}}) Put(plot, small::kShop);
    Put({5, 8}, small::kInn);
    Put({6, 2}, small::kHeliport);
    Put({9, 6}, small::kDen);
    Put({9, 7}, small::kDojo);
    BeginBuilding({7, 3}, small::kPark);
    player().masterList_.push_back({.lv = 5, .homeX = 9, .homeY = 7});
    player().AddMapResident(small::kTourist);
    Human& hurt = AddMonster(0);
    hurt.moveHP_ = hurt.enemyModel_->battleHP_ = 1;
    AddMonster();
    Own(Survival::TYPE_DIG).lvData_[0].lifeMax_ = 1;
    app.survivalList_[Survival::TYPE_DIG].life_ = 0;
    for (int way = VehicleModel::MOVE_TYPE_SEA; way <= VehicleModel::MOVE_TYPE_SKY; ++way)
      ServePort(way);
  }

  /// Plays so many ticks twice from here, the second time with a save and a load after every tick
  /// that has opened no window.
  void ExpectSavesToChangeNothing(int ticks) {
    const Bytes start = app.WriteGame();
    const auto play = [&](bool interrupted) {
      Load(start);
      AppData::Randomize(7);
      for (int tick = 0; tick < ticks; ++tick) {
        screens.calls.clear();
        Tick();
        if (interrupted && Opened().empty()) SaveAndLoad();
      }
      return app.WriteGame();
    };
    EXPECT_TRUE(play(true) == play(false));
  }

  /// The commands that were at the head of somebody's queue while it was drawn.
  std::set<int> DrawAll(int ticks) {
    const std::shared_ptr<Image> picture =
        Image::CreateImage(64, 64, Image::Format::ARGB32, Image::Filter::Point);
    const auto g = picture->GetGraphics();
    std::set<int> drawn;
    for (; ticks > 0; --ticks) {
      Tick();
      for (const auto& people : app.humans_) {
        for (const auto& person : people) {
          person->Draw(*g, 32, 48);
          person->DrawOpt(*g, 32 - person->drawX_, 48 - person->drawY_);
          drawn.insert(person->script_.HeadOpcode());
        }
      }
    }
    return drawn;
  }
};

TEST_F(LongRunTest, NobodyHangsInAYear) {
  Populate();
  app.islandList_[small::kNeighbourIsland].defGuestNum_ = {1, 3};
  Course& course = app.courseList_[small::kCourse];
  course.eventNum_ = {3, 3};
  app.searchEventList_[0].showObj_ = {{.type = SearchEvent::SHOW_OBJ_ROCK}};
  app.searchEventList_[0].trueScript_ = {{SearchEvent::EVENT_TYPE_DETOUR}};
  HangWatch watch;
  for (int tick = 0; tick < 12 * HangWatch::kMonth; ++tick) {
    if (tick % 5000 == 2500) player().GoSearchArea(course);
    // Now and then something is torn down or built under people's feet.
    if (tick % 1500 == 0) BeginBuilding({7, 8}, tick % 3000 == 0 ? small::kInn : small::kShop);
    Tick();
    watch.Look();
  }
  EXPECT_THAT(watch.Hanging(), testing::IsEmpty());
  EXPECT_GT(player().statistics_.allGuestVisitNum_, 200);
  EXPECT_THAT(Opened(), testing::Contains("SearchEnd"));
  EXPECT_LT(app.humans_[Human::TYPE_GUEST].size(), 40u);
}

TEST_F(LongRunTest, TheWatchNamesWhoWaitsForAShipThatNeverComes) {
  AddGuest(0);
  HangWatch watch;
  for (int tick = 0; tick < HangWatch::kMonth + 10; ++tick) {
    Tick();
    watch.Look();
  }
  EXPECT_THAT(watch.Hanging(), testing::ElementsAre(testing::EndsWith("hangs at 201")));
}

TEST_F(LongRunTest, LifeOnTheIslandCanBeSavedAtAnyTick) {
  Populate();
  ExpectSavesToChangeNothing(1500);
  EXPECT_GT(player().GetMoney(), 50);
  EXPECT_THAT(Home().buildPos_, testing::IsEmpty());
}

TEST_F(LongRunTest, EveryVoyageCanBeSavedAtAnyTick) {
  for (const int tool :
       {Survival::TYPE_MOVE_SEA, Survival::TYPE_MOVE_SKY, Survival::TYPE_VELMO_MAN}) {
    StartGame();
    Own(tool);
    AddMonster(0);
    player().GoSearchMap(small::kNeighbourIsland);
    ExpectSavesToChangeNothing(700);
    EXPECT_EQ(Hero().state_, Human::STATE_SEARCH_ISLAND) << tool;
  }
}

TEST_F(LongRunTest, WalkingWorkingAndWaitingAllocateNothing) {
  Put(kHeroHouse + Cell{0, 1}, small::kField);
  Put({2, 3}, small::kShop);
  const Human& walker = AddGuest(1);
  const Human& waiter = AddGuest(0);
  ASSERT_TRUE(RunUntil([&] { return Hero().script_.HeadOpcode() == SCR_WORK; }));
  const int before = CountAllocations();
  Tick(30);
  EXPECT_EQ(CountAllocations(), before);
  EXPECT_EQ(Hero().script_.HeadOpcode(), SCR_WORK);
  EXPECT_EQ(walker.script_.HeadOpcode(), SCR_MOVE);
  EXPECT_EQ(waiter.script_.HeadOpcode(), SCR_VISIT_QUEUE_WAIT);
}

TEST_F(LongRunTest, DrawingAllThatPeopleDoLeavesTheGameAsItIs) {
  Populate();
  // The gauge of its treatment has nothing to divide by.
  app.humans_[Human::TYPE_ENEMY][0]->enemyModel_->defParam_[Enemy::PARAM_MP_MAX] = 0;
  const Bytes start = app.WriteGame();
  Load(start);
  AppData::Randomize(7);
  EXPECT_THAT(
      DrawAll(2500),
      testing::IsSupersetOf({SCR_FIND_HARVEST_ICON, SCR_PLACE_ANIME, SCR_HARVEST, SCR_CARRY_HARVEST,
                             SCR_BUILD, SCR_ENEMY_REST_HEAL, SCR_REPAIR_SURVIVAL, SCR_DOJO}));
  const Bytes drawn = app.WriteGame();
  Load(start);
  AppData::Randomize(7);
  Tick(2500);
  EXPECT_TRUE(app.WriteGame() == drawn);
}

}  // namespace
}  // namespace game
