#pragma once

#include <string>
#include <string_view>

#include "game/data/base_data.h"

namespace game {

/// An entry of the recommendations screen.
class Lineup : public BaseData {
 public:
  [[nodiscard]] static Lineup UnPack(std::u16string_view text);

  int gameID_ = 0;
  std::u16string explain_;
  std::u16string url_;
};

}  // namespace game
