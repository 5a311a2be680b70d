/*
 * Opens the SDL window with its GL context, shows the picture in it and converts between places in
 * the window and in the picture. Everything works on the one WindowState, whose window pointer
 * tells whether there is a window; most calls return early without one. Open() comes first, then
 * Poll() hands each SDL event to the state, which gathers news until the caller clears it. Show()
 * copies the picture to the window, and Close() puts the state back to its beginning.
 */
#include "host/window/window.h"

#include <X11/Xlib.h>
#include <epoxy/gl.h>

#include <algorithm>
#include <cmath>
#include <cstdlib>

#include "host/base/exception.h"
#include "host/base/text.h"
#include "host/device/words.h"
#include "host/files/packaged.h"
#include "host/files/picture.h"
#include "host/gpu/renderer.h"
#include "host/system/system.h"
#include "host/window/screen.h"
#include "host/window/window_state.h"

namespace host {
namespace {

WindowState& state = WindowState::now;

void UpdateSize() {
  // In pixels, which can be more than the window's size in points on a dense display.
  SDL_GL_GetDrawableSize(state.window, &state.size.width, &state.size.height);
}

/// The way back from `ToScreen`, for the windows that the system opens near something.
SDL_Rect ToWindow(const Area& at) {
  // ToScreen only shifts and scales, so two probes reveal both. With a window of 1280 by 720 and a
  // picture of 640 by 360, one point is 0.5 wide, and x = 100 in the picture lies at 200 in the
  // window.
  const Vector2 origin = state.ToScreen(0, 0), unit = state.ToScreen(1, 1);
  const float wide = unit.x - origin.x, high = unit.y - origin.y;  // of one point on the screen
  return {static_cast<int>((at.x - origin.x) / wide), static_cast<int>((at.y - origin.y) / high),
          static_cast<int>(at.width / wide), static_cast<int>(at.height / high)};
}

/// Says why in a box of the system, since nothing else can be shown. Where that can open, there is
/// a desktop session; the box doesn't break lines.
[[noreturn]] void FailToOpen(const std::string& title) {
  // The error is read before Close(), whose SDL calls could replace or clear it.
  const std::string reason =
      std::string("The window can't open: ") + SDL_GetError() +
      ". It needs a desktop session and OpenGL 3.3 or OpenGL ES 3.0; --headless runs without.";
  Window::Close();
  const std::u16string advice = Words::Say(
      u"グラフィックドライバーを更新して下さい。\nOpenGL 3.3 か OpenGL ES 3.0 が必要です。",
      u"Please update the graphics driver.\nOpenGL 3.3 or OpenGL ES 3.0 is needed.");
  SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, title.c_str(), ToUtf8(advice).c_str(), nullptr);
  throw InvalidOperationException(ToUtf16(reason));
}

/// Without a desktop SDL is content to draw where nobody can see it.
bool IsUnseen() {
  // Whoever sets SDL_VIDEODRIVER has asked for that driver, so only SDL's own choice of it counts
  // as unseen.
  return SDL_GetCurrentVideoDriver() == std::string_view("offscreen") &&
         System::Environment("SDL_VIDEODRIVER").value_or("").empty();
}

/// When the display goes away, Xlib exits, which would tear the program down under its workers.
int EndWithoutDisplay(Display* /*display*/) {
  // Unlike exit, this runs no destructors or exit handlers, so running threads don't lose their
  // globals. Returning would let Xlib call exit.
  std::_Exit(EXIT_FAILURE);
}

SDL_GLContext CreateContext(int profile, int major, int minor) {
  // SDL reads the attributes when it creates the context. Each attempt sets all three, so nothing
  // remains of the one before; null means that it failed.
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
  // The picture's rows run from the bottom, SDL's from the top, so whole rows are copied from the
  // back. An icon 2 wide and 3 high gives pixels 4 and 5, then 2 and 3, then 0 and 1.
  for (auto end = icon->pixels.end(); end != icon->pixels.begin(); end -= icon->width) {
    from_the_top.insert(from_the_top.end(), end - icon->width, end);
  }
  // The surface borrows the vector's memory, so the vector has to live until the surface is freed.
  SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormatFrom(
      from_the_top.data(), icon->width, icon->height, 32, icon->width * 4, SDL_PIXELFORMAT_RGBA32);
  SDL_SetWindowIcon(state.window, surface);
  SDL_FreeSurface(surface);
}

}  // namespace

constinit WindowState WindowState::now;  // others may ask for the window before `main`

// The largest area of the picture's shape that fits, in the middle. A window of 1920 by 1200 and a
// picture of 640 by 360 give the scale 3, so 1920 by 1080 at (0, 60). Opposite bars are equal but
// for rounding, so the area serves whether rows count from the top or the bottom.
Area WindowState::PictureArea(float width, float height) const {
  const auto window_width = static_cast<float>(size.width);
  const auto window_height = static_cast<float>(size.height);
  const float scale = std::min(window_width / width, window_height / height);
  return {std::floor((window_width - width * scale) / 2),
          std::floor((window_height - height * scale) / 2), width * scale, height * scale};
}

// Goes from points to the window's pixels and on to the picture's. With 960 points over 1920
// pixels and a picture 640 wide, x = 480 becomes pixel 960 and then 320. Places on the bars give
// values outside the picture, negative ones included.
Vector2 WindowState::ToScreen(float x, float y) const {
  if (!Screen::Target()) return {};  // the pointer may be told of before there is a picture
  int points_wide = 1, points_high = 1;
  SDL_GetWindowSize(window, &points_wide, &points_high);
  const auto width = static_cast<float>(Screen::Width());
  const auto height = static_cast<float>(Screen::Height());
  const Area area = PictureArea(width, height);
  const float pixel_x = x * static_cast<float>(size.width) / static_cast<float>(points_wide);
  const float pixel_y = y * static_cast<float>(size.height) / static_cast<float>(points_high);
  return {(pixel_x - area.x) * width / area.width, (pixel_y - area.y) * height / area.height};
}

Window::Size Window::SizeFor(Size display) {
  constexpr int kUnitsHigh = 240, kUnitsWide = 427;
  // The height may take four fifths of the display and the width nine tenths. On 1920 by 1080 that
  // allows 864 / 240 = 3 and 1728 / 427 = 4, so the scale is 3 and the window 1280 by 720. Tiny
  // displays still get the scale 1, which is 426 by 240.
  const int scale = std::max(
      1, std::min(display.height * 4 / 5 / kUnitsHigh, display.width * 9 / 10 / kUnitsWide));
  return {scale * kUnitsHigh * 16 / 9, scale * kUnitsHigh};
}

void Window::Open(const std::string& title, std::optional<Size> wanted) {
  // With this off, closing the window only brings its close event, and the program decides what
  // follows.
  SDL_SetHint(SDL_HINT_QUIT_ON_LAST_WINDOW_CLOSE, "0");
  // Neither kind of input imitates the other, or one touch would arrive twice.
  SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
  SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
  SDL_SetHint(SDL_HINT_IME_SHOW_UI, "1");
  SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");  // else long words come in pieces
  SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");    // until the window comes to the front
  if (SDL_Init(SDL_INIT_VIDEO) != 0) FailToOpen(title);
  if (IsUnseen()) {
    // SDL_Init succeeded here, so FailToOpen() would otherwise find no reason to report.
    SDL_SetError("there is no display");
    FailToOpen(title);
  }
  XSetIOErrorHandler(EndWithoutDisplay);
  const Size size = wanted.value_or(SizeFor(DisplaySize()));
  state.window = SDL_CreateWindow(
      title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, size.width, size.height,
      SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
  if (!state.window) FailToOpen(title);
  ShowIcon();
  state.context = CreateContext(SDL_GL_CONTEXT_PROFILE_CORE, 3, 3);
  // The second try is for drivers that offer OpenGL ES but no core profile 3.3.
  if (!state.context) state.context = CreateContext(SDL_GL_CONTEXT_PROFILE_ES, 3, 0);
  if (!state.context) FailToOpen(title);
  // A context alone doesn't prove enough, so a tiny picture is tried out; this needs the context
  // that was just made current.
  if (!RenderTexture(1, 1, PixelFormat::kRgb24).IsDrawable()) {
    SDL_SetError("the graphics driver can't draw into pictures");
    FailToOpen(title);
  }
  SDL_GL_SetSwapInterval(0);  // the program paces itself; waiting here would stall its loaders
  // SDL may begin with text input switched on; it should run only between StartTextInput() and
  // StopTextInput().
  SDL_StopTextInput();
  UpdateSize();
}

void Window::Close() {
  if (!state.window) return;
  // The order matters: GL objects end while their context exists, and the context goes before its
  // window. The last line also drops gathered news, and a second call finds no window and returns.
  GlObject::EndContext();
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
  // The flag for desktop fullscreen includes this bit, so the test covers both kinds.
  return state.window && (SDL_GetWindowFlags(state.window) & SDL_WINDOW_FULLSCREEN) != 0;
}

void Window::News::Clear() {
  events.clear();
  // Empty means that nothing changed, which differs from false.
  focused.reset();
  hidden.reset();
  close_requested = quit_requested = needs_paint = false;
}

Window::News& Window::Gathered() {
  return state.news;
}

void Window::Poll() {
  if (!state.window) return;
  for (SDL_Event event; SDL_PollEvent(&event);) state.Take(event);
  UpdateSize();
}

void Window::Show(Texture& picture) {
  if (!state.window) return;
  Renderer& renderer = Renderer::Get();
  // Comes before the blit reads the picture's framebuffer.
  renderer.Flush();
  const Area area =
      state.PictureArea(static_cast<float>(picture.Width()), static_cast<float>(picture.Height()));
  const int left = static_cast<int>(area.x), bottom = static_cast<int>(area.y);
  const int width = static_cast<int>(area.width), height = static_cast<int>(area.height);
  // Whole multiples keep every pixel sharp; between them smoothing looks better than uneven pixels.
  const bool whole = width % picture.Width() == 0 && height % picture.Height() == 0;
  glBindFramebuffer(GL_READ_FRAMEBUFFER, picture.GlFramebuffer());
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
  // Scissor and colour mask also limit glClear, so what earlier drawing left set could keep the
  // bars from turning black. The clearing is needed for each frame, as the back buffer's contents
  // are undefined after a swap.
  glDisable(GL_SCISSOR_TEST);
  glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
  glClearColor(0, 0, 0, 1);
  glClear(GL_COLOR_BUFFER_BIT);
  glBlitFramebuffer(0, 0, picture.Width(), picture.Height(), left, bottom, left + width,
                    bottom + height, GL_COLOR_BUFFER_BIT, whole ? GL_NEAREST : GL_LINEAR);
  SDL_GL_SwapWindow(state.window);
  // The window's framebuffer is still bound here, and the renderer has to draw into its own target
  // again.
  renderer.RestoreTarget();
}

std::u16string Window::Clipboard() {
  if (!state.window) return {};
  char* text = SDL_GetClipboardText();
  std::u16string result = ToUtf16(text ? text : "");
  // The text belongs to the caller and is freed once it has been converted.
  SDL_free(text);
  return result;
}

void Window::SetClipboard(std::u16string_view text) {
  if (state.window) SDL_SetClipboardText(ToUtf8(text).c_str());
}

void Window::StartTextInput(const Area& near) {
  if (!state.window) return;
  const SDL_Rect rectangle = ToWindow(near);
  // Set even while input is active, so repeated calls move the rectangle without a restart.
  SDL_SetTextInputRect(&rectangle);
  if (!SDL_IsTextInputActive()) SDL_StartTextInput();
}

void Window::StopTextInput() {
  if (state.window && SDL_IsTextInputActive()) SDL_StopTextInput();
}

}  // namespace host
