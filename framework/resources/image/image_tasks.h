#pragma once

#include <cstddef>
#include <memory>
#include <span>
#include <string>
#include <vector>

#include "framework/graphics/text/balloon.h"
#include "framework/graphics/text/font.h"
#include "framework/resources/image/image.h"
#include "framework/util/text/shared_text.h"

namespace velmo::loom {

class Offscreen;
class SurfaceBase;
class TouchComponent;

/// A text drawn into a picture.
struct Image::TextRenderTask {
  SharedText Text;
  float X = 0, Y = 0;
  int Anchor = 0;
  int Color = 0;
  loom::Font Font;
};

/// A speech balloon drawn into a picture; the task has its own copy.
struct Image::BalloonRenderTask {
  loom::Balloon Balloon;
  float X = 0, Y = 0;
  loom::Offscreen* Offscreen = nullptr;
};

/// A touch area registered while a picture was drawn into.
struct Image::TouchTask {
  /// Scales the area from the surface's units, in place.
  TouchTask(SurfaceBase& surface, std::shared_ptr<TouchComponent> component);

  SurfaceBase* Surface;
  std::shared_ptr<TouchComponent> Component;
};

/// A list that keeps its entries when it is emptied, so that refilling it allocates nothing.
template <typename T>
class TaskList {
 public:
  void Add(const T& task) {
    if (count_ < tasks_.size()) {
      tasks_[count_] = task;
    } else {
      tasks_.push_back(task);
    }
    ++count_;
  }
  std::span<T> Current() { return std::span(tasks_).first(count_); }
  void Reset() { count_ = 0; }

 private:
  std::vector<T> tasks_;
  size_t count_ = 0;
};

/// What waits to be drawn into a picture by the offscreen layer that owns it.
struct ImageTasks {
  ~ImageTasks() { ReleaseTouches(); }
  void Clear();
  void ReleaseTouches();

  TaskList<Image::TextRenderTask> texts;
  TaskList<Image::BalloonRenderTask> balloons;
  TaskList<Image::TouchTask> touches;
};

}  // namespace velmo::loom
