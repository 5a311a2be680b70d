#pragma once

#include "game/util/framework.h"

// What a game has made of the tables' rows, a block a table: the table's length, and then the state
// of each row that is there.

namespace game {

struct Tables;

void WriteRowBlocks(Tables& tables, Property& save);
/// Rows that the save lacks stay as they are.
void ReadRowBlocks(Tables& tables, const Property& save);

}  // namespace game
