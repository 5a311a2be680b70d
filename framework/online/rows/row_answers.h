#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <vector>

#include "framework/online/rows/game_data_record.h"

// The parts in which rows come back from the service. One that is not whole raises.
// This game keeps no rows with the service.

namespace velmo::loom::row_answers {

/// Gives the values to the row that asked for them.
void FillRow(std::span<const uint8_t> part, std::span<GameDataRecord> rows);
GameDataRecord ReadFoundRow(std::span<const uint8_t> part, std::span<const std::u16string> columns);
std::vector<GameDataRecord> ReadRankedRows(std::span<const uint8_t> part,
                                           std::span<const std::u16string> columns);

}  // namespace velmo::loom::row_answers
