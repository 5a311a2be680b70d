/*
 * Checks that painting the screen begins and ends with one shared drawing context, which the
 * canvas hands out again for each paint and gives up at the end.
 */
#include "framework/graphics/graphics.h"
#include "host/gpu/context.h"
#include "host/window/screen.h"
#include "tests/framework/input/canvas_fixture.h"

namespace velmo::loom {
namespace {

TEST(CanvasPaintTest, OneContextServesAllPaintsOfTheScreen) {
  host::HeadlessContext::Ensure();
  host::Screen::SetResolution(10, 10);
  Config::LOWDEPTH_TEST = true;
  Canvas& canvas = Canvas::GetInstance();
  Graphics* g = canvas.BeginPaint();
  ASSERT_NE(g, nullptr);
  EXPECT_EQ(Graphics::GetCurrent(), g);
  // Moves the origin so that the next beginning has something to reset.
  g->PushOrigin(5, 5, false);
  EXPECT_EQ(canvas.BeginPaint(), g) << "begun again, as new";
  EXPECT_EQ(g->GetOriginX(), 0);
  EXPECT_EQ(canvas.BeginPaint(nullptr, -1), nullptr) << "open already";
  // One end is enough for the paint that was begun twice.
  canvas.EndPaint();
  EXPECT_EQ(canvas.GetGraphicsInstance(), nullptr);
  EXPECT_EQ(canvas.BeginPaint(), g);
  canvas.EndPaint();
}

}  // namespace
}  // namespace velmo::loom
