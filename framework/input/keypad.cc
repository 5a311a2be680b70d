/*
 * Turns presses and releases into key states that change once a step. Events gather in the work
 * fields, `DecideKeyState` moves them into the latched ones, and the pulse, repeat and double
 * checks read only what was latched. `ClickImmediate` alone writes the pulse directly.
 */
#include "framework/input/keypad.h"

#include <utility>

#include "framework/input/component/ui_component.h"
#include "framework/input/form/form_base.h"
#include "javalib/jstring.h"

namespace velmo::loom {
namespace {

constexpr int kBack = MaskOf(Keys::Back);

}  // namespace

void Keypad::DecideKeyState() {
  // A key given to `Press` and released before the latch has left `keyStateWork_` but not
  // `keyEventState_`, so it still counts as held once.
  const int held = keyEventState_ | keyStateWork_;
  // Only keys that were up at the last latch pulse: with 1 held before and 3 now, the pulse is 2.
  keyPulse_ = held & ~keyState_ & ~keyPulseInvalid_;
  keyState_ = held;
  keyBack_ = std::exchange(keyBackWork_, false);
  physicalInput_ = std::exchange(physicalInputWork_, false);
  keyEventState_ = keyPulseInvalid_ = 0;
  // The labelled soft keys act once a press, however long they stay down.
  keyStateWork_ &= ~(MaskOf(Keys::Soft1) | MaskOf(Keys::Soft2));
  keyBuffer_[static_cast<size_t>(keyBufIndex_)] = held;
  keyBufIndex_ = (keyBufIndex_ + 1) % KEYBUFFER_SIZE;
}

bool Keypad::CheckKeyPulse(int key) {
  const bool pulse = GetKeyPulse(key);
  if (key != kBack) keyPulse_ &= ~key;
  return pulse;
}

bool Keypad::GetKeyPulse(int key) {
  return key == kBack ? std::exchange(keyBack_, false) : (keyPulse_ & key) != 0;
}

// The index is one past the newest latch. At index 0, age 1 gives -1, which wraps to slot 59.
int Keypad::History(int age) const {
  const int index = (keyBufIndex_ - age) % KEYBUFFER_SIZE;
  return keyBuffer_[static_cast<size_t>(index < 0 ? index + KEYBUFFER_SIZE : index)];
}

// True at the press, then at each latch once the key was down long enough: interval 3 needs ages 1
// to 4, so repeating starts at the fourth latch.
bool Keypad::CheckKeyRepeat(int key, int interval) const {
  if (invalidKeyRepeat_) return CheckKeyState(key);
  if (!(History(1) & key)) return false;
  if (!(History(2) & key) || interval < 2) return true;
  for (int age = 3; age <= interval + 1; ++age) {
    const int held = History(age);
    if (!(held & key) || held & ~key) return false;
  }
  return true;
}

// The nearest latch from age 3 on that holds anything decides, and another key in it spoils the
// double press.
bool Keypad::CheckKeyDouble(int key, int interval) const {
  if (!(History(1) & key) || History(2) & key || interval < 1) return false;
  for (int age = 3; age <= interval + 2; ++age) {
    const int held = History(age);
    if (held) return !(held & ~key);
  }
  return false;
}

void Keypad::ClearKeyBuffer() {
  keyBuffer_.fill(0);
  keyBufIndex_ = 0;
  keyEventState_ = keyStateWork_ = keyState_ = keyPulse_ = 0;
}

std::u16string Keypad::ToString() const {
  const std::u16string owner = form_        ? form_->ToString()
                               : component_ ? component_->GetName()
                                            : u"default";
  return u"[" + owner + u"] " + JString::ValueOf(keyPulse_);
}

void Keypad::PressPhysical(int keys, bool physical) {
  keyStateWork_ |= keys;
  physicalInputWork_ = physical;
}

void Keypad::ReleasePhysical(int keys) {
  keyStateWork_ &= ~keys;
}

void Keypad::Press(int keys, bool pulse, bool physical) {
  keyEventState_ |= keys;
  PressPhysical(keys, physical);
  if (pulse) {
    keyPulseInvalid_ &= ~keys;
  } else {
    keyPulseInvalid_ |= keys;
  }
}

void Keypad::Release(int keys, bool physical) {
  keyStateWork_ &= ~keys;
  physicalInputWork_ = physical;
}

void Keypad::Click(int keys, bool physical) {
  keyEventState_ |= keys;
  physicalInputWork_ = physical;
}

// The next latch overwrites `keyPulse_`, so a click nobody has asked for by then is lost.
void Keypad::ClickImmediate(int keys, bool physical) {
  keyPulse_ |= keys;
  physicalInput_ = physical;
}

}  // namespace velmo::loom
