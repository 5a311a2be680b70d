#include "host/window/window.h"

#include <SDL.h>
#include <gtest/gtest.h>

#include "host/input/input.h"

// Closing a window unloads the graphics driver, and what it keeps for the whole run would then look
// like a leak from nowhere. So it stays loaded.
extern "C" int dlclose(void* /*library*/) {
  return 0;
}

namespace host {
namespace {

TEST(WindowSizeTest, TheFirstWindowIsWideAndLeavesRoomOnItsDisplay) {
  EXPECT_EQ(Window::SizeFor({1920, 1050}), (Window::Size{1280, 720}));
  EXPECT_EQ(Window::SizeFor({1366, 740}), (Window::Size{853, 480}));
  EXPECT_EQ(Window::SizeFor({1080, 1920}), (Window::Size{853, 480}));
  EXPECT_EQ(Window::SizeFor({320, 200}), (Window::Size{426, 240}));
}

/// A real window on no display, and what a desktop would tell it.
class WindowTest : public testing::Test {
 protected:
  WindowTest() {
    SDL_setenv("SDL_VIDEODRIVER", "offscreen", true);
    Window::Open("test", Window::Size{64, 64});
    Tell(SDL_WINDOWEVENT_FOCUS_GAINED);
  }
  ~WindowTest() override {
    Window::Close();
    Input::ReleaseAll();
    Input::BeginFrame(0);
  }

  static Window::News Tell(SDL_Event event) {
    SDL_PushEvent(&event);
    Window::Poll();
    return std::exchange(Window::Gathered(), {});
  }
  static Window::News Tell(SDL_WindowEventID what) {
    return Tell({.window = {.type = SDL_WINDOWEVENT, .event = static_cast<Uint8>(what)}});
  }
};

TEST_F(WindowTest, OnlyRealChangesAreReported) {
  EXPECT_EQ(Tell(SDL_WINDOWEVENT_RESTORED).hidden, std::nullopt) << "it was maximised";
  EXPECT_EQ(Tell(SDL_WINDOWEVENT_MINIMIZED).hidden, true);
  EXPECT_EQ(Tell(SDL_WINDOWEVENT_HIDDEN).hidden, std::nullopt);
  EXPECT_EQ(Tell(SDL_WINDOWEVENT_RESTORED).hidden, false);
}

TEST_F(WindowTest, NoKeyCountsWhileAltIsHeld) {
  for (const Uint16 modifiers : {KMOD_LALT, KMOD_NONE}) {
    Tell({.key = {.type = SDL_KEYDOWN, .keysym = {SDL_SCANCODE_LSHIFT, SDLK_LSHIFT, modifiers}}});
    Input::BeginFrame(0);
    EXPECT_EQ(Input::IsHeld(Key::kLeftShift), modifiers == KMOD_NONE);
  }
}

}  // namespace
}  // namespace host
