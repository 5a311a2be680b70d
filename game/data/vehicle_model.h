#pragma once

#include <array>
#include <string>
#include <string_view>

#include "game/data/base_data.h"

namespace game {

/// A model of the vehicles that bring guests: how it travels and what it looks like.
class VehicleModel : public BaseData {
 public:
  enum : int { MOVE_TYPE_SEA, MOVE_TYPE_ROAD, MOVE_TYPE_RAILROAD, MOVE_TYPE_SKY };
  enum : int { TYPE_SHIP, TYPE_CAR, TYPE_TRAIN, TYPE_HELI, TYPE_BALLOON, TYPE_VELMOMAN };
  enum : int { ANGLE_UP, ANGLE_RIGHT, ANGLE_DOWN, ANGLE_LEFT };
  /// The step in columns and rows, by direction.
  static constexpr std::array<std::array<int, 2>, 4> angle = {{{0, -1}, {1, 0}, {0, 1}, {-1, 0}}};

  [[nodiscard]] static VehicleModel UnPack(std::u16string_view text);
  /// The entry of the first model of that kind and level; -1 when there is none.
  static int FindIndex(int moveType, int level);
  int GetPortType() const;

  /// On the world map.
  void DrawMap(Graphics& g, int x, int y, int height, int frame, int dir, int layer = 0) const;
  /// On the island. `option` is the islander who rides a balloon, or a flying suit's opacity.
  void DrawMain(Graphics& g, int x, int y, int height, int frame, int dir, int option = -1) const;

  std::u16string name_;
  int moveType_ = MOVE_TYPE_SEA;
  int lv_ = 0;
  int vehicleType_ = TYPE_SHIP;
  int seb_ = 0;
};

}  // namespace game
