#include "host/window/window.h"

#include <SDL.h>
#include <X11/Xlib.h>
#include <epoxy/gl.h>

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <utility>

#include "host/base/exception.h"
#include "host/base/text.h"
#include "host/files/packaged.h"
#include "host/files/picture.h"
#include "host/gpu/renderer.h"
#include "host/input/input.h"
#include "host/window/keys.h"
#include "host/window/screen.h"

namespace host {
namespace {

struct State {
  SDL_Window* window = nullptr;
  SDL_GLContext context = nullptr;
  Window::Size size;
  Window::News news;
  bool focused = true, hidden = false;
};

State state;

void UpdateSize() {
  SDL_GL_GetDrawableSize(state.window, &state.size.width, &state.size.height);
}

/// Where the picture stands in the window: as large as fits, in the middle, pixels from the top.
Area PictureArea(float width, float height) {
  const auto window_width = static_cast<float>(state.size.width);
  const auto window_height = static_cast<float>(state.size.height);
  const float scale = std::min(window_width / width, window_height / height);
  return {std::floor((window_width - width * scale) / 2),
          std::floor((window_height - height * scale) / 2), width * scale, height * scale};
}

/// From window points to pixels of the screen's picture, from the top left.
Vector2 ToScreen(float x, float y) {
  int points_wide = 1, points_high = 1;
  SDL_GetWindowSize(state.window, &points_wide, &points_high);
  const auto width = static_cast<float>(Screen::Width());
  const auto height = static_cast<float>(Screen::Height());
  const Area area = PictureArea(width, height);
  const float pixel_x = x * static_cast<float>(state.size.width) / static_cast<float>(points_wide);
  const float pixel_y = y * static_cast<float>(state.size.height) / static_cast<float>(points_high);
  return {(pixel_x - area.x) * width / area.width, (pixel_y - area.y) * height / area.height};
}

/// The way back, for the windows that the system opens near something.
SDL_Rect ToWindow(const Area& at) {
  const Vector2 origin = ToScreen(0, 0), unit = ToScreen(1, 1);
  const float wide = unit.x - origin.x, high = unit.y - origin.y;  // of one point on the screen
  return {static_cast<int>((at.x - origin.x) / wide), static_cast<int>((at.y - origin.y) / high),
          static_cast<int>(at.width / wide), static_cast<int>(at.height / high)};
}

Vector2 FromBottom(Vector2 position) {
  return {position.x, static_cast<float>(Screen::Height()) - position.y};
}

GuiEvent& AddEvent(GuiEvent::Kind kind) {
  GuiEvent& event = state.news.events.emplace_back();
  event.kind = kind;
  int x = 0, y = 0;
  SDL_GetMouseState(&x, &y);
  event.position = ToScreen(static_cast<float>(x), static_cast<float>(y));
  const SDL_Keymod modifiers = SDL_GetModState();
  event.control = (modifiers & KMOD_CTRL) != 0;
  event.shift = (modifiers & KMOD_SHIFT) != 0;
  return event;
}

void TakeKey(const SDL_KeyboardEvent& key) {
  const bool down = key.type == SDL_KEYDOWN, alt = (key.keysym.mod & KMOD_ALT) != 0;
  if (down && key.keysym.sym == (alt ? SDLK_RETURN : SDLK_F11)) {
    if (!key.repeat) Window::SetFullscreen(!Window::IsFullscreen());
    return;
  }
  if (down && alt) return;  // with Alt, keys are meant for the desktop
  const Key name = KeyOf(key.keysym);
  if (!key.repeat) Input::ReportKey(name, down);
  GuiEvent& event = AddEvent(down ? GuiEvent::Kind::kKeyDown : GuiEvent::Kind::kKeyUp);
  event.key = name;
  event.repeat = key.repeat != 0;
  // As they were at that moment; a quick hand has let go of them by now.
  event.control = (key.keysym.mod & KMOD_CTRL) != 0;
  event.shift = (key.keysym.mod & KMOD_SHIFT) != 0;
}

void TakeMouseButton(const SDL_MouseButtonEvent& button) {
  const bool down = button.type == SDL_MOUSEBUTTONDOWN;
  const int number = button.button == SDL_BUTTON_LEFT    ? 0
                     : button.button == SDL_BUTTON_RIGHT ? 1
                                                         : 2;
  const Vector2 at = ToScreen(static_cast<float>(button.x), static_cast<float>(button.y));
  Input::ReportMouseMove(FromBottom(at));
  Input::ReportMouseButton(number, down);
  AddEvent(down ? GuiEvent::Kind::kPointerDown : GuiEvent::Kind::kPointerUp).position = at;
}

void TakeMouseMove(const SDL_MouseMotionEvent& motion) {
  const Vector2 at = ToScreen(static_cast<float>(motion.x), static_cast<float>(motion.y));
  Input::ReportMouseMove(FromBottom(at));
  if (motion.state == 0) return;
  auto& events = state.news.events;
  const bool goes_on = !events.empty() && events.back().kind == GuiEvent::Kind::kPointerDrag;
  (goes_on ? events.back() : AddEvent(GuiEvent::Kind::kPointerDrag)).position = at;
}

void TakeTouch(const SDL_TouchFingerEvent& finger) {
  int width = 0, height = 0;
  SDL_GetWindowSize(state.window, &width, &height);
  const Vector2 at =
      ToScreen(finger.x * static_cast<float>(width), finger.y * static_cast<float>(height));
  const auto report = [&](Input::Finger what, GuiEvent::Kind kind) {
    Input::ReportTouch(static_cast<long>(finger.fingerId), what, FromBottom(at));
    AddEvent(kind).position = at;
  };
  switch (finger.type) {
    case SDL_FINGERDOWN:
      return report(Input::Finger::kDown, GuiEvent::Kind::kPointerDown);
    case SDL_FINGERUP:
      return report(Input::Finger::kUp, GuiEvent::Kind::kPointerUp);
    default:
      return report(Input::Finger::kMove, GuiEvent::Kind::kPointerDrag);
  }
}

/// The system also tells of what was so before, as when a maximised window is restored. A change
/// that is undone before the program has seen it is none.
void ReportChange(bool now, bool& before, std::optional<bool>& news) {
  if (now == std::exchange(before, now)) return;
  news = news ? std::nullopt : std::optional(now);
}

void TakeWindowEvent(const SDL_WindowEvent& event) {
  switch (event.event) {
    case SDL_WINDOWEVENT_FOCUS_GAINED:
      ReportChange(true, state.focused, state.news.focused);
      break;
    case SDL_WINDOWEVENT_FOCUS_LOST:
      ReportChange(false, state.focused, state.news.focused);
      Input::ReleaseAll();
      break;
    case SDL_WINDOWEVENT_MINIMIZED:
    case SDL_WINDOWEVENT_HIDDEN:
      ReportChange(true, state.hidden, state.news.hidden);
      break;
    case SDL_WINDOWEVENT_RESTORED:
    case SDL_WINDOWEVENT_SHOWN:
      ReportChange(false, state.hidden, state.news.hidden);
      break;
    case SDL_WINDOWEVENT_CLOSE:
      state.news.close_requested = true;
      SDL_RaiseWindow(state.window);  // the question has to be seen
      break;
    case SDL_WINDOWEVENT_SIZE_CHANGED:
    case SDL_WINDOWEVENT_EXPOSED:
      state.news.needs_paint = true;
      break;
    default:
      break;
  }
}

void Take(const SDL_Event& event) {
  switch (event.type) {
    case SDL_QUIT:
      state.news.quit_requested = true;
      break;
    case SDL_WINDOWEVENT:
      TakeWindowEvent(event.window);
      break;
    case SDL_KEYDOWN:
    case SDL_KEYUP:
      TakeKey(event.key);
      break;
    case SDL_TEXTINPUT:
      AddEvent(GuiEvent::Kind::kText).text = ToUtf16(event.text.text);
      break;
    case SDL_TEXTEDITING:
      AddEvent(GuiEvent::Kind::kComposition).text = ToUtf16(event.edit.text);
      break;
    case SDL_TEXTEDITING_EXT:
      AddEvent(GuiEvent::Kind::kComposition).text = ToUtf16(event.editExt.text);
      SDL_free(event.editExt.text);
      break;
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP:
      TakeMouseButton(event.button);
      break;
    case SDL_MOUSEMOTION:
      TakeMouseMove(event.motion);
      break;
    case SDL_MOUSEWHEEL:
      Input::ReportWheel(event.wheel.preciseY);
      AddEvent(GuiEvent::Kind::kScroll).scroll = event.wheel.preciseY;
      break;
    case SDL_FINGERDOWN:
    case SDL_FINGERMOTION:
    case SDL_FINGERUP:
      TakeTouch(event.tfinger);
      break;
    default:
      break;
  }
}

[[noreturn]] void FailToOpen() {
  throw InvalidOperationException(
      u"The window can't open: " + ToUtf16(SDL_GetError()) +
      u". It needs a desktop session and OpenGL 3.3 or OpenGL ES 3.0; --headless runs without.");
}

/// When the display goes away, Xlib exits, which would tear the program down under its workers.
int EndWithoutDisplay(Display* /*display*/) {
  std::_Exit(EXIT_FAILURE);
}

SDL_GLContext CreateContext(int profile, int major, int minor) {
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, profile);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, major);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, minor);
  return SDL_GL_CreateContext(state.window);
}

Window::Size DisplaySize() {
  SDL_Rect usable{0, 0, 1920, 1080};  // stays where the system doesn't tell
  SDL_GetDisplayUsableBounds(0, &usable);
  return {usable.w, usable.h};
}

void ShowIcon() {
  const std::optional<Bytes> file = Packaged::Read("Data/icon.png");
  const std::optional<Picture> icon = file ? DecodePicture(*file) : std::nullopt;
  if (!icon) return;
  std::vector<Rgba> from_the_top;
  for (auto end = icon->pixels.end(); end != icon->pixels.begin(); end -= icon->width) {
    from_the_top.insert(from_the_top.end(), end - icon->width, end);
  }
  SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormatFrom(
      from_the_top.data(), icon->width, icon->height, 32, icon->width * 4, SDL_PIXELFORMAT_RGBA32);
  SDL_SetWindowIcon(state.window, surface);
  SDL_FreeSurface(surface);
}

}  // namespace

Window::Size Window::SizeFor(Size display) {
  constexpr int kUnitsHigh = 240, kUnitsWide = 427;
  const int scale = std::max(
      1, std::min(display.height * 4 / 5 / kUnitsHigh, display.width * 9 / 10 / kUnitsWide));
  return {scale * kUnitsHigh * 16 / 9, scale * kUnitsHigh};
}

void Window::Open(const std::string& title, std::optional<Size> wanted) {
  SDL_SetHint(SDL_HINT_QUIT_ON_LAST_WINDOW_CLOSE, "0");
  SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
  SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
  SDL_SetHint(SDL_HINT_IME_SHOW_UI, "1");
  SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");  // else long words come in pieces
  SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "0");
  if (SDL_Init(SDL_INIT_VIDEO) != 0) FailToOpen();
  XSetIOErrorHandler(EndWithoutDisplay);
  const Size size = wanted.value_or(SizeFor(DisplaySize()));
  state.window = SDL_CreateWindow(
      title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, size.width, size.height,
      SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
  if (!state.window) FailToOpen();
  ShowIcon();
  state.context = CreateContext(SDL_GL_CONTEXT_PROFILE_CORE, 3, 3);
  if (!state.context) state.context = CreateContext(SDL_GL_CONTEXT_PROFILE_ES, 3, 0);
  if (!state.context) FailToOpen();
  SDL_GL_SetSwapInterval(0);  // the program paces itself; waiting here would stall its loaders
  SDL_StopTextInput();
  UpdateSize();
}

void Window::Close() {
  if (!state.window) return;
  SDL_GL_DeleteContext(state.context);
  SDL_DestroyWindow(state.window);
  SDL_Quit();
  state = {};
}

void Window::SetTitle(std::u16string_view title) {
  if (state.window) SDL_SetWindowTitle(state.window, ToUtf8(title).c_str());
}

bool Window::IsOpen() {
  return state.window != nullptr;
}
bool Window::HasFocus() {
  return state.window && state.focused;
}
Window::Size Window::PixelSize() {
  return state.size;
}

void Window::SetFullscreen(bool fullscreen) {
  if (!state.window || fullscreen == IsFullscreen()) return;
  SDL_SetWindowFullscreen(state.window, fullscreen ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);
}

bool Window::IsFullscreen() {
  return state.window && (SDL_GetWindowFlags(state.window) & SDL_WINDOW_FULLSCREEN) != 0;
}

void Window::News::Clear() {
  events.clear();
  focused.reset();
  hidden.reset();
  close_requested = quit_requested = needs_paint = false;
}

Window::News& Window::Gathered() {
  return state.news;
}

void Window::Poll() {
  if (!state.window) return;
  for (SDL_Event event; SDL_PollEvent(&event);) Take(event);
  UpdateSize();
}

void Window::Show(Texture& picture) {
  if (!state.window) return;
  Renderer& renderer = Renderer::Get();
  renderer.Flush();
  const Area area =
      PictureArea(static_cast<float>(picture.Width()), static_cast<float>(picture.Height()));
  const int left = static_cast<int>(area.x), bottom = static_cast<int>(area.y);
  const int width = static_cast<int>(area.width), height = static_cast<int>(area.height);
  // Whole multiples keep every pixel sharp; between them smoothing looks better than uneven pixels.
  const bool whole = width % picture.Width() == 0 && height % picture.Height() == 0;
  glBindFramebuffer(GL_READ_FRAMEBUFFER, picture.GlFramebuffer());
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
  glDisable(GL_SCISSOR_TEST);
  glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
  glClearColor(0, 0, 0, 1);
  glClear(GL_COLOR_BUFFER_BIT);
  glBlitFramebuffer(0, 0, picture.Width(), picture.Height(), left, bottom, left + width,
                    bottom + height, GL_COLOR_BUFFER_BIT, whole ? GL_NEAREST : GL_LINEAR);
  SDL_GL_SwapWindow(state.window);
  renderer.RestoreTarget();
}

std::u16string Window::Clipboard() {
  if (!state.window) return {};
  char* text = SDL_GetClipboardText();
  std::u16string result = ToUtf16(text ? text : "");
  SDL_free(text);
  return result;
}

void Window::SetClipboard(std::u16string_view text) {
  if (state.window) SDL_SetClipboardText(ToUtf8(text).c_str());
}

void Window::StartTextInput(const Area& near) {
  if (!state.window) return;
  const SDL_Rect rectangle = ToWindow(near);
  SDL_SetTextInputRect(&rectangle);
  if (!SDL_IsTextInputActive()) SDL_StartTextInput();
}

void Window::StopTextInput() {
  if (state.window && SDL_IsTextInputActive()) SDL_StopTextInput();
}

}  // namespace host
