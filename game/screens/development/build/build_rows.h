#pragma once

#include <array>
#include <vector>

#include "game/data/chip_model.h"

namespace game {

/// A cell of the build menu.
struct BuildRow {
  enum Kind { kModel, kDemolish, kSwap };

  Kind kind = kModel;
  /// For the two tools, the ground that demolishing leaves.
  const ChipModel* model = nullptr;

  /// In wood.
  int GetCost() const;
};

using BuildRows = std::array<std::vector<BuildRow>, ChipModel::CATEGORY_END>;

/// The models that have been found, by category. The tools stand in the right column of the first.
BuildRows ListBuildRows();

/// The cursor's cell after a step up (-1) or down (1) in a grid of two columns and at least three
/// lines. It keeps its column and wraps round.
int StepInColumn(int cell, int step, int rowCount);

}  // namespace game
