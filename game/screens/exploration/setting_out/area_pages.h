#pragma once

#include <memory>
#include <string>

#include "game/util/framework.h"

namespace game {

class Area;
class Course;
class MapChip;

/// The two pages of facts in the box of the area window, which owns them.
class AreaPages {
 public:
  /// The cell belongs to an area, whose scenery is that of `course`.
  AreaPages(const MapChip& gate, const Course& course);
  ~AreaPages();

  /// What it costs, how far the party has come, and the party.
  void DrawOverview(Graphics& g, int frame) const;
  /// What the area's client says of it.
  void DrawRequest(Graphics& g) const;

 private:
  void DrawCell(Graphics& g, int frame) const;
  void DrawName(Graphics& g) const;
  void DrawScenery(Graphics& g) const;
  void DrawProgress(Graphics& g, int frame) const;

  const MapChip& gate_;
  const Area& area_;
  const std::u16string title_;
  const std::unique_ptr<ResourceManager> scenery_;
};

/// The balloon in which the client judges the party's chances.
int GetAdviceBalloon(int partyLevel, int areaLevel);

}  // namespace game
