/*
 * Turns lists of numbers from tables and saved games into small values, and loot back into
 * numbers. A number missing from a row raises in ScriptRow's operator[], and loaded loot replaces
 * the old only after its kind and index have been checked.
 */
#include "game/data/row_parts.h"

#include "game/data/loading/row_checks.h"
#include "game/state/app_data.h"
#include "game/util/fields.h"
#include "javalib/exceptions.h"
#include "javalib/numbers.h"

namespace game {

int Range::Roll() const {
  return AppData::GetRand(low, high);
}

// The place in the list is the kind: {0, 5, 0} gives the single entry {1, 5}.
std::vector<Points> Points::Positive(std::span<const int> amounts) {
  std::vector<Points> points;
  for (int kind = 0; kind < std::ssize(amounts); ++kind) {
    if (amounts[kind] > 0) points.push_back({kind, amounts[kind]});
  }
  return points;
}

std::optional<Loot> Loot::FromNumbers(std::span<const int> numbers) {
  // Points need a third number, the amount: {0, 2, 5} is five medals, but {0, 2} is no loot.
  if (numbers.size() < 2 || numbers[0] < POINT || numbers[0] > RESEARCH) return std::nullopt;
  if (numbers[0] != POINT) return Loot{numbers[0], numbers[1]};
  if (numbers.size() < 3) return std::nullopt;
  return Loot{POINT, numbers[1], numbers[2]};
}

std::vector<int> Loot::ToNumbers() const {
  if (kind == POINT) return {kind, index, amount};
  return {kind, index};
}

void Loot::ListFields(Fields& fields) {
  std::vector<int> numbers = ToNumbers();
  fields.IntArray(numbers);
  if (fields.Saving()) return;
  const std::optional<Loot> stored = FromNumbers(numbers);
  fields.Check("what a chest holds", stored.has_value());
  CheckLoot(AppData::GetInstance(), stored->kind, stored->index);
  *this = *stored;
}

int ScriptRow::operator[](size_t position) const {
  if (Has(position)) return numbers_[position];
  throw InvalidDataException(u"A list has " + JLong::ToString(std::ssize(numbers_)) +
                             u" numbers where at least " +
                             JLong::ToString(static_cast<int64_t>(position) + 1) + u" are needed.");
}

LootRow ScriptRow::ToLootRow() const {
  const ScriptRow& row = *this;
  // A row {50, 0, 1, 10, 20} gives chance 50 of 10 to 20 wood; for other kinds three numbers are
  // enough.
  return {row[0], row[1], row[2], row[1] == Loot::POINT ? Range{row[3], row[4]} : Range{}};
}

}  // namespace game
