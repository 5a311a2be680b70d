/*
 * Checks that handling touches settles into frames that allocate no memory. Each frame registers
 * 200 overlapping areas, moves a finger ten times and lets the manager deliver the events. The
 * first frames may allocate, and only the later ones are counted.
 */
#include "host/window/screen.h"
#include "tests/framework/input/surface/touch_fixture.h"
#include "tests/support/allocations.h"

namespace velmo::loom {
namespace {

class QuietSurface : public SurfaceBase {
 public:
  QuietSurface() { SetSize(240, 240); }
  void OnTouchEvent(TouchEvent&) override { ++events; }
  void Draw(Graphics&) override {}
  bool IsGameSurface() const override { return true; }
  void RotateClear() override {}

  int events = 0;
};

TEST(SteadyFrameTest, AFrameOfTouchesAllocatesNothing) {
  host::HeadlessContext::Ensure();
  host::Screen::SetResolution(240, 240);
  Config::LOWDEPTH_TEST = true;
  Graphics g;
  Canvas& canvas = Canvas::GetInstance();
  const auto surface = std::make_shared<QuietSurface>();
  TestManager manager;
  manager.Add(surface);
  canvas.SetSurfaceManager(&manager);
  const auto frame = [&](int x) {
    manager.ClearTouchComponent();
    manager.BeginTouchRegist(g);
    // Each area is 20 wide and starts one to the right of the last, so at x 100 the areas 81 to
    // 100 overlap and many take part in a move.
    for (int i = 0; i < 200; ++i) {
      surface->AddTouchComponent(i, i, 0, 20, 200, i,
                                 TouchOption::Create({i, 2})
                                     ->Keys(i)
                                     ->Margin(1, 2, 3, 4)
                                     ->Flag(TouchOption::FLAG_THROUGH));
    }
    manager.EndTouchRegist(g);
    for (int i = 0; i < 10; ++i) {
      host::Input::ReportTouch(1, host::Input::Finger::kMove,
                               {static_cast<float>(x), static_cast<float>(100 + i)});
      host::Input::BeginFrame(0.05f);
      canvas.OnInputUpdate();
    }
    canvas.DecideKeyState();
    manager.DoEvents();
  };

  host::Input::ReportTouch(1, host::Input::Finger::kDown, {100, 100});
  // Lets pools and buffers grow to the size a frame needs before the count is taken.
  for (int i = 0; i < 3; ++i) frame(100 + i);
  const int before = CountAllocations();
  const int events = surface->events;
  for (int i = 0; i < 5; ++i) frame(100 + i);
  EXPECT_EQ(CountAllocations(), before);
  // Five frames make 50 moves. More than 100 new events prove that the frames did real work, as
  // idle ones would allocate nothing either.
  EXPECT_GT(surface->events, events + 100);
  host::Input::ReleaseAll();
  // The manager lives on this test's stack, so the shared canvas must let go of it before the test
  // ends.
  canvas.SetSurfaceManager(nullptr);
}

}  // namespace
}  // namespace velmo::loom
