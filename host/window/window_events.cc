/*
 * Sorts SDL's events into two streams. Input hears at once of keys, pointer, wheel and touches,
 * while GuiEvents and changes of the window wait in the state's news until they are cleared.
 * WindowState::Take() picks the handler by type, and most handlers serve both streams. Heights
 * differ between them: GuiEvents count from the top, Input from the bottom.
 */
#include <utility>

#include "host/base/text.h"
#include "host/input/input.h"
#include "host/window/keys.h"
#include "host/window/screen.h"
#include "host/window/window_state.h"

namespace host {
namespace {

WindowState& state = WindowState::now;

// In a picture 360 high, y = 100 from the top is 260 from the bottom.
Vector2 FromBottom(Vector2 position) {
  return {position.x, static_cast<float>(Screen::Height()) - position.y};
}

// Fills in the pointer and modifiers as they are now; handlers whose SDL event carries its own
// values overwrite them. The reference holds only until the next event is added, since the vector
// may move.
GuiEvent& AddEvent(GuiEvent::Kind kind) {
  GuiEvent& event = state.news.events.emplace_back();
  event.kind = kind;
  int x = 0, y = 0;
  SDL_GetMouseState(&x, &y);
  event.position = state.ToScreen(static_cast<float>(x), static_cast<float>(y));
  const SDL_Keymod modifiers = SDL_GetModState();
  event.control = (modifiers & KMOD_CTRL) != 0;
  event.shift = (modifiers & KMOD_SHIFT) != 0;
  return event;
}

void TakeKey(const SDL_KeyboardEvent& key) {
  const bool down = key.type == SDL_KEYDOWN, alt = (key.keysym.mod & KMOD_ALT) != 0;
  // F11 alone or Alt+Return switches fullscreen. Repeats are swallowed too, so holding the key
  // doesn't switch back and forth.
  if (down && key.keysym.sym == (alt ? SDLK_RETURN : SDLK_F11)) {
    if (!key.repeat) Window::SetFullscreen(!Window::IsFullscreen());
    return;
  }
  // Only presses stop here. A release still goes on, so a key pressed before Alt doesn't stay down
  // in Input.
  if (down && alt) return;  // with Alt, keys are meant for the desktop
  const Key name = KeyOf(key.keysym);
  // Input hears of a press once; repeats go only to the GuiEvents, as moving through text needs
  // them.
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
  // The middle button and all further ones share number 2.
  const int number = button.button == SDL_BUTTON_LEFT    ? 0
                     : button.button == SDL_BUTTON_RIGHT ? 1
                                                         : 2;
  const Vector2 at = state.ToScreen(static_cast<float>(button.x), static_cast<float>(button.y));
  // The move comes first, so that the button is reported with the pointer already at its place.
  Input::ReportMouseMove(FromBottom(at));
  Input::ReportMouseButton(number, down);
  if (number != 0) return;  // boxes know the left one only
  AddEvent(down ? GuiEvent::Kind::kPointerDown : GuiEvent::Kind::kPointerUp).position = at;
}

void TakeMouseMove(const SDL_MouseMotionEvent& motion) {
  const Vector2 at = state.ToScreen(static_cast<float>(motion.x), static_cast<float>(motion.y));
  Input::ReportMouseMove(FromBottom(at));
  if (!(motion.state & SDL_BUTTON_LMASK)) return;
  auto& events = state.news.events;
  // Drags in a row become one event with the latest place, so a fast mouse doesn't fill the list.
  // Any other event in between starts a new drag, which keeps the order.
  const bool goes_on = !events.empty() && events.back().kind == GuiEvent::Kind::kPointerDrag;
  (goes_on ? events.back() : AddEvent(GuiEvent::Kind::kPointerDrag)).position = at;
}

void TakeTouch(const SDL_TouchFingerEvent& finger) {
  int width = 0, height = 0;
  SDL_GetWindowSize(state.window, &width, &height);
  // SDL gives fingers as fractions of the window, while ToScreen takes points: 0.5 in a window 960
  // wide is 480.
  const Vector2 at =
      state.ToScreen(finger.x * static_cast<float>(width), finger.y * static_cast<float>(height));
  const auto report = [&](Input::Finger what, GuiEvent::Kind kind) {
    Input::ReportTouch(static_cast<long>(finger.fingerId), what, FromBottom(at));
    AddEvent(kind).position = at;
  };
  switch (finger.type) {
    case SDL_FINGERDOWN:
      return report(Input::Finger::kDown, GuiEvent::Kind::kPointerDown);
    case SDL_FINGERUP:
      return report(Input::Finger::kUp, GuiEvent::Kind::kPointerUp);
    // Take() passes on three finger types, so what remains here is motion.
    default:
      return report(Input::Finger::kMove, GuiEvent::Kind::kPointerDrag);
  }
}

/// The system also tells of what was so before, as when a maximised window is restored. A change
/// that is undone before the program has seen it is none.
void ReportChange(bool now, bool& before, std::optional<bool>& news) {
  if (now == std::exchange(before, now)) return;
  // Values alternate, so a change that already waits is the opposite of this one, and the two
  // cancel out. If focus is lost and regained before Clear(), the news goes from empty to false
  // and back to empty.
  news = news ? std::nullopt : std::optional(now);
}

/// Only a minimised window may be restored: a maximised one would shrink.
void BringForward() {
  if (SDL_GetWindowFlags(state.window) & SDL_WINDOW_MINIMIZED) SDL_RestoreWindow(state.window);
  SDL_RaiseWindow(state.window);
}

void TakeWindowEvent(const SDL_WindowEvent& event) {
  switch (event.event) {
    case SDL_WINDOWEVENT_FOCUS_GAINED:
      ReportChange(true, state.focused, state.news.focused);
      // The screen saver is held off only while the window has the focus.
      SDL_DisableScreenSaver();
      break;
    case SDL_WINDOWEVENT_FOCUS_LOST:
      ReportChange(false, state.focused, state.news.focused);
      SDL_EnableScreenSaver();
      // Releases now go to another window, so keys held at this moment would otherwise stay down.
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
      BringForward();  // the question has to be seen
      break;
    case SDL_WINDOWEVENT_SIZE_CHANGED:
    case SDL_WINDOWEVENT_EXPOSED:
      state.news.needs_paint = true;
      break;
    default:
      break;
  }
}

}  // namespace

void WindowState::Take(const SDL_Event& event) {
  switch (event.type) {
    case SDL_QUIT:
      // Comes from the system, since Window::Open() keeps SDL from quitting when the last window
      // closes.
      news.quit_requested = true;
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
      // Text still being composed; it is provisional, unlike the finished text above.
      AddEvent(GuiEvent::Kind::kComposition).text = ToUtf16(event.edit.text);
      break;
    case SDL_TEXTEDITING_EXT:
      AddEvent(GuiEvent::Kind::kComposition).text = ToUtf16(event.editExt.text);
      // Long compositions come in memory that the receiver has to free, here after the conversion
      // has copied it.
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
      // The precise value keeps the fractions that touchpads send.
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

}  // namespace host
