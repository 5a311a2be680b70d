/*
 * Checks how fingers, the mouse and the wheel reach a surface as pointer events. Raw input goes to
 * the host, Frame lets the canvas work through it, and the canvas passes events by way of the
 * surface manager to a surface that writes them down; Events returns the notes of a single step.
 * Reports count y from the bottom and events from the top, so 20 on a screen 100 high becomes 80.
 * Several tests cut a touch off midway and check that the next one begins cleanly, as pointer 0.
 */
#include <sstream>

#include "framework/input/surface/surface_manager_base.h"
#include "host/gpu/context.h"
#include "host/window/screen.h"
#include "tests/framework/input/canvas_fixture.h"

namespace velmo::loom {
namespace {

using host::Input;

/// Notes the pointer events that reach it: action, then id and place of each pointer.
class RecordingSurface : public SurfaceBase {
 public:
  void OnTouchEvent(TouchEvent&) override {}
  void Draw(Graphics&) override {}
  bool IsGameSurface() const override { return true; }
  void RotateClear() override {}
  int GetMouseWheelMode() const override { return wheelMode; }
  bool KeepsTouches() const override { return isKeypad; }
  void OnReceiveTouchEvent(const MotionEvent& evt) override {
    std::ostringstream text;
    // The action is written in hexadecimal, ids and places in decimal numbers.
    text << std::hex << evt.action << std::dec;
    for (const auto& pointer : evt.pointers) {
      text << " " << pointer.id << ":" << pointer.x << "," << pointer.y;
    }
    log += (log.empty() ? "" : " | ") + text.str() + (evt.isRightClick ? " right" : "");
  }

  std::string log;
  int wheelMode = Canvas::WHEEL_SCROLLS;
  bool isKeypad = false;
};

class OneSurface : public SurfaceManagerBase {
 public:
  explicit OneSurface(std::shared_ptr<SurfaceBase> surface) { surfaceList_ = {std::move(surface)}; }
  // Does nothing, so the surface keeps the size that the test gives it.
  void AdjustSurfaceLayout() override {}
};

/// A screen of 1000 x 100 pixels with one surface on its left half.
class CanvasPointerTest : public CanvasFixture {
 protected:
  static void SetUpTestSuite() {
    host::HeadlessContext::Ensure();
    host::Screen::SetResolution(1000, 100);
  }

  CanvasPointerTest() {
    surface_->SetSize(500, 100);
    canvas_.SetSurfaceManager(&manager_);
  }
  // The canvas holds a plain pointer to the manager, which is a member here, so it has to let go
  // before the members are destroyed.
  ~CanvasPointerTest() override { canvas_.SetSurfaceManager(nullptr); }

  std::string Events() {
    // Drops notes of earlier steps that no test has looked at.
    surface_->log.clear();
    Frame();
    return surface_->log;
  }

  std::shared_ptr<RecordingSurface> surface_ = std::make_shared<RecordingSurface>();
  // Built from the surface, so it has to be declared after it.
  OneSurface manager_{surface_};
};

TEST_F(CanvasPointerTest, FingersArriveAsActionsFromTheTopLeft) {
  struct Step {
    std::vector<std::tuple<int, Input::Finger, host::Vector2>> fingers;
    std::string events;
  };
  constexpr auto kDown = Input::Finger::kDown, kMove = Input::Finger::kMove,
                 kUp = Input::Finger::kUp, kCancel = Input::Finger::kCancel;
  // A finger gets the lowest free number, so 7 becomes pointer 0 and 8 pointer 1. Places are cut
  // to whole pixels before they are turned over: 20.7 becomes 20 and then 80, not 79.
  const std::vector<std::vector<Step>> cases = {
      {{{{7, kDown, {10.7f, 20.7f}}}, "0 0:10,80"},
       {{}, ""},
       {{{7, kMove, {15, 20}}}, "2 0:15,80"},
       {{{7, kUp, {15, 20}}}, "1 0:15,80"}},
      // Two at once, then both up.
      {{{{7, kDown, {1, 0}}, {8, kDown, {2, 0}}}, "0 0:1,100 | 205 1:2,100"},
       {{{7, kUp, {1, 0}}, {8, kUp, {2, 0}}}, "206 1:2,100 | 1 0:1,100"}},
      // While one moves, the others only join and leave.
      {{{{7, kDown, {1, 0}}}, "0 0:1,100"},
       {{{7, kMove, {5, 0}}, {8, kDown, {2, 0}}}, "205 1:2,100 | 2 0:5,100"},
       {{{7, kMove, {9, 0}}, {8, kUp, {2, 0}}}, "2 0:9,100 | 206 1:2,100"},
       {{{7, kCancel, {9, 0}}}, "3 0:9,100"}},
  };
  for (const auto& steps : cases) {
    for (const Step& step : steps) {
      // Reports of one step go in together, and the canvas makes separate events of them.
      for (const auto& [id, what, at] : step.fingers) Input::ReportTouch(id, what, at);
      EXPECT_EQ(Events(), step.events);
    }
    // An empty step, so that the next case begins with no finger left over.
    Frame();
  }
}

TEST_F(CanvasPointerTest, TouchesOfTheTimeBeforeAClearingStayWithoutEffect) {
  Input::ReportTouch(7, Input::Finger::kDown, {1, 0});
  Frame();
  // The finger stays down, but its touch is over for the surface: neither its move nor its release
  // arrives.
  canvas_.ClearKeyBuffer();
  Input::ReportTouch(7, Input::Finger::kMove, {50, 0});
  EXPECT_EQ(Events(), "");
  Input::ReportTouch(7, Input::Finger::kUp, {50, 0});
  EXPECT_EQ(Events(), "");
  Frame();
  Input::ReportTouch(7, Input::Finger::kDown, {1, 0});
  EXPECT_EQ(Events(), "0 0:1,100");
}

TEST_F(CanvasPointerTest, AMousePressOfTheTimeBeforeAClearingIsForgotten) {
  for (const bool keypad : {false, true}) {
    surface_->isKeypad = keypad;
    Input::ReportMouseMove({10, 20});
    Input::ReportMouseButton(0, true);
    EXPECT_EQ(Events(), "0 0:10,80");
    Input::ReportMouseButton(0, false);
    // Between two steps the button went up and down again, so its state alone looks unchanged.
    Input::ReportMouseButton(0, true);  // no frame has seen this one
    canvas_.ClearKeyBuffer();
    Input::ReportMouseMove({12, 20});
    // The keypad is told by a cancel, action 3, at the last place it knew rather than at the
    // mouse's new one.
    EXPECT_EQ(Events(), keypad ? "3 0:10,80" : "") << "only a keypad has kept the touch so far";
    EXPECT_EQ(Events(), "");
    Input::ReportMouseButton(0, true);
    EXPECT_EQ(Events(), "0 0:12,80");
    // This time the button is down in a touch already under way; the keypad's cancel comes once
    // the button goes up.
    canvas_.ClearKeyBuffer();
    Input::ReportMouseMove({30, 20});
    EXPECT_EQ(Events(), "") << "the button is still down";
    Input::ReportMouseButton(0, false);
    EXPECT_EQ(Events(), keypad ? "3 0:12,80" : "");
  }
}

TEST_F(CanvasPointerTest, ATouchThatIsCutOffNeitherTapsNorCostsTheNextOne) {
  // Input moves on by a frame without the canvas taking a step, so the canvas has to find out
  // afterwards that the touch has ended.
  const auto leaveAndReturn = [] {
    Input::ReleaseAll();
    Input::BeginFrame(0.05f);
    KInput::Update();  // nothing more runs while the program is hidden
  };
  Input::ReportMouseMove({10, 20});
  Input::ReportMouseButton(0, true);
  Frame();
  leaveAndReturn();
  // A release passed on here would end the old touch as a tap.
  Input::ReportMouseButton(0, false);
  EXPECT_EQ(Events(), "");
  Input::ReportMouseButton(0, true);
  EXPECT_EQ(Events(), "0 0:10,80");
  Input::ReportMouseButton(0, false);
  Frame();

  Input::ReportTouch(7, Input::Finger::kDown, {1, 0});
  Frame();
  leaveAndReturn();
  // No release of finger 7 was ever reported, yet 8 becomes pointer 0, so the lost finger holds no
  // number.
  Input::ReportTouch(8, Input::Finger::kDown, {2, 0});
  EXPECT_EQ(Events(), "0 0:2,100");
}

TEST_F(CanvasPointerTest, ADevelopersThirdFingerEndsAllTouchesUntilTheyAreUp) {
  Input::ReportTouch(7, Input::Finger::kDown, {1, 0});
  Input::ReportTouch(8, Input::Finger::kDown, {2, 0});
  Frame();
  Input::ReportTouch(9, Input::Finger::kDown, {3, 0});
  // One cancel ends both touches, and the third finger itself never shows up.
  EXPECT_EQ(Events(), "3 0:1,100 1:2,100");
  Input::ReportTouch(8, Input::Finger::kUp, {2, 0});
  Input::ReportTouch(9, Input::Finger::kUp, {3, 0});
  Frame();
  // Finger 7 is still down from before, so its moves stay without effect until it is up too.
  Input::ReportTouch(7, Input::Finger::kMove, {50, 0});
  EXPECT_EQ(Events(), "");
  Input::ReportTouch(7, Input::Finger::kUp, {50, 0});
  Frame();
  Frame();
  Input::ReportTouch(7, Input::Finger::kDown, {1, 0});
  EXPECT_EQ(Events(), "0 0:1,100");
}

TEST_F(CanvasPointerTest, TheMouseStandsForAFinger) {
  Input::ReportMouseMove({10, 20});
  EXPECT_EQ(Events(), "");
  Input::ReportMouseButton(0, true);
  EXPECT_EQ(Events(), "0 0:10,80");
  // Cut to whole pixels this is 10,80 again.
  Input::ReportMouseMove({10.5f, 20.5f});
  EXPECT_EQ(Events(), "") << "less than a pixel is no move";
  Input::ReportMouseMove({12, 20});
  EXPECT_EQ(Events(), "2 0:12,80");
  Input::ReportMouseButton(0, false);
  EXPECT_EQ(Events(), "1 0:12,80");
}

TEST_F(CanvasPointerTest, TheRightButtonReachesOnlyAreasThatAskForIt) {
  Input::ReportMouseMove({10, 20});
  // No area has asked for the right button yet, so the press is dropped.
  Input::ReportMouseButton(1, true);
  EXPECT_EQ(Events(), "");
  Input::ReportMouseButton(1, false);
  Frame();
  surface_->SetTouchRegistEnable(true);
  // The area covers 0 to 50 across and the full height, so the mouse at 10,80 is inside it.
  surface_->AddTouchComponent(1, 0, 0, 50, 100, 0,
                              TouchOption::Create(TouchOption::FLAG_RIGHT_CLICK));
  Input::ReportMouseButton(1, true);
  EXPECT_EQ(Events(), "0 0:10,80 right");
  Input::ReportMouseButton(1, false);
  // The release comes as a plain one; just the press carries the mark.
  EXPECT_EQ(Events(), "1 0:10,80");
}

TEST_F(CanvasPointerTest, AWheelThatZoomsPinchesWithTwoFingers) {
  Input::ReportWheel(1);
  EXPECT_EQ(Events(), "") << "this one scrolls";
  surface_->wheelMode = Canvas::WHEEL_ZOOMS;
  Input::ReportWheel(1);
  // The fingers go down at both edges of the surface, at half its height, and a notch moves the
  // second one by 20 pixels.
  EXPECT_EQ(Events(), "0 0:0,50 | 105 0:0,50 1:500,50 | 2 0:0,50 1:520,50");
  Input::ReportWheel(-50);
  // Fifty notches back would be 520 - 1000, far left of the first finger, so the second stops at
  // 0.
  EXPECT_EQ(Events(), "2 0:0,50 1:0,50") << "the fingers meet";
  // In this mode the wheel presses no keys besides.
  EXPECT_EQ(canvas_.GetKeyState(), 0);
  Input::ReportMouseButton(0, true);
  EXPECT_EQ(Events().substr(0, 1), "0") << "a press ends the pinch";
}

TEST_F(CanvasPointerTest, TheLastDeviceUsedIsKnownFromTheNextStepOn) {
  using Devices = Canvas::InputDevices;
  // Two steps: the device is noticed in the first and known from the second.
  const auto after = [this] {
    Frame();
    Frame();
    return canvas_.GetCurrentInputDevice();
  };
  Input::ReportKey(host::Key::kUp, true);
  EXPECT_EQ(after(), Devices::Keyboard);
  Input::ReportMouseMove({10, 10});
  Input::ReportKey(host::Key::kUp, false);
  Input::ReportMouseButton(0, true);
  EXPECT_EQ(after(), Devices::Mouse);
  Input::ReportMouseButton(0, false);
  // At 900 the finger is right of the surface, which ends at 500.
  Input::ReportTouch(1, Input::Finger::kDown, {900, 10});
  EXPECT_EQ(after(), Devices::Mouse) << "a touch beside the game tells nothing";
  // The same finger counts as soon as it moves onto the surface, although it went down outside.
  Input::ReportTouch(1, Input::Finger::kMove, {10, 10});
  EXPECT_EQ(after(), Devices::Touch);
  EXPECT_TRUE(canvas_.IsPointingDevice());
}

TEST_F(CanvasPointerTest, TheScreenIsMeasuredByAFixedShapeWhileOneIsSet) {
  EXPECT_EQ(canvas_.GetHeight(), 100);
  canvas_.SetAspectRatio(1280, 720);
  // 1000 * 720 / 1280 = 562.5, cut to 562; the width of the screen leads.
  EXPECT_EQ(canvas_.GetHeight(), 562);
  // Without arguments the fixed shape is dropped and the screen's own size counts again.
  canvas_.SetAspectRatio();
  canvas_.ChangeControllerType();
  canvas_.JumpScreenCursor(2000, 0);
  // The cursor is kept 8 pixels inside the edges: 2000 becomes 1000 - 8 = 992, and 0 becomes 8.
  EXPECT_EQ(canvas_.GetScreenCursor(), (host::Vector2{992, 8}));
  // Switches the cursor mode off again.
  canvas_.ChangeControllerType();
}

}  // namespace
}  // namespace velmo::loom
