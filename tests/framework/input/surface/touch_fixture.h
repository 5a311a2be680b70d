/*
 * Sets up the canvas with a manager and one surface, and turns delivered events into a line of
 * text for tests to compare. A step registers the areas, passes the input to the canvas, empties
 * the log and lets the manager deliver, and the surface then writes into the fixture's string.
 */
#pragma once

#include <gtest/gtest.h>

#include <functional>
#include <string>
#include <vector>

#include "framework/graphics/graphics.h"
#include "framework/input/canvas/canvas.h"
#include "framework/input/surface/surface_manager_base.h"
#include "framework/settings/config.h"
#include "host/base/text.h"
#include "host/gpu/context.h"
#include "host/input/input.h"

namespace velmo::loom {

class TestSurface : public SurfaceBase {
 public:
  explicit TestSurface(std::string& log) : log_(log) { SetSize(240, 240); }

  void Draw(Graphics&) override {}
  bool IsGameSurface() const override { return true; }
  void RotateClear() override {}
  /// Notes "1:DOWN" for the area 1, and how far for drags and pinches.
  void OnTouchEvent(TouchEvent& e) override {
    // Cuts a fixed prefix of 16 characters, so a change to the start of ToString's text would
    // shift the logged names.
    std::string name = host::ToUtf8(e.ToString().substr(16));
    if (e.type == TouchEvent::TYPE_PINCH_START) name = "PINCH_START";
    if (e.type == TouchEvent::TYPE_PINCH) name = "PINCH(" + std::to_string(e.pinch) + ")";
    // Keeps the part before the first blank; without a blank the whole name stays.
    name = name.substr(0, name.find(' '));
    // A drag by nothing gets no brackets, as in "1:CELL_DRAG".
    if (e.dx != 0 || e.dy != 0) {
      name += "(" + std::to_string(e.dx) + "," + std::to_string(e.dy) + ")";
    }
    log_ += (log_.empty() ? "" : " ") + std::to_string(e.component->id) + ":" + name;
    // Runs after the event is noted, so an event whose handler throws is still in the log.
    if (handler) handler(e);
  }

  std::function<void(TouchEvent&)> handler;

 private:
  std::string& log_;
};

class TestManager : public SurfaceManagerBase {
 public:
  void AdjustSurfaceLayout() override {}
  void Add(std::shared_ptr<SurfaceBase> surface) { surfaceList_.push_back(std::move(surface)); }
};

/// A surface of 240 x 240 units at the corner of the screen, with areas that are registered anew in
/// every step, as screens do.
class TouchFixture : public testing::Test {
 protected:
  struct Area {
    int id, x, y, width, height;
    // Called again at each registration; when empty, the area is registered with a null option.
    std::function<TouchOption::Ptr()> option;
    int value = 0;
  };

  TouchFixture() {
    Config::LOWDEPTH_TEST = true;  // the canvas need not try the device's depth buffer
    Canvas::GetInstance().SetSurfaceManager(&manager_);
    manager_.Add(surface_);
  }
  // GoogleTest runs this before it builds the suite's first fixture, so the context is there when
  // the constructor reaches the canvas.
  static void SetUpTestSuite() { host::HeadlessContext::Ensure(); }
  // The canvas outlives the fixture and would otherwise keep a pointer to a destroyed manager.
  ~TouchFixture() override { Canvas::GetInstance().SetSurfaceManager(nullptr); }

  void Register() {
    manager_.ClearTouchComponent();
    manager_.BeginTouchRegist(graphics_);
    for (const Area& area : areas_) {
      surface_->AddTouchComponent(area.id, area.x, area.y, area.width, area.height, area.value,
                                  area.option ? area.option() : nullptr);
    }
    manager_.EndTouchRegist(graphics_);
  }

  static MotionEvent Mouse(int action, std::vector<host::Vector2> pointers) {
    MotionEvent event{.action = action, .pointers = {}, .isMousePointer = true};
    for (const host::Vector2& at : pointers) {
      // The id is the place in the list, 0 for the first finger and 1 for the second, so a finger
      // must keep its place from event to event.
      event.pointers.push_back(
          {.id = static_cast<int>(event.pointers.size()), .x = at.x, .y = at.y});
    }
    return event;
  }

  /// One paint and one step, with what arrives between them. Answers the delivered events.
  std::string Step(const std::vector<MotionEvent>& input = {}) {
    Register();
    for (const MotionEvent& event : input) Canvas::GetInstance().OnTouchEvent(event);
    // Emptied just before delivery, so the answer holds nothing from earlier steps.
    log_.clear();
    manager_.DoEvents();
    return log_;
  }

  std::string Down(float x, float y) { return Step({Mouse(MotionEvent::ACTION_DOWN, {{x, y}})}); }
  std::string Move(float x, float y) { return Step({Mouse(MotionEvent::ACTION_MOVE, {{x, y}})}); }
  std::string Up(float x, float y) { return Step({Mouse(MotionEvent::ACTION_UP, {{x, y}})}); }

  Graphics graphics_;
  std::vector<Area> areas_;
  // Must stay declared before the manager and the surface: the surface refers to this string, and
  // the manager shares ownership of the surface.
  std::string log_;
  TestManager manager_;
  std::shared_ptr<TestSurface> surface_ = std::make_shared<TestSurface>(log_);
};

}  // namespace velmo::loom
