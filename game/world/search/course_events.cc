/*
 * Lays out the events of a run and moves their objects while the explorer walks. Fixed and random
 * placements are gathered and sorted, but only their sequence survives: each event gets its
 * position from its rank in the line. From then on the front event alone is tested for nearness,
 * while the objects of every event ahead are animated and those left behind sink. Events point by
 * id to the shared records in AppData, but own their objects.
 */
#include "game/world/search/course_events.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "framework/resources/seb/seb.h"
#include "game/data/course.h"
#include "game/numbers/rows.h"
#include "game/numbers/world_animations.h"
#include "game/state/app_data.h"
#include "game/util/fields.h"
#include "game/util/sprite_pieces.h"
#include "game/world/animations.h"
#include "game/world/search/explorer.h"

namespace game {
namespace {

// Measured along x. The view distance also serves as a divisor in NextDepth, so a change here
// alters how fast marks rise.
constexpr int kViewDistance = 72, kReach = 16, kFillerReach = 50;

struct Placement {
  int order;  // in hundredths of a percent of the course
  int event;
};
using Placements = std::vector<Placement>;

Placements PlaceFixedEvents(const Course& course, int areaLevel) {
  Placements placed;
  for (const Course::PlannedEvent& row : course.fixEvent_) {
    if (row.leastLevel <= areaLevel && AppData::GetInstance().searchEventList_[row.event].Check()) {
      // The place is a percentage: 50 becomes an order of 5000.
      placed.push_back({row.place * 100, row.event});
    }
  }
  return placed;
}

// The table of courses is only accepted when this comes to an end.
int PickRandomEvent(const std::vector<Course::RandomEvent>& rows) {
  for (;;) {
    // Rows roll one after another and the first hit wins, so earlier rows have the advantage and
    // the chances need not add up to 100. A hit on event -1, or no hit, starts another round.
    const auto taken = std::ranges::find_if(rows, [](const Course::RandomEvent& row) {
      return AppData::GetRandInt(100) <= row.chance;
    });
    if (taken != rows.end() && taken->event != -1) return taken->event;
  }
}

/// Groups of random events, with a filler after each.
void PlaceRandomEvents(Placements& placed, const Course& course, int areaLevel) {
  std::vector<Course::RandomEvent> rows = course.randomEvent_;
  std::erase_if(rows, [&](const Course::RandomEvent& row) { return row.leastLevel > areaLevel; });
  // The extra share keeps the divisor above zero. With a total of 4 the step is 2000.
  const int total = std::max(course.eventNum_.Roll(), 0), step = 10000 / (total + 1);
  // Fixed events count towards the total, so they take room from the random ones.
  const auto hasRoom = [&] { return std::ssize(placed) < total; };
  int order = 0;
  while (hasRoom()) {
    const int rolled = course.eventInterval_.Roll();
    for (int left = rolled == 0 ? 1 : rolled; left > 0 && hasRoom() && !rows.empty(); --left) {
      placed.push_back({order += step, PickRandomEvent(rows)});
    }
    // This also lets the outer loop end when no row is left or the interval rolls below zero.
    if (hasRoom()) placed.push_back({order += step, row::search_events::FILLER});
  }
}

// Not a sort of the library, which would leave the order of equal events to its maker.
void SortByOrder(Placements& placed) {
  for (size_t i = 0; i + 1 < placed.size(); ++i) {
    for (size_t j = placed.size() - 1; j > i; --j) {
      // A swap can carry an event past its equal: orders 2a, 2b, 1 end as 1, 2b, 2a. A stable sort
      // would give other courses.
      if (placed[j].order < placed[i].order) std::swap(placed[i], placed[j]);
    }
  }
}

/// How deep a mark or a buried thing lies: it comes up with the explorer's approach and his work.
int NextDepth(const EventObject& object, const Explorer& explorer) {
  constexpr int kDeepest = 20, kLiftPerDig = 5;
  switch (explorer.action) {
    case anim::body::DIG: {
      const Seb& digging = GetSeb(*AppData::GetInstance().resBody_, anim::body::DIG);
      return object.frame - (IsMark(digging.GetSprite(explorer.frame, 0)) ? kLiftPerDig : 0);
    }
    case anim::body::SEARCH:
      return object.frame - (explorer.frame % 4 == 0 ? 1 : 0);
    case Explorer::kWalking: {
      const int beyond = std::abs(explorer.X() - object.x) * 100 - 4800;
      // The depth is 10 up to a distance of 52 and 20 from 120 on. At 84, beyond is 3600, nearness
      // 50 and the depth 15.
      const int nearness = beyond < 432 ? 100 : std::max(100 - beyond / kViewDistance, 0);
      return kDeepest - nearness / 10;
    }
    default:
      return object.frame;
  }
}

void Animate(EventObject& object, const Explorer& explorer) {
  const AppData& app = AppData::GetInstance();
  switch (object.type) {
    case SearchEvent::SHOW_OBJ_NAZO_ICON:
    case SearchEvent::SHOW_OBJ_BURIED:
      if (object.viewArea) object.state = 1;
      // Here the frame is a depth, not a picture of an animation. State 1 is set once Approach has
      // marked the object as seen; until then the depth stays as it was.
      if (object.state == 1) object.frame = std::max(NextDepth(object, explorer), 0);
      break;
    case SearchEvent::SHOW_ENEMY:
      object.frame = (object.frame + 1) % CountFrames(*app.resEnemy_, anim::enemy::WALK_DOWN);
      break;
    case SearchEvent::SHOW_CAUGHT:
      object.frame =
          (object.frame + 1) %
          CountFrames(*app.resBody_, object.caught ? anim::body::STAND : anim::body::TIED_UP);
      break;
    default:
      break;
  }
}

void ListObjects(Fields& fields, EventObjects& objects) {
  fields.Rows(objects, [&](EventObject& object) { object.ListFields(fields); });
}

}  // namespace

SearchEvent& CourseEvent::GetRecord() const {
  return AppData::GetInstance().searchEventList_[id];
}

void CourseEvents::LayOut(const Course& course, int areaLevel) {
  Placements placed = PlaceFixedEvents(course, areaLevel);
  PlaceRandomEvents(placed, course, areaLevel);
  SortByOrder(placed);
  ahead_.clear();
  for (const Placement& placement : placed) {
    CourseEvent& event = ahead_.emplace_back(CourseEvent{placement.event, {}});
    // The list already holds the new event, so of four events the first lands at 25 percent and
    // the last at 100.
    const int percent = static_cast<int>(100 * ahead_.size() / placed.size());
    event.objects = event.GetRecord().GetEventObj(percent * course.searchLength_ / 100, 0);
  }
}

bool CourseEvents::Approach(const Explorer& explorer) {
  CourseEvent& event = Current();
  const auto nearest = std::ranges::min_element(event.objects, {}, [&](const EventObject& object) {
    return std::abs(explorer.X() - object.x);
  });
  if (nearest == event.objects.end()) {
    throw std::runtime_error("the event " + std::to_string(event.id) +
                             " of a course shows nothing");
  }
  // What lies behind him counts too: one who is sent home from a detour may stand past its event.
  const float distance = static_cast<float>(nearest->x) - explorer.x;
  if (distance <= kViewDistance) {
    for (EventObject& object : event.objects) object.viewArea = true;
  }
  // An object at 300 is seen from 228 on and reached at 284, or at 250 for a filler.
  return distance <= (event.id == row::search_events::FILLER ? kFillerReach : kReach);
}

void CourseEvents::ShowAllAgain() {
  for (CourseEvent& event : ahead_) {
    for (EventObject& object : event.objects) object.show = true;
  }
}

void CourseEvents::UpdataEventObj(const Explorer& explorer) {
  for (EventObjects& objects : behind_) {
    // Computed afresh from the distance, not added up: 40 past the object gives 6, and 256 past it
    // gives 60, which is out of sight.
    for (EventObject& object : objects) object.y = (explorer.X() - kReach - object.x) / 4;
  }
  std::erase_if(behind_, [](const EventObjects& objects) {
    return std::ranges::all_of(objects,
                               [](const EventObject& object) { return object.y >= kOutOfSight; });
  });
  for (CourseEvent& event : ahead_) {
    for (EventObject& object : event.objects) Animate(object, explorer);
  }
}

void CourseEvents::ListAhead(Fields& fields) {
  fields.List(ahead_, [&](CourseEvent& event) {
    fields.Int(event.id);
    // Checked right after listing, because GetRecord looks the id up without a test of its own.
    fields.Check("an event of the exploration",
                 AppData::GetInstance().searchEventList_.Has(event.id));
    ListObjects(fields, event.objects);
  });
}

void CourseEvents::ListBehind(Fields& fields) {
  fields.List(behind_, [&](EventObjects& objects) { ListObjects(fields, objects); });
}

}  // namespace game
