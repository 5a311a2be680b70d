#pragma once

#include <string>
#include <string_view>

#include "game/data/base_data.h"

namespace game {

/// Somebody who tells of areas and routes: a name and a face.
class Client : public BaseData {
 public:
  [[nodiscard]] static Client UnPack(std::u16string_view text);
  void Draw(Graphics& g, int x, int y) const;

  std::u16string name_;
  int u_ = 0;
  int v_ = 0;
};

}  // namespace game
