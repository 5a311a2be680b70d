#pragma once

#include <utility>

#include "framework/graphics/offscreen/offscreen.h"
#include "framework/input/canvas/canvas.h"

namespace velmo::loom {

/// Callbacks may dispose the layer: what it draws with then goes once they are done.
class Offscreen::Drawing {
 public:
  explicit Drawing(Offscreen& layer) : layer_(layer), outer_(std::exchange(layer.drawing_, true)) {}
  ~Drawing() {
    layer_.drawing_ = outer_;
    if (!outer_ && layer_.dispose_) layer_.CleanUp();
  }
  Drawing(const Drawing&) = delete;
  Drawing& operator=(const Drawing&) = delete;

 private:
  Offscreen& layer_;
  const bool outer_;
};

/// What is drawn beside the meshes goes into these lists instead of the picture's own.
class Offscreen::TasksAside {
 public:
  TasksAside(Image& image, std::unique_ptr<ImageTasks>& tasks) : image_(image), tasks_(tasks) {
    image_.SwapTasks(tasks_);
  }
  ~TasksAside() { image_.SwapTasks(tasks_); }
  TasksAside(const TasksAside&) = delete;
  TasksAside& operator=(const TasksAside&) = delete;

 private:
  Image& image_;
  std::unique_ptr<ImageTasks>& tasks_;
};

/// A paint of one of the layer's contexts, in logical units. With `anew` it begins with nothing.
class Offscreen::Pass {
 public:
  Pass(Offscreen& layer, Graphics& g, int meshId, bool anew)
      : layer_(layer), g_(g), meshId_(meshId), anew_(anew) {
    if (anew) {
      canvas_.BeginPaint(&g, meshId);
    } else {
      canvas_.BeginAlterStaticRender(&g, meshId);
    }
    if (layer.useDensity_ > 1) g.Scale(static_cast<float>(layer.useDensity_ * 100));
  }
  ~Pass() {
    if (anew_) {
      canvas_.EndPaint(g_, meshId_);
    } else {
      canvas_.EndAlterStaticRender(g_, meshId_);
    }
    layer_.isEmpty_ = false;
    Graphics::SetCurrent(outer_);
  }
  Pass(const Pass&) = delete;
  Pass& operator=(const Pass&) = delete;

 private:
  Canvas& canvas_ = Canvas::GetInstance();
  Graphics* const outer_ = Graphics::GetCurrent();
  Offscreen& layer_;
  Graphics& g_;
  const int meshId_;
  const bool anew_;
};

}  // namespace velmo::loom
