/*
 * Checks the touch areas of a surface: when they can be registered, where they lie on the screen,
 * and what their options and keys hold. The earlier tests add areas by hand or list them in areas_
 * and play touches through the fixture, so that registration and events take their usual order.
 * The last ones try single components and options, including the pool from which options are
 * reused from paint to paint.
 */
#include "tests/framework/input/surface/touch_fixture.h"

namespace velmo::loom {
namespace {

class SurfaceBaseTest : public TouchFixture {
 protected:
  std::shared_ptr<TouchComponent> Add(int id, host::Area area, TouchOption::Ptr option = nullptr) {
    return surface_->AddTouchComponent(id, static_cast<int>(area.x), static_cast<int>(area.y),
                                       static_cast<int>(area.width), static_cast<int>(area.height),
                                       0, std::move(option));
  }
};

TEST_F(SurfaceBaseTest, AreasAreOnlyTakenWhileRegistrationIsOpen) {
  // Registration isn't open yet, so no area is made and the caller gets null.
  EXPECT_EQ(Add(1, {0, 0, 10, 10}), nullptr);
  surface_->SetTouchRegistEnable(true);
  const auto area = Add(1, {0, 0, 10, 10});
  ASSERT_NE(area, nullptr);
  EXPECT_TRUE(surface_->ExistTouchComponent(*area));
  surface_->SetScaleRatio(200);
  surface_->SetLocation(100, 0);
  // At a ratio of 200 percent the 10 units become 20 pixels, from 100 to 119 across and 0 to 19
  // down. The far edge at 120 lies outside.
  EXPECT_TRUE(surface_->CheckTouchComponent(*area, 119, 19));
  EXPECT_FALSE(surface_->CheckTouchComponent(*area, 120, 19));
}

TEST_F(SurfaceBaseTest, TheTrackOfAScrollBarLiesWhereTheBarLies) {
  // 50 is the id of the track, and 51 and 52 are ids of bars that can lie on it.
  surface_->SetScrollComponent(50, {51, 52});
  struct {
    host::Area bar, track, placed;
    std::vector<int> args;
  } const cases[] = {
      {{200, 10, 3, 50}, {190, 0, 20, 100}, {200, 0, 3, 100}, {1, 0}},  // upright
      {{10, 200, 50, 3}, {0, 190, 100, 20}, {0, 200, 100, 3}, {1, 1}},  // lying
      {{10, 200, 50, 3}, {0, 190, 20, 20}, {0, 200, 20, 3}, {1, 0}},    // square
  };
  for (const auto& c : cases) {
    surface_->ClearTouchComponent();
    surface_->SetTouchRegistEnable(true);
    // The bar comes first, as the track takes its place from a bar that is already registered.
    Add(52, c.bar);
    const auto track = Add(50, c.track);
    EXPECT_EQ(track->x, c.placed.x);
    EXPECT_EQ(track->y, c.placed.y);
    EXPECT_EQ(track->width, c.placed.width);
    EXPECT_EQ(track->height, c.placed.height);
    EXPECT_EQ(track->option->args, c.args);
  }
}

TEST_F(SurfaceBaseTest, TheTrackStaysOutOfATouchInProgress) {
  surface_->SetScrollComponent(50, {51});
  areas_ = {{1, 0, 0, 50, 50}, {50, 200, 0, 20, 100}};
  Down(10, 10);
  Register();
  // The finger is still down, so registering leaves the track out. It appears at the first
  // registration after the release.
  EXPECT_EQ(surface_->GetScrollBgComponent(), nullptr);
  Up(10, 10);
  Register();
  EXPECT_NE(surface_->GetScrollBgComponent(), nullptr);
}

TEST_F(SurfaceBaseTest, HandlersCanLookAheadAtTheEventsOfTheirStep) {
  areas_ = {{1, 0, 0, 50, 50, [] { return TouchOption::Create(TouchOption::FLAG_MARKER); }}};
  std::vector<bool> ahead;
  surface_->handler = [&](TouchEvent&) {
    ahead.push_back(surface_->GetTouchEventFlag(TouchOption::FLAG_MARKER, TouchEvent::TYPE_DOWN));
  };
  Down(10, 10);
  // DOWN is still to come during the first two events. In its own handler it is no longer ahead,
  // so the last answer is false.
  EXPECT_EQ(ahead, (std::vector{true, true, false}));  // ENTER, ON, DOWN
  EXPECT_TRUE(surface_->CheckTouch(1, 0));
  EXPECT_TRUE(surface_->CheckFirstTouch(1));
  EXPECT_FALSE(surface_->CheckTouch(1, 7));
}

TEST_F(SurfaceBaseTest, ItsSizeIsInItsOwnUnits) {
  surface_->SetSize(720, 840);
  surface_->SetScaleRatio(300);
  // Sizes are set in screen pixels and read in units of the surface: 720 / 3 = 240 and 840 / 3 =
  // 280.
  EXPECT_EQ(surface_->GetGameWidth(), 240);
  EXPECT_EQ(surface_->GetGameHeight(), 280);
  surface_->SetLocation(30, 60);
  const auto offset = static_cast<float>(surface_->GetTouchOffset());
  // Across, 30 + 10 * 3 = 60. Down, 60 + 20 * 3 = 120, less the touch offset, which is in screen
  // pixels and shifts y alone. The way back must give the same point.
  EXPECT_EQ(surface_->ScreenTouchToLocal(60, 120 - offset), (std::array{10, 20}));
  EXPECT_EQ(surface_->LocalTouchToScreen(10, 20), (std::array{60, 120 - static_cast<int>(offset)}));
}

TEST(TouchComponentTest, TheKeyJoinsIdAndValue) {
  // The id fills the upper 32 bits and the value the lower ones. A value of -1 must not spread its
  // sign into the id, or the id couldn't be read back.
  EXPECT_EQ(TouchComponent::GetKey(1, -1), 0x1FFFFFFFF);
  EXPECT_EQ(TouchComponent::GetId(0x1FFFFFFFF), 1);
  EXPECT_EQ(TouchComponent::GetValue(0x1FFFFFFFF), -1);
}

TEST(TouchOptionTest, ThePoolHandsOutWhatTheLastPaintLeft) {
  TouchOption::ReleasePool();
  const auto first = TouchOption::Create({1, 2}, TouchOption::FLAG_MARKER);
  const auto held = TouchOption::Create();
  // An option with a count above zero is in use, and releasing the pool passes it over. The test's
  // own pointer to "first" doesn't count, so that one is handed out again, emptied.
  held->hasCount = 1;
  EXPECT_NE(first, held);
  TouchOption::ReleasePool();
  const auto again = TouchOption::Create();
  EXPECT_EQ(again, first);
  EXPECT_TRUE(again->args.empty());
  EXPECT_EQ(again->flag, 0);
  EXPECT_NE(TouchOption::Create(), held);
  // Lets the pool have the option back, as it outlives this test.
  held->hasCount = 0;
}

TEST(TouchOptionTest, DeniedFlagsDontCountButPrioritiesStay) {
  TouchComponent area;
  area.option = TouchOption::Create(TouchOption::FLAG_TOP_PRIORITY | TouchOption::FLAG_MARKER);
  // Denying hides a flag from Check but leaves the priority it gives. Code that sorts areas by
  // priority therefore still sees 3.
  area.option->DenyFlag(TouchOption::FLAG_TOP_PRIORITY);
  EXPECT_TRUE(area.Check(TouchOption::FLAG_MARKER));
  EXPECT_FALSE(area.Check(TouchOption::FLAG_TOP_PRIORITY));
  EXPECT_EQ(area.GetPriority(), 3);
  area.option = nullptr;
  area.hasCount = 1;
  // Without an option the priority is -10, even though the count says the area is held.
  EXPECT_EQ(area.GetPriority(), -10);
}

}  // namespace
}  // namespace velmo::loom
