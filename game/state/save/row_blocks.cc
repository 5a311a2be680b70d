#include "game/state/save/row_blocks.h"

#include "game/data/area.h"
#include "game/data/battle/group.h"
#include "game/data/battle/skill.h"
#include "game/data/character.h"
#include "game/data/chip_model.h"
#include "game/data/consumables.h"
#include "game/data/course.h"
#include "game/data/enemy.h"
#include "game/data/equip.h"
#include "game/data/fix_event.h"
#include "game/data/island.h"
#include "game/data/promotion/install.h"
#include "game/data/rebuild.h"
#include "game/data/research.h"
#include "game/data/search_event.h"
#include "game/data/survival.h"
#include "game/data/tables.h"
#include "game/data/trophy.h"
#include "game/state/save/blocks.h"
#include "game/state/save/save_layout.h"
#include "javalib/byte_array_input_stream.h"

namespace game {
namespace {

template <typename Visit>
void ForEachSavedTable(Tables& tables, Visit visit) {
  visit(SaveLayout::SAVEB_CHIP_MODEL, tables.chipModel_);
  visit(SaveLayout::SAVEB_SURVIVAL, tables.survivalList_);
  visit(SaveLayout::SAVEB_EVENT, tables.eventList_);
  visit(SaveLayout::SAVEB_COURSE, tables.courseList_);
  visit(SaveLayout::SAVEB_SEARCH_EVENT, tables.searchEventList_);
  visit(SaveLayout::SAVEB_RESEARCH, tables.researchList_);
  visit(SaveLayout::SAVEB_CONSUMABLES, tables.consList_);
  visit(SaveLayout::SAVEB_AREA, tables.areaList_);
  visit(SaveLayout::SAVEB_EQUIP, tables.equipList_);
  visit(SaveLayout::SAVEB_SKILL, tables.skillList_);
  visit(SaveLayout::SAVEB_ISLAND, tables.islandList_);
  visit(SaveLayout::SAVEB_CHAR, tables.charList_);
  visit(SaveLayout::SAVEB_GROUP, tables.groupList_);
  visit(SaveLayout::SAVEB_REBUILD, tables.rebuildList_);
  visit(SaveLayout::SAVEB_ENEMY, tables.enemyList_);
  visit(SaveLayout::SAVEB_TROPHY, tables.trophyList_);
  visit(SaveLayout::SAVEB_INSTALL, tables.installList_);
}

}  // namespace

void WriteRowBlocks(Tables& tables, Property& save) {
  ForEachSavedTable(tables, [&save](int block, auto& table) {
    save.bins[block] = MakeBlock([&table](OutputStream& os) {
      StreamUtil::WriteInt(os, table.size());
      for (BaseData& row : table) row.Save(os);
    });
  });
}

void ReadRowBlocks(Tables& tables, const Property& save) {
  ForEachSavedTable(tables, [&save](int block, auto& table) {
    const std::span<const uint8_t> bytes = SaveLayout::BlockOf(save, block);
    if (block == SaveLayout::SAVEB_INSTALL && bytes.empty()) return;  // older than the bonuses
    ByteArrayInputStream stream(bytes);
    stream.SetVersion(save.ints[SaveLayout::SAVEI_LOOM_VIERSION]);
    for (int i = 0, count = ReadRowCount(stream, table.size()); i < count; ++i) {
      if (BaseData* row = table.Find(i)) row->Load(stream);
    }
  });
}

}  // namespace game
