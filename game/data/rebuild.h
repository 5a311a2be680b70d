#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "game/data/base_data.h"

namespace game {

class Human;
class Map;
class MapChip;

/// A rule by which one building can become another: the values it needs, the buildings around it
/// and who has to live in it.
class Rebuild : public BaseData {
 public:
  enum : int {
    USE_RESIDENT,
    USE_ENEMY,
    USE_TOBIRAN,
    USE_TORVANEL,
    USE_ZEMBO,
    USE_RESIDENT_ALL,
    USE_ENEMY_ALL
  };

  struct Dweller {
    int kind = USE_RESIDENT;
    /// The occupation or the species.
    int value = 0;
  };

  [[nodiscard]] static Rebuild UnPack(std::u16string_view text);
  void NewGame() override;
  void ListFields(Fields& fields) override;

  /// Whether the rule holds for the building on `chip`, taken as one of `modelID`, in which `human`
  /// lives. Both pointers may be null.
  bool CheckRebuild(const Human* human, const Map& map, const MapChip* chip, int modelID) const;

  // From the table.
  int srcChip_ = 0;
  int dstChip_ = 0;
  /// The least of each of the building's values.
  std::vector<int> requirePoint_;
  std::vector<int> requireChips_;
  std::optional<Dweller> useChar_;

  // Of one game.
  /// Has been possible somewhere.
  bool find_ = false;
  bool new_ = true;
};

}  // namespace game
