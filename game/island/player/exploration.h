#pragma once

#include <algorithm>
#include <cstdint>
#include <memory>
#include <vector>

#include "game/data/row_parts.h"

namespace game {

class SearchCourse;

/// A chest found on the way, which is opened when a course is over.
struct Casket {
  enum Type : int {
    CASKET_TYPE_RED,
    CASKET_TYPE_WOOD,
    CASKET_TYPE_BAG,
    CASKET_TYPE_VOYAGE_BAG,  ///< Won on the way to an island.
  };

  /// Those are lost with their course. What a voyage brings waits for the end of the next one.
  bool IsOfCourse() const { return type != CASKET_TYPE_VOYAGE_BAG; }

  Type type = CASKET_TYPE_RED;
  Loot info;
};

/// Where the party explores and what it has found there. A part of `Player`.
struct Exploration {
  int64_t CountChestsOfCourse() const {
    return std::ranges::count_if(reserveCasket_, &Casket::IsOfCourse);
  }

  /// The island, or -1.
  int32_t searchIslandIndex_ = -1;
  /// The course, or -1.
  int32_t searchAreaIndex_ = -1;
  /// Running, or suspended until the party comes back to it.
  std::unique_ptr<SearchCourse> searchCourse_;
  std::vector<Casket> reserveCasket_;
  /// Hours that the player's character has idled abroad.
  int32_t searchIslandReturnTime_ = 0;
  int32_t searchMapCursorX_ = 0;
  int32_t searchMapCursorY_ = 0;
};

}  // namespace game
