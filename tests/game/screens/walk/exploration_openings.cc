/*
 * Lists the openings of the exploration screens: areas and their courses, search results, islands,
 * investments, journeys and the events that announce a gain. The helpers put the first area, its
 * neighbour island or the player into the state that a screen shows, and only then make the form.
 * Much of what follows plays out by itself, so many key strings are mostly waiting time built by
 * Wait. OpenResultsEnd is the exception among the openers: it plays the screen itself and answers
 * no form.
 */
#include "game/data/chip_model.h"
#include "game/data/fix_event.h"
#include "game/data/survival.h"
#include "game/numbers/rows.h"
#include "game/screens/exploration/openers.h"
#include "host/input/input.h"
#include "tests/game/screens/walk/openings.h"
#include "tests/game/support/exploring.h"

namespace game {
namespace {

using namespace exploring;

// The message index that the gain openings share; OpenMoneyGain has to search for its own.
constexpr int kMessage = 0;

// In a key string a '.' lets one second pass: Wait(3) is "...", and Wait(4) + "u" presses up after
// four seconds.
std::string Wait(size_t seconds) {
  return std::string(seconds, '.');
}

SubFormPtr OpenArea(SubScreenGame&) {
  return CreateAreaSelect(GateOf(FirstArea()));
}

// Gives the first area three courses, marks its search as ended and uncovers the courses. All of
// it is set before the form is made, so it holds however early the form reads it.
SubFormPtr OpenAreaWithCourses(SubScreenGame& game) {
  FirstArea().course_ = {0, 1, 2};
  FirstArea().searchEnd_ = true;
  for (Course& course : game.app().courseList_) course.hide_ = false;
  return OpenArea(game);
}

// Begins a run but leaves the player's state alone, which is where OpenRunningArea differs.
SubFormPtr OpenAreaUnderWay(SubScreenGame& game) {
  BeginRun(CourseOf(FirstArea()));
  return OpenArea(game);
}

// Begins a run with six caskets, one for each kind of loot used here: equipment, points, money, a
// building, a research and an item. result_chests relies on the number: after the first casket,
// five d's lead through the other five.
SearchCourse& BeginRichRun() {
  SearchCourse& run = BeginRun(
      CourseOf(FirstArea()),
      {{Player::CASKET_TYPE_RED, {Loot::EQUIP, 3}},
       {Player::CASKET_TYPE_WOOD, {Loot::POINT, Player::WOOD, 12}},
       {Player::CASKET_TYPE_BAG, {Loot::MONEY, 1200}},
       {Player::CASKET_TYPE_RED, {Loot::BUILD, SubScreenGame::FindModel(ChipModel::TYPE_SHOP).id_}},
       {Player::CASKET_TYPE_RED, {Loot::RESEARCH, 1}},
       {Player::CASKET_TYPE_WOOD, {Loot::ITEM, 1}}});
  // Replaces whatever points the run had with forty equal ones.
  run.achievePoint_.assign(40, Island::COL_FIND_CASKET);
  return run;
}

SubFormPtr OpenResult(SubScreenGame&) {
  return CreateSearchEnd(BeginRichRun());
}

// Opens the result and plays it to its end, so the form is already up when this returns. The null
// tells Reach not to open anything, and the type is then taken from the top form.
SubFormPtr OpenResultsEnd(SubScreenGame& game) {
  const SubFormPtr result = game.Open(OpenResult(game));
  host::Input::ReportKey(game.kSelect, true);  // held, it hurries
  // The end shows in the right soft label, which is compared in Japanese whatever the language of
  // the game. The wait gives up after 350 steps.
  EXPECT_TRUE(game.StepUntil([&] { return result->GetRightSoftLabel() == u"戻る"; }, 350));
  // Without this the key would stay down and disturb the keys that the walk plays next. A failed
  // expectation above doesn't stop the function, so the release still happens.
  host::Input::ReportKey(game.kSelect, false);
  return nullptr;
}

SubFormPtr OpenNeighbour(SubScreenGame&) {
  // The third step is the size of its own event list, one past the last index: with five events it
  // is 5, so none is left.
  Neighbour().investEnventStep_ = {1, 0, static_cast<int>(Neighbour().investEnvent_[2].size()), 0};
  return CreateIslandInfo(LabelOf(Neighbour()));
}

SubFormPtr OpenInvestmentArrival(SubScreenGame& game) {
  // CreateInvestIsland takes no arguments, so the trip has to stand in the player's data before
  // the form is made.
  game.player().heli_.GoInvestHeli(LabelOf(Neighbour()), Island::INVEST_TYPE_TRADE);
  return CreateInvestIsland();
}

SubFormPtr OpenVehicleSelect(SubScreenGame& game) {
  std::vector<const Survival*> tools;
  // One tool for each way to travel, in this order. Each place must have an entry in the survival
  // list; the first match is taken, and the pointers lead into the app's own list.
  for (const int type :
       {Survival::TYPE_VELMO_MAN, Survival::TYPE_MOVE_SKY, Survival::TYPE_MOVE_SEA}) {
    tools.push_back(&*std::ranges::find(game.app().survivalList_, type, &Survival::searchPlace_));
  }
  return CreateVehicleSelect(u"How will you travel?", tools);
}

SubFormPtr OpenMoneyGain(SubScreenGame& game) {
  // Stops at the first message that has a place for the amount, and so needs one to exist. If
  // messages 0 and 1 lack the tag and 2 has it, the answer is 2.
  int message = 0;
  while (game.app().eventMsgs_[message].find(u"<money>") == std::u16string::npos) ++message;
  return CreateMoneyGetEvent(message, 1234567);
}

// As well as beginning a run, this puts the player into the search state, so the area is shown
// while the search is on.
SubFormPtr OpenRunningArea(SubScreenGame& game) {
  BeginRun(CourseOf(FirstArea()));
  game.player().state_ = Player::STATE_SEARCH;
  return OpenArea(game);
}

// The pointer to member picks which kind of island to look for; the island itself is found only
// when the opening runs.
auto Info(bool Island::*flag) {
  return [flag](SubScreenGame&) { return CreateIslandInfo(LabelOf(IslandWith(flag))); };
}

auto Arrival(bool Island::*flag, bool bySea) {
  return [=](SubScreenGame&) { return CreateArriveIsland(IslandWith(flag), bySea); };
}

auto Route(RouteEventMode mode) {
  return [mode](SubScreenGame&) { return CreateOpenRoadEvent(kMessage, mode, u"Cockle Cay"); };
}

}  // namespace

std::vector<Opening> ExplorationOpenings() {
  // The area is hidden when its form is made, whereas newIsland below uncovers its island first.
  const auto newArea = [](auto&) {
    FirstArea().hide_ = true;
    return CreateFindArea(FirstArea());
  };
  const auto clearedArea = [](auto&) {
    GateOf(FirstArea());
    return CreateBreakArea(FirstArea());
  };
  const auto newIsland = [](auto&) {
    Neighbour().hide_ = false;
    return CreateFindIsland(LabelOf(Neighbour()));
  };
  // Entries that share an opener start from a fresh game each time, so their waits count from the
  // opening and don't add up: result_perfect looks after five seconds, result_chest after ten and
  // two presses of up.
  return {
      {"area", OpenArea},
      {"area_request", OpenArea, "d"},
      {"area_courses", OpenAreaWithCourses, "s", true},
      {"area_resume", OpenAreaUnderWay, "s", true},
      {"area_under_way", OpenRunningArea},
      {"departure", [](auto&) { return CreateDepartureEvent(u""); }, Wait(3)},
      {"result_banner", OpenResult},
      {"result_perfect", OpenResult, Wait(5)},
      {"result_chest", OpenResult, Wait(10) + "uu"},
      {"result_end", OpenResultsEnd},
      {"result_chests", OpenResultsEnd, "a", false, "ddddd"},
      {"island_home", Info(&Island::homeIsland_)},
      {"island_arena", Info(&Island::colosseumFlag_)},
      {"island_pirates", Info(&Island::pirateShipFlag_)},
      {"island", OpenNeighbour},
      {"invest_list", OpenNeighbour, "s"},
      {"invest_send_off", OpenNeighbour, "sss", true},
      {"invest_sent", OpenNeighbour, "sss" + Wait(6), true},
      {"invest_coins", OpenInvestmentArrival, Wait(8)},
      {"invest_outcome", OpenInvestmentArrival, Wait(16)},
      {"vehicle", OpenVehicleSelect, "l"},
      {"arrival_raft", Arrival(&Island::noHuman_, true), Wait(4)},
      {"arrival_balloon", Arrival(&Island::pirateShipFlag_, false), Wait(4)},
      {"new_area_falls", newArea, Wait(4) + "u"},
      {"new_area_name", newArea, Wait(13)},
      {"cleared_area", clearedArea, Wait(4) + "u"},
      {"new_island_rises", newIsland, Wait(7)},
      {"new_island_name", newIsland, Wait(10)},
      {"new_road", [](auto&) { return CreateOpenRoad(OPEN_ROAD_TYPE_CAR, 0, 1); }, Wait(2) + "uu"},
      {"camera_glide",
       [](auto& game) {
         // The goal is taken from the cursor at opening time, 60 to its right at the same height:
         // from x 100 the camera heads for 160.
         return CreateMoveCamera(game.player().GetCursor().x + 60, game.player().GetCursor().y, 20);
       }},
      {"gain_guest", [](auto&) { return CreateFindGuest(kMessage, 3); }, "."},
      {"gain_vehicle",
       [](auto&) { return CreateVehicleLvup(kMessage, row::vehicles::FLYING_SUIT, u"Pip"); }, "."},
      {"gain_person", [](auto&) { return CreateRescueEvent(kMessage, 3); }, "."},
      {"gain_building",
       [](auto& game) {
         return CreateFindChip(kMessage, game.FindModel(ChipModel::TYPE_SHOP).id_);
       },
       "."},
      {"gain_items",
       [](auto&) { return CreateGetEvent(kMessage, FixEvent::EVENT_TYPE_GET_ITEM, 1, 3); }, "."},
      {"gain_money", OpenMoneyGain, "."},
      {"gain_road", Route(GAME_EVENT_MODE_OPEN_ROAD), "."},
      {"gain_railway", Route(GAME_EVENT_MODE_OPEN_RAIL_ROAD), "."},
      {"gain_flight", Route(GAME_EVENT_MODE_OPEN_SKY_ROAD), "."},
  };
}

}  // namespace game
