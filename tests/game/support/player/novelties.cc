/*
 * Flattens the game's tables into one list of UTF-8 names, in a fixed order of tables, keeping the
 * entries that the player has already found, cleared, developed or won. A level or count goes into
 * the text, so that progress with a known thing yields a new string.
 */
#include "tests/game/support/player/novelties.h"

#include "host/base/text.h"
#include "tests/game/support/player/facts.h"
#include "tests/game/support/player/printed.h"

namespace game::scripted {

std::vector<std::string> ListNovelties() {
  std::vector<std::string> names;
  const auto add = [&](bool has, std::u16string_view name, const std::string& remark = "") {
    if (has) names.push_back(host::ToUtf8(name) + remark);
  };
  const AppData& app = App();
  for (const Course& course : app.courseList_) add(course.clearNum_ > 0, course.name_, " cleared");
  for (const Enemy& species : app.enemyList_) add(species.IsFind(), species.name_);
  for (const Survival& tool : app.survivalList_) {
    // Levels count from 0 but are shown from 1: lv_ 0 gives the bare name, lv_ 1 gives " Lv2".
    add(tool.find_, tool.name_, tool.lv_ > 0 ? Printed(" Lv%d", tool.lv_ + 1) : "");
  }
  for (const ChipModel& model : app.chipModel_) add(model.find_, model.name_);
  // A rule is listed under the name of the building that it leads to.
  for (const Rebuild& rule : app.rebuildList_) add(!rule.new_, app.chipModel_[rule.dstChip_].name_);
  for (const Equip& gear : app.equipList_) add(gear.find_, gear.name_);
  for (const Consumables& item : app.consList_) add(item.find_, item.name_);
  for (const Research& research : app.researchList_) {
    add(research.end_ > 0, research.name_, research.end_ > 1 ? Printed(" %d", research.end_) : "");
  }
  for (const Island& island : app.islandList_) {
    add(CountInvestments(island) > 0, island.name_, Printed(" +%d", CountInvestments(island)));
  }
  for (const Trophy& trophy : app.trophyList_) add(trophy.IsClear(), trophy.name_, " won");
  return names;
}

}  // namespace game::scripted
