/*
 * Steps the exploration of a small course tick by tick and checks its events, loot, meals, battles
 * and saves. A test plans scenes, which become fixed events of the course, starts a run that the
 * player object owns, and steps it until a condition holds. Screens are not opened but recorded as
 * calls, and these are what the tests count to learn of battles and questions. The run has to
 * exist before the helpers that step it are used.
 */
#include "game/world/search/search_course.h"

#include "game/data/area.h"
#include "game/data/battle/group.h"
#include "game/data/course.h"
#include "game/data/enemy.h"
#include "game/data/island.h"
#include "game/data/survival.h"
#include "game/numbers/events.h"
#include "tests/game/support/short_battle.h"
#include "tests/game/support/small_world.h"
#include "tests/game/support/stored_bytes.h"
#include "tests/support/allocations.h"
#include "tests/support/failures.h"

namespace game {
namespace {

using E = SearchEvent;
using testing::Contains;
using testing::ElementsAre;

/// One thing on the course, and what the explorer does there.
struct Scene {
  int object;
  Script script;
  int dx = 0;
};

// Chances of 100 and ranges with equal ends leave nothing to luck: this row gives exactly 4 wood.
constexpr LootRow kWood{
    .chance = 100, .kind = Loot::POINT, .index = Player::WOOD, .amount = {4, 4}};
constexpr LootRow kMoney{.chance = 100, .kind = Loot::MONEY, .index = 50};
constexpr LootRow kMonster{.chance = 100, .kind = Loot::ENEMY, .index = 0};

class SearchCourseTest : public SmallWorldTest {
 protected:
  SearchCourseTest() {
    // Event 0 is the filler that is put between planned events. It shows nothing, so it leaves no
    // trace in the results.
    app.searchEventList_[0].showObj_ = {{.type = E::SHOW_NONE}};
    app.groupList_[0].data_ = {{.monster = small::kWaterBeast, .count = {1, 1}}};
    course.battleGroup_ = {{.group = 0, .chance = 100}};
    course.getPoint_ = {{.chance = 100, .kind = Player::WOOD, .amount = {4, 4}}};
    course.searchLength_ = 200;
  }

  int AddEvent(const Scene& scene) {
    SearchEvent event;
    // The next free number is the size of the list, so earlier events keep their ids.
    event.id_ = app.searchEventList_.size();
    event.showObj_ = {{.type = scene.object, .dx = scene.dx}};
    event.trueScript_ = scene.script;
    return app.searchEventList_.Put(event.id_, event).id_;
  }
  void Plan(const std::vector<Scene>& scenes) {
    course.fixEvent_.clear();
    for (const Scene& scene : scenes) {
      // The size before the insertion is the entry's first number, which keeps the scenes in the
      // order given.
      course.fixEvent_.push_back({static_cast<int>(course.fixEvent_.size()), AddEvent(scene), 0});
    }
  }
  void SetLoot(const LootRow& row) {
    // With the same row in the four tables, a scene's result depends on how a thing is opened and
    // not on which table is rolled.
    course.getRock_ = course.getWood_ = course.getGrass_ = course.getCasket_ = {row};
  }

  /// The test steps the run itself, so that it is still there when it has ended.
  void Start() {
    player().search_.searchCourse_ = std::make_unique<SearchCourse>(course);
    // Chests and calls of an earlier run are dropped, so a test that starts several runs counts
    // each of them by itself.
    player().search_.reserveCasket_.clear();
    screens.calls.clear();
    run().StartSearch();
  }
  // Looked up anew on each call, because loading a save replaces the run and would leave a kept
  // reference dangling.
  static SearchCourse& run() { return *player().search_.searchCourse_; }
  static bool Step() {
    const bool ended = run().ProSearch();
    // Windows that the step opened are closed at once, so none of them is left for the next tick.
    AppData::RemoveAllSubForms();
    return ended;
  }
  static bool StepUntil(const std::function<bool()>& condition) {
    // The condition is asked before the first step, so one that already holds costs no tick. After
    // 5000 ticks the answer is false.
    for (int tick = 0; tick < 5000 && !condition(); ++tick) Step();
    return condition();
  }
  // Also true for a run that was only suspended, since that is inactive too.
  static bool StepToTheEnd() {
    return StepUntil([] { return !run().IsActive(); });
  }
  bool Explore(const std::vector<Scene>& scenes) {
    Plan(scenes);
    Start();
    // Events left over tell a suspended run from one that reached its goal.
    return StepToTheEnd() && !run().HasEventsLeft();
  }

  static int Wood() { return player().GetResearchPoint(Player::WOOD); }
  static const std::vector<Casket>& Chests() { return player().search_.reserveCasket_; }
  int64_t Battles() const {
    return std::ranges::count_if(screens.calls,
                                 [](const auto& call) { return call.starts_with("StartBattle"); });
  }
  std::vector<std::pair<int, int>> EventsAndPlaces() {
    Start();
    std::vector<std::pair<int, int>> events;
    // Reads the events still ahead right after the start, before a step can use one up.
    for (const CourseEvent& event : run().events_.ahead_)
      events.emplace_back(event.id, event.objects[0].x);
    return events;
  }

  Course& course = app.courseList_[small::kCourse];
  Area& area = app.areaList_[0];
};

TEST_F(SearchCourseTest, EventsAreSpreadEvenlyWithAFillerAfterEachGroup) {
  using Events = std::vector<std::pair<int, int>>;
  const int rolled = AddEvent({E::SHOW_OBJ_ROCK, {}}), fixed = AddEvent({E::SHOW_OBJ_WOOD, {}});
  course.searchLength_ = 480;
  course.eventNum_ = {3, 3};
  course.eventInterval_ = {1, 1};
  course.randomEvent_ = {{50, -1, 0}, {100, rolled, 0}};
  // Three places share a length of 480, the last of them at its very end. Groups hold one event,
  // so the filler 0 follows the first rolled one, and the entry with id -1 adds nothing.
  EXPECT_EQ(EventsAndPlaces(), (Events{{rolled, 158}, {0, 316}, {rolled, 480}}));
  course.fixEvent_ = {{50, fixed, 0}};
  // The fixed event takes the middle place, and the filler moves behind it.
  EXPECT_EQ(EventsAndPlaces(), (Events{{rolled, 158}, {fixed, 316}, {0, 480}}));

  app.searchEventList_[fixed].oneLimit_ = true;
  app.searchEventList_[fixed].exeNum_ = 1;
  // The fixed event may run once and has done so, and the rolled one asks for a level above the
  // area's. Fillers take over, so the number of places stays at three.
  course.randomEvent_ = {{100, rolled, area.lv_ + 1}};
  EXPECT_EQ(EventsAndPlaces(), (Events{{0, 158}, {0, 316}, {0, 480}}));
}

TEST_F(SearchCourseTest, ACourseWalkedToItsEndClearsItsArea) {
  ASSERT_TRUE(
      Explore({{E::SHOW_OBJ_ROCK, {{E::EVENT_TYPE_IGNORE}}},
               {E::SHOW_CAUGHT, {{E::EVENT_TYPE_CHAR_FREE}, {E::EVENT_TYPE_CHAR_TALK, 1, 7}}},
               {E::SHOW_OBJ_WOOD, {{E::EVENT_TYPE_DETOUR}}}}));
  // The list has to match completely, so this also proves that no battle and no further window
  // came up.
  EXPECT_THAT(screens.calls,
              ElementsAre("MakeTalk(7, 4, 1, \"\")", "MakeSearchEnd()", "MakeBreakArea()"));
  EXPECT_EQ(run().GetSearchRatio(), 100);
  EXPECT_EQ(app.searchEventList_[2].exeNum_, 1);
}

TEST_F(SearchCourseTest, EveryWayOfFindingGivesPointsAChestOrABattle) {
  constexpr auto kWooden = Casket::CASKET_TYPE_WOOD, kRed = Casket::CASKET_TYPE_RED;
  const Scene rock{E::SHOW_OBJ_ROCK, {{E::EVENT_TYPE_HAMMER}}},
      tree{E::SHOW_OBJ_WOOD, {{E::EVENT_TYPE_HATCHET}}},
      grass{E::SHOW_OBJ_GRASS, {{E::EVENT_TYPE_GRASS}}},
      buried{E::SHOW_OBJ_BURIED, {{E::EVENT_TYPE_SHOVEL}}},
      chest{E::SHOW_CASKET, {{E::EVENT_TYPE_CASKET}}};
  // Each row gives a scene, what the loot tables hold, and the wood, chests and battles that must
  // come of it. Where a script names its own reward or battle, the tables hold something else, so
  // a roll on them would show up as a wrong result.
  const struct {
    Scene scene;
    LootRow loot;
    int wood;
    std::vector<Casket::Type> chests;
    int battles;
  } cases[] = {
      {rock, kWood, 4, {}, 0},
      {tree, kMoney, 0, {kWooden}, 0},
      {grass, kMonster, 0, {}, 1},
      {buried, kWood, 0, {kWooden}, 0},
      {buried, kMonster, 0, {}, 1},
      {chest, kMoney, 0, {kRed}, 0},
      {chest, kMonster, 0, {}, 1},
      {{E::SHOW_WOOD_CASKET, {{E::EVENT_TYPE_EX_CASKET, Loot::MONEY, 9}}},
       kMonster,
       0,
       {kWooden},
       0},
      {{E::SHOW_NONE, {{E::EVENT_TYPE_RESERVE_CASKET, Loot::MONEY, 9}}}, kMonster, 0, {kRed}, 0},
      {{E::SHOW_OBJ_NAZO_ICON, {{E::EVENT_TYPE_GET_POINT}}}, kMonster, 4, {}, 0},
      {{E::SHOW_OBJ_NAZO_ICON, {{E::EVENT_TYPE_SEARCH_BATTLE}}}, kWood, 0, {}, 1},
      {{E::SHOW_NONE, {{E::EVENT_TYPE_BATTLE}}}, kWood, 0, {}, 1},
  };
  for (const auto& expected : cases) {
    SCOPED_TRACE(&expected - cases);
    // Wood adds up over the cases, so only the difference counts.
    const int wood = Wood();
    SetLoot(expected.loot);
    Plan({expected.scene});
    Start();
    // A battle takes the effects with it when it ends.
    ASSERT_TRUE(StepUntil([&] { return Battles() > 0 || run().GetSearchRatio() == 100; }));
    run().ClearEffect();
    ASSERT_TRUE(StepToTheEnd());
    std::vector<Casket::Type> chests;
    for (const Casket& kept : Chests()) chests.push_back(kept.type);
    EXPECT_EQ(Wood() - wood, expected.wood);
    EXPECT_EQ(chests, expected.chests);
    EXPECT_EQ(Battles(), expected.battles);
  }
}

TEST_F(SearchCourseTest, AChestOrARestingPlaceThatLiesBehindHimStillCounts) {
  Enemy& hurt = *AddMonster(0).enemyModel_;
  Enemy& down = *AddMonster(1).enemyModel_;
  hurt.battleHP_ = hurt.battleMP_ = 1;
  down.battleHP_ = 0;
  SetLoot(kMoney);
  // In both scripts he first leaves or passes the thing, and the command that uses it comes
  // afterwards.
  ASSERT_TRUE(Explore({{E::SHOW_CASKET, {{E::EVENT_TYPE_DETOUR}, {E::EVENT_TYPE_CASKET}}},
                       {E::SHOW_HEAL_SPOT, {{E::EVENT_TYPE_IGNORE}, {E::EVENT_TYPE_SLEEP}}}}));
  EXPECT_EQ(Chests().size(), 1u);
  // The rest gives 5 life and 1 magic to the one with 1 of each, but does not raise the one at 0.
  EXPECT_EQ(hurt.battleHP_, 6);
  EXPECT_EQ(hurt.battleMP_, 2);
  EXPECT_EQ(down.battleHP_, 0);
}

TEST_F(SearchCourseTest, WhoIsSentHomeAgainAndAgainFromOneDetourStillReachesTheGoal) {
  Plan(
      {{E::SHOW_OBJ_ROCK, {{E::EVENT_TYPE_DETOUR}}}, {E::SHOW_OBJ_WOOD, {{E::EVENT_TYPE_IGNORE}}}});
  Start();
  for (int time = 0; time < 15; ++time) {
    // A script that is not empty means that the detour has begun, and 30 further on he is still
    // busy with it when the run is suspended.
    ASSERT_TRUE(StepUntil([] { return !run().script_.empty(); }));
    const float start = run().explorer_.x;
    ASSERT_TRUE(StepUntil([&] { return run().explorer_.x > start + 30; }));
    run().Suspend(/*force=*/false);
    run().ReStart();
  }
  // A restart puts him back a little, so this fails if the repeated interruptions trap him at the
  // rock.
  EXPECT_TRUE(StepUntil([] { return run().GetSearchRatio() == 100; }));
}

TEST_F(SearchCourseTest, AMealCostsFoodAndFillsByThePot) {
  // The course is long enough for him to grow hungry twice.
  course.searchLength_ = 2000;
  Plan({{E::SHOW_NONE, {}}});
  AddMonster(0).enemyModel_->Lv_ = 16;
  Start();
  const int food = Food();
  ASSERT_TRUE(StepUntil([&] { return Food() < food; }));
  EXPECT_EQ(Food(), food - 3);
  // The first meal is eaten without a pot and fills him to 90 for 3 food.
  EXPECT_EQ(run().explorer_.stomach, 90);

  Survival::LvData& level = app.survivalList_[Survival::TYPE_EAT].lvData_[0];
  // Equal ends fix the effect at 80, and a life of 1 lets the pot break at its first use.
  level.searchEffect_ = {80, 80};
  level.lifeMax_ = 1;
  const Survival& pot = Own(Survival::TYPE_EAT);
  ASSERT_TRUE(StepUntil([&] { return Food() < food - 3; }));
  // With the pot the same 3 food fill him to 240, which is 3 times 80.
  EXPECT_EQ(run().explorer_.stomach, 240);
  EXPECT_TRUE(pot.break_);
  EXPECT_EQ(app.GetPopupCount(), 1);
}

TEST_F(SearchCourseTest, WithoutFoodTheRunIsSuspendedAndLaterGoesOnALittleFurtherBack) {
  course.searchLength_ = 600;
  player().AddResearchPoint(Player::RESEARCH_ADD_OTHER, Player::FOOD, -Food());
  // False because the run stops with events still ahead, not because it runs out of ticks.
  EXPECT_FALSE(Explore({{E::SHOW_NONE, {}}}));
  EXPECT_TRUE(app.CheckEvent(EV_SEARCH_NOT_FOOD));
  EXPECT_EQ(run().explorer_.X(), 449);
  run().ReStart();
  // The restart takes him 20 back, from 449 to 429.
  EXPECT_EQ(run().explorer_.X(), 429);
  ASSERT_TRUE(StepUntil([] { return run().GetSearchRatio() == 100; }));
  // One suspension is enough to lose the mark of a perfect run, even if the goal is reached later.
  EXPECT_FALSE(run().perfect_);
}

TEST_F(SearchCourseTest, AnAreaGrowsOnlyForFoodAndWithThePlayersConsent) {
  Own(Survival::TYPE_GROW).lvData_[0].searchEffect_ = {7, 7};
  // A refusal costs nothing although the question was asked. At levels 50 and 99 nothing is asked
  // at all, and the player's yes makes no difference.
  const struct {
    int level;
    bool yes;
    int cost, experience;
    size_t questions;
  } cases[] = {{2, true, 8, 7, 1}, {2, false, 0, 0, 1}, {50, true, 0, 0, 0}, {99, true, 0, 0, 0}};
  for (const auto& [level, yes, cost, experience, questions] : cases) {
    area.lv_ = level;
    // Experience is set to the very start of the level, so the gain can be read as the distance
    // from there: 7, the effect of the tool.
    area.exp_ = Area::GetLvExp(level);
    screens.answerYes = yes;
    const int food = Food();
    // The walk has to reach its end in each case, so a refused or skipped growth must not block
    // the script.
    ASSERT_TRUE(Explore({{E::SHOW_GROW, {{E::EVENT_TYPE_USE_ITEM_GROW}}}}));
    EXPECT_EQ(food - Food(), cost);
    EXPECT_EQ(area.exp_ - Area::GetLvExp(level), experience);
    EXPECT_THAT(Opened(), Contains("Question").Times(questions));
  }
}

TEST_F(SearchCourseTest, AQuestionThatASaveHasLostIsAskedAnew) {
  Plan({{E::SHOW_GROW, {{E::EVENT_TYPE_USE_ITEM_GROW}}}});
  Start();
  ASSERT_TRUE(StepUntil([&] { return !Opened().empty(); }));
  // The save holds the waiting script but not the open window, so a single step after loading has
  // to ask again, which makes two questions in total.
  SaveAndLoad();
  Step();
  EXPECT_THAT(Opened(), Contains("Question").Times(2));
}

TEST_F(SearchCourseTest, AChargingMonsterStopsThePartyForItsBattleButNotAtTheLastEvent) {
  // With a single event, which is also the last, the run must end without a fight even though
  // monsters may charge.
  course.surpriseEnemy_ = 40;
  course.searchLength_ = 480;
  ASSERT_TRUE(Explore({{E::SHOW_NONE, {}}}));
  EXPECT_EQ(Battles(), 0);

  Plan({{E::SHOW_NONE, {}}, {E::SHOW_NONE, {}}});
  Start();
  ASSERT_TRUE(StepUntil([] { return !run().script_.empty(); }));
  const float caughtAt = run().explorer_.x;
  ASSERT_TRUE(StepUntil([&] { return Battles() == 1; }));
  // He has not moved between being caught and the start of the battle.
  EXPECT_EQ(run().explorer_.x, caughtAt);
  // A runner that still counted as having caught him would start the same fight again.
  EXPECT_FALSE(std::ranges::any_of(run().dashEnemies_.runners_, &DashEnemies::Runner::hasCaught));
}

TEST_F(SearchCourseTest, OnlyOrdinaryBattlesAreLeftToTheCompanionsAndTheRunWaitsForThem) {
  screens.makeBattle = [] { return std::make_shared<ShortBattle>(); };
  // In this mode a battle goes to the companions and is not opened as a screen, so it never
  // appears among the calls.
  player().party_.autoBattleMode_ = true;
  const Scene fight{E::SHOW_ENEMY, {{E::EVENT_TYPE_EX_BATTLE, 0}}};
  // False because the 5000 ticks pass while the run waits: stepping it does not move the
  // companions' battle on, only ProAutoBattle does.
  EXPECT_FALSE(Explore({fight}));
  while (player().frmBattle_) player().ProAutoBattle();
  EXPECT_TRUE(StepToTheEnd());
  EXPECT_EQ(Battles(), 0);

  // A group marked this way is fought by the player even though the mode is still on.
  app.groupList_[0].eventGroup_ = true;
  EXPECT_TRUE(Explore({fight}));
  EXPECT_EQ(Battles(), 1);
}

TEST_F(SearchCourseTest, AFailureIsReportedAndSendsThePartyHomeWithoutItsEvents) {
  // The object is moved 500 away on a course of 200, so he can never meet it.
  Plan({{E::SHOW_NONE, {}, /*dx=*/500}});
  Start();
  ASSERT_TRUE(StepToTheEnd());
  ExpectFailure("通り過ぎ");
  EXPECT_TRUE(app.CheckEvent(EV_SEARCH_ERR_TALK));
  // The event was not played, yet it is gone: after a failure the run ends for good and does not
  // wait to be resumed.
  EXPECT_FALSE(run().HasEventsLeft());
}

TEST_F(SearchCourseTest, SavedAtEveryTickItReachesTheSameEnd) {
  course.searchLength_ = 600;
  course.surpriseEnemy_ = 10;
  SetLoot(kMoney);
  // The scenes leave a command waiting, a detour under way or an effect in the air at many
  // different ticks, so that saves catch the run in as many conditions as possible.
  Plan({{E::SHOW_OBJ_ROCK,
         {{E::EVENT_TYPE_EMOTION_ICON, 2}, {E::EVENT_TYPE_WAIT, 9}, {E::EVENT_TYPE_HAMMER}}},
        {E::SHOW_OBJ_WOOD, {{E::EVENT_TYPE_DETOUR}}},
        {E::SHOW_OBJ_BURIED, {{E::EVENT_TYPE_SHOVEL}}},
        {E::SHOW_OBJ_NAZO_ICON, {{E::EVENT_TYPE_GET_POINT}}},
        {E::SHOW_CASKET, {{E::EVENT_TYPE_EX_CASKET, Loot::MONEY, 9}}}});
  Start();
  const Bytes start = app.WriteGame();
  // Plays the run from the same save and returns what it led to.
  const auto outcome = [&](bool saving) {
    Load(start);
    screens.calls.clear();
    int ticks = 0;
    do {
      if (saving) SaveAndLoad();
      // Both runs get the same seed before each step, so an extra draw made while saving or
      // loading cannot make them drift apart.
      AppData::Randomize(++ticks);
    } while (!Step() && ticks < 5000);
    // The rock, the buried thing and the last casket give one chest each; the detour and the
    // points give none.
    EXPECT_EQ(Chests().size(), 3u);
    return std::tuple(ticks, Food(), Wood(), Battles(), run().achievePoint_, run().explorer_.x);
  };
  EXPECT_EQ(outcome(true), outcome(false));
}

TEST_F(SearchCourseTest, ASaveWithAnImpossibleRunIsRefused) {
  Plan({{E::SHOW_NONE, {}}});
  Start();
  const Bytes sound = app.WriteGame();
  // The functions hold no reference to the run but ask for it when called, since each load builds
  // another one.
  const std::function<void()> damages[] = {
      [] { run().events_.Current().id = 99; },
      [] { run().explorer_.action = 999; },
      [] { run().explorer_.x = NAN; },
      [] {
        run().script_.commands().push_back({SearchCourse::SCR_BATTLE, 0});
      },
      [] { run().AddCommandBattle(99, 0); },
      [] {
        run().casketInfo_ = Loot{Loot::EQUIP, 99};
      },
      [] { run().effects_.AddEffectApperEnemy(99, {}); },
      [] {
        run().effects_.AddEffectOpenCasket({}, {Loot::ENEMY, 99});
      },
      [] { run().effects_.AddEffectPopEventObj(3, {}); },
      [] { run().dashEnemies_.runners_.push_back({.group = 99}); },
  };
  for (const auto& damage : damages) {
    // Starting from the sound save each time keeps one damage from hiding the next, and also
    // restores the game after a load that threw.
    Load(sound);
    damage();
    const Bytes damaged = app.WriteGame();
    EXPECT_ANY_THROW(Load(damaged));
  }
}

TEST_F(SearchCourseTest, AHintBringsItsRemarkOnlyOnceResearchIsOpen) {
  Plan({{E::SHOW_NONE, {}}});
  Start();
  const auto call = [&](int hint) {
    run().AddCommandCallEvent(hint);
    // The hint is a command in the script, so it has taken effect once the script is empty.
    EXPECT_TRUE(StepUntil([] { return run().script_.empty(); }));
  };
  call(EV_SHOVEL_ADD_TALK);
  player().EventFlagOn(Player::FLAG_RESEARCH_OK);
  call(EV_BREAK_WOOD_ADD_TALK);
  std::vector<int> started;
  for (const DelayEvent& event : player().delayEventStock_) started.push_back(event.eventID_);
  // The first hint came before research was open and brings only itself; the second brings its
  // remark as well.
  EXPECT_THAT(started, testing::UnorderedElementsAre(EV_SHOVEL_ADD_TALK, EV_BREAK_WOOD_ADD_TALK,
                                                     EV_BREAK_WOOD_TOBIRAN));
}

TEST_F(SearchCourseTest, ThePlayerKeepsASuspendedRunWithItsChestsAndDropsOneThatWasEnded) {
  Plan({{E::SHOW_NONE, {}}});
  const auto setOut = [&] {
    player().GoSearchArea(course);
    // The run is looked up inside the condition, so GoSearchArea has to create it at once.
    return RunUntil([] { return run().IsActive(); });
  };
  ASSERT_TRUE(setOut());
  player().AddReserveCasket(Player::CASKET_TYPE_RED, {});
  run().AddCommandSuspend();
  // The run becomes inactive before the hero is back, so both are awaited.
  ASSERT_TRUE(RunUntil([] { return !run().IsActive() && Hero().GetCell() == kHeroHouse; }));
  EXPECT_TRUE(Hero().Visible());
  EXPECT_EQ(Chests().size(), 1u);

  // Setting out for the same course resumes the kept run, which shows in the lost mark of
  // perfection.
  ASSERT_TRUE(setOut());
  EXPECT_FALSE(run().perfect_);
  run().ForceEnd();
  // Here the pointer itself is tested, because run() would dereference null once the player has
  // dropped it.
  ASSERT_TRUE(RunUntil([] { return !player().search_.searchCourse_; }));
  EXPECT_THAT(Chests(), testing::IsEmpty());
  EXPECT_EQ(player().state_, Player::STATE_NORMAL);
}

TEST_F(SearchCourseTest, ItsRecordKeepsItsLayout) {
  // Numbers are stored with the highest byte first: 42C80000 is the float 100, 0000012C is 300 and
  // 00000032 is 50.
  const Bytes record =
      Hex("00000000 00 00000001 00000000 00 00000000"  // course, active, an event
          "42C80000 00000000 0000012C 00000001 00000014 00000029 FFFFFFFF"  // at 100, fed, open
          "00000001 00 00000002 00000001 00000009"                          // waits
          "00000001 00 00000003 0000000B 00000005 00000006"                 // the goal's flag
          "00000001 00000002 FFFFFFFF 00 00000002 00000004 00000032"  // pose, a chest of money
          "00000001 00 00000007 00000001 00000007 00000000 00000000 00000002 00000003 00000000"
          "00000008 00000000 01 00 00000001 00000003 01 00");
  SavedStream stream(record);
  const std::unique_ptr<SearchCourse> loaded = SearchCourse::Load(stream);
  EXPECT_TRUE(loaded->IsActive() && loaded->IsForceEnd() && loaded->perfect_);
  // He stands at 100 on a course of 200.
  EXPECT_EQ(loaded->GetSearchRatio(), 50);
  EXPECT_EQ(loaded->explorer_.stomach, 300);
  EXPECT_EQ(loaded->casketInfo_, (Loot{Loot::MONEY, 50}));
  EXPECT_THAT(loaded->dashEnemies_.runners_,
              ElementsAre(testing::FieldsAre(1, 7, 0, 0, 2, 3, true)));
  // Writing the loaded run must give back the same bytes, so a field that is read but not written
  // fails here.
  EXPECT_TRUE(IsSavedAs(record, Saved(*loaded)));
}

TEST_F(SearchCourseTest, WalkingAllocatesNothing) {
  Plan({{E::SHOW_ENEMY, {}}});
  Start();
  // Counted after the start, which may allocate. The loop calls ProSearch directly to keep the
  // closing of windows out of the count.
  const int allocations = CountAllocations();
  for (int tick = 0; tick < 100; ++tick) run().ProSearch();
  EXPECT_EQ(CountAllocations(), allocations);
}

}  // namespace
}  // namespace game
