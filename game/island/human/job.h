#pragma once

#include <algorithm>
#include <array>
#include <cstdint>
#include <vector>

#include "game/world/grid.h"

namespace game {

/// One of the signs that hop over a worker's head after a harvest: the kind of points, a times
/// sign, or a digit.
struct GainSign {
  /// The hop of each sign, in pixels; its timer passes one entry in ten counts.
  static constexpr std::array<int, 17> TJumpTable = {2, 4, 6, 8, 10, 11, 10, 8, 6,
                                                     4, 2, 0, 0, 0,  0,  0,  0};
  static constexpr int kTimerStep = 10;

  int32_t timer = 0;
  int32_t frame = 0;
  int32_t itemIndex = 0;
  /// Which of the gains of one harvest it belongs to; later ones show higher.
  int32_t line = 0;
};

/// What a resident or a monster works at. A part of `Human`.
struct Job {
  enum Mode : int8_t { WORK_MODE_NORMAL, WORK_MODE_BUILD };

  bool HasPlace() const { return cell.x != -1 && cell.y != -1; }
  bool HasPose() const { return seb != -1 && frame != -1; }
  void ClearPose() { seb = frame = -1; }
  bool AllSearched() const {
    return std::ranges::none_of(searched,
                                [](const auto& row) { return std::ranges::count(row, false); });
  }

  Mode mode = WORK_MODE_NORMAL;
  Cell cell = kNoCell;
  /// What stood there when the job was taken.
  int32_t modelID = -1;
  /// The cells around the home, by row and column, that have had their turn in this round.
  std::array<std::array<bool, 3>, 3> searched{};
  /// The worker's pose, which replaces the usual one.
  int32_t seb = -1;
  int32_t frame = -1;
  /// The harvest on its way to a shop, or -1.
  int16_t carriedHarvest = -1;
  std::vector<GainSign> gain{};
};

}  // namespace game
