/*
 * Takes a started event through its script, one row at a time. ExeEvent keeps the place in the
 * DelayEvent and hands each row to RunRow, which lets a short-lived EventCommand look up the
 * opcode and carry it out. A null answer lets the script run on to the next row, while a window or
 * a wait ends the step, and the next call resumes behind it. The effects go straight into the
 * shared tables and the player.
 */
#include <algorithm>

#include "framework/lang/language.h"
#include "framework/settings/config.h"
#include "framework/util/log.h"
#include "framework/util/text/string_util.h"
#include "game/data/area.h"
#include "game/data/character.h"
#include "game/data/chip_model.h"
#include "game/data/consumables.h"
#include "game/data/course.h"
#include "game/data/equip.h"
#include "game/data/fix_event.h"
#include "game/data/island.h"
#include "game/data/research.h"
#include "game/data/vehicle_model.h"
#include "game/island/player.h"
#include "game/state/app_data.h"
#include "game/state/screens.h"
#include "game/world/chart/world_map.h"
#include "javalib/numbers.h"

namespace game {
namespace {

using Route = Screens::Route;
using Window = Screens::Form;

/// Carries out one row of a running event. A command that answers a window ends the step.
class EventCommand {
 public:
  // Keeps references to the event and the row, so both must outlive the command; RunRow uses it
  // within a single expression.
  EventCommand(DelayEvent& event, const ScriptRow& row) : event_(event), row_(row) {}
  Window Run();

 private:
  // Column 0 of a row is the opcode, and the arguments start at column 1. The speaker and the
  // replacement text come from the event, as they were given when it was started.
  Window ShowTalk() {
    return screens_.MakeTalk(row_[1], event_.charType_, event_.charIndex_, event_.repParam_);
  }
  Window ShowNews() { return screens_.MakeNews(row_[1], event_.repParam_); }
  Window ShowMessage();
  // Only sets the counter. ExeEvent ends the step on seeing the opcode and counts the ticks down
  // in later calls.
  void Wait() { event_.delayFrame_ = row_[1]; }

  Window FindArea() { return screens_.MakeFindArea(app_.areaList_[row_[1]]); }
  Window FindIsland();
  void OpenCourse() { app_.courseList_[row_[1]].hide_ = false; }
  void OpenResearch() { app_.researchList_[row_[1]].find_ = true; }
  void OpenLand();
  void ShowWaters() { GetIsland().hide_ = false; }
  void RaiseArea();

  void OpenInvestment() { GetIsland().investOk_.at(row_[2]) = true; }
  Window AddGuest();
  void AddSight() { ++GetIsland().addGuestMove_; }
  void StartShip();
  // The level is passed by reference, so LayRoute and Improve write straight into the island.
  Window LayRoad() { return LayRoute(Route::Road, GetIsland().visitCarLv_); }
  Window LayRailway() { return LayRoute(Route::Railway, GetIsland().visitTrainLv_); }
  Window StartFlights();
  Window ImproveCar() { return Improve(VehicleModel::MOVE_TYPE_ROAD, GetIsland().visitCarLv_); }
  Window ImproveTrain() {
    return Improve(VehicleModel::MOVE_TYPE_RAILROAD, GetIsland().visitTrainLv_);
  }
  Window ImproveFlights() { return Improve(VehicleModel::MOVE_TYPE_SKY, GetIsland().visitSkyLv_); }

  void StockEquipment() { ++AppData::GetPlayer().shoppingEquipLv_; }
  void StockItems() { ++AppData::GetPlayer().shoppingItemLv_; }
  void StockBuildings() { ++AppData::GetPlayer().shoppingChipLv_; }
  Window Rescue() { return screens_.MakeRescue(row_[1], row_[2]); }
  Window Give();
  Window GiveMoney();

  // Valid only for rows whose column 1 is an island number.
  Island& GetIsland() const { return app_.islandList_[row_[1]]; }
  Window LayRoute(Route route, int& level);
  Window Improve(int moveType, int& level);
  // Gives a command without a window the signature that the table in Run needs. The null answer
  // makes ExeEvent go on with the next row in the same step.
  template <void (EventCommand::*Command)()>
  Window Silently() {
    (this->*Command)();
    return nullptr;
  }

  DelayEvent& event_;
  const ScriptRow& row_;
  AppData& app_ = AppData::GetInstance();
  Screens& screens_ = Screens::Get();
};

Window EventCommand::Run() {
  using C = EventCommand;
  using E = FixEvent;
  struct Kind {
    int opcode;
    Window (C::*run)();
  };
  // Rows are found by opcode, so their order does not matter. A new command needs a row here;
  // without one it does nothing.
  static constexpr Kind kinds[] = {
      {E::EVENT_TYPE_TALK, &C::ShowTalk},
      {E::EVENT_TYPE_DELAY, &C::Silently<&C::Wait>},
      {E::EVENT_TYPE_NEWS, &C::ShowNews},
      {E::EVENT_TYPE_AREA_OPEN, &C::FindArea},
      {E::EVENT_TYPE_EV_MSG, &C::ShowMessage},
      {E::EVENT_TYPE_COURSE_OPEN, &C::Silently<&C::OpenCourse>},
      {E::EVENT_TYPE_RESEARCH, &C::Silently<&C::OpenResearch>},
      {E::EVENT_TYPE_AREA_REMOVE, &C::Silently<&C::OpenLand>},
      {E::EVENT_TYPE_RELEASE_HIDE, &C::Silently<&C::ShowWaters>},
      {E::EVENT_TYPE_RELEASE_SEA_HIDE, &C::FindIsland},
      {E::EVENT_TYPE_ISLAND_INVEST_OK, &C::Silently<&C::OpenInvestment>},
      {E::EVENT_TYPE_ISLAND_INVEST_ADD_GUEST, &C::AddGuest},
      {E::EVENT_TYPE_ISLAND_INVEST_ADD_MOVE, &C::Silently<&C::AddSight>},
      {E::EVENT_TYPE_ISLAND_INVEST_ADD_SHIP_OK, &C::Silently<&C::StartShip>},
      {E::EVENT_TYPE_ISLAND_INVEST_ADD_ROAD_OK, &C::LayRoad},
      {E::EVENT_TYPE_ISLAND_INVEST_ADD_CAR_LV_UP, &C::ImproveCar},
      {E::EVENT_TYPE_ISLAND_INVEST_ADD_RAILROAL_OK, &C::LayRailway},
      {E::EVENT_TYPE_ISLAND_INVEST_ADD_TRAIN_LV_UP, &C::ImproveTrain},
      {E::EVENT_TYPE_ISLAND_INVEST_ADD_SKY_OK, &C::StartFlights},
      {E::EVENT_TYPE_ISLAND_INVEST_ADD_SKY_LV_UP, &C::ImproveFlights},
      {E::EVENT_TYPE_SHOP_LV_UP_EQUIP, &C::Silently<&C::StockEquipment>},
      {E::EVENT_TYPE_SHOP_LV_UP_ITEM, &C::Silently<&C::StockItems>},
      {E::EVENT_TYPE_SHOP_LV_UP_MAPCHIP, &C::Silently<&C::StockBuildings>},
      {E::EVENT_TYPE_RESCUE_EVENT, &C::Rescue},
      {E::EVENT_TYPE_AREA_LV_UP, &C::Silently<&C::RaiseArea>},
      {E::EVENT_TYPE_GET_CHIP, &C::Give},
      {E::EVENT_TYPE_GET_ITEM, &C::Give},
      {E::EVENT_TYPE_GET_EQUIP, &C::Give},
      {E::EVENT_TYPE_GET_POINT, &C::Give},
      {E::EVENT_TYPE_GET_MONEY, &C::GiveMoney},
  };
  const Kind* kind = std::ranges::find(kinds, row_.Opcode(), &Kind::opcode);
  // An unknown opcode answers null, so the script passes over it.
  return kind == std::end(kinds) ? nullptr : (this->*kind->run)();
}

// The second line of the message text holds its kind, which decides the window: 0 and 1 open a
// plain event, 3 and 4 one with a road or a railway. Any other number opens nothing, and a text of
// a single line makes at() throw.
Window EventCommand::ShowMessage() {
  enum { kHappy = 0, kPlain = 1, kRoad = 3, kRailway = 4 };
  const int message = row_[1];
  const int kind =
      JInteger::ParseInt(StringUtil::Split(app_.eventMsgs_[message], u"\n", true).at(1));
  if (kind == kHappy || kind == kPlain) return screens_.MakeEvent(message, event_.repParam_);
  if (kind != kRoad && kind != kRailway) return nullptr;
  return screens_.MakeRouteEvent(message, kind == kRoad ? Route::Road : Route::Railway, u"");
}

// The window needs a cell of the world map, so an island without one is an error in the data and
// is raised with its number.
Window EventCommand::FindIsland() {
  WorldChip* chip = app_.worldMap_->GetParentChip(GetIsland());
  if (!chip) ThrowNoSuchRow("cell of the world map for island", row_[1]);
  return screens_.MakeFindIsland(*chip);
}

// The flag is set first, so that the update of the map info and the redrawing come after the
// change.
void EventCommand::OpenLand() {
  Area& area = app_.areaList_[row_[1]];
  area.forceBreak_ = true;
  AppData::GetPlayer().UpdataMapInfo();
  screens_.RedrawMap();
  if (Config::DEBUG) Log::Info(area.name_ + u":break");
}

// Experience is added point by point, and one of the row_[2] steps counts as done only when AddExp
// answers true. Reaching LV_MAX ends the loop even with steps left over, which keeps it from
// running on at the cap.
void EventCommand::RaiseArea() {
  Area& area = app_.areaList_[row_[1]];
  for (int left = row_[2]; left > 0 && area.lv_ < Area::LV_MAX;) {
    if (area.AddExp(1)) --left;
  }
}

// Raises the number of islanders that may be known, then introduces at most one: the first among
// that many who has not been found. If the number goes from 1 to 2 and the first islander is
// already found, the second gets the window. When all of them are found, or the list is empty, the
// script just goes on.
Window EventCommand::AddGuest() {
  const int known = ++GetIsland().addGuestNum_;
  const std::vector<Character*> islanders = GetIsland().GetGuest();
  for (int i = 0; i < known && i < std::ssize(islanders); ++i) {
    if (islanders[i]->find_) continue;
    islanders[i]->find_ = true;
    return screens_.MakeFindGuest(row_[2], islanders[i]->id_);
  }
  return nullptr;
}

// Level 0 is the first one; Improve counts up from there. Ships and flights get their vehicle here
// at once, while LayRoute only sets the level and opens a window.
void EventCommand::StartShip() {
  GetIsland().visitShipLv_ = 0;
  GetIsland().AddNewVehicle(VehicleModel::MOVE_TYPE_SEA);
}

Window EventCommand::StartFlights() {
  GetIsland().visitSkyLv_ = 0;
  GetIsland().AddNewVehicle(VehicleModel::MOVE_TYPE_SKY);
  return screens_.MakeRouteEvent(row_[2], Route::Sky, GetIsland().GetName());
}

Window EventCommand::LayRoute(Route route, int& level) {
  level = 0;
  return screens_.MakeOpenRoute(route, GetIsland().eventClientID_, GetIsland().id_);
}

// The level goes up before the lookup, so a route at level 0 looks for the model of level 1. If
// there is none, no window opens but the level stays raised.
Window EventCommand::Improve(int moveType, int& level) {
  const int model = VehicleModel::FindIndex(moveType, ++level);
  return model == -1 ? nullptr : screens_.MakeVehicleLevelUp(row_[2], model, GetIsland().GetName());
}

// Columns are the index, the count and a message, the last two optional; a count below 1 becomes
// 1. The arguments 4, 3 hand over three of number 4 at once through Gain. With 4, 3, 7 nothing is
// handed over here: the window for message 7 is given the opcode, index and count instead.
Window EventCommand::Give() {
  const int count = std::max(row_.Or(2, 1), 1);
  const int message = row_.Or(3, -1);
  if (message != -1) return screens_.MakeGift(message, row_.Opcode(), row_[1], count);
  FixEvent::Gain(row_.Opcode(), row_[1], count);
  return nullptr;
}

// Money has no case in Gain, so it is paid here. With a message in column 2 the window gets the
// amount, and this method neither pays nor shows a popup.
Window EventCommand::GiveMoney() {
  const int money = row_[1];
  if (row_.Has(2)) return screens_.MakeMoneyGift(row_[2], money);
  app_.AddPopup(Language::LT(u"<0>Ｇ入手しました", AppData::CommaSeparate(money)));
  AppData::GetPlayer().AddMoney(Player::MONEY_TYPE_OTHER, money);
  return nullptr;
}

// Logs the opcode and the row's index before passing the error on, since the error alone does not
// tell where in the script it arose. Or() gives -1 for a row without an opcode, so that logging
// can cope with an empty row.
Window RunRow(DelayEvent& event, const ScriptRow& row, int line) {
  try {
    return EventCommand(event, row).Run();
  } catch (...) {
    Log::Info(u"err scr=" + JInteger::ToString(row.Or(0, -1)) + u" line=" +
              JInteger::ToString(line));
    throw;
  }
}

}  // namespace

// With `delay`, a wait of 3 answers null twice; the third call brings it to 0 and runs on at once.
// Without `delay` a running wait never gets shorter. Null can mean a wait or the end, so callers
// have to look at active_ to tell them apart.
std::shared_ptr<FormBase> FixEvent::ExeEvent(DelayEvent& event, bool delay) {
  // A negative wait from a script counts as none.
  event.delayFrame_ = std::max(event.delayFrame_, 0);
  if (delay && event.delayFrame_ > 0) --event.delayFrame_;
  if (!event.active_ || event.delayFrame_ > 0) return nullptr;

  const Script& script = AppData::GetInstance().eventList_[event.eventID_].moveScript_;
  while (AppData::CheckLength(script, event.exeLine_)) {
    // The place moves on before the row runs, so a later call does not repeat a row that opened a
    // window, began a wait or threw.
    const int line = event.exeLine_++;
    Window window = RunRow(event, script[line], line);
    // A wait answers null like any silent command, so it has to be told by its opcode. Even a wait
    // of 0 ends the step.
    if (window || script[line].Opcode() == EVENT_TYPE_DELAY) return window;
  }
  // Reached only when no rows are left. An event whose last row opened a window therefore stays
  // active until the next call.
  event.active_ = false;
  return nullptr;
}

// What `index` means depends on the opcode: a row in one of three tables, or the kind of research
// point. Other opcodes do nothing. Equipment goes through Equip::Add, which caps the stock.
void FixEvent::Gain(int opcode, int index, int count) {
  AppData& app = AppData::GetInstance();
  switch (opcode) {
    case EVENT_TYPE_GET_CHIP:
      return app.chipModel_[index].Add(count);
    case EVENT_TYPE_GET_ITEM:
      return app.consList_[index].Add(count);
    case EVENT_TYPE_GET_EQUIP:
      return app.equipList_[index].Add(count);
    case EVENT_TYPE_GET_POINT:
      return AppData::GetPlayer().AddResearchPoint(Player::RESEARCH_ADD_OTHER, Player::POINT{index},
                                                   count);
  }
}

}  // namespace game
