/*
 * Reads the entry number and both animations from one table line.
 */
#include "game/data/battle/motion.h"

#include "game/data/support/table_line.h"

namespace game {

Motion Motion::UnPack(std::u16string_view text) {
  Motion motion;
  TableLine(text).Int(motion.id_, motion.seb_[0], motion.seb_[1]);
  return motion;
}

}  // namespace game
