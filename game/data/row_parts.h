#pragma once

#include <cstddef>
#include <optional>
#include <span>
#include <vector>

namespace game {

// The small values that rows of several tables are made of.

class Fields;

/// Both bounds belong to it.
struct Range {
  /// Takes its chance from the game's generator.
  int Roll() const;
  bool operator==(const Range&) const = default;

  int low = 0;
  int high = 0;
};

/// So much food (kind 0), wood (1) or medals (2).
struct Points {
  static constexpr int KINDS = 3;
  /// Those of a list of amounts by kind that are above 0.
  static std::vector<Points> Positive(std::span<const int> amounts);
  bool operator==(const Points&) const = default;

  int kind = 0;
  int amount = 0;
};

struct GroupChance {
  int group = 0;
  int chance = 0;
};

/// What was found in a chest, under a rock or on a beaten monster.
struct Loot {
  enum Kind : int { POINT, ITEM, EQUIP, BUILD, MONEY, ENEMY, RESEARCH };

  /// None for a kind that does not exist.
  static std::optional<Loot> FromNumbers(std::span<const int> numbers);
  /// Kind and index, and for points the amount.
  std::vector<int> ToNumbers() const;
  /// As an array of those numbers.
  void ListFields(Fields& fields);
  bool operator==(const Loot&) const = default;

  int kind = POINT;
  /// A row of the kind's table, the kind of points, or the sum of money.
  int index = 0;
  /// Only of points.
  int amount = 0;
};

struct LootRow {
  int chance = 0;
  int kind = Loot::POINT;
  int index = 0;
  /// Only of points.
  Range amount;
};

/// A list of numbers in a table; in a script the first is the opcode.
class ScriptRow {
 public:
  ScriptRow(std::initializer_list<int> numbers) : numbers_(numbers) {}
  explicit ScriptRow(std::vector<int> numbers) : numbers_(std::move(numbers)) {}

  int Opcode() const { return (*this)[0]; }
  /// Raises `InvalidDataException` where the row is too short.
  int operator[](size_t position) const;
  int Or(size_t position, int missing) const {
    return Has(position) ? numbers_[position] : missing;
  }
  bool Has(size_t position) const { return position < numbers_.size(); }
  std::span<const int> Numbers() const { return numbers_; }
  /// Behind the first number: kind, index and, of points, the least and greatest amount.
  LootRow ToLootRow() const;

 private:
  std::vector<int> numbers_;
};

using Script = std::vector<ScriptRow>;

}  // namespace game
