#pragma once

#include <vector>

#include "game/data/search_event.h"

namespace game {

class Course;
class Fields;
struct Explorer;

using EventObjects = std::vector<EventObject>;

/// An event as it stands on a course.
struct CourseEvent {
  SearchEvent& GetRecord() const;

  int id = 0;
  EventObjects objects;
};

/// The events that lie ahead of the explorer, the current one first, and the objects of those that
/// he has walked past, which sink out of sight. A part of `SearchCourse`.
class CourseEvents {
 public:
  /// How far below the ground no object shows any more.
  static constexpr int kOutOfSight = 60;

  /// Rolls the events of a new run and spreads them evenly, the last at the end of the course.
  void LayOut(const Course& course, int areaLevel);

  /// These raise when there is none.
  CourseEvent& Current() { return ahead_.at(0); }
  EventObject& FirstObject() { return Current().objects.at(0); }

  /// Marks the current event as seen once it is near. True when the explorer has reached it.
  bool Approach(const Explorer& explorer);
  void LeaveObjectsBehind() { behind_.push_back(Current().objects); }
  void ShowAllAgain();
  void UpdataEventObj(const Explorer& explorer);

  // Saves hold the two apart.
  void ListAhead(Fields& fields);
  void ListBehind(Fields& fields);

  std::vector<CourseEvent> ahead_;
  std::vector<EventObjects> behind_;
};

}  // namespace game
