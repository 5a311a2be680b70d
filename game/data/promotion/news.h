#pragma once

#include <string>
#include <string_view>

#include "game/data/base_data.h"

namespace game {

/// An article of the newspaper.
class News : public BaseData {
 public:
  [[nodiscard]] static News UnPack(std::u16string_view text);

  std::u16string headLine_;
  std::u16string text_;
};

}  // namespace game
