#pragma once

#include <string_view>
#include <vector>

#include "game/data/base_data.h"

namespace game {

/// The skills that monsters of a kind learn, and when.
class SkillGroup : public BaseData {
 public:
  struct Lesson {
    int level = 0;
    int skill = 0;
  };

  [[nodiscard]] static SkillGroup UnPack(std::u16string_view text);

  /// By racial level.
  std::vector<std::vector<Lesson>> list_;
};

}  // namespace game
