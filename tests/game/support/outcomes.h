#pragma once

#include <set>

namespace game {

/// All that some hundred draws give.
std::set<int> Outcomes(const auto& draw) {
  std::set<int> seen;
  for (int i = 0; i < 300; ++i) seen.insert(draw());
  return seen;
}

}  // namespace game
