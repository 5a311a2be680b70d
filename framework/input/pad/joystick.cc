/*
 * Answers for a pad button by asking the canvas about the key that stands for it. The queries
 * share one table, so a button added there works in each of them.
 */
#include "framework/input/pad/joystick.h"

#include <algorithm>
#include <utility>

#include "framework/input/canvas/canvas.h"

namespace velmo::loom {
namespace {

// Searched by button and not indexed, because the enumerators jump from 3 to 6.
constexpr std::pair<Joystick::Buttons, int> kKeys[] = {
    {Joystick::Buttons::A, Canvas::KEY_A},   {Joystick::Buttons::B, Canvas::KEY_B},
    {Joystick::Buttons::X, Canvas::KEY_X},   {Joystick::Buttons::Y, Canvas::KEY_Y},
    {Joystick::Buttons::L, Canvas::KEY_L},   {Joystick::Buttons::R, Canvas::KEY_R},
    {Joystick::Buttons::ZL, Canvas::KEY_ZL}, {Joystick::Buttons::ZR, Canvas::KEY_ZR},
};

/// No key, which is never pressed, for no button.
int KeyOf(Joystick::Buttons button) {
  const auto* key = std::find_if(std::begin(kKeys), std::end(kKeys),
                                 [button](const auto& k) { return k.first == button; });
  // A button that is missing from the table gets 0 just as `None` does.
  return key == std::end(kKeys) ? 0 : key->second;
}

}  // namespace

bool Joystick::CheckKeyPulse(Buttons button) {
  return Canvas::GetInstance().CheckKeyPulse(KeyOf(button));
}

bool Joystick::CheckKeyState(Buttons button) {
  return Canvas::GetInstance().CheckKeyState(KeyOf(button));
}

bool Joystick::CheckKeyRepeat(Buttons button) {
  return Canvas::GetInstance().CheckKeyRepeat(KeyOf(button));
}

}  // namespace velmo::loom
