#pragma once

#include <array>
#include <string>
#include <string_view>
#include <vector>

#include "game/data/base_data.h"
#include "game/data/row_parts.h"

namespace game {

/// A crop or material that working a cell yields.
class Harvest : public BaseData {
 public:
  enum : int { HARVEST_TYPE_FOOD, HARVEST_TYPE_WOOD, HARVEST_TYPE_ORE };
  enum : int { HARVEST_FLAG_FOOD = 1, HARVEST_FLAG_WOOD = 2, HARVEST_FLAG_ORE = 4 };
  static constexpr std::array<int, 3> HARVEST_BIT_LIST = {HARVEST_FLAG_FOOD, HARVEST_FLAG_WOOD,
                                                          HARVEST_FLAG_ORE};
  static constexpr std::array<std::u16string_view, 3> HARVEST_STR_LIST = {u"食料", u"木材",
                                                                          u"鉱物"};

  struct Yield {
    int flags = 0;
    int chance = 0;
    Range amount;
  };

  [[nodiscard]] static Harvest UnPack(std::u16string_view text);
  static bool BitCheck(int flags, int bit) { return (flags & bit) != 0; }

  /// Rolls the amounts of that row of `script_`; never empty.
  std::vector<Points> GetHarvest(int row) const;
  /// The most that each row gives of each of its kinds.
  std::vector<Points> GetHarvestInfo() const;

  void DrawIcon(Graphics& g, int x, int y) const;
  /// Standing on the point.
  void DrawCenterIcon(Graphics& g, int x, int y) const;

  std::u16string name_;
  int u_ = 0;
  int v_ = 0;
  std::vector<Yield> script_;
  int price_ = 0;
  int type_ = HARVEST_TYPE_FOOD;
};

}  // namespace game
