/*
 * Sets up the game's tables, each with the name that messages use for its rows, and returns rows
 * to their starting state for a new game. A lookup that finds no row ends in ThrowNoSuchRow.
 */
#include "game/data/tables.h"

#include <string>

#include "game/data/all_rows.h"
#include "host/base/text.h"
#include "javalib/exceptions.h"

namespace game {
namespace {

void ResetRows(auto&... tables) {
  const auto reset = [](auto& table) {
    // Going through a table skips its empty entries, so no null row is reached. Each row type
    // passed here must derive from BaseData.
    for (BaseData& row : table) row.NewGame();
  };
  (reset(tables), ...);
}

}  // namespace

void ThrowNoSuchRow(std::string_view table, int index) {
  // The table's name and the number form the message, as in "There is no tool 7."
  throw OutOfRangeException(
      host::ToUtf16("There is no " + std::string(table) + " " + std::to_string(index) + "."));
}

// Tables keep these names as views, which stay valid because string literals last as long as the
// program.
Tables::Tables()
    : chipModel_("chip"),
      vehicleList_("vehicle"),
      charList_("character"),
      survivalList_("tool"),
      enemyList_("monster"),
      stageList_("stage"),
      groupList_("group"),
      courseList_("course"),
      motionList_("motion"),
      islandList_("island"),
      worldChipModelList_("world chip"),
      talkList_("talk"),
      eventList_("event"),
      newsList_("news"),
      searchEventList_("search event"),
      skillList_("skill"),
      researchList_("research"),
      consList_("item"),
      areaList_("area"),
      clientList_("client"),
      equipList_("equipment"),
      skillGroup_("skill group"),
      rebuildList_("rebuild"),
      harvestList_("harvest"),
      trophyList_("trophy"),
      lineupList_("recommendation"),
      installList_("install bonus"),
      skillEffectList_("skill effect"),
      eventMsgs_("message"),
      occupationList_("occupation") {}

Tables::Tables(Tables&&) noexcept = default;
Tables& Tables::operator=(Tables&&) noexcept = default;
// Destroying the tables deletes their rows, which needs the complete row types.
Tables::~Tables() = default;

// Tables not listed here keep their rows as they are, so a row type that gains state of one game
// must have its table added.
void Tables::ResetRowsForNewGame() {
  ResetRows(chipModel_, survivalList_, eventList_, researchList_, consList_, areaList_, equipList_,
            skillList_, courseList_, islandList_, charList_, searchEventList_, groupList_,
            rebuildList_, enemyList_, trophyList_, installList_);
}

}  // namespace game
