/*
 * Reads the line-up of a battle from its table line and lists the one flag that a save holds.
 */
#include "game/data/battle/group.h"

#include "game/data/support/table_line.h"
#include "game/util/fields.h"

namespace game {

Group Group::UnPack(std::u16string_view text) {
  Group group;
  TableLine line(text);
  line.Int(group.id_).Flag(group.eventGroup_, group.changeBgm_);
  // The species, then the two ends of its count.
  line.Rows(group.data_, [](const ScriptRow& row) { return Member{row[0], {row[1], row[2]}}; });
  line.Int(group.groupLeader_).Pairs(group.talkEvent_).Pairs(group.endTalkEvent_);
  return group;
}

void Group::ListFields(Fields& fields) {
  fields.Flag(exeEvent_);
}

}  // namespace game
