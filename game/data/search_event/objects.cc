/*
 * Reads search events from their table lines, makes the objects they place on a course, and tests
 * whether the player's tools satisfy an event. UnPack fills showObj_ and termScript_; GetEventObj
 * later turns the first into EventObjects, and CheckTerm runs the second through Meets with the
 * rank of the course's area. EventObject::ListFields also checks loaded values, because drawing
 * uses them as row numbers and coordinates.
 */
#include <algorithm>

#include "game/data/area.h"
#include "game/data/course.h"
#include "game/data/fix_event.h"
#include "game/data/search_event.h"
#include "game/data/support/pictures.h"
#include "game/data/support/table_line.h"
#include "game/data/survival.h"
#include "game/numbers/interface_animations.h"
#include "game/state/app_data.h"
#include "game/util/fields.h"
#include "game/util/sprite_pieces.h"
#include "game/world/search/search_course.h"

namespace game {
namespace {

// The columns depend on the type. People and monsters have a row number before their offset;
// chests and SHOW_TOBIRAN have none, so their offset starts one column earlier. Other types take
// just the type.
SearchEvent::ShownObject ReadObject(const ScriptRow& row) {
  switch (const int type = row[0]) {
    case SearchEvent::SHOW_ENEMY:
    case SearchEvent::SHOW_CAUGHT:
    case SearchEvent::SHOW_CHARACTER:
      return {type, row[1], row.Or(2, 0), row.Or(3, 0)};
    case SearchEvent::SHOW_CASKET:
    case SearchEvent::SHOW_TOBIRAN:
    case SearchEvent::SHOW_WOOD_CASKET:
      return {type, 0, row.Or(1, 0), row.Or(2, 0)};
    default:
      return {type};
  }
}

// Rolled once when the object is made and kept in nazoType, so the picture doesn't change from one
// drawing to the next.
int RollMysteryPicture() {
  return AppData::GetRandInt(
      GetSeb(*AppData::GetInstance().resGame_, anim::game::MYSTERY).GetMaxFrame());
}

bool Meets(const SearchEvent::ToolTerm& term, int rank) {
  // Must come before the lookup: a term without a tool holds -1, and survivalList_ raises for that
  // number.
  if (term.kind > SearchEvent::TERM_SLEEP_CHECK) return true;
  AppData& app = AppData::GetInstance();
  const Survival& tool = app.survivalList_[term.tool];
  if (!tool.IsUsable()) return false;
  // Kinds up to TERM_BREAK_CHECK also need a level that reaches the rank: for rank 2, level 1
  // fails and level 2 passes. The kinds after it need just a usable tool.
  if (term.kind > SearchEvent::TERM_BREAK_CHECK || tool.lv_ >= rank) return true;
  // Asking has a side effect: a whole tool of too low a level starts this tutorial.
  app.eventList_[EV_FIRST_NOT_BREAK_STAR].ExeTutorial();
  return false;
}

}  // namespace

void EventObject::ListFields(Fields& fields) {
  fields.IntArrayOf(type, x, y, frame, index, show, state, viewArea, nazoType, caught);
  // The checks below concern values that were read, so saving ends here.
  if (fields.Saving()) return;
  const Tables& tables = AppData::GetInstance();
  const bool person = type == SearchEvent::SHOW_CAUGHT || type == SearchEvent::SHOW_CHARACTER;
  fields.Check("a person on a course", !person || tables.charList_.Has(index));
  fields.Check("a monster on a course",
               type != SearchEvent::SHOW_ENEMY || tables.enemyList_.Has(index));
  for (const int number : {x, y, frame})
    fields.CheckRange("the place of a thing on a course", number, -1'000'000, 1'000'000);
}

// Each call consumes the next column, so the order of these calls is the order of columns in the
// table.
SearchEvent SearchEvent::UnPack(std::u16string_view text) {
  SearchEvent event;
  TableLine line(text);
  line.Int(event.id_)
      .Flag(event.oneLimit_)
      .Rows(event.showObj_, ReadObject)
      .Rows(event.findScript_);
  line.Rows(event.termScript_, [](const ScriptRow& row) {
    return ToolTerm{row[0], row.Or(1, -1)};
  });
  line.Rows(event.trueScript_).Rows(event.falseScript_);
  return event;
}

void SearchEvent::ListFields(Fields& fields) {
  // The other fields come from the table, so the run of a game adds just this one.
  fields.Int(exeNum_);
}

std::vector<EventObject> SearchEvent::GetEventObj(int ofx, int ofy) const {
  std::vector<EventObject> objects;
  for (const ShownObject& shown : showObj_) {
    objects.push_back({.type = shown.type,
                       .x = ofx + shown.dx,
                       .y = ofy + shown.dy,
                       .index = shown.index,
                       .nazoType = shown.type == SHOW_OBJ_NAZO_ICON ? RollMysteryPicture() : 0});
  }
  return objects;
}

bool SearchEvent::CheckTerm(const SearchCourse& run) const {
  const Area* area = run.GetCourse().GetArea();
  const int rank = area ? area->GetRankLv() : 0;
  // An event without terms passes. The first failing term ends the test, so at most one tutorial
  // starts.
  return std::ranges::all_of(termScript_, [&](const ToolTerm& term) { return Meets(term, rank); });
}

}  // namespace game
