#pragma once

#include <string>

#include "host/device/device.h"

namespace host {

/// One line of text to enter, over the dimmed picture.
class InputBox {
 public:
  explicit InputBox(Device::InputPanel panel) : panel_(std::move(panel)) {}

  /// One step of the GUI; true once the player has answered.
  bool Step();
  /// The player's answer without a window: a text, or leaving the box.
  void Answer(const OptionalText& text);
  bool IsDone() const { return done_; }
  /// The positive button was pressed.
  bool IsAccepted() const { return accepted_; }
  const std::u16string& Text() const { return panel_.text; }

 private:
  void Close(bool accepted);

  Device::InputPanel panel_;
  bool done_ = false, accepted_ = false;
};

}  // namespace host
