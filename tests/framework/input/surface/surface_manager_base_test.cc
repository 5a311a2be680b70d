/*
 * Checks how one manager drives several surfaces: which one is current while it draws, which one
 * gets a touch first, and which rectangle encloses them. The fixture's manager already holds a
 * surface at the corner, so a surface added here is the second one and lies above it.
 */
#include "framework/input/surface/surface_manager_base.h"

#include "framework/input/surface/touch_regist_scope.h"
#include "framework/resources/image/image.h"
#include "javalib/exceptions.h"
#include "tests/framework/input/surface/touch_fixture.h"

namespace velmo::loom {
namespace {

using SurfaceManagerBaseTest = TouchFixture;

class BrokenSurface : public TestSurface {
 public:
  using TestSurface::TestSurface;
  void Draw(Graphics&) override {
    EXPECT_EQ(SurfaceManagerBase::CurrentSurface(), this);
    throw FormatException(u"broken screen");
  }
};

class LayeredSurface : public TestSurface {
 public:
  using TestSurface::TestSurface;
  void Draw(Graphics& g) override {
    // Touches are closed here before the layer opens them for itself, so the check at the end can
    // tell whether the layer's scope leaks out.
    SetTouchRegistEnable(false);
    {
      Graphics layer(Image::CreateImage(1, 1, Image::Format::ARGB32, Image::Filter::Point));
      Graphics::SetCurrent(&layer);
      // Declared after the layer, so it ends first, while the layer still exists.
      const TouchRegistScope touches(true);
    }
    Graphics::SetCurrent(&g);
    EXPECT_FALSE(registTouch());
  }
};

TEST_F(SurfaceManagerBaseTest, DrawingIntoALayerOpensNoClosedTouches) {
  manager_.Add(std::make_shared<LayeredSurface>(log_));
  manager_.Draw(graphics_);
  // The surface leaves a graphics current that ends with the test.
  Graphics::SetCurrent(nullptr);
}

TEST_F(SurfaceManagerBaseTest, TheSurfaceDrawnLastIsTouchedFirst) {
  areas_ = {{1, 0, 0, 50, 50}};
  Register();
  const auto above = std::make_shared<TestSurface>(log_);
  manager_.Add(above);
  // Register ran before this surface was added, so its registration is opened by hand.
  above->SetTouchRegistEnable(true);
  above->AddTouchComponent(2, 0, 0, 50, 50, 0);
  Canvas::GetInstance().OnTouchEvent(Mouse(MotionEvent::ACTION_DOWN, {{10, 10}}));
  manager_.DoEvents();
  EXPECT_EQ(log_, "2:ENTER 2:ON 2:DOWN");
}

TEST_F(SurfaceManagerBaseTest, AButtonShownOnAnAreaClicksItOnce) {
  int clicks = 0;
  const auto option = TouchOption::Create()
                          ->Button(Joystick::Buttons::ZR, 0, 0, 0, 100)
                          ->OnTouchEvent([&](TouchEvent& e) {
                            clicks += e.type == TouchEvent::TYPE_CLICK ? 1 : 0;
                          });
  areas_ = {{1, 0, 0, 50, 50, [&] { return option; }}};
  // The count runs on over both presses: 1 after the first, and still 1 after the second.
  for (int press = 0; press < 2; ++press) {
    Canvas::GetInstance().KeyClickImmediate(Keys::Soft4);
    Step();
    EXPECT_EQ(clicks, 1);
  }
}

TEST_F(SurfaceManagerBaseTest, ASurfaceThatFailsToDrawIsNotCurrentAfterwards) {
  manager_.Add(std::make_shared<BrokenSurface>(log_));
  EXPECT_THROW(manager_.Draw(graphics_), FormatException);
  EXPECT_EQ(SurfaceManagerBase::CurrentSurface(), nullptr);
}

TEST_F(SurfaceManagerBaseTest, ItsRectangleHoldsAllSurfaces) {
  const auto other = std::make_shared<TestSurface>(log_);
  other->SetLocation(-10, 200);
  manager_.Add(other);
  // The first surface covers 0 to 240 both ways, the other x -10 to 230 and y 200 to 440: together
  // 250 wide and 440 high.
  EXPECT_EQ(manager_.GetBoundingRect(), (std::array{-10, 0, 250, 440}));
}

}  // namespace
}  // namespace velmo::loom
