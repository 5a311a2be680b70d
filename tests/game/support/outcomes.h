#pragma once

#include <set>

namespace game {

/// All that some hundred rolls give.
std::set<int> Outcomes(const auto& roll) {
  std::set<int> seen;
  for (int i = 0; i < 300; ++i) seen.insert(roll());
  return seen;
}

}  // namespace game
