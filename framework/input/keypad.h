#pragma once

#include <array>
#include <string>

#include "framework/input/keys.h"

namespace velmo::loom {

class FormBase;
class UIComponent;

/// The keys as one consumer sees them: the canvas has a keypad, and so has every component that
/// takes the keys for itself. Presses collect until `DecideKeyState` latches them, once an update
/// step; the last 60 latches tell key repeat and double presses. UI thread only.
class Keypad {
 public:
  static constexpr int KEYBUFFER_SIZE = 60;

  Keypad() = default;
  explicit Keypad(const FormBase* form) : form_(form) {}
  explicit Keypad(const UIComponent* component) : component_(component) {}

  /// While set, a held key repeats at every latch: a turning wheel does so.
  static bool InvalidKeyRepeat() { return invalidKeyRepeat_; }
  static void SetInvalidKeyRepeat(bool invalid) { invalidKeyRepeat_ = invalid; }

  void DecideKeyState();

  int GetKeyState() const { return keyState_; }
  bool CheckKeyState(int key) const { return keyState_ & key; }
  /// Whether the key went down at the last latch; the answer uses the press up.
  bool CheckKeyPulse(int key);
  /// As `CheckKeyPulse`, but only the press of `Back` is used up.
  bool GetKeyPulse(int key);
  bool CheckKeyRepeat(int key, int interval) const;
  bool CheckKeyDouble(int key, int interval) const;

  /// The keys held now, before the next latch.
  int GetKeypadState() const { return keyStateWork_; }
  /// Whether the last latch came from the keyboard and not from the program.
  bool IsPhysicalInput() const { return physicalInput_; }
  void ClearKeyBuffer();

  bool GetJoystickPress(int /*index*/) const { return false; }
  bool GetJoystickDown(int /*index*/) const { return false; }

  std::u16string ToString() const;

  // What happens between two latches.
  void PressPhysical(int keys, bool physical);
  void ReleasePhysical(int keys);
  void Press(int keys, bool pulse, bool physical);
  void Release(int keys, bool physical);
  /// Holds the keys for the next latch only.
  void Click(int keys, bool physical);
  /// Lets the press be seen at once, without a latch.
  void ClickImmediate(int keys, bool physical);
  void PressBack() { keyBackWork_ = true; }

 private:
  /// The latch `age` latches ago; 1 is the last one.
  int History(int age) const;

  static inline bool invalidKeyRepeat_ = false;

  const FormBase* form_ = nullptr;
  const UIComponent* component_ = nullptr;
  int keyBufIndex_ = 0;
  std::array<int, KEYBUFFER_SIZE> keyBuffer_{};
  int keyStateWork_ = 0;
  int keyState_ = 0;
  int keyPulse_ = 0;
  int keyPulseInvalid_ = 0;
  int keyEventState_ = 0;
  bool keyBack_ = false, keyBackWork_ = false;
  bool physicalInput_ = false, physicalInputWork_ = false;
};

}  // namespace velmo::loom
