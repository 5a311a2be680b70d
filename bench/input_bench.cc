/*
 * Sets the cost of handling touches against the cost of drawing what is touched. `Buttons` both
 * draws a grid and registers its touch areas, and `Manager` holds it as its one surface. The areas
 * are registered once, within a paint of the canvas; after that one callback sends events through
 * the canvas and lets the manager work them off, and the other paints the grid and reads the
 * pixels back.
 */
#include "bench/ratio.h"
#include "framework/graphics/graphics.h"
#include "framework/input/canvas/canvas.h"
#include "framework/input/surface/surface_manager_base.h"
#include "framework/settings/config.h"
#include "host/gpu/context.h"
#include "host/window/screen.h"

// A step that offers ten pointer events to 200 touch areas may take a hundredth of the frame that
// draws the areas' buttons.

namespace velmo::loom {
namespace {

constexpr int kAreas = 200, kEvents = 10;
constexpr int kWidth = 720, kHeight = 840;

class Buttons : public SurfaceBase {
 public:
  Buttons() { SetSize(kWidth, kHeight); }
  void OnTouchEvent(TouchEvent&) override {}
  bool IsGameSurface() const override { return true; }
  void RotateClear() override {}

  void Draw(Graphics& g) override {
    g.FillRect(0, 0, kWidth, kHeight, Graphics::TEAL);
    for (int i = 0; i < kAreas; ++i) {
      const auto x = static_cast<float>(X(i)), y = static_cast<float>(Y(i));
      g.FillRoundRect(x, y, 60, 36, 6, Graphics::NAVY);
      g.FillRoundRect(x + 2, y + 2, 56, 32, 5, Graphics::SILVER);
      g.DrawRect(x + 4, y + 4, 50, 26, Graphics::WHITE);
    }
  }
  // Places and size match the outer rectangle in `Draw`, so each area lies exactly under its
  // button.
  void Register() {
    for (int i = 0; i < kAreas; ++i) {
      AddTouchComponent(1, X(i), Y(i), 60, 36, i, TouchOption::Create(TouchOption::FLAG_MARKER));
    }
  }

 private:
  // Twelve columns of 60 fill the width of 720. The last area, 199, is in column 7 and row 16, at
  // 420, 640, and ends at 676, well within the height of 840.
  static int X(int i) { return i % 12 * 60; }
  static int Y(int i) { return i / 12 * 40; }
};

class Manager : public SurfaceManagerBase {
 public:
  explicit Manager(std::shared_ptr<SurfaceBase> surface) { surfaceList_ = {std::move(surface)}; }
  void AdjustSurfaceLayout() override {}
};

void TouchAgainstDrawing(benchmark::State& state) {
  const host::HeadlessContext context;
  host::Screen::SetResolution(kWidth, kHeight);
  Config::LOWDEPTH_TEST = true;
  Canvas& canvas = Canvas::GetInstance();
  const auto buttons = std::make_shared<Buttons>();
  Manager manager(buttons);
  canvas.SetSurfaceManager(&manager);
  Graphics* g = canvas.BeginPaint();
  manager.BeginTouchRegist(*g);
  buttons->Register();
  manager.EndTouchRegist(*g);
  canvas.EndPaint();

  MotionEvent event{.action = MotionEvent::ACTION_DOWN,
                    .pointers = {{.id = 0, .x = 350, .y = 400}}};
  const auto touch = [&] {
    for (int i = 0; i < kEvents; ++i) {
      // x runs from 350 to 359 at y = 400, so all events fall into column 5 and row 10, which is
      // area 125.
      event.pointers[0].x = static_cast<float>(350 + i);
      canvas.OnTouchEvent(event);
      // The event outlives the call, so only the very first one presses; all later ones, in later
      // rounds too, are moves of the same pointer.
      event.action = MotionEvent::ACTION_MOVE;
    }
    manager.DoEvents();
  };
  const auto draw = [&] {
    manager.Draw(*canvas.BeginPaint());
    canvas.EndPaint();
    benchmark::DoNotOptimize(host::Screen::ReadPixels());
  };
  CompareWith(state, 0.01, touch, draw);
  // The canvas was given the address of a local manager, which is gone when this function returns.
  canvas.SetSurfaceManager(nullptr);
}
BENCHMARK(TouchAgainstDrawing)->Iterations(200);

}  // namespace
}  // namespace velmo::loom
