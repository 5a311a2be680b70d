#include "host/input/input.h"

#include <algorithm>
#include <utility>

namespace host {
namespace {

/// A key or button that changes at most once a frame. Presses that come faster wait their turn, so
/// that each is seen once; after the last it is as it was last reported.
class Button {
 public:
  void Report(bool down) {
    if (down && !down_) ++unseen_presses_;
    down_ = down;
  }
  /// Also forgets the presses that no frame has seen yet.
  void Release() {
    unseen_presses_ = 0;
    down_ = false;
  }

  void BeginFrame() {
    went_up_ = held_ && (unseen_presses_ > 0 || !down_);
    went_down_ = !held_ && unseen_presses_ > 0;
    if (went_down_) --unseen_presses_;
    if (went_down_ || went_up_) held_ = went_down_;
  }

  bool held() const { return held_; }
  bool went_down() const { return went_down_; }
  bool went_up() const { return went_up_; }

 private:
  int unseen_presses_ = 0;
  bool down_ = false;
  bool held_ = false, went_down_ = false, went_up_ = false;
};

struct TrackedFinger {
  long device_id = 0;
  Touch touch;
  Vector2 position;  // reported since the last frame
  std::optional<Touch::Phase> end;
  bool shown = false;
};

struct State {
  std::array<Button, static_cast<size_t>(Key::kCount)> keys;
  std::array<Button, Input::kMouseButtons> mouse;
  Vector2 mouse_position;
  float wheel = 0, reported_wheel = 0;
  std::vector<TrackedFinger> fingers;
  std::vector<Touch> touches;
};

State state;

template <size_t size>
const Button& At(const std::array<Button, size>& buttons, int index) {
  static const Button none;
  return index >= 0 && static_cast<size_t>(index) < size ? buttons[static_cast<size_t>(index)]
                                                         : none;
}

template <size_t size>
void ReportAt(std::array<Button, size>& buttons, int index, bool down) {
  if (index >= 0 && static_cast<size_t>(index) < size) {
    buttons[static_cast<size_t>(index)].Report(down);
  }
}

int LowestFreeId() {
  int id = 0;
  while (std::any_of(state.fingers.begin(), state.fingers.end(),
                     [id](const TrackedFinger& finger) { return finger.touch.id == id; })) {
    ++id;
  }
  return id;
}

void UpdateTouch(TrackedFinger& finger, float seconds) {
  Touch& touch = finger.touch;
  touch.delta = finger.shown ? Vector2{finger.position.x - touch.position.x,
                                       finger.position.y - touch.position.y}
                             : Vector2{};
  touch.delta_time = seconds;
  touch.position = finger.position;
  if (!finger.shown) {
    touch.phase = Touch::Phase::kBegan;
  } else if (finger.end) {
    touch.phase = *finger.end;
  } else {
    touch.phase = touch.delta == Vector2{} ? Touch::Phase::kStationary : Touch::Phase::kMoved;
  }
  finger.shown = true;
}

bool HasEnded(const TrackedFinger& finger) {
  return finger.touch.phase == Touch::Phase::kEnded ||
         finger.touch.phase == Touch::Phase::kCanceled;
}

}  // namespace

bool Input::IsHeld(Key key) {
  return At(state.keys, static_cast<int>(key)).held();
}
bool Input::WentDown(Key key) {
  return At(state.keys, static_cast<int>(key)).went_down();
}
bool Input::WentUp(Key key) {
  return At(state.keys, static_cast<int>(key)).went_up();
}
bool Input::IsMouseHeld(int button) {
  return At(state.mouse, button).held();
}
Vector2 Input::MousePosition() {
  return state.mouse_position;
}
float Input::Wheel() {
  return state.wheel;
}
std::span<const Touch> Input::Touches() {
  return state.touches;
}

bool Input::IsAnyHeld() {
  const auto held = [](const Button& button) { return button.held(); };
  return std::any_of(state.keys.begin(), state.keys.end(), held) ||
         std::any_of(state.mouse.begin(), state.mouse.end(), held);
}

void Input::ReportKey(Key key, bool down) {
  ReportAt(state.keys, static_cast<int>(key), down);
}
void Input::ReportMouseButton(int button, bool down) {
  ReportAt(state.mouse, button, down);
}
void Input::ReportMouseMove(Vector2 position) {
  state.mouse_position = position;
}
void Input::ReportWheel(float notches) {
  state.reported_wheel += notches * 0.1f;
}

void Input::ReportTouch(long device_id, Finger what, Vector2 position) {
  auto finger = std::find_if(state.fingers.begin(), state.fingers.end(),
                             [&](const auto& f) { return f.device_id == device_id && !f.end; });
  if (what == Finger::kDown) {
    TrackedFinger down;
    down.device_id = device_id;
    down.touch.id = LowestFreeId();
    down.position = position;
    state.fingers.push_back(down);
  } else if (finger != state.fingers.end()) {
    finger->position = position;
    if (what == Finger::kUp) finger->end = Touch::Phase::kEnded;
    if (what == Finger::kCancel) finger->end = Touch::Phase::kCanceled;
  }
}

void Input::ReleaseAll() {
  const auto release = [](Button& button) { button.Release(); };
  std::for_each(state.keys.begin(), state.keys.end(), release);
  std::for_each(state.mouse.begin(), state.mouse.end(), release);
  std::erase_if(state.fingers, [](const TrackedFinger& finger) { return !finger.shown; });
  for (auto& finger : state.fingers) finger.end = Touch::Phase::kCanceled;
  state.reported_wheel = 0;
}

void Input::BeginFrame(float seconds) {
  for (Button& key : state.keys) key.BeginFrame();
  for (Button& button : state.mouse) button.BeginFrame();
  state.wheel = std::exchange(state.reported_wheel, 0.0f);
  std::erase_if(state.fingers, HasEnded);
  state.touches.clear();
  for (auto& finger : state.fingers) {
    UpdateTouch(finger, seconds);
    state.touches.push_back(finger.touch);
  }
}

}  // namespace host
