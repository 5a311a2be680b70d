/*
 * Runs scripted events and checks which windows they ask for and what they change in the game. Add
 * puts scripts of commands and terms into a fresh row, a DelayEvent keeps the position in such a
 * script, and Step runs it for one tick and names the windows. Commands and terms are rows of
 * numbers whose first entry selects the kind; the rest are its arguments.
 */
#include "game/data/fix_event.h"

#include <gmock/gmock.h>

#include "game/data/all_rows.h"
#include "game/island/player.h"
#include "game/world/vehicle/vehicle.h"
#include "tests/game/data/row_lines.h"
#include "tests/game/support/rules_fixture.h"

namespace game {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using Names = std::vector<std::string>;

class FixEvents : public RulesTest {
 protected:
  // The scripts replace those of the short row, so a test states just the commands and terms it is
  // about.
  FixEvent& Add(Script commands, Script terms = {}) {
    FixEvent& event = AddRow(app.eventList_, "1 0 0");
    event.moveScript_ = std::move(commands);
    event.termScript_ = std::move(terms);
    return event;
  }

  /// The windows of one tick.
  static Names Step(DelayEvent& event, bool delay = true) {
    Names names;
    // ExeEvent hands out one window per call and nothing when the tick is used up, so it is called
    // until then. With `delay` false the tick does not count towards a wait.
    while (const auto window = FixEvent::ExeEvent(event, delay))
      names.push_back(RecordingScreens::NameOf(*window));
    return names;
  }

  // Only the first tick is run, so commands after a wait would not be seen here.
  Names Play(Script commands) {
    DelayEvent event(Add(std::move(commands)).id_, Talk::TYPE_CLIENT, 2, u"x");
    return Step(event);
  }
};

TEST_F(FixEvents, StartByThemselvesOnlyWhenThereAreTermsAndAllHold) {
  player().purse_.money_ = 100;
  // One second before midnight, so the hour is 23, as the terms {5, 23} below demand.
  app.GameInt(AppData::SAVEI_SEC) = 86'399;
  // With 100 in the purse, OVER_UP 100 fails and OVER 100 holds: the first wants more, the second
  // at least as much. A single failing term is enough to keep the event from starting, and so is
  // having no terms.
  const std::pair<Script, bool> cases[] = {
      {{}, false},
      {{{5, 23}}, true},
      {{{5, 23}, {10}}, false},
      {{{6, 100, FixEvent::COMPARA_OVER_UP}}, false},
      {{{6, 100, FixEvent::COMPARA_OVER}, {2}, {99}}, true},
      {{{7, Player::GOLD, 1000, FixEvent::COMPARA_LESS}}, true},
      {{{11, 2, FixEvent::COMPARA_OVER}}, false},
      {{{11, 1, FixEvent::COMPARA_EQUAL}}, true},
      {{{0, 0}}, false},
      {{{1, 1}}, false},
      {{{9, EV_MASTER_OK}}, false},
  };
  for (const auto& [terms, starts] : cases) {
    FixEvent& event = Add({}, terms);
    EXPECT_FALSE(event.ExeAutoEvent(false));
    EXPECT_EQ(event.ExeAutoEvent(true), starts) << "case " << &terms - &cases[0].first;
  }
}

TEST_F(FixEvents, AOnceOnlyEventStartsOnceInWhateverWay) {
  FixEvent& event = Add({}, {{10}});
  event.oneLimit_ = true;
  EXPECT_TRUE(event.StartEvent());
  // The three calls are joined by ||, so each is really tried as long as those before it answer
  // false, as they must.
  EXPECT_FALSE(event.StartEvent() || event.ExeTutorial() || event.ExeAutoEvent(true, false));
  EXPECT_EQ(player().delayEventStock_.size(), 1u);
}

TEST_F(FixEvents, AWaitCountsOnlyTicksOfTheGame) {
  DelayEvent event(Add({{0, 1}, {1, 3}, {30}, {2, 0}}).id_);
  EXPECT_THAT(Step(event), ElementsAre("MakeTalk(1, -99, 0, \"\")"));
  // Two of these four ticks count. The wait of 3 thus ends with the next one, in which the news
  // appears.
  for (const bool counts : {true, false, false, true}) EXPECT_THAT(Step(event, counts), IsEmpty());
  EXPECT_THAT(Step(event), ElementsAre("MakeNews(0, \"\")"));
  EXPECT_FALSE(event.active_);
}

TEST_F(FixEvents, AWaitEndsAnEventThatIsRunAtOnce) {
  // Run at once, an event has no later tick to go on in, so the talk after the wait is dropped.
  Add({{0, 1}, {1, 3}, {0, 2}}).ExeEvent(u"x");
  EXPECT_THAT(Windows(), ElementsAre("MakeTalk(1, -99, 0, \"x\")"));
}

TEST_F(FixEvents, GiftsComeAtOnceOrWithTheirWindow) {
  Consumables& item = app.consList_[1];
  item.num_ = 0;
  player().purse_.money_ = 0;
  EXPECT_THAT(Play({{26, 1}, {26, 1, 0}, {26, 1, 3, -1}, {26, 1, 3, 12}, {29, 1500}, {29, 7, 4}}),
              ElementsAre("MakeGift(12, 26, 1, 3)", "MakeMoneyGift(4, 7)"));
  // The five items are 1 + 1 + 3: without a count, or with a count of 0, one is given. What comes
  // with a window, 3 items and 7 coins, is not in stock yet.
  EXPECT_EQ(std::tuple(item.num_, player().GetMoney(), app.GetPopupCount()),
            std::tuple(5, 1500, 1));
}

TEST_F(FixEvents, AMessageChoosesItsWindowByItsKind) {
  // Message numbers and kinds are equal here, so the windows show which kind led where. Kind 2
  // opens no window.
  for (int kind = 0; kind < 5; ++kind)
    app.eventMsgs_.Put(kind, u"9\n" + Line(std::to_string(kind)) + u"\nText");
  EXPECT_THAT(Play({{4, 0}, {4, 1}, {4, 2}, {4, 3}, {4, 4}}),
              ElementsAre("MakeEvent(0, \"x\")", "MakeEvent(1, \"x\")",
                          "MakeRouteEvent(3, 0, \"\")", "MakeRouteEvent(4, 1, \"\")"));
}

TEST_F(FixEvents, PlacesOpenAndAreasRiseNoFurtherThanTheTop) {
  Area& area = app.areaList_[0];
  // Brings the area to level 95 exactly, whatever experience it had. The command then adds 2,
  // which gives 97, and a further 9 would give 106, so the top holds.
  area.AddExp(Area::GetLvExp(95) - area.exp_);
  app.courseList_[1].hide_ = true;
  EXPECT_THAT(Play({{24, 0, 2}, {5, 1}, {8, 1}, {9, 1}, {7, 0}}), ElementsAre("MakeFindIsland()"));
  EXPECT_EQ(
      std::tuple(area.lv_, area.forceBreak_, app.courseList_[1].hide_, app.islandList_[1].hide_),
      std::tuple(97, true, false, false));
  Play({{24, 0, 9}});
  EXPECT_EQ(area.lv_, Area::LV_MAX);
}

TEST_F(FixEvents, InvestmentsBringGuestsAndVehicles) {
  Island& island = app.islandList_[1];
  island.name_ = u"Isle";
  island.eventClientID_ = 6;
  const std::vector<Character*> guests = island.GetGuest();
  guests.at(0)->find_ = true;
  guests.at(1)->find_ = false;
  // The command runs twice but finds only one guest: the first was known already, and after the
  // second there is nobody left to report.
  EXPECT_THAT(Play({{11, 1, 5}, {11, 1, 5}}),
              ElementsAre("MakeFindGuest(5, " + std::to_string(guests[1]->id_) + ")"));
  // Commands are repeated to show that a route opens once and that one vehicle results, not two.
  EXPECT_THAT(Play({{13, 1}, {13, 1}, {14, 1}, {15, 1, 8}, {15, 1, 8}}),
              ElementsAre("MakeOpenRoute(0, 6, 1)", "MakeVehicleLevelUp(8, 2, \"Isle\")"));
  EXPECT_EQ(player().tourVehicle_.size(), 1u);
}

TEST_F(FixEvents, EveryPackagedEventRunsToItsEnd) {
  for (const FixEvent& packaged : app.eventList_) {
    DelayEvent event(packaged.id_);
    // The bound turns an event that never ends into a failure instead of a test that hangs.
    for (int tick = 0; tick < 100'000 && event.active_; ++tick) Step(event);
    EXPECT_FALSE(event.active_) << packaged.id_;
  }
}

}  // namespace

}  // namespace game
