/*
 * Turns the packaged text of a map into numbers and refuses what doesn't fit. SplitLines cuts the
 * text, ReadSize reads the first line and makes sure that enough cell lines follow, and ReadCell
 * reads one of those. The lines are views into the caller's text, which must outlive them.
 */
#include "game/world/grid_text.h"

#include <ranges>
#include <stdexcept>
#include <string>

#include "framework/util/text/blanks.h"
#include "game/util/framework.h"
#include "javalib/numbers.h"

namespace game::grid_text {
namespace {

constexpr int kLongestSide = 128;
// WorldMap::heightList has its last entry at this index.
constexpr int kGreatestHeight = 5;

std::vector<std::u16string_view> SplitTrimmed(std::u16string_view text, char16_t separator) {
  std::vector<std::u16string_view> parts;
  for (const auto part : std::views::split(text, separator)) {
    parts.push_back(TrimBlanks({part.begin(), part.end()}));
  }
  return parts;
}

std::vector<int> ReadNumbers(std::u16string_view line, size_t first, size_t count) {
  const std::vector<std::u16string_view> fields = SplitTrimmed(line, u',');
  // Only too few fields are refused; further ones are ignored.
  if (fields.size() < first + count) {
    throw std::runtime_error("a line of a map has " + std::to_string(fields.size()) +
                             " fields instead of " + std::to_string(first + count));
  }
  std::vector<int> numbers;
  for (size_t i = 0; i < count; ++i) numbers.push_back(JInteger::ParseInt(fields[first + i]));
  return numbers;
}

void CheckRange(const char* what, int value, int low, int high) {
  if (value >= low && value <= high) return;
  throw std::runtime_error("a map has " + std::to_string(value) + " for " + what + ", not " +
                           std::to_string(low) + " to " + std::to_string(high));
}

}  // namespace

std::vector<std::u16string_view> SplitLines(std::u16string_view text) {
  return SplitTrimmed(text, u'\n');
}

Size ReadSize(const std::vector<std::u16string_view>& lines, size_t rowsField) {
  // Rows come before columns: with `rowsField` 1, "0,40,60" means 40 rows of 60 columns.
  const std::vector<int> numbers = ReadNumbers(lines.empty() ? u"" : lines.front(), rowsField, 2);
  const Size size{.columns = numbers[1], .rows = numbers[0]};
  CheckRange("its columns", size.columns, 0, kLongestSide);
  CheckRange("its rows", size.rows, 0, kLongestSide);
  // The size line counts too, so 3 by 2 cells need 7 lines. The sides were checked first, which
  // keeps the product small.
  if (std::ssize(lines) <= size.columns * size.rows) {
    throw std::runtime_error("a map ends before the last of its cells");
  }
  return size;
}

CellLine ReadCell(std::u16string_view line) {
  const std::vector<int> numbers = ReadNumbers(line, 0, 4);
  // Only the height is checked here. Whether the model exists is for the caller to find out, as
  // WorldChip::UnPack() does.
  CheckRange("the height of a cell", numbers[1], 0, kGreatestHeight);
  return {
      .model = numbers[0], .height = numbers[1], .owner = numbers[2], .labels = numbers[3] == 0};
}

}  // namespace game::grid_text
