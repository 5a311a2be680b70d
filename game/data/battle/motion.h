#pragma once

#include <array>
#include <string_view>

#include "game/data/base_data.h"

namespace game {

/// A move of a fighter; `row::motions` names them.
class Motion : public BaseData {
 public:
  [[nodiscard]] static Motion UnPack(std::u16string_view text);

  /// Its animation for the party, then for the enemies.
  std::array<int, 2> seb_{};
};

}  // namespace game
