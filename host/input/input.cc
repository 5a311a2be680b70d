#include "host/input/input.h"

#include <algorithm>
#include <utility>

namespace host {
namespace {

using What = Input::Finger;
using Phase = Touch::Phase;

/// A press that has waited longer was meant for a picture that is long gone. Seconds.
constexpr float kLongestWait = 2;

enum class Device { kKeyboard, kMouse, kWheel, kFingers };

/// What was reported and no frame has shown yet.
struct Event {
  Device device = Device::kKeyboard;
  What what = What::kMove;
  long number = 0;        // of the key or the button, or the device's own of the finger
  Vector2 position = {};  // of the mouse or the finger
  float turn = 0;         // of the wheel

  bool left_over = false;  // by a frame
  float waited = 0;        // seconds since that frame

  bool IsPress() const { return what == What::kDown || device == Device::kWheel; }
};

struct KeyState {
  bool held = false, changed = false;  // in this frame
};

struct TrackedFinger {
  long device_id = 0;
  Touch touch;

  bool HasEnded() const { return touch.phase == Phase::kEnded || touch.phase == Phase::kCanceled; }
};

struct State {
  std::vector<Event> queue;
  std::array<KeyState, static_cast<size_t>(Key::kCount)> keys;
  std::array<bool, Input::kMouseButtons> mouse{};
  Vector2 mouse_position, latest_mouse_position;
  float wheel = 0;
  std::vector<TrackedFinger> fingers;
  std::vector<Touch> touches;

  // Whether a key, or a button or finger, went down or up in this frame and in the one before.
  bool key_changed = false, pointer_changed = false, pointer_changed_before = false;
  bool key_tapped = false;
  bool cancels = false, canceled = false;  // a press, with the next frame and with this one
  bool forgot = false;                     // presses, since this frame began
};

State state;

template <typename Buttons>
bool Has(const Buttons& buttons, int number) {
  return number >= 0 && static_cast<size_t>(number) < buttons.size();
}

KeyState StateOf(Key key) {
  const int number = static_cast<int>(key);
  return Has(state.keys, number) ? state.keys[static_cast<size_t>(number)] : KeyState();
}

TrackedFinger* FindFinger(long device_id) {
  const auto finger = std::ranges::find_if(state.fingers, [device_id](const auto& f) {
    return f.device_id == device_id && !f.HasEnded();
  });
  return finger == state.fingers.end() ? nullptr : &*finger;
}

int LowestFreeId() {
  int id = 0;
  while (std::ranges::any_of(state.fingers, [id](const auto& f) { return f.touch.id == id; })) ++id;
  return id;
}

/// Movements that nothing else has come between are one.
void Add(const Event& event) {
  Event* last = state.queue.empty() ? nullptr : &state.queue.back();
  const bool goes_on = last && event.what == What::kMove && last->what == What::kMove &&
                       last->device == event.device && last->number == event.number;
  if (!goes_on) return state.queue.push_back(event);
  last->position = event.position;
  last->turn += event.turn;
}

void DropOldPresses(float seconds) {
  for (Event& event : state.queue) {
    if (std::exchange(event.left_over, true)) event.waited += seconds;
  }
  std::erase_if(state.queue,
                [](const Event& event) { return event.IsPress() && event.waited > kLongestWait; });
}

/// Whether the key is let go again as soon as it was pressed.
bool IsTap(const Event& press) {
  return std::ranges::any_of(state.queue, [&press](const Event& event) {
    return event.device == press.device && event.number == press.number && event.what == What::kUp;
  });
}

/// Keys that stay down may go down together. One that is tapped has to act alone.
bool MustKeyWait(const Event& event) {
  if (state.keys[static_cast<size_t>(event.number)].changed) return true;
  return event.IsPress() && (state.key_tapped || (state.key_changed && IsTap(event)));
}

/// Whether this frame would hide the event, or have it act before one that came first.
bool MustWait(const Event& event) {
  // A click acts a frame later than a key; the wheel may stand for one.
  const bool clicked = state.pointer_changed || state.pointer_changed_before;
  switch (event.device) {
    case Device::kKeyboard:
      return MustKeyWait(event) || (event.IsPress() && (state.wheel != 0 || clicked));
    case Device::kWheel:
      return state.key_changed || clicked;
    case Device::kMouse:
      return state.pointer_changed;  // the frame shows the mouse where that happened
    case Device::kFingers:
      if (event.IsPress()) return std::ranges::any_of(state.fingers, &TrackedFinger::HasEnded);
      const TrackedFinger* finger = FindFinger(event.number);
      return finger && finger->touch.phase == Phase::kBegan;
  }
  return false;
}

void ShowFinger(const Event& event) {
  if (event.IsPress()) {
    const int id = LowestFreeId();
    TrackedFinger& down = state.fingers.emplace_back();
    down.device_id = event.number;
    down.touch.id = id;
    down.touch.position = event.position;
    state.pointer_changed = true;
    return;
  }
  TrackedFinger* finger = FindFinger(event.number);
  if (!finger) return;
  Touch& touch = finger->touch;
  touch.delta.x += event.position.x - touch.position.x;
  touch.delta.y += event.position.y - touch.position.y;
  touch.position = event.position;
  touch.phase = touch.delta == Vector2{} ? Phase::kStationary : Phase::kMoved;
  if (event.what == What::kMove) return;
  touch.phase = event.what == What::kUp ? Phase::kEnded : Phase::kCanceled;
  state.pointer_changed = true;
}

void Show(const Event& event) {
  const auto number = static_cast<size_t>(event.number);
  const bool down = event.IsPress();
  switch (event.device) {
    case Device::kKeyboard:
      if (state.keys[number].held == down) return;
      state.keys[number] = {.held = down, .changed = true};
      state.key_changed = true;
      state.key_tapped |= down && IsTap(event);
      return;
    case Device::kMouse:
      state.mouse_position = event.position;
      if (event.what == What::kMove || state.mouse[number] == down) return;
      state.mouse[number] = down;
      state.pointer_changed = true;
      return;
    case Device::kWheel:
      state.wheel += event.turn;
      return;
    case Device::kFingers:
      return ShowFinger(event);
  }
}

}  // namespace

bool Input::IsHeld(Key key) {
  return StateOf(key).held;
}
bool Input::WentDown(Key key) {
  return StateOf(key).held && StateOf(key).changed;
}
bool Input::WentUp(Key key) {
  return !StateOf(key).held && StateOf(key).changed;
}
bool Input::IsMouseHeld(int button) {
  return Has(state.mouse, button) && state.mouse[static_cast<size_t>(button)];
}
Vector2 Input::MousePosition() {
  return state.mouse_position;
}
Vector2 Input::LatestMousePosition() {
  return state.latest_mouse_position;
}
float Input::Wheel() {
  return state.wheel;
}
std::span<const Touch> Input::Touches() {
  return state.touches;
}
bool Input::WasPressCanceled() {
  return state.canceled;
}
bool Input::HasForgotten() {
  return state.forgot;
}

bool Input::IsAnyHeld() {
  return std::ranges::any_of(state.keys, &KeyState::held) ||
         std::ranges::find(state.mouse, true) != state.mouse.end();
}

void Input::ReportKey(Key key, bool down) {
  const int number = static_cast<int>(key);
  if (!Has(state.keys, number)) return;
  Add({.device = Device::kKeyboard, .what = down ? What::kDown : What::kUp, .number = number});
}

void Input::ReportMouseButton(int button, bool down) {
  if (!Has(state.mouse, button)) return;
  Add({.device = Device::kMouse,
       .what = down ? What::kDown : What::kUp,
       .number = button,
       .position = state.latest_mouse_position});
}

void Input::ReportMouseMove(Vector2 position) {
  state.latest_mouse_position = position;
  Add({.device = Device::kMouse, .position = position});
}

void Input::ReportWheel(float notches) {
  Add({.device = Device::kWheel, .turn = notches * 0.1f});
}

void Input::ReportTouch(long finger, Finger what, Vector2 position) {
  Add({.device = Device::kFingers, .what = what, .number = finger, .position = position});
}

void Input::ForgetPresses() {
  std::erase_if(state.queue, &Event::IsPress);
  state.forgot = true;
}

void Input::ReleaseAll() {
  state.queue.clear();
  for (int key = 0; key < static_cast<int>(Key::kCount); ++key) {
    if (IsHeld(static_cast<Key>(key))) ReportKey(static_cast<Key>(key), false);
  }
  ReportMouseMove(state.latest_mouse_position);
  for (int button = 0; button < kMouseButtons; ++button) {
    if (!IsMouseHeld(button)) continue;
    ReportMouseButton(button, false);
    state.cancels = true;
  }
  for (const TrackedFinger& finger : state.fingers) {
    ReportTouch(finger.device_id, Finger::kCancel, finger.touch.position);
    state.cancels = true;
  }
}

void Input::BeginFrame(float seconds) {
  for (KeyState& key : state.keys) key.changed = false;
  state.wheel = 0;
  state.key_changed = state.key_tapped = state.forgot = false;
  state.pointer_changed_before = std::exchange(state.pointer_changed, false);
  state.canceled = std::exchange(state.cancels, false);
  std::erase_if(state.fingers, &TrackedFinger::HasEnded);
  for (TrackedFinger& finger : state.fingers) {
    finger.touch.phase = Phase::kStationary;
    finger.touch.delta = {};
  }

  DropOldPresses(seconds);
  auto next = state.queue.begin();
  while (next != state.queue.end() && !MustWait(*next)) Show(*next++);
  state.queue.erase(state.queue.begin(), next);

  state.touches.clear();
  for (const TrackedFinger& finger : state.fingers) {
    state.touches.push_back(finger.touch);
    state.touches.back().delta_time = seconds;
  }
}

}  // namespace host
