#pragma once

#include <array>

namespace game {

/// What the story has opened so far. Three flags are bought once for the device: they are answered
/// from the system save and hold in every later game. A part of `Player`.
class EventFlags {
 public:
  enum Flag : int {
    FLAG_RESEARCH_OK,
    FLAG_WORLD_MAP_OK,
    FLAG_ROAD_OK,
    FLAG_RAIL_ROAD_OK,
    FLAG_ITEM_SHOP_OK,
    FLAG_GACHA_OK,
    FLAG_GOLD_SHOP_OK,
    FLAG_MASTER_OK,
    FLAG_GOOD_BAY_OK,
    FLAG_SHOP_HARVEST_OK,
    FLAG_CAPTURE_EVENT_GROUP,
    FLAG_ENDING,
    FLAG_HIGH_SPEED,
    FLAG_HARD_MODE,
    FLAG_AUTO_BATTLE_OK,
    FLAG_RESERVED,
    FLAG_EXPL_CUSTOMER_FOLLOW,
    FLAG_END,
  };

  /// A number that names no flag is off, and cannot be set.
  bool Check(int index) const;
  void Set(int index, bool on);

  /// As the game save holds them; ask `Check`.
  std::array<bool, FLAG_END> stored_{};
};

}  // namespace game
