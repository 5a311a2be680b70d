/*
 * Queues the texts, balloons and touch areas that were put into a picture and passes the touch
 * areas on to their surfaces. The queues are made when the first task is added. A queued touch
 * area holds its component through hasCount, raised on adding and lowered when the queue is
 * released. RegisterTouchTasks gives the surfaces moved copies, so the queue itself stays as it
 * was.
 */
#include "framework/resources/image/image_tasks.h"

#include "framework/graphics/graphics.h"
#include "framework/graphics/graphics_scopes.h"
#include "framework/input/surface/surface_base.h"
#include "framework/input/surface/touch_component.h"

namespace velmo::loom {
namespace {

ImageTasks& Made(std::unique_ptr<ImageTasks>& tasks) {
  if (!tasks) tasks = std::make_unique<ImageTasks>();
  return *tasks;
}

/// Held components and options are not given to other areas.
void ChangeHolds(TouchComponent& component, int by) {
  component.hasCount += by;
  if (component.option) component.option->hasCount += by;
}

}  // namespace

Image::TouchTask::TouchTask(SurfaceBase& surface, std::shared_ptr<TouchComponent> component)
    : Surface(&surface), Component(std::move(component)) {
  // The ratio is a percentage: at 150 an x of 7 becomes 10. The small addition keeps a product
  // just below a whole number, such as 28.999998, from losing one. The component itself is
  // changed, so a second task made from it would scale it again.
  const float scale = surface.GetScaleRatio() / 100;
  for (int* value : {&Component->x, &Component->y, &Component->width, &Component->height}) {
    *value = static_cast<int>(scale * static_cast<float>(*value) + 0.01f);
  }
}

void Image::AddTextRenderTask(const TextRenderTask& task) {
  Made(tasks_).texts.Add(task);
}

void Image::AddBalloonRenderTask(const BalloonRenderTask& task) {
  Made(tasks_).balloons.Add(task);
}

void Image::AddTouchTask(const TouchTask& task) {
  ChangeHolds(*task.Component, 1);
  Made(tasks_).touches.Add(task);
}

void Image::ClearTasks() {
  if (tasks_) tasks_->Clear();
}

void ImageTasks::Clear() {
  texts.Reset();
  balloons.Reset();
  ReleaseTouches();
}

void ImageTasks::ReleaseTouches() {
  // Has to come before the reset, after which Current is empty and the holds could not be given
  // back. The emptied slots keep their shared pointers until they are refilled.
  for (const Image::TouchTask& task : touches.Current()) ChangeHolds(*task.Component, -1);
  touches.Reset();
}

// The picture must have tasks, as they are used unchecked. Areas that the surface reports as
// present are passed over.
void Graphics::RegisterTouchTasks(Image& image, const ImageArea& area) {
  for (const Image::TouchTask& task : image.Tasks()->touches.Current()) {
    if (task.Surface->ExistTouchComponent(*task.Component)) continue;
    const auto copy = std::make_shared<TouchComponent>(*task.Component);
    // Moves from the picture to where it is drawn: x = 30, with the source starting at 20 and
    // drawn at 100, gives 110.
    copy->x = static_cast<int>(area.x + static_cast<float>(copy->x) - area.sx);
    copy->y = static_cast<int>(area.y + static_cast<float>(copy->y) - area.sy);
    // The copy took over the original's count, but no queued task holds the copy.
    copy->hasCount = 0;
    if (copy->option) copy->option->hasCount = 0;
    task.Surface->AddTouchComponent(copy);
  }
}

}  // namespace velmo::loom
