/*
 * Checks how scripted events start, take turns and open windows, and how windows are closed by
 * kind. A running event stays in the player's delayEventStock_ until its script is through, and
 * each ExeEvent call is one round. Round makes that call, notes the window it opened and closes
 * it, so a test can read a script as a list of rounds.
 */
#include "game/data/character.h"
#include "game/data/fix_event.h"
#include "game/state/automatic_events.h"
#include "tests/game/support/rules_fixture.h"

namespace game {
namespace {

using namespace testing;

class EventsTest : public RulesTest {
 protected:
  EventsTest() {
    // Without terms the game's own events cannot start by themselves, and the stock is emptied of
    // those already under way, so only events written by the test run.
    for (FixEvent& event : app.eventList_) event.termScript_.clear();
    player().delayEventStock_.clear();
  }

  // Returns the stored event and not the local one, so that tests can still add terms to it.
  FixEvent& Write(int number, Script script) {
    FixEvent event;
    event.id_ = number;
    event.moveScript_ = std::move(script);
    return app.eventList_.Put(number, event);
  }
  /// The window that this round opens, closed again.
  std::string Round(int formId = AppData::FORMID_GAME) {
    if (!app.ExeEvent(formId)) return "";
    const std::string window = Windows().at(0);
    // Closed at once, or the next round would find this window still open.
    AppData::RemoveAllSubForms();
    return window;
  }

  static constexpr int kNews = FixEvent::EVENT_TYPE_NEWS, kWait = FixEvent::EVENT_TYPE_DELAY;
};

TEST_F(EventsTest, WindowsComeOneARoundAndTheOldestEventFirst) {
  Write(1, {{kNews, 1}, {kNews, 2}});
  Write(2, {{kNews, 0}});
  ASSERT_TRUE(app.StartEvent(1) && app.StartEvent(2));
  // The elements of a braced list are evaluated from left to right, so these are four rounds in
  // order. Event 1 shows both its windows before event 2 gets a turn.
  EXPECT_THAT((std::array{Round(), Round(), Round(), Round()}),
              ElementsAre(StartsWith("MakeNews(1"), StartsWith("MakeNews(2"),
                          StartsWith("MakeNews(0"), ""));
  EXPECT_THAT(player().delayEventStock_, IsEmpty());
  // The size is one past the last number, so there is no such event to start.
  EXPECT_FALSE(app.StartEvent(app.eventList_.size()));
}

TEST_F(EventsTest, AnEventStartsByItselfOnlyOnTheGameScreenWhileNoOtherRuns) {
  Write(1, {{kWait, 3}});
  Write(2, {{kNews, 0}}).termScript_ = {{FixEvent::TERM_YEAR, 1, FixEvent::COMPARA_EQUAL}};
  AutomaticEvents::Collect();
  EXPECT_EQ(Round(AppData::FORMID_SUB), "");
  // Event 2 is due all this time, but must stay silent while event 1 is waiting.
  app.StartEvent(1);
  while (!player().delayEventStock_.empty()) EXPECT_EQ(Round(), "");
  EXPECT_THAT(Round(), StartsWith("MakeNews"));
}

TEST_F(EventsTest, EventsThatAreDueInALoadedGameStartOneARoundByTheirNumbers) {
  // Written in falling order, so that the order of writing cannot pass for the order of numbers.
  for (const int number : {2, 1}) {
    FixEvent& event = Write(number, {{kNews, number}});
    event.termScript_ = {{FixEvent::TERM_YEAR, 1}};
    event.oneLimit_ = true;
  }
  // Unlike the test above, this one never calls Collect: loading alone has to find the events that
  // are due.
  app.ReadGame(app.WriteGame());

  EXPECT_THAT(Round(), StartsWith("MakeNews(1"));
  EXPECT_FALSE(app.CheckEvent(2));
  // The third round is empty because oneLimit_ lets each event run only once, though the year
  // still fits.
  EXPECT_THAT((std::array{Round(), Round()}), ElementsAre(StartsWith("MakeNews(2"), ""));
}

TEST_F(EventsTest, MastersOpenWhenTheirEventHasEnded) {
  Write(EV_MASTER_OK, {{kWait, 2}});
  app.StartEvent(EV_MASTER_OK);
  while (!player().delayEventStock_.empty()) {
    // Looked at before each round, so the flag may appear only with the round that empties the
    // stock.
    EXPECT_FALSE(player().CheckEventFlag(Player::FLAG_MASTER_OK));
    Round();
  }
  EXPECT_TRUE(player().CheckEventFlag(Player::FLAG_MASTER_OK));
}

TEST_F(EventsTest, TextsNameThePlayerAndTheIsland) {
  player().GetCharacter().name_ = u"Kim";
  EXPECT_EQ(AppData::Replace(u"<name>: <0> on <island>, <name>", u"rain"),
            u"Kim: rain on Eversummer, Kim");
}

using ScreenStackTest = StateTest;

TEST_F(ScreenStackTest, ClosingTheMenusLeavesOtherWindows) {
  forms.Push(app.frmGame_);
  for (const char* name : {"Menu", "Talk", "Menu"})
    AppData::Push(std::make_shared<NamedForm>(name));
  AppData::RemoveAllMenuForms();
  // Both menus go, the one below Talk as well as the one on top.
  EXPECT_THAT(Windows(), ElementsAre("Talk"));
  AppData::RemoveAllSubForms();
  EXPECT_THAT(Windows(), IsEmpty());
  // The game screen is no sub form: it survives and can be used again.
  EXPECT_TRUE(app.frmGame_->CheckUsable());
}

}  // namespace
}  // namespace game
