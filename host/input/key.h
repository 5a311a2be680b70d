#pragma once

namespace host {

/// Keys by their place on the keyboard. Letters, digits and signs have their character's number,
/// the digits of the numeric keypad follow from 256.
enum class Key : int {
  kNone = 0,
  kBackspace = 8,
  kTab = 9,
  kReturn = 13,
  kEscape = 27,
  kSpace = 32,
  kHash = '#',
  kAsterisk = '*',
  kDigit0 = '0',
  kA = 'a',
  kC = 'c',
  kD = 'd',
  kE = 'e',
  kM = 'm',
  kQ = 'q',
  kS = 's',
  kV = 'v',
  kW = 'w',
  kX = 'x',
  kZ = 'z',
  kDelete = 127,
  kKeypad0 = 256,
  kKeypad4 = 260,
  kKeypad9 = 265,
  kKeypadMultiply,
  kKeypadDivide,
  kKeypadPlus,
  kKeypadMinus,
  kKeypadEnter,
  kKeypadPeriod,
  kLeft,
  kUp,
  kRight,
  kDown,
  kHome,
  kEnd,
  kPageUp,
  kPageDown,
  kInsert,
  kLeftShift,
  kRightShift,
  kLeftControl,
  kRightControl,
  kLeftAlt,
  kRightAlt,
  kLeftSystem,
  kRightSystem,
  kF1,
  kF6 = kF1 + 5,
  kF11 = kF1 + 10,
  kF12,
  kCount
};

constexpr Key DigitKey(int digit) {
  return static_cast<Key>('0' + digit);
}
constexpr Key KeypadKey(int digit) {
  return static_cast<Key>(static_cast<int>(Key::kKeypad0) + digit);
}

}  // namespace host
