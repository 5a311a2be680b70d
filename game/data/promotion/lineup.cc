/*
 * Turns a table line into a recommendation: two numbers first, then two texts.
 */
#include "game/data/promotion/lineup.h"

#include "game/data/support/table_line.h"

namespace game {

Lineup Lineup::UnPack(std::u16string_view text) {
  Lineup entry;
  TableLine(text).Int(entry.id_, entry.gameID_).Text(entry.explain_, entry.url_);
  return entry;
}

}  // namespace game
