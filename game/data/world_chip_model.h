#pragma once

#include <string>
#include <string_view>

namespace game {

/// A kind of cell of the world map.
class WorldChipModel {
 public:
  /// The id of the model that is drawn for all sea; set when the tables are loaded.
  static inline int SEA_INDEX = -1;

  [[nodiscard]] static WorldChipModel UnPack(std::u16string_view text);

  int id_ = -1;
  std::u16string name_;
  int seb_ = 0;
  bool sea_ = false;
  bool port_ = false;
  bool road_ = false;
  bool railroad_ = false;
  bool beach_ = false;
};

}  // namespace game
