#pragma once

#include <string>

#include "game/data/area.h"
#include "game/data/chip_model.h"
#include "game/island/building.h"
#include "tests/game/support/small_world.h"

namespace game {

/// A map of the test's own, beside the player's.
class DrawnMapTest : public SmallWorldTest {
 protected:
  void Draw(const small::Drawing& drawing) { map.UnPack(small::IslandText(drawing), true); }
  MapChip& At(int x, int y) { return map.mapchips_.At({x, y}); }
  void Raise(int x, int y, int height) {
    At(x, y).building_->height_ = static_cast<int8_t>(height);
    map.UpdataMapInfo(true);
  }
  /// That of the letter x.
  Area& area() { return app.areaList_[0]; }

  Map map;
};

/// The way that leads to `end`, a letter a step: "RRD".
inline std::string Steps(const RouteMap& nodes, Cell end) {
  std::string steps;
  for (RouteNode node = nodes.At(end); node.HasParent(); node = nodes.At(node.from_)) {
    const Cell step = node.cell_ - node.from_;
    steps.insert(0, step.x > 0 ? "R" : step.x < 0 ? "L" : step.y > 0 ? "D" : "U");
  }
  return steps;
}

}  // namespace game
