/*
 * Opens real windows with SDL's offscreen driver and checks what they make of desktop events,
 * drawing, input and sound. Three library functions are replaced here, so pictures can be counted
 * and the text of a message box read. Events go into SDL's own queue, and Window::Poll or
 * Program::Step takes them out. Window, Input and Program are shared by the whole process, so
 * tests and fixtures have to leave them closed and released for the next one.
 */
#include "host/window/window.h"

#include <AL/al.h>
#include <SDL.h>
#include <epoxy/gl.h>
#include <gmock/gmock.h>

#include <chrono>
#include <cmath>
#include <memory>
#include <thread>

#include "host/base/exception.h"
#include "host/base/text.h"
#include "host/device/desktop_device.h"
#include "host/gpu/renderer.h"
#include "host/gui/gui.h"
#include "host/input/input.h"
#include "host/program/program.h"
#include "host/sound/sound.h"
#include "host/system/system.h"

// Closing a window unloads the graphics driver, and what it keeps for the whole run would then look
// like a leak from nowhere. So it stays loaded.
extern "C" int dlclose(void* /*library*/) {
  // Zero means success, so the caller believes the library is gone.
  return 0;
}

/// Nobody looks, so it's enough to count.
static int pictures_shown = 0;
extern "C" void SDL_GL_SwapWindow(SDL_Window* /*window*/) {
  ++pictures_shown;
}

// Keeps the latest message, so a test can read what the user would have been told.
static std::string box_of_the_system;
extern "C" int SDL_ShowSimpleMessageBox(Uint32 /*flags*/, const char* /*title*/,
                                        const char* message, SDL_Window* /*parent*/) {
  box_of_the_system = message;
  return 0;
}

namespace host {
namespace {

TEST(WindowSizeTest, TheFirstWindowIsWideAndLeavesRoomOnItsDisplay) {
  EXPECT_EQ(Window::SizeFor({1920, 1050}), (Window::Size{1280, 720}));
  // 1280x720 would fit into 1366x740 but leave just 20 rows, so the next smaller size is taken.
  EXPECT_EQ(Window::SizeFor({1366, 740}), (Window::Size{853, 480}));
  EXPECT_EQ(Window::SizeFor({1080, 1920}), (Window::Size{853, 480}));
  // The smallest size here is used even where it is larger than the display.
  EXPECT_EQ(Window::SizeFor({320, 200}), (Window::Size{426, 240}));
}

TEST(WindowDisplayTest, WithoutADisplayNoWindowOpensUnseen) {
  // The driver variable goes too, since a driver named there could open a window that nobody sees.
  for (const char* variable : {"SDL_VIDEODRIVER", "DISPLAY", "WAYLAND_DISPLAY"}) unsetenv(variable);
  EXPECT_THROW(Window::Open("test", Window::Size{64, 64}), InvalidOperationException);
  // Shuts SDL's video down, so the next test can start it with another driver.
  SDL_Quit();
}

TEST(WindowDisplayTest, WithoutAFramebufferTheProgramSaysSoAndEnds) {
  SDL_setenv("SDL_VIDEODRIVER", "offscreen", true);
  // In epoxy a GL function is a variable that holds a pointer, so it can be exchanged while the
  // program runs. The old pointer has to come back, or windows in later tests would fail as well.
  const auto check = epoxy_glCheckFramebufferStatus;
  epoxy_glCheckFramebufferStatus = [](GLenum /*target*/) -> GLenum {
    return GL_FRAMEBUFFER_UNSUPPORTED;
  };
  EXPECT_THROW(Window::Open("test", Window::Size{64, 64}), InvalidOperationException);
  epoxy_glCheckFramebufferStatus = check;
  // A failed opening must not leave a half-made window behind.
  EXPECT_FALSE(Window::IsOpen());
  EXPECT_THAT(box_of_the_system, testing::HasSubstr("graphics driver"));
}

/// A real window on no display, and what a desktop would tell it.
class WindowTest : public testing::Test {
 protected:
  WindowTest() {
    SDL_setenv("SDL_VIDEODRIVER", "offscreen", true);
    Window::Open("test", Window::Size{64, 64});
    // Puts the window in front, the state in which the tests begin.
    Tell(SDL_WINDOWEVENT_FOCUS_GAINED);
  }
  ~WindowTest() override {
    Window::Close();
    // Input outlives the window. Without the release and a new frame, a key from one test would
    // still be held in the next.
    Input::ReleaseAll();
    Input::BeginFrame(0);
  }

  // Delivers one event and returns just the news it caused. The exchange leaves empty news behind,
  // so nothing from an earlier event is reported twice.
  static Window::News Tell(SDL_Event event) {
    SDL_PushEvent(&event);
    Window::Poll();
    return std::exchange(Window::Gathered(), {});
  }
  static Window::News Tell(SDL_WindowEventID what) {
    return Tell({.window = {.type = SDL_WINDOWEVENT, .event = static_cast<Uint8>(what)}});
  }
};

TEST_F(WindowTest, PicturesAreDrawnInAnotherWindowToo) {
  const auto picture = std::make_shared<PixelTexture>(1, 1, PixelFormat::kRgb24);
  const auto target = std::make_shared<RenderTexture>(1, 1, PixelFormat::kRgb24);
  constexpr Rgba kRed{255, 0, 0, 255};
  picture->SetPixel(0, 0, kRed);
  // Both textures were made while the fixture's window was open, and that window is closed here.
  // The picture's pixel was set once, before the loop, so it has to survive two changes of window.
  for (int windows = 0; windows < 2; ++windows) {
    Window::Close();
    Window::Open("another", Window::Size{64, 64});
    Renderer::Get().SetTarget(target);
    // Black first, so that red can come from nothing but the drawing.
    Renderer::Get().Clear({.color = true}, kBlack);
    Renderer::Get().DrawFourTaps(*picture, 0);
    Rgba drawn;
    target->Read({0, 0, 1, 1}, std::span(&drawn, 1));
    EXPECT_EQ(drawn, kRed);
  }
}

TEST_F(WindowTest, OnlyRealChangesAreReported) {
  // An empty value means no change, while true and false report one. Minimised and then hidden is
  // one change, so the second event brings no news.
  EXPECT_EQ(Tell(SDL_WINDOWEVENT_RESTORED).hidden, std::nullopt) << "it was maximised";
  EXPECT_EQ(Tell(SDL_WINDOWEVENT_MINIMIZED).hidden, true);
  EXPECT_EQ(Tell(SDL_WINDOWEVENT_HIDDEN).hidden, std::nullopt);
  EXPECT_EQ(Tell(SDL_WINDOWEVENT_RESTORED).hidden, false);
}

TEST_F(WindowTest, TheScreenSaverIsHeldBackOnlyWhileTheWindowIsInFront) {
  // The fixture has already told the window that it has the focus.
  EXPECT_FALSE(SDL_IsScreenSaverEnabled());
  Tell(SDL_WINDOWEVENT_FOCUS_LOST);
  EXPECT_TRUE(SDL_IsScreenSaverEnabled());
  Tell(SDL_WINDOWEVENT_FOCUS_GAINED);
  EXPECT_FALSE(SDL_IsScreenSaverEnabled());
}

TEST_F(WindowTest, NoKeyCountsWhileAltIsHeld) {
  // Alt comes first on purpose. No key is let go in between, so after a press that counts the key
  // would still be held in the other round.
  for (const Uint16 modifiers : {KMOD_LALT, KMOD_NONE}) {
    Tell({.key = {.type = SDL_KEYDOWN, .keysym = {SDL_SCANCODE_LSHIFT, SDLK_LSHIFT, modifiers}}});
    Input::BeginFrame(0);
    EXPECT_EQ(Input::IsHeld(Key::kLeftShift), modifiers == KMOD_NONE);
  }
}

TEST_F(WindowTest, F11AndAltEnterFillTheScreenAndEnterAloneDoesNot) {
  const auto press = [](SDL_Keycode key, Uint16 modifiers) {
    Tell({.key = {.type = SDL_KEYDOWN, .keysym = {SDL_GetScancodeFromKey(key), key, modifiers}}});
    return Window::IsFullscreen();
  };
  // F11 fills the screen, Alt and Enter leave it again, and Enter alone then has to leave the
  // window as it is.
  EXPECT_TRUE(press(SDLK_F11, KMOD_NONE));
  EXPECT_FALSE(press(SDLK_RETURN, KMOD_LALT));
  EXPECT_FALSE(press(SDLK_RETURN, KMOD_NONE));
}

TEST_F(WindowTest, ThePointerHasAPlaceBeforeThereIsAPicture) {
  Tell({.motion = {.type = SDL_MOUSEMOTION, .x = 5, .y = 5}});
  // Refuses infinity and NaN alike, which a division by the size of an empty picture would give.
  EXPECT_TRUE(std::isfinite(Input::MousePosition().x));
}

TEST_F(WindowTest, ALongWordOfTheInputMethodComesWhole) {
  // Twenty characters of three bytes each make 60 bytes of UTF-8. SDL's plain editing event holds
  // 32, so a word like this needs the extended one.
  const std::u16string word = u"あいうえおかきくけこさしすせそたちつてと";
  // The text is allocated with SDL_strdup because whoever takes an extended event from the queue
  // has to free it with SDL_free.
  const Window::News news =
      Tell({.editExt = {.type = SDL_TEXTEDITING_EXT, .text = SDL_strdup(ToUtf8(word).c_str())}});
  ASSERT_EQ(news.events.size(), 1U);
  EXPECT_EQ(news.events[0].text, word);
  // SDL sends extended events just when this hint is set.
  EXPECT_STREQ(SDL_GetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT), "1");
}

TEST_F(WindowTest, ALetterCanBePastedWithoutAMailProgram) {
  struct Desktop : DesktopDevice {
    void ShowToast(const std::u16string& text, int /*duration*/) override { toast = text; }
    std::u16string toast;
  } desktop;
  // Copied before the change, because the variable is put back at the end for later tests.
  const std::string path = System::Environment("PATH").value();
  // With this path no mail program can be found by its name, so the letter has to go to the
  // clipboard.
  setenv("PATH", "/nowhere", 1);
  desktop.LaunchMailer(u"subject", u"秘密の呪文", u"");
  EXPECT_EQ(Window::Clipboard(), u"秘密の呪文");
  // With an empty last argument the middle one was copied. Here the last one isn't empty and is
  // copied instead.
  desktop.LaunchMailer(u"subject", u"秘密の呪文\nabc", u"abc");
  EXPECT_EQ(Window::Clipboard(), u"abc");
  setenv("PATH", path.c_str(), 1);
  EXPECT_FALSE(desktop.toast.empty());
}

/// Opens a screen in each update, while the player presses a key.
class OpeningComponent : public Component {
 public:
  explicit OpeningComponent(int milliseconds) : opens_in_(milliseconds) {}

 private:
  void UpdateStep() override {
    SDL_Event press{.key = {.type = SDL_KEYDOWN, .keysym = {SDL_SCANCODE_A, SDLK_a, KMOD_NONE}}};
    // The press waits in SDL's queue during the sleep, as a real one would while a screen loads.
    SDL_PushEvent(&press);
    std::this_thread::sleep_for(opens_in_);
    Input::ForgetPresses();
  }

  const std::chrono::milliseconds opens_in_;
};

TEST(ProgramWindowTest, WhatIsPressedWhileAScreenOpensIsMeantForItUnlessThatTakesLong) {
  SDL_setenv("SDL_VIDEODRIVER", "offscreen", true);
  // OpenAL Soft's null driver plays without a sound card.
  setenv("ALSOFT_DRIVERS", "null", true);
  // An opening of 250 milliseconds is long, and the presses made during it are dropped. One of 0
  // is short, and its press has to arrive.
  for (const int milliseconds : {250, 0}) {
    Program::Start({.width = 64, .height = 64},
                   [=] { return std::make_unique<OpeningComponent>(milliseconds); });
    bool seen = false;
    // The press is pushed during an update, so it may be seen in a later frame. One sight in four
    // frames is enough.
    for (int frame = 0; frame < 4; ++frame) {
      Program::Step();
      seen |= Input::IsHeld(Key::kA);
    }
    EXPECT_EQ(seen, milliseconds == 0);
    Program::Finish();
  }
  Input::ReleaseAll();
  Input::BeginFrame(0);
}

class RestingComponent : public Component {
  bool IsResting() const override { return true; }
};

class RestingProgramTest : public testing::Test {
 protected:
  // Starts a resting program, takes the focus away and lets the first pictures pass, so that a
  // test begins with nothing left to show.
  RestingProgramTest() {
    SDL_setenv("SDL_VIDEODRIVER", "offscreen", true);
    setenv("ALSOFT_DRIVERS", "null", true);
    Program::Start({.width = 64, .height = 64}, std::make_unique<RestingComponent>);
    // At 500 frames a second the 50 steps of RunFrames take about 100 milliseconds.
    Program::SetFrameRate(500);
    Tell(SDL_WINDOWEVENT_FOCUS_LOST);
    RunFrames();
  }
  ~RestingProgramTest() override { Program::Finish(); }

  static void Tell(SDL_WindowEventID what) {
    SDL_Event event{.window = {.type = SDL_WINDOWEVENT, .event = static_cast<Uint8>(what)}};
    // The event is just queued here, and the next step reads it.
    SDL_PushEvent(&event);
  }
  /// How many pictures they showed.
  static int RunFrames() {
    const int before = pictures_shown;
    for (int i = 0; i < 50; ++i) Program::Step();
    return pictures_shown - before;
  }
};

TEST_F(RestingProgramTest, ShowsItsPictureOnlyWhenTheWindowOrANoticeNeedsIt) {
  EXPECT_EQ(RunFrames(), 0);
  Tell(SDL_WINDOWEVENT_EXPOSED);
  EXPECT_EQ(RunFrames(), 1);
  Program::ShowToast(u"", 20);
  EXPECT_EQ(RunFrames(), 2) << "it comes and goes";
}

TEST_F(RestingProgramTest, HoldsItsSound) {
  AudioSource music;
  music.SetClip(AudioClip::Load("Data/sound/battle.ogg"));
  music.Play();
  RunFrames();
  // The source is asked for by its OpenAL name, as the first one made.
  constexpr ALuint kOnlySource = 1;
  // A query that fails writes nothing, and -1 would then show it.
  float seconds = -1;
  alGetSourcef(kOnlySource, AL_SEC_OFFSET, &seconds);
  EXPECT_EQ(seconds, 0);
}

TEST_F(RestingProgramTest, ABoxWithoutTheFocusIsShownOnce) {
  const int before = pictures_shown;
  int steps = 0;
  // The function is called nine times before it ends the box, yet one picture is shown.
  Program::RunModal([&steps] { return ++steps == 9; });
  EXPECT_EQ(pictures_shown - before, 1);
}

TEST_F(RestingProgramTest, ABoxIsAnsweredByTheLeftButtonAndNotBeforeItIsThere) {
  const auto click = [](int button) {
    for (const Uint32 type : {SDL_MOUSEBUTTONDOWN, SDL_MOUSEBUTTONUP}) {
      SDL_Event event{
          .button = {.type = type, .button = static_cast<Uint8>(button), .x = 5, .y = 5}};
      SDL_PushEvent(&event);
    }
  };
  // This click is made before the box exists and must not answer it.
  click(SDL_BUTTON_LEFT);
  int last = SDL_BUTTON_RIGHT + 1;
  Program::RunModal([&] {
    if (Gui::Click({0, 0, 64, 64}, "answer")) return true;
    // Each layout pass clicks with the next lower button: 3, then 2, then 1. Had the right or
    // middle button answered, last would have stopped at 3 or 2.
    if (Gui::Event().kind == GuiEvent::Kind::kLayout && last > SDL_BUTTON_LEFT) click(--last);
    return false;
  });
  EXPECT_EQ(last, SDL_BUTTON_LEFT);
}

TEST_F(RestingProgramTest, AFieldThatWaitsForATextIsShownWhenItsCaretBlinks) {
  Tell(SDL_WINDOWEVENT_FOCUS_GAINED);
  RunFrames();
  const int before = pictures_shown;
  int frames = 0;
  std::u16string text;
  Program::RunModal([&] {
    ++frames;
    // Asked for in each pass, so the field has the caret all the time.
    Gui::Focus("field");
    Gui::TextField({0, 0, 60, 20}, text, {}, "field");
    return pictures_shown - before == 4;
  });
  // If each pass showed a picture, four pictures would come after about four passes. More than 20
  // show that passes between the blinks draw nothing.
  EXPECT_GT(frames, 20);
}

}  // namespace
}  // namespace host
