/*
 * Hands out touch options from a pool and fills them in. Create locks an option, ReleasePool
 * unlocks those that nothing counts as held, and a later Create resets an unlocked one and gives
 * it out again. A pointer kept past ReleasePool without raising hasCount may therefore come to
 * show another area's settings. The setters change the option in place and return
 * shared_from_this, so the option must already belong to a shared_ptr.
 */
#include "framework/input/surface/touch_option.h"

#include <algorithm>
#include <utility>

namespace velmo::loom {
namespace {

/// Every option that was ever handed out, to be used again once unlocked.
std::vector<TouchOption::Ptr>& Pool() {
  static std::vector<TouchOption::Ptr> pool;
  return pool;
}

}  // namespace

// Copying the base does not copy its owner, so the setters work on the copy only once a shared_ptr
// holds it. hasCount starts at 0.
TouchOption::TouchOption(const TouchOption& other)
    : std::enable_shared_from_this<TouchOption>(other),
      flag(other.flag),
      denyFlag(other.denyFlag),
      dragGridW(other.dragGridW),
      dragGridH(other.dragGridH),
      dragTop(other.dragTop),
      dragBottom(other.dragBottom),
      dragLeft(other.dragLeft),
      dragRight(other.dragRight),
      dragCell(other.dragCell),
      args(other.args),
      extendValues(other.extendValues),
      keys(other.keys),
      margin(other.margin),
      collisionBits(other.collisionBits),
      button(other.button),
      onTouchEvent(other.onTouchEvent),
      Lock(true) {}

TouchOption::Ptr TouchOption::Create() {
  auto& pool = Pool();
  // Options are reset when given out again, not when released, so their settings last until then.
  // Init also clears Lock, so the lock has to be set after it.
  auto option = std::find_if(pool.begin(), pool.end(), [](const Ptr& o) { return !o->Lock; });
  if (option == pool.end()) {
    option = pool.insert(pool.end(), std::make_shared<TouchOption>());
  } else {
    (*option)->Init();
  }
  (*option)->Lock = true;
  return *option;
}

void TouchOption::ReleasePool() {
  for (const Ptr& option : Pool()) {
    // A held option stays locked until a ReleasePool that finds its count below 1.
    if (option->hasCount < 1) option->Lock = false;
  }
}

TouchOption::Ptr TouchOption::Create(int flag) {
  return Create()->Flag(flag);
}

TouchOption::Ptr TouchOption::Create(std::span<const int> args, int flag) {
  return Create()->Arg(args)->Flag(flag);
}

TouchOption::Ptr TouchOption::Drag(float gridX, float gridY, int flag) {
  const Ptr option = Create(flag);
  option->dragGridW = gridX;
  option->dragGridH = gridY;
  return option;
}

TouchOption::Ptr TouchOption::Drag(int x, int y, int w, int h, int xcells, int ycells, int flag) {
  const Ptr option = Create(flag);
  option->dragCell = {x, y, w, h, xcells, ycells};
  return option;
}

TouchOption::Ptr TouchOption::Arg(std::span<const int> values) {
  args.assign(values.begin(), values.end());
  return shared_from_this();
}

// Replaces all earlier flags, whereas Collision adds to its bits: Collision(1) and then
// Collision(4) leave 5.
TouchOption::Ptr TouchOption::Flag(int bits) {
  flag = bits;
  return shared_from_this();
}

TouchOption::Ptr TouchOption::DenyFlag(int bits) {
  denyFlag = bits;
  return shared_from_this();
}

TouchOption::Ptr TouchOption::Margin(int left, int right, int top, int bottom) {
  margin = {left, right, top, bottom};
  return shared_from_this();
}

TouchOption::Ptr TouchOption::Collision(int bits) {
  collisionBits |= bits;
  return shared_from_this();
}

TouchOption::Ptr TouchOption::ExtendValues(int value) {
  // The braces choose the initializer_list overload; a plain value would call this method again
  // without end.
  return ExtendValues({value});
}

TouchOption::Ptr TouchOption::ExtendValues(std::span<const int> values) {
  extendValues.assign(values.begin(), values.end());
  return shared_from_this();
}

TouchOption::Ptr TouchOption::Keys(int key) {
  return Keys({key});
}

TouchOption::Ptr TouchOption::Keys(std::span<const int> values) {
  keys.assign(values.begin(), values.end());
  return shared_from_this();
}

// Passing None takes an earlier hint away.
TouchOption::Ptr TouchOption::Button(Joystick::Buttons btn, int x, int y, int anchor, int scale) {
  button.reset();
  if (btn != Joystick::Buttons::None) button = ButtonHint{btn, x, y, anchor, scale};
  return shared_from_this();
}

TouchOption::Ptr TouchOption::OnTouchEvent(OnTouchEventDelegate callback) {
  onTouchEvent = std::move(callback);
  return shared_from_this();
}

// Lets go of the callback, with all it captured, and of the settings below, but leaves flags, drag
// grid, extendValues, keys and collision bits to Init. kUnbound is NaN, which equals nothing, not
// even itself, so an unset bound cannot be found with ==.
void TouchOption::Dispose() {
  onTouchEvent = nullptr;
  dragCell.clear();
  args.clear();
  margin.reset();
  button.reset();
  dragTop = dragBottom = dragLeft = dragRight = kUnbound;
}

void TouchOption::Init() {
  Dispose();  // keeps the lists' memory
  flag = denyFlag = 0;
  dragGridW = dragGridH = 0;
  extendValues.clear();
  keys.clear();
  collisionBits = 0;
  Lock = false;
  hasCount = 0;
}

}  // namespace velmo::loom
