/*
 * Turns one table line into a kind of world map cell, taking the fields in the order of the
 * columns.
 */
#include "game/data/world_chip_model.h"

#include "game/data/support/table_line.h"

namespace game {

WorldChipModel WorldChipModel::UnPack(std::u16string_view text) {
  WorldChipModel chip;
  TableLine line(text);
  line.Int(chip.id_).Text(chip.name_).Int(chip.seb_);
  line.Flag(chip.sea_, chip.port_, chip.road_, chip.railroad_, chip.beach_);
  return chip;
}

}  // namespace game
