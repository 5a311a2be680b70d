#pragma once

#include <memory>
#include <vector>

#include "game/util/framework.h"

namespace game {

class Course;

/// The landscape that scrolls behind and in front of the explorer, its layers at different speeds.
/// It is only a picture: a run makes it when it is first drawn, and a course's always looks alike.
class CourseScenery {
 public:
  /// Where the strip is, and how far it has scrolled.
  struct View {
    int left, top, width;
    int walked;  // the explorer's place
    int scroll;  // 0 or less
  };

  explicit CourseScenery(const Course& course);
  ~CourseScenery();

  /// Where on the screen the course begins.
  static int StartOfCourse(const View& view) { return view.left + view.scroll + 30; }
  /// By how much the water lifts or lowers a thing. A greater `slowness` halves the pace.
  int Wave(int walked, int slowness) const;

  void DrawBack(Graphics& g, const View& view) const;
  void DrawFront(Graphics& g, const View& view) const;

 private:
  bool IsWater() const;

  const Course& course_;
  std::unique_ptr<ResourceManager> pictures_;
  std::vector<int> objects_;  // their places
};

}  // namespace game
