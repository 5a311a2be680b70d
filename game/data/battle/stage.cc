/*
 * Reads a table line as five integers, the id first, then the picture sets.
 */
#include "game/data/battle/stage.h"

#include "game/data/support/table_line.h"

namespace game {

Stage Stage::UnPack(std::u16string_view text) {
  Stage stage;
  TableLine(text).Int(stage.id_, stage.farID_, stage.groundID_, stage.nearID_, stage.leftID_);
  return stage;
}

}  // namespace game
