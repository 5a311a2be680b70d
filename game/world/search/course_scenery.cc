/*
 * Draws the layered, scrolling landscape of a course from the course's own pictures. The places of
 * the middle layer's objects come from a generator seeded with the course id, so they need no
 * saving and are the same each time. On water the distance walked also bobs the layers.
 */
#include "game/world/search/course_scenery.h"

#include <algorithm>
#include <array>

#include "framework/resources/resource_manager.h"
#include "game/data/course.h"
#include "game/numbers/rows.h"
#include "game/state/drawing/sprites.h"
#include "javalib/jrandom.h"

namespace game {
namespace {

enum { kFarLayer, kObjectLayer, kNearLayer };
constexpr int kLeastGap = 30, kGreatestGap = 90;

}  // namespace

CourseScenery::CourseScenery(const Course& course)
    : course_(course), pictures_(course.LoadResource()) {
  JRandom random(course.id_);
  // The test comes before the step, so the last object may stand up to 90 beyond the end.
  for (int x = 0; x < course.searchLength_;) {
    x += kLeastGap + random.NextInt(kGreatestGap - kLeastGap + 1);
    objects_.push_back(x);
  }
}

CourseScenery::~CourseScenery() = default;

bool CourseScenery::IsWater() const {
  return course_.searchBackMove_ == Course::BACK_MOVE_TYPE_WATER;
}

int CourseScenery::Wave(int walked, int slowness) const {
  constexpr std::array kWave{0, -1, -2, -2, -1, 0, 1, 2, 2, 1};
  // Walked 24 at slowness 3 gives index 3 and a lift of -2; at slowness 4 it gives index 1 and -1.
  // The clamp keeps the index in range while the explorer is still short of the start.
  return IsWater() ? kWave[(std::max(walked, 0) >> slowness) % kWave.size()] : 0;
}

void CourseScenery::DrawBack(Graphics& g, const View& view) const {
  SpriteDrawing::DrawRepeat(g, *pictures_, 0, 0, view.scroll * 2 / 3, view.top + 2, kFarLayer,
                            view.width + view.left);
  const int lowered = course_.searchBackImg_ == row::sceneries::LOW_OBJECT ? 5 : 0;
  for (size_t i = 0; i < objects_.size(); ++i) {
    // Neighbours bob at different paces, so the row does not move as one block.
    const int y = IsWater() ? 2 + Wave(view.walked, i % 2 == 0 ? 4 : 3) / 2 : lowered;
    // The start of the course already holds the scroll, so these objects move at 5/4 of it.
    pictures_->DrawSeb(g, StartOfCourse(view) + view.scroll / 4 + objects_[i], view.top + y, 0, 0,
                       kObjectLayer);
  }
}

void CourseScenery::DrawFront(Graphics& g, const View& view) const {
  const int y = IsWater() ? 2 + Wave(view.walked, 3) : 3;
  SpriteDrawing::DrawRepeat(g, *pictures_, 0, 0, 2 * view.scroll, view.top + y, kNearLayer,
                            view.width);
}

}  // namespace game
