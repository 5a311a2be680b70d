#pragma once

#include <string_view>
#include <vector>

// The texts that islands and the sea chart are packaged as: a line with the size, then a line for
// each cell, row by row. What is malformed raises.

namespace game::grid_text {

struct Size {
  int columns, rows;
};

struct CellLine {
  int model, height;
  int owner;    // its area or its island, or -1
  bool labels;  // the cell that stands for its owner
};

/// Trimmed; empty lines are kept.
std::vector<std::u16string_view> SplitLines(std::u16string_view text);
/// The first line names the rows in field `rowsField` and the columns in the next. There must be
/// lines for so many cells.
Size ReadSize(const std::vector<std::u16string_view>& lines, size_t rowsField);
CellLine ReadCell(std::u16string_view line);

}  // namespace game::grid_text
