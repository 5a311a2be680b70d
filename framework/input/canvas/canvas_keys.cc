/*
 * Answers the screen's questions about keys from the current keypad, and says no while an input
 * guard holds. Apart from CheckKeyState, each question also counts the arrows asked about, even
 * under a guard, and the wheel takes its direction from those counts. AskKeypad lets soft keys
 * answer for KEY_ZR and KEY_ZL and refuses other gamepad keys.
 */
#include "framework/input/canvas/canvas.h"
#include "framework/input/kinput.h"
#include "javalib/jsystem.h"

namespace velmo::loom {
namespace {

/// Longer guards come from a clock that was set back, and would lock the player out.
constexpr int64_t kLongestGuard = 10000;

}  // namespace

template <typename Question>
bool Canvas::AskKeypad(int key, Question question) {
  if (CheckInputGuard()) return false;
  if (key == KEY_ZR) return question(KEY_SOFT4) || question(key);
  if (key == KEY_ZL) return question(KEY_SOFT3) || question(key);
  return !(key & KEY_GAMEPAD) && question(key);
}

void Canvas::CountArrows(int key) {
  if (key == KEY_UP || key == KEY_DOWN) ++checkUpDownKeyCount_;
  if (key == KEY_LEFT || key == KEY_RIGHT) ++checkLeftRightKeyCount_;
}

bool Canvas::CheckKeyState(int key) {
  return AskKeypad(key, [this](int k) { return currentKeypad_->CheckKeyState(k); });
}

bool Canvas::CheckKeyPulse(int key) {
  CountArrows(key);
  return AskKeypad(key, [this](int k) { return currentKeypad_->CheckKeyPulse(k); });
}

bool Canvas::GetKeyPulse(int key) {
  CountArrows(key);
  return !CheckInputGuard() && currentKeypad_->GetKeyPulse(key);
}

bool Canvas::CheckKeyRepeat(int key, int interval) {
  CountArrows(key);
  return AskKeypad(key, [=, this](int k) { return currentKeypad_->CheckKeyRepeat(k, interval); });
}

bool Canvas::CheckKeyDouble(int key, int interval) {
  CountArrows(key);
  return !CheckInputGuard() && currentKeypad_->CheckKeyDouble(key, interval);
}

// A guard longer than kLongestGuard is dropped at the first check.
void Canvas::SetInputGuard(int64_t ms) {
  inputGuard_ = JSystem::CurrentTimeMillis() + ms;
}

bool Canvas::CheckInputGuard() {
  inputGuardAnyKey_ = inputGuardAnyKey_ && KInput::anyKey;
  if (inputGuardAnyKey_) return true;
  if (!inputGuard_) return false;
  const int64_t now = JSystem::CurrentTimeMillis();
  // A guard of 300 ms set at 50000 ends at 50300. Should the clock fall back to 30000, that is
  // before 40300, and the guard is cleared instead of holding for 20 seconds.
  if (inputGuard_ - kLongestGuard <= now && now < inputGuard_) return true;
  inputGuard_ = 0;
  return false;
}

}  // namespace velmo::loom
